/*
 * Drives the entry form as a clerk would, with keys, clicks and typed figures, then compares what
 * the form shows with what the database holds. A typical test sets up the school, state or options
 * first, opens the form, jumps to a section, types, and leaves the section, because leaving is
 * what saves. Some tests change the tables with SQL while the form is open, to stand for another
 * copy of the program or an older database. The tests share the fixture's helpers, which open a
 * school, read a column's total and look for the colour of a wrong sum. Where a message box is
 * expected, its answer is arranged before the step that brings it up, and the text is read
 * afterwards.
 */
#include "current/globals.h"
#include "dcf/sectioncontrols.h"
#include "forms/askedvariables.h"
#include "forms/countform.h"
#include "print/formrun.h"
#include "seed/f_populate_suppvar.h"
#include "seed/supplementaryvariables.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/everytable.h"
#include "tests/support/meanwhile.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QRegularExpression>

/// Sections 6 to 24 of the entry form and the state's pages by medium.
class CountFormsTest : public WindowTest {
protected:
    // The district is opened before the body of each test runs, so a body can call tick, setSchool
    // or run at once, even before there is a form.
    CountFormsTest() { openDistrict(); }

    // The school opened here has the code 0200101, which the SQL in the tests below repeats.
    // Change both together.
    static w_master& openSecondary() { return openForm("0200101 - GHSS Khedi"); }

    /// The sum of a column, as the last line shows it.
    static Value sumOf(w_master& form, const QString& column) {
        // The cell is looked up in a local copy, which lives until the value is worked out. The
        // section on view must have a cell named after the column with "_total" added, since the
        // result is dereferenced at once.
        Definition definition = form.dw_master->definition();
        return findCell(definition, column + "_total")->value(form.dw_master->row(1));
    }
    // Looks for the colour itself, as the warning is nothing but paint. One pixel that matches
    // exactly is enough, in the plain shade or the one made by darker(120). Any other shade used
    // for wrong sums would have to be added here, or tests that expect false would pass without
    // reason.
    static bool showsWrongSum(w_master& form) {
        // Pending events come first, so that the picture is taken after the last entry has had its
        // effect.
        settle();
        const QImage image = form.dw_master->grab().toImage();
        for (int y = 0; y < image.height(); y++)
            for (int x = 0; x < image.width(); x++)
                if (const QRgb colour = image.pixel(x, y);
                    colour == wrongSum.rgb() || colour == wrongSum.darker(120).rgb())
                    return true;
        return false;
    }
};

// A school with classes 6 to 8 must offer those and no others, whichever key moves the cursor. The
// second half follows the cursor and the sum in section 7.
TEST_F(CountFormsTest, OnlyClassesThatTheSchoolTeachesAreTyped) {
    setSchool("SCHCAT = 4, LOWCLASS = 6, HIGHCLASS = 8");
    w_master& form = openSecondary();
    for (const int section : {6, 7, 8, 10, 14, 16})
        for (const char* key : {"Tab", "Right"}) {
            // Jumping again for each key puts the cursor back at the section's start, so the
            // second walk doesn't begin where the first one ended.
            jump(form, section);
            QSet<QString> classes;
            walk(form, key, [&] {
                // Only the digits of a column name are kept: "C6_B" gives "6", while a pre-primary
                // column such as "CPP_B" has none and gives an empty string.
                classes << QString(form.dw_master->currentColumn()).remove(QRegularExpression("\\D"));
            });
            // remove tells whether the empty string was there and takes it out in the same step,
            // so the next check can compare class numbers alone.
            const bool hasPrePrimary = classes.remove("");
            EXPECT_EQ(classes, QSet<QString>({"6", "7", "8"})) << section << key;
            // The arrow key stays in the first line. In section 7 that is the number of class sections, which
            // isn't asked for pre-primary.
            EXPECT_EQ(hasPrePrimary,
                      (section == 7 || section == 8 || section == 16) && (section != 7 || *key == 'T'))
                << section;
        }

    jump(form, 7);
    const Definition enrolment = form.dw_master->definition();
    const Cell& name = enrolment.detail[0].lines[0][0];
    // The visible member may be empty, which counts as shown, so it is tested before it is called.
    EXPECT_TRUE(!name.visible || name.visible(form.dw_master->row(1))) << "the line of the sections";
    press(form, "Down");
    EXPECT_EQ(form.dw_master->currentColumn(), "C6_B") << "the first cell has its column, too";
    // Starting from the girls' column shows that the cursor remembers it: Up lands on the shared
    // cell, which goes by C6_B, and Down returns to C6_G and not to C6_B.
    form.dw_master->setCurrentColumn("C6_G");
    press(form, "Up"); // boys and girls share one cell for the number of class sections
    EXPECT_EQ(form.dw_master->currentColumn(), "C6_B");
    press(form, "Down");
    EXPECT_EQ(form.dw_master->currentColumn(), "C6_G");
    enter(form, "C6_B", "2", 1); // sections
    enter(form, "C6_B", "5", 2); // general
    enter(form, "C6_B", "4", 3);
    enter(form, "C6_B", "3", 6); // minority
    // Only 5 and 4 are added. The 2 in row 1 counts class sections, not children, and the 3 in row
    // 6 are children already counted in the other lines.
    EXPECT_EQ(sumOf(form, "C6_B"), Value(9));
    answerOk();
    enter(form, "C7_B", "-3");
    EXPECT_EQ(lastBox(), "Invalid Value: Value -3 not allowed here.");
    // A refused figure stays in the cell as typed, so that it can be corrected.
    EXPECT_EQ(form.dw_master->typedText(), "-3");
}

