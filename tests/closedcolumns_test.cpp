/*
 * Checks which columns the closing functions shut, by counting those whose tab order is 0. The
 * first tests put a whole table on a plain page, so that the counts depend on the function, the
 * school or setting, and the format, and not on the layout of a real form. Others run the closings
 * on the pages of the older sections and read the open classes from the captions, or follow the
 * titles and media of the pages of 2001. The global newdcf switches between the formats, so tests
 * have to leave it as they found it.
 */
#include "dcf/closedcolumns.h"
#include "dcf/olderpages.h"
#include "dcf/oldersections.h"
#include "forms/olderforms.h"
#include "platform/data/shapes.h"
#include "schema/columnsof.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QRegularExpression>

/// The functions that close columns, each asked how many close on a page that shows a whole table.
class ClosedColumnsTest : public WindowTest {
protected:
    ClosedColumnsTest() { openDistrict(); }
    // Runs after a failed test as well, so a test that ends with newdcf false doesn't pass the
    // older format on to the next.
    ~ClosedColumnsTest() override { newdcf = true; }

    // Gives each column of the table a caption with its own name, so that makeList() has a place
    // for all of them and no column is missing from the count.
    static void showTable(DataStore& form, const char* table) {
        Definition d{.columns = columnsOf(table), .table = table};
        std::vector<Caption> captions;
        for (const Column& column : d.columns)
            captions.push_back({.column = column.name, .text = column.name});
        makeList(d, captions);
        form.setDefinition(d);
    }
    static int closed(const DataStore& form) {
        return int(std::ranges::count_if(form.definition().columns, [&](const Column& column) {
            return form.tabOrder(column.name) == 0;
        }));
    }
};

