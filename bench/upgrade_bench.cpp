/*
 * Prepares a district whose nine earlier years are filled, then times the filling of the year in
 * use for two groups of sections. `measure` empties the tables, fills them through the program,
 * fills them again on top, and then does the same work with `PlainDistrict` on a second
 * connection. `gyear` sets the year for all of these steps. The number of rows must agree in the
 * end, or the ratio would compare different work.
 */
#include "bench/district.h"
#include "bench/timing.h"
#include "current/academicyear.h"
#include "current/globals.h"
#include "dcf/fillings.h"
#include "platform/db/database.h"
#include "schema/f_create_vemu2009.h"
#include "seed/f_populate_suppvar.h"
#include "upgrade/secondaryfillings.h"

#include <sqlite3.h>

// The sections of the entry form filled for a whole district, with the older figures, against the same rows
// through the plain SQLite interface.

namespace {

using Fillings = QList<const Filling*>;

// The lists hold pointers to the filling objects. The same list decides what is emptied, filled
// and counted, so the steps of a measurement stay in agreement.
const Fillings elementary{&wf_populate_enrolment09,   &wf_populate_enrmedinstr,   &wf_populate_disability09,
                          &wf_populate_pincentives09, &wf_populate_uincentives09, &wf_populate_repeaters,
                          &wf_populate_mdm,           &wf_populate_examination09, &wf_populate_enragebycaste,
                          &wf_populate_suppvarentry,  &wf_populate_attendance091};
const Fillings secondary{&wf_populate_tarvo_labdetails,         &wf_populate_tarvo_clsbycondition,
                         &wf_populate_tarvo_enrbystream,        &wf_populate_tarvo_repbystream,
                         &wf_populate_tarvo_examresultbystream, &wf_populate_tarvo_examresult_ts,
                         &wf_populate_tarvo_passedbymarks,      &wf_populate_tarvo_tchbysubject,
                         &wf_populate_tarvo_tchbysubject10};

/// Deletes the year's rows. `run` uses the connection that is measured next: so both have read the schema
/// before the clock starts.
template <class Run> void empty(const Fillings& fillings, Run run) {
    // Only the first table of each maker is emptied, the same one that `rowsOf` counts.
    for (const Filling* filling : fillings)
        run("delete from " + filling->maker->tables()[0].table + " where AC_YEAR = '" + gyear + '\'');
}

int rowsOf(const Fillings& fillings) {
    int rows = 0;
    QStringList tables;
    for (const Filling* filling : fillings) {
        const QString table = filling->maker->tables()[0].table;
        int count = 0;
        tran_orcl.selectInto("select count(*) from " + table + " where AC_YEAR = ?", {gyear}, count);
        // Several fillings may share a table, so its rows are added only the first time it turns
        // up.
        if (!tables.contains(table)) rows += count;
        tables << table;
    }
    return rows;
}

void fill(const Fillings& fillings) {
    for (const Filling* filling : fillings)
        if (!(*filling)()) qFatal("%s", qPrintable(tran_orcl.SQLErrText));
}

/// Makes the same rows through the plain SQLite interface, with one transaction for each table.
class PlainDistrict {
public:
    // Opens a connection of its own to the file of the database, beside `tran_orcl`. Its settings
    // last only as long as this connection.
    PlainDistrict() {
        sqlite3_open(databaseFile("census").toUtf8(), &m_database);
        for (const char* setting : {"synchronous = full", "cache_size = -64000", "temp_store = memory"})
            command(QString("pragma ") + setting);
    }
    ~PlainDistrict() { sqlite3_close(m_database); }

