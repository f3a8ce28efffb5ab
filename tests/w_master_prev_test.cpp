/*
 * Drives the entry form of 2009-10 and, through its button cb_2, a second w_master window that
 * shows the same school in 2008-09. Most tests write figures by SQL and commit them, open the
 * form, jump to a section, open the older view and then compare the screen with what is stored.
 * The helpers keep the two years apart: one takes a snapshot of a whole year, the other reads the
 * older year of school 0200101. Together the tests settle where the view reads and writes its
 * figures, where it begins, and that neither year's data leaks into the other.
 */
#include "current/globals.h"
#include "platform/data/shapes.h"
#include "schema/catalogue.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

/// The entry form of the year before, 2008-09, beside that of 2009-10.
class LastYearTest : public WindowTest {
protected:
    LastYearTest() { openDistrict(); }

    /// Opens the form of the year before by the button of this year's.
    static w_master& showLastYear(w_master& form) {
        // Opening a view while another is open replaces that one, so a reference from an earlier
        // call must not be used after the next. The cast to a reference throws if the window found
        // is no w_master, which ends the test there.
        form.trigger(form.findChild<Button*>("cb_2"), "clicked");
        return dynamic_cast<w_master&>(openedWindow("w_master_prev"));
    }
    // Takes one entry for each table with a school year, its rows in rowid order. Two snapshots
    // are equal as long as no such table has gained, lost or changed a row of that year, so one
    // comparison covers tables that a test doesn't name.
    static QStringList rowsOf(const QString& year) {
        QStringList rows;
        for (const Table& table : tables())
            if (table.hasSchoolYear())
                rows << table.name + ": " +
                            found("select * from " + table.name + " where AC_YEAR = ? order by rowid",
                                  {year});
        return rows;
    }
    // The table is given without its prefix. The default condition "1" is true for all rows, so a
    // table with several rows per school needs a narrower one, such as "CASTEID = 2".
    static QString lastYear(const QString& columns, const QString& table, const QString& rows = "1") {
        return stored("select " + columns + " from VEMU2K_" + table +
                      " where SCHCODE = '0200101' and AC_YEAR = '2008-09' and " + rows);
    }
};

TEST_F(LastYearTest, WhatIsTypedThereStaysThere) {
    run("update VEMU2K_ENROLMENT09 set C5_B = 21 where CASTEID = 2 and AC_YEAR = '2008-09'");
    run("update VEMU2K_MASTER set CHKBIT = 1, HIGHCLASS = 8, ROOMSTENT = 3 where AC_YEAR = '2008-09'");
    run("update VEMU2K_ENRCENTXAM set C1GB = 4");
    tran_orcl.commit();
    w_master& form = openForm("0200101 - GHSS Khedi");
    EXPECT_FALSE(form.findChild<Button*>("cb_2")->isEnabled());
    jump(form, 7);
    // Taken before the older view exists, so that the comparison at the end covers all that is
    // typed, added and deleted there.
    const QStringList before = rowsOf("2009-10");

    w_master& view = showLastYear(form);
    EXPECT_EQ(view.windowTitle(), "2008-09 - ( 0200101 ) GHSS Khedi : Enrolment data");
    // Another window would fall behind the form at the first click there.
    EXPECT_EQ(view.windowType(), Qt::Dialog);
    EXPECT_EQ(view.dw_master->text(3, "C5_B"), "21");
    EXPECT_GT(view.dw_master->tabOrder("C9_B"), 0); // in the year before no class is closed
    screenshot(view, "last year");
    enter(view, "C5_B", "22", 3);
    press(view, "Return");
    // Return stores the section and moves on from 7 to 8. The change also takes back the CHKBIT of
    // 1 that the setup gave the older record.
    EXPECT_EQ(lastYear("C5_B", "ENROLMENT09", "CASTEID = 2"), "22");
    EXPECT_EQ(lastYear("CHKBIT", "MASTER"), "0");
    EXPECT_EQ(view.opt_no(), 8);
    view.trigger("ue_previous");
    enter(view, "C9_G", "33", 3);
    // The answer is laid ready before the click, because closing with unsaved figures asks at
    // once.
    answer(Answer::Yes);
    clickCloseBox(view);
    EXPECT_EQ(lastYear("C9_G", "ENROLMENT09", "CASTEID = 2"), "33");

    w_master& again = showLastYear(form);
    // Six steps back, from section 7 to section 1.
    for (int section = 7; section > 1; section--) again.trigger("ue_previous");
    EXPECT_EQ(again.opt_no(), 1);
    EXPECT_EQ(lastYear("C1_TOTB", "ENRCENTXAM"), "4"); // the sums in the older table follow their parts
    // The setup put the 3 into ROOMSTENT; for the older year it is expected in OTHROOM.
    EXPECT_EQ(lastYear("OTHROOM", "MASTER"), "3");
    enter(again, "SCHCAT", "4");
    again.trigger("ue_next");
    enter(again, "HIGHCLASS", "5"); // nobody asks whether it fits the category
    enter(again, "TCHPOSN", "4");
    again.trigger("ue_next");
    again.trigger("ue_next");
    again.trigger("ue_next");
    EXPECT_EQ(again.dw_master->rowCount(), 1); // no lines are made up for missing teachers
    EXPECT_FALSE(again.control("cbx_transfertch")->isVisible());
    click(again, "cb_add");
    // The added line is in the table at once, before anything is typed in it. Deleting asks first,
    // and the teacher who was there before remains.
    EXPECT_EQ(lastYear("count(*)", "TEACHER"), "2");
    answer(Answer::Yes);
    click(again, "cb_del");
    EXPECT_EQ(lastYear("TCHNAME", "TEACHER"), "Anita Rao");
    EXPECT_EQ(rowsOf("2009-10"), before);
    // Paging in the view must not move the form behind it.
    EXPECT_EQ(form.opt_no(), 7);
}

