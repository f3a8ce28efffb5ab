/*
 * Types a number into each open field of the entry form and checks that it reaches the table,
 * column and record that the field's caption speaks of. While Typist walks through a section, it
 * notes for each field what it typed, the caption and the key of the row. After the last section
 * has been saved, it reads the figures back and compares each caption with two sources: lineName()
 * for the line, and the table catalogue, through expectHeadings(), for the headings over the
 * column.
 */
#include "forms/countform.h"
#include "schema/catalogue.h"
#include "seed/f_populate_suppvar.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QRegularExpression>

/// Whether the headings over a count say the same as its title in the table catalogue.
static void expectHeadings(const QStringList& headings, const QString& title) {
    // Headings for which the catalogue uses another word; those not listed are looked up as they
    // are. "All" becomes empty, since a title doesn't mention it, and an empty word is found in
    // any title that has a word.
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
    // A copy, because the heading is rewritten for the search while the list is still needed for
    // the message.
    for (QString heading : headings) {
        heading = words.value(heading, heading);
        // The form may write a class in another way than the catalogue, so what classHeading gives
        // for a number is replaced by the number itself.
        for (int number = 1; number <= 12; number++)
            if (heading.remove("Class ") == classHeading(QString::number(number)))
                heading = "Class " + QString::number(number);
        // Only whole words count, in capitals or not: "Class 1" isn't found in "Class 12", nor
        // "other" in "another". Escaping keeps brackets and dots in a heading from acting as
        // pattern signs.
        const QRegularExpression word("\\b" + QRegularExpression::escape(heading) + "\\b",
                                      QRegularExpression::CaseInsensitiveOption);
        EXPECT_TRUE(title.contains(word))
            << headings.join(", ").toStdString() << " over " << title.toStdString();
    }
}

/// SQL for what the lines of a table are called in the form.
static QString lineName(const QString& table) {
    // One table holds many lists, told apart by TABLE_ID; the column gives the entry within the
    // list.
    const auto entity = [](const QString& list, const QString& column) {
        return "(select trim(ENTITY_DESC) from VEMU2K_ENTITYMASTER where TABLE_ID = " + list +
               " and ENTITY_ID = " + column + ')';
    };
    // These lists have tables of their own, whose columns bear the table's name without MASTER.
    // STREAMMASTER with STREAMID gives: select trim(STREAM_DESC) from VEMU2K_STREAMMASTER where
    // STREAM_ID = STREAMID. More conditions can be added at the end, as the subjects need for
    // their class level.
    const auto code = [](const QString& list, const QString& column, const QString& more = {}) {
        const QString prefix = QString(list).remove("MASTER");
        return "(select trim(" + prefix + "_DESC) from VEMU2K_" + list + " where " + prefix +
               "_ID = " + column + more + ')';
    };
    const QString stream = code("STREAMMASTER", "STREAMID"), category = entity("18", "CASTEID");
    // The expressions are put into a query on the table itself, so they may use its columns.
    // TCHCATMEDIUM has to name its table before TCHCAT_ID, because the list has a column of that
    // name too and would be compared with itself. An empty SQL text stands for lines without a
    // name.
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
    // Takes what follows the first underscore, so VEMU2K_EXAMRESULT_TS is looked up as
    // EXAMRESULT_TS. A table that isn't listed gives an empty expression and a broken query; a new
    // one in the form needs an entry above.
    return names.value(table.section('_', 1));
}

/// Types a number of its own into every open field of the section.
class Typist {
public:
    // Goes on with the same numbers from section to section, so one Typist can fill several forms.
    // Nothing is compared here, as the figures are stored only when the form saves.
    void fill(w_master& form) {
        DataView& section = *form.dw_master;
        walk(form, "Tab", [&] {
            const int row = section.currentRow();
            const Column& column =
                section.definition().columns[section.definition().columnIndex(section.currentColumn())];
            // The number of digits that fit, at most 4, and one for VARVALUE. In a field of width
            // 3 the 1234th number is typed as 234. Narrow fields therefore repeat numbers, and
            // fields with a list all get 9.
            const int room = column.name == "VARVALUE" ? 1 : std::min(column.width, 4);
            m_last++;
            Figure figure{section.definition().table, column.name, section.caption(column.name, row),
                          column.hasList() ? "9" : QString::number(m_last % int(std::pow(10, room)))};
            // The key is read from the row that is being typed into and leads to the same record
            // later. Conditions and values are added in pairs, since each question mark takes the
            // value in its place.
            for (const QString& key : section.definition().keys) {
                figure.where << key + " = ?";
                figure.key << section.item(row, key);
            }
            type(form, figure.typed);
            m_figures << figure;
        });
    }