// The highest class is 10, so Tab must reach the columns of IX and X and pass over those of XI and
// XII, although both sections have them.
TEST_F(CountFormsTest, AHighSchoolTypesNothingIntoXIAndXII) {
    tick({"TARVOEntry"});
    setSchool("SCHCAT = 3, LOWCLASS = 1, HIGHCLASS = 10");
    w_master& form = openSecondary();
    for (const int section : {19, 20}) {
        jump(form, section);
        QSet<QString> columns;
        walk(form, "Tab", [&] { columns << form.dw_master->currentColumn(); });
        EXPECT_EQ(columns, QSet<QString>({"C9_B", "C9_G", "C10_B", "C10_G"})) << section;
    }
}

TEST_F(CountFormsTest, AClickIntoALineOfSumsLeavesTheFigure) {
    tick({"TARVOEntry"});
    w_master& form = openSecondary();
    DataView& figures = *form.dw_master;
    for (const int section : {10, 19}) { // one sum below all lines, and one for each stream
        jump(form, section);
        // Ends at the last row that has the same STREAMID as row 1. The line of sums is drawn
        // directly below that row.
        int last = 1;
        while (last < figures.rowCount() && figures.text(last + 1, "STREAMID") == figures.text(1, "STREAMID"))
            last++;
        clickCell(figures, 1, "C9_B");
        type(form, "7");
        clickCell(figures, 1, "C9_B");
        const QRect above = figures.cellRect(last, "C9_B");
        // A line of sums has no row number to ask for, so the point is found by going down one
        // cell height from the middle of the last row above it.
        clickAt(figures.viewport(), above.center() + QPoint(0, above.height()));
        type(form, "4");
        EXPECT_TRUE(figures.acceptText());
        // The 4 typed after the click must go nowhere: neither "4" nor "74" may replace the 7. The
        // Tab that follows then goes on from C9_B, as the click didn't move the cursor.
        EXPECT_EQ(figures.text(1, "C9_B"), "7") << section;
        press(form, "Tab");
        EXPECT_EQ(figures.currentColumn(), "C9_G");
    }
}

TEST_F(CountFormsTest, PrePrimaryIsTypedOnlyWhereTheSchoolHasIt) {
    const struct {
        int section, row;
        const char *prePrimary, *first, *table;
    } cases[] = {{7, 2, "CPP_B", "C1_B", "VEMU2K_ENROLMENT09"},
                 {8, 1, "PPB", "C1B", "VEMU2K_ENRAGEBYCASTE"},
                 {16, 1, "CPP_B", "C1_B", "VEMU2K_ATTENDANCE09"}};
    // Every row gets a 7 in the pre-primary column, so that the smallest value tells later whether
    // any of them was cleared.
    for (const auto& [section, row, prePrimary, first, table] : cases)
        run(QString("update %1 set %2 = 7").arg(table, prePrimary));
    // Only the answer 1 means that there is a pre-primary section. It comes last, after two
    // answers under which the stored figures had to survive.
    for (const char* answer : {"2", "9", "1"}) {
        setSchool(QString("PPSECTION = ") + answer);
        w_master& form = openSecondary();
        for (const auto& [section, row, prePrimary, first, table] : cases) {
            SCOPED_TRACE(std::to_string(section) + ", answer " + answer);
            const bool isAsked = *answer == '1';
            jump(form, section);
            DataView& counts = *form.dw_master;
            EXPECT_EQ(counts.currentColumn(), isAsked && row == 1 ? prePrimary : first);
            counts.setCurrentRow(row);
            EXPECT_EQ(counts.setCurrentColumn(prePrimary), isAsked);
            enter(form, first, answer, row);
            jump(form, 6); // saves
            // The first number shows that the save took place, the second that it left the hidden
            // column alone. With the answer 2 the result is "2 7". The same cell is overwritten in
            // each pass, so the maximum is always the latest answer.
            EXPECT_EQ(stored(QString("select max(%1), min(%2) from %3").arg(first, prePrimary, table)),
                      QString(answer) + " 7")
                << "its figures stay";
        }
        // The form is closed before the next answer is set, so each pass opens a new one.
        form.close();
        settle();
    }
}

