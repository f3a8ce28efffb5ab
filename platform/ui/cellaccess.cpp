/*
 * Builds the tree that a screen reader walks: DataViewAccess stands for the data window, and its
 * children are the displayed cells, numbered row after row. A number becomes a cell in child() and
 * a cell a number in indexOf(); both rely on the order that columns() gives. A CellAccess keeps
 * only its position and asks the store and the window anew at each question. Call exposeCells()
 * before Qt first asks for the interface of a window or list, because Qt keeps the one it got.
 */
#include "platform/ui/cellaccess.h"

#include "platform/data/celltext.h"
#include "platform/ui/dataview_p.h"
#include "platform/ui/listinput.h"

#include <QAccessibleWidget>

/// Offers screen readers the cells of a data window, row after row. For the current cell they get its editor.
class DataViewAccess : public QAccessibleWidget {
public:
    explicit DataViewAccess(DataView* view) : QAccessibleWidget(view, QAccessible::Grouping), m_view(*view) {}
    ~DataViewAccess() override {
        // Qt's cache owns the registered cells. They hold a reference to this object, so they must
        // go before it does.
        for (const QAccessible::Id id : m_cells) QAccessible::deleteAccessibleInterface(id);
    }

    int childCount() const override { return m_view.rowCount() * int(columns().size()); }
    QAccessibleInterface* child(int index) const override;
    int indexOfChild(const QAccessibleInterface* child) const override;
    QAccessibleInterface* childAt(int x, int y) const override;

    QRect rect(CellPosition cell) const;
    const Cell* shownCell(int column) const; ///< null when the column isn't on display
    DataView& view() const { return m_view; }

private:
    std::vector<int> columns() const;
    int indexOf(CellPosition cell) const;

    DataView& m_view;
    mutable QHash<int, QAccessible::Id> m_cells;
};

namespace {

class CellAccess : public QAccessibleInterface {
public:
    CellAccess(const DataViewAccess& parent, CellPosition cell) : m_parent(parent), m_cell(cell) {}

    CellPosition cell() const { return m_cell; }
    /// A screen reader may still ask for a cell that has gone with its row or with an earlier definition.
    bool isValid() const override {
        return m_cell.row <= store().rowCount() && m_parent.shownCell(m_cell.column);
    }
    QObject* object() const override { return nullptr; }
    QAccessibleInterface* parent() const override { return const_cast<DataViewAccess*>(&m_parent); }
    QAccessibleInterface* child(int) const override { return nullptr; }
    QAccessibleInterface* childAt(int, int) const override { return nullptr; }
    int childCount() const override { return 0; }
    int indexOfChild(const QAccessibleInterface*) const override { return -1; }
    QRect rect() const override { return isValid() ? m_parent.rect(m_cell) : QRect(); }
    void setText(QAccessible::Text, const QString&) override {}

    QString text(QAccessible::Text kind) const override {
        if (!isValid()) return {};
        const QString column = store().definition().columns[m_cell.column].name;
        if (kind == QAccessible::Name) return store().caption(column);
        // The definition counts columns from 0, item() from 1: column 2 is item 3.
        return kind == QAccessible::Value
                   ? store().shownText(column, store().item(m_cell.row, m_cell.column + 1))
                   : QString();
    }
    QAccessible::Role role() const override {
        if (!isValid()) return QAccessible::NoRole;
        if (store().definition().columns[m_cell.column].edit == Edit::CheckBox) return QAccessible::CheckBox;
        return isOpen() ? QAccessible::EditableText : QAccessible::StaticText;
    }
    QAccessible::State state() const override {
        QAccessible::State state;
        state.invalid = !isValid();
        // Nothing else may be asked of an invalid cell: isOpen() would follow the null that
        // shownCell() gives for a column not on display.
        if (state.invalid) return state;
        state.readOnly = !isOpen();
        state.offscreen = rect().isEmpty();
        state.checked =
            role() == QAccessible::CheckBox && store().item(m_cell.row, m_cell.column + 1).integer();
        return state;
    }

private:
    const DataStore& store() const { return m_parent.view(); }
    // Needs a valid cell, which role() and state() test first.
    bool isOpen() const { return isEntryField(*m_parent.shownCell(m_cell.column), store().row(m_cell.row)); }

