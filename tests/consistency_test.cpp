#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

/// The list of contradictions in the year's forms.
class ConsistencyTest : public WindowTest {
protected:
    ConsistencyTest() {
        openDistrict();
        run("update VEMU2K_MASTER set SCHCAT = 3 where SCHCODE = '0200101'");
        tran_orcl.commit();
    }

    static QStringList listed() {
        const auto& list = *openedWindow("w_consistency").control<DataView>("dw_inconsistency");
        QStringList lines;
        for (int row = 1; row <= list.rowCount(); row++)
            lines << list.text(row, "schcode") + ' ' + list.text(row, "text");
        return lines;
    }
    static QString marks() {
        return stored("select CHKBIT from VEMU2K_MASTER where AC_YEAR = '2009-10' order by SCHCODE");
    }
};

TEST_F(ConsistencyTest, ASchoolIsListedUntilItIsCorrected) {
    w_master& form = openForm();
    jump(form, 7);
    enter(form, "C3_G", "40", 2);
    enter(form, "C3_G", "6", 6); // the minority's children are counted in their category, too
    jump(form, 8);
    enter(form, "C3G", "39", 5);
    jump(form, 1);
    form.close();
    settle();

    openWindow("w_consistency");
    EXPECT_EQ(listed(), QStringList("0100101 Enrolment by Age by Caste: III girls 39 (Enrolment data: 40)"));
    EXPECT_EQ(marks(), "0 0 1") << "the second one is closed";

    Window& list = openedWindow("w_consistency");
    screenshot(list, "consistency");
    run("update VEMU2K_MASTER set SCHNAME = 'New School' where SCHCODE = '0100101'");
    tran_orcl.commit();
    answerOk();
    press(list, "Return"); // somebody else has got the code meanwhile
    EXPECT_TRUE(lastBox().contains("is \"New School\" now")) << lastBox().toStdString();
    EXPECT_TRUE(list.isVisible());
    press(list, "Return");
    EXPECT_FALSE(list.isVisible());
    auto& again = dynamic_cast<w_master&>(openedWindow("w_master"));
    jump(again, 8);
    enter(again, "C3G", "40", 5);
    jump(again, 1);
    again.close();
    settle();
    EXPECT_TRUE(list.isVisible());
    EXPECT_EQ(listed(), QStringList());
    EXPECT_EQ(marks(), "1 0 1");

    w_master& changed = openForm();
    enter(changed, "PINCODE", "461331");
    press(changed, "Ctrl+N");
    EXPECT_EQ(marks(), "0 0 1");
}

TEST_F(ConsistencyTest, WhatContradictsWhat) {
    run("update VEMU2K_MASTER set SCHCAT = 1, TCHPOSN = 3, PARAPOSN = 1, LOWCLASS = 6 where SCHCODE = "
        "'0100101'");
    run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, SEX, CASTE, CATEGORY, TCHNAME) values "
        "('0100101', '2009-10', 99, 9, 9, 9, "
        "'Type Tch Name Here')"); // the form makes these: nobody has typed this teacher
    run("update VEMU2K_MASTER set MEDINSTR2 = 19 where SCHCODE = '0200101'");
    run("update VEMU2K_ENROLMENT09 set C1_B = 2, C2_B = 2, C3_B = 2, C4_B = 2, C12_B = 2 where CASTEID = 2 "
        "and SCHCODE = '0200101'");
    run("update VEMU2K_ENRAGEBYCASTE set C1B = 2, C2B = 2, C3B = 2, C4B = 2, C12B = 2 where AGEID = 9 and "
        "SCHCODE = '0200101'");
    // Sheets of single categories: one is filled in, one is empty, and one is the office's own, which section
    // 7 doesn't have.
    for (const int category : {2, 3, 6})
        run("insert into VEMU2K_ENRAGEBYCASTE (SCHCODE, AC_YEAR, AGEID, CASTEID, C1B) values ('0200101', "
            "'2009-10', 9, ?1, "
            "case ?1 when 3 then 0 else 3 end)",
            {category});
    run("update VEMU2K_ENROLMENT09 set C1_B = 5 where SCHCODE = '0100102'"); // a closed school isn't checked
    tran_orcl.commit();
    openWindow("w_consistency");
    EXPECT_EQ(
        listed(),
        QStringList(
            {"0100101 Teachers: 1 for 4 posts in position",
             "0100101 The lowest class should be between 1 and 5, not 6",
             "0200101 Enrolment by Age by Caste, SC: I boys 3 (Enrolment data: 2), II boys 0 (2), III boys "
             "0 (2) and 2 more",
             "0200101 Enrolment by medium of instruction: I boys 0 (Enrolment data: 2), II boys 0 (2), III "
             "boys 0 (2) and 2 more"}));

    run("update VEMU2K_MASTER set PPSECTION = 2 where SCHCODE = '0200101'");
    run("update VEMU2K_ENRAGEBYCASTE set PPG = 4 where AGEID = 5 and CASTEID = 0 and SCHCODE = '0200101'");
    run("update VEMU2K_MASTER set MEDINSTR1 = 98, MEDINSTR2 = 98 where SCHCODE = '0200101'");
    tran_orcl.commit();
    openWindow("w_consistency"); // it is still open
    EXPECT_EQ(listed().last(), "0200101 Enrolment by medium of instruction: \"School particulars (I)\" names "
                               "no medium");
    EXPECT_EQ(listed()[2], "0200101 Enrolment by Age by Caste: PP is closed, as \"Pre-primary section\" "
                           "isn't yes; PP girls 4 (Enrolment data: 0)");

    // Back from a form that school is checked again, and the others stay as they were.
    const QStringList before = listed();
    const QString marked = marks();
    Window& list = openedWindow("w_consistency");
    list.control<DataView>("dw_inconsistency")->setCurrentRow(1);
    press(list, "Return");
    // A teacher's transfer checks all while the form is open, and its school may leave the list for a while.
    run("update VEMU2K_MASTER set SCHSTATUS = 1 where SCHCODE = '0100101'");
    list.trigger("ue_check");
    EXPECT_LT(listed().size(), before.size());
    run("update VEMU2K_MASTER set SCHSTATUS = 0 where SCHCODE = '0100101'");
    tran_orcl.commit();
    openedWindow("w_master").close();
    settle();
    EXPECT_EQ(listed(), before);
    EXPECT_EQ(marks(), marked);
}
