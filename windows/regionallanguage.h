#pragma once

#include <QString>

class DataView;

/// The language in which the office names what stands on its forms, and the font that it is typed in.
struct RegionalLanguage {
    QString name; ///< with its code of the media of instruction: "04 - Hindi"
    QString face;
    int points = 0;

    int code() const { return name.left(2).toInt(); } ///< 0 when none is chosen
};

RegionalLanguage regionalLanguage(); ///< as the user has chosen it; what is missing is empty
bool storeRegionalLanguage(const RegionalLanguage& language);

/// Shows a column in the font of the regional language. Where none is chosen the column keeps its own font.
/// Returns the font that the column has now.
RegionalLanguage useRegionalFont(DataView& view, const QString& column);
