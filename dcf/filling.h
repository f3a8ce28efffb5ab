#pragma once

#include "schema/databasejob.h"
#include "schema/rowmaker.h"

/// A row that every school gets in a table of the entry form.
struct FilledRow {
    QString key = {}; ///< the rest of its key: "1 2"; empty: all rows that the form makes there
    /// Which columns of the older table its counts come from: "C{class}C{sex}". A count without such a column
    /// is 0; without {sex} only the boys' counts have one. Empty: the row begins blank.
    QString figures = {};
    QString name = {}; ///< for the texts
};

/// A row for each of these keys, "1 1-4" for four; %n in the figures is a word of `names`, in their order.
QList<FilledRow> filledRows(const QStringList& keys, const QString& figures = {}, const QString& names = {});

/// Gives the rows of a section to all schools of the year in use at once, blank ones or with the figures of
/// an older table. A school that has any figure in these rows keeps them as they are, so that nothing typed
/// is lost. Any other takes all its older figures or, when the table refuses one, none; then every run names
/// the school again until they fit.
struct Filling {
    const RowMaker* maker; ///< whose rows they are
    QList<FilledRow> rows = {{}};
    QString older = {};
    /// Several sections share an older table. CHKBIT tells of each row whose figures were taken: the marks of
    /// their fillings, added up.
    int mark = 1;
    QString asked = {};                               ///< SQL: where the older figures count; %1 as below
    QList<std::pair<QString, QString>> contents = {}; ///< columns with values in place of the maker's
    QStringList sums = {};        ///< SQL: changes of the older table's own sums when these figures leave it
    QString preparation = {};     ///< a statement that comes first; ?3 lists the schools without figures
    QStringList corrections = {}; ///< statements that follow; ?1 is the year

    // Texts. %1 and %2 are the parts of the row's key, %n is its name, %y the year.
    QString heading = {}, line = {}; ///< lines of the report, before all rows and before each
    QString status = {};
    QString failure = {}; ///< of the box when a run fails; %1 and so on as above

    /// Makes and stores the rows. False after refused rows, and after an error, which leaves everything as it
    /// was; the job has heard of each.
    bool operator()(const DatabaseJob& job = {}) const;
    /// Whether there are older figures to take for schools of a year, and the table to fill has none.
    bool hasOnlyOlderFigures(const QString& year) const;
    /// The schools for which these rows have figures, but together less than the older table.
    QStringList schoolsWithHigherOlderFigures() const;
    /// In SQL: the columns of the older table from which school ?2 has a figure here in year ?1, parted by
    /// blanks; null where no filling has taken them.
    QString takenColumns() const;
    /// A statement that takes the figures out of these columns of the older table.
    QString dropFigures(const QStringList& columns) const;

    /// How one row is made for every school. `schools` is a query for those that take older figures, while
    /// the others' rows are blank; when it is empty, all take them.
    RowCopy copy(const FilledRow& row, const QString& schools = {}) const;
    /// The blank rows from which copy() makes its statement
    BlankRows blankRows(const FilledRow& row, const QString& schools = {}) const;

private:
    /// Columns of the older table, and what is taken from each: SQL over `older` and `record`.
    struct OlderFigures {
        QStringList columns, taken;
    };
    QString fill(const DatabaseJob& job, QStringList& misfits) const;
    QString schoolsWithoutFigures() const, madeFigures() const, madeSum() const;
    QString madeRows(const QString& what, const QString& condition, const QString& only = {}) const;
    QStringList counts() const;
    OlderFigures olderFigures() const;
    QString figureOf(const FilledRow& row, const QString& column) const;
};
