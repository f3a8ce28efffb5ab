/*
 * Adapts some of Qt's controls, and gives controls their colours and access keys.
 */
#include "platform/ui/controls.h"

#include "platform/data/pictures.h"

#include <QShortcut>
#include <QTimer>

void RadioButton::setChecked(bool checked) {
    const bool exclusive = autoExclusive();
    if (!checked) setAutoExclusive(false); // Qt keeps one button of a group on
    QRadioButton::setChecked(checked);
    setAutoExclusive(exclusive);
}

void LineEdit::focusInEvent(QFocusEvent* event) {
    QLineEdit::focusInEvent(event);
    if (m_selectAll) QTimer::singleShot(0, this, &QLineEdit::selectAll); // after the click has set the caret
}

void Picture::setPicture(const QString& bareName, const QSize& size) {
    // At a scale of 1.5, a size of 100 by 40 asks for 150 by 60 pixels; the ratio set below shows
    // them as 100 by 40 again.
    const double scale = devicePixelRatio();
    QPixmap picture = QPixmap::fromImage(pictureOf(bareName, size * scale));
    picture.setDevicePixelRatio(scale);
    setPixmap(picture);
}

void setColours(QWidget* control, const QColor& text, const QColor& background) {
    QPalette palette = control->palette();
    palette.setColor(control->foregroundRole(), text);
    if (background.isValid()) palette.setColor(control->backgroundRole(), background);
    control->setPalette(palette);
    // Without a valid background the filling is switched off, even if an earlier call had set one.
    control->setAutoFillBackground(background.isValid());
}

void setAccessKey(QWidget* control, char letter) {
    // Qt's key codes for letters are those of the capitals: 'n' becomes 'N', which is Qt::Key_N.
    auto* shortcut =
        new QShortcut(QKeySequence(Qt::ALT | Qt::Key(QChar(letter).toUpper().unicode())), control);
    QObject::connect(shortcut, &QShortcut::activated, control,
                     [control] { control->setFocus(Qt::ShortcutFocusReason); });
}
