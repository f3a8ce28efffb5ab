#include "app/globals.h"
#include "forms/countform.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/everytable.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QRegularExpression>

/// Sections 6 to 24 of the entry form and the state's pages by medium.
class CountFormsTest : public WindowTest {
protected:
    CountFormsTest() { openDistrict(); }

    static w_master& openSecondary() { return openForm("0200101 - GHSS Khedi"); }

    /// As the last line shows it.
    static Value sumOf(w_master& form, const QString& column) {
        Definition definition = form.dw_master->definition();
        return findCell(definition, column + "_total")->value(form.dw_master->row(1));
    }
    static bool showsWrongSum(w_master& form) {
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

TEST_F(CountFormsTest, OnlyClassesThatTheSchoolTeachesAreTyped) {
    setSchool("SCHCAT = 4, LOWCLASS = 6, HIGHCLASS = 8");
    w_master& form = openSecondary();
    for (const int section : {6, 7, 8, 10, 14, 16})
        for (const char* key : {"Tab", "Right"}) {
            jump(form, section);
            QSet<QString> classes;
            walk(form, key, [&] {
                classes << QString(form.dw_master->currentColumn()).remove(QRegularExpression("\\D"));
            });
            const bool hasPrePrimary = classes.remove("");
            EXPECT_EQ(classes, QSet<QString>({"6", "7", "8"})) << section << key;
            // An arrow stays in the first line, that of the sections.
            EXPECT_EQ(hasPrePrimary,
                      (section == 7 || section == 8 || section == 16) && (section != 7 || *key == 'T'))
                << section;
        }

    jump(form, 7);
    const Definition enrolment = form.dw_master->definition();
    const Cell& name = enrolment.detail[0].lines[0][0];
    EXPECT_TRUE(!name.visible || name.visible(form.dw_master->row(1))) << "the line of the sections";
    form.dw_master->setCurrentRow(2);
    form.dw_master->setCurrentColumn("C6_G");
    press(form, "Up"); // boys and girls share the number of sections
    EXPECT_EQ(form.dw_master->currentColumn(), "C6_B");
    enter(form, "C6_B", "5", 2); // general
    enter(form, "C6_B", "4", 3);
    enter(form, "C6_B", "3", 6); // minority
    EXPECT_EQ(sumOf(form, "C6_B"), Value(9));
    answerOk();
    enter(form, "C7_B", "-3");
    EXPECT_EQ(lastBox(), "Invalid Value: Value -3 not allowed here.");
    EXPECT_EQ(form.dw_master->typedText(), "-3");
}

TEST_F(CountFormsTest, MediaAreThoseOfTheSchoolThatIsOpen) {
    setSchool("MEDINSTR1 = 19, MEDINSTR2 = null, MEDINSTR3 = 99");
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
    EXPECT_EQ(form.dw_master->text(1, "C1B"), "11");
    form.close();
    settle();

    w_master& several = openSecondary();
    jump(several, 9);
    EXPECT_EQ(several.dw_master->caption("C1B", 1), "19 - English, I, Boys");
    EXPECT_EQ(several.dw_master->text(2, "MEDINSTR") + several.dw_master->text(3, "MEDINSTR"), "9899");
    enter(several, "C12G", "8", 1);
    press(several, "Tab");
    EXPECT_EQ(several.dw_master->currentRow(), 3) << "nobody is taught in no medium";
    for (const auto& [key, row] : {std::pair{"Down", 3}, {"Up", 1}, {"Up", 1}, {"Down", 3}}) {
        press(several, key);
        EXPECT_EQ(several.dw_master->currentRow(), row) << key;
        EXPECT_EQ(several.dw_master->currentColumn(), "C1G");
    }
}

TEST_F(CountFormsTest, AgesAreTypedForEachCategory) {
    w_master& form = openForm();
    jump(form, 8);
    EXPECT_FALSE(form.control("ddlb_enrcaste")->isVisible());
    click(form, "cb_enragebycaste");
    choose(form, "ddlb_enrcaste", "2 - SC");
    enter(form, "C1B", "5", 3);
    choose(form, "ddlb_enrcaste", "3 - ST");
    EXPECT_EQ(form.dw_master->number(3, "C1B"), 0);
    const auto figures = [] {
        return stored("select CASTEID || ':' || C1B from VEMU2K_ENRAGEBYCASTE where AGEID = 6 and C1B > 0");
    };
    EXPECT_EQ(figures(), "2:5");
    click(form, "cb_enragebycaste");
    EXPECT_EQ(form.control<DropDownList>("ddlb_enrcaste")->text(), "3 - ST");

    run("create trigger refuse before update on VEMU2K_ENRAGEBYCASTE begin select raise(abort, 'The disk is "
        "full.'); end");
    enter(form, "C1B", "7", 3);
    answerOk();
    choose(form, "ddlb_enrcaste", "0 - All Categories");
    EXPECT_TRUE(lastBox().endsWith("The disk is full."));
    EXPECT_EQ(form.control<DropDownList>("ddlb_enrcaste")->text(), "3 - ST");
    EXPECT_EQ(form.dw_master->number(3, "C1B"), 7);
    EXPECT_EQ(figures(), "2:5");
    run("drop trigger refuse");
    press(form, "Ctrl+N");
    EXPECT_EQ(figures(), "2:5 3:7");
    EXPECT_FALSE(form.control("cb_enragebycaste")->isVisible() || form.control("ddlb_enrcaste")->isVisible());
}

TEST_F(CountFormsTest, MoreChildrenThanEnrolledAreRefused) {
    tick({"EnrValidation"});
    w_master& form = openSecondary();
    jump(form, 7);
    enter(form, "C6_G", "30", 2);
    enter(form, "C6_G", "10", 3); // SC
    enter(form, "C6_G", "5", 6);  // minority
    jump(form, 8);
    answerOk();
    enter(form, "C6G", "41", 8);
    EXPECT_EQ(lastBox(), "Invalid value: Value 41 not allowed here: section 7 has 40 in class VI, girls.");
    EXPECT_FALSE(showsWrongSum(form));
    type(form, "30");
    press(form, "Tab");
    EXPECT_FALSE(showsWrongSum(form));
    enter(form, "C6G", "30", 9);
    EXPECT_TRUE(showsWrongSum(form));

    click(form, "cb_enragebycaste");
    choose(form, "ddlb_enrcaste", "2 - SC");
    answerOk();
    enter(form, "C6G", "11", 8);
    EXPECT_TRUE(lastBox().contains("section 7 has 10 in"));
    type(form, "0");
}

TEST_F(CountFormsTest, ExaminationsAreTypedClassByClass) {
    w_master& form = openForm();
    jump(form, 13);
    DataView& section = *form.dw_master;
    enter(form, "C5G_MIN", "1", 1);
    EXPECT_EQ(section.currentColumn() + QString::number(section.currentRow()), "C5B_GEN2");
    EXPECT_FALSE(section.setCurrentColumn("C10B_SC"));
    run("update VEMU2K_EXAMINATION09 set C10B_SC = 3 where SCHCODE = '0100101' and ITEMID = 2");
    jump(form, 13);
    EXPECT_TRUE(section.setCurrentColumn("C10B_SC")) << "figures stay in view";
    enter(form, "C5G_MIN", "1", 4);
    EXPECT_EQ(section.currentColumn() + QString::number(section.currentRow()), "C10B_GEN1");
}

TEST_F(CountFormsTest, MoreTeachersThanPostsAreRed) {
    tick({"TARVOEntry"});
    w_master& form = openSecondary();
    for (const auto& [section, classes] : {std::pair{23, "910"}, {24, "1112"}}) {
        jump(form, section);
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
    setSchool("MEDINSTR2 = 98"); // one medium: its enrolment is known
    jump(form, 7);
    enter(form, "C5_G", "7", 2);
    enter(form, "C5_G", "2", 6);
    jump(form, 14);
    click(form, "cb_statedw");
    EXPECT_EQ(form.dw_master->text(1, "C5GG") + form.dw_master->text(1, "C5MG") +
                  form.dw_master->text(1, "C5_TOTG"),
              "727");

    setSchool("MEDINSTR2 = 19");
    jump(form, 14);
    const struct {
        const char *column, *table;
    } pages[] = {{"C5GB", "ENRCASTEMEDIUM"}, {"TRNGM", "TCHCASTEMEDIUM"}, {"NUM_POSITION", "TCHCATMEDIUM"}};
    for (const auto& [column, table] : pages) {
        click(form, "cb_statedw");
        enter(form, column, "4");
        click(form, "cb_med2");
        enter(form, column, "19");
        click(form, "cb_med1");
        EXPECT_EQ(form.dw_master->text(1, column), "4");
        EXPECT_EQ(stored(QString("select MEDIUM || ':' || %1 from VEMU2K_%2 where %1 > 0 order by 1")
                             .arg(column, table)),
                  "19:19 4:4");
    }
    EXPECT_EQ(stored("select C5_TOTB from VEMU2K_ENRCASTEMEDIUM where MEDIUM = 19"), "19");
    click(form, "cb_statedw_prev");
    EXPECT_EQ(form.opt_no(), 14);
    EXPECT_GT(form.dw_master->rowCount(), 0);
    EXPECT_FALSE(form.control("cb_med1")->isVisible());

    run("update VEMU2K_DISTRICT set STNAME = 'Tamil Nadu'");
    jump(form, 14);
    click(form, "cb_statedw");
    EXPECT_EQ(form.dw_master->definition().table, "VEMU2K_ENRBYSUBJECTGRP");
    enter(form, "C12GMED2", "7", 2);
    press(form, "Ctrl+N");
    EXPECT_EQ(form.opt_no(), 15);
    EXPECT_EQ(stored("select GROUPCODE from VEMU2K_ENRBYSUBJECTGRP where C12GMED2 = 7"), "2");
}

TEST_F(CountFormsTest, AClosedSchoolIsOnlyShown) {
    tick({"TARVOEntry", "ClsByCond912", "StateDw", "EnrByMediumCaste"});
    run("update VEMU2K_DISTRICT set STNAME = 'ANDHRA PRADESH'");
    run("delete from VEMU2K_ENRMEDINSTR where SCHCODE = '0100102'"); // nor are rows made that it lacks
    run("update VEMU2K_ENROLMENT09 set C1_B = 5 where SCHCODE = '0100102'");
    tran_orcl.commit();
    const QStringList before = everyRow();
    w_master& form = openForm("0100102 - GPS Barsali Old");
    while (form.opt_no() < 24) {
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
