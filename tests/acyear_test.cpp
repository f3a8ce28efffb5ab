#include "current/globals.h"
#include "platform/system/clock.h"
#include "platform/ui/controls.h"
#include "platform/ui/menu.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

namespace {

/// Stands in for the main frame.
class FrameWithMenu : public Window {
    Q_OBJECT
public:
    FrameWithMenu() : Window(Frame) {
        setMenu("m_vemu2");
        add<Label>("st_mess");
    }
};

/// A window with entries of the year in use.
class EntryWindow : public Window {
    Q_OBJECT
public:
    EntryWindow() : Window(Frame) {}
    static inline QStringList asked; ///< the year in use at each close question

private slots:
    bool closequery() {
        asked << gyear;
        return ask("Entries", "Close?") == Answer::Yes;
    }
};

class OpenedWindow : public Window {
    Q_OBJECT
public:
    OpenedWindow() : Window(Modeless) {}
};

} // namespace

class AcademicYearTest : public WindowTest {
protected:
    AcademicYearTest() {
        const WindowEntry<FrameWithMenu> standIn("w_main");
        openCensus();
        gyear.clear();
        openWindow("w_main");
        m_frame = &openedWindow("w_main");
    }
    ~AcademicYearTest() override { tran_orcl.disconnect(); }

    void confirm(const QString& listedYear) {
        answer(Answer::Yes);
        inNextWindow([=](Window& years) {
            choose(years, "lb_year", listedYear);
            click(years, "cb_close");
        });
        openWindow("w_acyear");
        EXPECT_EQ(gyear, listedYear);
    }
    QStringList disabled(const QStringList& items) {
        QStringList found;
        for (const QString& item : items)
            if (!m_frame->menu()->isEnabled(item)) found << item;
        return found;
    }

    const QStringList locationItems = {"m_statedistrict", "m_block",      "m_village",  "m_school",
                                       "m_cluster",       "m_habitation", "m_panchayat"};
    const QStringList entryItems = {"m_schooldata", "m_populationdata", "m_datainconsistency",
                                    "m_data.m_supplementaryvariables"};
    Window* m_frame;
};

TEST_F(AcademicYearTest, MenuFollowsTheYear) {
    const WindowEntry<OpenedWindow> locations("w_initial"), schools("w_schselection");
    for (const char* year : {"2007-08", "2008-09", "2009-10"}) addSchoolYear("0101001", "School", year);

    confirm("2008-09");
    EXPECT_EQ(disabled(locationItems), locationItems);
    EXPECT_EQ(disabled(entryItems), entryItems); // the register has no school yet
    press(*m_frame, "Alt+S");
    EXPECT_FALSE(findWindow("w_schselection"));
    press(*m_frame, "Ctrl+V");
    EXPECT_EQ(openedWindow("w_initial").parameter(), 3);

    addSchool("0101001", "School", "2008-09");
    confirm("2009-10");
    EXPECT_EQ(disabled(locationItems + entryItems), QStringList());
    press(*m_frame, "Alt+S");
    EXPECT_TRUE(findWindow("w_schselection"));
    confirm("2007-08");
    EXPECT_EQ(disabled(entryItems), entryItems); // in 2007-08 the register had no school yet

    int variables = 0;
    tran_orcl.selectInto("select count(*) from vemu2k_suppvar where ac_year = '2007-08'", {}, variables);
    EXPECT_EQ(variables, 128);
}

TEST_F(AcademicYearTest, OnlyARealYearIsTaken) {
    setClock(QDateTime({2026, 9, 30}, {12, 0}));
    const auto offered = [](Window& years) { return years.control<Label>("st_year")->text(); };
    const auto refuse = [&](Window& years, const QString& year) {
        answer(Answer::Yes);
        answerOk();
        press(years, "Return");
        EXPECT_TRUE(boxes().contains("Academic Year Selection: Are you sure to select '" + year +
                                     "' as Academic year."));
        EXPECT_EQ(lastBox(), "Academic Year selection: Invalid Academic Year.");
        EXPECT_FALSE(years.isClosed());
        EXPECT_EQ(gyear, "");
    };
    inNextWindow([&](Window& years) {
        EXPECT_EQ(offered(years), "2025-26"); // the proposed year: no other has data yet
        type(years, "2012");                  // replaces it
        EXPECT_EQ(years.control<MaskedEdit>("em_yr")->text(), "2012");
        click(years, "em_yr");
        type(years, "2013");
        EXPECT_EQ(years.control<MaskedEdit>("em_yr")->text(), "2013");
        fill(years, "em_yr", "20");
        refuse(years, "20-21");
        answerOk(); // leaving the field shows the warning, too
        click(years, "cbx_1");
        click(years, "cbx_1");
        fill(years, "em_yr", "1999");
        answer(Answer::No);
        press(years, "Return");
        EXPECT_EQ(gyear, "");
        answer(Answer::Yes);
        press(years, "Return");
    });
    openWindow("w_acyear");
    EXPECT_EQ(gyear, "1999-00");
}

