/*
 * Describes the tables that steer the program instead of holding a school's figures: which
 * variables, screens, pages and reports there are, the lists of districts and states, and the
 * captions and fonts of the regional languages. None of them has a school in its key.
 * settingsTables() and captionTables() each build a fresh list of descriptions at every call and
 * share nothing but the column helpers.
 */
#include "schema/columns.h"
#include "schema/tables.h"

// VEMU2K_VARSETTINGS and VEMU2K_SUPPVAR have the year in their key, so a variable can have another
// label or question each year; the other tables hold one set for all years. Mind the flags, whose
// titles tell more than their names: VISIBLE_YN is "Hidden" and starts at 0 in VEMU2K_VARSETTINGS,
// but "Asked" and starts at 1 in VEMU2K_SUPPVAR, and SHOW_Y0N1 is again "Hidden" with 0. Key
// columns aren't wrapped in needed(), only others that a row has to fill. A report is known by
// category and code together, so one code may occur in two categories.
QList<Table> settingsTables() {
    return {
        table("VEMU2K_SETTINGS",
              {
                  number("SETID", 2, "Variable group"),
                  number("SETSUBID", 2, "Variables in use", 0),
                  needed(text("SETDESC", 35, "Name of the group")),
                  needed(number("SETVALUE", 2, "Group in use", 0)),
              },
              {"SETID"}),
        table("VEMU2K_VARSETTINGS",
              {
                  text("VAR_ID", 10, "Variable"),
                  chars("AC_YEAR", 7, "Academic year"),
                  needed(number("VAR_TYPE", 1, "Type")),
                  needed(number("VAR_LEN", 3, "Length")),
                  text("VAR_LBL", 30, "Label"),
                  text("VAR_TBL", 30, "Table"),
                  text("LANGUAGE_DESC", 150, "Regional label"),
                  number("VISIBLE_YN", 1, "Hidden", 0),
              },
              {"VAR_ID", "AC_YEAR"}),
        table("VEMU2K_SUPPVAR",
              {
                  number("VARID", 3, "Variable"),
                  chars("AC_YEAR", 7, "Academic year"),
                  number("VARGROUP", 2, "Group", 1),
                  number("VARSEQ", 3, "Position"),
                  needed(name("VARDESC", 100, "Question")),
                  needed(number("VARTYPE", 1, "Type")),
                  needed(number("VARLEN", 9, "Length")),
                  text("VARVALUE", 100, "Hint"),
                  text("VARVALIDATION", 50, "Accepted answers"),
                  needed(number("VISIBLE_YN", 1, "Asked", 1)),
              },
              {"VARID", "AC_YEAR"}),
        table("VEMU2K_DWSHOWMASTER",
              {
                  number("DWID", 2, "Screen"),
                  needed(text("DWNAME", 100, "Name of the screen")),
                  needed(number("SHOW_Y0N1", 1, "Hidden", 0)),
              },
              {"DWID"}),
        table("VEMU2K_PRINTDCF",
              {
                  number("ITEMGROUPID", 2, "Page group", 1),
                  number("ITEMID", 2, "Page"),
                  needed(text("ITEMDESC", 75, "Name of the page")),
                  needed(number("PRINT_YN", 1, "Printed", 2)),
              },
              {"ITEMGROUPID", "ITEMID"}),
        table("VEMU2K_REPINFO",
              {
                  text("REP_CATEGORY", 20, "Category"),
                  text("REP_TITLE", 40, "Title"),
                  number("REP_CODE", 3, "Report"),
                  text("REP_DESC", 254, "Description"),
                  number("REP_ARG", 4, "Arguments"),
              },
              {"REP_CATEGORY", "REP_CODE"}),
        table("VEMU2K_DBINFO",
              {
                  number("DBINFO_ID", 3, "Database"),
                  needed(text("DB_DESC", 50, "Description")),
                  needed(text("DB_CMDLINE", 100, "Command line")),
              },
              {"DBINFO_ID"}),
        table("VEMU2K_DISTLIST",
              {
                  chars("DIST_CODE", 4, "District code"),
                  needed(text("DIST_NAME", 30, "District name")),
                  number("PHASE", 1, "Phase"),
              },
              {"DIST_CODE"}),
        table("VEMU2K_STATELIST",
              {
                  chars("STATE_CODE", 2, "State code"),
                  needed(chars("STATE_NAME", 30, "State name")),
                  number("DPEP_YN", 1, "DPEP state", 0),
              },
              {"STATE_CODE"}),
    };
}

// Both keys begin with LANGUAGE_ID, which leads from a caption to the font of its language. The
// English caption is stored once for each language, as the language is part of the key, so a new
// wording has to go into the rows of all languages. Only the English caption is needed(); a row
// may exist before its regional caption does.
QList<Table> captionTables() {
    return {
        table("VEMU2K_FONTMASTER",
              {
                  number("LANGUAGE_ID", 2, "Language"),
                  needed(text("FONT_NAME", 75, "Font")),
                  needed(number("FONT_SIZE", 2, "Font size")),
              },
              {"LANGUAGE_ID"}),
        table("VEMU2K_REGIONALDESC",
              {
                  number("LANGUAGE_ID", 2, "Language"),
                  number("SECTION_ID", 2, "Section"),
                  number("ITEM_ID", 2, "Item"),
                  needed(text("ITEM_ENGDESC", 75, "English caption")),
                  text("ITEM_REGDESC", 75, "Regional caption"),
              },
              {"LANGUAGE_ID", "SECTION_ID", "ITEM_ID"}),
    };
}
