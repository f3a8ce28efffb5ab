/*
 * Measures how long storing a merge of two blocks takes beside the same SQL in bare SQLite. A
 * trace hook notes the statements of the program's connection with their values; the list is
 * emptied just before the merge, so it then holds the merge alone. The replay runs on a copy of
 * the file made before the merge, so both sides start from the same rows.
 */
#include "bench/district.h"
#include "bench/timing.h"
#include "mapping/blockmerge.h"
#include "platform/db/database.h"

#include <sqlite3.h>

// Two blocks of 250 villages become one, with ten years of a district in the database, against the same
// statements in plain SQLite.

namespace {

QList<QByteArray> statements; ///< as they ran, with their values

// SQLite allocates the expanded text, so it is freed here once the list has its own copy.
int note(unsigned, void*, void* statement, void*) {
    char* text = sqlite3_expanded_sql(static_cast<sqlite3_stmt*>(statement));
    statements << text;
    sqlite3_free(text);
    return 0;
}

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

} // namespace

int main(int argc, char** argv) {
    // The hook reaches only connections opened after this call, so it comes before the district.
    // It is removed before the plain connections open, or the replay would append to the list it
    // is reading.
    sqlite3_auto_extension(reinterpret_cast<void (*)()>(noteAll));
    const District district(argc, argv, 10, 10);
    sqlite3_reset_auto_extension();
    const QString file = databaseFile("census"), copy = file + ".copy";
    sqlite3* original = openFile(file);
    command(original, "vacuum into '" + copy.toUtf8() + "'");
    sqlite3_close(original);

    statements.clear();
    // Ten blocks share 2,500 villages, so block 01 ends at 01250 and block 02 runs from 02001 to
    // 02250.
    const BlockMerge merge{
        .kept = "01", .merged = "02", .highestKept = "01250", .lowest = "02001", .highest = "02250"};
    const double shown = milliseconds([&] {
        if (!merge.store()) qFatal("not stored");
    });

    sqlite3* plain = openFile(copy);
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
