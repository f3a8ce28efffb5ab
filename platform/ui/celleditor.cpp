#include "platform/ui/celleditor.h"

#include "platform/ui/keykinds.h"
#include "platform/ui/listinput.h"
#include "platform/ui/windowsystem.h"

#include <QAccessible>
#include <QApplication>
#include <QWindow>

CellEditor::CellEditor(QWidget* viewport, QObject* filter, std::function<void()> typed,
                       std::function<void()> picked)
    : m_viewport(viewport), m_filter(filter), m_typed(std::move(typed)), m_picked(std::move(picked)) {
    WindowSystem::watch(this);
}

template <class T> CellInput* CellEditor::made(CellInput*& input) {
    if (input) return input;
    input = new T(m_viewport);
    input->typed = m_typed;
    input->picked = m_picked;
    QWidget* widget = input->widget();
    widget->hide();
    widget->setAutoFillBackground(true);
    // Tab doesn't look for this widget: the data window is one stop, and itself moves from cell to cell.
    widget->setFocusPolicy(Qt::ClickFocus);
    widget->setAttribute(Qt::WA_TransparentForMouseEvents); // the data window handles all clicks
    widget->setAttribute(Qt::WA_InputMethodEnabled);        // lists and tick boxes, too: see ComposedText
    widget->installEventFilter(m_filter);
    return input;
}

CellInput* CellEditor::inputFor(const Column& column) {
    if (column.edit == Edit::CheckBox) return made<TickInput>(m_tick);
    return column.hasList() ? made<ListInput>(m_list) : made<FieldInput>(m_field);
}

bool CellEditor::hasFocus() const { return m_input && m_input->widget()->hasFocus(); }

void CellEditor::open(CellPosition cell, const CellContent& content) {
    // The new widget is the current one before the old one loses the focus: what runs on that loss asks for
    // the current cell.
    const bool focus = hasFocus();
    CellInput* before = std::exchange(m_input, inputFor(content.column));
    m_cell = cell;
    m_input->show(content);
    m_input->choose();
    rememberText();
    if (before == m_input) return;
    m_input->widget()->show();
    if (focus) m_input->widget()->setFocus();
    if (before) before->widget()->hide();
}

void CellEditor::close(QWidget* focusTo) {
    if (!m_input) return;
    // Qt would hand the focus of a hidden widget to any other control.
    const bool focus = hasFocus();
    QWidget* widget = std::exchange(m_input, nullptr)->widget();
    m_cell = {};
    if (focus && focusTo) focusTo->setFocus();
    widget->hide();
}

void CellEditor::valueChanged(const CellContent& content) {
    const QString typed = text();
    const bool changed = typed != m_before;
    m_input->show(content);
    m_before = text();
    if (changed) m_input->setText(typed);
}

void CellEditor::takeBack(const CellContent& content) {
    m_input->show(content);
    rememberText();
    choose();
}

void CellEditor::choose() {
    if (m_input) m_input->choose();
}

bool CellEditor::eventFilter(QObject* object, QEvent* event) {
    if (m_input && interrupts(object, *event) && !isWords()) choose();
    return false;
}

bool CellEditor::interrupts(const QObject* object, const QEvent& event) const {
    const QWidget *widget = m_input->widget(), *list = OpenList::window();
    switch (event.type()) {
    case QEvent::MouseButtonPress:
    case QEvent::Wheel:
        // At the native window: the widgets in it hear of them later, or never. An open list is a part of the
        // editor.
        return object->isWindowType() && !(list && object == list->windowHandle());
    case QEvent::Move:
    case QEvent::Resize:
        // Maximising brings no click and takes no focus. A tool tip, which may come between two digits, moves
        // a window of its own.
        return object->isWindowType() && object == widget->window()->windowHandle();
    case QEvent::FocusOut: return object == widget; // for a menu, a box, another control or program
    case QEvent::KeyPress: return object == widget && !belongsToEdit(static_cast<const QKeyEvent&>(event));
    default: return false;
    }
}

/// Esc belongs to it, too: it takes the edit back, and goes on to the window only when there is none.
bool CellEditor::belongsToEdit(const QKeyEvent& key) const {
    return isModifier(key.key()) || changesText(key) || key.key() == Qt::Key_Escape || keeps(key);
}

void CellEditor::click(const QMouseEvent& press, bool again) {
    if (m_input) m_input->click(press, again);
}

void CellEditor::drag(const QMouseEvent& move) {
    if (m_input) m_input->drag(move);
}

void CellEditor::setLook(const QFont& font, Qt::Alignment alignment, const QString& name) {
    QWidget* widget = this->widget();
    if (widget->font() != font) widget->setFont(font);
    if (m_input == m_field) static_cast<QLineEdit*>(widget)->setAlignment(alignment);
    if (widget->accessibleName() == name) return;
    widget->setAccessibleName(name);
    // A widget that only moves to another cell gets no focus event, so a screen reader has to be told.
    if (!widget->hasFocus() || !QAccessible::isActive()) return;
    QAccessibleEvent event(widget, QAccessible::Focus);
    QAccessible::updateAccessibility(&event);
}

void CellEditor::place(const QRect& cell, const QRect& free) {
    // When its cell is scrolled out of sight, the widget isn't hidden but lies outside: it keeps the focus,
    // and the next key brings the cell back into view. In a cell that is cut its text scrolls within what can
    // be seen, with room for two figures.
    QRect rect = cell.translated(-cell.right() - 1, -cell.bottom() - 1);
    if (cell.adjusted(-2, -2, 1, 1).intersects(free)) {
        const int least = std::min(cell.width(), cell.height()), right = free.right() - 2;
        rect.setLeft(std::clamp(cell.left(), free.left(), std::max(free.left(), right - least + 1)));
        rect.setRight(std::clamp(cell.right(), std::min(rect.left() + least - 1, right), right));
        rect.moveTop(std::clamp(cell.top(), free.top(), std::max(free.top(), free.bottom() - cell.height())));
    }
    widget()->setGeometry(rect);
}