TEST_F(CountFormsTest, MediaAreThoseOfTheSchoolThatIsOpen) {
    setSchool("LOWCLASS = 11");
    w_master& upper = openSecondary();
    jump(upper, 9);
    EXPECT_FALSE(upper.dw_master->cellRect(1, "C11B").isEmpty())
        << "nothing is typed; its classes are in view";
    upper.close();
    settle();
    setSchool("LOWCLASS = 1, MEDINSTR1 = 19, MEDINSTR2 = null, MEDINSTR3 = 99");
    // Another school with other media is opened and closed first. If its media were kept anywhere,
    // they would turn up in the school opened next.
    openSecondary().close();
    settle();
    w_master& form = openForm();
    jump(form, 7);
    enter(form, "C1_B", "6", 2);
    enter(form, "C1_B", "4", 5);
    enter(form, "C1_B", "3", 6);
    jump(form, 9);
    EXPECT_EQ(
        stored(
            "select MEDINSTR || ':' || C1B from VEMU2K_ENRMEDINSTR where SCHCODE = '0100101' and AC_YEAR = "
            "'2009-10' order by MEDSEQ"),
        "4:10 98:0 98:0 98:0");
    EXPECT_EQ(form.dw_master->currentColumn(), "") << "it follows from section 7";
    jump(form, 7);
    enter(form, "C1_B", "7", 2);
    jump(form, 9);
    // The sum is worked out afresh at each visit: 7 + 4 = 11.
    EXPECT_EQ(form.dw_master->text(1, "C1B"), "11");
    jump(form, 7); // the form was another school's
    // A sum that falls to zero has to be carried over as well, or the old 11 would stay.
    for (int row : {2, 5}) enter(form, "C1_B", "0", row);
    jump(form, 9);
    EXPECT_EQ(form.dw_master->text(1, "C1B"), "0");
    jump(form, 7);
    enter(form, "C1_B", "11", 2);
    jump(form, 9);
    // Now two rows share MEDSEQ 1. Both are shown, but the 11 children may go to one of them only,
    // or the total below would be 22.
    run("insert into VEMU2K_ENRMEDINSTR (SCHCODE, AC_YEAR, MEDSEQ, MEDINSTR) values ('0100101', '2009-10', "
        "1, 19)"); // as older databases have it
    jump(form, 9);
    EXPECT_EQ(form.dw_master->rowCount(), 5);
    EXPECT_EQ(sumOf(form, "C1B"), Value(11));
    form.close();
    settle();

    w_master& several = openSecondary();
    jump(several, 9);
    EXPECT_EQ(several.dw_master->caption("C1B", 1), "19 - English, I, Boys");
    // The slot that was null reads 98, no medium, and the third keeps its 99. Row 2 is therefore
    // the one the cursor has to skip.
    EXPECT_EQ(several.dw_master->text(2, "MEDINSTR") + several.dw_master->text(3, "MEDINSTR"), "9899");
    enter(several, "C12G", "8", 1);
    press(several, "Tab");
    EXPECT_EQ(several.dw_master->currentRow(), 3) << "nobody is taught in no medium";
    // Down on row 3 stays there, Up passes over row 2 to row 1, a second Up stays on row 1, and
    // Down passes over row 2 again.
    for (const auto& [key, row] : {std::pair{"Down", 3}, {"Up", 1}, {"Up", 1}, {"Down", 3}}) {
        press(several, key);
        EXPECT_EQ(several.dw_master->currentRow(), row) << key;
        EXPECT_EQ(several.dw_master->currentColumn(), "C1G");
    }
    // Leaving the section stores the 8, so that the update after it isn't overwritten by a later
    // save.
    jump(several, 10);
    run("update VEMU2K_ENRMEDINSTR set C12G = 0");
    setSchool("MEDINSTR1 = 98, MEDINSTR2 = 19");
    jump(several, 9);
    EXPECT_EQ(several.dw_master->currentRow(), 2) << "the cursor begins where something can be typed";
    EXPECT_EQ(several.dw_master->currentColumn(), "C1B");
}

// With a single medium, section 9 repeats the totals of section 7. The test covers when that may
// happen and when it must not: with no enrolment in section 7, with sums too large for the column,
// and with a second medium added meanwhile.
TEST_F(CountFormsTest, TheOnlyMediumTakesOverWhatSection7Has) {
    // Gives three figures of the first slot, separated by spaces: boys and girls of class I, then
    // girls of class II.
    const auto byMedium = [](const char* year) {
        return stored(QString("select C1B, C1G, C2G from VEMU2K_ENRMEDINSTR where SCHCODE = '0200101' and "
                              "MEDSEQ = 1 and AC_YEAR = '%1'")
                          .arg(year));
    };
    run("update VEMU2K_ENRMEDINSTR set C1B = 31, C2G = 5 where MEDSEQ = 1");
    tran_orcl.commit();
    w_master& form = openSecondary();
    jump(form, 9);
    form.trigger(form.findChild<Button*>("cb_2"), "clicked");
    openedWindow("w_master_prev").close();
    EXPECT_EQ(byMedium("2008-09"), "31 0 5") << "nobody is enrolled in section 7: all that is known";
    // This can be typed although there is only one medium, because section 7 has nothing to take
    // over yet. Going to section 7 and leaving these figures behind must not clear them.
    enter(form, "C1G", "30", 1);
    jump(form, 7);
    EXPECT_EQ(byMedium("2009-10"), "31 30 5");

    enter(form, "C1_B", "600", 2);
    enter(form, "C1_B", "500", 3);
    enter(form, "C1_G", "999", 2);
    answerOk();
    jump(form, 9);
    EXPECT_EQ(lastBox(),
              "Enrolment by medium of instruction: This section has room for three digits. It shows 0 for "
              "these sums of \"Enrolment data\":\r\rClass I, Boys: 1100");
    // Once section 7 has children it replaces the whole line: the 1100 is stored as 0, the 999 is
    // taken over, and the 5 girls of class II go because section 7 has none.
    EXPECT_EQ(byMedium("2009-10"), "0 999 0");

    jump(form, 7); // another copy adds a medium and types its figures
    enter(form, "C1_B", "300", 3);
    enter(form, "C2_G", "8", 2);
    run("update VEMU2K_MASTER set MEDINSTR2 = 19 where SCHCODE = '0200101' and AC_YEAR = '2009-10'");
    run("update VEMU2K_ENRMEDINSTR set C1G = 400 where SCHCODE = '0200101' and MEDSEQ = 1");
    tran_orcl.commit();
    jump(form, 10);
    // There are two media now, so the 400 typed elsewhere must stay. Had the form relied on the
    // media it read earlier, section 7 would have overwritten it with "900 999 8".
    EXPECT_EQ(byMedium("2009-10"), "0 400 0");

    // With no posts at all, leaving section 2 brings up the box about too many teachers. That
    // gives a moment in which the database can change in the middle of a jump.
    setSchool("MEDINSTR2 = 98, TCHPOSN = 0, PARAPOSN = 0");
    jump(form, 2);
    answerAfter([] { setSchool("MEDINSTR2 = 19"); }); // while a box tells of too many teachers
    jump(form, 9);
    EXPECT_EQ(byMedium("2009-10"), "0 400 0");
}

