#include "forms/answers.h"
#include "forms/countform.h"
#include "forms/countforms.h"
#include "forms/enrolled.h"
#include "forms/formsettings.h"
#include "platform/data/row.h"

// Sections 6 to 10, 14 and 16: a column for each class and sex.

namespace {

/// A table of the school's classes with sums to the right and below. `summed` chooses the rows that the last
/// line adds up; without it all are.
Definition classTable(Definition d, const LineName& lines, const QString& columns, const QString& classes,
                      const std::function<bool(const RowRef&)>& summed = {}) {
    std::vector<Caption> counts = underClasses(columns, classes);
    for (Caption& count : counts)
        if (d.columnIndex(count.column) < 0) count.column.remove(0, 1); // PPB, not CPPB
    addSums(d, counts);
    makeCountTable(d, {lines}, counts);
    addTotals(d, d.summary, "Total", summed);
    return d;
}

/// The enrolment is the sum of the social categories alone: other rows hold the number of sections, and the
/// minority children, who are in one of the categories already.
bool isCategory(const RowRef& row) { return row["ITEMIDGROUP"] == Value(1); }

void checkWhereAsked(Definition& d, const School& school) {
    if (isAsked("EnrValidation")) checkEnrolment(d, school);
}

} // namespace

Definition admissionsForm(const School& school) {
    Definition d = countRows("VEMU2K_ENROLAGE2", school);
    QStringList headings;
    for (const Caption& class_ : underClasses({}, "1-12")) headings << class_.text;
    std::vector<CountLine> lines;
    for (const auto& [label, kind] : {std::pair{"Last year, new admissions", "PRVNEW_"},
                                      {"Last year, transfer cases", "PRVTC_"},
                                      {"This year, new admissions", "CURNEW_"},
                                      {"This year, transfer cases", "CURTC_"}}) {
        lines.push_back({.label = label, .columns = {}, .summed = false});
        for (const Caption& count : underClasses(kind + QString("{class}{sex}"), "1-12"))
            lines.back().columns << count.column;
    }
    addCounts(d, headings, lines);
    behaveAsCounts(d);
    return d;
}

Definition enrolmentForm(const School& school) {
    Definition d =
        classTable(countRows("VEMU2K_ENROLMENT09", school, "order by ITEMIDGROUP, CASTEID"),
                   {"CASTEID", "Category", namesOf("18")}, "C{class}_{sex}", "PP 1-12", isCategory);
    // The number of sections has one field for each class, not one for boys and one for girls.
    for (Cell& cell : d.detail[0].lines[0]) {
        const bool isFirst = cell.column.endsWith("_B") && !cell.column.startsWith("CPP");
        if (cell.look != Look::Head && !isFirst)
            cell.visible = [](const RowRef& row) { return row["ITEMIDGROUP"] != Value(0); };
    }
    return d;
}

Definition attendanceForm(const School& school) {
    return classTable(countRows("VEMU2K_ATTENDANCE09", school, "order by ITEMIDGROUP, CASTEID"),
                      {"CASTEID", "Category", namesOf("18")}, "C{class}_{sex}", "PP 1-12", isCategory);
}

/// Schools up to class VIII have a shorter table, unless somebody has typed figures outside it.
static bool isLong(const School& school) {
    const QString table = "VEMU2K_ENRAGEBYCASTE", counts = "C{class}{sex}";
    return school.highClass > 8 || hasFigures(table, school, underClasses(counts, "9-12")) ||
           hasFigures(table, school, underClasses(counts, "1-8"), "AGEID > 17");
}

/// `category`: its code or the argument that tells it.
static Definition agesOf(const School& school, const QString& category) {
    const bool isLong = ::isLong(school);
    const int oldest = isLong ? 22 : 17;
    std::vector<Code> ages{{"Below 5", 4}};
    for (int age = 5; age < oldest; age++) ages.push_back({QString::number(age), age});
    ages.push_back({QString::number(oldest) + " and above", oldest});

    Definition d = countRows("VEMU2K_ENRAGEBYCASTE", school,
                             "and CASTEID = " + category + " and AGEID <= " + QString::number(oldest) +
                                 " order by AGEID");
    d = classTable(std::move(d), {"AGEID", "Age", ages}, "C{class}{sex}", isLong ? "PP 1-12" : "PP 1-8");
    checkWhereAsked(d, school);
    return d;
}

Definition agesForm(const School& school) {
    Definition d = agesOf(school, ":Caste");
    d.arguments << "Caste";
    return d;
}

Definition agesForm(const School& school, int category) { return agesOf(school, QString::number(category)); }

Definition mediaForm(const School& school) {
    Definition d = classTable(countRows("VEMU2K_ENRMEDINSTR", school, "order by MEDSEQ, MEDINSTR"),
                              {"MEDINSTR", "Medium", answersOf("MEDINSTR", school)}, "C{class}{sex}", "1-12");
    QStringList counts;
    for (const Caption& count : underClasses("C{class}{sex}", "1-12")) counts << count.column;
    // In a school with one medium these are the figures of section 7, which nobody types twice.
    const bool isTyped = school.onlyMedium() == 0 ||
                         !hasFigures("VEMU2K_ENROLMENT09", school, underClasses("C{class}_{sex}", "1-12"),
                                     "ITEMIDGROUP = 1 and CASTEID between 1 and 4");
    for (Cell& cell : d.detail[0].lines[0])
        if (cell.look == Look::Field)
            cell.editable = [isTyped, children = sumOf(d, counts)](const RowRef& row) {
                return isTyped && (row["MEDINSTR"] != Value(noMedium) || children(row).number() != 0);
            };
    checkWhereAsked(d, school);
    return d;
}

Definition repeatersForm(const School& school) {
    Definition d = countRows(
        "VEMU2K_REPEATERS", school,
        "and (ITEMIDGROUP <> 3 or " + linesOfList("VEMU2K_REPEATERS", "ITEMID", 3, 24) +
            ") order by ITEMIDGROUP desc, ITEMID",
        {{.name = "LINE", .type = Type::Number, .stored = "ITEMIDGROUP * 100 + ITEMID", .written = false}});
    constexpr int reasons = 300, categories = 200;
    std::vector<Code> names;
    for (const auto& [group, list] : {std::pair{reasons, "24"}, {categories, "18"}})
        for (Code name : namesOf(list)) {
            name.value = group + name.value.integer();
            names.push_back(name);
        }
    d = classTable(std::move(d), {"LINE", "Reason, category", names}, "C{class}_{sex}", "1-12",
                   [](const RowRef& row) { return row["ITEMIDGROUP"] == Value(3); });
    d.summary[0].lines[0][0].text = "Total by reason";
    return d;
}

Definition disabilityForm(const School& school) {
    const QString table = "VEMU2K_DISABILITY09";
    Definition d = classTable(
        countRows(table, school,
                  "and " + linesOfList(table, "DISABILITY_TYPE", 7, 15) + " order by DISABILITY_TYPE"),
        {"DISABILITY_TYPE", "Disability", namesOf("15")}, "C{class}_{sex}", "1-12");
    checkWhereAsked(d, school);
    return d;
}
