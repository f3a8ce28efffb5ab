/*
 * Lists the questions of sections 1 and 2 and builds their screens, all on records of
 * VEMU2K_MASTER. A list goes through recordForm(), which prepares the columns, and then through
 * readDown(), which makes the cells. particulars() adds what the school's own data need: a check
 * of the name, two locked cells and a renamed column. The form for older years joins both lists
 * and takes the same path, so a change to either list shows there too.
 */
#include "forms/olderforms.h"
#include "forms/questionform.h"
#include "forms/recordforms.h"
#include "forms/variables.h"
#include "platform/system/text.h"

// Sections 1 and 2: the school, its classes, funds, posts and media.

Questions particularsQuestions() {
    // The order here is the order on screen; the numbers don't decide it, as 46 to 49 follow 13.
    // An entry without columns is a heading for the unnumbered lines below it, as 6 is for PNCHCD
    // and PANCHYAT.
    return {
        {"1", "SCHNAME", "School Name", "", 44},
        {"2", "RURURB", "Rural/Urban (Rural = 1 / Urban = 2)", "area"},
        {"3", "VILCODE", "Village name/Ward No.", "village", 44},
        {"4", "PINCODE", "Pin code"},
        {"5", "CLCODE", "Name of Cluster Resource Centre", "cluster", 44},
        {"6", "", "Village Panchayat/City/Town name"},
        {"", "PNCHCD", "", "panchayat", 44},
        {"", "PANCHYAT"},
        {"7", "", "Revenue Block/Mandal/Taluk name"},
        {"", "BLKCD", "", "block", 44},
        {"", "EDUBLKCD", "", "edublock", 44},
        {"8", "DISTHQ", "Distance in Kms. a) From Block H.Q."},
        {"9", "DISTCRC", "Distance in Kms. b) From CRC"},
        {"10", "YEARESTD", "Year of establishment"},
        {"11", "SCHCAT", "School category", "SCHCAT"},
        {"12", "SCHTYPE", "Type of school", "pupils"},
        {"13", "SCHMGT", "Managed by", "SCHMGT"},
        {"46", "HABITCD", "Habitation", "habitation", 44},
        {"47", "ACONSTCD", "Assembly Constituency", "constituency", 44},
        {"48", "MUNICIPALCD", "Municipality", "municipality", 44},
        {"49", "CITY", "City", "city", 44},
        {"", "POSTALADDR", "", "", 48},
        {"", "STDCODE1"},
        {"", "PHONE1"},
        {"", "MOBILE1"},
        {"", "STDCODE2"},
        {"", "PHONE2"},
        {"", "MOBILE2"},
        {"", "EMAIL", "", "", 48},
        {"", "WEBSITE", "", "", 48},
    };
}

/// Posts sanctioned and in position: the three lines of the paper, then the further stages, up to `last`.
static Questions posts(int last) {
    // Each line has two columns, sanctioned before in position. They have to keep this order,
    // because the heading above them in classesQuestions() names the two fields in it.
    Questions questions{
        {"37", "TCHSANCT TCHPOSN", "a. Teaching Staff (excluding Para teachers etc.)"},
        {"38", "PARASANCT_ELE PARAPOSN", "b. Para Teacher /Shiksha karmi / Guruji / Community teacher"},
        {"39", "NTSANCT NTPOSN", "c. Non-teaching Staff"}};
    // The stages add up: 1 gives three lines, 2 gives six and 3 gives nine.
    if (last >= 2)
        questions << Questions{{"", "TCHSANCT_SEC TCHPOSN_SEC", "Secondary: a. Teaching Staff"},
                               {"", "PARASANCT_SEC PARAPOSN_SEC", "Secondary: b. Para Teacher"},
                               {"", "NTSANCT_SEC NTPOSN_SEC", "Secondary: c. Non-teaching Staff"}};
    if (last >= 3)
        questions << Questions{{"", "TCHSANCT_HSEC TCHPOSN_HSEC", "Higher secondary: a. Teaching Staff"},
                               {"", "PARASANCT_HSEC PARAPOSN_HSEC", "Higher secondary: b. Para Teacher"},
                               {"", "NTSANCT_HSEC NTPOSN_HSEC", "Higher secondary: c. Non-teaching Staff"}};
    return questions;
}