// For each section the view first has figures in the older table alone and must show and save them
// there. Then the present table gets a figure of 2008-09 too, and the view must change over to it.
TEST_F(LastYearTest, CountsThatOnlyTheOlderTablesHave) {
    const struct {
        int section;
        // `older` is a column of `olderTable`; `present` is one of `presentTable`, where `rows`
        // picks the line that gets the figure. For section 10 that is C5_B of group 3, item 1 in
        // REPEATERS.
        const char *older, *olderTable, *present, *presentTable, *rows;
    } cases[] = {
        {7, "C5CB", "ENRCENTXAM", "C5_B", "ENROLMENT09", "CASTEID = 2"},
        {8, "C5B_9", "ENROLAGE", "C5B", "ENRAGEBYCASTE", "AGEID = 9"},
        {9, "C5BMED1", "DISABILITY", "C5B", "ENRMEDINSTR", "MEDSEQ = 1"},
        {10, "C5BFAIL", "ENROLAGE2", "C5_B", "REPEATERS", "ITEMIDGROUP = 3 and ITEMID = 1"},
        {11, "TEXT_CB", "ENRCENTXAM", "SC_B", "INCENTIVES09", "GRADEPRUPR = 5 and INCENT_TYPE = 1"},
        {12, "UPTEXT_CB", "INCENTIVES", "SC_B", "INCENTIVES09", "GRADEPRUPR = 8 and INCENT_TYPE = 1"},
        {13, "ENROL5B", "ENRCENTXAM", "C5B_GEN", "EXAMINATION09", "ITEMID = 1"},
        {14, "C5DEAFB", "DISABILITY", "C5_B", "DISABILITY09", "DISABILITY_TYPE = 2"}};
    // The second medium matters in section 9: for a school with a single one, as in the next test,
    // the enrolment would overwrite the 6 written to C5BMED1.
    run("update VEMU2K_MASTER set SCHCAT = 2, MEDINSTR2 = 5");
    tran_orcl.commit();
    w_master& form = openForm("0200101 - GHSS Khedi");
    for (const auto& [section, older, olderTable, present, presentTable, rows] : cases) {
        run(QString("update VEMU2K_%1 set %2 = 6 where AC_YEAR = '2008-09'").arg(olderTable, older));
        tran_orcl.commit();
        jump(form, section);
        w_master& view = showLastYear(form);
        EXPECT_EQ(view.opt_no(), section);
        EXPECT_EQ(view.dw_master->text(1, older), "6") << section;
        enter(view, older, "5");
        answer(Answer::Yes);
        clickCloseBox(view);
        // The 6 became 5 in the older table itself, so saving doesn't move the figures to the
        // present one.
        EXPECT_EQ(lastYear(older, olderTable), "5");

        run(QString("update VEMU2K_%1 set %2 = 7 where AC_YEAR = '2008-09' and %3")
                .arg(presentTable, present, rows));
        tran_orcl.commit();
        // The view chooses its table when it opens, so it has to be opened again after the update.
        w_master& typed = showLastYear(form);
        EXPECT_EQ(typed.dw_master->definition().table, QString("VEMU2K_") + presentTable);
        if (section == 8) {
            click(typed, "cb_enragebycaste");
            choose(typed, "ddlb_enrcaste", "2 - SC");
            // Choosing a single caste makes its 19 rows, although nothing has been typed for it
            // yet.
            EXPECT_EQ(lastYear("count(*)", "ENRAGEBYCASTE", "CASTEID = 2"), "19");
        }
        typed.close(); // what it has hides no older figures of the next section
    }
    // Takes away the 7 that section 8 got above. Rows without figures don't count, so the view
    // goes back to the older table although the present one still has its lines.
    run("update VEMU2K_ENRAGEBYCASTE set C5B = 0");
    tran_orcl.commit();
    jump(form, 8);
    w_master& view = showLastYear(form);
    EXPECT_EQ(view.dw_master->definition().table, "VEMU2K_ENROLAGE");
    click(view, "cb_enragebycaste");
    EXPECT_EQ(view.control<DropDownList>("ddlb_enrcaste")->text(), "0 - All Categories");
    // The choice of one caste leads to the present table, and the return to all categories leads
    // back to the older one. The 4 typed for caste 3 must not make the view take the present table
    // for all categories, not even when it is opened anew.
    choose(view, "ddlb_enrcaste", "3 - ST");
    EXPECT_EQ(view.dw_master->definition().table, "VEMU2K_ENRAGEBYCASTE");
    enter(view, "C5B", "4", 2);
    choose(view, "ddlb_enrcaste", "0 - All Categories");
    EXPECT_EQ(lastYear("CASTEID", "ENRAGEBYCASTE", "C5B = 4"), "3");
    EXPECT_EQ(view.dw_master->definition().table, "VEMU2K_ENROLAGE");
    EXPECT_EQ(showLastYear(form).dw_master->definition().table, "VEMU2K_ENROLAGE") << "of all categories";
}

