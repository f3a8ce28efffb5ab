/*
 * Saves the rows of a store as text, CSV or spreadsheet, compares the files byte by byte or by
 * their parts, and imports them again. The Files fixture retrieves the schools before a test
 * starts and keeps its files in one folder, through read() and write(). part() unpacks a member of
 * a spreadsheet, so that its XML can be searched.
 */
#include "platform/data/export.h"
#include "tests/platform/data/register.h"
#include "tests/platform/db/fulldisk.h"

#include <clocale>
#include <QProcess>
#include <zlib.h>

namespace {

class Files : public Register {
protected:
    Files() {
        dw.setDefinition("dw_school");
        dw.setTransaction(transaction);
        dw.retrieve();
    }

    QByteArray read(const QString& name) {
        QFile file(folder.filePath(name));
        EXPECT_TRUE(file.open(QIODevice::ReadOnly));
        return file.readAll();
    }

    void write(const QString& name, const QByteArray& content) {
        QFile file(folder.filePath(name));
        EXPECT_TRUE(file.open(QIODevice::WriteOnly) && file.write(content) == content.size());
    }

    /// A part of a spreadsheet file, which is a ZIP archive.
    QByteArray part(const QByteArray& archive, const QByteArray& name) {
        // The lowest byte comes first, so the loop starts at the highest: 34 12 in hex gives 0x12
        // * 256 + 0x34 = 0x1234. Without uchar, bytes from 0x80 on could count as negative.
        const auto number = [&](qsizetype at, int bytes) {
            qsizetype value = 0;
            while (bytes--) value = value * 256 + uchar(archive[at + bytes]);
            return value;
        };
        // Its entry in the directory at the archive's end.
        const qsizetype entry = archive.lastIndexOf(name) - 46;
        const qsizetype local = number(entry + 42, 4);
        // The data starts behind the local header of 30 bytes, the name and an extra field, whose
        // lengths the header gives.
        const qsizetype data = local + 30 + number(local + 26, 2) + number(local + 28, 2);
        QByteArray packed = archive.mid(data, number(entry + 20, 4)), text(number(entry + 24, 4), '\0');
        z_stream stream{};
        stream.next_in = reinterpret_cast<Bytef*>(packed.data());
        stream.avail_in = uInt(packed.size());
        stream.next_out = reinterpret_cast<Bytef*>(text.data());
        stream.avail_out = uInt(text.size());
        // A negative window size tells zlib that the data is bare, without the header it would
        // otherwise expect.
        EXPECT_EQ(inflateInit2(&stream, -MAX_WBITS), Z_OK);
        EXPECT_EQ(inflate(&stream, Z_FINISH), Z_STREAM_END);
        inflateEnd(&stream);
        return text;
    }

