/*
 * Types counts of children into the window w_popul and checks with SQL that they arrive in the
 * right table, row and column. The fixture opens a district and adds habitations. A helper then
 * opens the window for one kind of count, runs the test's script in it and closes it, while
 * another helper walks down the lists to a place. Answers to boxes are queued before the step that
 * brings them up, and changes to the database are committed before the window opens.
 */
#include "current/globals.h"
#include "platform/ui/controls.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QApplication>
#include <QFileInfo>

/// Counts of children, in a district with two blocks, a village each, and habitations.
class PopulationTest : public WindowTest {
protected:
    // The code is split for the insert: "0100101" gives the village "01001" and the habitation
    // "01". Both habitations lie in the same village.
    PopulationTest() {
        openDistrict();
        for (const char* code : {"0100101", "0100102"})
            run("insert into VEMU2K_HABITATION (HABITCD, HABITNM, BVCD, HCD, INITYEAR) "
                "values (?1, 'Habitation', substr(?1, 1, 5), substr(?1, 6), '2008-09')",
                {code});
        tran_orcl.commit();
    }

    /// Opens the window for a kind of count, lets the script work in it, and closes it.
    static void count(int mode, const std::function<void(Window&, DataView&)>& script) {
        // The handler is queued first, because openWindow returns only after the window has been
        // closed. The script may close the window itself, and then the close box is left alone.
        inNextWindow([=](Window& window) {
            script(window, *window.control<DataView>("dw_popul"));
            if (!window.isClosed()) clickCloseBox(window);
        });
        openWindow("w_popul", mode);
    }
    /// Goes to a level and, through the lists, to the first place there is.
    static void goTo(Window& window, int level, bool byAge) {
        if (byAge) choose(window, "ddlb_group", "1 - Individual Age");
        // Levels count from 0 and the entries of the list from 1, so level 2 is the third entry.
        choose(window, "ddlb_level", window.control<DropDownList>("ddlb_level")->text(level + 1));
        // The order matters: a choice in one list decides what the next one offers. Lists that the
        // level doesn't need are disabled and skipped.
        for (const char* list : {"ddlb_blk", "ddlb_village", "ddlb_hab"})
            if (auto* places = window.control<DropDownList>(list); places->isEnabled())
                choose(window, list, places->text(1));
    }
};

/// The name of the column that belongs under these headings.
static QString columnBelow(QString headings) {
    // Gives the name when the words occur in the headings and nothing otherwise, so the pieces can
    // simply be joined.
    const auto take = [&](const char* words, const char* name) {
        return headings.contains(words) ? QString(name) : QString();
    };
    // For example, headings with ", SC", "6   -   1 0" and "Girls" at the end give "SC610G".
    // Counts by single age have no range in their headings, which leaves "SCG".
    const QString group = take(", General", "GEN") + take(", SC", "SC") + take(", ST", "ST") +
                          take(", OBC", "OBC") + take(", Minority", "MIN") + take(", Total", "TOT") +
                          take("Variable 1", "V1") + take("Variable 2", "V2") + take("Variable 3", "V3");
    return group + take("6   -   1 0", "610") + take("11   -   1 3", "1113") +
           (headings.endsWith("Girls") ? "G" : "B");
}

