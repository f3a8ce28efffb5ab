#include "schema/newcodes.h"

#include "current/globals.h"
#include "schema/deleterows.h"
#include "schema/existingtables.h"

#include <QHash>
#include <QJsonDocument>
#include <QJsonObject>

namespace {

/// The new code of each old one. A statement takes all of them as one value: json_each(?1) as code.
using Codes = QJsonObject;
Value listOf(const Codes& codes) { return QString(QJsonDocument(codes).toJson(QJsonDocument::Compact)); }

/// The kinds of places whose new codes change a column: a school's code begins with that of its village.
QList<Holds> placesIn(Holds column) {
    switch (column) {
    case Holds::School: return {Holds::School, Holds::Village};
    case Holds::Habitation: return {Holds::Habitation, Holds::Village};
    case Holds::AnyUnit: return {Holds::Habitation, Holds::Village, Holds::Block, Holds::District};
    default: return {column};
    }
}

/// Which part of a code another column of the row repeats, as arguments of substr(); empty: none.
QString repeatedPart(const Table& table, const TableColumn& code, const TableColumn& other) {
    static const QHash<QString, QString> ends{
        {"SCD", "6"}, {"HCD", "6"}, {"VCD", "3"}, {"CCD", "3"}, {"PCD", "3"}};
    const bool isKey = table.key.contains(code.name);
    const bool isOfVillage = code.holds == Holds::School || code.holds == Holds::Habitation;
    const bool isOfBlock = isOfVillage || code.holds == Holds::Cluster || code.holds == Holds::Panchayat;
    if (code.holds != Holds::Village && !(isKey && isOfBlock)) return {};
    if (other.holds == Holds::Block) return "1, 2";
    if (isKey && isOfVillage && other.holds == Holds::Village) return "1, 5";
    return isKey ? ends.value(other.name) : QString();
}

bool giveNewCodes(const Table& table, const TableColumn& column, Holds kind, const Codes& codes,
                  const QString& year) {
    // A village's code is the beginning of those of its schools and habitations.
    const bool isBeginning = kind == Holds::Village;
    const QString name = table.name + '.' + column.name;
    const QString code =
        isBeginning ? "coalesce(code.value || substr(" + name + ", 6), code.value)" : "code.value";
    QStringList changes{column.name + " = " + code};
    for (const TableColumn& other : table.columns)
        if (const QString part = repeatedPart(table, column, other); !part.isEmpty())
            changes << other.name + " = substr(" + code + ", " + part + ')';
    return tran_orcl.execute(
        "update " + table.name + " set " + changes.join(", ") + " from json_each(?1) as code where " +
            (isBeginning ? name + " >= code.key and " + name + " < code.key || '~'" : name + " = code.key") +
            (year.isEmpty() ? "" : " and AC_YEAR = ?2"),
        {listOf(codes), year});
}

} // namespace

bool giveNewCodes(const QList<NewCode>& codes, const QString& year) {
    QHash<Holds, Codes> byKind;
    for (const NewCode& code : codes) byKind[code.kind].insert(code.from, code.to);

    UnitOfWork unit(tran_orcl);
    for (const NewCode& code : codes)
        if (code.kind == Holds::Village && !emptyFreeCode(code.kind, code.to)) return false;
    const auto give = [&](const Table& table) {
        if (!year.isEmpty() && !table.column("AC_YEAR")) return true;
        for (const TableColumn& column : table.columns)
            for (const Holds kind : placesIn(column.holds))
                if (byKind.contains(kind) && !giveNewCodes(table, column, kind, byKind[kind], year))
                    return false;
        return true;
    };
    return forExistingTables(give) && unit.keep();
}

bool giveBanksNewCodes(const QList<std::pair<QString, QString>>& codes) {
    Codes banks;
    for (const auto& [from, to] : codes) banks.insert(from, to);
    const QString changes =
        "BLKCD = substr(code.value, 1, 2), BANKID = substr(code.value, 3) from json_each(?1) as code "
        "where BLKCD || BANKID = code.key";
    UnitOfWork unit(tran_orcl);
    return tran_orcl.execute("update VEMU2K_BANKMASTER set " + changes, {listOf(banks)}) &&
           tran_orcl.execute("update VEMU2K_BRANCHMASTER set BRANCHID = code.value || "
                             "substr(BRANCHID, length(code.key) + 1), " +
                                 changes,
                             {listOf(banks)}) &&
           unit.keep();
}

static bool addPopulation(const Table& table, const QString& place, const QString& from, const QString& to) {
    QStringList columns, values, sums;
    for (const TableColumn& column : table.columns) {
        const QString& name = column.name;
        columns << name;
        values << (name == place ? QString("?2") : name);
        if (column.holds == Holds::Count)
            sums << QString("%1 = coalesce(%1 + excluded.%1, %1, excluded.%1)").arg(name);
    }
    return tran_orcl.execute("insert into " + table.name + " (" + columns.join(", ") + ") select " +
                                 values.join(", ") + " from " + table.name + " where " + place +
                                 " = ?1 on conflict (" + table.key.join(", ") + ") do update set " +
                                 sums.join(", "),
                             {from, to}) &&
           tran_orcl.execute("delete from " + table.name + " where " + place + " = ?1", {from});
}

bool addPopulation(const QString& from, const QString& to) {
    UnitOfWork unit(tran_orcl);
    const auto add = [&](const Table& table) {
        return std::ranges::all_of(table.holding(Holds::AnyUnit), [&](const QString& place) {
            return addPopulation(table, place, from, to);
        });
    };
    return forExistingTables(add) && unit.keep();
}
