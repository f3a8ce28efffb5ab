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
/// an older table. Rows that are there stay as they are. Only in a school without any figure in these rows do
/// they take the older ones: what somebody has typed is never lost. They take all of them or, when the table
/// refuses one, none: then the school is named again each time until they fit.
struct Filling {
    const RowMaker* maker; ///< whose rows they are
    QList<FilledRow> rows = {{}};
    QString older = {};
    QString asked = {};                               ///< where the older figures count; %1 as below
    QList<std::pair<QString, QString>> contents = {}; ///< instead of the maker's
    QString preparation = {};     ///< a statement that comes first; ?3 lists the schools without figures
    QStringList corrections = {}; ///< statements that follow; ?1 is the year

    // Texts. %1 and %2 are the parts of the row's key, %n is its name, %y the year.
    QString heading = {}, line = {}; ///< lines of the report, before all rows and before each
    QString status = {};
    QString failure = {}; ///< of the box when a run fails; %1 and so on as above

    /// Stores what it has made. False after refused rows, and after an error, which leaves everything as it
    /// was; the job has heard of each.
    bool operator()(const DatabaseJob& job = {}) const;

    /// `schools`: a query for those that take older figures, the others' rows are blank. Empty: all do.
    RowCopy copy(const FilledRow& row, const QString& schools = {}) const;

private:
    QString fill(const DatabaseJob& job, QStringList& misfits) const;
    QString schoolsWithoutFigures() const;
};