TEST_F(ClosedColumnsTest, ClassesThatTheSchoolDoesNotTeach) {
    // Opens everything from the lowest class up to XII, so what closes lies below the school.
    const auto low = [](int lowest) {
        return School{.lowClass = lowest, .highClass = 12, .prePrimary = true};
    };
    // The counterpart: the school begins with I, so what closes lies above its highest class.
    const auto high = [](int highest) {
        return School{.lowClass = 1, .highClass = highest, .prePrimary = true};
    };
    School none = high(11);
    none.prePrimary = false;
    const char *admissions = "VEMU2K_ENROLAGE2", *enrolment = "VEMU2K_ENROLMENT09",
               *ages = "VEMU2K_ENRAGEBYCASTE", *exams = "VEMU2K_EXAMINATION09",
               *media = "VEMU2K_ENRCASTEMEDIUM", *older = "VEMU2K_ENROLAGE", *disabled = "VEMU2K_DISABILITY",
               *wide = "VEMU2K_ENRCENTXAM";
    const struct {
        const char* name;
        const ColumnClosing& close;
        const char* table;
        School school;
        int columns, inOlderFormat;
    } cases[] = {
        {"wf_lowclass_grade", wf_lowclass_grade, admissions, low(8), 56, 56},
        {"wf_lowclass_grade", wf_lowclass_grade, admissions, low(9), 0, 0},
        {"wf_highclass_grade", wf_highclass_grade, admissions, high(5), 56, 24},
        {"wf_highclass_grade", wf_highclass_grade, admissions, high(1), 0, 0},
        {"wf_lowclass_grade_2k6", wf_lowclass_grade_2k6, admissions, low(12), 88, 88},
        {"wf_highclass_grade_2k6", wf_highclass_grade_2k6, admissions, high(8), 32, 0},
        {"wf_highclass_grade_2k6", wf_highclass_grade_2k6, admissions, high(9), 24, 24},
        {"untaughtClasses", untaughtClasses, admissions, low(3), 44, 44},
        {"untaughtClasses", untaughtClasses, wide, high(5), 171, 171},
        {"untaughtClasses", untaughtClasses, older, high(5), 70, 70},
        {"untaughtClasses", untaughtClasses, disabled, high(5), 154, 154},
        {"wf_lowclass_rptr_2k6", wf_lowclass_rptr_2k6, enrolment, low(11), 20, 20},
        {"wf_lowclass_rptr_2k6", wf_lowclass_rptr_2k6, enrolment, low(12), 0, 0},
        {"wf_highclass_rptr_2k6", wf_highclass_rptr_2k6, enrolment, high(5), 14, 14},
        {"wf_lowclass_medium_2k6", wf_lowclass_medium_2k6, ages, low(3), 4, 4},
        {"wf_highclass_medium_2k6", wf_highclass_medium_2k6, ages, high(5), 14, 14},
        {"wf_lowclass_exam_2k6", wf_lowclass_exam_2k6, exams, low(6), 10, 10},
        {"wf_lowclass_exam_2k6", wf_lowclass_exam_2k6, exams, low(12), 20, 20},
        {"wf_highclass_exam", wf_highclass_exam, exams, high(5), 10, 10},
        {"wf_highclass_exam", wf_highclass_exam, exams, high(-1), 0, 0},
        {"wf_low_class", wf_low_class, media, low(4), 51, 45},
        {"wf_low_class", wf_low_class, media, none, 16, 0},
        {"wf_high_class", wf_high_class, media, high(4), 136, 60},
        {"wf_high_class123", wf_high_class123, media, high(2), 170, 170},
        {"wf_high_class_628", wf_high_class_628, media, high(8), 68, 68},
        {"wf_low_class_2k6", wf_low_class_2k6, media, none, 16, 16},
        {"wf_low_class_2k6", wf_low_class_2k6, media, low(7), 102, 102},
        {"wf_high_class_2k6", wf_high_class_2k6, media, high(11), 17, 17},
        {"wf_lowclass_age", wf_lowclass_age, older, low(4), 58, 58},
        {"wf_lowclass_age", wf_lowclass_age, older, low(6), 96, 96},
        {"wf_highclass_age", wf_highclass_age, older, high(3), 108, 80},
        {"wf_lowclass_age_2k6", wf_lowclass_age_2k6, older, low(10), 148, 148},
        {"wf_highclass_age_2k6", wf_highclass_age_2k6, older, none, 22, 22},
        {"wf_lowclass_rptr", wf_lowclass_rptr, admissions, low(8), 98, 98},
        {"wf_highclass_rptr", wf_highclass_rptr, admissions, high(2), 140, 36},
        {"wf_lowclass_medium", wf_lowclass_medium, disabled, low(8), 56, 56},
        {"wf_highclass_medium", wf_highclass_medium, disabled, high(8), 32, 0},
        {"wf_lowclass_disable", wf_lowclass_disable, disabled, low(8), 98, 84},
        {"wf_highclass_disable", wf_highclass_disable, disabled, high(3), 126, 60},
        {"wf_lowclass_disable_2k6", wf_lowclass_disable_2k6, disabled, low(11), 140, 120},
        {"wf_highclass_disable_2k6", wf_highclass_disable_2k6, disabled, none, 28, 28},
        {"wf_lowclass_exam", wf_lowclass_exam, wide, low(8), 24, 8},
        {"wf_lowclass_exam", wf_lowclass_exam, wide, low(10), 48, 16},
        {"wf_lowclass_exam", wf_lowclass_exam, wide, low(12), 56, 16},
    };
    for (const auto& [name, close, table, school, columns, inOlderFormat] : cases)
        for (const bool isNew : {true, false}) {
            // A new form for each format, because closed columns stay closed and the second count
            // would include the first.
            DataStore form;
            showTable(form, table);
            // Has to be set before close(), whose result depends on it.
            newdcf = isNew;
            close(form, school);
            EXPECT_EQ(closed(form), isNew ? columns : inOlderFormat)
                << name << ", classes " << school.lowClass << " to " << school.highClass;
        }
}

TEST_F(ClosedColumnsTest, OlderSectionsAskForTheClassesOfTheSchool) {
    // Builds the section's page for the school, runs all its closings in their order, and returns
    // the classes that can still be typed into.
    const auto openClasses = [](int section, const School& school) {
        DataStore form;
        form.setDefinition(olderFormat.find(section)->form(school));
        for (const ColumnClosing* close : olderFormat.find(section)->closings) (*close)(form, school);
        QSet<QString> classes;
        // A caption may join several headings by ", ", and only Roman numerals count as classes.
        // One open column is enough for a class to be in the set, so a class that is closed in
        // part still counts as open.
        for (const Column& column : form.definition().columns)
            for (const QString& heading : form.caption(column.name).split(", "))
                if (form.tabOrder(column.name) > 0 &&
                    QRegularExpression("^[IVX]+$").match(heading).hasMatch())
                    classes << heading;
        return classes;
    };
    for (const int section : {5, 6, 7, 8, 9, 12, 13}) {
        // The school has one medium, 4; the code 98 fills the other places and appears as "None"
        // in the test of 2001 below.
        School school{.year = "2000-01", .lowClass = 1, .highClass = 5, .media = {4, 98, 98, 98}};
        const bool isExamination = section == 12; // its columns also stand for IV and VIII
        // The same set is expected for both schools, whether the classes end with V or begin with
        // VI.
        const QSet<QString> examined{"V", "VII"};
        EXPECT_EQ(openClasses(section, school),
                  isExamination ? examined : QSet<QString>({"I", "II", "III", "IV", "V"}))
            << section;
        // Moves the same school to VI to VIII: classes that were open have to close and the others
        // to open, so both ends are tested.
        school.lowClass = 6;
        school.highClass = 8;
        EXPECT_EQ(openClasses(section, school),
                  isExamination ? examined : QSet<QString>({"VI", "VII", "VIII"}))
            << section;
    }
}

