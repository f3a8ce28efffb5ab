/*
 * Drives the school entry form as a clerk would, by keys, clicks and menus, and compares the form,
 * the message boxes and the stored rows. A test usually prepares rows by SQL, opens the form,
 * moves between its sections and then reads the database back. Answers to message boxes are queued
 * before the step that raises the box, so their number and order must match the boxes that appear.
 * Leaving a section normally stores it, which is why many checks of the database follow a key that
 * goes on.
 */
#include "current/globals.h"
#include "dcf/teacherrows.h"
#include "platform/db/database.h"
#include "platform/system/settings.h"
#include "platform/ui/menu.h"
#include "platform/ui/openlist.h"
#include "schema/catalogue.h"
#include "schema/deleterows.h"
#include "seed/f_populate_suppvar.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/everytable.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QFile>
#include <QKeyEvent>
#include <QLabel>
#include <QStatusBar>
#include <QTest>
#include <QWindow>

/// Schools 0100101 (classes 1 to 5), 0100102 (closed) and 0200101 (1 to 12) of the small district.
class EntryFormTest : public WindowTest {
protected:
    EntryFormTest() { openDistrict(); }

    // Reads the row of the school and year that most tests edit. Several columns come back in one
    // text with spaces between them, such as "7 9 4 0".
    static QString ofSchool(const char* columns) {
        return stored(QString("select ") + columns +
                      " from VEMU2K_MASTER where SCHCODE = '0100101' and AC_YEAR = '2009-10'");
    }
};

TEST_F(EntryFormTest, WhatIsTypedIsStoredWithEveryStep) {
    // Its code sorts before 0100101, so the Down key below has to reach the second row of the list
    // for the right school to open.
    addSchool("0100100", "Another", "2009-10");
    addSchoolYear("0100100", "Another", "2009-10");
    run("delete from VEMU2K_TEACHER");
    // Classes up to 8 suit category 2, which is typed below, so no box about the classes
    // interrupts the steps.
    run("update VEMU2K_MASTER set HIGHCLASS = 8");
    tran_orcl.commit();
    openWindow("w_schselection");
    Window& list = openedWindow("w_schselection");
    choose(list, "ddlb_blk", "01 - Amla");
    list.control<DataView>("dw_schlst")->setFocus();
    press(list, "Down");
    press(list, "Return");
    auto& form = dynamic_cast<w_master&>(openedWindow("w_master"));
    EXPECT_FALSE(list.isVisible());
    EXPECT_EQ(form.dw_master->currentColumn(), "SCHNAME");

    enter(form, "SCHCAT", "2");
    press(form, "Return");
    EXPECT_EQ(ofSchool("SCHCAT"), "2");
    // 3 teachers and 1 para teacher in position make 4 posts, hence the four placeholder rows
    // numbered 1 to 4 further down.
    enter(form, "TCHPOSN", "3");
    enter(form, "PARAPOSN", "1");
    form.trigger("ue_previous");
    EXPECT_EQ(teachers(), ""); // only going on to section 5 makes rows for them
    enter(form, "SCHMGT", "3");
    // The first Return leads from section 1 to section 2 again, the second leaves section 2
    // forwards, after which the teacher rows exist.
    press(form, "Return");
    press(form, "Return");
    // "distinct" gives a single line only if all new teacher rows carry the same category and
    // management, here the ones just typed in section 1.
    EXPECT_EQ(stored("select distinct SCHCAT, SCHMGT from VEMU2K_TEACHER"), "2 3");
    EXPECT_EQ(teachers(),
              "1:Type Tch Name Here 2:Type Tch Name Here 3:Type Tch Name Here 4:Type Tch Name Here");

    // Starts from 1 so that the 0 expected after the save proves that storing a section resets
    // CHKBIT.
    run("update VEMU2K_MASTER set CHKBIT = 1");
    tran_orcl.commit();
    enter(form, "CLSPUCCA", "7");
    enter(form, "CLSTENT", "2");
    enter(form, "ROOMSKUCCHA", "4");
    press(form, "Ctrl+N");
    EXPECT_EQ(form.opt_no(), 4);
    // CLROOMS is the sum of the classrooms, 7 + 2 = 9, and OTHROOM that of the other rooms, 4.
    // Neither was typed.
    EXPECT_EQ(ofSchool("CLSPUCCA, CLROOMS, OTHROOM, CHKBIT"), "7 9 4 0");

    form.close();
    settle();
    EXPECT_TRUE(list.isVisible());
    auto& schools = *list.control<DataView>("dw_schlst");
    // The list comes back on the school that was edited and already shows its new category.
    EXPECT_EQ(schools.text(schools.currentRow(), "schcode"), "0100101");
    EXPECT_EQ(schools.text(schools.currentRow(), "vemu2k_master_schcat"), "2");
}

