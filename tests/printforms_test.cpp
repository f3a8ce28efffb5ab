/*
 * Checks printed school forms from three sides: the names of the pages, single pages saved as PDF
 * files, and whole runs started in the print windows, whose paper goes to a file as well. Sheets
 * are read back as text through pdftotext, so the expectations are about what stands on paper.
 * Most tests first change the database with SQL, then print, then look at the sheets, the last
 * message box or the stored rows. They share the connection tran_orcl, the year gyear and
 * testAnswers().printTo. In window tests the script is handed over before the window opens, and
 * answers are lined up before the click that brings up the boxes.
 */
#include "current/globals.h"
#include "dcf/sectionrows.h"
#include "dcf/sections.h"
#include "platform/data/printjob.h"
#include "platform/system/settings.h"
#include "platform/ui/controls.h"
#include "print/formrun.h"
#include "schema/catalogue.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QApplication>
#include <QDialog>
#include <QDir>
#include <QProcess>
#include <QRegularExpression>
#include <QSet>
#include <QTimer>

/// Prints the pages of the form on paper, directly and by the windows for it.
class PrintForms : public WindowTest {
protected:
    // GoogleTest makes a new fixture object for each test, so the district is opened again before
    // every test body.
    PrintForms() { openDistrict(); }

    /// What can be read on each sheet of a PDF file.
    static QStringList sheets(const QString& file) {
        // The option -layout keeps the columns apart by spaces, which the patterns on totals and
        // box contents in the tests below rely on. The last "-" sends the text to standard output.
        QProcess reader;
        reader.start("pdftotext", {"-layout", file, "-"});
        reader.waitForFinished();
        QStringList sheets = QString::fromUtf8(reader.readAllStandardOutput()).split('\f');
        // pdftotext ends each page with a form feed, so the split leaves an empty piece behind the
        // last sheet. Two sheets give three pieces, of which two stay. Without any output the one
        // empty piece goes too, and the list is empty.
        sheets.removeLast();
        return sheets;
    }
    /// One page of a school as a PDF file.
    QStringList printed(const QString& page, const char* school = "0200101",
                        const PageStyle& style = english()) {
        // The rows are made before the page is read, so a call can add rows for the school to the
        // database. The checks here are EXPECT and not ASSERT, because ASSERT can't be used in a
        // function that returns a value.
        FormRun run({page}, style);
        run.makeRows(school);
        DataStore& store = run.pages().front()->store;
        EXPECT_TRUE(run.read(store, school, "Chosen name")) << store.updateFault().text.toStdString();
        // Setting VEMU_PAPER to a folder keeps the PDF files there to be looked at; otherwise they
        // go to the test's own folder. Page and language make the name, but the last class
        // doesn't, so the same page for class 8 and class 12 has one path and is read back at
        // once.
        const QString file =
            qEnvironmentVariable("VEMU_PAPER", folder()) + '/' + page + (style.hindi ? "_hnd" : "") + ".pdf";
        EXPECT_TRUE(savePdf(store, file));
        return sheets(file);
    }
    // The usual style of these tests: the year in use, not Hindi, classes up to 12.
    static PageStyle english() { return pageStyle(gyear, false, 12); }

    /// Opens the print window with both schools chosen, and only these pages ticked.
    void inPrintWindow(const QList<int>& pages, const std::function<void(Window&)>& script) {
        // The script has to be registered before openWindow below, since it is the next window
        // that gets it. Tests therefore put their steps into the script and look at files after
        // this method returns.
        inNextWindow([=](Window& window) {
            // In this column 1 means ticked and 2 not ticked. All items are cleared first, so that
            // the ticks which the window sets by itself don't add pages. An empty list leaves
            // nothing ticked.
            run("update VEMU2K_PRINTDCF set PRINT_YN = 2");
            for (const int page : pages)
                run("update VEMU2K_PRINTDCF set PRINT_YN = 1 where ITEMID = ?", {page});
            tran_orcl.commit();
            // The window has read its ticks already when the script starts; without reading again
            // it would go on showing the old ones.
            window.control<DataView>("dw_printdcf")->retrieve();
            choose(window, "ddlb_lang", "19 - English");
            // These clicks turn both boxes over. The window opens with the preview ticked and the
            // printer not, so afterwards a run goes to paper alone. Scripts that click either box
            // again count from this state.
            click(window, "cbx_preview");
            click(window, "cbx_printyn");
            // The list shows the schools of one block at a time, so they are moved over block by
            // block. Amla's school, 0100101, comes first in the run and Betul's, 0200101, second;
            // the list of the second block is the one left showing.
            for (const char* block : {"01 - Amla", "02 - Betul"}) {
                choose(window, "ddlb_blk", block);
                click(window, "cb_moveall");
            }
            script(window);
            click(window, "cb_close");
        });
        openWindow("w_printall_report_new", "P");
    }
    /// Rows of all tables in which schools have their years.
    static QString schoolRows() {
        // Joins one count for each table into a single string, such as "2 14 0". Comparing the
        // strings from before and after a run shows added or removed rows in any of these tables
        // at once, but not changed values.
        QStringList counts;
        for (const Table& table : tables())
            if (table.hasSchoolYear()) counts << "(select count(*) from " + table.name + ')';
        return stored("select " + counts.join(" || ' ' || "));
    }
};

