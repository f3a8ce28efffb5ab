/*
 * Appends a tab-separated file to the rows in two passes. The first turns the fields into values
 * with meaning(), as for typed text but without asking the column's rule; the second adds the
 * rows. A refusal comes before the second pass, so it leaves the rows as they were and gives its
 * reason in the fault.
 */
#include "platform/data/datastore_p.h"
#include "platform/system/log.h"
#include "platform/system/text.h"

#include <algorithm>
#include <numeric>
#include <QFile>
#include <QStringDecoder>

namespace {

/// The columns of a file's fields: by its headings where these are all known, else by place.
std::vector<int> columnsOf(const DataStore& store, const QStringList& headings) {
    const auto& columns = store.definition().columns;
    std::vector<int> named;
    for (const QString& heading : headings) {
        const auto found = std::ranges::find_if(columns, [&](const Column& column) {
            return heading.compare(column.name, Qt::CaseInsensitive) == 0 ||
                   heading.compare(store.caption(column.name), Qt::CaseInsensitive) == 0;
        });
        if (found != columns.end()) named.push_back(int(found - columns.begin()));
    }
    // A single unknown heading makes all columns go by place: with three headings of which two are
    // known, 2 differs from 3, and the first field belongs to the first column.
    if (named.size() == size_t(headings.size())) return named;
    std::vector<int> all(columns.size());
    std::iota(all.begin(), all.end(), 0);
    return all;
}

} // namespace

int DataStore::importFile(const QString& file) {
    d->fault = {};
    const auto refuse = [&](const QString& why, int line = 0, const QString& column = {}) {
        // Here the fault's row is a line of the file, counted from 1; 0 stands for the file as a
        // whole.
        d->fault = {.row = line, .column = column, .text = why};
        logLine("Import of " + file + ", line " + QString::number(line) + ": " + why);
        return -1;
    };
    if (!d->isAssigned()) return -1;
    QFile source(file);
    if (!source.open(QIODevice::ReadOnly)) return refuse(source.errorString());
    QStringDecoder decoder(QStringDecoder::Utf8);
    QString text = decoder(source.readAll());
    if (decoder.hasError()) return refuse("The file is no UTF-8 text.");
    const QStringList lines = text.remove(u'\r').split(u'\n');

    // All values first: either the whole file comes in or nothing.
    d->fillChildren();
    const auto columns = columnsOf(*this, lines[0].split(u'\t'));
    std::vector<Values> rows;
    for (qsizetype line = 1; line < lines.size(); line++) {
        if (lines[line].isEmpty()) continue;
        const QStringList fields = lines[line].split(u'\t');
        // Surplus fields are dropped; where a line is too short, the values keep their initial
        // state.
        Values& values = rows.emplace_back(qsizetype(columns.size()));
        for (qsizetype i = 0; i < values.size() && i < fields.size(); i++) {
            // A column whose list is filled takes only a blank or an entry of that list, so the
            // lists have to be filled before this loop.
            const QString fault = d->meaning(columns[i], fields[i], values[i]);
            if (!fault.isEmpty())
                return refuse(fault, int(line) + 1, d->definition->columns[columns[i]].name);
        }
    }
    for (const Values& values : rows) {
        Row& row = d->append(false);
        for (size_t i = 0; i < columns.size(); i++) d->rows.set(row, columns[i], values[qsizetype(i)]);
    }
    rowsChanged();
    if (d->current == 0 && !rows.empty()) d->setCurrent(1);
    return int(rows.size());
}
