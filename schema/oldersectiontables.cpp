#include "schema/columns.h"
#include "schema/tables.h"

// The sections of the older entry form, except for enrolment by caste (enrolmenttables.cpp): one wide row a
// school and year.

static Table wideTable(const QString& name, std::initializer_list<Columns> parts) {
    Columns columns;
    for (const Columns& part : parts) columns << part;
    return table(name, {schoolYear(), schoolFacts(), columns}, {"SCHCODE", "AC_YEAR"}, schoolIndexes);
}

/// The ages that are asked for in a class: L5 below 5, M14 15 years, M16 above 16.
static Loop ages(int grade) {
    static const QStringList all{"L5", "5",  "6",  "7",  "8",   "9",  "10",
                                 "11", "12", "13", "14", "M14", "16", "M16"};
    const int first = std::max(grade - 1, 0), count = grade <= 2 ? 9 : -1;
    return {"age", all.mid(grade <= 2 ? first : grade, count).join(' ')};
}

static Columns pupilsByAge(int grade, bool sexFirst) {
    QList<Loop> loops{{"class", QString::number(grade)}, sexes, ages(grade)};
    if (!sexFirst) loops.swapItemsAt(1, 2);
    return counts(3, "C{class}{sex}_{age}", "{class} {sex}, age {age}", loops);
}

static Table ageTable() {
    Columns lower, upper;
    for (int grade = 1; grade <= 8; ++grade) lower << pupilsByAge(grade, true);
    for (int grade = 9; grade <= 12; ++grade) upper << pupilsByAge(grade, false);
    return wideTable("VEMU2K_ENROLAGE",
                     {lower, checkMark(),
                      counts(3, "PP{sex}_{age}", "Pre-primary {sex}, age {age}", {ages(0), sexes}), upper});
}

static Columns admissions(const Loop& outer, const Loop& inner) {
    return counts(3, "{admission}_{grade}{sex}", "Class {grade} {sex}, {admission}", {outer, inner, sexes});
}

static Columns repeaters(const Loop& outer, const Loop& inner) {
    Columns columns = counts(3, "C{class}{sex}{reason}", "{class} {sex}, {reason}", {outer, inner, sexes});
    // The absent girls of class 5 stand under the misspelt name A5GABS in every copy of the data.
    for (TableColumn& column : columns)
        if (column.name == "C5GABS") column.name = "A5GABS";
    return columns;
}

static Table admissionTable() {
    const Loop kinds{"admission", "CURNEW CURTC PRVNEW PRVTC"}, reasons{"reason", "FAIL ABS READ"};
    return wideTable("VEMU2K_ENROLAGE2", {
                                             admissions(kinds, {"grade", "1-8"}),
                                             repeaters(reasons, {"class", "1-8"}),
                                             checkMark(),
                                             admissions({"grade", "9 10"}, kinds),
                                             repeaters({"class", "9 10"}, reasons),
                                             admissions({"grade", "11 12"}, kinds),
                                             repeaters({"class", "11 12"}, reasons),
                                             repeaters({"reason", "SC ST OBC MIN"}, {"class", "1-12"}),
                                         });
}

static Columns disabled(const QString& classes, const QString& kinds) {
    return counts(3, "C{class}{disability}{sex}", "{class} {sex}, {disability}",
                  {{"class", classes}, {"disability", kinds}, sexes});
}

static Columns byMedium(const Loop& outer, const Loop& inner) {
    return counts(3, "C{class}{sex}MED{medium}", "{class} {sex}, medium {medium}", {outer, inner, sexes});
}

static Table disabilityTable() {
    const Loop media{"medium", "1-4"};
    return wideTable("VEMU2K_DISABILITY", {
                                              disabled("1-8", "BLIND DEAF ORTHO MENTAL OTH"),
                                              byMedium(media, {"class", "1-8"}),
                                              checkMark(),
                                              disabled("1-8", "DUMB"),
                                              disabled("PP", "BLIND DEAF DUMB ORTHO MENTAL OTH MULTI"),
                                              disabled("9 10", "BLIND DEAF DUMB ORTHO MENTAL OTH"),
                                              disabled("1-10", "MULTI"),
                                              byMedium({"class", "9 10"}, media),
                                              disabled("11 12", "BLIND DEAF DUMB ORTHO MENTAL OTH"),
                                              disabled("11 12", "MULTI"),
                                              byMedium(media, {"class", "PP"}),
                                              byMedium({"class", "11 12"}, media),
                                          });
}

static Columns incentives(const QString& stages, const QString& kinds) {
    return counts(4, "{stage}{incentive}_{caste}{sex}", "{stage} {incentive}, {caste} {sex}",
                  {{"stage", stages}, {"incentive", kinds}, {"caste", "A C T O"}, sexes});
}

static Table incentiveTable() {
    return wideTable("VEMU2K_INCENTIVES",
                     {incentives("P UP", "TEXT STATION UNIFORM ATTEND OTH1 OTH2 OTH3 OTH4 OTH5"),
                      checkMark({}), incentives("UP", "MDM")});
}

QList<Table> schoolYearTables() {
    return {disabilityTable(), enrolmentTable(), ageTable(),    admissionTable(),
            incentiveTable(),  masterTable(),    teacherTable()};
}
