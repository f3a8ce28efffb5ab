/*
 * Holds the list of all tables and answers questions about it. The list is put together at the
 * first call of tables() and never changes afterwards, so pointers and references to its tables
 * and columns stay valid until the program ends. The find functions return null for an unknown
 * name, the known ones stop the program.
 */
#include "schema/catalogue.h"

#include "schema/tables.h"

#include <algorithm>
#include <QHash>

const TableColumn* Table::column(const QString& name) const {
    const auto found = std::find_if(columns.begin(), columns.end(), [&](const TableColumn& column) {
        return column.name.compare(name, Qt::CaseInsensitive) == 0;
    });
    return found == columns.end() ? nullptr : &*found;
}

// The parameter hides the method of the same name, hence this->column.
const TableColumn& Table::knownColumn(const QString& column) const {
    if (const TableColumn* found = this->column(column)) return *found;
    qFatal("There is no column %s in %s.", qPrintable(column), qPrintable(name));
}

QStringList Table::holding(Holds what) const {
    QStringList names;
    for (const TableColumn& column : columns)
        if (column.holds == what) names << column.name;
    return names;
}

QString Table::nameColumn() const {
    const auto found = std::ranges::find_if(columns, &TableColumn::isName);
    return found == columns.end() ? QString() : found->name;
}

bool Table::hasSchoolYear() const { return key.contains("SCHCODE") && key.contains("AC_YEAR"); }

bool Table::showsFormerYears() const { return name == "VEMU2K_EXAMRESULT_TS"; }

bool Table::canBeDropped() const {
    static const QStringList names{
        "ENROLMENTBYSTREAM", "REPEATERSBYSTREAM", "EXAMRESULTBYSTREAM", "EXAMRESULT_TS",
        "TCHBYSUBJECT",      "CLSBYCONDITION",    "LABDETAILS",         "PASSEDBYMARKS",
        "STREAMMASTER",      "SUBJECTMASTER",     "BLDTYPEMASTER",      "ROOMTYPEMASTER",
        "EQUIPMASTER",       "FACILITYMASTER",    "LABMASTER",          "MARKSMASTER"};
    // Cuts off the seven characters of "VEMU2K_": VEMU2K_LABMASTER is looked up as LABMASTER.
    return names.contains(name.mid(7));
}

const QList<Table>& tables() {
    static const QList<Table> all = locationTables() + villageTables() + codeTables() + settingsTables() +
                                    secondaryTables() + schoolYearTables() + populationTables() +
                                    sectionTables() + captionTables();
    return all;
}

const Table* findTable(const QString& name) {
    // Built once, with pointers into the list of tables(). Only the name asked for is put in
    // capitals, so the catalogue's own names must be in capitals.
    static const QHash<QString, const Table*> byName = [] {
        QHash<QString, const Table*> byName;
        for (const Table& table : tables()) byName.insert(table.name, &table);
        return byName;
    }();
    return byName.value(name.toUpper());
}

const Table& knownTable(const QString& name) {
    if (const Table* found = findTable(name)) return *found;
    qFatal("There is no table %s.", qPrintable(name));
}

// Takes the first table whose key is a single column of that kind. The order in which tables()
// joins its lists therefore decides when several would fit.
const Table& registerOf(Holds kind) {
    return *std::ranges::find_if(tables(), [=](const Table& table) {
        return table.key.size() == 1 && table.knownColumn(table.key[0]).holds == kind;
    });
}
