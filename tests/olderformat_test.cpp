/*
 * Works the entry form w_master in the layout of older years and in the present one, and compares
 * what it shows with what the tables then hold. The global gyear, newdcf and the rows of
 * VEMU2K_SETTINGS influence which sections and columns appear, so the tests set them before they
 * open a section. Figures are typed into a section, a step to its neighbour saves them, and opt_no
 * tells where the form stands. Some tests go round the window and ask for the order of sections or
 * for a definition directly.
 */
#include "current/globals.h"
#include "dcf/fillings.h"
#include "dcf/oldersections.h"
#include "dcf/totals.h"
#include "forms/olderforms.h"
#include "platform/data/shapes.h"
#include "platform/system/settings.h"
#include "platform/ui/menu.h"
#include "schema/catalogue.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QFile>
#include <QRegularExpression>

/// The entry form in the formats before 2009.
class OlderFormatTest : public WindowTest {
protected:
    OlderFormatTest() { openDistrict(); }
};

TEST_F(OlderFormatTest, ThirteenSectionsFromSchoolToSchool) {
    gyear = "2000-01";
    // Puts the first year before 2000-01, so that none of these units begins after the year being
    // entered.
    for (const char* table : {"BLOCK", "VILLAGE", "SCHOOL", "CLUSTER"})
        run(QString("update VEMU2K_") + table + " set INITYEAR = '1999-00'");
    for (const char* school : {"0100101", "0100102"}) addSchoolYear(school, "School", "2000-01");
    // Category 2 has the incentives of both stages, so the round below passes over neither section
    // 10 nor section 11.
    run("update VEMU2K_MASTER set SCHCAT = 2, LOWCLASS = 1, HIGHCLASS = 8, MEDINSTR1 = 4, SCHMGT = 3, RURURB "
        "= 1, CLCODE = '010001' where AC_YEAR = '2000-01'");
    // Section 4 types into VEMU2K_TEACHER, so the school needs a teacher to type at.
    run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) values "
        "('0100102', '2000-01', 1, "
        "'Anita Rao', 2, 1, 1)");
    tran_orcl.commit();
    w_master& form = openForm("");
    EXPECT_FALSE(form.control("cb_nextno")->isEnabled());
    for (const char* command : {"m_print", "m_printpreview", "m_tarvo"})
        EXPECT_FALSE(form.menu()->isEnabled(command)) << command << " has no section to work on";
    press(form, "Ctrl+N"); // no school is chosen yet, so nothing happens
    choose(form, "ddlb_blk", "01 - Amla");
    EXPECT_EQ(form.control<DropDownList>("ddlb_vil")->totalItems(), 2) << "of the whole district";
    screenshot(form, "older list");
    form.control("dw_schlst")->setFocus();
    // Goes to the second row: the figures below belong to 0100102.
    press(form, "Down");
    EXPECT_FALSE(form.menu()->isEnabled("m_print") || form.menu()->isEnabled("m_goto"));
    const auto* next = form.control<Button>("cb_nextno");
    EXPECT_EQ(next->text(), "&Enter data");
    click(form, "cb_nextno");
    EXPECT_EQ(next->text(), "N&ext");
    EXPECT_TRUE(form.menu()->isEnabled("m_print"));

    // Section 1 is the list of schools, so the entry at index i, counted from 0, belongs to
    // section i + 2: C8OG has index 4 and section 6.
    const struct {
        const char *column, *table, *caption;
    } typed[] = {{"DISTHQ", "MASTER", "Distance in Kms. a) From Block H.Q."},
                 {"NUMBBOARD", "MASTER", "Blackboards"},
                 {"TRNBRC", "TEACHER", "Train. BRC"},
                 {"PRVNEW_2G", "ENROLAGE2", "New last year, II, Girls"},
                 {"C8OG", "ENRCENTXAM", "OBC, VIII, Girls"},
                 {"C4B_9", "ENROLAGE", "9, IV, Boys"},
                 {"A5GABS", "ENROLAGE2", "Repeating after absence, V, Girls"},
                 {"C1BMED1", "DISABILITY", "04 - Hindi, I, Boys"},
                 {"TEXT_CB", "ENRCENTXAM", "Text books, SC, Boys"},
                 {"UPTEXT_TG", "INCENTIVES", "Text books, ST, Girls"},
                 {"ENROLSC7B", "ENRCENTXAM", "Enrolled, VII, SC, Boys"},
                 {"C3DEAFG", "DISABILITY", "Hearing impairment, III, Girls"}};
    // Twelve entries give 13.
    const int last = int(std::size(typed)) + 1;
    const auto fill = [&](int section, int value) {
        EXPECT_EQ(form.opt_no(), section);
        EXPECT_EQ(form.dw_master->caption(typed[section - 2].column), typed[section - 2].caption);
        enter(form, typed[section - 2].column, QString::number(value));
        screenshot(form, "older section " + QString::number(section));
    };
    const auto figure = [&](int section) {
        return stored(QString("select %1 from VEMU2K_%2 where SCHCODE = '0100102' and AC_YEAR = '2000-01'")
                          .arg(typed[section - 2].column, typed[section - 2].table));
    };
    for (int section = 2; section <= last; section++) {
        fill(section, section);
        // The step itself saves the section. From section 13 it leads back to the list.
        click(form, "cb_nextno");
        EXPECT_EQ(figure(section), QString::number(section));
    }
    EXPECT_EQ(form.opt_no(), 1);
    EXPECT_EQ(next->text(), "&Enter / View data");
    EXPECT_EQ(form.control<DataView>("dw_schlst")->currentRow(), 2);
    EXPECT_EQ(form.windowTitle(), "V E M U 2 0 0 9 - School selection - 0100102 (GPS Barsali Old)");
    press(form, "Up");
    EXPECT_EQ(form.windowTitle(), "V E M U 2 0 0 1 - School selection - 0100101 (GPS Barsali)");
    press(form, "Down");
    // Section 6 was given the value 6 for OBC girls of class VIII, and no other group was filled,
    // so the total is 6 as well.
    EXPECT_EQ(stored("select C8_TOTG from VEMU2K_ENRCENTXAM where C8OG > 0"), "6");
    // None of these was typed into the section; they equal what the school's record in
    // VEMU2K_MASTER was given above.
    EXPECT_EQ(stored("select SCHMGT, SCHCAT, RURURB, CLCODE from VEMU2K_INCENTIVES where UPTEXT_TG > 0"),
              "3 2 1 010001");

    // Figures that the present form has taken over can still be corrected here.
    for (const Filling* filling : fillingsFromOlder()) EXPECT_TRUE((*filling)());
    // Eleven clicks here and one more below lead from the list to section 13 with nothing typed.
    for (int section = 2; section < last; section++) click(form, "cb_nextno");
    click(form, "cb_nextno");
    for (int section = last; section >= 2; section--) {
        // Twenty more than in the first round, 33 instead of 13, so a figure left over from it
        // cannot pass.
        fill(section, 20 + section);
        click(form, "cb_priorno");
        EXPECT_EQ(figure(section), QString::number(20 + section));
    }
    EXPECT_EQ(form.opt_no(), 1);
    EXPECT_EQ(form.windowTitle(), "0100102 (GPS Barsali Old)");
    EXPECT_FALSE(form.control("cb_priorno")->isEnabled());

    click(form, "cb_nextno");
    enter(form, "YEARESTD", "1950");
    click(form, "cb_priorno");
    // The list must show the year typed in section 2, not the one it had read before.
    EXPECT_EQ(form.control<DataView>("dw_schlst")->text(2, "vemu2k_master_yearestd"), "1950");
}

