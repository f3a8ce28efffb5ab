#include "dcf/oldercounts.h"

#include "dcf/mediumrows.h"
#include "dcf/oldersections.h"
#include "forms/countform.h"
#include "schema/catalogue.h"

namespace {

/// A section of the present form, and the one of the older format that asks for the same counts.
const struct Twin {
    int number, older;      ///< numbers of the present and of the older section
    const char* table;      ///< of the present section
    const char* rows = "1"; ///< condition for the rows of `table` that replace the older counts
} twins[] = {{7, 6, "VEMU2K_ENROLMENT09"},
             {8, 7, "VEMU2K_ENRAGEBYCASTE", "CASTEID = 0"},
             {9, 9, "VEMU2K_ENRMEDINSTR"},
             {10, 8, "VEMU2K_REPEATERS"},
             {11, 10, "VEMU2K_INCENTIVES09", "GRADEPRUPR = 5"},
             {12, 11, "VEMU2K_INCENTIVES09", "GRADEPRUPR = 8"},
             {13, 12, "VEMU2K_EXAMINATION09"},
             {14, 13, "VEMU2K_DISABILITY09"}};

/// Whether the school has figures in the present table. Every column decides, not only those on the screen,
/// so that form and reports take the same table.
bool hasCounts(const Twin& twin, const School& school) {
    std::vector<Caption> counts;
    for (const QString& count : knownTable(twin.table).holding(Holds::Count))
        counts.push_back({.column = count, .text = {}});
    return hasFigures(twin.table, school, counts, twin.rows);
}

bool makeMediaRows(const School& school) {
    UnitOfWork unit(tran_orcl);
    return olderFormat.find(9)->completeRows(school) && wf_enrcaste4singlemedium_2k6(school) && unit.keep();
}

} // namespace

std::optional<Section> olderSection(const Section& section, const School& school) {
    const auto twin = std::ranges::find(twins, section.number, &Twin::number);
    if (school.year != "2008-09" || twin == std::end(twins) || &section != findSection(section.number) ||
        hasCounts(*twin, school))
        return {};
    Section older = *olderFormat.find(twin->older);
    older.number = section.number;
    older.title = section.title;
    older.more = section.more;
    if (section.number == mediaSection) older.makeRows = makeMediaRows;
    if (section.number == agesSection || section.number == disabilitySection)
        older.controls = section.controls;
    return older;
}
