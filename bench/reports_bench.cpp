#include "bench/district.h"
#include "bench/timing.h"
#include "current/academicyear.h"
#include "current/globals.h"
#include "platform/data/paperpages.h"

/// Every district report, and a report card, from the choice to its pages.
int main(int argc, char** argv) {
    const District district(argc, argv, 20, 10);
    for (const char* report :
         {"dw_rep_facilities_without_dist_2k6", "dw_rep_initialized_compare_blk", "dw_rep_keyvar_compare_blk",
          "dw_rep_enr_compare_blk", "dw_rep_tch_compare_blk", "dw_rep_facilitiesno_compare_blk",
          "dw_rpt_blksum_dist_2k6", "dw_rpt_villageswithoutschool_dst", "dw_rpt_schwithnobldg_dist_2k6",
          "dw_rpt_schwithoutbboard_dist_2k6", "dw_rpt_schwithenr0_dist_2k6", "dw_rpt_schwithouttch_dist_2k6",
          "dw_rpt_schwithoutclrooms_dist_2k6", "dw_rep_schwithnoresponse_blk",
          "dw_rpt_schwithoutclroomswithbld_dist_2k6", "dw_rpt_schrepcrd_2k6"}) {
        const bool isCard = QString(report).contains("schrepcrd"),
                   compares = QString(report).contains("compare");
        const Values arguments = isCard     ? Values{"0100101", gyear}
                                 : compares ? Values{gyear, yearsLater(gyear, -1)}
                                            : Values{gyear};
        const double time = median(3, [&] {
            DataStore store;
            store.setDefinition(report);
            store.setTransaction(tran_orcl);
            const int rows = store.retrieve(arguments);
            if (rows < (isCard ? 1 : 0)) qFatal("%s", qPrintable(store.updateFault().text));
            const PaperPages pages(store, {});
        });
        printLine(report, time, isCard ? "" : "under 1000");
    }
}
