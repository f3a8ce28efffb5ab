#pragma once

#include "current/globals.h"
#include "platform/db/pipeline.h"

#include <optional>

/// The rows of one table with which a school or village begins a year. Counts begin at 0, other columns with
/// their content here or the table's default.
struct BlankRows {
    QString table;
    /// A query for the rest of the key: the columns that are neither place nor year and have no content.
    QString keys = "select 1";
    /// Columns and their values in SQL: ?1 is the code of the place, ?2 the year, ?3 the name of the place,
    /// `record` the school's row in VEMU2K_MASTER.
    QList<std::pair<QString, QString>> contents = {};
    /// A table with one row a school and year. For all schools at once the contents may take its columns as
    /// `older.C1GB`; they are null where a school has no such row.
    QString older = {};
    /// A query for keys that a single place has beside `keys`. Its arguments are those of the contents.
    QString ownKeys = {};
};

/// The copy that makes the rows of all schools at once. Its arguments are the year whose schools get them,
/// and the year of the rows, which `year` stands for. Rows with the same key stay as they are. With "join"
/// only schools that have an older row get any.
RowCopy rowsOfAllSchools(const BlankRows& rows, const QString& year = "?2",
                         const QString& join = "left join");

/// Keys as a query: "1 1-4" is (1, 1) to (1, 4); "1-6 1-5" are thirty.
QString keySets(const QStringList& sets);

/// Makes the blank rows that a place lacks, all or none. A row with the same place, year and rest of the key
/// is left as it is. Nothing is committed; when nothing was lacking, nothing is pending either. A school gets
/// rows only in years of which it has a record, and none in tables that the office has dropped.
///
/// False when the database refused a row: `tran_orcl` tells why.
class RowMaker {
public:
    /// With several `years` it makes the rows of the years before, too.
    RowMaker(std::initializer_list<BlankRows> tables, int years = 1) : m_tables(tables), m_years(years) {}

    bool operator()(const QString& code, const QString& name, const QString& year = gyear) const;

    const QList<BlankRows>& tables() const { return m_tables; }
    int years() const { return m_years; }

    /// What a column of a made row holds; nothing where that depends on the place or its record.
    std::optional<Value> valueOf(const QString& table, const QString& column) const;
    /// The beginning of a query that finds all rows which a school should have in a table, also those that
    /// were never made. The query's first argument is the school, its second the year. `stored`: a query for
    /// the rows that were made, where they aren't taken as they are.
    QString withAllRows(const QString& table, const QString& stored = {}) const;

private:
    QList<BlankRows> m_tables;
    int m_years;
    /// Made at the first use: the program's row makers exist before its table catalogue.
    mutable QStringList m_statements;
};
