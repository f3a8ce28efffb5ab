/*
 * Keeps the list of printable pages and the user's ticks in VEMU2K_PRINTDCF. fillPageCatalogue()
 * writes the built-in list with its first ticks, tickPages() applies a preset, and tickedPages()
 * returns what is to be printed. The dw_printdcf list lets the user change single ticks. They all
 * share one coding of PRINT_YN: 1 is yes and 2 is no.
 */
#include "print/pagecatalogue.h"

#include "platform/data/catalogue.h"
#include "platform/data/row.h"
#include "platform/data/shapes.h"
#include "schema/columnsof.h"
#include "schema/f_create_vemu2009.h"
#include "schema/fixedrows.h"

const QList<CataloguePage>& cataloguePages() {
    // Each entry holds group, item, text and first tick. The item numbers are more than an order:
    // the presets in tickPages() select by them, and formPage() and FormRun test for some, such as
    // 1 for the cover and 13 for the signatures. Renumbering means changing those places too.
    static const QList<CataloguePage> pages{
        {0, 1, "Cover Page", true},
        {0, 2, "A - School Particulars", true},
        {0, 3, "A1 - School Particulars", true},
        {0, 4, "B - Building, Equipment, Furniture", true},
        {0, 5, "B1 - Mid Day Meal (MDM)", true},
        {0, 6, "C - Teachers", true},
        {0, 7, "DE - New Admission & Enr. by Caste", true},
        {0, 8, "F - Enrolment by Age", true},
        {0, 9, "GH - Med. of Instruction & Repeaters", true},
        {0, 10, "I - Incentives", true},
        {0, 11, "KL - Examination & CWSN", true},
        {0, 12, "Supplementary Variables", false},
        {0, 13, "Signature Form", false},
        {0, 14, "School Report cards", true},
        {1, 15, "Average Attendance", false},
        {1, 16, "F1 - Enrolment by Age (SC)", false},
        {1, 17, "F2 - Enrolment by Age (ST)", false},
        {1, 18, "F3 - Enrolment by Age (OBC)", false},
        {1, 19, "F4 - Enrolment by Age (Muslims)", false},
        {2, 20, "Classrooms by Condition", false},
        {2, 21, "Enrolment by Stream", false},
        {2, 22, "Repeaters by Stream", false},
        {2, 23, "Examination Result by Stream", false},
        {2, 24, "Teachers by Subject", false},
        {2, 25, "Examination Result Time Series", false},
        {2, 26, "Lab Details", false},
    };
    return pages;
}

bool fillPageCatalogue() {
    const DatabaseJob job;
    QList<Values> rows;
    for (const CataloguePage& page : cataloguePages())
        rows.append({page.group, page.item, page.text, page.ticked ? 1 : 2});
    // If the table can't be created, nothing is written and the result is false.
    return createTable(job, knownTable("VEMU2K_PRINTDCF")) && job.store([&] {
        return writeRows(job, "VEMU2K_PRINTDCF", {"ITEMGROUPID", "ITEMID", "ITEMDESC", "PRINT_YN"}, rows);
    });
}

bool tickPages(int preset) {
    // The preset is the index: 0 ticks items 1 to 6, 1 the mandatory group, 2 everything, 3
    // nothing, 4 items 7 to 11, and 5 and 6 the two optional groups.
    static const char* const chosen[] = {"ITEMID <= 6",    "ITEMGROUPID = 0",         "true",
                                         "false",          "ITEMID between 7 and 11", "ITEMGROUPID = 1",
                                         "ITEMGROUPID = 2"};
    // An unknown preset counts as done and leaves the ticks as they are.
    if (preset < 0 || preset >= int(std::size(chosen))) return true;
    UnitOfWork unit(tran_orcl);
    // The case covers every row, so a preset replaces earlier ticks instead of adding to them:
    // after preset 0 item 7 is 2, even if the user had ticked it.
    return tran_orcl.execute(QString("update VEMU2K_PRINTDCF set PRINT_YN = case when %1 then 1 else 2 end")
                                 .arg(chosen[preset])) &&
           unit.commit();
}

QList<int> tickedPages() {
    QList<int> items;
    // The pages come in the order of their numbers; with nothing ticked the list is empty.
    Cursor pages(tran_orcl, "select ITEMID from VEMU2K_PRINTDCF where PRINT_YN = 1 order by ITEMID");
    pages.open();
    for (int item = 0; pages.fetch(item);) items << item;
    return items;
}

static const DefinitionEntry dw_printdcf("dw_printdcf", [] {
    Definition d{.title = "Pages of the Data Capture Format",
                 .columns = columnsOf("VEMU2K_PRINTDCF"),
                 .table = "VEMU2K_PRINTDCF",
                 .keys = {"itemgroupid", "itemid"},
                 .sort = {{"itemgroupid"}, {"itemid"}}};
    selectFrom(d);
    d.columns[d.columnIndex("print_yn")].codes = {{"1-Yes", 1}, {"2-No", 2}};
    makeList(d, {{"itemid", " "}, {"itemdesc", "Description", 36}, {"print_yn", "Print"}});
    // Number and description are for display alone, which leaves the tick as the one cell to edit.
    // The cells can be found only after makeList() has made them.
    findCell(d, "itemid")->look = findCell(d, "itemdesc")->look = Look::Display;
    Cell& print = *findCell(d, "print_yn");
    const auto isLeftOut = [](const RowRef& row) { return row["print_yn"] == Value(2); };
    // Captured by value, because these functions are called long after this one has returned.
    print.background = [=](const RowRef& row) {
        return isLeftOut(row) ? QColor(255, 0, 0) : QColor(Qt::white);
    };
    print.colour = [=](const RowRef& row) { return isLeftOut(row) ? QColor(Qt::white) : QColor(Qt::black); };
    const auto groupName = [](const RowRef& row) -> Value {
        static const char* const names[] = {"Mandatory Items / Pages", "Optional Items / Pages",
                                            "DCF for Secondary / Hr. Secondary only schools"};
        // Clamping keeps the index inside the array: a row with group 5 would get the last
        // heading.
        return names[std::clamp(int(row["itemgroupid"].integer()), 0, 2)];
    };
    const Cell heading{.value = groupName, .look = Look::Display, .chars = 46, .bold = true};
    // Grouping relies on the sort above, which has itemgroupid first; otherwise a heading could
    // appear several times.
    d.groups.push_back({.columns = {"itemgroupid"}, .header = {{.lines = {{heading}}, .frame = false}}});
    return d;
});
