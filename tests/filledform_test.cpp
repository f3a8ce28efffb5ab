/*
 * Types school forms from JSON files into the real window and compares the database with the same
 * files afterwards. The fixture opens a census, runs the statements of district.sql and sets the
 * options before a form is opened. For each file the test goes through the pages of w_master: it
 * notes the table behind the page, types the rows the file has for that table and moves on with
 * Ctrl+N until the window is gone. After that the values of the file are looked up in the
 * database, row by row, with the key of each table.
 */
#include "current/globals.h"
#include "platform/system/settings.h"
#include "schema/catalogue.h"
#include "seed/f_populate_suppvar.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QDir>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

/// Types every paper form in tests/forms with the keyboard alone, from top to bottom: what the school
/// answered must then be stored.
class FilledFormTest : public WindowTest {
protected:
    FilledFormTest() {
        openCensus();
        gyear = "2009-10";
        // Each line is run as a statement of its own, so a statement in district.sql must not be
        // spread over several lines. Empty lines and lines that begin with -- are skipped.
        for (const QByteArray& line : contentOf("district.sql").split('\n'))
            if (!line.isEmpty() && !line.startsWith("--")) run(line);
        tran_orcl.commit();
        f_populate_suppvar();
        // The answer to variable 20 is a year on all these forms; the standard list has room for three digits
        // only.
        run("update VEMU2K_SUPPVAR set VARLEN = 4 where VARID = 20");
        settings().write(settingsGroup, {{"EntryUpto", "3"},
                                         {"MDMEntry", "0"},
                                         {"TARVOEntry", "0"},
                                         {"ClsByCond912", "0"},
                                         {"SuppVarEntry", "0"},
                                         {"AvgAttendance", "0"}});
    }

    static QDir forms() { return QDir(QT_TESTCASE_SOURCEDIR "/forms"); }
    static QByteArray contentOf(const QString& name) {
        QFile file(forms().filePath(name));
        EXPECT_TRUE(file.open(QFile::ReadOnly)) << name.toStdString();
        return file.readAll();
    }

    /// A date is typed as on paper: 24/02/1975.
    static QString typed(const QJsonValue& answer) {
        const QString text = answer.toVariant().toString();
        // Only a text that is a valid ISO date is turned round: 1975-02-24 becomes 24021975.
        // Numbers and other texts are typed as they stand.
        const QDate date = QDate::fromString(text, Qt::ISODate);
        return date.isValid() ? date.toString("ddMMyyyy") : text;
    }

    /// The answers of the current row.
    static QJsonObject answersOf(const DataView& section, const QJsonArray& rows) {
        // A row of the file belongs to the current line when all key columns of the page agree as
        // text. Without such a row the result is an empty object, and typeSection then takes each
        // answer as empty.
        for (const QJsonValue& row : rows)
            if (std::ranges::all_of(section.definition().keys, [&](const QString& key) {
                    return row[key].toVariant().toString() == section.text(section.currentRow(), key);
                }))
                return row.toObject();
        return {};
    }

    static void typeSection(w_master& form, const QJsonArray& rows) {
        walk(form, "Tab", [&] {
            // The column under the cursor decides what is typed, not the order in the file. What
            // follows the last "master_" in its name, in capitals, is the name used in the JSON; a
            // name without that prefix is taken whole.
            const QString column = form.dw_master->currentColumn().section("master_", -1).toUpper();
            const QString answer = typed(answersOf(*form.dw_master, rows)[column]);
            // A cell may already show a value. It has to be deleted where the paper has no answer,
            // or it would be stored as if the school had given it.
            if (answer.isEmpty())
                press(form, "Delete");
            else
                type(form, answer);
        });
    }
};

TEST_F(FilledFormTest, IsStoredAsItStandsOnThePaper) {
    for (const QString& name : forms().entryList({"*.json"})) {
        const QJsonObject paper = QJsonDocument::fromJson(contentOf(name)).object();
        const QString code = paper["VEMU2K_MASTER"][0]["SCHCODE"].toString();
        openWindow("w_master", code + " - School");
        auto& form = dynamic_cast<w_master&>(openedWindow("w_master"));
        form.resize(1366, 768);
        QStringList tables;
        while (findWindow("w_master")) {
            tables << form.dw_master->definition().table;
            const QJsonArray rows = paper[tables.last()].toArray();
            typeSection(form, rows);
            // On this page the same rows are typed twice, before and after the choice of "2 - SC".
            // That works because answersOf picks the row by the keys of the current line.
            if (form.opt_no() == 8 && rows.last()["CASTEID"] == 2) {
                click(form, "cb_enragebycaste");
                choose(form, "ddlb_enrcaste", "2 - SC");
                typeSection(form, rows);
            }
            screenshot(form, name.section('.', 0, 0) + QString::number(form.opt_no()));
            press(form, "Ctrl+N");
            ASSERT_FALSE(HasFailure()) << form.opt_no();
        }

        // Several pages can belong to one table. Without this its rows would be compared once for
        // each page.
        tables.removeDuplicates();
        for (const QString& table : tables)
            for (const QJsonValue& row : paper[table].toArray()) {
                QStringList where;
                Values key;
                // The condition follows the key in the catalogue: two key columns give "A = ? and
                // B = ?", with the values in the same order.
                for (const QString& column : knownTable(table).key) {
                    where << column + " = ?";
                    key << row[column].toVariant().toString();
                }
                // Only the columns named in the file are compared. An empty answer must be stored
                // as null, not as an empty text.
                for (const QString& column : row.toObject().keys()) {
                    const QString answer = row[column].toVariant().toString();
                    EXPECT_EQ(
                        found("select trim(" + column + ") from " + table + " where " + where.join(" and "),
                              key),
                        answer.isEmpty() ? "null" : answer)
                        << (name + ": " + column).toStdString();
                }
            }
    }
}