TEST_F(LastYearTest, TheOnlyMediumHasTheOlderEnrolment) {
    run("update VEMU2K_DISABILITY set C1BMED1 = 5, C1BMED2 = 6 where AC_YEAR = '2008-09'");
    tran_orcl.commit();
    w_master& form = openForm("0200101 - GHSS Khedi");
    jump(form, 9);
    // Opening the view is what writes the figures, so each call opens it first and then reads the
    // stored row.
    const auto show = [&] {
        showLastYear(form);
        return lastYear("C1BMED1, C1BMED2, C12GMED1, CPPBMED1", "DISABILITY");
    };
    // Without enrolment the figures by medium are all that is known, so they stay.
    EXPECT_EQ(show(), "5 6 0 0");
    run("update VEMU2K_ENRCENTXAM set C1GB = 3, C1OB = 4, C1_TOTB = 9, C12_TOTG = 8, CPPCB = 2 where AC_YEAR "
        "= '2008-09'");
    tran_orcl.commit();
    // Class 1 has parts, 3 + 4 = 7, and they win over the stated total of 9. Class 12 has no
    // parts, so its total of 8 is taken. The 6 of the second medium becomes 0.
    EXPECT_EQ(show(), "7 0 8 2");
    run("update VEMU2K_ENRCENTXAM set C12GG = 600, C12CG = 500 where AC_YEAR = '2008-09'");
    tran_orcl.commit();
    // 600 + 500 = 1100 has four digits and doesn't fit, so 0 is stored and not a cut number.
    EXPECT_EQ(show(), "7 0 0 2") << "there is room for three digits";
    run("update VEMU2K_ENRCENTXAM set C12GG = 0, C12CG = 0 where AC_YEAR = '2008-09'");
    run("delete from VEMU2K_DISABILITY");
    tran_orcl.commit();
    // With the parts of class 12 at zero, its total of 8 counts again.
    EXPECT_EQ(show(), "7 0 8 2") << "the row is made again";
}

