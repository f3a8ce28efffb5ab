#include "platform/ui/cellinputs.h"

#include <QFocusEvent>

FieldInput::FieldInput(QWidget* parent) : QLineEdit(parent) {
    setFrame(false);
    showSelection(false);
    connect(this, &QLineEdit::textEdited, this, [this] { typed(); });
}

void FieldInput::showSelection(bool shown) {
    QPalette colours = palette();
    const QPalette usual;
    colours.setBrush(QPalette::Highlight, shown ? usual.highlight() : colours.base());
    colours.setBrush(QPalette::HighlightedText, shown ? usual.highlightedText() : colours.text());
    setPalette(colours);
}

void FieldInput::focusInEvent(QFocusEvent* event) {
    showSelection(true);
    QLineEdit::focusInEvent(event);
}

void FieldInput::focusOutEvent(QFocusEvent* event) {
    showSelection(false);
    // A menu opened by key would take the selection away, and the next digits would join the number.
    QFocusEvent kept(event->type(), Qt::ActiveWindowFocusReason);
    QLineEdit::focusOutEvent(&kept);
}

void FieldInput::show(const CellContent& content) {
    const Column& column = content.column;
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
