#include "schema/rowmaker.h"

#include "current/academicyear.h"
#include "schema/catalogue.h"
#include "schema/steps.h"

namespace {

/// The parts of a statement that makes rows. The conditions in `same` find a row that is there already.
struct RowSql {
    QString wanted;
    QStringList columns, values, same;
};

RowSql rowSql(const BlankRows& rows, const QString& place, const QString& year) {
    const Table& table = knownTable(rows.table);
    RowSql sql;
    QStringList rest;
    for (const auto& [column, value] : rows.contents) {
        sql.columns << column;
        sql.values << value;
    }
    for (const QString& key : table.key) {
        if (sql.columns.contains(key)) continue;
        const Holds holds = table.knownColumn(key).holds;
        if (holds == Holds::Other) rest << key;
        sql.columns << key;
        sql.values << (holds == Holds::Other ? "wanted." + key : holds == Holds::Year ? year : place);
        sql.same << "made." + key + " = " + sql.values.last();
    }
    for (const QString& count : table.holding(Holds::Count)) {
        if (!table.knownColumn(count).initial.isNull() || sql.columns.contains(count)) continue;
        sql.columns << count;
        sql.values << "0";
    }
    sql.wanted =
        (rest.isEmpty() ? "with wanted" : "with wanted(" + rest.join(", ") + ')') + " as (" + rows.keys + ')';
    return sql;
}

/// The statement that makes the missing rows of one place. Arguments: 1 its code, 2 the year of the row, 3
/// its name, 4 the year of which a school must have a record; it is a later one where rows of the years
/// before are made, too.
QString insertSql(const BlankRows& rows) {
    const Table& table = knownTable(rows.table);
    const RowSql sql = rowSql(rows, "?1", "?2");
    const bool needsRecord = table.hasSchoolYear() && table.name != "VEMU2K_MASTER";
    return "insert into " + table.name + " (" + sql.columns.join(", ") + ") " + sql.wanted + " select " +
           sql.values.join(", ") + " from wanted" +
           (needsRecord ? " join VEMU2K_MASTER as record on record.SCHCODE = ?1 and record.AC_YEAR = ?4"
                        : "") +
           " where not exists (select 1 from " + table.name + " as made where " + sql.same.join(" and ") +
           ')';
}

} // namespace

RowCopy rowsOfAllSchools(const BlankRows& rows, const QString& year, const QString& join) {
    const Table& table = knownTable(rows.table);
    RowSql sql = rowSql(rows, "record.SCHCODE", year);
    // A content can be part of the key, and may have been changed since the row was made. The changed one is
    // taken, so that the row is found and not made a second time.
    for (qsizetype i = 0; i < rows.contents.size(); ++i)
        if (table.key.contains(sql.columns[i]))
            sql.values[i] = "coalesce((select made." + sql.columns[i] + " from " + table.name +
                            " as made where " + sql.same.join(" and ") + "), " + sql.values[i] + ')';
    const QString older = rows.older.isEmpty()
                              ? ""
                              : ' ' + join + ' ' + rows.older +
                                    " as older on older.SCHCODE = record.SCHCODE and older.AC_YEAR = " + year;
    return {.query = sql.wanted + " select " + sql.values.join(", ") +
                     " from VEMU2K_MASTER as record cross join wanted" + older + " where record.AC_YEAR = ?1",
            .table = table.name,
            .columns = sql.columns,
            .key = table.key,
            .replaced = "false"};
}

QString keySets(const QStringList& sets) {
    QStringList queries;
    for (const QString& set : sets) {
        QStringList parts;
        for (const QString& part : set.split(' ')) parts << "(values (" + steps(part).join("), (") + "))";
        queries << "select * from " + parts.join(", ");
    }
    return queries.join(" union all ");
}

static BlankRows withOwnKeys(BlankRows rows) {
    if (!rows.ownKeys.isEmpty()) rows.keys += " union " + rows.ownKeys;
    return rows;
}

static const BlankRows* rowsOf(const QList<BlankRows>& tables, const QString& table) {
    for (const BlankRows& rows : tables)
        if (rows.table == table) return &rows;
    return nullptr;
}

std::optional<Value> RowMaker::valueOf(const QString& table, const QString& column) const {
    const BlankRows* rows = rowsOf(m_tables, table);
    if (!rows) return {};
    for (const auto& [name, value] : rows->contents) {
        bool isNumber = false;
        const int number = value.toInt(&isNumber);
        if (name == column) return isNumber ? std::optional<Value>(number) : std::nullopt;
    }
    const TableColumn& known = knownTable(table).knownColumn(column);
    return known.holds == Holds::Count && known.initial.isNull() ? Value(0) : known.initial;
}

QString RowMaker::withAllRows(const QString& name, const QString& stored) const {
    const BlankRows& rows = *rowsOf(m_tables, name);
    const Table& table = knownTable(name);
    QStringList columns, rest, same;
    for (const TableColumn& column : table.columns) {
        QString value = "made." + column.name;
        const bool isFixed = std::ranges::any_of(
            rows.contents, [&](const auto& content) { return content.first == column.name; });
        if (table.key.contains(column.name) && !isFixed) {
            const Holds holds = column.holds;
            if (holds == Holds::Other) rest << column.name;
            value = holds == Holds::School ? "?1" : "wanted." + column.name;
            same << "made." + column.name + " = " + value;
        }
        columns << value + " as " + column.name;
    }
    QStringList years; // of the form 2009-10
    for (int earlier = 0; earlier < m_years; earlier++)
        years << QString("(printf('%04d-%02d', substr(?2, 1, 4) - %1, (substr(?2, 6) + 100 - %1) % 100))")
                     .arg(earlier);
    const QString wanted = rest.isEmpty() ? "wanted(one" : "wanted(" + rest.join(", ");
    QString wantedYears = "values " + years.join(", ");
    if (m_years > 1) wantedYears += " union select AC_YEAR from main." + name + " where SCHCODE = ?1";
    return "with wantedyear(AC_YEAR) as (" + wantedYears + "), " + wanted + ") as (" +
           withOwnKeys(rows).keys + "), " + name + " as (select " + columns.join(", ") +
           " from (select * from wanted, wantedyear) as wanted left join " +
           (stored.isEmpty() ? "main." + name : '(' + stored + ')') + " as made on " + same.join(" and ") +
           ") ";
}

/// Whether the last statement failed because the office has dropped its table.
static bool isDropped(const QString& sql) {
    const Table* table = findTable(sql.section(' ', 2, 2));
    return tran_orcl.error == SqlError::NoSuchObject && table->canBeDropped();
}

bool RowMaker::operator()(const QString& code, const QString& name, const QString& year) const {
    if (m_statements.isEmpty())
        for (const BlankRows& rows : m_tables) m_statements << insertSql(withOwnKeys(rows));

    UnitOfWork unit(tran_orcl);
    int made = 0;
    for (int earlier = 0; earlier < m_years; ++earlier) {
        const QString madeYear = yearsLater(year, -earlier);
        for (const QString& sql : m_statements) {
            if (tran_orcl.execute(sql, {code, madeYear, name, year}))
                made += tran_orcl.SQLNRows;
            else if (!isDropped(sql))
                return false;
        }
    }
    return made == 0 || unit.keep(); // a unit that isn't kept lets other programs write again
}