    const DataViewAccess& m_parent;
    CellPosition m_cell;
};

/// The list in the current cell. Qt would name it by the chosen entry alone, without the question.
class ListAccess : public QAccessibleWidget {
public:
    explicit ListAccess(ListInput* list) : QAccessibleWidget(list, QAccessible::ComboBox), m_list(*list) {}

    QString text(QAccessible::Text kind) const override {
        const QString value = m_list.currentText();
        if (kind == QAccessible::Value) return value;
        const QString text = QAccessibleWidget::text(kind);
        // The question "Sex" with the entry "Male" reads "Sex: Male".
        return kind == QAccessible::Name ? text + ": " + value : text;
    }

private:
    const ListInput& m_list;
};

} // namespace

/// The columns on display, in their order in the row.
std::vector<int> DataViewAccess::columns() const {
    std::vector<int> columns;
    // Places without a column (below 0) and hidden cells are passed over. As shownCell() skips
    // hidden cells, too, a column listed here has a cell there.
    for (const Place& place : m_view.d->sheet.layout().places(BandKind::Detail))
        if (place.column >= 0 && !place.cell->hidden) columns.push_back(place.column);
    return columns;
}

const Cell* DataViewAccess::shownCell(int column) const {
    for (const Place& place : m_view.d->sheet.layout().places(BandKind::Detail))
        if (place.column == column && !place.cell->hidden) return place.cell;
    return nullptr;
}

QAccessibleInterface* DataViewAccess::child(int index) const {
    const std::vector<int> columns = this->columns();
    // With no columns childCount() is 0, so this also keeps the division below from a zero
    // divisor.
    if (index < 0 || index >= childCount()) return nullptr;
    // With columns 0, 2 and 5 on display, index 4 gives row 4 / 3 + 1 = 2 and, at place 4 % 3 = 1,
    // column 2.
    const CellPosition cell{index / int(columns.size()) + 1, columns[index % columns.size()]};
    if (const CellEditor& editor = m_view.d->editor; editor.cell() == cell)
        return QAccessible::queryAccessibleInterface(editor.widget());
    const int key = cell.row * 1000 + cell.column;
    // A cell is registered once and then found by its id, so that repeated questions get the same
    // interface.
    if (!m_cells.contains(key))
        m_cells[key] = QAccessible::registerAccessibleInterface(new CellAccess(*this, cell));
    return QAccessible::accessibleInterface(m_cells[key]);
}

int DataViewAccess::indexOf(CellPosition cell) const {
    const std::vector<int> columns = this->columns();
    const auto found = std::ranges::find(columns, cell.column);
    // Row 0 stands for no cell. Row 2, column 2 among the columns 0, 2 and 5 gives 1 * 3 + 1 = 4,
    // the index from which child() makes that cell.
    if (!cell.row || found == columns.end()) return -1;
    return (cell.row - 1) * int(columns.size()) + int(found - columns.begin());
}

int DataViewAccess::indexOfChild(const QAccessibleInterface* child) const {
    // A cell's object() is null and must not match an editor whose widget might be null.
    if (child->object() && child->object() == m_view.d->editor.widget())
        return indexOf(m_view.d->editor.cell());
    const auto* cell = dynamic_cast<const CellAccess*>(child);
    return cell ? indexOf(cell->cell()) : -1;
}

QAccessibleInterface* DataViewAccess::childAt(int x, int y) const {
    // From the screen to the viewport, then to the sheet's unscaled measure. An index of -1 makes
    // child() return null.
    const QPointF point = m_view.viewport()->mapFromGlobal(QPointF(x, y));
    return child(indexOf(m_view.d->sheet.cellAt(point / m_view.d->sheet.scale)));
}

QRect DataViewAccess::rect(CellPosition cell) const {
    // An empty area stays empty instead of being moved, and state() then reports the cell as off
    // the screen.
    const QRect seen = m_view.cellRect(cell.row, m_view.definition().columns[cell.column].name);
    return seen.isEmpty() ? QRect() : seen.translated(m_view.viewport()->mapToGlobal(QPoint()));
}

void exposeCells() {
    // The static initializer runs once, so further calls add no second factory.
    static const bool once = [] {
        QAccessible::installFactory([](const QString&, QObject* object) -> QAccessibleInterface* {
            if (auto* view = qobject_cast<DataView*>(object)) return new DataViewAccess(view);
            if (auto* list = dynamic_cast<ListInput*>(object)) return new ListAccess(list);
            // Null leaves the object to Qt's other factories.
            return nullptr;
        });
        return true;
    }();
    Q_UNUSED(once);
}
