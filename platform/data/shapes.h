#pragma once

#include "platform/data/definition.h"

/// The shapes that most data windows have, made from their columns. A result is an ordinary definition that
/// the caller may go on changing: findCell(d, "vcd")->editable = onNewRows;

/// A column as it is shown, with its heading or label.
///
/// Headings can have levels: "Class I|Boys" beside "Class I|Girls" stand under one common "Class I".
/// A line end breaks a heading: "School\nsequence". A text that somebody has typed goes through asLevel().
struct Caption {
    QString column; ///< empty: `value` is shown, or in a form the text alone as a heading
    QString text;   ///< empty in a list: the column isn't shown
    int chars = 0;
    QString name = {}; ///< of the heading's cell, for scripts that change its text; else column + "_t"
    std::function<Value(const RowRef&)> value = {};
};

/// The text as one level of a heading, whatever stands in it.
QString asLevel(QString text);

/// Makes heading lines and one line a row. Columns that aren't written are only shown.
void makeList(Definition& definition, const std::vector<Caption>& captions);
/// Sets label and field side by side, `across` pairs to a line. Called again it adds a block below.
void makeForm(Definition& definition, const std::vector<Caption>& captions, int across = 1);

/// A list of counts: `left` names the row, `counts` are typed. Counts with the same last heading ("Boys") are
/// summed up across under "Total", and all of them down in a last line.
struct Matrix {
    std::vector<Caption> left, counts;
    QString total = "Total";
    bool across = true, down = true;
    std::function<bool(const RowRef&)> summed = {}; ///< rows that the last line takes in; none: all
};
void makeMatrix(Definition& definition, const Matrix& matrix);

/// Adds counts inside one record: a line for each label, with its columns in the order of the headings.
/// Without a text for the totals there are none.
struct CountLine {
    QString label;
    QStringList columns;
    bool summed = true; ///< false: the last line leaves it out
};
void addCounts(Definition& definition, const QStringList& headings, const std::vector<CountLine>& lines,
               const QString& total = "Total");

/// A place in a table where nothing belongs: grey on paper, so that nobody writes there.
Cell closedCell(int span = 1);

/// Adds a line with the sums of all number columns and sums across below the rows of a list or of a group.
/// The sum of C5_B is the cell "C5_B_total".
void addTotals(Definition& definition, Band& below, const QString& label,
               const std::function<bool(const RowRef&)>& summed = {});

/// Puts the definition's title and the page number under every page. A script can add to the cell "title"
/// whose rows they are.
void addFoot(Definition& definition);

/// The sum of these columns in a row; null counts as 0.
std::function<Value(const RowRef&)> sumOf(const Definition& definition, const QStringList& columns);

/// Makes the query: `select` the definition's columns `from` its table, then `rest`, joins and conditions
/// like "where BLKCD = :blkcd".
void selectFrom(Definition& definition, const QString& rest = {});

bool onNewRows(const RowRef& row); ///< for Cell::editable: codes that can't change once they are stored

/// Finds a cell by its name in any letter case, in all bands; null when there is none.
Cell* findCell(Definition& definition, const QString& name);