TEST_F(EntryFormTest, StepsJumpsAndTitlesAgree) {
    // "0" switches a group of sections on and "1" switches it off, as the lists of skipped
    // sections below show.
    const QMap<QString, QString> all{
        {"TARVOEntry", "0"}, {"ClsByCond912", "0"}, {"SuppVarEntry", "0"}, {"AvgAttendance", "0"}};
    const QMap<QString, QString> withoutCondition{
        {"TARVOEntry", "0"}, {"ClsByCond912", "1"}, {"SuppVarEntry", "0"}, {"AvgAttendance", "0"}};
    const QMap<QString, QString> fewest{
        {"TARVOEntry", "1"}, {"ClsByCond912", "0"}, {"SuppVarEntry", "1"}, {"AvgAttendance", "1"}};
    const struct {
        int category;
        QMap<QString, QString> settings;
        // The sections that the form has to pass over with this category and these settings.
        QList<int> without;
    } cases[] = {
        {1, all, {12}},
        {2, all, {}},
        {4, all, {11}},
        {2, withoutCondition, {17}},
        {1, fewest, {12, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24}},
        {4, fewest, {11, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24}},
    };
    // The menu item of section n stands at position n - 1, without its "m_"; there are 24 of them.
    const QStringList items =
        QString("a aschoolparticularsi bbuildingequipmentdetails b1middaymealdata cteachersdata "
                "newadmissionandtransfercases eenrolmentbycaste fenrolmentbyage "
                "genrolmentbbymediumofinstructi hrepeatersdata iincentivesprimaryclasses "
                "jincentivesupperprimary kexaminationdata lchildrenwithdisability "
                "supplementaryvariables averageattendance classroomsbyconditionq24a labdetails "
                "enrolmentbystream repeatersbystream examinationresult51a examinationresult51b "
                "teachersbysubject19a teachersbysubjectclassesxiandxi")
            .split(' ');
    for (const auto& [category, chosen, without] : cases) {
        settings().write(settingsGroup, chosen);
        // Gives classes that fit the category: 6 to 8 for category 4, 1 to 5 for category 1 and 1
        // to 8 for category 2.
        run("update VEMU2K_MASTER set SCHCAT = ?1, LOWCLASS = case ?1 when 4 then 6 else 1 end, "
            "HIGHCLASS = case ?1 when 1 then 5 else 8 end",
            {category});
        tran_orcl.commit();
        // Is filled in rising order, which the binary search below relies on.
        QList<int> asked;
        for (int section = 1; section <= presentFormat.last(); section++)
            if (!without.contains(section)) asked << section;

        const auto shows = [&](const w_master& form, int section) {
            EXPECT_EQ(form.opt_no(), section);
            EXPECT_TRUE(form.windowTitle().endsWith(QString(" : ") + findSection(section)->title));
        };
        // The menu of the further sections opens only then.
        const int last = chosen["TARVOEntry"] == "0" ? 24 : 16;
        for (int section = 1; section <= last; section++) {
            w_master& form = openForm(); // a form that is still open comes to the front
            EXPECT_EQ(form.menu()->isEnabled("m_tarvo"), last == 24);
            chooseMenu(form, "m_" + items[section - 1]);
            // A section that isn't asked leads to the next one that is: with category 1, choosing
            // 12 opens 13. If none follows, as for 15 with the fewest settings, the form closes.
            const auto to = std::ranges::lower_bound(asked, section);
            if (to == asked.end())
                EXPECT_FALSE(findWindow("w_master"));
            else
                shows(form, *to);
        }
        // The last menu choice may have closed the form already. Opening it anew makes it begin in
        // section 1, where the walk by Ctrl+N starts.
        if (findWindow("w_master")) findWindow("w_master")->close();
        settle();
        w_master& form = openForm();
        for (const int section : asked) {
            shows(form, section);
            if (section != asked.last()) press(form, "Ctrl+N");
        }
        for (qsizetype i = asked.size() - 1; i >= 0; i--) {
            shows(form, asked[i]);
            form.trigger("ue_previous");
        }
        // Going back from section 1 leaves the form there and open, whereas going on from the last
        // section closes it.
        shows(form, 1);
        jump(form, asked.last());
        press(form, "Ctrl+N");
        EXPECT_FALSE(findWindow("w_master"));
    }
}

