#include "app/globals.h"
#include "forms/countform.h"
#include "platform/system/settings.h"
#include "schema/catalogue.h"
#include "seed/f_populate_suppvar.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QRegularExpression>

/// Presses the key from the first field to the one where it goes no further; runs `visit` on each.
static void walk(w_master& form, const char* key, const std::function<void()>& visit) {
    DataView& section = *form.dw_master;
    for (QString before, field;; before = field) {
        field = QString::number(section.currentRow()) + section.currentColumn();
        if (field == before) return;
        visit();
        press(form, key);
    }
}

/// Sections 6 to 24 of the entry form and the state's pages by medium.
class CountFormsTest : public WindowTest {
protected:
    CountFormsTest() {
        openDistrict();
        f_populate_suppvar();
    }

    static void setSchool(const QString& columns, const char* school = "0200101") {
        run("update VEMU2K_MASTER set " + columns + " where SCHCODE = ? and AC_YEAR = '2009-10'", {school});
        tran_orcl.commit();
    }
    static void tick(const QStringList& names) {
        QMap<QString, QString> values;
        for (const QString& name : names) values.insert(name, "0");
        settings().write(settingsGroup, values);
    }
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

/// Whether the headings over a count say the same as its title in the table catalogue.
static void expectHeadings(const QStringList& headings, const QString& title) {
    static const QHash<QString, QString> words{{"PP", "Pre-primary"},
                                               {"Muslim Minority", "minority"},
                                               {"Others", "other"},
                                               {"Enrolled", "Enrolment"},
                                               {"All", ""},
                                               {"Number of classrooms by condition", "Classrooms"},
                                               {"Total classrooms", "Classrooms"},
                                               {"Regular teachers", "regular"},
                                               {"Other teachers", "other"},
                                               {"Average size in sq.m.", "Average size"},
                                               {"Area (sq.m.)", "Area"},
                                               {"Present Condition", "Condition"},
                                               {"Value", "Answer"},
                                               {"new admissions", "new"},
                                               {"transfer cases", "transferred"},
                                               {"04 - Hindi", "medium 1"},
                                               {"19 - English", "medium 2"},
                                               {"In position", "Teachers in position"}};
    for (QString heading : headings) {
        heading = words.value(heading, heading);
        for (int number = 1; number <= 12; number++)
            if (heading.remove("Class ") == classHeading(QString::number(number)))
                heading = "Class " + QString::number(number);
        const QRegularExpression word("\\b" + QRegularExpression::escape(heading) + "\\b",
                                      QRegularExpression::CaseInsensitiveOption);
        EXPECT_TRUE(title.contains(word))
            << headings.join(", ").toStdString() << " over " << title.toStdString();
    }
}

/// In SQL, what the lines of a table are called.
static QString lineName(const QString& table) {
    const auto entity = [](const QString& list, const QString& column) {
        return "(select trim(ENTITY_DESC) from VEMU2K_ENTITYMASTER where TABLE_ID = " + list +
               " and ENTITY_ID = " + column + ')';
    };
    const auto code = [](const QString& list, const QString& column, const QString& more = {}) {
        const QString prefix = QString(list).remove("MASTER");
        return "(select trim(" + prefix + "_DESC) from VEMU2K_" + list + " where " + prefix +
               "_ID = " + column + more + ')';
    };
    const QString stream = code("STREAMMASTER", "STREAMID"), category = entity("18", "CASTEID");
    const QHash<QString, QString> names{
        {"ENROLAGE2", "''"},
        {"ENROLMENT09", category},
        {"ATTENDANCE09", category},
        {"ENRAGEBYCASTE", "case AGEID when 4 then 'Below 5' when 22 then '22 and above' else AGEID end"},
        {"ENRMEDINSTR", code("MEDINSTR", "MEDINSTR")},
        {"REPEATERS", entity("case ITEMIDGROUP when 3 then 24 else 18 end", "ITEMID")},
        {"INCENTIVES09", entity("case GRADEPRUPR when 5 then 14 else 26 end", "INCENT_TYPE")},
        {"EXAMINATION09", entity("25", "ITEMID")},
        {"DISABILITY09", entity("15", "DISABILITY_TYPE")},
        {"CLSBYCONDITION",
         "case CLASSID when 9 then 'Classes IX and X' else 'Classes XI and XII' end || ', ' || " +
             code("BLDTYPEMASTER", "BLDGTYPE")},
        {"LABDETAILS", code("LABMASTER", "LABID")},
        {"ENROLMENTBYSTREAM", stream + " || ', ' || " + category},
        {"REPEATERSBYSTREAM", stream + " || ', ' || " + category},
        {"EXAMRESULT_TS", "AC_YEAR"},
        {"EXAMRESULTBYSTREAM", stream},
        {"TCHBYSUBJECT", code("SUBJECTMASTER", "SUBJECTID", " and CLASSLEVEL = CLASSID")},
        {"ENRBYSUBJECTGRP", code("SUBGRP", "GROUPCODE")},
        {"ENRCASTEMEDIUM", "''"},
        {"TCHCASTEMEDIUM", "case TCHTYPE when 1 then 'Regular teachers' else 'Para teachers' end"},
        {"TCHCATMEDIUM", code("TCHCAT", "VEMU2K_TCHCATMEDIUM.TCHCAT_ID")},
    };
    return names.value(table.section('_', 1));
}

/// Types a number of its own into every open field of the section.
class Typist {
public:
    void fill(w_master& form) {
        DataView& section = *form.dw_master;
        walk(form, "Tab", [&] {
            const int row = section.currentRow();
            const Column& column =
                section.definition().columns[section.definition().columnIndex(section.currentColumn())];
            const int room = column.name == "VARVALUE" ? 1 : std::min(column.width, 4);
            m_last++;
            Figure figure{section.definition().table, column.name, section.caption(column.name, row),
                          column.hasList() ? "9" : QString::number(m_last % int(std::pow(10, room)))};
            for (const QString& key : section.definition().keys) {
                figure.where << key + " = ?";
                figure.key << section.item(row, key);
            }
            type(form, figure.typed);
            m_figures << figure;
        });
    }