TEST_F(CountFormsTest, FiguresGoWithTheirMediumToItsNewSlot) {
    setSchool("MEDINSTR1 = 4, MEDINSTR2 = 19");
    // Each figure is ten times the number of its first slot, so it shows where it came from: 10
    // began with medium 4, 20 with medium 19, and 30 and 40 with the unused slots.
    run("update VEMU2K_ENRMEDINSTR set C1B = MEDSEQ * 10, MEDINSTR = case MEDSEQ when 1 then 4 when 2 then "
        "19 else 98 end");
    run("update VEMU2K_DISABILITY set C12GMED1 = 10, C12GMED2 = 20, C12GMED3 = 30, C12GMED4 = 40");
    run("update VEMU2K_ENRBYSUBJECTGRP set C11BMED1 = 10, C11BMED2 = 20, C11BMED3 = 30, C11BMED4 = 40");
    tran_orcl.commit();
    // The steps build on each other, so their order matters. Media are typed into the slots from
    // the first on, and a slot that isn't listed keeps its medium. After {"18", "98"} the slots
    // hold 18 with 10, then three unused ones with 20, 30 and 40. The next step moves 18 and its
    // 10 to slot 2, 19 in slot 3 finds 30 there, and the new medium 3 gets the 20 that is left
    // over.
    const struct {
        QStringList media;
        const char* counts;
    } steps[] = {
        {{"19", "4"}, "20 10 30 40"},             // exchanged
        {{"4"}, "20 10 30 40"},                   // back again: first one,
        {{"4", "19"}, "10 20 30 40"},             // then the other
        {{"4", "4"}, "10 20 30 40"},              // exchanged from the other end
        {{"19", "4"}, "20 10 30 40"},             // in two saves, too
        {{"19", "18"}, "20 10 30 40"},            // corrected
        {{"18", "98"}, "10 20 30 40"},            // one is given up, but its figures stay
        {{"3", "18", "19", "98"}, "20 10 30 40"}, // a medium comes before
        {{"18", "19", "3"}, "10 30 20 40"},       // and goes to the end
    };
    w_master& form = openSecondary();
    // The same order must hold in three places that store media differently: one row for each slot
    // in the first table, one column for each slot in the other two. A change that moves only one
    // of them fails here.
    const auto expectCounts = [](const char* counts, const QStringList& media) {
        const QString ofSchool = " where SCHCODE = '0200101' and AC_YEAR = '2009-10'";
        for (const QString& figures :
             {"C1B from VEMU2K_ENRMEDINSTR" + ofSchool + " order by MEDSEQ",
              "C12GMED1, C12GMED2, C12GMED3, C12GMED4 from VEMU2K_DISABILITY" + ofSchool,
              "C11BMED1, C11BMED2, C11BMED3, C11BMED4 from VEMU2K_ENRBYSUBJECTGRP" + ofSchool +
                  " and GROUPCODE = 1"})
            EXPECT_EQ(stored("select " + figures), counts) << media.join(' ').toStdString();
    };
    for (const auto& [media, counts] : steps) {
        jump(form, 9); // gives the rows their media
        jump(form, 2);
        for (qsizetype i = 0; i < media.size(); i++)
            enter(form, ("MEDINSTR" + QString::number(i + 1)).toLatin1(), media[i]);
        press(form, "Ctrl+N");
        expectCounts(counts, media);
    }
    // Another copy of the program has exchanged two of them, with their figures, since the form read them.
    jump(form, 2);
    setSchool("MEDINSTR1 = 19, MEDINSTR2 = 18");
    // An unrelated field is changed so that there is something to save. The form still remembers
    // 18 before 19; if it compared that with the new media, it would exchange figures that are
    // already in their places.
    enter(form, "TCHSANCT", "5");
    press(form, "Ctrl+N");
    expectCounts(std::rbegin(steps)->counts, {"19", "18"});
    // The other schools and years still have ten times the slot number in each row, so the
    // difference is 0 throughout.
    EXPECT_EQ(stored("select distinct C1B - MEDSEQ * 10 from VEMU2K_ENRMEDINSTR where SCHCODE <> '0200101' "
                     "or AC_YEAR <> '2009-10'"),
              "0");
}

