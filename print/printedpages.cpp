/*
 * Holds the table of printable pages and translates between a page and the name of its data
 * window. nameOf appends the parts for language, state and class range to the base name; findPage
 * strips such parts again, so a name leads back to its page whatever the choice was. The other
 * findPage goes by catalogue number.
 */
#include "print/printedpages.h"

#include <QRegularExpression>

// The list is made at the first call and never changes afterwards, so pointers to its pages, such
// as findPage returns, stay valid while the program runs.
const QList<PrintedPage>& printedPages() {
    using enum PrintedPage::Range;
    using enum Paper;
    // State lists that several pages share. They are static so that the lambda below can use them
    // without a capture.
    static const QString upJhar = "20_JHAR 09_UP", upBihar = "09_UP 10_Bihar* 20_JHAR";
    // A lambda makes the list because the pages of enrolment by age are appended in a loop, while
    // the finished list is const.
    static const QList<PrintedPage> pages = [] {
        QList<PrintedPage> pages{
            {.item = 1,
             .name = "Dw_Master_Cover_Print",
             .title = "Data Capture Format",
             .hindi = "_Hnd",
             .hindiStates = "10_Bihar*"},
            {.item = 2,
             .name = "Dw_Master_A_Print",
             .title = "A. School Particulars",
             .sections = {1},
             .hindi = "_hnd",
             .hindiStates = upBihar,
             .states = "18_Assam* 21_Orissa 28_Ap"},
            {.item = 3,
             .name = "Dw_Master_A1_Print",
             .title = "A1. School Particulars",
             .sections = {2},
             .hindi = "_hnd",
             .hindiStates = upBihar,
             .range = Classes},
            {.item = 4,
             .name = "Dw_Master_B_Print",
             .title = "B. Building, Equipment, Furniture",
             .sections = {3},
             .hindi = "_hnd",
             .hindiStates = upBihar},
            {.item = 5,
             .name = "Dw_Master_B1_Print",
             .title = "B1. Mid Day Meal",
             .sections = {4},
             .hindi = "_hnd",
             .hindiStates = "09_UP 10_BIHAR*",
             .range = Meals},
            {.item = 6,
             .name = "Dw_Master_C_Print",
             .title = "C. Teachers",
             .sections = {5},
             .paper = Landscape,
             .hindi = "_hnd",
             .hindiStates = "23_MP 20_JHAR 09_UP 10_BIHAR",
             .states = "03_Punjab 19_WB 21_Orissa* 28_Ap"},
            {.item = 7,
             .name = "Dw_Master_DE_Print",
             .title = "D, E. New Admissions, Enrolment",
             .sections = {6, 7},
             .paper = Landscape,
             .hindi = "_hnd",
             .range = Classes},
            {.item = 9,
             .name = "Dw_Master_GH_Print",
             .title = "G, H. Medium of Instruction, Repeaters",
             .sections = {9, 10},
             .paper = Landscape,
             .hindi = "_hnd",
             .hindiStates = upJhar,
             .range = Classes},
            {.item = 10,
             .name = "Dw_Master_IJ_Print",
             .title = "I, J. Incentives",
             .sections = {11, 12},
             .paper = Landscape,
             .hindi = "_hnd",
             .hindiStates = "23_MP 20_JHAR 09_UP 10_BIHAR"},
            {.item = 11,
             .name = "Dw_Master_KL_Print",
             .title = "K, L. Examination Results, Children with Disabilities",
             .sections = {13, 14},
             .paper = Landscape,
             .hindi = "_hnd",
             .hindiStates = upJhar,
             .range = Classes},
            {.item = 12,
             .name = "dw_master_supvar09_print",
             .title = "Supplementary Variables",
             .sections = {15},
             .hindiStates = "01_JK*",
             .states = "01_JK*"},
            {.item = 13,
             .name = "Dw_Master_Sign_Print",
             .title = "Signature Form",
             .hindiStates = "20_JHAR*",
             .states = "20_JHAR*"},
            {.item = 14, .name = "dw_rpt_schrepcrd_2k6", .title = "School Report Card", .hindi = "_Hnd"},
            {.item = 15,
             .name = "dw_master_attend_print",
             .title = "Average Attendance",
             .sections = {16},
             .paper = Landscape,
             .range = Classes},
            {.item = 20,
             .name = "dw_tarvo_clsbycondition_print",
             .title = "Classrooms by Condition",
             .sections = {17},
             .hindi = "_hnd"},
            {.item = 21,
             .name = "dw_tarvo_enrolmentbystream_print",
             .title = "Enrolment by Stream",
             .sections = {19}},
            {.item = 22,
             .name = "dw_tarvo_repeatersbystream_print",
             .title = "Repeaters by Stream",
             .sections = {20}},
            {.item = 23,
             .name = "dw_tarvo_examresultbystream_print",
             .title = "Examination Results by Stream",
             .sections = {22},
             .paper = Landscape},
            {.item = 24,
             .name = "dw_tarvo_tchbysubject_print",
             .title = "Teachers by Subject",
             .sections = {23, 24}},
            {.item = 25,
             .name = "dw_tarvo_examresult_ts_print",
             .title = "Examination Results over the Years",
             .sections = {21},
             .paper = Landscape},
            {.item = 26, .name = "dw_tarvo_labdetails_print", .title = "Laboratories", .sections = {18}},
            {.name = "Dw_Master_Print_aa1bb1",
             .hindiStates = "09_up 10_bihar 28_ap",
             .states = "09_up 10_bihar 28_ap",
             .items = {2, 3, 4, 5}},
            {.name = "Dw_Master_Print_cdefghijlk",
             .hindiStates = "28_ap",
             .states = "28_ap",
             .items = {6, 7, 8, 9, 10, 11}},
        };
        // The pages of enrolment by age differ in number, name, title and caste alone. The row
        // with 16 becomes "Dw_Master_FSC_Print" with the title "F. Enrolment by Age: SC" and caste
        // 2; caste 0 in the first row counts all children.
        const std::tuple<int, const char*, const char*, int> ages[] = {{8, "F", "", 0},
                                                                       {16, "FSC", ": SC", 2},
                                                                       {17, "FST", ": ST", 3},
                                                                       {18, "FOBC", ": OBC", 4},
                                                                       {19, "FMuslim", ": Muslims", 5}};
        // These pages stand behind those made of other pages, one of which refers to item 8. That
        // does no harm, as findPage looks for the number and not for a position.
        for (const auto& [item, name, whose, caste] : ages)
            pages.append({.item = item,
                          .name = QString("Dw_Master_%1_Print").arg(name),
                          .title = QString("F. Enrolment by Age") + whose,
                          .sections = {8},
                          .paper = Landscape,
                          .hindi = "_hnd",
                          .range = Classes,
                          .caste = caste});
        return pages;
    }();
    return pages;
}

