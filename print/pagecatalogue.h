#pragma once

#include <QString>

/// The kinds of page that can be printed, with a tick for each. The database keeps the ticks: all users of a
/// district have the same.
struct CataloguePage {
    int group, item;
    const char* text;
    bool ticked; ///< in a new catalogue
};
const QList<CataloguePage>& cataloguePages();

/// Makes the table and the pages that the database lacks; ticks that are there stay.
bool fillPageCatalogue();
/// Ticks the pages of a preset ("0 - Mandatory Pages (upto Teachers)") and no others; anything but 0 to 6
/// changes nothing. False: refused, `tran_orcl` tells why.
bool tickPages(int preset);
/// The items of all ticked pages.
QList<int> tickedPages();
