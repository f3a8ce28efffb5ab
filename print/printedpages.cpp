#include "print/printedpages.h"

#include <QRegularExpression>

const QList<PrintedPage>& printedPages() {
    using enum PrintedPage::Range;
    using enum Paper;
    static const QString upJhar = "20_JHAR 09_UP", upBihar = "09_UP 10_Bihar* 20_JHAR";
    static const QList<PrintedPage> pages = [] {
        QList<PrintedPage> pages{
            {1, "Dw_Master_Cover_Print", "Data Capture Format", {}, Portrait, "_Hnd", "10_Bihar*"},
            {2,
             "Dw_Master_A_Print",
             "A. School Particulars",
             {1},
             Portrait,
             "_hnd",
             upBihar,
             "18_Assam* 21_Orissa 28_Ap"},
            {3, "Dw_Master_A1_Print", "A1. School Particulars", {2}, Portrait, "_hnd", upBihar, {}, Classes},
            {4, "Dw_Master_B_Print", "B. Building, Equipment, Furniture", {3}, Portrait, "_hnd", upBihar},
            {5,
             "Dw_Master_B1_Print",
             "B1. Mid Day Meal",
             {4},
             Portrait,
             "_hnd",
             "09_UP 10_BIHAR*",
             {},
             Meals},
            {6,
             "Dw_Master_C_Print",
             "C. Teachers",
             {5},
             Landscape,
             "_hnd",
             "23_MP 20_JHAR 09_UP 10_BIHAR",
             "03_Punjab 19_WB 21_Orissa* 28_Ap"},
            {7,
             "Dw_Master_DE_Print",
             "D, E. New Admissions, Enrolment",
             {6, 7},
             Landscape,
             "_hnd",
             {},
             {},
             Classes},
            {9,
             "Dw_Master_GH_Print",
             "G, H. Medium of Instruction, Repeaters",
             {9, 10},
             Landscape,
             "_hnd",
             upJhar,
             {},
             Classes},
            {10,
             "Dw_Master_IJ_Print",
             "I, J. Incentives",
             {11, 12},
             Landscape,
             "_hnd",
             "23_MP 20_JHAR 09_UP 10_BIHAR"},
            {11,
             "Dw_Master_KL_Print",
             "K, L. Examination Results, Children with Disabilities",
             {13, 14},
             Landscape,
             "_hnd",
             upJhar,
             {},
             Classes},
            {12,
             "dw_master_supvar09_print",
             "Supplementary Variables",
             {15},
             Portrait,
             {},
             "01_JK*",
             "01_JK*"},
            {13, "Dw_Master_Sign_Print", "Signature Form", {}, Portrait, {}, "20_JHAR*", "20_JHAR*"},
            {14, "dw_rpt_schrepcrd_2k6", "School Report Card", {}, Portrait, "_Hnd"},
            {15, "dw_master_attend_print", "Average Attendance", {16}, Landscape, {}, {}, {}, Classes},
            {20, "dw_tarvo_clsbycondition_print", "Classrooms by Condition", {17}, Portrait, "_hnd"},
            {21, "dw_tarvo_enrolmentbystream_print", "Enrolment by Stream", {19}},
            {22, "dw_tarvo_repeatersbystream_print", "Repeaters by Stream", {20}},
            {23, "dw_tarvo_examresultbystream_print", "Examination Results by Stream", {22}, Landscape},
            {24, "dw_tarvo_tchbysubject_print", "Teachers by Subject", {23, 24}},
            {25, "dw_tarvo_examresult_ts_print", "Examination Results over the Years", {21}, Landscape},
            {26, "dw_tarvo_labdetails_print", "Laboratories", {18}},
            {.name = "Dw_Master_Print_aa1bb1",
             .hindiStates = "09_up 10_bihar 28_ap",
             .states = "09_up 10_bihar 28_ap",
             .items = {2, 3, 4, 5}},
            {.name = "Dw_Master_Print_cdefghijlk",
             .hindiStates = "28_ap",
             .states = "28_ap",
             .items = {6, 7, 8, 9, 10, 11}},
        };
        const std::tuple<int, const char*, const char*, int> ages[] = {{8, "F", "", 0},
                                                                       {16, "FSC", ": SC", 2},
                                                                       {17, "FST", ": ST", 3},
                                                                       {18, "FOBC", ": OBC", 4},
                                                                       {19, "FMuslim", ": Muslims", 5}};
        for (const auto& [item, name, whose, caste] : ages)
            pages.append({item,
                          QString("Dw_Master_%1_Print").arg(name),
                          QString("F. Enrolment by Age") + whose,
                          {8},
                          Landscape,
                          "_hnd",
                          {},
                          {},
                          Classes,
                          caste});
        return pages;
    }();
    return pages;
}

/// "_UP" of state 09 in "20_JHAR 09_UP".
static QString suffixOf(const QString& states, const PageChoice& choice) {
    for (QString each : states.split(' ', Qt::SkipEmptyParts)) {
        const bool isNew = each.endsWith('*');
        if (each.left(2) == choice.state && !(isNew && choice.older)) return each.mid(2).remove('*');
    }
    return {};
}

QString nameOf(const PrintedPage& page, const PageChoice& choice) {
    const bool isLong = (page.range == PrintedPage::Classes && choice.lastClass == 12) ||
                        (page.range == PrintedPage::Meals && choice.fullMeals);
    return page.name + (choice.hindi ? page.hindi : QString()) +
           suffixOf(choice.hindi ? page.hindiStates : page.states, choice) + (isLong ? "_1_12" : "");
}

const PrintedPage* findPage(const QString& name) {
    static const QRegularExpression variant("^(_hnd)?(_[a-z]+)?(_1_12)?$",
                                            QRegularExpression::CaseInsensitiveOption);
    for (const PrintedPage& page : printedPages())
        if (name.startsWith(page.name, Qt::CaseInsensitive) &&
            variant.match(name.mid(page.name.size())).hasMatch())
            return &page;
    return nullptr;
}

const PrintedPage* findPage(int item) {
    for (const PrintedPage& page : printedPages())
        if (item && page.item == item) return &page;
    return nullptr;
}