    // Runs one statement to its end and throws its rows away. The first parameter gets the year in
    // use and the second gets `year`. There are only two values, so a statement may not have more
    // than two parameters; one without parameters binds nothing.
    void command(const QString& sql, const QString& year = {}) {
        sqlite3_stmt* statement = nullptr;
        if (sqlite3_prepare_v2(m_database, sql.toUtf8(), -1, &statement, nullptr) != SQLITE_OK)
            qFatal("%s", sqlite3_errmsg(m_database));
        const QByteArray years[] = {gyear.toUtf8(), year.toUtf8()};
        // SQLite counts parameters from 1. SQLITE_TRANSIENT makes it copy the text.
        for (int i = 0; i < sqlite3_bind_parameter_count(statement); i++)
            sqlite3_bind_text(statement, i + 1, years[i], -1, SQLITE_TRANSIENT);
        while (sqlite3_step(statement) == SQLITE_ROW) {
        }
        // The loop ends on an error as well as at the last row. Finalizing returns the error of
        // the last step, so a failed statement is noticed here.
        if (sqlite3_finalize(statement) != SQLITE_OK) qFatal("%s", sqlite3_errmsg(m_database));
    }

    void fill(const Filling& filling) {
        // Where a table has rows of several years, only those of the year in use were deleted before.
        const QString insert = filling.maker->years() > 1 ? "insert or ignore into " : "insert into ";
        // Takes the write lock at the start, not at the first insert.
        command("begin immediate");
        // Goes from the oldest year to the one in use: with three years and 2009-10 that is
        // 2007-08, 2008-09, 2009-10.
        for (int earlier = filling.maker->years() - 1; earlier >= 0; --earlier)
            for (const FilledRow& row : filling.rows) {
                const RowCopy copy = filling.copy(row);
                command(insert + copy.table + " (" + copy.columns.join(", ") + ") " + copy.query,
                        yearsLater(gyear, -earlier));
            }
        command("commit");
    }

private:
    sqlite3* m_database = nullptr;
};

// The order matters: the rows are counted after the program's own filling, the repeated filling
// needs them still there, and the plain runs empty the tables again before they fill them.
void measure(const char* what, const Fillings& fillings) {
    const auto emptyHere = [&] {
        empty(fillings, run);
        // Commits the deletion outside the clock, so that the filling neither pays for it nor
        // starts inside its transaction.
        tran_orcl.commit();
    };
    const double own = median(5, emptyHere, [&] { fill(fillings); });
    const int rows = rowsOf(fillings);
    const double again = median(3, [&] { fill(fillings); });
    PlainDistrict plain;
    const double bare = median(
        5, [&] { empty(fillings, [&](const QString& sql) { plain.command(sql); }); },
        [&] {
            for (const Filling* filling : fillings) plain.fill(*filling);
        });
    // The plain statements must leave as many rows as the program did.
    if (rowsOf(fillings) != rows) qFatal("other rows");
    printLine(what, own, "1.3 times plain SQLite");
    printLine("  plain SQLite", bare);
    printLine("  again, with all rows there", again);
    std::printf("  ratio %.2f, %d rows\n", own / bare, rows);
}

} // namespace

int main(int argc, char** argv) {
    const District district(argc, argv, 20, 10);
    run("update VEMU2K_ENRCENTXAM set C1GB = 10, C2CG = 4");
    run("update VEMU2K_ENROLAGE set C1B_5 = 10");
    const QString year = gyear;
    // Moves `gyear` through ten years, from 2000-01 when the year is 2009-10. The last round sets
    // it back to the starting year, whose sections stay unfilled because `measure` fills them.
    for (int earlier = 9; earlier >= 0; --earlier) {
        gyear = yearsLater(year, -earlier);
        f_populate_suppvar();
        if (earlier > 0) fill(elementary);
        if (earlier > 0) fill(secondary);
    }
    // `completeTable` has work to do only while the columns are absent, so they are dropped before
    // each of the three runs.
    const auto drop = [] {
        for (const char* column : {"CAL_YN", "TOILETT"})
            run(QString("alter table VEMU2K_MASTER drop column ") + column);
    };
    printLine("Two columns for 25,000 school-years",
              median(3, drop, [] { completeTable({}, "VEMU2K_MASTER"); }), "seconds");
    measure("All tables for 2,500 schools", elementary);
    measure("Secondary tables for 2,500 schools", secondary);
}
