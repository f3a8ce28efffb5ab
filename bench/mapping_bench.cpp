/*
 * Records each SQL statement that the program runs, then replays the record through a bare SQLite
 * connection on a copy of the database, so that both timings cover the same work. The recorder has
 * to be registered before the district opens its connection, the copy made before the merge, and
 * the record cleared just before the merge. The dialog is timed by a callback that `testAnswers`
 * holds when the window opens.
 */
#include "bench/district.h"
#include "bench/timing.h"
#include "mapping/blockmerge.h"
#include "platform/db/database.h"
#include "platform/ui/controls.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"

#include <sqlite3.h>

// Listing schools in the mapping dialog. Then two blocks of 250 villages become one, with ten years of a
// district in the database, against the same statements in plain SQLite.

namespace {

QList<QByteArray> statements; ///< all that the program has run, with their values

// For SQLITE_TRACE_STMT the third argument is the prepared statement. Its expanded text belongs to
// the caller, so it is copied into the list and then freed with SQLite's own function.
int note(unsigned, void*, void* statement, void*) {
    char* text = sqlite3_expanded_sql(static_cast<sqlite3_stmt*>(statement));
    statements << text;
    sqlite3_free(text);
    return 0;
}

// SQLite calls this entry point for every connection opened while it is registered, which puts the
// trace on connections that the program opens itself.
int noteAll(sqlite3* database, char**, const void*) {
    return sqlite3_trace_v2(database, SQLITE_TRACE_STMT, note, nullptr);
}

void command(sqlite3* database, const QByteArray& sql) {
    if (sqlite3_exec(database, sql, nullptr, nullptr, nullptr) != SQLITE_OK)
        qFatal("%s", sqlite3_errmsg(database));
}

sqlite3* openFile(const QString& file) {
    sqlite3* database = nullptr;
    sqlite3_open(file.toUtf8(), &database);
    return database;
}

/// The time from choosing the second item of a list until the dialog is drawn.
double choosing(Window& dialog, const char* name) {
    auto* list = dialog.control<DropDownList>(name);
    // The item is selected in the preparation, so the clock covers only the event's handler and
    // the painting.
    return median(
        9, [&] { list->selectItem(2); },
        [&] {
            dialog.trigger(list, "selectionchanged");
            paint(dialog);
        });
}

void listSchools(Window& dialog) {
    printLine("List the schools of a block", choosing(dialog, "ddlb_blk"), "under 50");
    auto* level = dialog.control<DropDownList>("ddlb_level");
    for (const int number : {2, 3}) {
        level->selectItem(number);
        dialog.trigger(level, "selectionchanged");
        printLine(number == 2 ? "  clusters of a block" : "  villages of a block",
                  choosing(dialog, "ddlb_blka"), "under 50");
        printLine(number == 2 ? "  schools of a cluster" : "  schools of a village",
                  choosing(dialog, "ddlb_blk"), "under 50");
    }
    dialog.close();
}

} // namespace

int main(int argc, char** argv) {
    sqlite3_auto_extension(reinterpret_cast<void (*)()>(noteAll));
    const District district(argc, argv, 10, 10);
    // Later connections stay untraced. A traced replay would append to `statements` while the loop
    // below walks through it.
    sqlite3_reset_auto_extension();
    testAnswers().windows.push_back(listSchools);
    openWindow("w_mapping");

    const QString file = databaseFile("census"), copy = file + ".copy";
    sqlite3* original = openFile(file);
    // The copy must hold the rows as they are before the merge, because the replay changes the
    // same ones. `vacuum into` fails when the target already exists with content.
    command(original, "vacuum into '" + copy.toUtf8() + "'");
    sqlite3_close(original);

    const BlockMerge merge = BlockMerge::of("01", "02");
    // Drops what the district, the dialog and the preparation of the merge have run.
    statements.clear();
    const double shown = milliseconds([&] {
        if (!merge.store()) qFatal("not stored");
    });

    sqlite3* plain = openFile(copy);
    // A negative cache size counts KiB, not pages: here 64,000 KiB.
    for (const char* pragma : {"journal_mode = wal", "synchronous = full", "cache_size = -64000"})
        command(plain, QByteArray("pragma ") + pragma);
    const double bare = milliseconds([&] {
        for (const QByteArray& sql : statements) command(plain, sql);
    });
    sqlite3_close(plain);

    printLine("Merge two blocks of 250 villages, ten years", shown, "seconds");
    printLine("  plain SQLite", bare);
    std::printf("  ratio %.2f\n", shown / bare);
}