    void expectStored() {
        for (const Figure& figure : m_figures) {
            SCOPED_TRACE((figure.table + ' ' + figure.column + ": " + figure.caption).toStdString());
            const QString where = " from " + figure.table + " where " + figure.where.join(" and ");
            EXPECT_EQ(found("select " + figure.column + where, figure.key), figure.typed);
            if (figure.column == "VARVALUE") continue;
            const QString line =
                found("select nvl(" + lineName(figure.table) + ", '')" + where, figure.key).remove("null");
            EXPECT_TRUE(figure.caption.startsWith(line)) << line.toStdString();
            expectHeadings(figure.caption.mid(line.size()).split(", ", Qt::SkipEmptyParts),
                           findTable(figure.table)->column(figure.column)->title);
        }
    }
    qsizetype count() const { return m_figures.size(); }

private:
    struct Figure {
        QString table, column, caption, typed;
        QStringList where = {};
        Values key = {};
    };
    QList<Figure> m_figures;
    int m_last = 0;
};

TEST_F(CountFormsTest, EveryFigureIsStoredWhereItsHeadingsSay) {
    tick({"TARVOEntry", "ClsByCond912", "StateDw", "EnrByMediumCaste"});
    run("update VEMU2K_DISTRICT set STNAME = ' Andhra Pradesh '");
    run("update VEMU2K_SETTINGS set SETSUBID = 3 where SETID = 4");
    setSchool("SCHCAT = 3, PPSECTION = 1, MEDINSTR2 = 19");
    openWindow("w_schselection");
    Window& list = openedWindow("w_schselection");
    list.hide();
    w_master& form = openSecondary();
    form.resize(1366, 768);
    jump(form, 6);
    Typist typist;
    for (int section = 6; section <= 24; section++) {
        ASSERT_EQ(form.opt_no(), section);
        typist.fill(form);
        press(form, "Ctrl+N");
    }
    EXPECT_FALSE(findWindow("w_master"));
    EXPECT_TRUE(list.isVisible());

    w_master& again = openSecondary();
    again.resize(1366, 768);
    jump(again, 14);
    for (int page = 97; page <= 99; page++) {
        click(again, "cb_statedw");
        ASSERT_EQ(again.opt_no(), page);
        typist.fill(again);
        screenshot(again, "page" + QString::number(page));
    }
    press(again, "Ctrl+N");
    EXPECT_EQ(again.opt_no(), 1);
    typist.expectStored();
    EXPECT_GT(typist.count(), 2500);
}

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