TEST_F(EntryFormTest, AClassThatDoesNotFitTheCategoryIsRefused) {
    w_master& form = openForm();
    press(form, "Return");
    answerOk();
    // Category 1 allows 1 to 5 as the lowest class. The refused 6 stays visible as typed text,
    // while the row keeps its 1.
    enter(form, "LOWCLASS", "6");
    EXPECT_EQ(lastBox(), "Lowest class error: The lowest class should be between 1 and 5");
    EXPECT_EQ(form.dw_master->text(1, "LOWCLASS"), "1");
    EXPECT_EQ(form.dw_master->typedText(), "6");
    answerOk();
    // A refused text holds the form in its section: the same key goes on only after a valid 2 has
    // replaced the 6.
    press(form, "Ctrl+N");
    EXPECT_EQ(form.opt_no(), 2);
    type(form, "2");
    press(form, "Ctrl+N");
    EXPECT_EQ(form.opt_no(), 3);
    EXPECT_EQ(ofSchool("LOWCLASS"), "2");

    // Another category tells that both classes don't fit it, and replaces them.
    jump(form, 1);
    // One answer for each of the two boxes that the new category raises, for the lowest and for
    // the highest class.
    answerOk();
    answerOk();
    enter(form, "SCHCAT", "4");
    // Skips the two boxes that the refused 6 raised above, one when it was typed and one at
    // Ctrl+N.
    EXPECT_EQ(boxes().mid(2),
              QStringList({"Lowest class error: The lowest class should be >= 5\r\r"
                           "With this category the lowest class in \"School particulars (I)\" is 5.",
                           "Highest class error: The Highest class should be between 7 and 8\r\r"
                           "With this category the highest class in \"School particulars (I)\" is 8."}));
    press(form, "Ctrl+N");
    EXPECT_EQ(ofSchool("SCHCAT, LOWCLASS, HIGHCLASS"), "4 5 8");

    // A class that could be typed so stays as it is when the cursor comes to it.
    run("update VEMU2K_MASTER set SCHCAT = 1, LOWCLASS = 1, HIGHCLASS = 3");
    jump(form, 2);
    press(form, "Tab");
    EXPECT_EQ(form.dw_master->currentColumn(), "HIGHCLASS");
    EXPECT_EQ(form.dw_master->text(1, "HIGHCLASS"), "3");
    // With 0 stored, the same Tab does raise the box and puts in 5. The stored 3 lies outside 4 to
    // 5 as well, but was left alone.
    run("update VEMU2K_MASTER set HIGHCLASS = 0");
    jump(form, 2);
    answerOk();
    press(form, "Tab");
    EXPECT_EQ(lastBox(), "Highest class error: The Highest class should be between 4 and 5");
    EXPECT_EQ(form.dw_master->text(1, "HIGHCLASS"), "5");
}

TEST_F(EntryFormTest, ARefusedTextThatIsTakenBackChangesNothing) {
    setSchool("SCHCAT = 3, LOWCLASS = 2, HIGHCLASS = 10", "0100101");
    w_master& form = openForm();
    // Leaves the category typed with the cursor still in its field, while the classes 2 and 10
    // have already been replaced by 5 and 8. The callers then take the category back or confirm
    // it.
    const auto typeCategory4 = [&] {
        jump(form, 1);
        answerOk();
        answerOk();
        enter(form, "SCHCAT", "4");
        EXPECT_EQ(form.dw_master->text(1, "LOWCLASS") + form.dw_master->text(1, "HIGHCLASS"), "58");
    };
    const auto expectStored = [&](const char* classes) {
        press(form, "Return");
        EXPECT_EQ(ofSchool("SCHCAT, LOWCLASS, HIGHCLASS"), classes);
    };
    typeCategory4();
    // Escape has to restore three fields and not only the one with the cursor: the category and
    // both classes that it replaced.
    press(form, "Escape");
    expectStored("3 2 10");
    typeCategory4();
    type(form, "3"); // as it was
    expectStored("3 2 10");
    typeCategory4();
    // Only one box is due. Against the original classes 2 and 10, category 2 accepts the 2 and
    // turns the 10 into 8; against the replaced 5 and 8 the result would have been 5 and 8.
    answerOk();
    type(form, "2"); // is compared with the classes as they were
    press(form, "Tab");
    expectStored("2 2 8");

    // After the refused 6 a second text is typed. Escape gives back the 2 from before, while 3, 2
    // and 1 are taken as typed, including the 2 that equals the old value.
    for (const auto& [next, lowest] : {std::pair{"6", "2"}, {"3", "3"}, {"2", "2"}, {"1", "1"}}) {
        jump(form, 2);
        // Puts the starting value back, since the round before may have left another class in the
        // field.
        form.dw_master->setItem(1, "LOWCLASS", 2);
        answerOk();
        enter(form, "LOWCLASS", "6");
        type(form, next);
        press(form, next == QString("6") ? "Escape" : "Tab");
        EXPECT_EQ(form.dw_master->text(1, "LOWCLASS"), lowest) << next;
    }

    jump(form, 1);
    setSchool("SCHCAT = 3, LOWCLASS = 2, HIGHCLASS = 10", "0100101");
    typeCategory4();
    // Leaving the field without another text confirms category 4, so the replaced classes 5 and 8
    // stay and are stored with it.
    press(form, "Tab"); // the same once more is meant so
    enter(form, "PINCODE", "460001");
    expectStored("4 5 8");
}