Questions classesQuestions(const School& school, int stage) {
    // Headings with bars, 27 and 34, title the fields of the lines that follow, so the grants have
    // to stay below 27 with received before spent, and posts() has to come straight after 34. The
    // posts grow with the stage, while the media and the variables of the office move down behind
    // them.
    return Questions{
               {"14", "LOWCLASS", "Lowest class in school"},
               {"15", "HIGHCLASS", "Highest class in school"},
               {"16", "PPSECTION", "Pre-primary section attached to school (Yes = 1 / No = 2)", "yes"},
               {"17", "PPSTUDENT", "If yes:15. a) Total students"},
               {"18", "PPTEACHER", "b) Total teachers"},
               {"19", "SCHRESI", "Residential school (Yes=1/No=2)", "yes"},
               {"20", "RESITYPE", "If yes: Type", "RESITYPE"},
               {"21", "SHIFTSCH", "Is the school building used as a part of shift school [Yes = 1 / No = 2]",
                "yes"},
               {"22", "", "Last academic year details"},
               {"23", "WORKDAYS", "a) No. of instructional days"},
               {"24", "NOINSPECT", "b) No. of academic inspections"},
               {"25", "VISITSCRC", "c) No. of visits by CRC coordinators"},
               {"26", "VISITSBRC", "d) No. of visits by BRC coordinators"},
               {"", "NMEETCRC"},
               {"", "NMEETBRC"},
               {"27", "", "School funds (last completed financial year)|Received|Spent"},
               {"28", "CONTI_R CONTI_E", "a.School Development Grant (under SSA)"},
               {"29", "SCHMNTCGRANT_R SCHMNTCGRANT_E", "b.School Maintenance Grant (Under SSA)"},
               {"30", "TLM_R TLM_E", "c.TLM Grant (Under SSA)"},
               {"31", "TLE_R TLE_E", "d.TLE Grant (Under SSA)"},
               {"32", "FUNDS_R FUNDS_E", "e.Funds Collected from students"},
               {"33", "OSRC_R OSRC_E", "f.Funds from other sources"},
               {"34", "", "Staff category|Sanctioned|In position"},
           } +
           posts(stage) +
           Questions{
               {"40", "", "Medium of Instruction"}, {"", "MEDINSTR1", "", "MEDINSTR"},
               {"", "MEDINSTR2", "", "MEDINSTR"},   {"", "MEDINSTR3", "", "MEDINSTR"},
               {"", "MEDINSTR4", "", "MEDINSTR"},
           } +
           variableQuestions("GEN", school, 41);
}

/// The form opens in its first cell, the name: who still types answers for the list of schools would call the
/// school "3".
static QString nameFault(const QString& text, const RowRef&) {
    // An empty name passes here. "3" is refused, while "School 3" passes because one letter is
    // enough.
    if (text.isEmpty() || hasLetter(text)) return {};
    return quoted(text) + " has no letter: it can't be the name of a school.";
}

static Definition particulars(const School& school, const Questions& questions) {
    // The questions must include those of particularsQuestions(): the cells of VILCODE, BLKCD and
    // HABITCD are looked up below and used without a test for null.
    Definition d = recordForm("VEMU2K_MASTER", school, questions);
    // This has to come before the calls of findCell(), since recordForm() leaves the form without
    // cells.
    readDown(d, questions, 2);
    // The school's code begins with the codes of its block and village, so nobody can change these two.
    for (const char* fixed : {"VILCODE", "BLKCD"}) findCell(d, fixed)->look = Look::Display;
    d.columns[d.columnIndex("SCHNAME")].rule = nameFault;
    // The column and its cell get the new name together, because the cell finds its column by
    // name. This comes last: recordForm() and the lookups here still need the name HABITCD, and
    // after the change a search for HABITCD no longer finds this column.
    const QString habitation = "vemu2k_master_habitcd"; // its name in scripts
    d.columns[d.columnIndex("HABITCD")].name = findCell(d, "HABITCD")->column = habitation;
    return d;
}

Definition particularsForm(const School& school) { return particulars(school, particularsQuestions()); }

Definition classesForm(const School& school) {
    // One list serves both calls, so every cell that readDown() makes belongs to a column that
    // recordForm() has given its codes.
    const Questions questions = classesQuestions(school);
    Definition d = recordForm("VEMU2K_MASTER", school, questions);
    readDown(d, questions, 2);
    return d;
}

Definition olderParticulars(const School& school) {
    // Both sections are columns of the same record, so the lists can simply be joined. The first
    // list brings the cells that particulars() looks up, and the second has the posts up to
    // lastStage().
    return particulars(school, particularsQuestions() + classesQuestions(school));
}
