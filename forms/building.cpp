/*
 * Makes one form out of single questions and a table of counts, both on the school's record in
 * VEMU2K_MASTER. The questions come first, as recordForm() makes the definition from them;
 * addCounts() then adds the lines of roomLines() under roomHeadings(). readDown() gets the same
 * list of questions as recordForm(), so a question added to the list reaches both.
 */
#include "forms/questionform.h"
#include "forms/recordforms.h"
#include "forms/roomtable.h"
#include "forms/variables.h"

// Section 3: buildings, rooms and equipment.

const QStringList& roomHeadings() {
    // The position ties a heading to its figures: each line of roomLines() needs five entries in
    // this order.
    static const QStringList headings{"Pucca", "Partly pucca", "Kuccha", "Tent", "All kinds"};
    return headings;
}

const std::vector<CountLine>& roomLines() {
    static const std::vector<CountLine> lines = [] {
        // An empty name leaves a place without a figure. These three lines have none for all kinds
        // together; the lines by condition below have that one, but none for pucca.
        std::vector<CountLine> lines{
            {"Buildings", {"BLDPUCCA", "BLDPPUCCA", "BLDKUCCHA", "BLDTENT", ""}},
            {"Classrooms", {"CLSPUCCA", "CLSPPUCCA", "CLSKUCCHA", "CLSTENT", ""}},
            {"Other rooms", {"ROOMSPUCCA", "ROOMSPPUCCA", "ROOMSKUCCHA", "ROOMSTENT", ""}}};
        for (const auto& [rooms, word] : {std::pair{"CL", "Classrooms"}, std::pair{"OT", "Other rooms"}})
            for (const auto& [condition, state] :
                 {std::pair{"GOOD", "good"}, std::pair{"MINOR", "minor repair"},
                  std::pair{"MAJOR", "major repair"}}) {
                // CL and GOOD give "Classrooms, good" with CLGOOD_PPU, CLGOOD_KUC and CLGOOD_TNT,
                // and the bare CLGOOD under "All kinds". Two sorts of room in three conditions
                // make six more lines, nine in all.
                const QString total = QString(rooms) + condition;
                lines.push_back({QString(word) + ", " + state,
                                 {"", total + "_PPU", total + "_KUC", total + "_TNT", total}});
            }
        return lines;
    }();
    return lines;
}

Questions buildingQuestions(const School& school) {
    // The order here is the order of the questions. Those that variableQuestions() returns for the
    // school stand between TOTCOMP and ANANDCLASS.
    return Questions{
               {"", "BLDTYPE"},
               {"", "BLDSTATUS", "", "BLDSTATUS"},
               {"", "VERANDAH"},
               {"", "TOILETC"},
               {"", "TOILETG"},
               {"", "ELECTRICYN", "", "yes"},
               {"", "BOUNDWALL", "", "BNDRYWALL"},
               {"", "BOOKBANK", "", "yes"},
               {"", "PGROUND", "", "yes"},
               {"", "NUMBBOARD"},
               {"", "NUMALMIRAH"},
               {"", "NUMBOX"},
               {"", "NUMBKINLIB"},
               {"", "WATER", "", "WATER"},
               {"", "MEDCHECK", "", "yes"},
               {"", "RAMPSYN", "", "yes"},
               {"", "TOTCOMP"},
           } +
           variableQuestions("EQP", school) +
           Questions{
               {"", "ANANDCLASS"},
               {"", "FURNTCH", "", "furniture"},
               {"", "FURNSTU", "", "furniture"},
               {"", "KITSHED", "", "kitchen"},
               {"", "CLSUNDERCONST"},
               {"", "LAND4CLS_YN", "", "yes"},
               {"", "TOILETC_FUNC"},
               {"", "TOILETG_FUNC"},
               {"", "LIBRARY_YN", "", "yes"},
               {"", "WATER_FUNC_YN", "", "yes"},
               {"", "TOTCOMP_FUNC"},
               {"", "ANGANWADI_YN", "", "yes"},
               {"", "ANGANWADI_STU"},
               {"", "ANGANWADI_TCH"},
               {"", "HMROOM_YN", "", "yes"},
               {"", "TOILETB"},
               {"", "TOILETB_FUNC"},
               {"", "CAL_YN", "", "yes"},
               {"", "TOILETT"},
               {"", "TOILETT_FUNC"},
           };
}

Definition buildingForm(const School& school) {
    const Questions questions = buildingQuestions(school);
    Definition d = recordForm("VEMU2K_MASTER", school, questions);
    // The empty last argument leaves out the line of sums: classrooms appear by kind and again by
    // condition, so adding the lines up would count them twice.
    addCounts(d, roomHeadings(), roomLines(), QString());
    readDown(d, questions, 3);
    return d;
}