TEST_F(EntryFormTest, ARefusedSaveKeepsEverythingOnEveryRoad) {
    setPosts(2, 0);
    w_master& form = openForm();
    jump(form, 5);
    // A valid change beside the invalid empty name: it must neither reach the database nor vanish
    // from the form when the save is refused.
    enter(form, "CASTE", "3");
    enter(form, "TCHNAME", "");
    const std::pair<const char*, std::function<void()>> roads[] = {
        {"Next", [&] { press(form, "Ctrl+N"); }},
        {"Previous", [&] { form.trigger("ue_previous"); }},
        {"jump", [&] { jump(form, 9); }},
        {"Enter", [&] { press(form, "Return"); }},
        {"filter", [&] { form.trigger("ue_filter"); }},
        {"Add", [&] { click(form, "cb_add"); }},
        {"Save",
         [&] {
             // The question whether to save comes before the error box, so Yes has to be put ahead
             // of the Ok that the loop has queued.
             testAnswers().boxes.push_front(int(Answer::Yes));
             press(form, "Ctrl+S");
         }},
        {"closing",
         [&] {
             testAnswers().boxes.push_front(int(Answer::Yes));
             clickCloseBox(form);
         }},
    };
    for (const auto& [road, take] : roads) {
        // Moves the cursor away from the name, so finding it in TCHNAME afterwards shows that the
        // refusal brought it there.
        form.dw_master->setCurrentColumn("SEX");
        answerOk();
        take();
        // The roads that lead forwards report the error under a different title, with the code -1,
        // than the others.
        const bool goesOn = QStringList{"Next", "jump", "Enter"}.contains(road);
        EXPECT_TRUE(lastBox().startsWith(goesOn ? "Error in saving data : -1: Teacher's name"
                                                : "Error in saving data: Teacher's name"))
            << road;
        EXPECT_EQ(form.opt_no(), 5) << road;
        EXPECT_EQ(form.dw_master->text(1, "CASTE"), "3") << road;
        EXPECT_EQ(form.dw_master->currentColumn(), "TCHNAME") << road;
        EXPECT_EQ(teachers(), "1:Anita Rao") << road;
        // One value for each of the two years, both still 1 although the form shows 3.
        EXPECT_EQ(stored("select CASTE from VEMU2K_TEACHER where SCHCODE = '0100101'"), "1 1") << road;
    }
    type(form, "Asha");
    press(form, "Ctrl+N");
    EXPECT_EQ(teachers(), "1:Asha");
}

TEST_F(EntryFormTest, ARefusalIsTitledByWhatCouldNotBeStored) {
    w_master& form = openForm();
    // The trigger always has the same name, so it must be dropped before the next one is created.
    const auto refuse = [](const char* change) {
        run(QString("create trigger refuse before update ") + change +
            " begin select raise(abort, 'The disk is full.'); end");
    };
    jump(form, 7);
    enter(form, "C1_B", "4", 2);
    // Fires only when CHKBIT is updated, so that it is the check bits, and not the numbers typed
    // above, that can't be stored.
    refuse("of CHKBIT on VEMU2K_MASTER");
    for (const auto& ask : std::initializer_list<std::function<void()>>{[&] { press(form, "Ctrl+S"); },
                                                                        [&] { clickCloseBox(form); }}) {
        // Yes answers the question whether to save, and the Ok after it the error box; the order
        // matters.
        answer(Answer::Yes);
        answerOk();
        ask();
        EXPECT_EQ(lastBox(), "Error in updating Check Bits Status: The disk is full.");
    }
    answerOk();
    press(form, "Ctrl+N");
    EXPECT_EQ(lastBox(), "Error in updating Check Bits Status: The disk is full.");
    run("drop trigger refuse");

    refuse("on VEMU2K_ENRMEDINSTR");
    answerOk();
    press(form, "Ctrl+N"); // the only medium gets the sums
    EXPECT_EQ(lastBox(), "Single Medium School: The disk is full.");
    EXPECT_EQ(form.opt_no(), 7);
    // With the view emptied, the jump reports the same failure but does arrive in section 9, while
    // Ctrl+N above stayed in 7.
    form.dw_master->reset();
    answerOk();
    jump(form, 9);
    EXPECT_EQ(lastBox(), "Single Medium School: The disk is full.");
    EXPECT_EQ(form.opt_no(), 9);
}

TEST_F(EntryFormTest, EveryColumnIsAskedInExactlyOneSection) {
    settings().write(settingsGroup, {{"EntryUpto", "3"}, {"MDMEntry", "0"}});
    // Raises the number of variables in all three groups to 10, so that their columns are asked
    // and can be counted.
    run("update VEMU2K_SETTINGS set SETSUBID = 10 where SETID in (1, 2, 3)");
    School school{.code = "0100101", .name = "GPS Barsali", .year = "2009-10"};
    ASSERT_TRUE(readSchool(school));
    QMap<QString, int> asked;
    for (int section = 1; section <= 5; section++) {
        // Field names may carry a table prefix: "vemu2k_master_schcat" is counted as SCHCAT, and a
        // name without the prefix is taken whole.
        const Definition form = findSection(section)->form(school);
        for (const Block& block : form.detail)
            for (const Line& line : block.lines)
                for (const Cell& cell : line)
                    if (cell.look == Look::Field)
                        asked[form.table + '.' + cell.column.section("master_", -1).toUpper()]++;
    }
    // Columns that no field of the first five sections may offer.
    const QMap<QString, QStringList> notAsked{
        {"VEMU2K_MASTER",
         {"SCHCODE", "AC_YEAR", "BLKCD", "VILCODE", "CLROOMS", "OTHROOM", "CHKBIT", "SCHSTATUS"}},
        {"VEMU2K_MDM", {"SCHCODE", "AC_YEAR"}},
        {"VEMU2K_TEACHER", {"SCHCODE", "AC_YEAR", "SLNO", "SCHMGT", "SCHCAT", "RURURB", "CLCODE", "CHKBIT"}},
    };
    // The expected number is 1 for an asked column and 0 for a listed one, so a column asked twice
    // fails too. take() removes what has been compared, which leaves only fields without a
    // catalogued column for the check at the end.
    for (const QString& table : notAsked.keys())
        for (const TableColumn& column : knownTable(table).columns)
            EXPECT_EQ(asked.take(table + '.' + column.name), !notAsked[table].contains(column.name))
                << column.name.toStdString();
    EXPECT_EQ(asked.keys(), QStringList());
}

