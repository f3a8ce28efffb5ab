/*
 * Lets the clerk tick pages of the form and prints them for the schools made ready in the base
 * window. The table pageBoxes supplies the check boxes, their places, their Tab stops, the effect
 * of a preset and the order of printing; a box is found again by its name. The constructor builds
 * and lays out the controls, ue_postopen() fills the lists and makes the first choices, and
 * printTicked() hands the ticked pages to printPages().
 */
#include "print/w_printall_report.h"

#include "platform/ui/windows.h"

#include <QBoxLayout>

static const WindowEntry<w_printall_report> w_printall_report_entry("w_printall_report");

namespace {

/// A page with its check box, in the order in which they print.
struct PageBox {
    const char *name, *caption;
    int item;            ///< in the page catalogue
    // layPages() covers rows 1 to 10 and columns 0 to 4; a box elsewhere would not be laid out.
    int row, column;     ///< among the boxes
    const char* presets; ///< presets that tick the page: "12"; null: no preset changes it
    bool ticked = false; ///< until the first preset
    bool tab = false;    ///< the Tab key stops here
};
// The place of a box does not affect its turn: cbx_sign stands beside the cover in row 1 but
// prints after page K.
const PageBox pageBoxes[] = {
    {"cbx_cover", "&A. Cover Page", 1, 1, 0, "12", true},
    {"cbx_a", "&A. School Particulars", 2, 2, 0, "12", true, true},
    {"cbx_a1", "A1. &Particulars(i)", 3, 2, 1, "12", true},
    {"cbx_b", "&B. Building", 4, 3, 0, "12", true, true},
    {"cbx_b1mdm", "B1. MDM", 5, 3, 1, "12", true},
    {"cbx_c", "&C. Teachers", 6, 4, 0, "12", true, true},
    {"cbx_d", "&D. New Admission && E. Enrol by Caste", 7, 5, 0, "24", false, true},
    {"cbx_f", "&F. Enr. by Age", 8, 6, 0, "24", false, true},
    {"cbx_fsc", "SC", 16, 6, 1, "24"},
    {"cbx_fst", "ST", 17, 6, 2, "24"},
    {"cbx_fobc", "OBC", 18, 6, 3, "24"},
    {"cbx_fmuslim", "Muslim", 19, 6, 4, "24"},
    {"cbx_g", "&G. Med. of Instr. && H. Repeaters", 9, 7, 0, "24", false, true},
    {"cbx_i", "&I. Incentives (Primary && Upper Primary)", 10, 8, 0, "24", false, true},
    {"cbx_k", "&K. Examination && L. Children with Disabilities", 11, 9, 0, "24", false, true},
    {"cbx_sign", "Signature Form", 13, 1, 1, "2"},
    {"cbx_suppvar", "Supplementary Variables", 12, 4, 1, "2", true},
    {"cbx_schcard", "School Report Card (Previous Year)", 14, 10, 0, "124", true},
    {"cbx_attendance", "Avg. Attendance", 15, 10, 1, nullptr},
};

} // namespace

w_printall_report::w_printall_report()
    : PrintWindow({.classes = {"1 - 1 to 8 (Elementary Cycle)", "2 - 1 to 10 (Secondary Cycle)",
                               "3 - 1 to 12 (Higher Secondary Cycle)"},
                   .selected = "Selected schools :",
                   .preview = "Print Preview",
                   .build = "Build 25.08.2009"}),
      ddlb_selectcbx(add<DropDownList>("ddlb_selectcbx")) {
    for (const char* preset : {"1 - Mandatory Pages", "2 - Select All", "3 - Un-Select All", "4 - Enrolment"})
        ddlb_selectcbx->addItem(preset);
    on(ddlb_selectcbx, "selectionchanged", [this] { tickPreset(); });
    for (const PageBox& page : pageBoxes) {
        auto* box = add<CheckBox>(page.name, page.caption);
        box->setChecked(page.ticked);
        // colourByTick() only reacts to clicks, so the first colour is set here.
        setColours(box, page.ticked ? QColor(Qt::black) : QColor(255, 0, 0));
        colourByTick(box);
    }
    cb_printtch = addPrintButton("cb_printtch", "Print", [this] { printTicked(); });
    // Has to follow the boxes and the print button: layPages() finds the boxes by name, and
    // laySchools() places the first print button.
    layOut();
    orderTabs();
}