// The school has a record of 2009-10 alone. The button must answer with a message, open no window
// and leave the rows of 2008-09 as they were.
TEST_F(LastYearTest, ASchoolThatCameLaterHasNothingToShow) {
    addSchool("0100103", "New", "2009-10");
    addSchoolYear("0100103", "New", "2009-10");
    tran_orcl.commit();
    w_master& form = openForm("0100103 - New");
    const QStringList before = rowsOf("2008-09");
    answerOk();
    form.trigger(form.findChild<Button*>("cb_2"), "clicked");
    EXPECT_EQ(lastBox(),
              "V E M U 2 0 0 9 - School data: There is nothing to show: school 0100103 has no data "
              "of 2008-09.");
    settle();
    EXPECT_FALSE(findWindow("w_master_prev"));
    EXPECT_EQ(rowsOf("2008-09"), before);
}

TEST_F(LastYearTest, BeginsWithTheSectionShownAndEndsAlone) {
    tick({"TARVOEntry", "StateDw", "EnrByMediumCaste"});
    run("update VEMU2K_DISTRICT set STNAME = 'ANDHRA PRADESH'");
    tran_orcl.commit();
    openWindow("w_schselection");
    Window& list = openedWindow("w_schselection");
    // The list is open but hidden, so that the test notices if the end of the older view brings it
    // back, as the check of its visibility below expects it not to.
    list.hide();
    w_master& form = openForm("0200101 - GHSS Khedi");
    jump(form, 14);
    click(form, "cb_statedw");
    EXPECT_EQ(form.opt_no(), 97);
    // The form stands at 97 here, but the view opens with 14, the section from which that was
    // reached.
    EXPECT_EQ(showLastYear(form).opt_no(), 14);

    jump(form, 21);
    w_master& results = showLastYear(form); // replaces the view of the former section
    EXPECT_EQ(results.opt_no(), 21);
    EXPECT_EQ(results.dw_master->text(1, "AC_YEAR"), "2008-09");
    // The loop makes one step more than there are sections left. With a last section of 23 it
    // would step three times: to 22, to 23 and out, which closes the view.
    for (int section = 21; section <= presentFormat.last(); section++) results.trigger("ue_next");
    settle();
    EXPECT_FALSE(findWindow("w_master_prev"));
    EXPECT_FALSE(list.isVisible());
    EXPECT_EQ(form.opt_no(), 21);

    showLastYear(form);
    form.close(); // closes the view of the year before, too
    settle();
    EXPECT_FALSE(findWindow("w_master_prev"));

    for (const auto& [section, last] : {std::pair{2, "GEN5"}, {3, "EQP10"}, {5, "UDV10"}}) {
        w_master& present = openForm("0200101 - GHSS Khedi");
        jump(present, section);
        // The same column can't be entered in the present form but can in the view, so the
        // office's choice of columns applies to the present year alone.
        EXPECT_FALSE(present.dw_master->setCurrentColumn(last)) << "the office doesn't use it";
        EXPECT_TRUE(showLastYear(present).dw_master->setCurrentColumn(last));
    }
    findWindow("w_master")->close();
    settle();

    w_master& unopened = openForm("");
    w_master& list2008 = showLastYear(unopened); // without a school the view lists those of 2008-09
    choose(list2008, "ddlb_blk", "02 - Betul");
    fillCell(*list2008.control<DataView>("dw_schlst"), 1, "vemu2k_master_yearestd", "1950");
    click(list2008, "cb_next");
    EXPECT_EQ(list2008.opt_no(), 1);
    EXPECT_EQ(list2008.school().year, "2008-09");
    // The year typed in the list is not stored when cb_next goes on to the school.
    EXPECT_EQ(stored("select count(*) from VEMU2K_MASTER where YEARESTD = 1950"), "0");

    // With a block chosen in the form, the view skips the list and begins at section 1 of the
    // school 0200101.
    choose(unopened, "ddlb_blk", "02 - Betul");
    w_master& first = showLastYear(unopened);
    EXPECT_EQ(first.opt_no(), 1);
    EXPECT_EQ(first.school().code, "0200101");
}
