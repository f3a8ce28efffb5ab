/*
 * Sets the font of the sample cell from a row's font name and size, taking the value just being
 * stored instead of the old one.
 */
#include "masteritems/fontsample.h"

#include "platform/system/text.h"

void showFontSample(DataView& fonts, int row, const QString& column, const QString& text) {
    const auto now = [&](const QString& name) {
        return column.compare(name, Qt::CaseInsensitive) == 0 ? text : fonts.text(row, name);
    };
    const QString face = trimmed(now("font_name"));
    if (!face.isEmpty()) fonts.setCellFont("sample_text", face, now("font_size").toInt());
}
