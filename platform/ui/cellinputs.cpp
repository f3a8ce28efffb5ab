#include "platform/ui/cellinputs.h"

#include <QApplication>
#include <QMouseEvent>

FieldInput::FieldInput(QWidget* parent) : QLineEdit(parent) {
    setFrame(false);
    showSelection(false);
    connect(this, &QLineEdit::textEdited, this, [this] {
        m_chosen = false;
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

bool FieldInput::isWords() const {
    return m_isText && text() != m_prompt &&
           std::ranges::any_of(text(), [](QChar letter) { return letter.isLetter(); });
}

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

/// Marks a part of the words. A hand that trembles marks nothing.
void FieldInput::drag(const QMouseEvent& move) {
    const QPointF way = move.globalPosition() - move.points().first().globalPressPosition();
    if (m_chosen || (!hasSelectedText() && way.manhattanLength() < QApplication::startDragDistance())) return;
    cursorForward(true, cursorPositionAt(mapFromGlobal(move.globalPosition()).toPoint()) - cursorPosition());
}

/// Qt takes the marks away when the widget hides or the focus comes and goes. The cell is chosen all the
/// same.
bool FieldInput::event(QEvent* event) {
    if (m_chosen && (event->type() == QEvent::KeyPress || event->type() == QEvent::InputMethod)) selectAll();
    if (event->type() == QEvent::FocusIn) showSelection(true);
    const bool taken = QLineEdit::event(event);
    if (m_chosen && (event->type() == QEvent::FocusIn || event->type() == QEvent::Show)) selectAll();
    return taken;
}

void FieldInput::keyPressEvent(QKeyEvent* event) {
    QLineEdit::keyPressEvent(event);
    if (m_chosen && isWords()) m_chosen = selectedText() == text(); // Left, Right, Home or End set the caret
}

void FieldInput::focusOutEvent(QFocusEvent* event) {
    showSelection(false);
    // With this reason Qt leaves the caret and what the clerk has marked in words.
    QFocusEvent kept(event->type(), Qt::ActiveWindowFocusReason);
    QLineEdit::focusOutEvent(&kept);
}

/// A chosen cell has no caret. Qt hides it in a marked text, but not in an empty one.
void FieldInput::paintEvent(QPaintEvent* event) {
    if (!m_chosen || !text().isEmpty()) QLineEdit::paintEvent(event);
}

void FieldInput::show(const CellContent& content) {
    const Column& column = content.column;
    m_isText = column.type == Type::Text;
    m_prompt = column.initial.text();
    const QString mask = column.type == Type::Date ? QStringLiteral("99/99/9999") : QString();
    if (mask != inputMask()) setInputMask(mask);
    // Too many digits are refused with a message: 45 and 46 without a Tab between them aren't 454. A stored
    // text may be longer than what can be typed: cut here, it would be cut in the database.
    constexpr int digits = 15;
    const int room = column.type == Type::Number ? digits : column.width;
    if (mask.isEmpty()) setMaxLength(std::max(room, int(content.shown.size())));
    setText(content.shown);
}

TickInput::TickInput(QWidget* parent) : QCheckBox(parent) {
    connect(this, &QCheckBox::clicked, this, [this] { chosen(); });
}
