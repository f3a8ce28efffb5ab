/*
 * Gathers 46 figures of one district in a Card and writes them as a single row of Vemu2k_RepCard.
 * addTotals and addYears run one query for each figure and stop at the first that fails.
 * replaceCard comes last, so such a failure leaves the stored card untouched. The district code
 * must have four characters, because it is compared with the first four of the school and block
 * codes.
 */
#include "reports/f_distrepcrd.h"

#include "current/globals.h"
#include "platform/db/transaction.h"
#include "platform/ui/dialogs.h"

namespace {

const QString year = "1999-00";

// The columns begin with the two keys, so values must be given the district and the year before
// the first add. Otherwise the values would land under the wrong columns.
struct Card {
    QStringList columns{"DISTCD", "AC_YEAR"};
    Values values;
    void add(const QString& column, const Value& value) {
        columns << column;
        values << value;
    }
};

/// Schools, classrooms, teachers and pupils of both kinds of management on three levels.
bool addTotals(Card& card, const QString& distcd) {
    // coalesce is needed because a sum over no schools is null and not 0.
    const std::pair<QString, QString> measures[] = {{"SCH", "count(*)"},
                                                    {"CLS", "coalesce(sum(FClRoom), 0)"},
                                                    {"TCH", "coalesce(sum(Gtch_Pos), 0)"},
                                                    {"ENR", "coalesce(sum(GStu_Tot), 0)"}},
                                      managements[] = {{"GVT", "1, 2, 3, 6"}, {"PVT", "4, 5"}};
    const QStringList levels{"PR", "PUPR", "PRO"};
    for (const auto& [measure, sum] : measures)
        for (const auto& [management, codes] : managements)
            for (int level = 1; level <= 3; level++) {
                double total = 0;
                if (!tran_orcl.selectInto("select " + sum +
                                              " from B_Gen_Mast where substr(SchCode, 1, 4) = ? and "
                                              "Ac_Year = ? and GMgt in (" +
                                              codes + ") and GCatogry = ?",
                                          {distcd, year, level}, total))
                    return false;
                // The level picks the ending of the name: CLS, PVT and level 3 give CLSPVTPRO.
                // Four measures, two managements and three levels make 24 columns.
                card.add(measure + management + levels[level - 1], total);
            }
    return true;
}

/// Counts schools in each of the four years up to the card's own. Here the tables write a year as 1999-2000.
bool addYears(Card& card, const QString& distcd) {
    QStringList staff;
    for (const QString post : {"TPrincip", "TExclh", "TAsst", "TStip", "TOth"})
        for (const char* sex : {"_M", "_F"}) staff << "coalesce(" + post + sex + ", 0)";
    // staff adds up ten columns, an empty one as 0, so the first count finds the schools where
    // they come to exactly 1.
    const std::pair<QString, QString> counts[] = {{"P1TchSchG", staff.join(" + ") + " = 1"},
                                                  {"P1CLSSCHG", "FClRoom = 1"},
                                                  {"PSCHPPFG", "GPrePrief = 'Y'"},
                                                  {"PSchCTltG", "FToiletC = 'N'"},
                                                  {"PSchGTltG", "FToiletG = 'N'"}};
    for (int first = 1996; first <= 1999; first++)
        for (const auto& [column, condition] : counts) {
            int schools = 0;
            if (!tran_orcl.selectInto("select count(*) from B_Gen_Mast where substr(SchCode, 1, 4) = ? and "
                                      "Ac_Year = ? and " +
                                          condition,
                                      {distcd, QString("%1-%2").arg(first).arg(first + 1)}, schools))
                return false;
            // The column ends in the last two digits of the closing year: 1996 gives P1TchSchG97,
            // and 1999 gives P1TchSchG00.
            card.add(column + QString::number(first + 1).right(2), schools);
        }
    return true;
}

bool replaceCard(const Card& card) {
    const QString marks = QStringList(card.columns.size(), "?").join(", ");
    UnitOfWork unit(tran_orcl); // a failure is undone before the user is told
    // The first two values are the keys, which the delete needs. Each step runs only if the one
    // before it worked, and the commit comes last, so the old row does not go for good without the
    // new one.
    return tran_orcl.execute("delete from Vemu2k_RepCard where DistCd = ? and Ac_Year = ?",
                             card.values.first(2)) &&
           tran_orcl.execute("insert into Vemu2k_RepCard (" + card.columns.join(", ") + ") values (" + marks +
                                 ')',
                             card.values) &&
           unit.commit();
}

} // namespace

void f_distrepcrd(const QString& distcd) {
    Card card;
    card.values = {distcd, year};
    int blocks = 0;
    double population = 0;
    tran_orcl.selectInto("select count(*) from B_DBlock where substr(BlkCd, 1, 4) = ? and Ac_Year <= ?",
                         {distcd, year}, blocks);
    // The two sums are made 0 separately when empty, because null plus a number is null and would
    // lose the other sum.
    tran_orcl.selectInto("select coalesce(sum(pb_tot), 0) + coalesce(sum(pg_tot), 0) from b_dpopul "
                         "where substr(BlkCd, 1, 4) = ? and Ac_Year = ?",
                         {distcd, year}, population);
    card.add("NumBlk99", blocks);
    card.add("ESTDPOPUL", population);
    if (!addTotals(card, distcd) || !addYears(card, distcd))
        return messageBox("Error in Selecting TSch, TTch, TCls, TEnr", tran_orcl.SQLErrText);

    if (!replaceCard(card)) return messageBox("Error in Insert" + distcd, tran_orcl.SQLErrText);
    messageBox("District Report Card", "Function Over");
}
