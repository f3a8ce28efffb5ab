#include "forms/olderforms.h"
#include "schema/catalogue.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QRegularExpression>

/// Formats before 2009.
class OlderFormatTest : public WindowTest {
protected:
    OlderFormatTest() { openDistrict(); }
};

TEST_F(OlderFormatTest, EveryCountOfTheWideTablesIsAskedOnce) {
    run("update VEMU2K_SETTINGS set SETSUBID = case SETID when 4 then 3 else 5 end where SETID in (4, 5, "
        "15)");
    run("update VEMU2K_MASTER set MEDINSTR1 = 4, MEDINSTR2 = 5, MEDINSTR3 = 19, MEDINSTR4 = 99");
    School school{.code = "0200101", .name = "GHSS Khedi", .year = "2008-09"};
    ASSERT_TRUE(readSchool(school));
    DataView& shown = *openForm("0200101 - GHSS Khedi").dw_master;
    QMap<QString, QStringList> asked;
    int number = 0;
    for (const auto form :
         {olderParticulars, olderAdmissions, olderEnrolment, olderAges, olderRepeaters, olderMedia,
          olderIncentives, olderUpperIncentives, olderExamination, olderDisability}) {
        shown.setDefinition(form(school));
        EXPECT_EQ(shown.retrieve({school.code, school.year}), 1) << number;
        screenshot(*shown.window(), "older " + QString::number(++number));
        for (const Column& column : shown.definition().columns)
            if (shown.tabOrder(column.name) > 0) asked[shown.definition().table] << column.name;
    }
    for (const char* table : {"VEMU2K_ENRCENTXAM", "VEMU2K_ENROLAGE", "VEMU2K_ENROLAGE2", "VEMU2K_DISABILITY",
                              "VEMU2K_INCENTIVES"}) {
        QStringList counts = findTable(table)->holding(Holds::Count);
        counts.removeIf([](const QString& count) { // sums, and incentives of the other table
            return count.contains("_TOT") ||
                   QRegularExpression("^P[A-Z]+\\d?_[ACTO]").match(count).hasMatch();
        });
        EXPECT_EQ(asked[table].size(), QSet(asked[table].begin(), asked[table].end()).size()) << table;
        for (const QString& column : asked[table]) counts.removeOne(column);
        EXPECT_EQ(counts, QStringList()) << table;
    }
}
