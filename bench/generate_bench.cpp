/*
 * Times the carrying of 2,500 schools from 2009-10 into 2010-11 in three ways: with the dialog
 * open, without it, and by the program's own statements in plain SQLite. emptyNextYear() clears
 * the new year before each run, so that the same rows are made again, and checkNextYear() counts
 * the teachers that the last run left. The program's connection stays open beside the plain one
 * until the last check, because both helpers work through it.
 */
#include "bench/district.h"
#include "bench/timing.h"
#include "current/globals.h"
#include "generate/carriedrows.h"
#include "generate/f_generate_data.h"
#include "platform/db/database.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include <sqlite3.h>

// A district's schools carried into the next year, block by block as the dialog does it, against the same
// statements through the plain SQLite interface.

namespace {

constexpr int blocks = 20, runs = 5;
const char* const yearlyTables[] = {"MASTER",     "ENROLAGE",   "ENROLAGE2", "ENRCENTXAM",
                                    "DISABILITY", "INCENTIVES", "TEACHER"};

// The commit ends the write transaction; while it was open, the "begin immediate" of PlainDistrict
// could not get the write lock.
void emptyNextYear() {
    for (const char* table : yearlyTables)
        run(QString("delete from VEMU2K_%1 where AC_YEAR = '2010-11'").arg(table));
    tran_orcl.commit();
}

// Five teachers for each of 2,500 schools make 12,500 rows.
void checkNextYear() {
    int made = 0;
    tran_orcl.selectInto("select count(*) from VEMU2K_TEACHER where AC_YEAR = '2010-11'", {}, made);
    if (made != 2'500 * 5) qFatal("%d teachers", made);
}

void generate() {
    for (int block = 1; block <= blocks; block++) {
        // One Yes for each block, queued before the call that asks for it.
        testAnswers().boxes.push_back(int(Answer::Yes));
        if (f_generate_data_blk_2k6(blockCode(block), "Block", "2010-11").result != Generated::Stored)
            qFatal("not stored");
    }
}

/// Makes the same rows by the same statements in plain SQLite, with one transaction for each block.
class PlainDistrict {
public:
    // Prepares the statements once, so the measured runs do not spend time on parsing. A school
    // belongs to the block that the first two characters of its code name.
    PlainDistrict() {
        sqlite3_open(databaseFile("census").toUtf8(), &m_database);
        command("pragma synchronous = full");
        command("pragma cache_size = -64000");
        command("pragma temp_store = memory");
        for (const QString& sql : carryStatements(Carried::Particulars))
            m_carry.push_back(prepare(sql.toUtf8()));
        m_schools = prepare(
            "select SCHCODE from VEMU2K_MASTER where AC_YEAR = '2009-10' and substr(SCHCODE, 1, 2) = ?");
    }
    // The statements go first: sqlite3_close() refuses a connection that still has unfinalized
    // ones.
    ~PlainDistrict() {
        for (sqlite3_stmt* statement : m_carry) sqlite3_finalize(statement);
        sqlite3_finalize(m_schools);
        sqlite3_close(m_database);
    }

    // Uses one transaction for each block, 125 schools, and takes the write lock at its start.
    void generate() {
        for (int block = 1; block <= blocks; block++) {
            command("begin immediate");
            for (const QByteArray& school : schoolsOf(block)) carry(school);
            command("commit");
        }
    }

private:
    void command(const char* sql) {
        if (sqlite3_exec(m_database, sql, nullptr, nullptr, nullptr) != SQLITE_OK)
            qFatal("%s", sqlite3_errmsg(m_database));
    }
    sqlite3_stmt* prepare(const QByteArray& sql) {
        sqlite3_stmt* statement = nullptr;
        if (sqlite3_prepare_v2(m_database, sql, -1, &statement, nullptr) != SQLITE_OK)
            qFatal("%s", sqlite3_errmsg(m_database));
        return statement;
    }
    static void bind(sqlite3_stmt* statement, int place, const QByteArray& text) {
        // SQLITE_TRANSIENT makes SQLite copy the text, so the caller's bytes need not live until
        // the step.
        sqlite3_bind_text(statement, place, text, int(text.size()), SQLITE_TRANSIENT);
    }
    // Collects the codes of the block and resets the select before the first school is carried, so
    // no read is still open while rows are written. The codes are copied, as SQLite's text is
    // valid only until the next step.
    QList<QByteArray> schoolsOf(int block) {
        QList<QByteArray> codes;
        bind(m_schools, 1, blockCode(block).toUtf8());
        while (sqlite3_step(m_schools) == SQLITE_ROW)
            codes << reinterpret_cast<const char*>(sqlite3_column_text(m_schools, 0));
        sqlite3_reset(m_schools);
        return codes;
    }
    // Runs the statements in the order in which carryStatements() gave them, each with the school,
    // the old year and the new year as its three values.
    void carry(const QByteArray& school) {
        for (sqlite3_stmt* statement : m_carry) {
            bind(statement, 1, school);
            bind(statement, 2, "2009-10");
            bind(statement, 3, "2010-11");
            if (sqlite3_step(statement) != SQLITE_DONE) qFatal("%s", sqlite3_errmsg(m_database));
            sqlite3_reset(statement);
        }
    }

    sqlite3* m_database = nullptr;
    std::vector<sqlite3_stmt*> m_carry;
    sqlite3_stmt* m_schools = nullptr;
};

} // namespace

int main(int argc, char** argv) {
    const District district(argc, argv, blocks, 1);

    double shown = 0;
    // Queued before openWindow(), which opens the dialog it is meant for; the runs happen while
    // the dialog is open, and then it is closed.
    testAnswers().windows.push_back([&](Window& dialog) {
        shown = median(runs, emptyNextYear, generate);
        dialog.close();
    });
    openWindow("w_message", "00Generating data...");
    checkNextYear();
    const double hidden = median(runs, emptyNextYear, generate);
    PlainDistrict plain;
    const double bare = median(runs, emptyNextYear, [&] { plain.generate(); });
    checkNextYear();
    // Comes after the last check, which still reads through this connection.
    tran_orcl.disconnect();

    printLine("Carry 2,500 schools into the next year", shown, "seconds");
    printLine("  without the dialog", hidden);
    printLine("  plain SQLite", bare);
    std::printf("  ratio %.2f\n", shown / bare);
}
