/*
 * Builds the frame of a dialog about the columns of a data store: the constructor gathers the
 * columns, addColumns() adds a drop-down list for each line, and column() translates the selection
 * back into a name. Lines count from 1 and have to be added in that order, since column() finds
 * the list by its position.
 */
#include "platform/ui/rowdialog.h"

#include <QGridLayout>

RowDialog::RowDialog(const DataStore& store, const QString& title) : Window(Modal), m_store(store) {
    setWindowTitle(title);
    m_lines = new QGridLayout;
    m_lines->setColumnStretch(1, 1);
    auto* layout = new QVBoxLayout(body());
    layout->addLayout(m_lines);
    // A column shown in several cells is offered once, at its first place.
    for (const Cell* cell : allCells(store.definition().detail))
        if (!cell->column.isEmpty() && !cell->hidden && !m_columns.contains(cell->column))
            m_columns += cell->column;
}

DropDownList* RowDialog::addColumns(int line, const QString& label, const QString& chosen) {
    auto* caption = add<Label>("", label);
    auto* list = add<DropDownList>("");
    list->setObjectName(QStringLiteral("column%1").arg(line));
    list->addItem("(none)");
    for (const QString& column : m_columns) {
        const QString text = m_store.caption(column);
        list->addItem(text.isEmpty() ? column : text);
    }
    // Items count from 1 and "(none)" is the first, so column 0 is item 2. An unknown name has
    // index -1 and selects item 1, "(none)".
    list->selectItem(int(m_columns.indexOf(chosen, Qt::CaseInsensitive)) + 2);
    m_lines->addWidget(caption, line, 0);
    m_lines->addWidget(list, line, 1);
    m_lists.push_back(list);
    return list;
}

// "(none)" gives 1 - 2 = -1, for which value() returns an empty string.
QString RowDialog::column(int line) const { return m_columns.value(m_lists[line - 1]->selectedIndex() - 2); }

void RowDialog::addButtons() {
    auto* ok = add<Button>("ok", "OK");
    auto* cancel = add<Button>("cancel", "Cancel");
    on(ok, "clicked", [this] {
        if (!isComplete()) return;
        // Set only here, so closing the window in another way counts as cancelled.
        m_accepted = true;
        close();
    });
    on(cancel, "clicked", [this] { close(); });
    setDefaultButton(ok);
    auto* buttons = new QHBoxLayout;
    buttons->addStretch();
    buttons->addWidget(ok);
    buttons->addWidget(cancel);
    body()->layout()->addItem(buttons);
}