// Each row is tried with none to three variables in use, and the number in use is the index into
// columns. wf_lowclass_incent goes 40, 32, 24, 16: every variable in use opens 8 columns, and 16
// stay closed. The counts needn't fall steadily: wf_high_incent closes nothing with none in use,
// then 32, 24 and again nothing.
TEST_F(ClosedColumnsTest, VariablesThatTheOfficeDoesNotUse) {
    const struct {
        const char* name;
        const ColumnClosing& close;
        const char* table;
        int setting;
        QList<int> columns; ///< with none, 1, 2, 3 of them in use
    } cases[] = {
        {"wf_lowclass_incent", wf_lowclass_incent, "VEMU2K_ENRCENTXAM", 5, {40, 32, 24, 16}},
        {"wf_lowclass_incentup", wf_lowclass_incentup, "VEMU2K_INCENTIVES", 15, {40, 32, 24, 16}},
        {"wf_high_incent", wf_high_incent, "VEMU2K_ENRCENTXAM", 4, {0, 32, 24, 0}},
        {"wf_novar_enrol", wf_novar_enrol, "VEMU2K_ENRCENTXAM", 4, {48, 32, 16, 0}},
        {"wf_novar_enrol_2k6", wf_novar_enrol_2k6, "VEMU2K_ENRCENTXAM", 4, {24, 16, 8, 0}},
    };
    for (const auto& [name, close, table, setting, columns] : cases)
        for (int used = 0; used <= 3; used++) {
            // Comes before close(), since the number in use reaches the function through this row
            // and not as an argument.
            run("update VEMU2K_SETTINGS set SETSUBID = ?, SETVALUE = 1 where SETID = ?", {used, setting});
            DataStore form;
            showTable(form, table);
            // The school is empty, so the counts come from the setting alone.
            close(form, {});
            EXPECT_EQ(closed(form), columns[used]) << name << ", " << used;
        }
}

TEST_F(ClosedColumnsTest, PagesOf2001) {
    w_master& form = openForm();
    jump(form, 5);
    // Puts the title of 2001 on the window and fills the array with its 12 pages; wf_set_title()
    // below has to bring the present title back.
    wf_set_dwarray(form);
    EXPECT_EQ(form.windowTitle(), "V E M U 2 0 0 1 - 0100101 (GPS Barsali) - Enrolment data");
    EXPECT_EQ(form.isdw_array.size(), 12);
    wf_set_title(form);
    EXPECT_EQ(form.windowTitle(), "V E M U 2 0 0 9 - 0100101 (GPS Barsali) - Enrolment data");

    DataStore page;
    showTable(page, "VEMU2K_DISABILITY");
    const School school{.media = {17, 99, 98, 30}};
    // Both functions work on the same page, so the counts add up: 16 columns here, and 8 more by
    // wf_mediuminstr() make 24.
    wf_supvar_gen(page, school);
    EXPECT_EQ(closed(page), 16);
    wf_mediuminstr(page, school);
    EXPECT_EQ(closed(page), 24);
    // A new definition replaces the page, and the same function is now tested for the names it
    // writes into the captions.
    page.setDefinition(olderMedia(school));
    wf_mediuminstr(page, school);
    Definition media = page.definition();
    // The texts follow the school's media 17, 99, 98 and 30; the last has no name and leaves its
    // place empty.
    for (const auto& [name, text] :
         {std::pair{"medium1", "Telgu"}, {"medium2", "Others"}, {"medium3", "None"}, {"medium4", ""}})
        EXPECT_EQ(findCell(media, name)->text, text);
    // Joined into one string, so that it also shows that 30 and 0 give no text at all.
    EXPECT_EQ(wf_setmedium_text(17) + wf_setmedium_text(99) + wf_setmedium_text(30) + wf_setmedium_text(0),
              "TelguOthers");
}
