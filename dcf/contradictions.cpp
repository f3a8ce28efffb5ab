/*
 * Compares what a school's form says in different places and collects what disagrees.
 * checkSchools() runs it all in one unit of work: first a query for each section that counts the
 * children again, then the posts, teachers and class ranges, and last the marks in CHKBIT. The
 * steps append to one list, and the schools in it decide the marks, so marking has to come after
 * all comparisons. A step that the database refuses ends the check with false, before the commit.
 */
#include "dcf/contradictions.h"

#include "dcf/classrange.h"
#include "forms/answers.h"
#include "forms/countform.h"
#include "forms/recordforms.h"
#include "forms/school.h"
#include "forms/sectiontitles.h"
#include "platform/system/text.h"
#include "schema/steps.h"

#include <QJsonArray>
#include <QJsonDocument>

namespace {

constexpr int mostNamed = 3; ///< differences that a line names; more are only counted

/// A section that counts the children of section 7 in another way.
struct Counted {
    const char* title;
    const char* table;
    const char* classes; ///< the classes that the section asks for: "PP 1-12"
    bool byCategory;     ///< the section has a sheet for each category, too; empty sheets aren't compared
};

/// Condition for the operational schools of year ?1; with a code ?2 for that one alone.
const QString isChecked =
    " school.AC_YEAR = ?1 and school.SCHSTATUS = 0 and (?2 is null or school.SCHCODE = ?2)";

/// Joins the rows of a table to the checked schools.
QString rowsOf(const QString& table) {
    return " from VEMU2K_MASTER as school cross join " + table +
           " as counted on counted.SCHCODE = school.SCHCODE and counted.AC_YEAR = school.AC_YEAR where" +
           isChecked;
}

/// A query for the schools in which the section differs from section 7: code, name and category, then for
/// each class and sex the children in section 7 and those in the section.
QString comparison(const Counted& section) {
    QStringList seven, here, sums, differences, children;
    int number = 0;
    for (const QString& each : steps(section.classes))
        for (const QString sex : {"B", "G"}) {
            const QString a = "a" + QString::number(++number), b = "b" + QString::number(number);
            // Each half of the union gives 0 for the figures of the other half. So the outer sums
            // bring both sides into one row, also when one side has no rows at all. The numbers
            // run on through classes and sexes: a1 and b1 are the boys of the first class, a2 and
            // b2 its girls.
            seven << "nvl(sum(C" + each + '_' + sex + "), 0) as " + a + ", 0 as " + b;
            // Section 7 names its columns CPP_B and C3_B, the other sections PPB and C3B.
            here << "0, nvl(sum(" + QString(each == "PP" ? "PP" : 'C' + each) + sex + "), 0)";
            sums << "sum(" + a + "), sum(" + b + ')';
            differences << "sum(" + a + ") <> sum(" + b + ')';
            children << "sum(" + b + ')';
        }
    const QString category = section.byCategory ? "CASTEID" : "0";
    QString counts = "select school.SCHCODE as code, school.SCHNAME as name, 0 as category, " +
                     seven.join(", ") + rowsOf("VEMU2K_ENROLMENT09") +
                     " and ITEMIDGROUP = 1 group by 1 union all select "
                     "school.SCHCODE, school.SCHNAME, " +
                     category + ", " + here.join(", ") + rowsOf(section.table);
    if (section.byCategory) counts += " and CASTEID <= 5"; // others have no line in section 7
    counts += " group by 1, 3";
    // Rows with ITEMIDGROUP 0 hold the number of sections, not children, and must stay out of the
    // sums.
    if (section.byCategory)
        counts += " union all select school.SCHCODE, school.SCHNAME, CASTEID, " + seven.join(", ") +
                  rowsOf("VEMU2K_ENROLMENT09") + " and ITEMIDGROUP <> 0 group by 1, 3";
    // Category 0, the whole school, is compared even when the section is empty. Another category
    // needs at least one child in its sheet.
    return "select code, name, category, " + sums.join(", ") + " from (" + counts +
           ") group by code, category having (category = 0 or " + children.join(" + ") + " > 0) and (" +
           differences.join(" or ") + ')';
}

/// "VI girls 39 (Enrolment data: 40), VII boys 35 (36) and 2 more"
QString differencesIn(const ResultTable& rows, int row, const QStringList& classes) {
    QStringList named;
    for (qsizetype i = 0; i < classes.size() * 2; i++) {
        // Code, name and category come first, then two columns for each class and sex. With the
        // classes 1-12, i = 3 means the girls of class 2, in columns 9 and 10.
        const Value &seven = rows.at(row, 3 + int(i) * 2), &here = rows.at(row, 4 + int(i) * 2);
        if (seven == here) continue;
        named << classHeading(classes[i / 2]) + (i % 2 ? " girls " : " boys ") + here.text() + " (" +
                     (named.isEmpty() ? title::enrolment + QString(": ") : QString()) + seven.text() + ')';
    }
    return firstOf(named, mostNamed);
}

/// The answer that keeps the clerk from correcting a row of comparison(), and the differences in it.
QString describe(const Counted& section, const ResultTable& rows, int row, const QString& year) {
    const QString differences = differencesIn(rows, row, steps(section.classes));
    School school{.code = rows.at(row, 0).text(), .year = year};
    // If the school can't be read, the bare differences are still reported.
    if (!readSchool(school)) return differences;
    // Without a medium all slots are closed to typing, so the figures can't be corrected before a
    // medium is chosen. The differences would only distract and are left out.
    if (section.title == QString(title::media) &&
        std::ranges::all_of(school.media, [](int code) { return code == noMedium; }))
        return quoted(title::classes) + " names no medium";
    // PP is the first of the classes, so a difference in it stands at the start of the text.
    if (!school.prePrimary && differences.startsWith(classHeading("PP")))
        return "PP is closed, as \"Pre-primary section\" isn't yes; " + differences;
    return differences;
}

bool compareEnrolment(const Counted& section, const QString& year, const QString& school,
                      QList<Contradiction>& found) {
    ResultTable rows;
    if (!tran_orcl.read(comparison(section), {year, school}, rows)) return false;
    QHash<QString, QString> categories;
    for (const Code& name : namesOf("18")) categories.insert(name.value.text(), ", " + name.text);
    // The whole school gets no category behind the section's title.
    categories["0"].clear();
    for (int row = 0; row < rows.rowCount(); row++)
        found << Contradiction{rows.at(row, 0).text(), rows.at(row, 1).text(),
                               section.title + categories.value(rows.at(row, 2).text()) + ": " +
                                   describe(section, rows, row, year)};
    return true;
}

bool compareRecords(const QString& year, const QString& code, QList<Contradiction>& found) {
    // Teachers who still have the placeholder name aren't counted, nor are those whose name is
    // null, as `<>` isn't true for null.
    Cursor records(
        tran_orcl,
        "select SCHCODE, SCHNAME, SCHCAT, LOWCLASS, HIGHCLASS, " + postsInPosition() +
            ", (select count(*) from VEMU2K_TEACHER as teacher where teacher.SCHCODE = school.SCHCODE and "
            "teacher.AC_YEAR = school.AC_YEAR and teacher.TCHNAME <> ?3) from VEMU2K_MASTER as school where" +
            isChecked,
        {year, code, unnamedTeacher});
    QString school, name;
    Value category, lowest, highest, posts, teachers;
    if (!records.open()) return false;
    while (records.fetch(school, name, category, lowest, highest, posts, teachers)) {
        // Null posts are not compared.
        if (!posts.isNull() && posts != teachers)
            found << Contradiction{
                school, name, "Teachers: " + teachers.text() + " for " + posts.text() + " posts in position"};
        // The same rule that w_master applies to a typed class, but here for forms of earlier
        // years, too.
        for (const auto& [column, value] : {std::pair{"LOWCLASS", lowest}, {"HIGHCLASS", highest}})
            if (const ClassRange* broken = brokenRange(column, When::ClassTyped, category, value))
                found << Contradiction{school, name, QString(broken->text) + ", not " + value.text()};
    }
    return true;
}

bool markSchools(const QString& year, const QString& school, const QList<Contradiction>& found) {
    QJsonArray contradictory;
    for (const Contradiction& each : found) contradictory << each.school;
    // A school in the list gets 0, any other checked school 1; an empty list gives 1 to all of
    // them. Repeated codes do no harm. The last condition leaves rows alone that have the right
    // mark already.
    return tran_orcl.execute(
        "with marked as (select SCHCODE as code, SCHCODE not in (select value from json_each(?3)) "
        "as mark from VEMU2K_MASTER as school where" +
            isChecked +
            ") update VEMU2K_MASTER "
            "set CHKBIT = marked.mark from marked where AC_YEAR = ?1 and SCHCODE = marked.code and "
            "nvl(CHKBIT, 0) <> marked.mark",
        {year, school, QString(QJsonDocument(contradictory).toJson(QJsonDocument::Compact))});
}

} // namespace

bool checkSchools(const QString& year, QList<Contradiction>& found, const QString& school) {
    static const Counted sections[] = {
        {title::ages, "VEMU2K_ENRAGEBYCASTE", "PP 1-12", true},
        {title::media, "VEMU2K_ENRMEDINSTR", "1-12", false},
    };
    // `found` is only appended to: entries that the caller leaves in it count as contradictions
    // when the schools are marked.
    UnitOfWork unit(tran_orcl); // no other program changes figures between reading and marking
    for (const Counted& section : sections)
        if (!compareEnrolment(section, year, school, found)) return false;
    if (!compareRecords(year, school, found)) return false;
    // Stable, so that within a school the order of the checks remains.
    std::ranges::stable_sort(found, {}, &Contradiction::school);
    return markSchools(year, school, found) && unit.commit();
}