TEST_F(EntryFormTest, FieldsStandBesideTheirQuestions) {
    settings().write(settingsGroup, {{"EntryUpto", "3"}});
    w_master& form = openForm();
    const struct {
        int section;
        const char *column, *caption, *next; ///< the field to which Tab goes on
    } cases[] = {
        {1, "DISTHQ", "Distance in Kms. a) From Block H.Q.", "DISTCRC"},
        {1, "WEBSITE", "Web site", ""}, // behind the last field none is chosen
        {2, "VISITSCRC", "c) No. of visits by CRC coordinators", "VISITSBRC"},
        {2, "CONTI_R", "a.School Development Grant (under SSA), Received", "CONTI_E"},
        {2, "TLM_R", "c.TLM Grant (Under SSA), Received", "TLM_E"},
        {2, "TCHPOSN", "a. Teaching Staff (excluding Para teachers etc.), In position", "PARASANCT_ELE"},
        // The posts of the further stages follow, as on paper.
        {2, "NTPOSN", "c. Non-teaching Staff, In position", "TCHSANCT_SEC"},
        {3, "CLMINOR", "Classrooms, minor repair, All kinds", "CLMAJOR_PPU"},
        {3, "OTMAJOR_KUC", "Other rooms, major repair, Kuccha", "OTMAJOR_TNT"},
        {5, "MATHUPTO", "Maths\nupto", "ENGUPTO"},
        {5, "TRNBRC", "Train.\nBRC", "TRNCRC"},
    };
    for (const auto& [section, column, caption, next] : cases) {
        if (form.opt_no() != section) jump(form, section);
        // simplified() turns line breaks into spaces, so "Maths\nupto" matches however the caption
        // is wrapped.
        EXPECT_EQ(form.dw_master->caption(column).simplified(), QString(caption).simplified());
        form.dw_master->setCurrentColumn(column);
        press(form, "Tab");
        EXPECT_EQ(form.dw_master->currentColumn(), next);
    }
    form.dw_master->setCurrentColumn("SEX");
    // The status bar has to explain the codes, because the cell has no room for their meaning.
    EXPECT_EQ(form.statusBar()->findChild<QLabel*>()->text(), "Sex:   1 Male,  2 Female,  9 No response");
    enter(form, "SEX", "female"); // the narrow cell shows codes alone
    EXPECT_EQ(form.dw_master->text(1, "SEX"), "2");
}

TEST_F(EntryFormTest, AClickOnAQuestionChoosesItsAnswer) {
    w_master& form = openForm();
    DataView& section = *form.dw_master;
    const struct {
        const char *question, *key, *answer;
        // How many pixels above the middle of the field the click lands; 26 reaches the heading
        // over the panchayat.
        int above = 0;
    } cases[] = {{"DISTHQ", "", "DISTHQ"},
                 {"DISTHQ", "Up", "EDUBLKCD"},
                 {"SCHCAT", "", "SCHCAT"},
                 // Beside the village, which can't be typed, stands a question of the other half.
                 {"RURURB", "Down", "PINCODE"},
                 {"VILCODE", "7", ""},
                 {"VILCODE", "Down", "PINCODE"},
                 // So does one beside the heading over the panchayat.
                 {"PNCHCD", "7", "", 26},
                 {"PNCHCD", "Down", "PNCHCD", 26}};
    for (const auto& [question, key, answer, above] : cases) {
        const QRect cell = section.cellRect(1, question);
        // 40 pixels left of the field lies its question, not the field itself.
        clickAt(section.viewport(), {cell.left() - 40, cell.center().y() - above});
        if (*key) press(form, key);
        // With an empty key the click alone is checked. After a click beside VILCODE no field is
        // chosen, so the 7 goes nowhere, while Down leads on to PINCODE.
        EXPECT_EQ(section.currentColumn(), answer) << question << ' ' << key;
        EXPECT_FALSE(OpenList::window());
    }
    // Beside the short pin code the clerk clicks over the long answer of the next question.
    const QPoint beside(section.cellRect(1, "CLCODE").right() - 5,
                        section.cellRect(1, "PINCODE").center().y());
    // The point has the height of the pin code, but lies as far right as the longer field CLCODE
    // reaches.
    clickAt(section.viewport(), beside);
    press(form, "Down");
    EXPECT_EQ(section.currentColumn(), "CLCODE");
    // Clicks and keys, the typed 7 among them, must not have altered an answer.
    EXPECT_FALSE(section.hasChanges());
}

