/*
 * Checks what erasing a year takes out of the database and, above all, what it must leave. The
 * fixture builds a block whose places belong to different years and keeps a copy of all rows from
 * before 2009-10; the tests work the windows and compare the tables with such a copy afterwards.
 * Answers are queued ahead and go to the boxes in the order in which these appear, so each must be
 * queued before the click that brings its box.
 */
#include "dcf/sectionrows.h"
#include "locations/villagerows.h"
#include "platform/ui/controls.h"
#include "shell/w_acyear_orig.h"
#include "tests/support/census.h"
#include "tests/support/everytable.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

namespace {

/// A list that asks before it closes, and stays when the answer is No.
class StubbornList : public Window {
    Q_OBJECT
public:
    StubbornList() : Window(Frame) {}

private slots:
    // True lets the window close. Each attempt to close the list uses up one queued answer, which
    // a test must count in.
    bool closequery() { return ask("List", "Close?") == Answer::Yes; }
};

} // namespace

/// Block 03 has a village with a school since 2008-09; in 2009-10 another village came, with all its places.
class ErasureTest : public WindowTest {
protected:
    ErasureTest() {
        openDistrict();
        // The places added before the loop are in the copy that it takes, so an erasure of 2009-10
        // has to leave them all, even those without any data of that year.
        addVillage("03001", "2008-09");
        addVillage("03003", "2010-11"); // a village with nothing in it
        addVillage("03004", "2008-09"); // a village whose habitation begins next year
        addVillage("03005", "2008-09"); // a village whose school begins next year
        addSchool("0300501", "Next", "2010-11");
        addVillage("03006", "2008-09"); // a village with nothing but counts of children, of the year before
        run("insert into VEMU2K_POPULATION (BVHCODE, CODEID, AC_YEAR) values ('03006', 2, '2008-09')");
        run("insert into VEMU2K_HABITATION (HABITCD, HABITNM, INITYEAR) values ('0300401', 'New', "
            "'2010-11')");
        addSchool("0300101", "Old", "2008-09");
        for (const char* year : {"2008-09", "2009-10"}) {
            EXPECT_TRUE(makeVillageRows("03001", "Village", year));
            addSchoolYear("0300101", "Old", year);
            EXPECT_TRUE(makeSchoolRows("0300101", "Old", year));
            // Set in the first round only, after 2008-09 and before 2009-10. What is added from
            // here on, such as the second year of 0300101 and the whole of village 03002, is what
            // the erasure must take away.
            if (m_withoutTheYear.isEmpty()) m_withoutTheYear = everyRow();
        }
        addVillage("03002", "2009-10");
        EXPECT_TRUE(makeVillageRows("03002", "New", "2009-10"));
        run("insert into VEMU2K_CLUSTER (CL_CODE, CL_NAME, INITYEAR, BCD) values ('030002', 'New', "
            "'2009-10', "
            "'03')");
        // The code has the same digits as village 03003 above, which must stay: it names a place
        // only together with its table.
        run("insert into VEMU2K_PANCHAYAT (PNCHCD, PNCHNAME, INITYEAR, BLKCD) values ('03003', 'New', "
            "'2009-10', '03')");
        fillEveryTable({{Holds::School, "0300201"}, {Holds::Habitation, "0300201"}}, "2009-10");
        EXPECT_TRUE(makeSchoolRows("0300201", "New", "2009-10")); // with board results of former years
        run("update VEMU2K_MASTER set CLCODE = '030002', PNCHCD = '03003' where SCHCODE = '0300201'");
        tran_orcl.commit();
    }

    static void addVillage(const char* code, const char* year) {
        run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR, BCD) values (?1, 'Village', ?2, "
            "substr(?1, 1, 2))",
            {code, year});
    }

    /// Opens the panel, chooses the block there, presses Delete and closes the window with the year in use.
    /// Returns how much there was to erase: villages, schools, teachers.
    static QString erase(const QString& block, bool places, const std::function<void(Window&)>& look = {}) {
        QStringList figures;
        inNextWindow([&](Window& years) {
            choose(years, "lb_year", "2009-10");
            years.trigger(years.control("cb_del"), "clicked");
            // Presses Down once more than the block's number: once for "00 - All Blocks", four
            // times for "03 - Chicholi". This needs a list sorted by code without gaps, hence the
            // check that follows.
            for (int line = 0; line <= block.left(2).toInt(); line++) press(years, "Down");
            EXPECT_EQ(years.control<DropDownList>("ddlb_dist")->text(), block);
            if (places) click(years, "cbx_init");
            screenshot(years, "erasure");
            // Read before the deletion, since the labels are counted anew after it.
            for (const char* field : {"st_vil", "st_sch", "st_tch"})
                figures << years.control<Label>(field)->text();
            click(years, "cb_delete");
            // The window is still open here, so look can read the log or press Delete again. It
            // must use up its own answers, as the Yes below is meant for closing.
            if (look) look(years);
            answer(Answer::Yes);
            click(years, "cb_cancel");
        });
        openWindow("w_acyear_withreports");
        return figures.join(' ');
    }
    static QStringList log(Window& years) {
        QStringList lines;
        const auto* list = years.control<ListBox>("lb_msg");
        for (int line = 1; line <= list->totalItems(); line++) lines << list->text(line);
        return lines;
    }

    // everyRow() has one entry for each of tables(), in the same order, so the index of a
    // difference gives the table's name. An empty list means that no row was added, lost or
    // changed.
    static QStringList changedSince(const QStringList& rows) {
        QStringList changed;
        const QStringList now = everyRow();
        for (int i = 0; i < now.size(); i++)
            if (now[i] != rows[i]) changed << tables()[i].name;
        return changed;
    }

    QStringList m_withoutTheYear;
};