TEST_F(CountFormsTest, AgesAreTypedForEachCategory) {
    w_master& form = openForm();
    jump(form, 8);
    EXPECT_FALSE(form.control("ddlb_enrcaste")->isVisible());
    click(form, "cb_enragebycaste");
    choose(form, "ddlb_enrcaste", "2 - SC");
    enter(form, "C1B", "5", 3);
    choose(form, "ddlb_enrcaste", "3 - ST");
    // Choosing another category stores the sheet that is left and loads the new one. The 5 typed
    // for SC must not show up under ST.
    EXPECT_EQ(form.dw_master->number(3, "C1B"), 0);
    const auto figures = [] {
        // Row 3 of the sheet is the age of 6. The result lists category and figure, so "2:5" is
        // five boys under category 2.
        return stored("select CASTEID || ':' || C1B from VEMU2K_ENRAGEBYCASTE where AGEID = 6 and C1B > 0");
    };
    EXPECT_EQ(figures(), "2:5");
    form.control("ddlb_enrcaste")->setFocus();
    type(form, "sc");
    clickCell(*form.dw_master, 3, "C1B"); // the same line and column, in the sheet that was chosen
    type(form, "6");
    form.control("ddlb_enrcaste")->setFocus();
    type(form, "st");
    clickAt(form.dw_master->viewport(), {300, 5}); // a heading
    type(form, "44");
    press(form, "Tab");
    EXPECT_FALSE(form.dw_master->hasChanges()) << "no cell was chosen";
    EXPECT_EQ(figures(), "2:6");
    click(form, "cb_enragebycaste");
    EXPECT_EQ(form.control<DropDownList>("ddlb_enrcaste")->text(), "3 - ST");

    // The trigger makes each update of this table fail, which stands for a save that the database
    // refuses.
    run("create trigger refuse before update on VEMU2K_ENRAGEBYCASTE begin select raise(abort, 'The disk is "
        "full.'); end");
    enter(form, "C1B", "7", 3);
    answerOk();
    choose(form, "ddlb_enrcaste", "0 - All Categories");
    EXPECT_TRUE(lastBox().contains("The disk is full."));
    // After a failed save the list returns to the category whose sheet is still on view. Otherwise
    // the unsaved 7 would appear under, and later be stored for, the wrong category.
    EXPECT_EQ(form.control<DropDownList>("ddlb_enrcaste")->text(), "3 - ST");
    EXPECT_EQ(form.dw_master->number(3, "C1B"), 7);
    EXPECT_EQ(figures(), "2:6");
    run("drop trigger refuse");
    press(form, "Ctrl+N");
    EXPECT_EQ(figures(), "2:6 3:7");
    EXPECT_FALSE(form.control("cb_enragebycaste")->isVisible() || form.control("ddlb_enrcaste")->isVisible());

    jump(form, 8);
    EXPECT_FALSE(form.dw_master->setCurrentColumn("C9B"));
    EXPECT_EQ(form.dw_master->rowCount(), 14);
    // One figure at the age of 18, in one category, is enough to bring back the ages that are
    // normally left out: 14 rows become 19.
    run("update VEMU2K_ENRAGEBYCASTE set C5G = 1 where AGEID = 18 and CASTEID = 2");
    jump(form, 8);
    EXPECT_EQ(form.dw_master->rowCount(), 19) << "figures stay in view";
}

TEST_F(CountFormsTest, MoreChildrenThanEnrolledAreRefused) {
    tick({"EnrValidation"});
    w_master& form = openSecondary();
    jump(form, 7);
    // The limit for boys of class XII is 30 + 10 = 40. Neither the 2 sections nor the 5 in the
    // minority line count towards it.
    enter(form, "C12_B", "2", 1); // sections
    enter(form, "C12_B", "30", 2);
    enter(form, "C12_B", "10", 3); // SC
    enter(form, "C12_B", "5", 6);  // minority
    jump(form, 8);
    answerOk();
    enter(form, "C12B", "41", 8);
    EXPECT_EQ(lastBox(),
              "Invalid value: Value 41 not allowed here: \"Enrolment data\" has 40 in class XII, boys.");
    EXPECT_FALSE(showsWrongSum(form));
    type(form, "30");
    press(form, "Tab");
    EXPECT_FALSE(showsWrongSum(form));
    // Each 30 is within the limit, so neither is refused, but together they make 60 against 40.
    // Only the sum can be marked.
    enter(form, "C12B", "30", 9);
    EXPECT_TRUE(showsWrongSum(form));

    click(form, "cb_enragebycaste");
    // In the sheet of one category the limit is that category's own enrolment, here 10, not the 40
    // of the whole class.
    choose(form, "ddlb_enrcaste", "2 - SC");
    answerOk();
    enter(form, "C12B", "11", 8);
    EXPECT_TRUE(lastBox().contains("has 10 in"));
    type(form, "0");

    press(form, "Tab");
    // A second medium is needed because with one medium section 9 is worked out from section 7 and
    // nothing can be typed there.
    setSchool("MEDINSTR2 = 19");
    for (const auto& [section, column] : {std::pair{9, "C12B"}, {14, "C12_B"}}) {
        jump(form, section);
        answerOk();
        enter(form, column, "41", 1);
        EXPECT_TRUE(lastBox().contains("has 40 in")) << section;
        type(form, "0");
        press(form, "Tab");
    }
}

