#include "platform/ui/cellinputs.h"

#include "platform/data/checkbox.h"
#include "platform/data/colours.h"
#include "platform/system/text.h"
#include "platform/ui/keykinds.h"

#include <QApplication>
#include <QMouseEvent>
#include <QPainter>
#include <QScopedValueRollback>

FieldInput::FieldInput(QWidget* parent) : QLineEdit(parent) {
    setFrame(false);
    showSelection(false);
    connect(this, &QLineEdit::textEdited, this, [this] {
        // A figure that was pasted or brought back is chosen, like any other.
        m_chosen = !m_isTyping && !isWords();
        if (m_chosen) selectAll();
        typed();
    });
}

void FieldInput::showSelection(bool shown) {
    QPalette colours = palette();
    const QPalette usual;
    colours.setBrush(QPalette::Highlight, shown ? usual.highlight() : colours.base());
    colours.setBrush(QPalette::HighlightedText, shown ? usual.highlightedText() : colours.text());
    setPalette(colours);
}

bool FieldInput::isWords() const { return m_isText && text() != m_prompt && hasLetter(text()); }

void FieldInput::choose() {
    m_chosen = true;
    selectAll();
}

void FieldInput::setText(const QString& text) {
    QLineEdit::setText(text);
    if (m_chosen) selectAll();
}

void FieldInput::click(const QMouseEvent& press, bool again) {
    if (!again || !isWords()) return choose();
    m_chosen = false;
    setCursorPosition(cursorPositionAt(mapFromGlobal(press.globalPosition()).toPoint()));
}

/// Dragging marks a part of the words, but only from a certain distance on: a click by a trembling hand marks
/// nothing.
void FieldInput::drag(const QMouseEvent& move) {
    const QPointF way = move.globalPosition() - move.points().first().globalPressPosition();
    if (m_chosen || (!hasSelectedText() && way.manhattanLength() < QApplication::startDragDistance())) return;
    cursorForward(true, cursorPositionAt(mapFromGlobal(move.globalPosition()).toPoint()) - cursorPosition());
}

/// Qt unmarks the text when the widget hides or the focus comes and goes. The cell is still chosen then, so
/// its text is marked again: the next key replaces it.
bool FieldInput::event(QEvent* event) {
    if (m_chosen && (event->type() == QEvent::KeyPress || event->type() == QEvent::InputMethod)) selectAll();
    if (event->type() == QEvent::FocusIn) showSelection(true);
    const bool taken = QLineEdit::event(event);
    if (m_chosen && (event->type() == QEvent::FocusIn || event->type() == QEvent::Show)) selectAll();
    return taken;
}

void FieldInput::inputMethodEvent(QInputMethodEvent* event) {
    const QScopedValueRollback typing(m_isTyping, true);
    QLineEdit::inputMethodEvent(event);
    if (!event->preeditString().isEmpty()) m_chosen = false; // composing is typing
}

void FieldInput::keyPressEvent(QKeyEvent* event) {
    const QScopedValueRollback typing(m_isTyping, changesText(*event));
    // Any mark parts a date, while the mask knows but one.
    QKeyEvent slash(event->type(), Qt::Key_Slash, Qt::NoModifier, QStringLiteral("/"));
    const bool isMark = !inputMask().isEmpty() && typesText(*event) && !event->text()[0].isLetterOrNumber();
    QLineEdit::keyPressEvent(isMark ? &slash : event);
    if (m_chosen && isWords()) m_chosen = selectedText() == text(); // a caret key begins an edit
}

void FieldInput::focusOutEvent(QFocusEvent* event) {
    showSelection(false);
    // Only for this reason Qt leaves the caret and the marks as they are: a clerk who comes back goes on in
    // his words where he was.
    QFocusEvent kept(event->type(), Qt::ActiveWindowFocusReason);
    QLineEdit::focusOutEvent(&kept);
}

/// A chosen cell has no caret. Qt hides it in a marked text but not in an empty one, which therefore isn't
/// painted.
void FieldInput::paintEvent(QPaintEvent* event) {
    if (!m_chosen || !text().isEmpty()) QLineEdit::paintEvent(event);
}

void FieldInput::show(const CellContent& content) {
    const Column& column = content.column;
    m_isText = column.type == Type::Text;
    m_prompt = column.initial.text();
    const QString mask = column.type == Type::Date ? QStringLiteral("99/99/9999") : QString();
    if (mask != inputMask()) setInputMask(mask);
    setText(content.shown);
}

TickInput::TickInput(QWidget* parent) : QCheckBox(parent) {
    setBackgroundRole(QPalette::Base);
    connect(this, &QCheckBox::clicked, this, [this] { picked(); });
}

void TickInput::paintEvent(QPaintEvent*) {
    QPainter painter(this);
    const QRect cell = rect().adjusted(-2, -2, 1, 1); // with the frame, for which the widget leaves room
    drawCheckBox(painter, cell, isChecked(), colours::headText);
}