    DataStore dw;
};

TEST_F(Files, TextAsOnTheScreen) {
    // A tab, a comma and quotes in one name: CSV encloses the field and doubles the quotes, while
    // the tabbed text below only turns the tab into a blank, as it would split the field.
    dw.setItem(1, "school_schname", "No\trth, \"old\"");
    // Neither the entry row nor the hidden column may get into the file.
    dw.insertEntryRow();
    dw.setCellVisible("girls", false);
    EXPECT_EQ(dw.saveAs(folder.filePath("a.csv"), DataStore::Kind::Csv, true), 1);
    EXPECT_EQ(read("a.csv"), "\xef\xbb\xbf"
                             "Code,School name,Cluster,Category,\"Children, Boys\",Visited on\r\n"
                             "01,\"No\trth, \"\"old\"\"\",Riverside,1 - Primary,10,05/03/2009\r\n"
                             "02,South,Hill,9 - No Response,20,\r\n"
                             "03,East,C7,10 - Secondary,5,\r\n");
    // Only the rows that pass the filter are saved.
    dw.filter([](const RowRef& row) { return row["schcode"] == Value("01"); });
    EXPECT_EQ(dw.saveAs(folder.filePath("a.txt"), DataStore::Kind::Text, false), 1);
    EXPECT_EQ(read("a.txt"), "01\tNo rth, \"old\"\tRiverside\t1 - Primary\t10\t05/03/2009\r\n");
    EXPECT_EQ(dw.saveAs(folder.filePath("nowhere/a.txt"), DataStore::Kind::Text, false), -1);

    for (const int room : {20000, 1000}) { // the disk has room for a part of the file
        const FullDisk full(room);
        // Twice the room, 40000 or 2000 characters, so the file can't be finished in either round.
        const ExportTable large{.rows = {{{.text = QString(2 * room, 'x')}}}};
        EXPECT_EQ(saveText(large, folder.filePath("a.txt"), '\t'), "File too large");
    }
    EXPECT_TRUE(read("a.txt").startsWith("01\t")) << "the former file";
}

TEST_F(Files, SpreadsheetKeepsCodesAsTexts) {
    Definition amla = dw.definition();
    amla.header.push_back({.lines = {{{.name = "place", .value = [](const RowRef&) -> Value {
                                           return "Village : Amla/Old [north of the river]";
                                       }}}}});
    dw.setDefinition(amla);
    dw.retrieve();
    // With headings in row 1 the first school stands in row 2, which is why A2 and E2 are looked
    // at.
    EXPECT_EQ(dw.saveAs(folder.filePath("a.xlsx"), DataStore::Kind::Spreadsheet, true), 1);
    const QByteArray archive = read("a.xlsx");
    const QByteArray cells = part(archive, "xl/worksheets/sheet1.xml"),
                     texts = part(archive, "xl/sharedStrings.xml");
    // The cell refers to the shared texts instead of holding a number, so 01 keeps its zero. The
    // boys in E2 are a real number.
    EXPECT_TRUE(cells.contains("<c r=\"A2\" t=\"s\">")) << cells.toStdString();
    EXPECT_TRUE(texts.contains("<t>01</t>")) << texts.toStdString();
    EXPECT_TRUE(cells.contains("<c r=\"E2\"><v>10</v></c>")) << cells.toStdString();
    EXPECT_TRUE(cells.contains("<v>39877</v>")) << "5 March 2009, as spreadsheets count days";
    // The colon, slash and brackets give way to single blanks, and the name is cut to 31
    // characters.
    EXPECT_TRUE(part(archive, "xl/workbook.xml").contains("name=\"Village Amla Old north of the r\""))
        << "spreadsheet programs refuse longer names and some signs";
}

TEST_F(Files, SpreadsheetNumbersHaveAPointInEveryLanguage) {
    const QString german = folder.filePath("de_DE.UTF-8");
    // The locale is built in the test's folder, so the test doesn't depend on what is installed.
    // LOCPATH lets setlocale() find it.
    ASSERT_EQ(QProcess::execute("localedef", {"--no-archive", "-i", "de_DE", "-f", "UTF-8", german}), 0);
    qputenv("LOCPATH", folder.path().toUtf8());
    ASSERT_TRUE(setlocale(LC_NUMERIC, "de_DE.UTF-8"));
    EXPECT_EQ(saveSpreadsheet({.rows = {{{.number = 13.71}}}}, folder.filePath("a.xlsx")), "");
    // Put back before the check, as the setting holds for the whole process and would reach other
    // tests.
    setlocale(LC_NUMERIC, "C");
    EXPECT_TRUE(part(read("a.xlsx"), "xl/worksheets/sheet1.xml").contains("<v>13.71</v>"));
}

TEST_F(Files, WhatWasSavedCanBeImported) {
    dw.saveAs(folder.filePath("a.txt"), DataStore::Kind::Text, true);
    run("delete from SCHOOL");
    dw.reset();
    EXPECT_EQ(dw.importFile(folder.filePath("a.txt")), -1) << "C7 is no cluster";
    EXPECT_EQ(dw.updateFault().row, 4);
    EXPECT_EQ(dw.updateFault().column, "cl_code");
    // The two lines before it were fine but aren't kept either.
    EXPECT_EQ(dw.rowCount(), 0);
    write("a.txt", read("a.txt").replace("C7", "Hill"));
    EXPECT_EQ(dw.importFile(folder.filePath("a.txt")), 3);
    EXPECT_EQ(dw.rowState(3), RowState::NewChanged);
    EXPECT_EQ(dw.update(), 1);
    // The texts shown became codes again: Riverside is C1, "9 - No Response" is 9 and 05/03/2009
    // is 2009-03-05.
    EXPECT_EQ(rows("select * from SCHOOL"),
              "01,North,C1,1,10,12,2009-03-05;02,South,C2,9,20,21,;03,East,C2,10,5,,");

    // Without known headings the fields stand in the order of the columns.
    write("b.txt", "anything\r\n04\tWest\r\n\r\n");
    EXPECT_EQ(dw.importFile(folder.filePath("b.txt")), 1);
    EXPECT_EQ(dw.text(4, "school_schname"), "West");
    write("c.txt", "one line only");
    // A single line counts as headings, so nothing is imported, which differs from the failure of
    // a missing file.
    EXPECT_EQ(dw.importFile(folder.filePath("c.txt")), 0);
    EXPECT_EQ(dw.importFile(folder.filePath("missing.txt")), -1);
}

} // namespace