// Walks through 420 choices for each page: two languages, three last classes, two kinds of meals
// and 35 states. Many choices give the same name, so sets collect them and the sizes count the
// different names. A new page or variant changes these counts.
TEST_F(PrintForms, EveryNameLeadsToItsPage) {
    QSet<QString> ofPages, ofCovers, cards, together;
    for (const PrintedPage& page : printedPages())
        for (const bool hindi : {false, true})
            for (const int lastClass : {8, 10, 12})
                for (const bool fullMeals : {false, true})
                    for (int state = 1; state <= 35; state++) {
                        // States have two digits with a leading zero, so 9 becomes "09", the form
                        // used in the examples below.
                        const QString code = QString("%1").arg(state, 2, 10, QChar('0'));
                        const QString name = nameOf(page, {hindi, lastClass, fullMeals, code});
                        EXPECT_EQ(findPage(name), &page) << name.toStdString();
                        // Names are found in lower case too, so callers needn't keep to the mixed
                        // spelling of the names.
                        EXPECT_EQ(findPage(name.toLower()), &page);
                        (page.item == 1    ? ofCovers
                         : page.item == 14 ? cards
                         : page.item       ? ofPages
                                           : together)
                            << name;
                    }
    EXPECT_EQ(ofPages.size(), 101);
    EXPECT_EQ(ofCovers.size(), 3);
    EXPECT_EQ(cards, QSet<QString>({"dw_rpt_schrepcrd_2k6", "dw_rpt_schrepcrd_2k6_Hnd"}));
    EXPECT_EQ(together.size(), 6);
    EXPECT_EQ(findPage("Dw_Master_X_Print"), nullptr);

    const auto name = [](int item, const PageChoice& choice) { return nameOf(*findPage(item), choice); };
    // The parts of a choice are Hindi, last class, full meals and state. Item 9 shows how they add
    // up: in Hindi to class 12 for state 20 the name gets "_hnd", "_JHAR" and "_1_12", while in
    // English to class 10 the same state gives the bare name.
    EXPECT_EQ(name(9, {true, 12, false, "20"}), "Dw_Master_GH_Print_hnd_JHAR_1_12");
    EXPECT_EQ(name(9, {false, 10, false, "20"}), "Dw_Master_GH_Print");
    // This page gets "_1_12" although the last class is 8: here the choice has full meals set.
    EXPECT_EQ(name(5, {true, 8, true, "09"}), "Dw_Master_B1_Print_hnd_UP_1_12");
    EXPECT_EQ(name(12, {true, 12, false, "01"}), "dw_master_supvar09_print_JK");
    EXPECT_EQ(name(6, {false, 12, false, "21", true}), "Dw_Master_C_Print"); // for the older print window
}

TEST_F(PrintForms, TicksAreStoredAtOnceAndForEverybody) {
    // Without the table the window has to make it again, with its default ticks.
    run("drop table VEMU2K_PRINTDCF");
    const auto ticked = [] {
        return stored("select group_concat(ITEMID) from VEMU2K_PRINTDCF where PRINT_YN = 1");
    };
    // The first pass expects the defaults and ends with 9 unticked. The second opens a new window
    // and expects 7,8,10,11, which proves that the ticks outlive the window that set them.
    for (const bool again : {false, true}) {
        inNextWindow([=](Window& window) {
            EXPECT_EQ(ticked(), again ? "7,8,10,11" : "1,2,3,4,5,6,7,8,9,10,11,14");
            choose(window, "ddlb_selectcbx", "5 - Select Optional");
            EXPECT_EQ(ticked(), "15,16,17,18,19");
            choose(window, "ddlb_selectcbx", "4 - Enrolment");
            EXPECT_EQ(ticked(), "7,8,9,10,11");
            DataView& pages = *window.control<DataView>("dw_printdcf");
            clickCell(pages, 9, "print_yn");
            chooseEntry(pages, "2-No");
            // Leaves the cell, so that the entry chosen in it is taken over before the table is
            // looked at.
            press(window, "Tab");
            EXPECT_EQ(ticked(), "7,8,10,11");
            click(window, "cb_close");
        });
        openWindow("w_printall_report_new", "P");
    }
}

TEST_F(PrintForms, OneJobPrintsSchoolBySchool) {
    // Names the file that takes the place of the printer. It is read back after the window has
    // closed.
    testAnswers().printTo = folder() + "/run.pdf";
    inPrintWindow({2, 3, 6, 26}, [](Window& window) {
        run("drop table VEMU2K_LABDETAILS"); // the page that needs this table is left out
        choose(window, "ddlb_year", "2008-09");
        EXPECT_EQ(window.control<Label>("st_totsch")->text(), "2");
        // The question comes up while the click is still being handled, so its answer must be
        // there beforehand. Runs that end with a message need a second one, by answerOk.
        answer(Answer::Yes);
        click(window, "cb_printtch");
        EXPECT_EQ(lastBox(),
                  "Print Data Capture Formats: Total 2 schools are selected.Are you sure to Print 2 DCFs?");
    });
    QStringList pages;
    for (const QString& sheet : sheets(testAnswers().printTo)) {
        EXPECT_TRUE(sheet.contains("2008-09")) << "the year that was chosen";
        // The text before the first full stop is the page's letter: a sheet that begins with "A1."
        // and bears 0100101 becomes "A1 of 01". The list below then checks the order, which goes
        // through all pages of one school before the next.
        pages << sheet.section('.', 0, 0).trimmed() + (sheet.contains("0100101") ? " of 01" : " of 02");
        // Holds for all sheets but one by its first half; only the A1 sheet of the first school
        // has to show the figures.
        EXPECT_TRUE(pages.last() != "A1 of 01" || sheet.simplified().contains("Para teachers etc.) 2 1 "))
            << "sanctioned, in position";
    }
    EXPECT_EQ(pages, QStringList({"A of 01", "A1 of 01", "C of 01", "A of 02", "A1 of 02", "C of 02"}));

    // The table is still gone from the script before. With no other page ticked there is nothing
    // left to print, and the run ends with a message instead of a file.
    inPrintWindow({26}, [](Window& window) {
        answer(Answer::Yes);
        answerOk();
        click(window, "cb_printtch");
    });
    EXPECT_TRUE(lastBox().contains("created by \"Master -> ")) << lastBox().toStdString();
}

