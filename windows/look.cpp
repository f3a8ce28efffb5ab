/*
 * Applies fonts, colours and text settings to labels, text boxes and windows, and reads the
 * office's texts from contacts.ini. asBanner() goes through dress(), which starts from the label's
 * present font.
 */
#include "windows/look.h"

#include "platform/system/folders.h"

#include <QMainWindow>
#include <QSettings>

Label* dress(Label* label, const Lettering& letters, const QColor& text, const QColor& background) {
    QFont font = label->font();
    if (letters.serif) {
        font.setFamily("Times New Roman");
        font.setStyleHint(QFont::Serif);
    }
    if (letters.points > 0) font.setPointSizeF(letters.points);
    font.setBold(letters.bold);
    font.setItalic(letters.italic);
    label->setFont(font);
    // Without a valid text colour the background is ignored as well.
    if (text.isValid()) label->setColours(text, background);
    return label;
}

Label* asBanner(Label* label, const QColor& text) {
    label->setMargin(6);
    return dress(label, {.bold = true}, text, accent::red);
}

void asNotice(TextBox* box, const QString& text, int lines) {
    box->setPlainText(text);
    box->setReadOnly(true);
    // Tab leaves the box instead of being taken by it.
    box->setTabChangesFocus(true);
    box->setFixedHeight(lines * box->fontMetrics().lineSpacing() + 12);
}

void whiten(QMainWindow& window) {
    QPalette palette = window.palette();
    palette.setColor(QPalette::Window, Qt::white);
    window.centralWidget()->setPalette(palette);
    // Qt paints the palette's Window colour only when the widget fills its background.
    window.centralWidget()->setAutoFillBackground(true);
}

QString contactText(const QString& key) {
    return QSettings(resourceFile("contacts.ini"), QSettings::IniFormat).value(key).toString();
}