/// What a state adds to the name of a page: "_UP" for state 09 in "20_JHAR 09_UP".
static QString suffixOf(const QString& states, const PageChoice& choice) {
    // The first entry that fits decides. An entry is two digits of the state's code, then the
    // suffix with its underscore, then perhaps a star.
    for (QString each : states.split(' ', Qt::SkipEmptyParts)) {
        const bool isNew = each.endsWith('*');
        // For state 10, "10_Bihar*" gives "_Bihar": the code and the star are cut off. If the
        // older window asks, the entry is skipped and, unless a later one fits, the name gets no
        // suffix.
        if (each.left(2) == choice.state && !(isNew && choice.older)) return each.mid(2).remove('*');
    }
    return {};
}

// The parts have a fixed order: base name, language, state, range. Page A1 in Hindi for state 09
// and classes up to 12 is "Dw_Master_A1_Print_hnd_UP_1_12"; in English it is
// "Dw_Master_A1_Print_1_12", because the page has no English state names.
QString nameOf(const PrintedPage& page, const PageChoice& choice) {
    // Last classes 8 and 10 give the same name, so the name doesn't tell which of them was chosen;
    // whoever lays out the page needs the choice as well. For the meals page fullMeals decides,
    // and the last class has no influence.
    const bool isLong = (page.range == PrintedPage::Classes && choice.lastClass == 12) ||
                        (page.range == PrintedPage::Meals && choice.fullMeals);
    // A page without a Hindi part keeps its base name in Hindi too: the supplementary variables
    // for state 01 are "dw_master_supvar09_print_JK" in both languages, unless the older window
    // asks.
    return page.name + (choice.hindi ? page.hindi : QString()) +
           suffixOf(choice.hindi ? page.hindiStates : page.states, choice) + (isLong ? "_1_12" : "");
}

const PrintedPage* findPage(const QString& name) {
    // Matches what nameOf can append, in the same order, with each part optional. Letter case is
    // ignored because the table itself mixes "_hnd" with "_Hnd" and "_UP" with "_up". The state
    // part accepts any letters, so a name is found even if the page has no such state.
    static const QRegularExpression variant("^(_hnd)?(_[a-z]+)?(_1_12)?$",
                                            QRegularExpression::CaseInsensitiveOption);
    // The rest of the name has to match as a whole: "Dw_Master_A_Print_hnd" finds page A, but
    // "Dw_Master_A_Print2" finds nothing. A bare base name leaves an empty rest, which matches
    // too.
    for (const PrintedPage& page : printedPages())
        if (name.startsWith(page.name, Qt::CaseInsensitive) &&
            variant.match(name.mid(page.name.size())).hasMatch())
            return &page;
    return nullptr;
}

const PrintedPage* findPage(int item) {
    // Pages made of others have item 0. Without the test for 0, a search for it would return the
    // first of them instead of null.
    for (const PrintedPage& page : printedPages())
        if (item && page.item == item) return &page;
    return nullptr;
}
