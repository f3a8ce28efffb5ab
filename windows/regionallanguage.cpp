/*
 * Keeps the regional language and its font in the settings, and applies the font to a column, with
 * the column's own font in place of what is missing.
 */
#include "windows/regionallanguage.h"

#include "current/globals.h"
#include "platform/data/shapes.h"
#include "platform/system/settings.h"
#include "platform/ui/dataview.h"

RegionalLanguage regionalLanguage() {
    const auto chosen = [](const char* name) { return settings().text(settingsGroup, name); };
    return {chosen("Language"), chosen("FontName"), chosen("FontSize").toInt()};
}

bool storeRegionalLanguage(const RegionalLanguage& language) {
    return settings().write(settingsGroup, {{"Language", language.name},
                                            {"FontName", language.face},
                                            {"FontSize", QString::number(language.points)}});
}

RegionalLanguage useRegionalFont(DataView& view, const QString& column) {
    RegionalLanguage language = regionalLanguage();
    Definition shown = view.definition();
    // Refers into `shown`, which has to stay alive meanwhile; the column must exist in the view.
    const Cell& own = *findCell(shown, column);
    if (language.face.isEmpty()) language.face = own.font;
    // A missing size reads as 0, so it is replaced here.
    if (language.points <= 0) language.points = int(own.points);
    view.setCellFont(column, language.face, language.points);
    return language;
}