TEST_F(CountFormsTest, WhatTheOfficeAddsToAListGetsALine) {
    const struct {
        int section, list;
        const char *name, *count, *page; ///< columns, and where the section is printed
    } cases[] = {{10, 24, "LINE", "C1_B", "Dw_Master_GH_Print"},
                 {11, 14, "INCENT_TYPE", "SC_B", "Dw_Master_IJ_Print"},
                 {12, 26, "INCENT_TYPE", "SC_B", "Dw_Master_IJ_Print"},
                 {14, 15, "DISABILITY_TYPE", "C1_B", "Dw_Master_KL_Print"}};
    // Each list gets two entries: one whose code is the section's number, which will be given
    // figures, and one with the code 20, which stays without.
    for (const auto& each : cases)
        run("insert into VEMU2K_ENTITYMASTER (TABLE_ID, ENTITY_ID, ENTITY_DESC, ENTITY_PARENT, PREDEFINED, "
            "VISIBLE_YN) values (?1, ?2, 'Own', 99, 1, 0), (?1, 20, 'Unused', 99, 1, 0)",
            {each.list, each.section});
    setSchool("SCHCAT = 3");
    w_master& form = openSecondary();
    DataView& section = *form.dw_master;
    // Lists the codes of the added lines in the order shown. The last two digits are the entry's
    // code, and those below 8 are skipped as not added by this test.
    const auto own = [](const DataStore& rows, const char* name) {
        QStringList codes;
        for (int row = 1; row <= rows.rowCount(); row++)
            if (const qint64 code = rows.number(row, name) % 100; code >= 8) codes << QString::number(code);
        return codes.join(' ').toStdString();
    };
    // Builds the printed page for the school and looks for a part that reads the same table and
    // has the same added codes. Screen and paper must agree on which lines exist.
    const auto isOnPaper = [&](const auto& each, const std::string& codes) {
        FormRun run({each.page}, pageStyle(gyear, false, 12));
        run.makeRows("0200101");
        DataStore& page = run.pages().front()->store;
        run.read(page, "0200101", {});
        return std::ranges::any_of(page.parts(), [&](const auto& part) {
            return part->definition().table == section.definition().table && own(*part, each.name) == codes;
        });
    };
    for (const auto& each : cases) {
        const std::string both = std::to_string(each.section) + " 20";
        jump(form, each.section);
        EXPECT_EQ(own(section, each.name), both);
        EXPECT_TRUE(isOnPaper(each, both)) << both;
        for (int row = 1; row <= section.rowCount(); row++)
            if (section.number(row, each.name) % 100 == each.section) enter(form, each.count, "7", row);
    }
    // Leaving the last section saves its figures before the lists are changed.
    jump(form, 1);
    run("update VEMU2K_ENTITYMASTER set VISIBLE_YN = 1 where ENTITY_ID = 20 and PREDEFINED = 1");
    // The entry with figures is now gone from the list altogether, and the unused one is switched
    // off. The line with figures must remain, on screen and on paper, while the other disappears.
    run("delete from VEMU2K_ENTITYMASTER where ENTITY_ID < 20 and PREDEFINED = 1");
    tran_orcl.commit();
    for (const auto& each : cases) {
        const std::string used = std::to_string(each.section);
        jump(form, each.section);
        EXPECT_EQ(own(section, each.name), used) << "it has figures";
        EXPECT_TRUE(isOnPaper(each, used)) << used;
    }
}

TEST_F(CountFormsTest, ExaminationsAreTypedClassByClass) {
    w_master& form = openForm();
    jump(form, 13);
    DataView& section = *form.dw_master;
    enter(form, "C5G_MIN", "1", 1);
    // The last column of class V in row 1 leads to the first column of the same class in row 2,
    // not to the next class in row 1.
    EXPECT_EQ(section.currentColumn() + QString::number(section.currentRow()), "C5B_GEN2");
    EXPECT_FALSE(section.setCurrentColumn("C10B_SC"));
    run("update VEMU2K_EXAMINATION09 set C10B_SC = 3 where SCHCODE = '0100101' and ITEMID = 2");
    jump(form, 13);
    EXPECT_TRUE(section.setCurrentColumn("C10B_SC")) << "figures stay in view";
    enter(form, "C5G_MIN", "1", 4);
    // Row 4 is the last one, so the cursor goes on to the next class that can be typed. Class X
    // qualifies only because of the 3 stored above.
    EXPECT_EQ(section.currentColumn() + QString::number(section.currentRow()), "C10B_GEN1");

    EXPECT_FALSE(section.setCurrentColumn("C8B_SC"));
    // The state is read again at the next jump, so the change takes effect without opening the
    // form anew.
    run("update VEMU2K_DISTRICT set STNAME = 'Tamil Nadu'");
    jump(form, 13);
    EXPECT_TRUE(section.setCurrentColumn("C8B_SC")) << "this state examines in every school";
}

TEST_F(CountFormsTest, SumsTakeInEveryChildOnce) {
    tick({"TARVOEntry", "ClsByCond912"});
    w_master& form = openSecondary();
    // In each case three lines get a 1 but the sum must be 2, since one of the three repeats
    // children who are already counted in another line.
    const struct {
        int section;
        const char *column, *table, *lines;
        int sum;
    } down[] = {
        {10, "C5_B", "REPEATERS", "ITEMIDGROUP * 10 + ITEMID in (31, 33, 23)", 2}, // sums the reasons
        {16, "C5_B", "ATTENDANCE09", "CASTEID in (1, 4, 5)", 2},
        {19, "C11_B", "ENROLMENTBYSTREAM", "STREAMID = 1 and CASTEID in (1, 4, 5)", 2},
        {20, "C11_B", "REPEATERSBYSTREAM", "STREAMID = 1 and CASTEID in (1, 4, 5)", 2},
    };
    for (const auto& [section, column, table, lines, sum] : down) {
        run(QString("update VEMU2K_%1 set %2 = 1 where SCHCODE = '0200101' and %3")
                .arg(table, column, lines));
        jump(form, section);
        EXPECT_EQ(sumOf(form, column), Value(sum)) << section;
    }
    jump(form, 11);
    for (const char* column : {"SC_G", "OBC_G", "MIN_G"}) enter(form, column, "1", 1);
    // The same rule holds across a line: three columns hold 1 each, and the last cell must come to
    // 2.
    EXPECT_EQ(form.dw_master->definition().detail[0].lines[0].back().value(form.dw_master->row(1)), Value(2));
    jump(form, 17);
    Definition rooms = form.dw_master->definition();
    EXPECT_TRUE(findCell(rooms, "CLSGOOD_total"));
    // Numbers of rooms can be added up, but a total of average sizes would mean nothing, so that
    // column has none.
    EXPECT_FALSE(findCell(rooms, "AVGSIZE_SQM_total"));
}