TEST_F(PrintForms, ARunMakesTheRowsThatAreLacking) {
    // Gives a line for each year with its number of enrolment rows and 1 or 0 for whether
    // VEMU2K_SUPPVAR has any row. With no enrolment rows the result is empty, whatever the other
    // table holds.
    const auto rows = [] {
        return stored("select AC_YEAR, count(*), (select count(*) > 0 from VEMU2K_SUPPVAR) "
                      "from VEMU2K_ENROLMENT09 group by 1");
    };
    testAnswers().printTo = folder() + "/run.pdf";
    settings().write(settingsGroup, {{"MDMEntry", "0"}});
    inPrintWindow({5, 7, 12}, [=](Window& window) {
        run("delete from VEMU2K_ENROLMENT09");
        run("delete from VEMU2K_SUPPVAR");
        tran_orcl.commit();
        // The helper left the printer ticked and the preview not, so now neither is. The runs that
        // follow can make rows but have nowhere to send their pages.
        click(window, "cbx_printyn");
        answer(Answer::No);
        click(window, "cb_printtch");
        // Saying No ends the run before any row is made.
        EXPECT_EQ(rows(), "");
        // Both years are run, but the result below has rows of 2009-10 alone: a run for an older
        // year doesn't fill it up.
        for (const char* year : {"2008-09", "2009-10"}) {
            choose(window, "ddlb_year", year);
            answer(Answer::Yes);
            answerOk();
            click(window, "cb_printtch");
            EXPECT_TRUE(lastBox().contains("neither \"Print to Printer\" nor \"Preview\" is ticked"));
        }
        EXPECT_EQ(rows(), "2009-10 12 1") << "in the year in use, for both schools";
        const DataView& preview = *window.control<DataView>("dw_1");
        EXPECT_EQ(preview.title(), "") << "none was wanted";
        click(window, "cbx_preview");
        answer(Answer::Yes);
        click(window, "cb_printtch");
        EXPECT_EQ(preview.title(),
                  "Dw_Master_B1_Print_1_12, Dw_Master_DE_Print_1_12, dw_master_supvar09_print");

        // Leaves one school complete and one without its rows, so the message must name 0200101
        // alone.
        run("delete from VEMU2K_ENROLMENT09 where SCHCODE = '0200101'");
        // SQLite's raise(abort) makes each insert into this table fail with the given text, which
        // has to reach the user as the last line of the message.
        run("create trigger closed before insert on VEMU2K_ENROLMENT09 begin select raise(abort, 'it is "
            "closed'); end");
        answer(Answer::Yes);
        answerOk();
        click(window, "cb_printtch");
        EXPECT_EQ(lastBox(), "Print Data Capture Formats: Some rows are missing on the pages, because they "
                             "couldn't be made.\r\rSchools: 0200101\rit is closed");
    });
    // The printer stayed unticked in all these runs, so the file must not have come into being.
    EXPECT_FALSE(QFile::exists(testAnswers().printTo)) << "no paper, either";
}

/// They come into the present form only when their year is chosen for use.
TEST_F(PrintForms, PagesThatLackOlderFiguresAreTold) {
    run("delete from VEMU2K_ENROLMENT09 where AC_YEAR = '2008-09'");
    run("update VEMU2K_ENRCENTXAM set C3GB = 4 where AC_YEAR = '2008-09'");
    inPrintWindow({2, 7}, [](Window& window) {
        // Turns both boxes over from what the helper left: the pages go to the preview and not to
        // paper.
        for (const char* box : {"cbx_preview", "cbx_printyn"}) click(window, box);
        for (const char* year : {"2009-10", "2008-09"}) {
            choose(window, "ddlb_year", year);
            answer(Answer::Yes);
            // The run for the year in use asks its question and is done. The older year brings one
            // box more, the one about missing figures, so its answer is lined up for that year
            // alone.
            if (year != gyear) answerOk();
            click(window, "cb_printtch");
        }
        EXPECT_TRUE(lastBox().contains("Figures of 2008-09 are missing on the pages"))
            << lastBox().toStdString();
    });
}

TEST_F(PrintForms, SchoolsAreChosenByPlaceManagementAndCategory) {
    // Gives the block a second cluster and a second open school. This school differs from 0100101
    // in cluster, management and category but shares its village, so each case below can tell the
    // two apart.
    run("insert into VEMU2K_CLUSTER (CL_CODE, CL_NAME, INITYEAR) values ('010002', 'Amla South', '2008-09')");
    addSchool("0100103", "Ashram", "2009-10");
    addSchoolYear("0100103", "Ashram", "2009-10");
    run("update VEMU2K_MASTER set SCHSTATUS = 0, CLCODE = '010002', SCHMGT = 3, SCHCAT = 2 "
        "where SCHCODE = '0100103'");
    inNextWindow([](Window& window) {
        // The window starts in Hindi here, which is why scripts that look for English texts choose
        // the language themselves.
        EXPECT_EQ(window.control<DropDownList>("ddlb_lang")->text(), "04 - Hindi") << "as the state does";
        const QString all = "0 - All Categories", every = "0 - All Managements";
        const struct {
            QString level, place, management, category, schools;
        } cases[] = {
            {"1 - Block", "01 - Amla", every, all, "0100101 0100103"}, // a third school there is closed
            {"1 - Block", "01 - Amla", "3 - Local body", all, "0100103"},
            {"1 - Block", "01 - Amla", every, "1 - Primary", "0100101"},
            {"2 - Cluster", "010002 - Amla South", every, all, "0100103"},
            {"3 - Village", "01001 - Barsali", every, all, "0100101 0100103"},
        };
        // Entries look like "0100103 - Ashram"; the first seven characters are the code. The
        // entries are counted from 1.
        const auto listed = [&](const char* list) {
            const auto* schools = window.control<ListBox>(list);
            QStringList codes;
            for (int i = 1; i <= schools->totalItems(); i++) codes << schools->text(i).left(7);
            return codes.join(' ');
        };
        for (const auto& [level, place, management, category, schools] : cases) {
            // The level comes first, because ddlb_blk offers blocks, clusters or villages
            // according to it. Management and category are set again in each case, so that no
            // filter of the case before is left.
            choose(window, "ddlb_level", level);
            choose(window, "ddlb_blk", place);
            choose(window, "ddlb_mgt", management);
            choose(window, "ddlb_cat", category);
            EXPECT_EQ(listed("lb_schlist"), schools) << place.toStdString();
        }
        // The last case listed both schools, so both are moved. They can still be picked in
        // lb_schlist afterwards, as the next steps need.
        click(window, "cb_moveall");
        for (const char* code : {"0100101", "0100103"}) {
            click(window, "sle_schcd");
            type(window, code); // over the last one
            click(window, "cb_filter");
        }
        EXPECT_EQ(window.control<ListBox>("lb_schlist")->selectedItem(), "0100103 - Ashram");
        choose(window, "lb_schlistready", "0100103 - Ashram");
        click(window, "cb_remove");
        EXPECT_EQ(listed("lb_schlistready"), "0100101");
        // The filter left 0100103 selected in the upper list, so this puts back the school that
        // was just removed.
        click(window, "cb_move");
        EXPECT_EQ(listed("lb_schlistready"), "0100101 0100103");
        click(window, "cb_close");
    });
    openWindow("w_printall_report_new", "P");
}