TEST_F(OlderFormatTest, IncentivesOfAStageThatTheSchoolLacksArePassedOver) {
    // Section 10 asks for the incentives of the primary classes, section 11 for those of the upper
    // primary ones. Category 1 goes from 10 to 12 and back, category 4 from 9 to 11, category 5
    // from 11 to 9, and category 2 takes both.
    for (const auto& [category, from, step, to] :
         {std::tuple{1, 10, 1, 12}, {1, 12, -1, 10}, {4, 9, 1, 11}, {5, 11, -1, 9}, {2, 10, 1, 11}})
        EXPECT_EQ(olderFormat.next(from, step, {.category = category})->number, to) << category;
}

TEST_F(OlderFormatTest, TheFormOfTodayWithoutASchool) {
    // In the register but without a record of the year, so the list of block 03 has to stay empty.
    addSchool("0300101", "New School", "2009-10");
    w_master& form = openForm("");
    EXPECT_FALSE(form.control("cb_next")->isEnabled() || form.control("cb_nextno")->isVisible());
    auto& schools = *form.control<DataView>("dw_schlst");
    type(form, "03"); // no school has data of the year there, and none are made
    press(form, "Tab");
    EXPECT_EQ(schools.rowCount(), 0);
    for (const auto& [places, place] :
         {std::pair{"ddlb_blk", "02 - Betul"}, {"ddlb_vil", "01001 - Barsali"}}) {
        choose(form, places, place);
        EXPECT_TRUE(schools.hasFocus());
        type(form, "5"); // typed too far: it belongs to no school
        press(form, "Tab");
        EXPECT_FALSE(schools.hasChanges()) << place;
    }
    EXPECT_EQ(schools.rowCount(), 2);
    fillCell(schools, 1, "vemu2k_master_yearestd", "1950");

    // The first click turns the list into a query, the second one runs it.
    form.trigger(form.control("cb_3"), "clicked");
    fillCell(schools, 1, "vemu2k_master_yearestd", "> 1949");
    click(form, "cb_next"); // the line of the query is no school to go on from
    EXPECT_EQ(form.opt_no(), 0);
    form.trigger(form.control("cb_3"), "clicked");
    // Of the two schools, the one just given 1950 is the one that answers to "> 1949".
    EXPECT_EQ(schools.rowCount(), 1);

    // Makes saving fail as a real fault of the database would, until the trigger is dropped.
    run("create trigger refuse before update of YEARESTD on VEMU2K_MASTER begin select raise(abort, 'The "
        "disk is full.'); end");
    fillCell(schools, 1, "vemu2k_master_yearestd", "1960");
    answerOk();
    click(form, "cb_next");
    EXPECT_TRUE(lastBox().startsWith("V E M U 2 0 0 1 - School Selection: Error in saving information"));
    EXPECT_EQ(form.opt_no(), 0);
    // Cancel keeps the window open with 1960 still in its cell, so the next click after the
    // trigger is gone can save it.
    answer(Answer::Cancel);
    clickCloseBox(form);
    EXPECT_TRUE(lastBox().startsWith("V E M U 2 0 0 9 - School data: "));
    run("drop trigger refuse");
    click(form, "cb_next");
    EXPECT_EQ(form.opt_no(), 1);
    EXPECT_EQ(form.dw_master->text(1, "YEARESTD"), "1960");
    EXPECT_FALSE(schools.isVisible());
    jump(form, 16);
    // The step beyond the last section closes the form, which from section 16 takes last() - 15
    // steps. The loop also stops as soon as the window is gone, because `form` must not be used
    // after that.
    for (int left = presentFormat.last() - 15; left > 0 && findWindow("w_master"); left--)
        press(form, "Ctrl+N");
    EXPECT_FALSE(findWindow("w_master"));
}