TEST_F(EntryFormTest, VariablesStandUnderTheLabelsOfTheYear) {
    run("update VEMU2K_SETTINGS set SETSUBID = 10 where SETID = 2");
    // SETSUBID is the number of variables shown in a group: with 2, the cursor below can enter
    // GEN2 but not GEN3.
    run("update VEMU2K_SETTINGS set SETSUBID = 2 where SETID in (1, 3)");
    for (const auto& [id, label] : {std::pair{"EQP1", "Fans|lamps"},
                                    {"UDV2", "Bicycle|bus"},
                                    {"GEN1", "Play ground"},
                                    {"EQP9", " "},
                                    {"EQP99", "Globes"},
                                    {"EQP10", "Never"}})
        run("insert or replace into VEMU2K_VARSETTINGS (VAR_ID, AC_YEAR, VAR_LBL, VAR_TYPE, VAR_LEN, "
            "VAR_TBL) "
            "values (?, '2009-10', ?, 2, 30, 'VEMU2K_MASTER')",
            {id, label});
    tran_orcl.commit();
    w_master& form = openForm();
    jump(form, 3);
    EXPECT_EQ(form.dw_master->caption("EQP1"), "Fans|lamps");
    // A blank label is replaced by a general word, so that the field isn't left without a caption.
    EXPECT_EQ(form.dw_master->caption("EQP9"), "Variable");
    // The tenth equipment variable takes its label from the id EQP99; the one stored under EQP10
    // must not appear.
    EXPECT_EQ(form.dw_master->caption("EQP10"), "Globes");
    jump(form, 2);
    EXPECT_EQ(form.dw_master->caption("GEN1"), "Play ground");
    EXPECT_TRUE(form.dw_master->setCurrentColumn("GEN2"));
    EXPECT_FALSE(form.dw_master->setCurrentColumn("GEN3"));
    jump(form, 5);
    EXPECT_EQ(form.dw_master->caption("UDV2"), "Bicycle|bus");
}

TEST_F(EntryFormTest, AnotherCopyChangesTheSchoolMeanwhile) {
    setPosts(2, 0);
    w_master& form = openForm();
    jump(form, 5);
    // Takes the number 2, which the open form would give to its own next teacher.
    run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) "
        "values ('0100101', '2009-10', 2, 'Benu', 1, 1, 1)");
    tran_orcl.commit();
    EXPECT_TRUE(addTeachers(form, 1, 2)); // the form has waited for the other copy
    EXPECT_EQ(teachers(), "1:Anita Rao 2:Benu");
    answerOk();
    // Both posts are filled now, one of them by a row the form didn't make, so Add must not create
    // a third teacher.
    click(form, "cb_add"); // the other copy's teacher has taken the last post
    EXPECT_EQ(teachers(), "1:Anita Rao 2:Benu");

    // A deleted school stays deleted, whatever its open form is asked for.
    setPosts(4, 0);
    // The form must stand in a section before the school is deleted, so that each of the following
    // jumps meets missing rows.
    jump(form, 2);
    ASSERT_TRUE(deletePlace(Holds::School, "0100101") && tran_orcl.commit());
    // Each jump is refused and the form remains in section 2, the one it had already read.
    for (const int section : {1, 3, 5}) {
        answerOk();
        jump(form, section);
        EXPECT_TRUE(lastBox().contains("Somebody may have deleted them.")) << lastBox().toStdString();
        EXPECT_EQ(form.opt_no(), 2);
    }
    answerOk();
    // Returns false although the change itself reports success, because the school's rows are
    // gone.
    EXPECT_FALSE(form.change([] { return true; }));
    form.close();
    settle();
    answerOk();
    openForm(); // the school list may still show the school
    EXPECT_TRUE(lastBox().contains("0100101 was deleted"));
    // None of the attempts may have written rows for the deleted code.
    EXPECT_EQ(columnsWith("0100101"), QStringList());
}

TEST_F(EntryFormTest, AClosedSchoolIsOnlyShown) {
    settings().write(settingsGroup, {{"TARVOEntry", "0"}, {"ClsByCond912", "0"}});
    // Without these rows, and with 3 posts set below, passing through an open school would create
    // mid-day meal and teacher rows. Looking at a closed one must not.
    run("delete from VEMU2K_MDM");
    run("delete from VEMU2K_TEACHER");
    run("update VEMU2K_MASTER set TCHPOSN = 3");
    tran_orcl.commit();
    // Reads the bytes of the database and of its "-wal" file, because in that mode SQLite puts
    // changes into the log before they reach the main file. Any write shows up as a difference.
    const auto content = [] {
        QByteArray all;
        for (const char* part : {"", "-wal"}) {
            QFile file(databaseFile("census") + part);
            if (file.open(QFile::ReadOnly)) all += file.readAll();
        }
        return all;
    };
    const QByteArray before = content();
    w_master& form = openForm("0100102 - GPS Barsali Old");
    for (int section = 1; section <= presentFormat.last(); section++) {
        if (section == 12) continue; // only upper primary schools have section 12
        EXPECT_EQ(form.opt_no(), section);
        // Typing and saving are tried in each section shown; no answer is queued, since no
        // question is expected.
        type(form, "5");
        press(form, "Ctrl+S");
        if (section == 5) {
            EXPECT_FALSE(form.control("cb_add")->isEnabled());
            EXPECT_FALSE(form.control("cb_del")->isEnabled());
        }
        // Leaves section 2 forwards a second time, the step that makes teacher rows in a school
        // that is open.
        if (section == 3) form.trigger("ue_previous"), press(form, "Ctrl+N");
        press(form, "Ctrl+N");
    }
    EXPECT_FALSE(findWindow("w_master"));
    EXPECT_EQ(content(), before);
}