TEST_F(PopulationTest, EveryCountStandsWhereItsHeadingsSay) {
    for (const bool byAge : {false, true})
        for (const int mode : {1, 2, 3})
            for (const int level : {0, 1, 2, 3}) {
                // Counts by age share one table for all three kinds, so the kind has to be part of
                // the condition when the row is read back.
                const QString table = byAge       ? "VEMU2K_POPDROPBYAGE"
                                      : mode == 1 ? "VEMU2K_POPULATION"
                                      : mode == 2 ? "VEMU2K_DROPOUT"
                                                  : "VEMU2K_NVRENROLLED";
                const std::string what = (table + ' ' + QString::number(level)).toStdString();
                count(mode, [&](Window& window, DataView& grid) {
                    goTo(window, level, byAge);
                    ASSERT_GT(grid.rowCount(), 0) << what;
                    if (mode == 1)
                        screenshot(window, QString("popul-%1%2").arg(byAge ? "age" : "").arg(level));
                    grid.setCurrentRow(1);
                    const QString place = grid.text(1, grid.definition().keys[0]);
                    if (byAge && level == 3) {
                        EXPECT_EQ(grid.text(1, "vemu2k_village_vilname"),
                                  stored("select VILNAME from VEMU2K_VILLAGE where VILCODE = '" +
                                         place.left(5) + "'"));
                    }
                    QMap<QString, QString> expected;
                    int typed = 900;
                    for (const Column& column : grid.definition().columns) {
                        // Columns outside the tab order can't be typed into, and are left out.
                        if (grid.tabOrder(column.name) < 1) continue;
                        grid.setCurrentColumn(column.name);
                        type(window, QString::number(typed));
                        // The leading ", " lets the first heading match too, since most of the
                        // words are looked up with the comma before them.
                        expected[columnBelow(", " + grid.caption(column.name))] = QString::number(typed);
                        // The counts fall from 900, so no two columns get the same number and a
                        // swapped pair would show. By age they fall by 7, but by 1 after a column
                        // of OBC. After OBCG they start again at 90, then 83 and so on, which
                        // keeps them below the castes.
                        typed -= byAge && !column.name.startsWith("OBC")
                                     ? 7
                                     : 1; // minority and variables must stay below the castes
                        if (byAge && column.name == "OBCG") typed = 90;
                    }
                    // The map is keyed by the name made from the headings, so two columns with the
                    // same headings would make it too small.
                    EXPECT_EQ(expected.size(), byAge ? 16 : 24) << what;
                    int girls = 0;
                    for (const char* caste : {"GEN", "SC", "ST", "OBC"})
                        girls += expected[QString(caste) + (byAge ? "G" : "1113G")].toInt();
                    // The last cell of the first detail line must show the sum of the girls of the
                    // four castes, without minority and variables. With age ranges this is the sum
                    // for 11 to 13.
                    EXPECT_EQ(grid.definition().detail[0].lines[0].back().value(grid.row(1)), Value(girls))
                        << what;
                    click(window, "cb_go");
                    const QString row =
                        QString(" from %1 where BVHCODE = '%2' and CODEID = %3%4")
                            .arg(table, place)
                            .arg(level)
                            .arg(byAge ? " and AGEID = 4 and ENTITYID = " + QString::number(mode)
                                       : QString());
                    // QMap gives keys and values in the same sorted order, so each selected column
                    // meets its own number.
                    EXPECT_EQ(stored("select " + QStringList(expected.keys()).join(", ") + row),
                              QStringList(expected.values()).join(' '))
                        << what;
                });
            }
    // Three kinds of count at four levels make 12 rows in the shared table. The table of the first
    // kind alone has one row for each level, 4 in all.
    EXPECT_EQ(stored("select count(*) from VEMU2K_POPDROPBYAGE where GENB > 0"), "12");
    EXPECT_EQ(stored("select count(*) from VEMU2K_POPULATION where GEN610B > 0"), "4");
}