TEST_F(OlderFormatTest, CaptionsAndRowsFromElsewhere) {
    settings().write(settingsGroup, {{"FontName", "Lohit Devanagari"}});
    w_master& form = openForm("");
    click(form, "cb_regional"); // before a school is chosen there is no caption to translate
    choose(form, "ddlb_blk", "01 - Amla");
    press(form, "Ctrl+N");
    click(form, "cb_regional");
    Definition particulars = form.dw_master->definition();
    EXPECT_EQ(findCell(particulars, "schname_t")->font, "Lohit Devanagari");

    // Writes the text to a file and queues the answers in the order in which they are needed,
    // before the click that asks for them. The lambda returns nothing, as ASSERT_TRUE requires.
    const auto import = [&](const char* text) {
        QFile file(folder() + "/teachers.txt");
        ASSERT_TRUE(file.open(QFile::WriteOnly));
        file.write(text);
        file.close();
        answer(Answer::Yes);
        answerFile(file.fileName());
        answerOk();
        answerOk();
        form.trigger(form.control("cb_1"), "clicked");
    };
    jump(form, 5);
    answer(Answer::No);
    form.trigger(form.control("cb_1"), "clicked"); // after a No it asks for no file
    import("SLNO\tTCHNAME\n");
    // A heading with no rows below it counts as a failed import.
    EXPECT_TRUE(lastBox().startsWith("Import File into DataWindow: Error in importing "));
    import("SLNO\tTCHNAME\tSEX\tCASTE\tCATEGORY\n2\tAsha\t2\t1\t1\n3\tRavi\t1\t1\t1\n");
    EXPECT_EQ(lastBox(), "Import File into DataWindow: O.K.");
    answer(Answer::Yes);
    clickCloseBox(form);
    // The imported numbers 2 and 3 come after the teacher who was there already; she must not be
    // replaced.
    EXPECT_EQ(stored("select TCHNAME from VEMU2K_TEACHER where SCHCODE = '0100101' and AC_YEAR = '2009-10' "
                     "order by SLNO"),
              "Anita Rao Asha Ravi");
}

