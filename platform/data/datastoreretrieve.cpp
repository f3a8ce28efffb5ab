/*
 * Fills a store from the database. Retrieving keeps the arguments, runs the definition's query,
 * lets the parts of a page retrieve with the same arguments, then replaces the rows, filters and
 * sorts them and looks for the row to be current. Named arguments in the query become numbered
 * ones first, and the values that come back are fitted to the types of the columns. Failures are
 * recorded and reported in one place; even then the rows are replaced and the events sent before
 * -1 is returned.
 */
#include "platform/data/conversion.h"
#include "platform/data/datastore_p.h"
#include "platform/system/log.h"

namespace {

bool isNameLetter(QChar c) { return c.isLetterOrNumber() || c == u'_'; }

/// The query with its arguments as ?1, ?2 ...; texts, quoted names and comments stay as they are.
/// An argument that the definition doesn't have goes into `unknown`.
QString numbered(const QString& query, const QStringList& arguments, QString& unknown) {
    QString result;
    result.reserve(query.size());
    for (qsizetype i = 0; i < query.size();) {
        const QChar c = query[i];
        qsizetype end = i + 1;
        if (c == u'\'' || c == u'"') {
            // A doubled quote ends one piece and begins the next at once, so 'it''s :x' is copied
            // whole.
            end = query.indexOf(c, end) + 1;
        } else if (c == u'-' && query.mid(i, 2) == u"--") {
            end = query.indexOf(u'\n', end) + 1;
        } else if (c == u':' && end < query.size() && isNameLetter(query[end])) {
            while (end < query.size() && isNameLetter(query[end])) end++;
            const QString name = query.mid(i + 1, end - i - 1);
            qsizetype place = 0;
            while (place < arguments.size() && arguments[place].compare(name, Qt::CaseInsensitive) != 0)
                place++;
            if (place == arguments.size()) unknown = name;
            // Places count from 1 and a repeated name gets the same number: with the arguments
            // from and to, :to becomes ?2 wherever it stands.
            result += u'?' + QString::number(place + 1);
            i = end;
            continue;
        }
        // indexOf() gave -1, so a quote is never closed or a comment has no line end: the rest of
        // the query is copied as it is.
        if (end == 0) end = query.size();
        result += QStringView(query).mid(i, end - i);
        i = end;
    }
    return result;
}

/// Number columns hold numbers and text columns texts, whatever the database keeps; but a text 05 isn't 5.
void conform(Values& values, const std::vector<Column>& columns) {
    const qsizetype width = qsizetype(columns.size());
    for (qsizetype c = 0; c < width; c++) {
        const Type type = columns[c].type;
        // Values lie row after row: of 3 columns the second is at 1, 4, 7 and so on.
        for (qsizetype i = c; i < values.size(); i += width) {
            const Value& value = std::as_const(values)[i];
            if (type == Type::Number ? !value.isText() : !value.isNumber()) continue;
            const auto converted = convert(value, type);
            // A conversion that fails or would change the text leaves the value as it came.
            if (converted && converted->text() == value.text()) values[i] = *converted;
        }
    }
}

} // namespace

int DataStore::retrieve(const Values& arguments) {
    if (!d->isAssigned()) return 0;
    dropText();
    d->fault = {};
    const Values before = std::exchange(d->arguments, arguments);
    // Surplus values fall away and missing ones become default values. The former arguments were
    // cut to size in the same way, so the comparison below is a fair one.
    d->arguments.resize(d->definition->arguments.size());
    d->fillChildren();
    const Row* current = d->row(d->current);
    // Taken before the rows are replaced, as `current` points into the old ones.
    const Values key = current ? d->rows.storedKey(*current) : Values();
    const bool isAgain = current && d->arguments == before;

    ResultTable result;
    // Parts are read only when the page's own query has succeeded. After a failure all of them are
    // reset, also those that had been read.
    const bool read = d->read(result) && d->readParts();
    if (!read)
        for (const auto& part : d->parts) part->reset();
    d->rows.take(std::move(result.values));
    d->revision++;
    d->filled |= read;
    d->applyFilter();
    d->applySort();
    const int rows = rowCount();

    int now = findRow(key);
    if (now == 0) {
        // The former row isn't found. With the same arguments its place is kept as far as there
        // are rows, so 7 becomes 5 when five are left; otherwise it is the first row, or 0 when
        // there is none.
        now = std::min(rows, isAgain ? d->current : 1);
        currentRowLost(isAgain && rows > 0);
    }
    rowsChanged();
    d->setCurrent(now);
    retrieved(rows);
    if (!read) return -1;
    int found = rows;
    if (d->definition->query.isEmpty()) // the page has no row of its own, only parts
        for (const auto& part : d->parts) found += part->rowCount();
    return found;
}

bool DataStore::Private::read(ResultTable& result) {
    if (definition->query.isEmpty()) return true;
    if (!transaction) return fail("There is no database to read from.");
    QString unknown;
    const QString query = numbered(definition->query, definition->arguments, unknown);
    if (!unknown.isEmpty()) return fail("There is no argument :" + unknown + ".");
    if (!transaction->read(query, arguments, result)) return fail(transaction->SQLErrText);
    // Values are cut into rows by the number of columns, so another width would put them under the
    // wrong ones. The result is emptied because retrieve() takes over what is in it even after a
    // failure.
    if (result.columns.size() != qsizetype(definition->columns.size())) {
        const auto found = result.columns.size();
        result = {};
        return fail(QStringLiteral("The query gives %1 columns, the data window has %2.")
                        .arg(found)
                        .arg(definition->columns.size()));
    }
    conform(result.values, definition->columns);
    return true;
}

bool DataStore::Private::readParts() {
    // Stops at the first part that fails; its message becomes the page's own.
    for (const auto& part : parts)
        if (part->retrieve(arguments) < 0) return fail(part->updateFault().text);
    return true;
}

/// Tells the failure to whoever shows the store, with what `fault` says already.
bool DataStore::Private::fail(const QString& text) {
    fault.text = text;
    // An error that the transaction has raised itself isn't raised again, so it keeps its kind;
    // any other text becomes SqlError::Other.
    if (transaction && transaction->SQLErrText != text) transaction->fail(SqlError::Other, text);
    if (!transaction || store.databaseError(*transaction, fault))
        logLine("Data window " + name + ": " + text);
    return false;
}
