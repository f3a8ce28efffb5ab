/*
 * Switches a view between its rows and the preview, and runs what concerns all rows: printing,
 * sorting, filtering and saving. Whatever prints or opens a dialog here needs d->accept() to
 * succeed first, else it gives up. Sorting and filtering keep the user's choice in d->criteria,
 * from which their next dialog starts.
 */
#include "platform/ui/dataview_p.h"

#include "platform/ui/dialogs.h"
#include "platform/ui/printrun.h"

#include <QScrollBar>

// Preview, printing, and the dialogs for the rows as a whole.

void DataView::setPreview(bool on) {
    // A definition with parts has nothing but the preview, so switching it off there counts as
    // switching it on.
    on = on || !definition().parts.empty();
    // Without a change accept() isn't called. Leaving the preview doesn't need it either, for no
    // cell is open there.
    if (on == d->preview.on || (on && !d->accept())) return;
    d->preview.on = on;
    d->reveal = !on;
    horizontalScrollBar()->setValue(0);
    verticalScrollBar()->setValue(0);
    d->catchUp();
    viewport()->update();
}

bool DataView::isPreview() const { return d->preview.on; }

void DataView::setZoom(int percent) {
    // 400 becomes 300, a scale of 3.0, which preview and sheet share.
    d->zoom = std::clamp(percent, 25, 300);
    d->preview.scale = d->sheet.scale = d->zoom / 100.0;
    d->catchUpSoon();
}

int DataView::zoom() const { return d->zoom; }
void DataView::showPage(int step) { d->preview.show(page() + step); }
int DataView::page() const { return d->preview.page(); }
int DataView::pageCount() const { return d->preview.count(); }

int DataView::print(bool cancelDialog) {
    const QString title = definition().title;
    const bool isEmpty = definition().detail.empty() && definition().parts.empty();
    if (isEmpty || !d->accept()) return -1;
    PrintRun run(title, pageCount(), cancelDialog);
    if (!run.start()) return -1;
    run.print(*this);
    const QString fault = run.end();
    if (!fault.isEmpty()) messageBox(title.isEmpty() ? "Print" : title, fault);
    // A print that was cancelled without a fault gives -1 like a failed one, but shows no box.
    return fault.isEmpty() && !run.isCancelled() ? 1 : -1;
}

bool DataView::sort() {
    if (!d->accept()) return false;
    const auto order = askSortOrder(*this, d->criteria.order);
    if (!order) return false;
    d->criteria.order = *order;
    sort(*order);
    return true;
}

void DataView::filter(std::function<bool(const RowRef&)> condition) {
    d->timesRead++;
    DataStore::filter(std::move(condition));
}

bool DataView::filter() {
    if (!d->accept()) return false;
    const auto conditions = askConditions(*this, d->criteria.conditions);
    if (!conditions) return false;
    d->criteria.conditions = *conditions;
    filter(rowFilter(*this, *conditions));
    return true;
}

int DataView::saveAs() {
    if (!d->accept()) return 0;
    const QString file =
        askSaveFile("Save rows as", {"Spreadsheet (*.xlsx)", "Comma separated (*.csv)", "Text (*.txt)"},
                    definition().title);
    if (file.isEmpty()) return 0;
    const Answer headings =
        ask("Save rows as", "Write the headings of the columns into the first line?", Buttons::YesNoCancel);
    if (headings == Answer::Cancel) return 0;
    // Without a dot section() gives the whole path, so /tmp/rows is written as text. Capitals make
    // no difference: ROWS.CSV becomes Kind::Csv.
    const QString ending = file.section(u'.', -1).toLower();
    const Kind kind = ending == "xlsx" ? Kind::Spreadsheet : ending == "csv" ? Kind::Csv : Kind::Text;
    const int written = saveAs(file, kind, headings == Answer::Yes);
    if (written != 1) messageBox("Save rows as", updateFault().text);
    return written;
}