TEST_F(CountFormsTest, VariablesAreThoseOfTheStateAndTheOffice) {
    f_populate_suppvar();
    // The constant must match the last variable of the list that comes with the program. The
    // number inserted below, 129, has to be one that the list doesn't use.
    EXPECT_EQ(supplementaryVariables().last().number, lastBroughtVariable);
    run("insert into VEMU2K_SUPPVAR (VARID, AC_YEAR, VARGROUP, VARSEQ, VARDESC, VARTYPE, VARLEN) "
        "values (129, '2009-10', 1, 129, 'Number of ceiling fans', 1, 2)");
    w_master& form = openForm();
    const struct {
        const char* state;
        int variables;
        const char *first, *last;
    } states[] = {
        {"01", 12, "11", "49"}, {"08", 25, "3", "128"}, {"23", 25, "1", "42"}, {"33", 64, "50", "112"}};
    for (const auto& [state, variables, first, last] : states) {
        // Entries of the state before are removed, as the next count would otherwise depend on
        // what the last pass left behind.
        run("delete from VEMU2K_SUPPVARENTRY");
        run("update VEMU2K_DISTRICT set STATECD = ?", {state});
        jump(form, 15);
        QSet<QString> shown;
        for (int row = 1; row <= form.dw_master->rowCount(); row++)
            shown << form.dw_master->text(row, "VARID");
        // The variable added by the office, 129, is part of each of these counts.
        EXPECT_EQ(shown.size(), variables) << state;
        EXPECT_TRUE(shown.contains(first) && shown.contains(last) && shown.contains("129")) << state;
    }
    const int room = int(form.dw_master->number(1, "VARLEN"));
    answerOk();
    // One character more than the first variable has room for, whatever its length is.
    enter(form, "VARVALUE", QString(room + 1, '1'), 1);
    EXPECT_TRUE(
        lastBox().endsWith("Length of the value exceeds the Total Length : " + QString::number(room)));
    type(form, "1");
}

TEST_F(CountFormsTest, MoreTeachersThanPostsAreRed) {
    tick({"TARVOEntry"});
    w_master& form = openSecondary();
    for (const auto& [section, classes] : {std::pair{23, "910"}, {24, "1112"}}) {
        jump(form, section);
        // With one post, one man in position is right. One woman more makes 2 against 1, and only
        // then may the sum turn red.
        enter(form, (std::string("SANCREGU_") + classes).c_str(), "1");
        enter(form, (std::string("INPOSREGU_") + classes + "_M").c_str(), "1");
        EXPECT_FALSE(showsWrongSum(form));
        enter(form, (std::string("INPOSREGU_") + classes + "_F").c_str(), "1");
        EXPECT_TRUE(showsWrongSum(form));
    }
}

TEST_F(CountFormsTest, TheStatesPagesAreTypedMediumByMedium) {
    tick({"StateDw", "EnrByMediumCaste"});
    setSchool("MEDINSTR2 = 19");
    w_master& form = openSecondary();
    jump(form, 14);
    click(form, "cb_statedw");
    EXPECT_EQ(form.opt_no(), 14) << "this state has no pages";
    EXPECT_GT(form.dw_master->rowCount(), 0);

    run("update VEMU2K_DISTRICT set STNAME = 'ANDHRA PRADESH'");
    setSchool("MEDINSTR2 = 98"); // with one medium its enrolment is that of the school
    jump(form, 7);
    enter(form, "C12_B", "3", 1); // sections
    enter(form, "C12_G", "7", 4);
    enter(form, "C12_G", "2", 6);
    jump(form, 9);
    EXPECT_EQ(form.dw_master->text(1, "C12G"), "7");
    jump(form, 14);
    click(form, "cb_statedw");
    // The four texts are joined to be checked at once: 7 girls from row 4, 2 from the minority
    // row, a total of 7 that leaves those 2 out, and 0 boys.
    EXPECT_EQ(form.dw_master->text(1, "C12TG") + form.dw_master->text(1, "C12MG") +
                  form.dw_master->text(1, "C12_TOTG") + form.dw_master->text(1, "C12_TOTB"),
              "7270");
    Definition shown = form.dw_master->definition();
    EXPECT_EQ(shown.detail[0].lines.back()[26].value(form.dw_master->row(1)), Value(7)) << "girls, class XII";
    EXPECT_EQ(findCell(shown, "t_medium")->text, "04 - Hindi");
    EXPECT_FALSE(form.control("cb_med2")->isVisible());
    // What is typed there stays, even before any child is counted.
    enter(form, "C5GG", "8");
    click(form, "cb_med1");
    EXPECT_EQ(form.dw_master->text(1, "C5GG"), "8");
    // With no enrolment and no rows for the page, it has to begin from nothing and still keep what
    // is typed.
    run("update VEMU2K_ENROLMENT09 set C12_G = 0");
    run("delete from VEMU2K_ENRCASTEMEDIUM");
    click(form, "cb_med1");
    enter(form, "C5_SEC", "3");
    enter(form, "C5MG", "4");
    click(form, "cb_med1");
    EXPECT_EQ(form.dw_master->text(1, "C5_SEC") + form.dw_master->text(1, "C5MG"), "34");
    enter(form, "C5MG", "");
    EXPECT_EQ(form.dw_master->text(1, "C5MG"), "0");
    // The page is left before its rows are deleted, so that saving it can't interfere with the
    // deletion.
    jump(form, 14);
    run("delete from VEMU2K_ENRCASTEMEDIUM");

    setSchool("MEDINSTR2 = 19");
    jump(form, 14);
    const struct {
        const char *column, *table;
    } pages[] = {{"C5OB", "ENRCASTEMEDIUM"}, {"TRNGM", "TCHCASTEMEDIUM"}, {"NUM_POSITION", "TCHCATMEDIUM"}};
    for (const auto& [column, table] : pages) {
        click(form, "cb_statedw");
        enter(form, column, "4");
        click(form, "cb_med2");
        // The figure is typed twice, so a total that merely added up entries would be 9 + 19 = 28.
        // The check after the loop expects 19.
        enter(form, column, "9", 1);
        enter(form, column, "19", 1);
        click(form, "cb_med1");
        EXPECT_EQ(form.dw_master->text(1, column), "4");
        // The rows are sorted as text, which puts "19:19" before "4:4".
        EXPECT_EQ(stored(QString("select MEDIUM || ':' || %1 from VEMU2K_%2 where %1 > 0 order by 1")
                             .arg(column, table)),
                  "19:19 4:4");
    }
    EXPECT_EQ(stored("select C5_TOTB from VEMU2K_ENRCASTEMEDIUM where MEDIUM = 19"), "19");
    run("delete from VEMU2K_ENRCASTEMEDIUM");
    run("update VEMU2K_ENROLMENT09 set C5_G = 7 where CASTEID = 3");
    setSchool("MEDINSTR3 = 5");
    EXPECT_TRUE(wf_enable_enrcastemedium_before5thdec05(form));
    EXPECT_TRUE(form.control("cb_med3")->isVisible());
    // Each of the three media starts with the 7 girls of section 7.
    EXPECT_EQ(stored("select MEDIUM || ':' || C5TG from VEMU2K_ENRCASTEMEDIUM order by MEDIUM"),
              "4:7 5:7 19:7");
    setSchool("MEDINSTR3 = 98");
    click(form, "cb_statedw_prev");
    EXPECT_EQ(form.opt_no(), 14);
    EXPECT_GT(form.dw_master->rowCount(), 0);
    EXPECT_FALSE(form.control("cb_med1")->isVisible());

    run("update VEMU2K_DISTRICT set STNAME = 'Tamil Nadu'");
    jump(form, 14);
    click(form, "cb_statedw");
    EXPECT_EQ(form.dw_master->definition().table, "VEMU2K_ENRBYSUBJECTGRP");
    // The third slot was set to 98 above, so its column exists in the table but can't be typed
    // into.
    EXPECT_FALSE(form.dw_master->setCurrentColumn("C12GMED3")) << "there is no third medium";
    enter(form, "C12GMED2", "7", 2);
    press(form, "Ctrl+N");
    EXPECT_EQ(form.opt_no(), 15);
    EXPECT_EQ(stored("select GROUPCODE from VEMU2K_ENRBYSUBJECTGRP where C12GMED2 = 7"), "2");
}

