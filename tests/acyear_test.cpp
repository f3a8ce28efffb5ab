#include "app/globals.h"
#include "platform/system/clock.h"
#include "platform/ui/controls.h"
#include "platform/ui/menu.h"
#include "tests/support/census.h"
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
    EXPECT_EQ(disabled(entryItems), entryItems); // no school in the register yet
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
    EXPECT_EQ(disabled(entryItems), entryItems); // the school came later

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
        EXPECT_EQ(offered(years), "2025-26"); // there is no other yet
        fill(years, "em_yr", "20");
        refuse(years, "20-21");
        answerOk(); // leaving the field warns as well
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
            clickCloseBox(years);
        });
        openWindow("w_acyear");
    }
}

TEST_F(AcademicYearTest, OtherWindowsCloseInTheOldYearOrKeepIt) {
    for (const char* year : {"2008-09", "2009-10"}) addSchoolYear("0101001", "School", year);
    confirm("2009-10");
    openWindow(new OpenedWindow); // of no year
    openWindow(new EntryWindow);
    openWindow(new EntryWindow);
    confirm("2009-10"); // the same year asks nothing of them

    EntryWindow::asked.clear();
    answer(Answer::Yes);
    answer(Answer::Yes);
    answer(Answer::No); // the second window stays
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

#include "acyear_test.moc"
