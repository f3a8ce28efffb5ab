/*
 * Sets the scene for the clerk: which windows he can meet, what the database holds by then, and
 * how an open window is led to its grid. openOffice() has to run before a window opens, so that
 * the window finds the prepared rows; enter() comes after, when the window stands. The table
 * behind rooms() is built once and shared, so references into it stay good.
 */
#include "tests/clerk/rooms.h"

#include "current/globals.h"
#include "dcf/sections.h"
#include "platform/ui/controls.h"
#include "schema/catalogue.h"
#include "seed/f_populate_suppvar.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/sql.h"

// Both begin with the code under which openOffice() changes the school's rows, so the two places
// have to agree.
static const char *const smallSchool = "0100101 - GPS Barsali", *const largeSchool = "0200101 - GHSS Khedi";

static std::vector<Room> allRooms() {
    // A day's seed picks by position, seed * 7 modulo the size: seed 1 takes the eighth room, seed
    // 2 the fifteenth. Moving a room gives old seeds other windows, and a size divisible by 7
    // would leave small seeds only every seventh room.
    std::vector<Room> all{
        {"district", "w_initial", 1},
        {"blocks", "w_initial", 2},
        {"villages", "w_initial", 3, 0, {{"ddlb_1", 1}}},
        {"schools", "w_initial", 4, 0, {{"ddlb_1", 1}, {"ddlb_village", 1}}},
        {"clusters", "w_initial", 5, 0, {{"ddlb_1", 1}}},
        {"school categories", "w_masteritems", 11},
        {"media of instruction", "w_masteritems", 13},
        {"definitions of supplementary variables", "w_masteritems", 71},
        {"census codes of villages", "w_vilcenmap", {}, 0, {{"ddlb_1", 1}}},
        {"banks", "w_masteritems", 62, 0, {{"ddlb_entities", 1}}},
        {"population of the district", "w_popul", 1},
        {"dropouts of a block", "w_popul", 2, 0, {{"ddlb_level", 2}, {"ddlb_blk", 1}}},
        {"population by single age", "w_popul", 1, 0, {{"ddlb_group", 2}, {"ddlb_level", 1}}},
        {"village data", "w_village_master", {}, 0, {{"ddlb_blk", 1}, {"ddlb_village", 1}}},
        {"options", "w_options"},
        {"labels of variables", "w_rename_2k6"},
        {"variables", "w_rename"},
        {"screens", "w_dwshow"},
        {"school data", "w_schselection"},
        {"school data of a block", "w_schselection", {}, 0, {{"ddlb_blk", 1}}},
        {"school data of a village", "w_schselection", {}, 0, {{"ddlb_blk", 2}, {"ddlb_vil", 1}}},
        {"school list", "w_master", {}, 0, {{"ddlb_blk", 1}}},
        {"teacher transfer", "w_schlist4tch", "1, 0200101", 0, {{"ddlb_blk", 1}}},
        {"schools, nothing chosen", "w_initial", 4},
        {"teachers, no free post", "w_master", smallSchool, 5},
        {"media of a school without the first", "w_master", smallSchool, 9},
        {"teachers", "w_master", largeSchool, 5},
    };
    // Sections count from 1, since 0 in a Room means that enter() doesn't jump.
    for (int section = 1; section <= presentFormat.last(); section++)
        all.push_back({"entry form", "w_master", largeSchool, section});
    return all;
}

const std::vector<Room>& rooms() {
    static const std::vector<Room> all = allRooms();
    return all;
}

/// 42 stands wherever the large school counts something, so that a digit that joins it is seen.
static void fillCounts() {
    for (const Table& table : tables()) {
        if (!table.hasSchoolYear()) continue;
        for (const TableColumn& column : table.columns)
            if (column.holds == Holds::Count && column.width > 1)
                run("update " + table.name + " set " + column.name + " = 42 where SCHCODE = '0200101'");
    }
}

void openOffice() {
    openDistrict();
    f_populate_suppvar();
    tick({"TARVOEntry", "ClsByCond912"});
    run("update VEMU2K_MASTER set SCHCAT = 3, PPSECTION = 1, MEDINSTR2 = 19 where SCHCODE = '0200101'");
    const char* const names[] = {"Sunil Das", "Babita Sen", "Mohan Lal", "Asha Jain", "Ravi Nair"};
    // They get the numbers 2 to 6 and SEX 1, 2, 1, 2, 1.
    for (int i = 0; i < 5; i++)
        run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) "
            "values ('0200101', '2009-10', ?, ?, ?, 1, 1)",
            {i + 2, names[i], 1 + i % 2});
    run("update VEMU2K_MASTER set MEDINSTR1 = 98, MEDINSTR2 = 4, MEDINSTR3 = 19 where SCHCODE = '0100101'");
    run("update VEMU2K_MASTER set SCHSTATUS = 0"); // in the form of a closed school nothing can be typed
    // Stands after the inserts because it only updates: a row added later would keep its counts.
    fillCounts();
    tran_orcl.commit();
}

// A room with a section has to open a w_master, else the cast throws std::bad_cast. The choices
// are made in their order, each followed by its event, so a block is chosen before its village.
void enter(Window& window, const Room& room) {
    if (room.section) jump(dynamic_cast<w_master&>(window), room.section);
    for (const auto& [list, item] : room.choices) {
        window.control<DropDownList>(list)->selectItem(item);
        window.trigger(window.control(list), "selectionchanged");
    }
}
