#pragma once

#include "platform/ui/cellinputs.h"
#include "platform/ui/sheet.h"

/// The editor over the current cell: which cell it stands for, its widget, and what the cell held when the
/// clerk came to it. Whatever wasn't typed is never stored.
///
/// A figure is being edited only while one key that types follows another. Whatever comes between them leaves
/// the cell chosen; words keep their caret. eventFilter() sees to that, for everything that the clerk can do.
class CellEditor : public QObject {
public:
    /// The widgets lie on `viewport`, pass their events to `filter` first, and call `typed` and `picked`.
    CellEditor(QWidget* viewport, QObject* filter, std::function<void()> typed, std::function<void()> picked);

    void open(CellPosition cell, const CellContent& content);
    void close(QWidget* focusTo);
    bool isOpen() const { return m_input; }
    CellPosition cell() const { return m_cell; } ///< {} when the editor is closed
    QWidget* widget() const { return m_input ? m_input->widget() : nullptr; }
    bool hasFocus() const;
    bool isTick() const { return m_input && m_input == m_tick; }
    /// Whether the cell holds words, in which a caret moves.
    bool isWords() const { return m_input && m_input->isWords(); }
    bool keeps(const QKeyEvent& key) const { return m_input && m_input->keeps(key); }

    QString text() const { return m_input ? m_input->text() : QString(); }
    bool isChanged() const { return m_input && (m_isRefused || m_input->text() != m_before); }
    /// The text in the editor is being stored: it doesn't count as typed any more.
    void rememberText() {
        m_before = text();
        m_isRefused = false;
    }
    /// The window has refused the text: what follows is typed, even if the cell holds the same.
    void refuseText() { m_isRefused = true; }
    /// The cell holds another value now; a text still being typed stays.
    void valueChanged(const CellContent& content);

    /// The cell is chosen: what is typed next replaces its text.
    void choose();
    bool isBeingEdited() const { return m_input && (isChanged() || !m_input->isChosen()); }
    void takeBack(const CellContent& content);
    void click(const QMouseEvent& press, bool again);
    void drag(const QMouseEvent& move);

    void setLook(const QFont& font, Qt::Alignment alignment, const QString& name);
    /// Covers the cell, as far as it lies in the free part of the viewport.
    void place(const QRect& cell, const QRect& free);

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool interrupts(const QObject* object, const QEvent& event) const;
    bool belongsToEdit(const QKeyEvent& key) const;
    CellInput* inputFor(const Column& column);
    template <class T> CellInput* made(CellInput*& input);

    QWidget* m_viewport;
    QObject* m_filter;
    std::function<void()> m_typed, m_picked;
    CellInput *m_field = nullptr, *m_list = nullptr, *m_tick = nullptr; ///< made when first needed
    CellInput* m_input = nullptr;
    CellPosition m_cell;
    QString m_before;
    bool m_isRefused = false;
};
