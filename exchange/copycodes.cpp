/*
 * Copies the code tables from the district's database into the exchange database, as one unit of
 * work. copyCodes connects, empties the tables if asked, and has copyTable run one pipeline for
 * each, with the statement from readSql. Faults are collected on the way; a single one prevents
 * the commit. Only after the unit has ended are the boxes shown and the dialog's parts ticked.
 */
#include "exchange/copycodes.h"

#include "current/globals.h"
#include "exchange/exchangedatabase.h"
#include "platform/db/pipeline.h"
#include "platform/ui/controls.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/window.h"

namespace {

/// What the places of a table are called: "village" for VEMU2K_VILLAGE.
QString placeName(const Table& table) { return table.name.section('_', 1).toLower(); }

// The result can be null, as a dialog needn't have a box for each table; tick passes over those.
CheckBox* boxOf(const Window& dialog, const Table& table) {
    static const QHash<QString, QString> boxes{{"district", "cbx_dst"},   {"block", "cbx_blk"},
                                               {"village", "cbx_vill"},   {"cluster", "cbx_cls"},
                                               {"school", "cbx_sch"},     {"habitation", "cbx_habit"},
                                               {"panchayat", "cbx_panch"}};
    return dialog.control<CheckBox>(boxes[placeName(table)]);
}

void tick(const Window& dialog, const QList<Table>& tables, bool done) {
    for (const Table& table : tables) {
        CheckBox* const box = boxOf(dialog, table);
        if (!box) continue;
        box->setChecked(done);
        box->setEnabled(done);
    }
}

/// What the exchange database gets of a table: the rows whose codes begin with the block's.
QString readSql(const Table& table) {
    // The values must keep the order of `table.columns`, because copyTable lists the target
    // columns in that same order.
    QStringList values;
    for (const TableColumn& column : table.columns) {
        // Where BLKCD isn't the start of the key, the chosen block is written instead of the
        // stored value. CHK_BIT goes over as 0, whatever it was.
        const bool isBlockOfPanchayat = column.name == "BLKCD" && table.key[0] != "BLKCD";
        values << (column.name == "CHK_BIT" ? "0" : isBlockOfPanchayat ? "?1" : column.name);
    }
    // Codes begin with the two characters of their block: for block 07, code 0712 is taken and
    // 0812 isn't. A table keyed by DISTCD is read whole.
    return "select " + values.join(", ") + " from " + table.name +
           (table.key[0] == "DISTCD" ? "" : " where substr(" + table.key[0] + ", 1, 2) = ?1");
}

/// Copies a block's part of one table. Returns what is wrong with the copy; empty when it is whole.
QString copyTable(Transaction& exchange, const Table& table, const QString& block) {
    RowCopy copy{.query = readSql(table), .table = table.name, .key = table.key};
    for (const TableColumn& column : table.columns) copy.columns << column.name;
    PipelineRunner runner;
    runner.run({.copies = {copy}}, tran_orcl, exchange, {block});
    // A single refused row is told by the fault alone; from two on, their number is added.
    if (runner.rowsInError > 1)
        return runner.fault + "\rRows refused: " + QString::number(runner.rowsInError);
    // The district and the block must each give exactly one row. A block code that isn't in the
    // database reads 0 rows without any fault of the runner, and is noticed only here. Other
    // tables may well have no rows for a block.
    const bool isOneRow = table.key[0] == "DISTCD" || table.key[0] == "BLKCD";
    if (!runner.fault.isEmpty() || !isOneRow || runner.rowsRead == 1) return runner.fault;
    return QString("The database has %1 rows for this %2.").arg(runner.rowsRead).arg(placeName(table));
}

// Ends at the first refusal, with the reason left in `exchange`; the caller's unit takes back what
// was deleted by then.
bool empty(Transaction& exchange, const QList<Table>& tables) {
    for (const Table& table : tables)
        if (!exchange.execute("delete from " + table.name)) return false;
    return true;
}

} // namespace

void copyCodes(Window& dialog, const CodesCopy& copy) {
    const QString title = copy.verb + " codes";
    auto* st_mess = dialog.control<Label>("st_mess");
    // first() requires that `copy.tables` is no greater than the length of the list.
    const QList<Table> tables = exchangedCodes().first(copy.tables);
    busy();
    tick(dialog, tables, false);

    st_mess->setText("Connecting to destination database...");
    Transaction exchange;
    if (!connectExchange(exchange)) {
        st_mess->setText("Destination connecting failed");
        return messageBox(title, notConnected(exchange, "Destination", title));
    }
    // The user is told of these faults at the end: while a box is open, no other copy of the program waits
    // for the exchange database.
    QList<std::pair<QString, QString>> faults;
    UnitOfWork unit(exchange);
    if (copy.emptiesFirst) {
        st_mess->setText("Refreshing information from destination tables");
        // The tables are still copied after a refusal here, so that the user hears of their faults
        // too, though nothing can be committed any more.
        if (!empty(exchange, tables)) faults << std::pair(title, exchange.SQLErrText);
    }
    for (const Table& table : tables) {
        if (exchange.error == SqlError::Locked) break; // its box tells it for all tables
        st_mess->setText("Capturing " + placeName(table) + " data");
        const QString fault = copyTable(exchange, table, copy.block);
        const QString doing =
            table.key[0] == "BLKCD" && copy.verb == "Export" ? "exporting" : copy.verb + "ing";
        if (!fault.isEmpty())
            faults << std::pair("Error in " + doing + ' ' + placeName(table) + " data", fault);
    }
    // A failed commit is a fault as well, so `whole` below is true only when the rows are stored.
    if (faults.isEmpty() && !unit.commit()) faults << std::pair(title, exchange.SQLErrText);
    unit.undo();
    for (const auto& [error, why] : faults) messageBox(error, why);
    const bool whole = faults.isEmpty();
    tick(dialog, tables, whole);
    st_mess->setText(copy.verb + "ing of codes over" + (whole ? "." : ", with errors. Nothing was changed."));
}
