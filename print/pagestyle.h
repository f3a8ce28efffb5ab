#pragma once

#include "forms/school.h"

/// The language of a page and what it needs to set texts in it.
struct PageStyle {
    bool hindi = false;
    bool fullMeals = false; ///< the longer form of mid-day meals
    /// For the older print window: the legend of the media lacks their codes, and supplementary variables get
    /// no rows.
    bool older = false;
    School school = {}; ///< an imaginary one that teaches all classes of the page, and no others
    /// The font of older Hindi texts, which have Latin letters in place of Devanagari: no other font shows
    /// them. Empty when it isn't installed.
    QString regionalFont = {};

    /// Translates a text of this program into the page's language.
    QString operator()(const QString& english) const;
};

/// The style of a year's pages on this computer.
PageStyle pageStyle(const QString& year, bool hindi, int lastClass);