TEST_F(OlderFormatTest, PreviousShowsTheParticularsOnOnePage) {
    newdcf = false;
    w_master& form = openForm();
    press(form, "Ctrl+N");
    // A tab order of 0 keeps the cursor out of a column. On the way forward SCHNAME is closed
    // here; after cb_prior, section 2 lets both SCHNAME and LOWCLASS be edited.
    EXPECT_EQ(form.dw_master->tabOrder("SCHNAME"), 0);
    press(form, "Ctrl+N");
    form.trigger(form.control("cb_prior"), "clicked");
    EXPECT_EQ(form.opt_no(), 2);
    EXPECT_GT(form.dw_master->tabOrder("SCHNAME"), 0);
    EXPECT_GT(form.dw_master->tabOrder("LOWCLASS"), 0);
    form.trigger("ue_previous");
    EXPECT_EQ(form.opt_no(), 1);

    run("insert into VEMU2K_ENRCASTEMEDIUM (SCHCODE, AC_YEAR, MEDIUM, C1GB) values ('0100101', '2009-10', 4, "
        "6)");
    // The school now begins at class 10, yet it has a figure for class I, which the two rounds
    // below treat differently.
    setSchool("LOWCLASS = 10, HIGHCLASS = 12", "0100101");
    // With newdcf off, CURNEW_1B stays open and the 6 in C1GB does not reach C1_TOTB. With it on,
    // the column is closed and the total is 6.
    for (const auto& [isNew, sum] : {std::pair{false, "0"}, {true, "6"}}) {
        newdcf = isNew;
        // Comes after newdcf is set, so that the section is built under the new value.
        jump(form, 6);
        EXPECT_EQ(form.dw_master->tabOrder("CURNEW_1B") == 0, isNew);
        EXPECT_TRUE(sumUpSchool("0100101", "2009-10"));
        EXPECT_EQ(found("select C1_TOTB from VEMU2K_ENRCASTEMEDIUM"), sum);
    }
}

