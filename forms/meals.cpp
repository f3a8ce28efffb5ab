/*
 * Lists the questions on mid-day meals and builds the screen that asks them. mealsForm() gives the
 * list first to recordForm(), which sets codes and help for the columns, and then to readDown(),
 * which makes the cells for the same questions. One answer, the code of another school, is checked
 * by a query.
 */
#include "forms/formsettings.h"
#include "forms/questionform.h"
#include "forms/recordforms.h"
#include "platform/data/row.h"

// Section 4: mid-day meals.

Questions mealsQuestions(bool full) {
    // The captions are empty, so questionText() takes each text from the table catalogue.
    Questions questions{
        {"", "MEALS_SUPPLIER"},
        {"", "SUPPLIER_NAME", "", "", 48},
        {"", "MDM_MAINTAINER", "", "16"},
        {"", "TAGGED_YN", "", "yes"},
        {"", "TAGGED_TOSCH"},
        {"", "TAGGED_TOCRC", "", "anycluster"},
        {"", "KITSHED", "", "kitchen"},
        {"", "FUEL_USED"},
        {"", "WATER_YN", "", "yes"},
        {"", "STOREROOM_YN", "", "yes"},
        {"", "KITCHEN_TYPE"},
        {"", "DAYS_WITHFOOD"},
        {"", "DAYS_WITHOUTFOOD"},
        {"", "REASON_WITHOUTFOOD"},
        {"", "MDM_TOPROGRAM", "", "17"},
        {"", "BENEFITTED_BOYS"},
        {"", "BENEFITTED_GIRLS"},
    };
    if (!full) return questions;
    // The fuller list has 34 questions, twice the short one. Without headings readDown() cuts it
    // evenly, 17 to a column; the short list of 17 is cut into 9 and 8.
    return questions + Questions{
                           {"", "KITSCHEME"},
                           {"", "HEALTHPROG"},
                           {"", "REFBOYS"},
                           {"", "REFGIRLS"},
                           {"", "REFBOYSSTATE"},
                           {"", "REFGIRLSSTATE"},
                           {"", "TOTLPGCLNDR"},
                           {"", "MEALSINSCH"},
                           {"", "NPEGEL_YN", "", "yes"},
                           {"", "KGBV_MODEL"},
                           {"", "UTENSILS_YN", "", "yes"},
                           {"", "KITDEVGRANT_YN", "", "yes"},
                           {"", "MDMVAR1"},
                           {"", "MDMVAR2"},
                           {"", "MDMVAR3"},
                           {"", "MDMVAR4", "", "", 48},
                           {"", "MDMVAR5", "", "", 48},
                       };
}

/// A list of all schools would be too long to choose from, so the code is typed, and looked up here.
static QString schoolFault(const QString& text, const RowRef&) {
    // Empty text passes without a query, so the question can stay unanswered. Other text passes
    // only if the query succeeds and counts at least one school.
    int found = 0;
    if (text.isEmpty() ||
        (tran_orcl.selectInto("select count(*) from VEMU2K_SCHOOL where SCHCODE = ?", {text}, found) &&
         found))
        return {};
    return "There is no school " + text + '.';
}

Definition mealsForm(const School& school) {
    Definition d = recordForm("VEMU2K_MDM", school, mealsQuestions());
    d.columns[d.columnIndex("TAGGED_TOSCH")].rule = schoolFault;
    readDown(d, mealsQuestions(), 2);
    return d;
}
