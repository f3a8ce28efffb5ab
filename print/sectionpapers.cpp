#include "print/sectionpapers.h"

#include "dcf/sections.h"
#include "forms/countforms.h"
#include "forms/roomtable.h"
#include "forms/variables.h"
#include "print/paperform.h"

namespace {

bool isVariable(const Question& question) { return question.columns.startsWith("GEN"); }

/// The general variables are printed with the particulars on Hindi pages, and with the classes on English
/// ones. All media in use follow, though the school answers with its own on the next page.
Questions particulars(const PageStyle& style) {
    Questions questions = particularsQuestions();
    if (style.hindi) questions += variableQuestions("GEN", style.school, 41);
    questions << Question{.caption = "Medium of Instruction", .answers = "MEDINSTR", .label = "t_medium"};
    return questions;
}

Questions classes(const PageStyle& style) {
    Questions questions = classesQuestions(style.school, stageOf(style.school.highClass));
    if (style.hindi) questions.removeIf(isVariable);
    return questions;
}

Definition rooms(const PageStyle& style) {
    QStringList asked, headings;
    std::vector<CountLine> lines = roomLines();
    for (CountLine& line : lines) {
        asked += line.columns;
        line.label = style(line.label);
    }
    for (const QString& heading : roomHeadings()) headings << style(heading);
    Definition d = paperRecord("VEMU2K_MASTER", asked);
    addCounts(d, headings, lines, QString());
    return d;
}

} // namespace

std::vector<Definition> sectionPapers(int section, int caste, const PageStyle& style) {
    switch (section) {
    case 1: return {paperForm("VEMU2K_MASTER", particulars(style), style)};
    case 2: return {paperForm("VEMU2K_MASTER", classes(style), style)};
    case 3: return {rooms(style), paperForm("VEMU2K_MASTER", buildingQuestions(style.school), style)};
    case 4: return {paperForm("VEMU2K_MDM", mealsQuestions(style.fullMeals), style)};
    case 5: return {teachersPaper(style)};
    }
    const Section* known = findSection(section);
    if (!known || !known->form) return {};
    Definition form = section == agesSection ? agesForm(style.school, caste) : known->form(style.school);
    if (section == variablesSection)
        form.header.erase(form.header.begin()); // names the school, as the page's head does
    return paperGrids(std::move(form), section, caste, style);
}
