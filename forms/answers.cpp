/*
 * Turns the name of a list into the codes and texts that a field can show, and writes SQL
 * conditions for rows that follow such a list. answersOf() takes the short fixed lists first and
 * otherwise runs what queryOf() writes. queryOf() tries the name as a list of places, then as a
 * number, and takes whatever is left for a code table. Its queries all give the same three
 * columns, so one loop can read them. namesOf() has a query of its own, for code and text alone.
 */
#include "forms/answers.h"

#include <QHash>

namespace {

/// Lists of answers that have no code table.
const QHash<QString, QStringList>& fixedAnswers() {
    // One digit has to begin each text, because answersOf() takes its first character as the code:
    // "9 No response" becomes 9.
    static const QHash<QString, QStringList> lists{
        {"yes", {"1 Yes", "2 No", "9 No response"}},
        {"area", {"1 Rural", "2 Urban", "9 No response"}},
        {"pupils", {"1 Boys only", "2 Girls only", "3 Co-educational", "9 No response"}},
        {"sex", {"1 Male", "2 Female", "9 No response"}},
        {"furniture", {"1 All", "2 Some", "3 None", "9 No response"}},
        {"kitchen", {"1 Available", "2 Not available", "9 No response"}},
    };
    return lists;
}

/// A query for code, text, and whether the office has hidden the answer.
QString queryOf(const QString& list) {
    if (const AnswerPlaces* places = findPlaces(list)) {
        const Table& table = registerOf(places->kind);
        return QString("select %1, %2, 0 from %3 where %4 order by 1")
            .arg(table.key[0], table.nameColumn(), table.name, places->offered);
    }
    // toInt() gives 0 for text, so "14" is a list of entities here while "WATER" goes on to the
    // code tables.
    if (list.toInt() > 0)
        return "select ENTITY_ID, ENTITY_DESC, nvl(VISIBLE_YN, 0) from VEMU2K_ENTITYMASTER where TABLE_ID "
               "= " +
               QString::number(list.toInt()) + " order by 1";
    QString reported; // leaves out codes of reports: all categories together, "Only upto State Level"
    // The name serves as table and as column prefix: "WATER" reads WATER_ID and WATER_DESC from
    // VEMU2K_WATER. MEDINSTR alone keeps its code 99.
    if (list == "SCHCAT" || list == "SCHMGT")
        reported = " where " + list + "_ID not in (0, 99)";
    else if (list != "MEDINSTR")
        reported = " where " + list + "_ID <> 99";
    return "select " + list + "_ID, " + list + "_DESC, nvl(VISIBLE_YN, 0) from VEMU2K_" + list + reported +
           " order by 1";
}

} // namespace

const AnswerPlaces* findPlaces(const QString& list) {
    static const QHash<QString, AnswerPlaces> places{
        {"block", {Holds::Block, "BLKCD = substr(?1, 1, 2)"}},
        {"village", {Holds::Village, "VILCODE = substr(?1, 1, 5)"}},
        {"panchayat", {Holds::Panchayat, "BLKCD = substr(?1, 1, 2)"}},
        {"cluster", {Holds::Cluster, "substr(CL_CODE, 1, 2) = substr(?1, 1, 2)"}},
        {"anycluster", {Holds::Cluster}},
        {"habitation", {Holds::Habitation, "substr(HABITCD, 1, 5) = substr(?1, 1, 5)"}},
        {"edublock", {Holds::EducationalBlock}},
        {"constituency", {Holds::Constituency}},
        {"municipality", {Holds::Municipality}},
        {"city", {Holds::City}},
    };
    const auto found = places.constFind(list);
    return found == places.constEnd() ? nullptr : &*found;
}

std::vector<Code> namesOf(const QString& list) {
    // "SUBJECTMASTER 9" splits into table and level, and reads SUBJECT_ID and SUBJECT_DESC from
    // VEMU2K_SUBJECTMASTER where CLASSLEVEL = 9. A list's number has to come without a level,
    // since each condition below writes its own where.
    const QString table = list.section(' ', 0, 0), level = list.section(' ', 1);
    const bool isEntity = table.toInt() > 0;
    const QString prefix = isEntity ? "ENTITY" : QString(table).remove("MASTER");
    QString query =
        "select " + prefix + "_ID, " + prefix + "_DESC from VEMU2K_" + (isEntity ? "ENTITYMASTER" : table);
    if (isEntity) query += " where TABLE_ID = " + table;
    if (!level.isEmpty()) query += " where CLASSLEVEL = " + level;

    std::vector<Code> names;
    // Entries that the office has hidden aren't filtered out, so rows that still use one find its
    // name.
    Cursor codes(tran_orcl, query + " order by 1");
    Value code;
    QString text;
    codes.open();
    while (codes.fetch(code, text)) names.push_back({.text = text.trimmed(), .value = code});
    return names;
}

QString addedEntries(int list, const QString& columns) {
    return "select " + columns +
           " from VEMU2K_ENTITYMASTER where PREDEFINED = 1 and nvl(VISIBLE_YN, 0) = 0 " +
           "and TABLE_ID = " + QString::number(list);
}

QString linesOfList(const QString& table, const QString& code, int fixed, int list) {
    // The outer brackets let callers join the condition to others with "and"; without them the
    // "or" parts would also let in rows of other schools and years.
    QString lines =
        '(' + code + " <= " + QString::number(fixed) + " or " + code + " in (" + addedEntries(list) + ')';
    for (const QString& count : knownTable(table).holding(Holds::Count)) lines += " or " + count + " <> 0";
    return lines + ')';
}

std::vector<Code> answersOf(const QString& list, const School& school) {
    std::vector<Code> answers;
    for (const QString& text : fixedAnswers().value(list)) answers.push_back({text, text.left(1).toInt()});
    if (list.isEmpty() || !answers.empty()) return answers;

    const QString query = queryOf(list);
    Cursor codes(tran_orcl, query, query.contains("?1") ? Values{school.code} : Values());
    Value code;
    QString text;
    int hidden = 0;
    codes.open();
    // A hidden answer isn't dropped but marked as not offered, so the text for its code is still
    // in the list.
    while (codes.fetch(code, text, hidden))
        answers.push_back({.text = list == "MEDINSTR" ? text : code.text() + ' ' + text, // "04 - Hindi"
                           .value = code,
                           .offered = hidden == 0});
    // Without any answer the field would take every text: a blank one keeps it a list.
    if (answers.empty()) answers.push_back({});
    return answers;
}