TEST_F(EntryFormTest, OnlyAnswersAreTaken) {
    run("update VEMU2K_MASTER set SCHMGT = 99");
    run("update VEMU2K_SCHMGT set VISIBLE_YN = 1 where SCHMGT_ID = 4");
    // A municipality 001 exists while no city does, so refusing 001 as CITY below shows that the
    // two lists aren't mixed up.
    run("insert into VEMU2K_MUNICIPALITY (MUNCD, MUNNAME, INITYEAR) values ('001', 'Amla', '2008-09')");
    tran_orcl.commit();
    w_master& form = openForm();
    // Escape takes the refused text back, so the next call starts from a clean form. The returned
    // text is the message without the title before the first ": ".
    const auto refused = [&](const char* column, const char* typed) {
        answerOk();
        enter(form, column, typed);
        press(form, "Escape");
        return lastBox().section(": ", 1);
    };
    EXPECT_EQ(refused("SCHCAT", "99"), "\"99\" is not in the list."); // only reports have the code 99
    EXPECT_EQ(refused("SCHCAT", "0"), "\"0\" is not in the list.");
    EXPECT_EQ(refused("CITY", "001"), "\"001\" is not in the list."); // no city has been codified
    EXPECT_EQ(refused("DISTHQ", "-3"), "Value -3 not allowed here.");
    EXPECT_EQ(refused("SCHNAME", "3"), "\"3\" has no letter: it can't be the name of a school.");
    EXPECT_EQ(form.dw_master->text(1, "SCHMGT"), "99"); // a code that is stored already stays
    enter(form, "SCHMGT", "4"); // hidden codes can still be typed: they stand on the paper
    press(form, "Return");
    EXPECT_EQ(ofSchool("SCHMGT, SCHCAT"), "4 1");

    enter(form, "SCHRESI", "2");
    // The type follows from the answer about the residential school: 2 fills in 5, and 9 fills in
    // 9.
    EXPECT_EQ(form.dw_master->text(1, "RESITYPE"), "5");
    enter(form, "SCHRESI", "9");
    EXPECT_EQ(form.dw_master->text(1, "RESITYPE"), "9");
    press(form, "Return");
    // Where something is counted, a text that is a number is refused, too.
    ASSERT_TRUE(f_populate_suppvar());
    run("update VEMU2K_SUPPVAR set VARLEN = 4");
    for (const auto& [section, column, typed] : {std::tuple{5, "TRNBRC", "-3"},
                                                 {5, "TCHCODE", "-5"},
                                                 {6, "CURNEW_1B", "-3"},
                                                 {15, "VARVALUE", "-3.5"}}) {
        jump(form, section);
        answerOk();
        enter(form, column, typed);
        EXPECT_EQ(lastBox(), QString("Invalid Value: Value %1 not allowed here.").arg(typed)) << column;
        // Without this the refused text would hold the form in its section, and the next jump
        // would fail.
        press(form, "Escape");
    }
}

TEST_F(EntryFormTest, AHeldEnterGoesOnOnce) {
    w_master& form = openForm();
    // A press without a release, followed by nine events marked as automatic repeats, is what a
    // key held down sends. Ten key events may move the form by one section only, from 1 to 2.
    QTest::sendKeyEvent(QTest::Press, form.windowHandle(), Qt::Key_Return, "\r", Qt::NoModifier);
    for (int i = 0; i < 9; i++) {
        QKeyEvent again(QEvent::KeyPress, Qt::Key_Return, Qt::NoModifier, "\r", true);
        QCoreApplication::sendEvent(form.windowHandle(), &again);
    }
    settle();
    EXPECT_EQ(form.opt_no(), 2);
    jump(form, 16);
    press(form, "Return"); // Enter doesn't leave the last sections: only the menu does
    EXPECT_TRUE(findWindow("w_master"));
}

