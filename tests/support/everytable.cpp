/*
 * Goes through the tables of the catalogue and builds the SQL for each from the kinds of its
 * columns, so a table added there is covered without a change here. One part puts rows in, and the
 * others look at the result: where a code still occurs, what the counts add up to, and what all
 * the rows hold. All of it runs through the test's own login and includes pending work.
 */
#include "tests/support/everytable.h"

#include "tests/support/sql.h"

namespace {

using Codes = QHash<Holds, QString>;

// The first rule that fits decides, so a code from the caller goes before the 1 that a required
// column would get. A column that no rule covers takes its initial value from the catalogue.
Value contentOf(const TableColumn& column, const Codes& codes, const QString& year) {
    if (column.holds == Holds::Year || column.name == "INITYEAR") return year;
    if (codes.contains(column.holds)) return codes[column.holds];
    // Begins with the block: 01 gives 01100001. That is why isPlaceOfBlock() counts this column
    // among the places.
    if (column.name == "BRANCHID") return codes[Holds::Block] + "100001";
    if (column.name == "BANKID") return "100";
    if (column.holds == Holds::Count || column.required) return 1;
    return column.initial;
}

bool namesPlace(const Table& table, const Codes& codes) {
    return std::ranges::any_of(table.columns,
                               [&](const TableColumn& column) { return codes.contains(column.holds); });
}

void addRow(const Table& table, const Codes& codes, const QString& year) {
    // A table without a column for any of the given codes gets no row.
    if (!namesPlace(table, codes)) return;
    QStringList names, places;
    Values values;
    for (const TableColumn& column : table.columns) {
        names << column.name;
        places << "?";
        values << contentOf(column, codes, year);
    }
    run("insert into " + table.name + " (" + names.join(", ") + ") values (" + places.join(", ") +
            ") on conflict do nothing",
        values);
}

bool isPlaceOfBlock(const TableColumn& column) {
    static const QList<Holds> kinds{Holds::Block,     Holds::Village,    Holds::School, Holds::Cluster,
                                    Holds::Panchayat, Holds::Habitation, Holds::AnyUnit};
    return kinds.contains(column.holds) || column.name == "BRANCHID";
}

} // namespace

void fillEveryTable(const Codes& codes, const QString& year) {
    for (const Table& table : tables()) {
        // Such a column takes codes of several kinds. The table gets one row for each of block,
        // village and habitation that the caller has given, so a block and a village make two.
        if (table.holding(Holds::AnyUnit).isEmpty()) {
            addRow(table, codes, year);
            continue;
        }
        for (const Holds unit : {Holds::Block, Holds::Village, Holds::Habitation})
            if (codes.contains(unit)) addRow(table, {{Holds::AnyUnit, codes[unit]}}, year);
    }
}

// Compares as many characters as `beginning` has, so "01" matches 0100101 but not 0200101. The
// seven characters of "VEMU2K_" are cut from the table's name.
QStringList columnsWith(const QString& beginning) {
    QStringList columns;
    for (const Table& table : tables())
        for (const TableColumn& column : table.columns)
            if (isPlaceOfBlock(column) && found("select count(*) from " + table.name + " where substr(" +
                                                    column.name + ", 1, length(?1)) = ?1",
                                                {beginning}) != "0")
                columns << table.name.mid(7) + '.' + column.name;
    return columns;
}

qint64 sumOfCounts() {
    qint64 sum = 0;
    // The sum over a table without rows is null, which coalesce() turns into 0.
    for (const Table& table : tables())
        for (const QString& column : table.holding(Holds::Count))
            sum += found("select coalesce(sum(" + column + "), 0) from " + table.name).toLongLong();
    return sum;
}

QStringList everyRow() {
    QStringList rows;
    // The order by rowid is fixed, so that two results can be compared as they are.
    for (const Table& table : tables()) rows << found("select * from " + table.name + " order by rowid");
    return rows;
}
