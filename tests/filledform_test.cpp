#include "app/globals.h"
#include "dcf/w_master.h"
#include "platform/system/settings.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QDir>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

/// A paper form in tests/forms is typed with the keyboard alone, as it lies beside the clerk: what the school
/// answered must then be stored. Every form that is put there is typed.
class FilledFormTest : public WindowTest {
protected:
    FilledFormTest() {
        openCensus();
        gyear = "2009-10";
        for (const QByteArray& line : contentOf("district.sql").split('\n'))
            if (!line.isEmpty() && !line.startsWith("--")) run(line);
        tran_orcl.commit();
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
        const QDate date = QDate::fromString(text, Qt::ISODate);
        return date.isValid() ? date.toString("ddMMyyyy") : text;
    }

    /// From the first field to the one where Tab goes no further.
    static void typeSection(w_master& form, const QJsonArray& rows) {
        DataView& section = *form.dw_master;
        EXPECT_EQ(section.rowCount(), rows.size());
        for (QString before, field;; before = field) {
            const QString column = section.currentColumn();
            field = QString::number(section.currentRow()) + column;
            if (field == before) break;
            const QString answer = typed(rows[section.currentRow() - 1][column.section("master_", -1).toUpper()]);
            if (answer.isEmpty())
                press(form, "Delete");
            else
                type(form, answer);
            press(form, "Tab");
        }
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
        for (int section = 1; section <= 5; section++) {
            ASSERT_EQ(form.opt_no(), section);
            tables << form.dw_master->definition().table;
            typeSection(form, paper[tables.last()].toArray());
            screenshot(form, name.section('.', 0, 0) + QString::number(section));
            press(form, "Return");
        }
        form.close();

        tables.removeDuplicates();
        for (const QString& table : tables)
            for (const QJsonValue& row : paper[table].toArray())
                for (const QString& column : row.toObject().keys()) {
                    const QString answer = row[column].toVariant().toString();
                    EXPECT_EQ(found("select trim(" + column + ") from " + table +
                                        " where SCHCODE = ?1 and AC_YEAR = '2009-10' and (?2 is null or " +
                                        (table.endsWith("TEACHER") ? "SLNO" : "1") + " = ?2)",
                                    {code, row["SLNO"].toVariant().toString()}),
                              answer.isEmpty() ? "null" : answer)
                        << (name + ": " + column).toStdString();
                }
    }
}
