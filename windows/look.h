#pragma once

#include "platform/ui/controls.h"

class QMainWindow;

/// What the program's own windows have in common to the eye.

namespace accent {
inline const QColor red(200, 0, 0), darkRed(128, 0, 0), blue(0, 0, 255), yellow(255, 255, 0);
}

struct Lettering {
    double points = 0; ///< 0: as the window's font
    bool bold = false, italic = false, serif = false;
};
/// Gives a label its font and colours; they may be left out.
Label* dress(Label* label, const Lettering& letters, const QColor& text = {}, const QColor& background = {});
/// Makes a label a banner: white, or yellow, bold letters on a red strip.
Label* asBanner(Label* label, const QColor& text = Qt::white);
/// Shows a text that is only read: white, sunken, with a scroll bar when it needs one.
void asNotice(TextBox* box, const QString& text, int lines);
void whiten(QMainWindow& window);

/// Names, addresses and credits of the office that runs this installation: resources/contacts.ini.
QString contactText(const QString& key);
