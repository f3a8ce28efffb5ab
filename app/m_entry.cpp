/*
 * Gives the entry form its menus: commands on the data, output, a list of sections to jump to, and
 * Exit. Most commands reach the form as events whose names begin with ue_, so the work itself
 * stays with the form. The sections share one series of numbers from 1 to 24, spread over goTo,
 * enrolment and stateSpecific; goesTo leaves the number in the global dcf_itemno, and the form
 * moves on from there. Preview and zoom are tied together, as zoom is enabled only while the
 * preview is on.
 */
#include "current/globals.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/window.h"
#include "windows/outputmenu.h"

/// The menu of the entry form, in which a school's DCF is typed section by section.

namespace {

const MenuItems data = {
    {"m_next", "&Next\tCtrl+N", "Provides the next block of Data Capture Format for data entry...",
     triggers("ue_next"), toolButton("next", "Next")},
    {"m_-5", "-"},
    {"m_previous", "&Previous...\tCtrl+P",
     "Provides the previous block of Data Capture Format for data entry...", triggers("ue_previous"),
     toolButton("previous", "Previous", gapBefore)},
    {"m_-3", "-"},
    {"m_save", "&Save...\tCtrl+S", "Save data...", triggers("ue_save"),
     toolButton("save", "Save Data", gapBefore)},
    {"m_export", "&Export...\tCtrl+E", "Exports the selected data...", triggers("ue_saveas"),
     toolButton("export", "Export Data")},
    {"m_-2", "-"},
    {"m_sort", "S&ort...\tCtrl+O", "Sorts the data...", triggers("ue_sort")},
    {"m_-4", "-"},
    {"m_filter", "&Filter...\tCtrl+F", "", triggers("ue_filter")},
};

// ue_print is sent on a clear Yes alone; with any other answer nothing happens.
void print(Window& window) {
    if (ask("V E M U 2 0 0 1 - Data", "Are you sure to print the selected data ?", Buttons::YesNo,
            Answer::No) == Answer::Yes)
        window.trigger("ue_print");
}

// The mark in the menu holds the state: switchPreviewMark returns whether the preview is now on,
// and zoom and window follow that value.
void switchPreview(Window& window) {
    const bool on = switchPreviewMark(window);
    // Leaving the preview sets the zoom back to 100 while the zoom menu is about to be disabled;
    // otherwise the user would be left with a size that the menu can no longer change.
    if (!on) window.trigger("ue_zoom", 100);
    window.menu()->setEnabled("m_zoom", on);
    window.trigger("ue_preview");
}

// Zoom starts disabled to match a preview that is off; switchPreview enables it later under the
// name m_zoom.
const MenuItems output = {
    {"m_print", "&Print...\tCtrl+P", "Prints the selected Report...", print,
     toolButton("print", "Print", gapBefore)},
    {"m_printpreview", "Print Pre&view\tAlt+V", "Print Preview On/Off...", switchPreview,
     toolButton("preview", "Preview")},
    zoomMenu(MenuItem::Disabled),
    {"m_-", "-"},
    {"m_printersetup", "Printer &Setup...", "Provides facility to Setup Printer...", setUpPrinter,
     toolButton("printersetup", "Printer Setup")},
};

/// Opens a section: ue_setoptno goes on to the one after the stored number.
MenuAction goesTo(int section) {
    // The number is captured by value, so each menu item keeps its own section after goesTo has
    // returned.
    return [=](Window& window) {
        // Stored one too low on purpose and before the event: goesTo(6) stores 5, and ue_setoptno
        // then opens section 6.
        dcf_itemno = section - 1;
        window.trigger("ue_setoptno");
    };
}

// Holds sections 6 to 14 and 16; number 15 belongs to Supplementary Variables in the next table.
// The letters in the captions are not the section numbers: D is 6 and L is 14.
const MenuItems enrolment = {
    {"m_newadmissionandtransfercases", "&D. New Admission and Transfer Cases", "", goesTo(6)},
    {"m_-9", "-"},
    {"m_eenrolmentbycaste", "&E. Enrolment by Caste", "", goesTo(7)},
    {"m_-10", "-"},
    {"m_fenrolmentbyage", "&F. Enrolment by Age", "", goesTo(8)},
    {"m_-11", "-"},
    {"m_genrolmentbbymediumofinstructi", "&G. Enrolment bby Medium of Instruction", "", goesTo(9)},
    {"m_-12", "-"},
    {"m_hrepeatersdata", "H. Repeaters Data", "", goesTo(10)},
    {"m_-13", "-"},
    {"m_iincentivesprimaryclasses", "&I. Incentives (Primary Classes)", "", goesTo(11)},
    {"m_jincentivesupperprimary", "&J. incentives (Upper Primary)", "", goesTo(12)},
    {"m_-14", "-"},
    {"m_kexaminationdata", "&K. Examination Data", "", goesTo(13)},
    {"m_-15", "-"},
    {"m_lchildrenwithdisability", "&L. Children with Disability", "", goesTo(14)},
    {"m_-21", "-"},
    {"m_averageattendance", "Average Attendance", "", goesTo(16)},
};

// Takes a copy of enrolment as it is made, so that table has to stand above this one. Its own
// sections are 1 to 5 and 15.
const MenuItems goTo = {
    {"m_a", "&A. School Particulars", "", goesTo(1)},
    {"m_aschoolparticularsi", "A. &School Particulars (i)", "", goesTo(2)},
    {"m_-6", "-"},
    {"m_bbuildingequipmentdetails", "&B. Building / Equipment Details", "", goesTo(3)},
    {"m_b1middaymealdata", "B&1. Mid Day Meal Data", "", goesTo(4)},
    {"m_-7", "-"},
    {"m_cteachersdata", "&C. Teachers Data", "", goesTo(5)},
    {"m_-8", "-"},
    submenu("m_enrolment", "Enrolment", "", enrolment),
    {"m_-16", "-"},
    {"m_supplementaryvariables", "Supplementary Variables...", "", goesTo(15)},
};

// Continues the series with 17 to 24. A new section needs a number that none of the three tables
// uses.
const MenuItems stateSpecific = {
    {"m_classroomsbyconditionq24a", "Classrooms by Condition (Q 24 a.)", "", goesTo(17)},
    {"m_labdetails", "Lab Details (Q. 45)", "", goesTo(18)},
    {"m_-17", "-"},
    {"m_enrolmentbystream", "Enrolment by Stream (Q 14 a)", "", goesTo(19)},
    {"m_-18", "-"},
    {"m_repeatersbystream", "Repeaters by Stream (Q 15 a)", "", goesTo(20)},
    {"m_-19", "-"},
    {"m_examinationresult51a", "Examination Result (51 a)", "", goesTo(21)},
    {"m_examinationresult51b", "Examination Result by Stream (51 b)", "", goesTo(22)},
    {"m_-20", "-"},
    {"m_teachersbysubject19a", "Teachers by Subject Classes IX and X (19 a)", "", goesTo(23)},
    {"m_teachersbysubjectclassesxiandxi", "Teachers by Subject Classes XI and XII (19 b)", "", goesTo(24)},
};

const MenuEntry m_entry("m_entry", [] {
    return MenuItems{
        submenu("m_data", "&Data", "", data),
        submenu("m_output", "&Output", "", output),
        submenu("m_goto", "&GoTo", "", goTo),
        submenu("m_tarvo", "&State Specific", "", stateSpecific),
        {"m_exit", "E&xit", "Exit", closes(), toolButton("exit", "Exit", gapBefore)},
    };
});

} // namespace
