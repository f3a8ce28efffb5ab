/*
 * Builds four forms of counts, each on a table of its own. Three of them show a single medium:
 * they get their rows through rowsOfMedium(), which adds the argument Medium, and put a cell for
 * its name on top with addMediumName(). The subject groups have the school's media side by side as
 * columns instead.
 */
#include "forms/answers.h"
#include "forms/classgrid.h"
#include "forms/countform.h"
#include "forms/countforms.h"
#include "platform/data/row.h"

// What some states ask by medium of instruction.

Definition subjectGroupsForm(const School& school) {
    Definition d = countRows("VEMU2K_ENRBYSUBJECTGRP", school, "and GROUPCODE <> 9 order by GROUPCODE");
    std::vector<Caption> counts;
    for (const char* number : {"11", "12"})
        for (size_t slot = 0; slot < school.media.size(); slot++) {
            // A slot without a medium gets no columns, but the others keep their numbers: with
            // slots 1 and 3 in use the columns end in MED1 and MED3. For class 11, boys, slot 0,
            // the name is C11BMED1.
            if (school.media[slot] == noMedium) continue;
            const QString heading = classHeading(number) + '|' + asLevel(mediumName(school.media[slot]));
            for (const auto& [sex, word] : {std::pair{"B", "|Boys"}, {"G", "|Girls"}})
                counts.push_back(
                    {.column = QString("C%1%2MED%3").arg(number, sex).arg(slot + 1), .text = heading + word});
        }
    addSums(d, counts);
    makeCountTable(d, {{"GROUPCODE", "Subject group", namesOf("SUBGRP")}}, counts);
    addTotals(d, d.summary, "Total");
    return d;
}

/// The rows of the medium with which the form is retrieved.
static Definition rowsOfMedium(const QString& table, const School& school, const QString& order = {}) {
    // The order goes behind the last condition, so it has to be a whole "order by" clause or
    // empty.
    Definition d = countRows(table, school, "and MEDIUM = :Medium " + order);
    // The condition above uses :Medium, so the form has to declare an argument of this name.
    d.arguments << "Medium";
    return d;
}

static void addMediumName(Definition& d) {
    // Put at the front so that the name comes before any header the form has already; callers
    // therefore add it last.
    d.header.insert(d.header.begin(), Block{.lines = {{{.name = "t_medium", .bold = true}}}, .frame = false});
}

Definition enrolmentByMediumForm(const School& school) {
    Definition d = rowsOfMedium("VEMU2K_ENRCASTEMEDIUM", school);
    addEnrolmentGrid(d, school, "PP 1-12");
    addMediumName(d);
    return d;
}

Definition teachersByMediumForm(const School& school) {
    Definition d = rowsOfMedium("VEMU2K_TCHCASTEMEDIUM", school, "order by TCHTYPE");
    // Two kinds of training, four categories and two sexes make 16 columns. The first is TRNGM,
    // headed "Trained|General|Men"; the order of the loops is the order on screen.
    std::vector<Caption> counts;
    for (const auto& [training, word] : {std::pair{"TRN", "Trained|"}, {"UTR", "Untrained|"}})
        for (const auto& [caste, name] :
             {std::pair{"G", "General|"}, {"C", "SC|"}, {"T", "ST|"}, {"O", "OBC|"}})
            for (const auto& [sex, title] : {std::pair{"M", "Men"}, {"F", "Women"}})
                counts.push_back(
                    {.column = QString(training) + caste + sex, .text = QString(word) + name + title});
    addSums(d, counts, "Total", {"Men", "Women"});
    makeCountTable(d, {{"TCHTYPE", "Teachers", {{"Regular teachers", 1}, {"Para teachers", 2}}}}, counts);
    addTotals(d, d.summary, "Total");
    addMediumName(d);
    return d;
}

Definition teacherCategoriesByMediumForm(const School& school) {
    Definition d = rowsOfMedium("VEMU2K_TCHCATMEDIUM", school, "order by TCHCAT_ID");
    makeCountTable(d, {{"TCHCAT_ID", "Teacher category", namesOf("TCHCAT")}},
                   {{"NUM_SANCTIONED", "Sanctioned"}, {"NUM_POSITION", "In position"}});
    addTotals(d, d.summary, "Total");
    addMediumName(d);
    return d;
}