    // To be called after the last section is saved. It then also finds figures that a later
    // section has overwritten.
    void expectStored() {
        for (const Figure& figure : m_figures) {
            // Names the field in every failure below; otherwise thousands of them would look
            // alike.
            SCOPED_TRACE((figure.table + ' ' + figure.column + ": " + figure.caption).toStdString());
            const QString where = " from " + figure.table + " where " + figure.where.join(" and ");
            EXPECT_EQ(found("select " + figure.column + where, figure.key), figure.typed);
            // For these answers only the stored value is checked, not the caption.
            if (figure.column == "VARVALUE") continue;
            // A caption begins with the name of the line, followed by the headings. After "Regular
            // teachers" is cut off, the rest starts with a comma, and the empty part before it is
            // skipped. A line without a name gives an empty text, with which any caption starts.
            const QString line =
                found("select nvl(" + lineName(figure.table) + ", '')" + where, figure.key).remove("null");
            EXPECT_TRUE(figure.caption.startsWith(line)) << line.toStdString();
            expectHeadings(figure.caption.mid(line.size()).split(", ", Qt::SkipEmptyParts),
                           knownTable(figure.table).knownColumn(figure.column).title);
        }
    }
    qsizetype count() const { return m_figures.size(); }

private:
    // What was typed into one field and where it should be found; where and key have one entry for
    // each key column of the table.
    struct Figure {
        QString table, column, caption, typed;
        QStringList where = {};
        Values key = {};
    };
    QList<Figure> m_figures;
    int m_last = 0;
};

class TypedFiguresTest : public WindowTest {
protected:
    TypedFiguresTest() {
        // The district has to be open before the supplementary variables can be filled in.
        openDistrict();
        f_populate_suppvar();
    }
};

TEST_F(TypedFiguresTest, EveryFigureIsStoredWhereItsHeadingsSay) {
    tick({"TARVOEntry", "ClsByCond912", "StateDw", "EnrByMediumCaste"});
    run("update VEMU2K_DISTRICT set STNAME = ' Andhra Pradesh '");
    run("update VEMU2K_SETTINGS set SETSUBID = 3 where SETID = 4");
    // The second medium, 19, is the one that the headings call "19 - English" and the catalogue
    // "medium 2".
    setSchool("SCHCAT = 3, PPSECTION = 1, MEDINSTR2 = 19");
    openWindow("w_schselection");
    Window& list = openedWindow("w_schselection");
    // Hidden as it is while a school is being entered, so that its return at the end can be
    // checked.
    list.hide();
    w_master& form = openForm("0200101 - GHSS Khedi");
    form.resize(1366, 768);
    jump(form, 6);
    Typist typist;
    // Ctrl+N has to lead to the very next section; a skipped one stops the test here. From the
    // last section it closes the form and shows the list again.
    for (int section = 6; section <= presentFormat.last(); section++) {
        ASSERT_EQ(form.opt_no(), section);
        typist.fill(form);
        press(form, "Ctrl+N");
    }
    EXPECT_FALSE(findWindow("w_master"));
    EXPECT_TRUE(list.isVisible());

    w_master& again = openForm("0200101 - GHSS Khedi");
    again.resize(1366, 768);
    // Pages 97 to 99 aren't reached by going on from section to section but through cb_statedw,
    // one page for each click. Ctrl+N then leads back to section 1.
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
    // A walk that ends too early would leave fewer figures and no mismatch, so the number is
    // checked as well.
    EXPECT_GT(typist.count(), 2500);
}
