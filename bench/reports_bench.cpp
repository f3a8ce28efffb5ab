/*
 * Collects the definitions of the district reports, adds one report card, and prints the median of
 * three runs for each. Each run starts with a new store, so setting the definition, retrieving and
 * paging all count.
 */
#include "bench/district.h"
#include "bench/timing.h"
#include "current/academicyear.h"
#include "current/globals.h"
#include "platform/data/paperpages.h"
#include "shell/districtreports.h"

/// Every district report, and a report card, from the choice to its pages.
int main(int argc, char** argv) {
    const District district(argc, argv, 20, 10);
    std::vector<const char*> reports;
    for (const DistrictReport& report : districtReports) reports.push_back(report.definition);
    reports.push_back("dw_rpt_schrepcrd_2k6");
    for (const char* report : reports) {
        const bool isCard = QString(report).contains("schrepcrd"),
                   compares = QString(report).contains("compare");
        // A card takes a school and a year, a comparison takes two years, such as 2009-10 and
        // 2008-09, and the others take one year.
        const Values arguments = isCard     ? Values{"0100101", gyear}
                                 : compares ? Values{gyear, yearsLater(gyear, -1)}
                                            : Values{gyear};
        const double time = median(3, [&] {
            DataStore store;
            store.setDefinition(report);
            store.setTransaction(tran_orcl);
            const int rows = store.retrieve(arguments);
            // The card must find its school. The other reports may be empty, and only a negative
            // count stops the run.
            if (rows < (isCard ? 1 : 0)) qFatal("%s", qPrintable(store.updateFault().text));
            const PaperPages pages(store, {});
        });
        printLine(report, time, isCard ? "" : "under 1000");
    }
}