TEST_F(PrintForms, EnrolmentByAgeOfEachCaste) {
    const std::pair<const char*, int> pages[] = {
        {"F", 0}, {"FSC", 2}, {"FST", 3}, {"FOBC", 4}, {"FMuslim", 5}};
    // With both tables empty, a page that made rows while printing would change the counts. The
    // enrolment pages of the castes read these tables, and one of them, FST, is among the pages
    // tried.
    run("delete from VEMU2K_ENRAGEBYCASTE");
    run("delete from VEMU2K_ENROLAGE2");
    tran_orcl.commit();
    const QString before = schoolRows();
    for (const char* page :
         {"Dw_Master_C_Print", "Dw_Master_FST_Print", "Dw_Master_Sign_Print", "dw_master_supvar09_print"})
        printed(page);
    EXPECT_EQ(schoolRows(), before) << "these make no rows";
    // Gives each caste a number of its own, 700 plus its id: 702 for FSC, 705 for FMuslim. The
    // loops below then demand that a page has its own number and none of the other four, so a page
    // that reads the wrong caste is caught.
    for (const auto& [name, caste] : pages)
        run("insert into VEMU2K_ENRAGEBYCASTE (SCHCODE, AC_YEAR, AGEID, CASTEID, C1B) "
            "values ('0200101', '2009-10', 6, ?1, 700 + ?1)",
            {caste});
    for (const auto& [name, caste] : pages) {
        const QString page = printed(QString("Dw_Master_%1_Print").arg(name)).join('\n');
        for (const auto& [other, number] : pages)
            EXPECT_EQ(page.contains(QString::number(700 + number)), number == caste) << name << ' ' << number;
    }
    // Stores each age as its own number of boys. The sheet for classes to 8 puts the higher ages
    // into one line, which has to add them up: 17 + 18 + 19 + 20 + 21 + 22 = 117. Dropping an age
    // would give less.
    run("update VEMU2K_ENRAGEBYCASTE set C1B = AGEID where CASTEID = 0 and AGEID > 16");
    const QString shorter = printed("Dw_Master_F_Print", "0200101", pageStyle(gyear, false, 8)).join('\n');
    EXPECT_TRUE(shorter.simplified().contains("17 and above 0 0 117 ")) << "no child is left out";
}

TEST_F(PrintForms, TheReportCardShowsTheYearBefore) {
    testAnswers().printTo = folder() + "/cards.pdf";
    // Takes the year before from one school. It still gets its cover, but no report card, which
    // makes three sheets for two schools.
    run("delete from VEMU2K_MASTER where SCHCODE = '0100101' and AC_YEAR = '2008-09'");
    // Village 01000 sorts before 01001, to which school 0100101 belongs. The cover must find the
    // village by its code and not take the first one.
    run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR) values ('01000', 'Adgaon', '2008-09')");
    inPrintWindow({1, 14}, [](Window& window) {
        answer(Answer::Yes);
        click(window, "cb_printtch");
    });
    const QStringList pages = sheets(testAnswers().printTo);
    ASSERT_EQ(pages.size(), 3) << "two covers, and the card of the school that has one";
    EXPECT_TRUE(pages[0].simplified().contains("Village Barsali")) << pages[0].toStdString();
    EXPECT_TRUE(pages[2].simplified().contains("CARD - 2008-09")) << pages[2].toStdString();
    EXPECT_TRUE(pages[2].contains("0200101") && pages[2].contains("Total Enrolment"));

    // Now no school has the year before, so a run of report cards alone has nothing to give.
    run("delete from VEMU2K_MASTER where AC_YEAR = '2008-09'");
    const QString why = "The school report card shows the year before, 2008-09.";
    for (const bool prints : {true, false})
        inPrintWindow({14}, [&](Window& window) {
            // The first round has both printer and preview ticked, the second the preview alone.
            // The message differs: for paper it speaks of the whole run, for the preview of the
            // school it would have shown.
            click(window, "cbx_preview");
            if (!prints) click(window, "cbx_printyn");
            answer(Answer::Yes);
            answerOk();
            click(window, "cb_printtch");
            EXPECT_EQ(lastBox(), QString("Print Data Capture Formats: There is nothing to ") +
                                     (prints ? "print. " : "show for School \"0200101\". ") + why);
        });
    // A run that comes to nothing must not empty or remove what an earlier one has written.
    EXPECT_EQ(sheets(testAnswers().printTo).size(), 3) << "the former file stays";
}

TEST_F(PrintForms, TheOfficesOwnCodesAndVariables) {
    // Adds one code with a name and one whose name is a blank. The first has to follow the printed
    // codes on the form, the second must be left out.
    run("insert into VEMU2K_SCHMGT (SCHMGT_ID, SCHMGT_DESC, SCHMGT_PARENT, PREDEFINED) values (12, 'X', 6, "
        "1), (42, ' ', 6, 1)");
    // Four equipment variables are in use, though five get labels below: "Own 4" has to be on the
    // page and "Own 5" must not.
    run("update VEMU2K_SETTINGS set SETSUBID = 4 where SETID = 2");
    for (int variable = 1; variable <= 5; variable++)
        run("insert into VEMU2K_VARSETTINGS (VAR_ID, AC_YEAR, VAR_TYPE, VAR_LEN, VAR_LBL) values ('EQP' || "
            "?1, '2009-10', 1, 30, 'Own ' || ?1)",
            {variable});
    const QString particulars = printed("Dw_Master_A_Print").join('\n').simplified();
    EXPECT_FALSE(particulars.contains("(42)")); // this code has no name
    EXPECT_TRUE(particulars.contains("Medium of Instruction: / 01 - Assamese (1) / 02 - Bengali (2) / "));
    EXPECT_TRUE(particulars.contains(QRegularExpression("9 No Response /.* X \\(12\\) ")))
        << particulars.toStdString();
    // A variable whose label is blank keeps its place under the general word, between the labels
    // of 2 and 4.
    run("update VEMU2K_VARSETTINGS set VAR_LBL = ' ' where VAR_ID = 'EQP3'");
    const QString building = printed("Dw_Master_B_Print").join('\n');
    EXPECT_TRUE(building.simplified().contains("Own 2 Variable Own 4")) << building.toStdString();
    EXPECT_TRUE(building.contains("Own 4"));
    EXPECT_FALSE(building.contains("Own 5"));
    run("update VEMU2K_TEACHER set UDV10 = '1987-06-05'");
    const QString teachers = printed("Dw_Master_C_Print").join('\n');
    EXPECT_TRUE(teachers.contains("On deputation: 1")) << "last of the legend";
    EXPECT_FALSE(teachers.contains("05/06/1987")) << "this variable isn't in use";

    run("update VEMU2K_SETTINGS set SETSUBID = 5 where SETID = 1");
    for (const char* variable : {"GEN1", "ENROL3", "INCNT1", "INCNT2", "UINCNT1"})
        run("insert into VEMU2K_VARSETTINGS (VAR_ID, AC_YEAR, VAR_TYPE, VAR_LEN, VAR_LBL) "
            "values (?1, '2009-10', 1, 30, 'Own ' || ?1)",
            {variable});
    // GEN1, INCNT1 and the other equipment variables stay without a regional label. That lets the
    // Hindi pages show which variables they leave out.
    run("update VEMU2K_VARSETTINGS set LANGUAGE_DESC = 'regional' where VAR_ID in ('EQP1', 'ENROL3', "
        "'INCNT2', 'UINCNT1')");
    // Sheets are joined by form feeds, so a result without one is a page that took a single sheet.
    const auto hindi = [this](const char* page) {
        return printed(page, "0200101", pageStyle(gyear, true, 12)).join('\f');
    };
    const QString all = hindi("Dw_Master_A_Print");
    EXPECT_TRUE(all.contains("Own GEN1") && all.contains("English (19)") && !all.contains('\f'))
        << "one sheet";
    EXPECT_TRUE(hindi("Dw_Master_C_Print").contains("05/06/1987"));
    // The others show only what has a Hindi label.
    const auto own = [&](const char* page) {
        QStringList labels;
        // Collects the labels in the order in which they stand on the page and cuts off "Own ".
        // The equipment label "Own 1" becomes "1", and INCNT1 must be missing from the incentives.
        for (auto label = QRegularExpression("Own \\w+").globalMatch(hindi(page)); label.hasNext();)
            labels << label.next().captured().mid(4);
        return labels.join(' ');
    };
    EXPECT_EQ(own("Dw_Master_B_Print"), "1");
    EXPECT_EQ(own("Dw_Master_DE_Print"), "ENROL3");
    EXPECT_EQ(own("Dw_Master_IJ_Print"), "INCNT2 UINCNT1");
    // The label "regional" in Latin letters wasn't printed, and the ordinary label stood in for
    // it. A text in Devanagari letters is printed as it is.
    run("update VEMU2K_VARSETTINGS set LANGUAGE_DESC = 'अपना' where VAR_ID = 'EQP1'");
    EXPECT_TRUE(hindi("Dw_Master_B_Print").contains("अपना")) << "in the page's own font";
    // The first general variable has a label here. The test stores none for the second, which
    // prints under its stock name.
    const QString classes = printed("Dw_Master_A1_Print").join('\n');
    EXPECT_TRUE(classes.contains("Own GEN1") && classes.contains("General variable 2"));
}