TEST_F(EntryFormTest, OnlyYesSaves) {
    w_master& form = openForm();
    // Another window closes the school meanwhile: for this form that counts from its next opening on.
    run("update VEMU2K_MASTER set SCHSTATUS = 1, PINCODE = 460001");
    tran_orcl.commit();
    enter(form, "PINCODE", "460002");
    answer(Answer::No);
    press(form, "Ctrl+S");
    // Cancel has to keep the window open as well as the database unchanged; No above only declines
    // the save.
    answer(Answer::Cancel);
    clickCloseBox(form);
    EXPECT_EQ(ofSchool("PINCODE"), "460001");
    ASSERT_TRUE(findWindow("w_master"));
    // Return stores without asking, and does so although the school has been closed in the
    // meantime.
    press(form, "Return");
    EXPECT_EQ(ofSchool("PINCODE"), "460002");
    enter(form, "WORKDAYS", "210");
    answer(Answer::Yes);
    clickCloseBox(form);
    EXPECT_FALSE(findWindow("w_master"));
    EXPECT_EQ(ofSchool("WORKDAYS"), "210");
}

TEST_F(EntryFormTest, SavingSumsUpTheClassesOfTheYear) {
    // Has no condition on the school. The four parts of class 3 add up to 4 + 5 + 6 + 7 = 22,
    // while class 4 has a total without any parts set here.
    run("update VEMU2K_ENRCENTXAM set C3GB = 4, C3CB = 5, C3TB = 6, C3OB = 7, C4_TOTG = 30");
    tran_orcl.commit();
    w_master& form = openForm();
    answer(Answer::Yes);
    press(form, "Ctrl+S");
    EXPECT_EQ(lastBox(),
              "V E M U 2 0 0 9 - School data: Data has been modified. Do you want to save the data?");
    // Looks at a school other than the one in the form: saving sums up all schools of the year.
    // The 30 that was entered as a total must survive.
    EXPECT_EQ(stored("select C3_TOTB, C4_TOTG from VEMU2K_ENRCENTXAM where AC_YEAR = '2009-10' and SCHCODE = "
                     "'0200101'"),
              "22 30");
}

TEST_F(EntryFormTest, WhatCannotBeMadeIsTold) {
    setPosts(4, 0);
    w_master& form = openForm();
    jump(form, 2);
    // Lets the second teacher be inserted and stops at the third, so the failure comes in the
    // middle of the work.
    run("create trigger refuse before insert on VEMU2K_TEACHER when new.SLNO = 3 "
        "begin select raise(abort, 'The disk is full.'); end");
    answerOk();
    press(form, "Return");
    EXPECT_EQ(lastBox(), "Error in Inserting Tchr Data3: The disk is full.");
    // The form goes on in spite of the failure, but the teacher inserted before it is undone: only
    // the first remains.
    EXPECT_EQ(form.opt_no(), 3);
    EXPECT_EQ(teachers(), "1:Anita Rao");

    // With 0 posts and one teacher stored, the form warns and doesn't remove the surplus teacher
    // by itself.
    setPosts(0, 0);
    jump(form, 2);
    answerOk();
    press(form, "Return");
    EXPECT_TRUE(lastBox().contains(
        "Number of teachers shown here (0) is less than the individual teachers details (1)"));

    // An older database may lack columns of section 4.
    run("delete from VEMU2K_MDM");
    // Section 4 still has to make its row and show it when one of its columns is missing.
    run("alter table VEMU2K_MDM drop column MDMVAR5");
    press(form, "Return");
    EXPECT_EQ(form.dw_master->rowCount(), 1);
    EXPECT_EQ(stored("select count(*) from VEMU2K_MDM"), "1");
    run("drop table VEMU2K_ENROLAGE2"); // section 6 only reads this table
    answerOk();
    jump(form, 6);
    EXPECT_TRUE(lastBox().contains("VEMU2K_ENROLAGE2")) << lastBox().toStdString();
    run("drop table VEMU2K_REPEATERS");
    answerOk();
    jump(form, 10);
    EXPECT_TRUE(lastBox().contains("VEMU2K_REPEATERS")) << lastBox().toStdString();
}

TEST_F(EntryFormTest, ANewSectionBeginsWithoutPreviewAndFilter) {
    settings().write(settingsGroup,
                     {{"DwColorChange", "1"}, {"DwColorR", "10"}, {"DwColorG", "20"}, {"DwColorB", "30"}});
    w_master& form = openForm();
    // The new name must appear in the title of the next section, which shows that the title is
    // built after the save.
    enter(form, "SCHNAME", "GPS Barsali New");
    press(form, "Alt+V");
    EXPECT_TRUE(form.dw_master->isPreview() && form.menu()->isEnabled("m_zoom"));
    press(form, "Ctrl+N");
    EXPECT_FALSE(form.dw_master->isPreview() || form.menu()->isChecked("m_printpreview"));
    EXPECT_FALSE(form.menu()->isEnabled("m_zoom"));
    EXPECT_EQ(form.dw_master->definition().title,
              "School particulars (I) - 0100101 GPS Barsali New, 2009-10"); // stands on every printed page
    const QImage shown = form.dw_master->viewport()->grab().toImage();
    // The corner lies outside the questions, so its colour is the background chosen by the three
    // settings above.
    EXPECT_EQ(shown.pixelColor(shown.rect().bottomRight()), QColor(10, 20, 30));
}
