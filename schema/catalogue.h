#pragma once

#include "platform/db/value.h"

#include <QStringList>

/// Every table of the census database. What creates, upgrades, copies, re-codes, empties or carries forward
/// tables asks here; no list of tables or columns stands anywhere else.

enum class ColumnType {
    Chars, ///< CHAR: blanks at the end don't count
    Text,  ///< VARCHAR2
    Number,
    Date
};

/// What the value of a column is, as far as work on many tables must know.
enum class Holds {
    Other,
    Year, ///< the academic year that the row belongs to
    District,
    Block,   ///< begins the codes of its villages, clusters and panchayats
    Village, ///< begins the codes of its schools and habitations
    School,
    Cluster,
    Panchayat,
    Habitation,
    EducationalBlock,
    Municipality,
    City,
    Constituency,
    AnyUnit, ///< district, block, village or habitation, as CODEID of the row says
    Count    ///< a quantity: pupils, rooms, amounts of money; a new year begins with none
};

struct TableColumn {
    QString name = {};  ///< in capitals
    QString title = {}; ///< for error texts: "School name"
    ColumnType type = ColumnType::Number;
    int width = 0; ///< characters or digits
    bool required = false;
    Value initial = {};
    Holds holds = Holds::Other;
    bool isName = false; ///< people know the row by it
};

/// A further index, on one column.
struct Index {
    QString name, column;
};

struct Table {
    QString name; ///< VEMU2K_MASTER
    QList<TableColumn> columns;
    QStringList key;
    QList<Index> indexes;

    /// Finds a column in any letter case; null when there is none.
    const TableColumn* column(const QString& name) const;
    /// The same for a column that the table must have: a mistyped name ends the program, which says so.
    const TableColumn& knownColumn(const QString& name) const;
    /// Names of the columns that hold such a value, in the table's order.
    QStringList holding(Holds what) const;
    /// The column by which people know a row: its code can later be given to somebody else. Empty: none.
    QString nameColumn() const;
    /// Whether the rows belong to a school and an academic year.
    bool hasSchoolYear() const;
    /// Whether the form of each year also shows the rows of the years before.
    bool showsFormerYears() const;
    /// Whether an office without secondary schools may drop the table, so that it can be missing.
    bool canBeDropped() const;
};

const QList<Table>& tables();
/// Finds a table in any letter case; null when there is none.
const Table* findTable(const QString& name);
/// The same for a table that there must be: a mistyped name ends the program, which says so.
const Table& knownTable(const QString& name);
/// The table that lists the places of a kind with their codes and names: VEMU2K_VILLAGE for villages.
const Table& registerOf(Holds kind);