TEST_F(PopulationTest, TypedCountsAreAskedAboutBeforeTheyGo) {
    run("alter table VEMU2K_DROPOUT drop column MIN1113G"); // older databases lack this column
    run("insert into VEMU2K_VARSETTINGS (VAR_ID, AC_YEAR, VAR_TYPE, VAR_LEN, VAR_LBL) "
        "values ('ENROL2', '2009-10', 1, 3, 'Nomads')");
    tran_orcl.commit();
    count(2, [](Window& window, DataView& grid) {
        EXPECT_EQ(window.windowTitle(), "Dropout Students Information");
        EXPECT_EQ(window.control<DropDownList>("ddlb_enterwhat")->text(), "2 - Dropout Data");
        grid.setCurrentRow(1);
        // The box comes up when Tab leaves the cell, so the answer is queued before the typing.
        answerOk();
        type(window, "-1");
        press(window, "Tab");
        EXPECT_EQ(lastBox(), "Invalid Value: Value -1 not allowed here. Valid Value is >= 0");
        press(window, "Delete");
        type(window, "12");
        // Choosing another level with a typed count brings up the question; Yes stores the 12 for
        // the first block.
        answer(Answer::Yes);
        choose(window, "ddlb_level", "2 - Village");
        EXPECT_EQ(stored("select GEN610B from VEMU2K_DROPOUT where BVHCODE = '01'"), "12");
        // At the level of villages there is nothing to show until a block has been chosen.
        EXPECT_EQ(grid.rowCount(), 0);

        choose(window, "ddlb_blk", window.control<DropDownList>("ddlb_blk")->text(1));
        // From here each update of this table fails, so the next attempt to store must end with an
        // error.
        run("create trigger refusal before update on VEMU2K_DROPOUT begin select raise(abort, 'disk "
            "trouble'); end");
        type(window, "5");
        // Three answers are needed: Yes to the question, then two boxes to confirm.
        answer(Answer::Yes);
        answerOk();
        answerOk();
        choose(window, "ddlb_enterwhat", "3 - Never Enrolled Data");
        EXPECT_EQ(lastBox(), "Error in updation: Error in data updation");
        // After the failure the list has to show the old kind again, since the grid still holds
        // the typed count of that kind.
        EXPECT_EQ(window.control<DropDownList>("ddlb_enterwhat")->text(), "2 - Dropout Data");
        EXPECT_TRUE(grid.hasChanges());
        run("drop trigger refusal");

        // With No the 5 is thrown away, and the window can move on to the counts by age.
        answer(Answer::No);
        choose(window, "ddlb_group", "1 - Individual Age");
        choose(window, "ddlb_level", "2 - Village");
        EXPECT_EQ(stored("select count(*) from VEMU2K_DROPOUT where GEN610B = 5"), "0");
        choose(window, "ddlb_blk", window.control<DropDownList>("ddlb_blk")->text(1));
        choose(window, "ddlb_village", window.control<DropDownList>("ddlb_village")->text(1));
        EXPECT_EQ(grid.rowCount(), 15);
        // The label comes from the setting ENROL2 that was inserted above.
        EXPECT_EQ(grid.caption("V2B"), "Nomads, Boys");
        for (const char* key : {"Tab", "Return"}) {
            press(window, "Alt+V");
            press(window, key);
            EXPECT_TRUE(grid.isAncestorOf(QApplication::focusWidget())) << key;
        }
        grid.setCurrentRow(1);
        // No count of a caste was typed into this row, so a minority of 3 is already too many.
        grid.setCurrentColumn("MINB");
        answerOk();
        type(window, "3");
        press(window, "Tab");
        EXPECT_TRUE(lastBox().contains("can't be more than")) << lastBox().toStdString();
        press(window, "Escape");

        // Another block empties the list of villages.
        choose(window, "ddlb_blk", window.control<DropDownList>("ddlb_blk")->text(3));
        EXPECT_EQ(window.control<DropDownList>("ddlb_village")->totalItems(), 0);
    });
}

TEST_F(PopulationTest, TabLeadsToTheCommandsBeforeTheListsThatSayWhatIsCounted) {
    count(1, [](Window& window, DataView& grid) {
        // The last cell of the grid is the starting point, so the first Tab leaves the grid.
        grid.setCurrentRow(grid.rowCount());
        grid.setCurrentColumn("TOT1113G");
        QStringList way;
        for (int i = 0; i < 5; i++) {
            press(window, "Tab");
            way << QApplication::focusWidget()->objectName();
        }
        EXPECT_EQ(way.join(' '), "rb_split cb_go ddlb_enterwhat ddlb_group ddlb_level");
    });
}

