#pragma once

#include "schema/catalogue.h"

/// The functions with which the tables of the catalogue are written down.

/// One column or several: both stand in a table's list.
struct Columns : QList<TableColumn> {
    using QList::QList;
    Columns(const TableColumn& one) : QList{one} {}
    Columns(const QList<TableColumn>& some) : QList(some) {}
};

/// Columns of the key become required; what a column holds follows from its name. An index covers one column
/// and is named after the table and a last part: {"MGT", "SCHMGT"}.
Table table(const QString& name, std::initializer_list<Columns> parts, const QStringList& key,
            const QList<Index>& indexes = {});

TableColumn chars(const QString& name, int width, const QString& title);
TableColumn text(const QString& name, int width, const QString& title);
TableColumn number(const QString& name, int digits, const QString& title, const Value& initial = {});
TableColumn date(const QString& name, const QString& title);
TableColumn count(const QString& name, int digits, const QString& title, const Value& initial = 0);
TableColumn needed(TableColumn column); ///< refuses null
TableColumn name(const QString& name, int width,
                 const QString& title); ///< a text by which people know the row

/// Numbered text columns: EQP1, EQP2, ... with the titles "Equipment variable 1", ...
Columns texts(const QString& name, int first, int last, int width, const QString& title);

/// What a placeholder of a name runs over: {"class", "PP 1-12"}, {"sex", "B G"}.
struct Loop {
    QString placeholder, values;
};
extern const Loop sexes;

/// Makes a column with a count for every combination of the loops' values; the last loop runs fastest. The
/// name gets the values themselves, the title the words for them.
/// counts(4, "C{class}{sex}", "{class}, {sex}", {{"class", "1-8"}, sexes}) makes C1B, C1G, C2B ...
Columns counts(int digits, const QString& name, const QString& title, const QList<Loop>& loops,
               const Value& initial = 0);

/// Columns that many tables have.
Columns schoolYear();
Columns schoolFacts(); ///< the school's management, category, area, cluster and type in that year
TableColumn checkMark(const Value& initial = 0);
extern const QList<Index> schoolIndexes; ///< by year, management and category
