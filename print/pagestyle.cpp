/*
 * Gathers what the pages of a run share: language, regional font and an imaginary school with one
 * post and one teacher, in the district's state.
 */
#include "print/pagestyle.h"

#include "forms/formsettings.h"
#include "print/hindi.h"

#include <QFontDatabase>

constexpr int hindiLanguage = 4;

QString PageStyle::operator()(const QString& english) const { return hindi ? inHindi(english) : english; }

PageStyle pageStyle(const QString& year, bool hindi, int lastClass) {
    PageStyle style{.hindi = hindi, .fullMeals = isAsked("MDMEntry")};
    School& school = style.school;
    school.year = year;
    school.lowClass = 1;
    school.highClass = lastClass;
    school.prePrimary = true;
    school.posts = school.teachers = 1;
    tran_orcl.selectInto("select nvl(STATECD, '01'), upper(trim(STNAME)) from VEMU2K_DISTRICT", {},
                         school.state, school.stateName);
    // The nvl replaces a null inside a row; a state that is still empty here gets the same
    // default.
    if (school.state.isEmpty()) school.state = "01";
    QString font;
    // An installed font that lists Devanagari is passed over, which leaves regionalFont empty.
    if (hindi &&
        tran_orcl.selectInto("select FONT_NAME from VEMU2K_FONTMASTER where LANGUAGE_ID = ?", {hindiLanguage},
                             font) &&
        QFontDatabase::hasFamily(font) &&
        !QFontDatabase::writingSystems(font).contains(QFontDatabase::Devanagari))
        style.regionalFont = font;
    return style;
}