/// The Tab key goes through the choices, the main pages and the schools. The other boxes are for the mouse.
void w_printall_report::orderTabs() {
    // All boxes leave the Tab chain first, cbx_preview and cbx_printyn with them; the loop below
    // then takes back those marked tab. In the other order this line would undo it.
    for (CheckBox* box : findChildren<CheckBox*>()) box->setFocusPolicy(Qt::ClickFocus);
    std::vector<QWidget*> order{ddlb_year, ddlb_level, ddlb_lang,    ddlb_blk,
                                ddlb_mgt,  ddlb_cat,   ddlb_classes, ddlb_selectcbx};
    for (const PageBox& page : pageBoxes)
        if (page.tab) {
            order.push_back(control<CheckBox>(page.name));
            order.back()->setFocusPolicy(Qt::StrongFocus);
        }
    order.insert(order.end(), {lb_schlist, cb_move, cb_moveall, cb_remove, cb_removeall, sle_schcd, cb_filter,
                               cb_setup, cb_printtch, lb_schlistready, cb_close});
    // Each call links one pair, so the pairs go from front to back. open() later puts the preview
    // behind the print button.
    for (size_t i = 1; i < order.size(); i++) setTabOrder(order[i - 1], order[i]);
}

void w_printall_report::layOut() {
    auto* places = new QHBoxLayout;
    addChoice(places, "st_1", "&Year", ddlb_year);
    addChoice(places, "st_8", "&Level", ddlb_level);
    addChoice(places, "st_11", "Lang&uage", ddlb_lang, 1);
    auto* gb_2 = add<GroupBox>("gb_2", "Arguments...");
    auto* choices = new QVBoxLayout;
    choices->addLayout(places);
    addChoice(choices, "st_9", "Block/Cluster/&Village", ddlb_blk);
    addChoice(choices, "st_2", "&Management", ddlb_mgt);
    addChoice(choices, "st_3", "Categ&ory", ddlb_cat);
    addChoice(choices, "st_6", "Clas&ses", ddlb_classes);
    addChoice(choices, "st_6a", "Select Items to print", ddlb_selectcbx);
    auto* output = new QHBoxLayout;
    output->addWidget(cbx_preview);
    output->addWidget(cbx_printyn);
    choices->addLayout(output);
    auto* arguments = new QHBoxLayout(gb_2);
    arguments->addLayout(choices);
    arguments->addLayout(layPages());

    auto* schools = new QVBoxLayout;
    schools->addLayout(laySchools(), 1);
    schools->addWidget(st_mess);
    auto* upper = new QHBoxLayout;
    upper->addLayout(schools, 1);
    upper->addWidget(gb_2);
    auto* layout = new QVBoxLayout(body());
    layout->addLayout(upper);
    layout->addWidget(dw_1, 1);
}

/// Boxes of pages that belong together stand in one line.
QLayout* w_printall_report::layPages() {
    auto* lines = new QVBoxLayout;
    auto* heading = new QHBoxLayout;
    heading->addWidget(add<Label>("st_10", "Include in Printing..."), 1);
    heading->addWidget(st_6aa);
    lines->addLayout(heading);
    for (int row = 1; row <= 10; row++) {
        auto* line = new QHBoxLayout;
        // Going through the columns in turn gives the order from left to right, whatever the order
        // in the table: row 6 holds F, SC, ST, OBC and Muslim.
        for (int column = 0; column < 5; column++)
            for (const PageBox& page : pageBoxes)
                if (page.row == row && page.column == column) line->addWidget(control<CheckBox>(page.name));
        line->addStretch();
        lines->addLayout(line);
    }
    lines->addStretch();
    return lines;
}

void w_printall_report::ue_postopen() {
    fillChoices();
    // The level can come before the year because the query for blocks does not use tyear; a first
    // level of 2 or 3 would need the year before it.
    choose(ddlb_level, 1);
    choose(ddlb_mgt, 1);
    choose(ddlb_cat, 1);
    choose(ddlb_classes, 3);
    choose(ddlb_lang, ddlb_lang->findItem("19 - English"));
    choose(ddlb_selectcbx, 1);
    // The handler of the year takes the focus, so as the last choice it leaves the clerk on that
    // list.
    choose(ddlb_year, 1);
    maximise();
}

void w_printall_report::tickPreset() {
    const QString preset = ddlb_selectcbx->text().left(1);
    if (preset.isEmpty()) return;
    // Preset 4 ticks the boxes with "24" or "124" and clears those with "12" or "2". Preset 3 is
    // in none of the strings, so it clears every box but cbx_attendance, whose null keeps it as it
    // is.
    for (const PageBox& page : pageBoxes)
        if (page.presets) control<CheckBox>(page.name)->setChecked(QString(page.presets).contains(preset));
}

void w_printall_report::printTicked() {
    QList<const PrintedPage*> pages;
    // A box for which findPage() returns null is passed over, even when ticked.
    for (const PageBox& box : pageBoxes)
        if (const PrintedPage* page = findPage(box.item); page && control<CheckBox>(box.name)->isChecked())
            pages << page;
    printPages(pages);
}