TEST_F(PrintForms, ClassesThatAreLeftOutDontCount) {
    // With class 9 counted the total of boys is 300 + 411 = 711, and without it 300. So 711 may be
    // on the sheet to class 12, but not on the one to class 8.
    run("update VEMU2K_ENROLMENT09 set C1_B = 300, C9_B = 411 where CASTEID = 1");
    for (const int lastClass : {8, 12})
        EXPECT_EQ(printed("Dw_Master_DE_Print", "0200101", pageStyle(gyear, false, lastClass))
                      .join('\n')
                      .contains("711"),
                  lastClass == 12);
    const QStringList streams =
        printed("dw_tarvo_enrolmentbystream_print", "0200101", pageStyle(gyear, false, 8));
    EXPECT_TRUE(streams.first().contains("XII")) << "classes that no other page has";

    run("update VEMU2K_ENROLMENTBYSTREAM set C11_B = 5 where STREAMID = 1 and CASTEID = 1 and SCHCODE = "
        "'0200101'");
    const QString filled = printed("dw_tarvo_enrolmentbystream_print").join('\n');
    // Looks for a line of totals with four zeros and then the 5 pupils just stored; the second
    // pattern wants a line with eight zeros. Both need the columns kept apart by spaces, as
    // sheets() delivers them.
    EXPECT_GT(filled.count(QRegularExpression("Total( +0){4} +5")), 0) << filled.toStdString();
    EXPECT_GT(filled.count(QRegularExpression("Total( +0){8}")), 0) << "a stream without pupils";
}

TEST_F(PrintForms, SchoolsWithoutTheYearGetBlankFormsAndNoRows) {
    run("delete from VEMU2K_MASTER where AC_YEAR = '2009-10' and SCHCODE like '01%'");
    tran_orcl.commit();
    const QString before = schoolRows();
    testAnswers().printTo = folder() + "/run.pdf";
    inNextWindow([](Window& window) {
        choose(window, "ddlb_lang", "19 - English");
        // The school has no row in 2009-10 any more, so it is picked while 2008-09 is chosen. The
        // test relies on the chosen schools staying when the year changes afterwards.
        choose(window, "ddlb_year", "2008-09");
        choose(window, "ddlb_blk", "01 - Amla");
        click(window, "cb_moveall");
        choose(window, "ddlb_year", "2009-10");
        click(window, "cbx_printyn");
        answer(Answer::Yes);
        click(window, "cb_printtch");
        click(window, "cb_close");
    });
    openWindow("w_printall_report_new", "P");
    const QStringList forms = sheets(testAnswers().printTo);
    EXPECT_GE(forms.size(), 6);
    for (const QString& sheet : forms) {
        // The words "School Code" tell the report card from the forms, so its sheet is checked for
        // the older year and the others for 2009-10.
        const QString year =
            sheet.contains("School Code") ? "2008-09" : "2009-10"; // the report card shows the year before
        EXPECT_TRUE(sheet.contains("0100101") && sheet.contains("GPS Barsali") && sheet.contains(year));
    }
    // Printing blank forms must not begin the year for this school in any of the tables.
    EXPECT_EQ(schoolRows(), before);
}

TEST_F(PrintForms, APageThatCantBeReadEndsTheRun) {
    testAnswers().printTo = folder() + "/run.pdf";
    inPrintWindow({2, 5, 6}, [](Window& window) {
        // Unlike the table of laboratories, which makes its page drop out of the run, this one
        // ends the run. Page 2 comes before the page that fails, yet it isn't printed either: a
        // run goes to paper whole or not at all.
        run("drop table VEMU2K_MDM");
        answer(Answer::Yes);
        answerOk();
        click(window, "cb_printtch");
        EXPECT_TRUE(lastBox().contains("B1. Mid Day Meal for School") && lastBox().contains("VEMU2K_MDM"))
            << lastBox().toStdString();
    });
    EXPECT_TRUE(lastBox().contains("Nothing has been printed."));
    EXPECT_FALSE(QFile::exists(testAnswers().printTo));
}

