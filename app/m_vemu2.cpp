/*
 * Builds the main menu from constant tables, from the innermost submenu outwards; the entry at the
 * end joins five of them and Exit. Apart from Exit and the relabelling of supplementary variables,
 * each command opens a window by name, often with an argument. One window thus serves many
 * commands, and the argument tells it which one was chosen. Item names matter beyond this menu:
 * the older main menu takes this table and changes it by name and position, so renaming or moving
 * an item can affect both.
 */
#include "app/exit.h"
#include "current/globals.h"
#include "platform/ui/menu.h"
#include "platform/ui/windows.h"

/// The main menu: every task of the district office begins here. Submenus stand before the menus that hold
/// them.

namespace {

// The argument tells w_masteritems which code list to show. Lists of one subject share their first
// digit, here 1. The numbers need not follow the order of the items: Residential School Type
// passes 14 and stands before Medium of Instruction with 13.
const MenuItems schoolParticulars = {
    {"m_schoolcategory", "School &Category...", "Add / Delete / Modify School Category...",
     opens("w_masteritems", 11)},
    {"m_-18", "-"},
    {"m_schoolmanagement", "School &Management...", "Add / Delete / Modify School Management...",
     opens("w_masteritems", 12)},
    {"m_-19", "-"},
    {"m_residentialschooltype", "&Residential School Type...",
     "Add / Delete / Modify Residential School Type...", opens("w_masteritems", 14)},
    {"m_-34", "-"},
    {"m_mediumofinstruction", "&Medium of Instruction...",
     "Add / Delete / Modify Languages for Medium of Instruction...", opens("w_masteritems", 13)},
};

// Passes 21 to 23. Separators are items as well, with "-" as caption and a name of their own, by
// which they can be found or removed like a command.
const MenuItems buildingEquipment = {
    {"m_buildingstatus", "Building &Status...", "Add / Delete / Modify Building Status...",
     opens("w_masteritems", 21)},
    {"m_-20", "-"},
    {"m_boundarywall", "&Boundary Wall...", "Add / Delete / Modify Type of Boundary Wall...",
     opens("w_masteritems", 22)},
    {"m_-21", "-"},
    {"m_drinkingwater", "Drinking &Water...", "Add / Delete / Modify Source of Drinking Water...",
     opens("w_masteritems", 23)},
};

// Splits the place between 32 and 34 in the teachers' series into two lists, so these numbers have
// three digits: 331 and 332. No item passes 33 itself.
const MenuItems qualification = {
    {"m_academic", "&Academic...", "Add / Delete / Modify Teachers Academic Qualification...",
     opens("w_masteritems", 331)},
    {"m_-24", "-"},
    {"m_professional", "&Professional...", "Add / Delete / Modify Teachers Professional Qualification...",
     opens("w_masteritems", 332)},
};

// Constants of one file are made from top to bottom, and submenu() is handed qualification while
// this table is being made. With qualification further down, it would be read before it exists.
const MenuItems teachers = {
    {"m_caste", "Ca&ste...", "Add / Delete / Modify Teachers Caste...", opens("w_masteritems", 31)},
    {"m_-22", "-"},
    {"m_category", "&Category...", "Add / Delete / Modify Teachers Category...", opens("w_masteritems", 32)},
    {"m_-23", "-"},
    submenu("m_qualification", "&Qualification...",
            "Add / Delete / Modify Teachers Qualification (Academic and Professional)...", qualification),
    {"m_-25", "-"},
    {"m_classestaught", "Classes &Taught...", "Add / Delete / Modify Calsses Taught...",
     opens("w_masteritems", 34)},
    {"m_-26", "-"},
    {"m_subjectstaught", "&Subjects Taught...", "Add / Delete / Modify Main Subjects Taught...",
     opens("w_masteritems", 35)},
};

// Passes 61 to 63. The older main menu does not offer these lists, because their submenu stands
// behind m_fonts in the table below.
const MenuItems additional = {
    {"m_statedefinedentities", "State Defined Entities...",
     "Additional entities like Audio / Visual, Type of Minority, Type of syllabus etc...",
     opens("w_masteritems", 61)},
    {"m_-40", "-"},
    {"m_bankmaster", "Bank Master...", "Codify Banks in the database...", opens("w_masteritems", 62)},
    {"m_-41", "-"},
    {"m_branchmaster", "Branch Master...", "Codify Branches in the database...", opens("w_masteritems", 63)},
};

// The position of m_fonts is a border: the older main menu drops whatever follows it, here
// Additional, Supplementary Variables and Manage Master Entities with their separators. An item
// meant for both menus belongs above it. The 1 at the end of m_supplementaryvariables1 keeps that
// name apart from the item in the Data menu.
const MenuItems entities = {
    submenu("m_schoolparticulars", "&School Particulars...",
            "Add / Delete / Modify School Category, Management etc...", schoolParticulars),
    {"m_-12", "-"},
    submenu("m_buildingequipment", "&Building/Equipment...",
            "Add / Delete / Modify Building Status, Type of Boundary Wall etc...", buildingEquipment),
    {"m_-17", "-"},
    submenu("m_teachers", "&Teachers...",
            "Add / Delete / Modify Teachers Category, Caste, Qualification etc...", teachers),
    {"m_-35", "-"},
    {"m_subjectgroups", "Subject &Groups...", "Subject Groups like Arts, Science, Commerce etc...",
     opens("w_masteritems", 41)},
    {"m_-36", "-"},
    {"m_fonts", "&Fonts...", "Add / Delete Fonts...", opens("w_masteritems", 51),
     toolButton("fonts", "Fonts", gapBefore)},
    {"m_-38", "-"},
    submenu("m_additional", "&Additional...", "", additional),
    {"m_-44", "-"},
    {"m_supplementaryvariables1", "Supplementary &Variables", "", opens("w_masteritems", 71)},
    {"m_-45", "-"},
    {"m_manage", "&Manage Master Entities...", "", opens("w_manage_masterentities")},
};

// Elementary goes to w_create and Sec./Hr.Sec. to w_create_tarvo. Both windows get 4 for preparing
// the database and 3, in the next table, for populating it, so the two numbers have to keep the
// same meaning in both.
const MenuItems prepareDatabase = {
    {"m_vemu2009", "VEMU2009 Elementary...", "Make appropriate changes in the VEMU database structure...",
     opens("w_create", 4)},
    {"m_-46", "-"},
    {"m_tarvo", "VEMU2009 Sec./Hr.Sec...", "Make appropriate changes in the TARVO database structure...",
     opens("w_create_tarvo", 4)},
};

// These items are not hidden themselves; they are out of reach because the submenu that holds them
// is hidden in the Master menu.
const MenuItems populateTables = {
    {"m_vemu2009tables", "VEMU2009 Elementary...", "", opens("w_create", 3)},
    {"m_-47", "-"},
    {"m_tarvotables", "VEMU2009 Sec./Hr.Sec....", "", opens("w_create_tarvo", 3)},
};

// The separators m_-43 and m_-48 are hidden together with the commands they set apart, as
// otherwise bare lines would show at the end of the menu. Whoever shows one of these commands
// should show its separator too, and should know that Drop Tables is among them. The older main
// menu ends at m_entities, so it has neither these nor Prepare/Populate Database.
const MenuItems master = {
    {"m_academicyear", "&Academic Year...\tCtrl+A", "Change Academic Year...", opens("w_acyear"),
     toolButton("year", "Change Academic Year")},
    {"m_-9", "-"},
    submenu(
        "m_entities", "Entities...",
        "Add / Delete / Modify Master entities like School Category / Management / Teachers Category etc...",
        entities),
    {"m_-39", "-"},
    submenu("m_preparedatabase", "Prepare/Populate Database...",
            "Make appropriate changes in the database structure and populates data...", prepareDatabase),
    {"m_-43", "-", "", {}, {}, MenuItem::Hidden},
    submenu("m_populatetables", "Populate Tables...", "", populateTables, {}, MenuItem::Hidden),
    {"m_-48", "-", "", {}, {}, MenuItem::Hidden},
    {"m_createtables", "Create Tables...", "", opens("w_create", 1), {}, MenuItem::Hidden},
    {"m_droptables", "Drop Tables...", "", opens("w_create", 2), {}, MenuItem::Hidden},
};

// The argument of w_initial names the kind of place to codify. It says nothing about the level:
// School is 4 and Habitation 7, though both lie under Villages with 3.
const MenuItems entitiesUnderVillage = {
    {"m_school", "&School...\tCtrl+S", "Codify Schools...", opens("w_initial", 4),
     toolButton("school", "School")},
    {"m_-4", "-"},
    {"m_habitation", "&Habitation...\tCtrl+H", "Codify Habitations...", opens("w_initial", 7),
     toolButton("habitation", "Habitation")},
};

// Villages, Cluster and Panchayat pass 3, 5 and 8. No item of this menu passes 6, so the series is
// not to be read as unbroken.
const MenuItems entitiesUnderBlock = {
    {"m_villages", "&Villages...\tCtrl+V", "Codify Villages...", opens("w_initial", 3),
     toolButton("village", "Villages")},
    {"m_-8", "-"},
    submenu("m_village", "&Entities under Village...",
            "Codify entities under Village like Schools and Habitations...", entitiesUnderVillage),
    {"m_-5", "-"},
    {"m_cluster", "&Cluster...\tCtrl+C", "Codify Clusters...", opens("w_initial", 5),
     toolButton("cluster", "Cluster")},
    {"m_-7", "-"},
    {"m_panchayat", "&Panchayat...\tCtrl+P", "Codify Panchayats...", opens("w_initial", 8),
     toolButton("panchayat", "Panchayat")},
};

// Passes 9 to 12 to w_initial. The older main menu keeps these items and changes just the caption
// of their submenu, which it finds as m_codify.m_optionalentities.
const MenuItems otherEntities = {
    {"m_educationalblocks", "&Educational Blocks...", "Initialize Educational Blocks...",
     opens("w_initial", 9)},
    {"m_-30", "-"},
    {"m_assemblyconstituency", "&Assembly Constituency...", "Initialize Assembly Constituencies...",
     opens("w_initial", 10)},
    {"m_-28", "-"},
    {"m_municipality", "&Municipality...", "Initialize Municipalities...", opens("w_initial", 11)},
    {"m_-29", "-"},
    {"m_city", "&City...", "Intialize Cities...", opens("w_initial", 12)},
};

// In captions a single & marks the key letter and && shows one real ampersand: "State &&
// &District" appears as State & District with D as its key.
const MenuItems codify = {
    {"m_statedistrict", "State && &District...\tCtrl+D",
     "Codify State/District and specify Education Cycle...", opens("w_initial", 1),
     toolButton("district", "State && District ", gapBefore)},
    {"m_-3", "-"},
    {"m_blocks", "&Blocks...", "Codify Blocks...", opens("w_initial", 2), toolButton("block", "Blocks")},
    {"m_-6", "-"},
    submenu("m_block", "&Entities under Block...\tShift+B",
            "Codify entities under block like Villages, Clusters, Panchayats...", entitiesUnderBlock),
    {"m_-27", "-"},
    submenu("m_optionalentities", "&Other Entities...",
            "Initialize Assembly Constituencies / Municipalities / Cities etc...", otherEntities),
};

// Reads newdcf at the click. An action made by opens() would have fixed the window's name when the
// table was made, before a later change of newdcf could count.
void relabelSupplementaryVariables(Window&) { openWindow(newdcf ? "w_rename_2k6" : "w_rename"); }

// School data, Population data, Inconsistency and Supplementary variables start disabled and have
// to be enabled by name before they can be used. The four commands that open w_popul differ in
// their argument alone, 1 to 4. Finance Details and the separator m_-42 above it form a pair: the
// older main menu removes both, which leaves m_-2 as the one line before Inconsistency.
const MenuItems enteredData = {
    {"m_schooldata", "&School data...\tAlt+S", "School data entry...", opens("w_schselection"),
     toolButton("schooldata", "School data", gapBefore), MenuItem::Disabled},
    {"m_-", "-"},
    {"m_villagedata", "&Village data...\tAlt+V", "Village data entry...", opens("w_village_master"),
     toolButton("villagedata", "Village data")},
    {"m_-15", "-"},
    {"m_populationdata", "&Population data...\tAlt+P", "Population data entry", opens("w_popul", 1),
     toolButton("population", "Population data"), MenuItem::Disabled},
    {"m_-31", "-"},
    {"m_dropoutinfo", "Dr&opout Students Info...\tAlt+O",
     "Add / Delete / Modify Information about dropout students...", opens("w_popul", 2),
     toolButton("dropout", "Dropout")},
    {"m_-32", "-"},
    {"m_neverenrolledchildren", "&Never Enrolled Children...\tAlt+N",
     "Add / Delete / Modify Information about Never Enrolled children...", opens("w_popul", 3),
     toolButton("neverenrolled", "Never Enrolled Children")},
    {"m_-42", "-"},
    {"m_financedetails", "&Finance Details...\tAlt+F", "", opens("w_popul", 4)},
    {"m_-2", "-"},
    {"m_datainconsistency", "&Inconsistency...\tAlt+I", "Data Inconsistency checks...",
     opens("w_consistency"), toolButton("inconsistency", "Inconsistency", gapBefore), MenuItem::Disabled},
    {"m_-1", "-"},
    {"m_supplementaryvariables", "Supplementary varia&bles...\tAlt+B", "Relable supplementary variables...",
     relabelSupplementaryVariables, toolButton("variables", "Supplementary variables"), MenuItem::Disabled},
};

// Options and Print DCFs lead to other windows in the older main menu, which replaces their
// actions and nothing else, so captions and tool buttons changed here change there too. That menu
// also adds a separator and a Database submenu after the last item, so a separator at the end of
// this table would give it two in a row.
const MenuItems tools = {
    {"m_options", "&Options...\tCtrl+O", "Changes VEMU options/settings...", opens("w_dwshow"),
     toolButton("options", "Options")},
    {"m_-14", "-"},
    {"m_generatedata", "&Generate data...\tCtrl+G", "Generates data for next academic year...",
     opens("w_message", "00Generating data..."), toolButton("generate", "Generate data")},
    {"m_-33", "-"},
    {"m_printdcfs", "&Print DCFs...\tCtrl+F",
     "Prints Data Capture Formats with Data for the selected year...", opens("w_printall_report_new", "P"),
     toolButton("print", "Print DCFs")},
    {"m_-13", "-"},
    {"m_mapping", "&Mapping...\tCtrl+M", "Map/Re-Map schools and clusters", opens("w_mapping"),
     toolButton("mapping", "School / Cluster Mapping")},
    {"m_-16", "-"},
    {"m_mergeblocks", "Merge &Blocks...\tCtrl+B", "Merges Blocks...", opens("w_mergeblk"),
     toolButton("mergeblocks", "Merge Blocks")},
    {"m_-37", "-"},
    {"m_regionalsettings", "Regional Settings...\tCtrl+R", "", opens("w_settings")},
};

// Index starts disabled like the items of the Data menu, and its tool button belongs to the same
// item.
const MenuItems help = {
    {"m_index", "&Index\tF1", "Help index...", opens("w_help"), toolButton("help", "Index", gapBefore),
     MenuItem::Disabled},
    {"m_-10", "-"},
    {"m_developmentteam", "&Development team...", "Development team...", opens("w_devteam")},
    {"m_-11", "-"},
    {"m_aboutvemu", "About VEMU", "About VEMU", opens("w_about")},
};

// Exit stands beside the menus as a command. It runs exitProgram directly, which receives the
// window and asks its questions there; closes(), which other menus use for Exit, would pass them
// by.
const MenuEntry m_vemu2("m_vemu2", [] {
    return MenuItems{
        submenu("m_master", "&Master", "", master),
        submenu("m_codify", "&Codify", "", codify),
        submenu("m_data", "&Data", "", enteredData),
        submenu("m_tools", "&Tools", "", tools),
        submenu("m_help", "&Help", "", help),
        {"m_exit", "E&xit", "Exit from V E M U 2 0 0 1 - S c h o o l   d a t a b a s e...", exitProgram,
         toolButton("exit", "Exit", gapBefore)},
    };
});

} // namespace