TEST_F(OlderFormatTest, IncentivesHaveTheOfficesNames) {
    run("update VEMU2K_SETTINGS set SETSUBID = 1, SETVALUE = 1 where SETID in (5, 15)");
    for (const auto& [id, year, label] : {std::tuple{"INCNT1", "2000-01", "Cycles"},
                                          {"INCNT1", "2008-09", "Shoes"},
                                          {"UINCNT1", "2008-09", "Hostel"}})
        run("insert into VEMU2K_VARSETTINGS (VAR_ID, AC_YEAR, VAR_TYPE, VAR_LEN, VAR_LBL) values (?, ?, 0, "
            "3, "
            "?)",
            {id, year, label});
    // The office's own incentive stands at the end of the list, so the first cell of the last line
    // shows its name, or the last of the fixed names when there is none.
    const auto lastLine = [](Definition (*form)(const School&), const char* year) {
        return form({.code = "0100101", .year = year}).detail[0].lines.back()[0].text;
    };
    EXPECT_EQ(lastLine(olderIncentives, "2000-01"), "Cycles");
    // In 2000-01 both stages had the same list.
    EXPECT_EQ(lastLine(olderUpperIncentives, "2000-01"), "Cycles");
    EXPECT_EQ(lastLine(olderIncentives, "2008-09"), "Shoes");
    EXPECT_EQ(lastLine(olderUpperIncentives, "2008-09"), "Hostel");
    // Setting 5 rules the primary list: at 0 the office's line goes, though its label is still
    // stored.
    run("update VEMU2K_SETTINGS set SETVALUE = 0 where SETID = 5");
    EXPECT_EQ(lastLine(olderIncentives, "2008-09"), "Mid-day meals");
}

TEST_F(OlderFormatTest, EveryCountOfTheWideTablesIsAskedOnce) {
    // Raised so that the optional columns appear too; one that did not would be left over in
    // `counts` at the end.
    run("update VEMU2K_SETTINGS set SETSUBID = case SETID when 4 then 3 else 5 end where SETID in (4, 5, "
        "15)");
    // Columns such as C1BMED1 belong to a medium by its position, so all four positions are
    // filled.
    run("update VEMU2K_MASTER set MEDINSTR1 = 4, MEDINSTR2 = 5, MEDINSTR3 = 19, MEDINSTR4 = 99");
    School school{.code = "0200101", .name = "GHSS Khedi", .year = "2008-09"};
    // Code, name and year are given here; readSchool has to supply the rest before the forms are
    // built from it.
    ASSERT_TRUE(readSchool(school));
    // The view of an open form is borrowed to show one definition after another, since the tab
    // orders are read from a view.
    DataView& shown = *openForm("0200101 - GHSS Khedi").dw_master;
    QMap<QString, QStringList> asked;
    int number = 0;
    for (const auto form :
         {olderParticulars, olderAdmissions, olderEnrolment, olderAges, olderRepeaters, olderMedia,
          olderIncentives, olderUpperIncentives, olderExamination, olderDisability}) {
        shown.setDefinition(form(school));
        EXPECT_EQ(shown.retrieve({school.code, school.year}), 1) << number;
        screenshot(*shown.window(), "older " + QString::number(++number));
        // A column counts as asked when the cursor can reach it, so figures that are merely shown
        // are left out.
        for (const Column& column : shown.definition().columns)
            if (shown.tabOrder(column.name) > 0) asked[shown.definition().table] << column.name;
    }
    for (const char* table : {"VEMU2K_ENRCENTXAM", "VEMU2K_ENROLAGE", "VEMU2K_ENROLAGE2", "VEMU2K_DISABILITY",
                              "VEMU2K_INCENTIVES"}) {
        QStringList counts = knownTable(table).holding(Holds::Count);
        // No form asks for sums. Nor does one ask for the primary classes' incentives in VEMU2K_INCENTIVES:
        // they are stored in VEMU2K_ENRCENTXAM.
        counts.removeIf([](const QString& count) {
            // C8_TOTG goes out as a sum. The pattern wants a P at the start and A, C, T or O after
            // the underscore, so UPTEXT_TG stays because of its U, and PRVNEW_2G because of its 2.
            return count.contains("_TOT") ||
                   QRegularExpression("^P[A-Z]+\\d?_[ACTO]").match(count).hasMatch();
        });
        // A set drops repeats, so a list longer than its set has a column that was asked twice.
        EXPECT_EQ(asked[table].size(), QSet(asked[table].begin(), asked[table].end()).size()) << table;
        // Columns asked for that are no counts are not in the list, and removing them changes
        // nothing.
        for (const QString& column : asked[table]) counts.removeOne(column);
        // Whatever is left is a count that none of the ten forms asks for.
        EXPECT_EQ(counts, QStringList()) << table;
    }
}