TEST_F(PrintForms, ARunThatCantBeStoredIsTold) {
    testAnswers().printTo = folder() + "/taken.pdf";
    // A folder with the name of the output file makes writing it fail.
    QDir().mkdir(testAnswers().printTo);
    inPrintWindow({2}, [folder = folder()](Window& window) {
        answer(Answer::Yes);
        answerOk();
        click(window, "cb_printtch");
        EXPECT_TRUE(lastBox().startsWith("Print Data Capture Formats: This could not be printed."))
            << lastBox().toStdString();
        // The same window is used again with a path that can be written, to show that the failure
        // leaves nothing behind that stops the next run. Two schools with one sheet each make the
        // two sheets expected below.
        testAnswers().printTo = folder + "/run.pdf";
        answer(Answer::Yes);
        click(window, "cb_printtch");
    });
    EXPECT_EQ(sheets(testAnswers().printTo).size(), 2) << "the next one can";
}

/// Cancels a run in the dialog that shows its progress.
TEST_F(PrintForms, CancelEndsTheRun) {
    testAnswers().printTo = folder() + "/run.pdf";
    QString progress;
    inPrintWindow({1, 2, 3, 4, 5, 6}, [&](Window& window) {
        // Makes the run long enough to be cancelled. With the two schools of the helper there are
        // 202 entries, and 202 times 7 sheets gives the 1414 of the progress text.
        for (int copy = 1; copy <= 200; copy++)
            window.control<ListBox>("lb_schlistready")
                ->addItem(QString("01%1 - School").arg(copy, 5, 10, QChar('0')));
        // The click on the print button doesn't return until the run is over, so the cancelling
        // has to come from a timer that fires in between.
        QTimer user;
        QObject::connect(&user, &QTimer::timeout, [&] {
            auto* dialog = qobject_cast<QDialog*>(QApplication::activeModalWidget());
            // The timer also fires while no dialog is up, or one without a button; it then waits
            // for the next turn.
            if (!dialog || !dialog->findChild<QPushButton*>()) return;
            // The text is kept before the click, since the dialog may be gone after it.
            if (const auto* text = dialog->findChild<Label*>()) progress = text->text();
            dialog->findChild<QPushButton*>()->click();
        });
        user.start(0);
        answer(Answer::Yes);
        answerOk();
        click(window, "cb_printtch");
        EXPECT_TRUE(lastBox().contains("cancelled") && lastBox().endsWith("Nothing has been printed."))
            << lastBox().toStdString();
    });
    EXPECT_FALSE(QFile::exists(testAnswers().printTo));
    EXPECT_TRUE(progress.endsWith(" of 1414")) << "sheets, seven a school: " << progress.toStdString();
}

/// Types something of its own into every field of the entry form, and finds it on the section's page.
TEST_F(PrintForms, EveryAnswerStandsOnPaper) {
    settings().write(settingsGroup,
                     {{"EntryUpto", "3"}, {"MDMEntry", "0"}, {"TARVOEntry", "0"}, {"ClsByCond912", "0"}});
    run("update VEMU2K_SETTINGS set SETSUBID = 10 where SETID in (1, 2, 3)");
    // With one medium section 9 would repeat the figures of section 7.
    run("update VEMU2K_MASTER set MEDINSTR2 = 19, WORKDAYS = 220");
    School school{.code = "0200101", .name = "GHSS Khedi", .year = gyear};
    ASSERT_TRUE(readSchool(school));
    // Counts on through all pages and sections, so that neighbouring fields get different values.
    int last = 0;
    for (const PrintedPage& page : printedPages()) {
        if (page.caste) continue;
        // How often each text was typed for this page. Narrow columns can give the same text more
        // than once, and then it must be on paper as many times.
        QHash<QString, int> typed;
        for (const int number : page.sections) {
            const Section& section = *findSection(number);
            if (!section.form) continue;
            // The form can only be filled in if the school has its rows, so missing ones are made
            // first. A section without an entry form has been passed over.
            ASSERT_TRUE(section.completeRows(school))
                << section.title << ": " << tran_orcl.SQLErrText.toStdString();
            DataStore form;
            form.setTransaction(tran_orcl);
            form.setDefinition(section.form(school));
            ASSERT_GT(form.retrieve({school.code, school.year, 0}), 0) << section.title;
            // Keyed by column, so a column with several cells in the form is filled in once for
            // each row.
            QHash<QString, const Cell*> fields;
            for (const Block& block : form.definition().detail)
                for (const Line& line : block.lines)
                    for (const Cell& cell : line)
                        if (cell.look == Look::Field) fields[cell.column] = &cell;
            for (int row = 1; row <= form.rowCount(); row++)
                for (const auto& [field, cell] : fields.asKeyValueRange()) {
                    // Whether a cell can be seen may depend on the row, so it is asked for each
                    // row. A hidden field could not be typed into and isn't expected on paper.
                    if (cell->visible && !cell->visible(form.row(row))) continue;
                    const Column& column = form.definition().columns[form.definition().columnIndex(field)];
                    if (!column.placeNow.isEmpty()) continue; // only places that exist can be chosen
                    last++;
                    // Cuts the number to the column's width and to four digits at most: 1234
                    // becomes 34 in a column of two. Texts wider than six get a "t" in front, as
                    // in "t1234".
                    QString text = QString::number(last % int(std::pow(10, std::min(column.width, 4))));
                    if (column.type == Type::Text && column.width > 6) text.prepend('t');
                    Value value = column.type == Type::Text ? Value(text) : Value(text.toInt());
                    if (column.type == Type::Date) {
                        // Dates are stored in ISO form but printed with the day first. A count of
                        // 31 is stored as 1960-02-01 and looked for as 01/02/1960.
                        const QDate date = QDate(1960, 1, 1).addDays(last);
                        value = date.toString(Qt::ISODate);
                        text = date.toString("dd/MM/yyyy");
                    }
                    form.setItem(row, field, value);
                    typed[text]++;
                }
            ASSERT_EQ(form.update(), 1)
                << form.updateFault().column.toStdString() << ": " << form.updateFault().text.toStdString();
        }
        QHash<QString, int> shown;
        // Printed right after its own sections have been stored, before the sections of the next
        // page can write over shared columns.
        const QStringList sheets = printed(page.name);
        EXPECT_TRUE(page.item < 2 || page.item > 3 || sheets.size() == 1) << "A and A1 take one each";
        for (const QString& sheet : sheets)
            for (const QString& word : sheet.split(QRegularExpression("\\s+"))) shown[word]++;
        // At least as often, not exactly: a short number may also be on the sheet as a code, a
        // class or a year.
        for (const auto& [text, times] : typed.asKeyValueRange())
            EXPECT_GE(shown[text], times) << page.name.toStdString() << ": " << text.toStdString();
    }

    // The last word of the text must still be found when the entry form itself is printed, so a
    // long text may be wrapped but not cut off.
    run("update VEMU2K_TEACHER set UDV5 = 'Texts longer than a column'");
    DataStore teachers; // the teachers as the entry form prints them
    teachers.setTransaction(tran_orcl);
    teachers.setDefinition(findSection(5)->form(school));
    ASSERT_GT(teachers.retrieve({school.code, school.year}), 0);
    ASSERT_TRUE(savePdf(teachers, folder() + "/teachers.pdf"));
    EXPECT_TRUE(sheets(folder() + "/teachers.pdf").join(' ').contains("column"));
}