TEST_F(CountFormsTest, APageStaysUntilItIsStored) {
    tick({"EnrByMediumCaste"});
    run("update VEMU2K_DISTRICT set STNAME = 'ANDHRA PRADESH'");
    setSchool("MEDINSTR2 = 19");
    w_master& form = openSecondary();
    jump(form, 14);
    EXPECT_FALSE(form.control("cb_statedw")->isVisible()) << "not asked for";
    tick({"StateDw"});
    jump(form, 14);
    for (int page = 97; page <= 99; page++) click(form, "cb_statedw");
    enter(form, "NUM_POSITION", "4");
    run("create trigger refuse before update on VEMU2K_TCHCATMEDIUM begin select raise(abort, 'The disk is "
        "full.'); end");
    // All three ways off the page save first. When that fails, page, medium and figure must stay
    // as they are, or the 4 would be lost or end up under another medium.
    for (const char* road : {"cb_med2", "cb_statedw_prev", "cb_statedw"}) {
        answerOk();
        click(form, road);
        EXPECT_TRUE(lastBox().contains("The disk is full.")) << road;
        EXPECT_EQ(form.opt_no(), 99) << road;
        EXPECT_EQ(form.arguments().value(2), Value(4)) << road;
        EXPECT_EQ(form.dw_master->text(1, "NUM_POSITION"), "4") << road;
    }
    run("drop trigger refuse");
    click(form, "cb_statedw");
    EXPECT_FALSE(findWindow("w_master")) << "behind the last page the form ends";
    EXPECT_EQ(stored("select MEDIUM from VEMU2K_TCHCATMEDIUM where NUM_POSITION = 4"), "4");
}

TEST_F(CountFormsTest, AClosedSchoolIsOnlyShown) {
    tick({"TARVOEntry", "ClsByCond912", "StateDw", "EnrByMediumCaste"});
    run("update VEMU2K_DISTRICT set STNAME = 'ANDHRA PRADESH'");
    // Rows that a closed school lacks aren't made.
    run("delete from VEMU2K_ENRMEDINSTR where SCHCODE = '0100102'");
    // In a school that is open, section 9 could take over this figure. Here nothing may be carried
    // over.
    run("update VEMU2K_ENROLMENT09 set C1_B = 5 where SCHCODE = '0100102'");
    tran_orcl.commit();
    // The state of all tables is taken after the last change made by the test, so whatever differs
    // at the end was written by the form.
    const QStringList before = everyRow();
    w_master& form = openForm("0100102 - GPS Barsali Old");
    // Walks through the sections with the key that normally saves and goes on, and also opens the
    // ages of one category, as that sheet is loaded separately.
    while (form.opt_no() < presentFormat.last()) {
        if (form.opt_no() == 8) {
            click(form, "cb_enragebycaste");
            choose(form, "ddlb_enrcaste", "2 - SC");
        }
        press(form, "Ctrl+N");
    }
    jump(form, 14);
    for (int page = 97; page <= 99; page++) click(form, "cb_statedw");
    EXPECT_EQ(form.opt_no(), 99);
    EXPECT_EQ(everyRow(), before);
}