TEST_F(AcademicYearTest, TheProposedYearTurnsInOctober) {
    const std::pair<QDate, const char*> proposals[] = {
        {{2026, 9, 30}, "2025"}, {{2026, 10, 1}, "2026"}, {{2027, 1, 1}, "2026"}};
    addSchoolYear("0101001", "School", "2009-10");
    for (const auto& [day, proposed] : proposals) {
        setClock(day.startOfDay());
        answer(Answer::Yes);
        inNextWindow([&](Window& years) {
            EXPECT_EQ(years.control<MaskedEdit>("em_yr")->text(), proposed);
            EXPECT_EQ(years.control<Label>("st_year")->text(), "2009-10");
            years.control<MaskedEdit>("em_yr")->stepUp();
            EXPECT_EQ(years.control<MaskedEdit>("em_yr")->text().toInt(), QString(proposed).toInt() + 1);
            clickCloseBox(years);
        });
        openWindow("w_acyear");
    }
}

TEST_F(AcademicYearTest, OtherWindowsCloseInTheOldYearOrKeepIt) {
    for (const char* year : {"2008-09", "2009-10"}) addSchoolYear("0101001", "School", year);
    confirm("2009-10");
    openWindow(new OpenedWindow); // which shows no data of a year
    openWindow(new EntryWindow);
    openWindow(new EntryWindow);
    confirm("2009-10"); // choosing the same year again closes no window

    EntryWindow::asked.clear();
    answer(Answer::Yes);
    answer(Answer::Yes);
    answer(Answer::No); // the second window refuses to close
    inNextWindow([&](Window& years) {
        choose(years, "lb_year", "2008-09");
        click(years, "cb_close");
        EXPECT_FALSE(years.isClosed());
        EXPECT_EQ(gyear, "2009-10");
        EXPECT_EQ(openWindows().size(), 4);

        answer(Answer::Yes);
        answer(Answer::Yes);
        click(years, "cb_close");
    });
    openWindow("w_acyear");
    EXPECT_EQ(gyear, "2008-09");
    EXPECT_EQ(openWindows(), QList<Window*>({m_frame, &openedWindow("OpenedWindow")}));
    EXPECT_EQ(EntryWindow::asked, QStringList({"2009-10", "2009-10", "2009-10"}));
}

TEST_F(AcademicYearTest, TheOlderWindowAlsoChoosesTheFormat) {
    setClock(QDateTime({2010, 10, 1}, {12, 0}));
    const auto status = [&] { return m_frame->control<Label>("st_mess")->text(); };
    inNextWindow([](Window& years) {
        EXPECT_EQ(years.control<Label>("st_year")->text(), "2009-10") << "the year before, in any month";
        screenshot(years, "year-older");
        answer(Answer::Yes);
        answer(Answer::No);
        press(years, "Return");
    });
    openWindow("w_acyear_orig");
    EXPECT_EQ(gyear, "2009-10");
    EXPECT_FALSE(newdcf);
    EXPECT_EQ(disabled({"m_entities", "m_dropoutinfo", "m_mapping"}),
              QStringList({"m_entities", "m_dropoutinfo"}));
    EXPECT_TRUE(status().endsWith(" : Using Old Data Capture Format"));
    EXPECT_EQ(m_frame->windowTitle(), "V E M U 2 0 0 1  -  S c h o o l   d a t a b a s e : 2009-10");

    openWindow(new EntryWindow); // its entries are of the older format
    inNextWindow([](Window& years) {
        for (const Answer reply : {Answer::Yes, Answer::Yes, Answer::Yes}) answer(reply);
        click(years, "cb_close");
    });
    openWindow("w_acyear_orig");
    EXPECT_FALSE(findWindow("EntryWindow"));
    EXPECT_TRUE(newdcf);
    EXPECT_TRUE(status().endsWith(" : Using New Data Capture Format"));
}

TEST_F(AcademicYearTest, TheWindowWithFiguresCountsAsTheReports) {
    openDistrict();
    run("update VEMU2K_MASTER set NUMBBOARD = 3, TOILETC = 2, BLDSTATUS = 1, CLGOOD = 4 where SCHCODE = "
        "'0100101'");
    run("update VEMU2K_ENROLMENT09 set C1_B = 20, C2_G = 5 where SCHCODE = '0100101' and AC_YEAR = '2009-10' "
        "and ITEMIDGROUP = 1 and CASTEID = 1");
    inNextWindow([](Window& years) {
        const auto figures = [&] {
            QStringList texts;
            for (const char* field :
                 {"st_blk", "st_vil", "st_sch", "st_tch", "st_enr", "st_schenr0", "st_schcls0", "st_schbld0",
                  "st_schtch0", "st_schbboard0", "st_schtoiletc0"})
                texts << years.control<Label>(field)->text();
            return texts.join(' ');
        };
        screenshot(years, "year-figures");
        EXPECT_EQ(years.control<Label>("st_year")->text(), "2009-10") << "not the new one";
        EXPECT_EQ(figures(), "2 2 2 2 25 1 1 1 0 1 1");
        for (const auto& [lack, field] : {std::pair{"CLGOOD = 0", "st_schcls0"},
                                          {"BLDSTATUS = 5", "st_schbld0"},
                                          {"NUMBBOARD = 0", "st_schbboard0"},
                                          {"TOILETC = 0", "st_schtoiletc0"}}) {
            run(QString("update VEMU2K_MASTER set %1 where AC_YEAR = '2009-10'").arg(lack));
            choose(years, "lb_year", "2009-10");
            EXPECT_EQ(years.control<Label>(field)->text(), "2") << lack;
        }
        choose(years, "lb_year", "2008-09");
        EXPECT_EQ(figures(), "2 2 2 2 0 2 1 1 0 1 1");
        answer(Answer::Yes);
        click(years, "cb_close");
    });
    openWindow("w_acyear_withreports");
    EXPECT_EQ(gyear, "2008-09");
}

#include "acyear_test.moc"
