/*
 * Copies the results of queries on one database into tables of another, as one unit of work. run()
 * takes the copies in order and stops at the first that fails. copy() lets a single statement do
 * the work where it can; otherwise it reads all rows and copyRows() writes them one by one,
 * passing over refused ones. The counters and `fault` tell the caller how it went.
 */
#include "platform/db/pipeline.h"

using Result = PipelineRunner::Result;

static constexpr int rowsPerReport = 500;

/// The statement that writes rows into the copy's table; `rows` is a query or VALUES.
static QString writeSql(const RowCopy& copy, const QString& rows) {
    const QString sql = "insert into " + copy.table + " (" + copy.columns.join(", ") + ") " + rows;
    if (copy.key.isEmpty()) return sql;
    QStringList updates;
    for (const QString& column : copy.columns)
        if (!copy.key.contains(column, Qt::CaseInsensitive)) updates << column + " = excluded." + column;
    // With the key CODE and the columns CODE and NAME this leads to "on conflict (CODE) do update
    // set NAME = excluded.NAME", where "excluded" is the row that came in.
    const QString conflict = sql + " on conflict (" + copy.key.join(", ") + ") do ";
    if (updates.isEmpty() || copy.replaced == "false") return conflict + "nothing";
    return conflict + "update set " + updates.join(", ") +
           (copy.replaced.isEmpty() ? "" : " where " + copy.replaced);
}

Result PipelineRunner::fail(const Transaction& at, Result usual) {
    fault = at.SQLErrText;
    if (at.error == SqlError::NoSuchObject) return NoTable;
    return at.error == SqlError::ReadOnly ? ReadOnly : usual;
}

Result PipelineRunner::run(const Pipeline& pipeline, Transaction& source, Transaction& destination,
                           const Values& arguments) {
    rowsRead = rowsWritten = rowsInError = 0;
    fault.clear();
    if (progress) progress();
    if (!source.isConnected() || !destination.isConnected()) return NotConnected;

    UnitOfWork unit(destination);
    Result result = Done;
    for (const RowCopy& part : pipeline.copies)
        if (result == Done) result = copy(part, pipeline.mostErrors, source, destination, arguments);
    if (result == Done && !unit.keep()) result = fail(destination, DestinationFailed);
    // Without a kept unit nothing counts as written, while rowsRead and rowsInError stand.
    if (result != Done) rowsWritten = 0;
    if (progress) progress();
    return result;
}

Result PipelineRunner::copy(const RowCopy& copy, int mostErrors, Transaction& source,
                            Transaction& destination, const Values& arguments) {
    const bool isPlain = copy.before.isEmpty() && copy.known.isEmpty();
    if (source.sharesConnection(destination) && isPlain) {
        // Without a condition SQLite takes "on conflict" for a part of a join.
        if (destination.execute(writeSql(copy, "select * from (" + copy.query + ") where true"), arguments)) {
            rowsRead += destination.SQLNRows;
            rowsWritten += destination.SQLNRows;
            return Done;
        }
        // After other faults the rows are tried one by one, which singles out those to blame. A
        // lock would stop single rows, too.
        if (destination.error == SqlError::Locked) return fail(destination, DestinationFailed);
    }
    ResultTable rows;
    // The rows are read before `before` runs, as that command may change what the query reads when
    // both sides share a database.
    if (!source.read(copy.query, arguments, rows)) return fail(source, SourceFailed);
    if (rows.columns.size() != copy.columns.size()) return ColumnsDiffer;
    if (!copy.before.isEmpty() && !destination.execute(copy.before, arguments))
        return fail(destination, DestinationFailed);
    return copyRows(copy, mostErrors, rows, destination, arguments);
}

Result PipelineRunner::copyRows(const RowCopy& copy, int mostErrors, const ResultTable& rows,
                                Transaction& destination, const Values& arguments) {
    const qsizetype width = copy.columns.size();
    QStringList places; // numbered behind the arguments, which `replaced` may name
    for (const QString& column : copy.columns) {
        // With 2 arguments and 3 columns the places are ?3, ?4 and ?5, matching the order of
        // `arguments + row` below.
        const QString place = '?' + QString::number(arguments.size() + places.size() + 1);
        places << (copy.known.contains(column) ? '(' + copy.known[column].arg(place) + ')' : place);
    }
    const QString write = writeSql(copy, "values (" + places.join(", ") + ')');
    // Rows of this copy refused for their owner are taken out of the count that is held against
    // mostErrors. A limit of 0 means none; with 2, the third other refusal ends the copy.
    qint64 unowned = 0;
    for (int i = 0; i < rows.rowCount(); ++i) {
        // The values lie row after row: with 3 columns, row 2 takes the values 6 to 8.
        const Values row = rows.values.mid(i * width, width);
        if (++rowsRead % rowsPerReport == 0 && progress) progress();
        if (!isOwned(copy, row, destination)) {
            // isOwned() is false for an unknown owner, but also when its query fails. refuse()
            // tells them apart by the error left in `destination`.
            if (!refuse(copy, row, destination)) return fail(destination, DestinationFailed);
            ++unowned;
        } else if (destination.execute(write, arguments + row))
            ++rowsWritten;
        else if (!refuse(copy, row, destination))
            return fail(destination, DestinationFailed);
        else if (mostErrors > 0 && rowsInError - unowned > mostErrors)
            return TooManyErrors;
    }
    return Done;
}

bool PipelineRunner::isOwned(const RowCopy& copy, const Values& row, Transaction& destination) {
    if (copy.owner.query.isEmpty()) return true;
    // The owner's column must be among the copied ones, or indexOf() gives -1. "select exists"
    // yields one row in either case, so an unknown code reads as 0 and not as a missing row.
    const Value& owner = row[copy.columns.indexOf(copy.owner.column)];
    int known = 0;
    return destination.selectInto("select exists (" + copy.owner.query + ')', {owner}, known) &&
           (known != 0 ||
            destination.fail(SqlError::DoesNotFit,
                             "Nobody has the code " + owner.text() +
                                 " here. Please initialize it first, and copy the data again."));
}

/// Counts and reports a refused row. False when the fault isn't the row's, and the others would fail, too.
bool PipelineRunner::refuse(const RowCopy& copy, const Values& row, const Transaction& destination) {
    const bool isOfRow = destination.error == SqlError::RepeatedKey ||
                         destination.error == SqlError::MissingValue ||
                         destination.error == SqlError::DoesNotFit;
    if (!isOfRow) return false;
    // The first refusal's text stays in `fault` even if the run ends as Done; a later failure
    // replaces it.
    if (rowsInError++ == 0) fault = destination.SQLErrText;
    if (refused) refused(copy, row, destination.SQLErrText);
    return true;
}