TEST_F(PrintForms, PagesInOneGo) {
    testAnswers().printTo = folder() + "/run.pdf";
    const auto deleteRows = [] {
        for (const char* table : {"MDM", "REPEATERS", "ATTENDANCE09", "LABDETAILS"})
            run(QString("delete from VEMU2K_") + table);
        tran_orcl.commit();
    };
    // Counts for each year how many of the four tables have rows. "2009-10 4" means that all four
    // were filled in that year and that no other year has any.
    const auto yearsWithRows = [] {
        return stored("select AC_YEAR, count(distinct part) from (select AC_YEAR, 1 as part from VEMU2K_MDM "
                      "union all select AC_YEAR, 2 from VEMU2K_REPEATERS "
                      "union all select AC_YEAR, 3 from VEMU2K_ATTENDANCE09 "
                      "union all select AC_YEAR, 4 from VEMU2K_LABDETAILS) group by 1");
    };
    // No page is ticked, because cb_printall and cb_printall_enr print fixed collections and don't
    // go by the ticks.
    inPrintWindow({}, [=](Window& window) {
        deleteRows();
        // Empties the choice and takes the block that is still showing, so one school remains. The
        // counts of five sheets are for this school alone.
        click(window, "cb_removeall");
        click(window, "cb_moveall");
        choose(window, "ddlb_classes", "1-1 to 8 (Elementary)");
        choose(window, "ddlb_lang", "04 - Hindi");
        click(window, "cbx_preview");
        answer(Answer::Yes);
        click(window, "cb_printall");
        const DataView& preview = *window.control<DataView>("dw_1");
        EXPECT_EQ(preview.title(), "Dw_Master_Print_aa1bb1");
        EXPECT_EQ(preview.pageCount(), 5);
        EXPECT_EQ(yearsWithRows(), "2009-10 4") << "of all sections, in the year in use";
        screenshot(window, "print-onego");

        deleteRows();
        choose(window, "ddlb_year", "2008-09");
        answer(Answer::Yes);
        click(window, "cb_printall");
        // The run for 2008-09 makes no rows, neither in that year nor in the year in use.
        EXPECT_EQ(yearsWithRows(), "");
        choose(window, "ddlb_year", "2009-10");

        // Sends the second collection to a path of its own, "run.pdfC", so that the first file
        // stays to be read. The letter is cut off again below.
        testAnswers().printTo += 'C';
        choose(window, "ddlb_classes", "2-1 to 10 (Secondary)");
        choose(window, "ddlb_lang", "19 - English");
        answer(Answer::Yes);
        click(window, "cb_printall_enr");
        EXPECT_EQ(yearsWithRows(), "2009-10 4");
    });
    const QString others = sheets(testAnswers().printTo).join(' ').simplified();
    EXPECT_TRUE(others.startsWith("C. Teachers"));
    EXPECT_TRUE(others.contains(" IX X Total ")) << others.toStdString();
    testAnswers().printTo.chop(1);
    const QStringList pages = sheets(testAnswers().printTo);
    EXPECT_EQ(pages.size(), 5); // the page on the building takes two sheets
    EXPECT_FALSE(pages[0].contains("Particulars")) << "they follow the language";
}

/// The head teacher would have to write over them.
TEST_F(PrintForms, AnswersThatNobodyGavePrintEmpty) {
    // A school whose rows have just been made holds nothing but the default values of the tables.
    addSchool("0300101", "New", "2009-10");
    ASSERT_TRUE(makeSchoolRows("0300101", "New"));
    /// How many lines of a page end in a number.
    const auto answers = [this](const char* page) {
        // Finds a number at the end of a line with three or more spaces before it, as it stands in
        // an answer box. "Toilets      3" counts, while "Class 3" doesn't. The text up to the
        // school's code is skipped, so the code itself isn't counted.
        static const QRegularExpression box("\\S   +\\d+$", QRegularExpression::MultilineOption);
        qsizetype found = 0;
        for (const QString& sheet : printed(page, "0300101")) found += sheet.section("0300101", 1).count(box);
        return found;
    };
    for (const char* page :
         {"Dw_Master_A1_Print", "Dw_Master_B_Print", "Dw_Master_B1_Print", "Dw_Master_DE_Print"})
        EXPECT_EQ(answers(page), 0) << page;
    // Shows that the page was really printed and that the zero above doesn't come from an empty
    // sheet.
    EXPECT_TRUE(printed("Dw_Master_DE_Print", "0300101").join('\n').contains("Sections"));
    EXPECT_FALSE(printed("Dw_Master_GH_Print", "0300101").join('\n').contains("No Response"))
        << "room for the first medium";

    // As a school begins its next year: some answers are carried, the others are the tables' own.
    run("update VEMU2K_MASTER set TOILETG = 3, SCHRESI = 2, CAL_YN = 2, LIBRARY_YN = 2, WORKDAYS = 0 "
        "where SCHCODE = '0300101'");
    EXPECT_EQ(answers("Dw_Master_B_Print"), 1);
    EXPECT_EQ(answers("Dw_Master_A1_Print"), 1);
    run("update VEMU2K_MDM set WATER_YN = 1 where SCHCODE = '0300101'");
    EXPECT_EQ(answers("Dw_Master_B1_Print"), 1);

    // The row holds placeholder texts and codes, as for a teacher who has been added but not
    // filled in. None of them may be printed.
    run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHCODE, TCHNAME, SEX, CASTE, CATEGORY, "
        "SCIENCEUPTO) "
        "values ('0300101', '2009-10', 1, 'Tch Code', 'Type Tch Name Here', 9, 9, 9, 9)");
    const auto teacher = [this] {
        const QString page = printed("Dw_Master_C_Print", "0300101").join('\n');
        // Cuts out what lies between the end of the column headings and the legend below the list,
        // which is the teacher's own line.
        return page.section("special needs", 1).section("Sex:", 0, 0).simplified();
    };
    EXPECT_EQ(teacher(), "1") << "his number";
    run("update VEMU2K_TEACHER set DOB = '1960-05-31' where SCHCODE = '0300101'");
    EXPECT_EQ(teacher(), "1 31/05/1960") << "his name isn't known yet";
    run("update VEMU2K_TEACHER set TCHNAME = 'Asha', TRNCRC = 12 where SCHCODE = '0300101'");
    const QString kept = teacher();
    EXPECT_TRUE(kept.contains("Asha") && kept.endsWith(" 12")) << kept.toStdString();

    // With work days and a day without food stored, the school counts as having answered, and
    // zeros are printed from now on. The number of lines with an answer jumps, and the teacher's
    // line gains four zeros although his row is unchanged.
    run("update VEMU2K_MASTER set WORKDAYS = 220 where SCHCODE = '0300101'");
    run("update VEMU2K_MDM set DAYS_WITHOUTFOOD = 4 where SCHCODE = '0300101'");
    EXPECT_GT(answers("Dw_Master_A1_Print"), 20) << "now they are answers";
    EXPECT_GT(answers("Dw_Master_B_Print"), 30);
    EXPECT_GT(answers("Dw_Master_B1_Print"), 8);
    EXPECT_EQ(teacher().count(" 0"), kept.count(" 0") + 4) << "trainings and days on other work";
}