TEST_F(PopulationTest, TheExportHasHeadingsAndWholeCodes) {
    count(1, [](Window& window, DataView&) {
        click(window, "rb_export");
        answerOk();
        click(window, "cb_go");
        EXPECT_TRUE(lastBox().startsWith("Export to Excel: Data successfully exported to file "))
            << lastBox().toStdString();
        // Takes the text between the first two quotation marks of the message, which is the path
        // of the file.
        const QString file = lastBox().section('"', 1, 1);
        EXPECT_TRUE(file.endsWith("/Population_2009-10_Block.xlsx"));
        EXPECT_GT(QFileInfo(file).size(), 1000);

        testAnswers().printTo = file + ".pdf";
        click(window, "rb_print");
        // Both answers belong to the click on cb_go below: first the dialog, then a question.
        answerOk(); // the dialog for printer and page
        answer(Answer::Yes);
        click(window, "cb_go");
        EXPECT_GT(QFileInfo(testAnswers().printTo).size(), 1000);
    });
}

TEST_F(PopulationTest, TheDistrictHasItsCodeOfTheNationalList) {
    // This is the district whose name comes last, the same one that max(DIST_NAME) gives below.
    const QString code = stored("select DIST_CODE from VEMU2K_DISTLIST order by DIST_NAME desc limit 1");
    // The district's counts keep their row when the district is renamed later.
    for (const char* name : {"(select lower(max(DIST_NAME)) from VEMU2K_DISTLIST)", "'Renamed'"}) {
        // The first round writes the name in small letters, and the code must be found all the
        // same. The second sets another name, and the counts must keep the code and the single row
        // they had.
        run(QString("update VEMU2K_DISTRICT set DISTNAME = ") + name);
        tran_orcl.commit();
        count(1, [&](Window& window, DataView& grid) {
            choose(window, "ddlb_level", "0 - District");
            EXPECT_EQ(grid.text(1, "bvhcode"), code);
            EXPECT_EQ(grid.rowCount(), 1) << name;
        });
    }
}

TEST_F(PopulationTest, CountsOfPlacesThatTheRegisterLacksStayAway) {
    // A restored dump and an older database can hold them.
    run("insert into VEMU2K_POPULATION (BVHCODE, AC_YEAR, CODEID, GEN610B) values "
        "('99', '2009-10', 1, 5), ('01999', '2009-10', 2, 5), ('0100199', '2009-10', 3, 5)");
    // Each of the three rows names a place that isn't registered: a block, a village in block 01,
    // and a habitation in a village that does exist. A grid filled from the counts alone would
    // show their 5.
    tran_orcl.commit();
    count(1, [](Window& window, DataView& grid) {
        for (const int level : {1, 2, 3}) {
            goTo(window, level, false);
            ASSERT_GT(grid.rowCount(), 0) << level;
            for (int row = 1; row <= grid.rowCount(); row++)
                EXPECT_EQ(grid.text(row, "GEN610B"), "0") << level;
        }
    });
}

TEST_F(PopulationTest, FinanceWaitsForAKindOfCount) {
    count(4, [](Window& window, DataView& grid) {
        // Opened this way, the window has no grid and no choice of level until a kind of count is
        // chosen.
        EXPECT_EQ(grid.definitionName(), "");
        EXPECT_EQ(window.windowTitle(), "Finance Details");
        EXPECT_FALSE(window.control<DropDownList>("ddlb_level")->isEnabled());
        choose(window, "ddlb_enterwhat", "3 - Never Enrolled Data");
        EXPECT_EQ(grid.rowCount(), 3);
        grid.setCurrentRow(1);
        type(window, "7");
        // The question comes from the close box in the next line, because the 7 hasn't been stored
        // yet.
        answer(Answer::Yes);
        clickCloseBox(window);
    });
    // The count must have gone to the table of the kind chosen in the list, and to no other row of
    // it.
    EXPECT_EQ(stored("select BVHCODE, GEN610B from VEMU2K_NVRENROLLED where GEN610B > 0"), "01 7");
}