TEST_F(ErasureTest, TheYearOfABlockGoesWithThePlacesThatItAloneHas) {
    answer(Answer::Yes);
    answerOk();
    erase("03 - Chicholi", true, [](Window& years) {
        const QStringList lines = log(years);
        EXPECT_EQ(lines.filter("SubStr( SchCode, 1, 2 ) = '03' And Ac_Year = '2009-10' : Ok").size(),
                  std::ranges::count_if(tables(), &Table::hasSchoolYear));
        // One of the two lines without " : Ok" is the closing message checked next.
        EXPECT_EQ(lines.filter(" : Ok").size(), lines.size() - 2);
        EXPECT_TRUE(lines.contains("Data Successfully Deleted for Block '03 - Chicholi' for year '2009-10'"));
        EXPECT_EQ(lastBox(), "Delete Data: Deletion of data Complete.");
        EXPECT_EQ(years.control<Label>("st_sch")->text(), "0");
    });
    EXPECT_EQ(changedSince(m_withoutTheYear), QStringList());
    EXPECT_EQ(stored("select count(*) from VEMU2K_MASTER where SCHCODE like '03%'"), "1") << "committed";
}

TEST_F(ErasureTest, WithoutPlacesOnlySchoolYearsGo) {
    const QString villages = "select count(*) from VEMU2K_VILMASTER",
                  schools = "select count(*) from VEMU2K_SCHOOL",
                  years = "select AC_YEAR, count(*) from VEMU2K_MASTER group by AC_YEAR";
    const QString before = stored(villages) + stored(schools);
    answer(Answer::Yes);
    answerOk();
    const QString figures = erase("00 - All Blocks", false, [](Window& window) {
        EXPECT_FALSE(window.control("cbx_init")->isEnabled()) << "the places of a district stay";
    });
    EXPECT_EQ(figures, "4 5 4") << "with the closed school";
    EXPECT_EQ(stored(villages) + stored(schools), before);
    // A remaining row of 2009-10 would add a second year to this text.
    EXPECT_EQ(stored(years), "2008-09 4");
}

TEST_F(ErasureTest, AFailureOrAnOpenListKeepsEverything) {
    const QStringList before = everyRow();
    answer(Answer::No);
    erase("03 - Chicholi", true, [](Window& years) {
        choose(years, "lb_year", "2009-10");
        EXPECT_EQ(years.control<Label>("st_blk")->text(), "1") << "the figures are the block's";
    });
    EXPECT_EQ(changedSince(before), QStringList());

    // The trigger fires when cluster 030002 is to go. Whatever was deleted from other tables by
    // then must come back.
    run("create trigger refusal before delete on VEMU2K_CLUSTER begin select raise(abort, 'disk trouble'); "
        "end");
    answer(Answer::Yes);
    answerOk();
    erase("03 - Chicholi", true, [](Window& years) {
        EXPECT_EQ(lastBox(), "Delete Data: Nothing was deleted.\r\rdisk trouble");
        EXPECT_EQ(log(years).last(),
                  "Data not deleted for Block : 03 - Chicholi for year '2009-10'  Reason : disk trouble");
        const auto rename = [](const char* name) {
            run("update VEMU2K_BLOCK set BLKNAME = ? where BLKCD = '03'", {name});
            tran_orcl.commit();
        };
        rename("Other"); // another copy has given the code to a new block
        answer(Answer::Yes);
        answerOk();
        click(years, "cb_delete");
        EXPECT_TRUE(lastBox().contains("\"Chicholi\" is \"Other\" now")) << lastBox().toStdString();
        // The old name returns, or the comparison below would find the block's row changed.
        rename("Chicholi");
    });
    EXPECT_EQ(changedSince(before), QStringList());

    // Without the trigger, the open list alone can stop the next attempt.
    run("drop trigger refusal");
    openWindow(new StubbornList);
    answer(Answer::Yes);
    answer(Answer::No); // the list stays
    erase("03 - Chicholi", true);
    EXPECT_EQ(changedSince(before), QStringList());
    answer(Answer::Yes);
    clickCloseBox(openedWindow("StubbornList"));
}

TEST_F(ErasureTest, TheOlderWindowErasesAllYearsOfABlock) {
    const QStringList before = everyRow();
    openWindow(new StubbornList);
    inNextWindow([&](Window& years) {
        answerOk();
        years.trigger("ue_erasedata");
        EXPECT_EQ(changedSince(before), QStringList()) << "no block";

        // The blank at the end must not matter: the erasure still has to find everything under
        // "03".
        dynamic_cast<w_acyear_orig&>(years).iblkcd = "03 ";
        answer(Answer::No); // the list stays
        years.trigger("ue_erasedata");
        EXPECT_EQ(changedSince(before), QStringList());

        answer(Answer::Yes);
        answerOk();
        years.trigger("ue_erasedata");
        EXPECT_EQ(lastBox(), "Delete Data: Deletion of data Complete.");
        answer(Answer::Yes);
        answer(Answer::Yes);
        click(years, "cb_close");
    });
    openWindow("w_acyear_orig");
    EXPECT_EQ(gyear, "2009-10") << "the newest that has data";
    EXPECT_EQ(columnsWith("03"), QStringList("BLOCK.BLKCD"));
    // Three rows in each of the two years, all from other blocks.
    EXPECT_EQ(stored("select count(*) from VEMU2K_MASTER"), "6");
}

#include "erasure_test.moc"
