/*
 * Takes a code that the office added out of its list, after replacing it in the records of schools
 * or teachers. The caller shows count() and noResponse() in a question and hands the count back to
 * remove(), which checks everything again before it writes. recordUses() decides for all of them
 * which columns are concerned.
 */
#include "variables/owncodes.h"

#include "current/globals.h"
#include "forms/answers.h"
#include "masteritems/masterlist.h"
#include "platform/db/samename.h"

#include <algorithm>

const QList<OwnCodeList>& ownCodeLists() {
    // The third value lists the codes that can't be removed: with "1-6 9 99", 7, 8 and 10 are the
    // office's own.
    static const QList<OwnCodeList> lists{
        {"School Category", 11, "0-9 99"},
        {"School Management", 12, "0-9 99"},
        {"Type of Residential School", 14, "1-6 9 99"},
        {"Medium of Instruction", MasterList::Media, "0-29 98-99"},
        {"Building Status", 21, "1-7 9 99"},
        {"Boundarywall", 22, "1-7 9 99"},
        {"Source of Drinking Water", 23, "1-5 9 99"},
        {"Teachers Caste", 31, "1-6 9 99"},
        {"Teachers Category", 32, "1-9 99"},
        {"Teachers Academic Qualification", 331, "1-7 9 99"},
        {"Teachers Professional Qualification", 332, "1-6 9 99"},
        {"Classes Taught by the Teacher", 34, "1-5 9 99"},
        {"Subjects Taught by the Teacher", 35, "0-9 99"},
    };
    return lists;
}

/// The columns of the schools' or teachers' records that hold codes of the list.
static CodeUses recordUses(const MasterList& list) {
    CodeUses uses;
    // Uses in other tables are passed over, so they are neither counted nor replaced.
    for (const CodeUse& use : list.uses)
        if (use.table == "VEMU2K_MASTER" || use.table == "VEMU2K_TEACHER") uses.push_back(use);
    return uses;
}

OwnCode::OwnCode(const OwnCodeList& list, int code, const QString& name)
    : m_list(findMasterList(list.list)), m_code(code), m_name(name) {}

int OwnCode::count() const {
    const CodeUses uses = recordUses(m_list);
    QStringList conditions;
    for (const CodeUse& use : uses) conditions << use.column + " = ?1";
    // Taken from the first use for the whole query: a list needs at least one use, and all of them
    // in the same table.
    const QString& table = uses.front().table;
    int found = 0;
    return tran_orcl.selectInto(
               QString("select count(%1 SCHCODE) from ").arg(table == "VEMU2K_TEACHER" ? "distinct" : "") +
                   table + " where " + conditions.join(" or "),
               {m_code}, found)
               ? found
               : -1;
}

static Value insteadOf(const CodeUse& use) { return nvl(use.instead, 9); }

QString OwnCode::noResponse() const {
    QStringList codes;
    for (const CodeUse& use : recordUses(m_list)) codes << insteadOf(use).text();
    // Columns mostly share a replacement, and the question should name it once; differing ones
    // come out as "99 / 98".
    codes.removeDuplicates();
    return codes.join(" / ");
}

// The leading colons reach the free function; without them the name would mean this method.
QString OwnCode::keptByOtherYears() const { return ::keptByOtherYears(recordUses(m_list), m_code); }

bool OwnCode::canBecome(const QString& code) const {
    bool isNumber = false;
    const int number = code.trimmed().toInt(&isNumber);
    // The answers are looked up by the table's name without its first seven characters, the length
    // of "VEMU2K_".
    return isNumber && number != m_code &&
           std::ranges::count(answersOf(m_list.table.mid(7), {}), Value(number), &Code::value) > 0;
}

bool OwnCode::isStillSame() {
    ResultTable now;
    if (!tran_orcl.read("select " + m_list.name + " from " + m_list.table + " where " + m_list.code + " = ?",
                        {m_code}, now))
        return false;
    // A code that is already gone passes. If the number now bears another name, this try fails and
    // the new name is kept for the next one.
    if (now.values.isEmpty() || isSameName(tran_orcl, m_name, now.values[0])) return true;
    m_name = now.values[0].text();
    return false;
}

bool OwnCode::remove(int counted, const QString& replacement) {
    UnitOfWork unit(tran_orcl);
    if (!isStillSame()) return false;
    const int now = count();
    if (now < 0) return false;
    // If the user agreed to 12 records and there are 13 now, nothing is written.
    if (now != counted)
        return tran_orcl.fail(SqlError::Other, "Meanwhile the code stands in " + QString::number(now) +
                                                   " records. Please choose it again.");
    if (!replacement.isEmpty() && !canBecome(replacement))
        return tran_orcl.fail(SqlError::Other, "Meanwhile the code " + replacement + " has been deleted.");
    // Replaces in the year in use, though count() covers all years; keptByOtherYears() is there to
    // tell the user.
    for (const CodeUse& use : recordUses(m_list))
        if (!tran_orcl.execute(
                "update " + use.table + " set " + use.column + " = ?1 where AC_YEAR = ?2 and " + use.column +
                    " = ?3",
                {replacement.isEmpty() ? insteadOf(use) : Value(replacement.toInt()), gyear, m_code}))
            return false;
    return tran_orcl.execute("delete from " + m_list.table + " where " + m_list.code + " = ?", {m_code}) &&
           unit.commit();
}
