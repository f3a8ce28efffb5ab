#include "exchange/doubtfulschools.h"
#include "exchange/dump.h"
#include "exchange/dumplabel.h"
#include "exchange/tablesof.h"
#include "schema/f_create_vemu2009.h"
#include "schema/valuetoday.h"

#include <QFileInfo>
#include <QScopeGuard>
#include <QUrl>

namespace {

bool holds(const QStringList& names, const QString& name) {
    return names.contains(name, Qt::CaseInsensitive);
}

/// Names a table or column of the dump that the database neither has nor can get; empty when there is none.
/// After this check only names that this program knows itself come into a statement.
QString misfit(Transaction& live, const QStringList& wanted) {
    const QStringList present = tablesOf(live);
    for (const QString& name : wanted) {
        const Table* const known = findTable(name);
        if (!holds(present, name) && !known)
            return "The dump holds a table " + name +
                   " that this program can't make. It can be left out: choose \"Tables\".";
        QStringList columns = columnNames(live, name);
        if (columns.isEmpty())
            for (const TableColumn& column : known->columns) columns << column.name;
        for (const QString& column : columnNames(live, name, "dump"))
            if (!holds(columns, column)) return "The database has no column " + column + " in " + name + '.';
    }
    return {};
}

/// Rows of an older dump come with today's meaning. `leftOut` has the codes of schools that don't come.
bool copyRows(Transaction& live, const QString& name, bool keepsRows, const QString& leftOut) {
    const QString table = quotedName(name);
    const Table* const known = findTable(name);
    ResultTable found;
    if (!live.read("pragma dump.table_info(" + table + ')', {}, found)) return false;
    QStringList names, columns, values;
    for (int row = 0; row < found.rowCount(); row++) {
        names << found.at(row, 1).text();
        columns << quotedName(names.last());
        const TableColumn* const today = known ? known->column(names.last()) : nullptr;
        values << (today ? valueToday(*today, found.at(row, 2).text()) : columns.last());
    }
    for (const TableColumn& column : known ? known->columns : QList<TableColumn>()) {
        if (holds(names, column.name)) continue;
        columns << column.name;
        values << valueToday(column, std::nullopt);
    }
    QString chosen = "true";
    if (known && !leftOut.isEmpty())
        for (const QString& key : known->key)
            if (known->knownColumn(key).holds == Holds::School) chosen += " and instr(?1, " + key + ") = 0";
    // A medium can have another slot here, or have been corrected: what stands in a slot is kept.
    if (keepsRows && known == findTable("VEMU2K_ENRMEDINSTR"))
        chosen += " and (SCHCODE, AC_YEAR, MEDSEQ) not in (select SCHCODE, AC_YEAR, MEDSEQ from main." +
                  table + ')';
    return (keepsRows || live.execute("delete from main." + table)) &&
           live.execute("insert into main." + table + " (" + columns.join(", ") + ") select " +
                            values.join(", ") + " from dump." + table + " where " + chosen +
                            (keepsRows ? " on conflict do nothing" : ""),
                        {leftOut});
}

bool compareSchools(Transaction& live, DoubtfulSchools& doubtful) {
    QStringList names;
    for (const QString table : {"VEMU2K_SCHOOL", "VEMU2K_MASTER"})
        if (holds(tablesOf(live, "dump"), table)) names << "select SCHCODE, SCHNAME from dump." + table;
    ResultTable there;
    return names.isEmpty() ||
           (live.read(names.join(" union all "), {}, there) && findDoubtfulSchools(there, live, doubtful));
}

QString restore(Transaction& live, const DumpCommand& command, const QStringList& wanted,
                DumpReport& report) {
    const QStringList present = tablesOf(live);
    for (const QString& name : wanted)
        if (!holds(present, name) && !createTable({.transaction = live}, knownTable(name)))
            return live.SQLErrText;
    DoubtfulSchools doubtful;
    if (command.keepsRows && !compareSchools(live, doubtful)) return live.SQLErrText;
    for (const QString& name : command.rows ? wanted : QStringList()) {
        if (!copyRows(live, name, command.keepsRows, codesOf(doubtful))) return name + ": " + live.SQLErrText;
        report.tables << name + ": " + QString::number(live.SQLNRows);
    }
    if (!doubtful.isEmpty())
        report.notes << "These schools were left out. They have another name in the dump than here:"
                     << linesOf(doubtful);
    return {};
}

/// Code and name of the district in a database, "23 Betul", as far as the database has them.
QString districtIn(Transaction& live, const QString& schema, QString code) {
    QString name;
    live.selectInto("select DISTCD, DISTNAME from " + schema + ".VEMU2K_DISTRICT", {}, code, name);
    return (code + ' ' + name).trimmed();
}

/// Refuses the dump of another district: two offices' dumps of one day have the same name.
QString otherDistrict(Transaction& live, const DumpLabel& label) {
    QString code;
    live.selectInto("select DISTCD from main.VEMU2K_DISTRICT", {}, code);
    if (label.isOfDistrict(code)) return {};
    return "The dump is of district " + districtIn(live, "dump", label.district) +
           ", the database of district " + districtIn(live, "main", code) +
           ". Only a new database takes another district's dump.";
}

/// The file's address, in a form that lets SQLite write neither into the file nor beside it.
QString readOnly(const QString& file) {
    return QString::fromLatin1(QUrl::fromLocalFile(QFileInfo(file).absoluteFilePath()).toEncoded()) +
           "?immutable=1";
}

} // namespace

QString readDump(Transaction& live, const DumpCommand& command, DumpReport& report) {
    if (!QFile::exists(command.file)) return "There is no file " + command.file + '.';
    const auto label = labelOf(command.file);
    if (!label) return command.file + " is not a whole dump.";
    if (!isUnchanged(command.file)) return command.file + " is damaged.";
    // A database that this program has never started would take the dump's numbers for older codes.
    for (const Table& table : tables())
        if (!completeTable({.transaction = live}, table.name)) return live.SQLErrText;

    if (!live.execute("attach ? as dump", {readOnly(command.file)})) return live.SQLErrText;
    const auto detaching = qScopeGuard([&] {
        live.execute("detach dump");
        live.execute("pragma ignore_check_constraints = off");
    });
    if (const QString damage = damageOf(live, "dump"); !damage.isEmpty()) return damage;

    UnitOfWork unit(live);
    if (!unit.holdSchema()) return live.SQLErrText;
    if (const QString fault = otherDistrict(live, *label); !fault.isEmpty()) return fault;
    const auto chosen = [&](const QString& schema) {
        QStringList tables = tablesOf(live, schema);
        if (!command.tables.isEmpty())
            tables.removeIf([&](const QString& table) { return !holds(command.tables, table); });
        return tables;
    };
    const QStringList wanted = chosen("dump");
    if (wanted.isEmpty()) return "The dump holds none of these tables.";
    if (const QString fault = misfit(live, wanted); !fault.isEmpty()) return fault;
    QStringList others = chosen("main");
    others.removeIf([&](const QString& table) { return holds(wanted, table); });
    if (!others.isEmpty())
        report.notes << "These tables are not in the dump and stay as they are: " + others.join(", ");

    DumpCommand possible = command;
    possible.rows = command.rows && label->hasRows;
    if (const QString fault = restore(live, possible, wanted, report); !fault.isEmpty()) return fault;
    return unit.commit() ? QString() : live.SQLErrText;
}
