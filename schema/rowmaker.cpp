#include "schema/rowmaker.h"

#include "schema/columns.h"
#include "shell/academicyear.h"

static QString insertSql(const BlankRows& rows) {
    const Table& table = *findTable(rows.table);
    QStringList columns, values, rest, same;
    for (const auto& [column, value] : rows.contents) {
        columns << column;
        values << value;
    }
    for (const QString& key : table.key) {
        if (columns.contains(key)) continue;
        const Holds holds = table.column(key)->holds;
        if (holds == Holds::Other) rest << key;
        columns << key;
        values << (holds == Holds::Other ? "wanted." + key : holds == Holds::Year ? "?2" : "?1");
        same << "made." + key + " = " + values.last();
    }
    for (const QString& count : table.holding(Holds::Count)) {
        if (!table.column(count)->initial.isNull() || columns.contains(count)) continue;
        columns << count;
        values << "0";
    }

    const QString wanted = rest.isEmpty() ? "wanted" : "wanted(" + rest.join(", ") + ')';
    const bool needsRecord = table.hasSchoolYear() && table.name != "VEMU2K_MASTER";
    return "insert into " + table.name + " (" + columns.join(", ") + ") with " + wanted + " as (" +
           rows.keys + ") select " + values.join(", ") + " from wanted" +
           (needsRecord ? " join VEMU2K_MASTER as record on record.SCHCODE = ?1 and record.AC_YEAR = ?4"
                        : "") +
           " where not exists (select 1 from " + table.name + " as made where " + same.join(" and ") + ')';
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
    const TableColumn& known = *findTable(table)->column(column);
    return known.holds == Holds::Count && known.initial.isNull() ? Value(0) : known.initial;
}

QString RowMaker::withAllRows(const QString& name) const {
    const BlankRows& rows = *rowsOf(m_tables, name);
    const Table& table = *findTable(name);
    QStringList columns, rest, same;
    for (const TableColumn& column : table.columns) {
        QString value = "made." + column.name;
        const bool isFixed = std::ranges::any_of(
            rows.contents, [&](const auto& content) { return content.first == column.name; });
        if (table.key.contains(column.name) && !isFixed) {
            const Holds holds = column.holds;
            if (holds == Holds::Other) rest << column.name;
            value = holds == Holds::School ? ":School" : "wanted." + column.name;
            same << "made." + column.name + " = " + value;
        }
        columns << value + " as " + column.name;
    }
    QString keys = rows.keys;
    keys.replace("?1", ":School").replace("?2", ":Year");
    QStringList years; // of the form 2009-10
    for (int earlier = 0; earlier < m_years; earlier++)
        years << QString(
                     "(printf('%04d-%02d', substr(:Year, 1, 4) - %1, (substr(:Year, 6) + 100 - %1) % 100))")
                     .arg(earlier);
    const QString wanted = rest.isEmpty() ? "wanted(one" : "wanted(" + rest.join(", ");
    QString wantedYears = "values " + years.join(", ");
    if (m_years > 1) wantedYears += " union select AC_YEAR from main." + name + " where SCHCODE = :School";
    return "with wantedyear(AC_YEAR) as (" + wantedYears + "), " + wanted + ") as (" + keys + "), " + name +
           " as (select " + columns.join(", ") +
           " from (select * from wanted, wantedyear) as wanted left join main." + name + " as made on " +
           same.join(" and ") + ") ";
}

bool RowMaker::operator()(const QString& code, const QString& name, const QString& year) const {
    if (m_statements.isEmpty())
        for (const BlankRows& rows : m_tables) m_statements << insertSql(rows);

    UnitOfWork unit(tran_orcl);
    int made = 0;
    for (int earlier = 0; earlier < m_years; ++earlier) {
        const QString madeYear = yearsLater(year, -earlier);
        for (const QString& sql : m_statements) {
            if (!tran_orcl.execute(sql, {code, madeYear, name, year})) return false;
            made += tran_orcl.SQLNRows;
        }
    }
    return made == 0 || unit.keep(); // an unkept unit lets other programs write again
}