TEST_F(PrintForms, EverySheetNamesItsSchoolInBothLanguages) {
    for (const PrintedPage& page : printedPages())
        for (const bool hindi : {false, true})
            for (const QString& sheet :
                 printed(page.name, "0200101", pageStyle(gyear, hindi, hindi ? 8 : 12)))
                EXPECT_TRUE(sheet.contains("0200101")) << sheet.toStdString();
}

TEST_F(PrintForms, TheOlderWindowTicksPagesByPreset) {
    testAnswers().printTo = folder() + "/run.pdf";
    inNextWindow([](Window& window) {
        // Gives the names of the ticked boxes without their "cbx_", sorted so that the order of
        // the controls in the window doesn't matter.
        const auto ticked = [&] {
            QStringList names;
            for (const CheckBox* box : window.findChildren<CheckBox*>())
                if (box->isChecked()) names << box->objectName().mid(4);
            names.sort();
            return names.join(' ');
        };
        EXPECT_EQ(ticked(), "a a1 b b1mdm c cover preview schcard");
        // Opens the preview window, reads the title of its page and closes it again, so that the
        // next call gets a new window with the page of that moment.
        const auto previewed = [] {
            openWindow("w_preview");
            Window& preview = openedWindow("w_preview");
            settle();
            screenshot(preview, "print-preview");
            const QString title = preview.control<DataView>("dw_1")->definition().title;
            preview.close();
            return title;
        };
        window.control<DropDownList>("ddlb_selectcbx")->setFocus();
        for (const char* next : {"cbx_a", "cbx_b", "cbx_c", "cbx_d"}) {
            press(window, "Tab");
            EXPECT_EQ(window.focusWidget()->objectName(), next);
        }
        press(window, "Alt+M");
        EXPECT_TRUE(window.control<DropDownList>("ddlb_mgt")->hasFocus());
        EXPECT_EQ(previewed(), "A. School Particulars") << "before any run";
        // Ticked by hand to show that the presets leave this box and the preview alone: both are
        // still ticked after "Un-Select All".
        click(window, "cbx_attendance");
        choose(window, "ddlb_selectcbx", "4 - Enrolment");
        EXPECT_EQ(ticked(), "attendance d f fmuslim fobc fsc fst g i k preview schcard");
        choose(window, "ddlb_selectcbx", "3 - Un-Select All");
        EXPECT_EQ(ticked(), "attendance preview");
        click(window, "cbx_attendance");
        click(window, "cbx_a1");
        click(window, "cbx_schcard");
        choose(window, "ddlb_blk", "02 - Betul");
        click(window, "cb_moveall");
        // The second click must not add the school again; the list still has one entry.
        click(window, "cb_moveall");
        EXPECT_EQ(window.control<ListBox>("lb_schlistready")->totalItems(), 1);
        click(window, "cbx_printyn");
        answer(Answer::Yes);
        click(window, "cb_printtch");
        screenshot(window, "print-older");

        // The pages of the run in their order. The preview window then shows the last of them, the
        // report card.
        EXPECT_EQ(window.control<DataView>("dw_1")->title(), "Dw_Master_A1_Print_1_12, dw_rpt_schrepcrd_2k6");
        EXPECT_EQ(previewed(), "School report card") << "the last page of the run";
        click(window, "cb_close");
    });
    openWindow("w_printall_report", "P");
    const QString page = sheets(testAnswers().printTo).join('\n');
    EXPECT_TRUE(page.simplified().contains("/ 04 - Hindi / ")) << page.toStdString();
    EXPECT_TRUE(page.simplified().contains("CARD - 2008-09")) << page.toStdString();
}

TEST_F(PrintForms, RegionalTextsNeedTheirFont) {
    run("update VEMU2K_SCHMGT set LANGUAGE_DESC = 'regional' where SCHMGT_ID = 3");
    // Prints the page anew at each call, so it sees the font that was stored just before.
    const auto managements = [this] {
        return printed("Dw_Master_A_Print", "0200101", pageStyle(gyear, true, 12)).join('\n').simplified();
    };
    EXPECT_TRUE(managements().contains("3 Local body"));
    // Naming a font isn't enough for the regional text to be used: with this one the ordinary name
    // stays, and with the next one the regional text takes its place.
    run("update VEMU2K_FONTMASTER set FONT_NAME = 'Lohit Devanagari' where LANGUAGE_ID = 4");
    EXPECT_TRUE(managements().contains("3 Local body")) << "its letters are others";
    run("update VEMU2K_FONTMASTER set FONT_NAME = 'DejaVu Sans' where LANGUAGE_ID = 4");
    EXPECT_TRUE(managements().contains(QString("regional %1 3]").arg(QChar(0xBE))))
        << managements().toStdString();
}
