#pragma once

#include "platform/data/definition.h"

/// A page of the paper form. Every language, state and class range has its own name for the page's data
/// window, but the states all get the same page.
struct PrintedPage {
    int item = 0; ///< number in the page catalogue; 0: the page is made of other pages
    QString name; ///< "Dw_Master_A_Print"
    QString title = {};
    QList<int> sections = {}; ///< of the entry form
    Paper paper = Paper::Portrait;
    QString hindi = {}; ///< added to the name: "_hnd"
    /// What the district's state adds to the name, in Hindi and in English: "20_JHAR 09_UP". The older print
    /// window doesn't know those with a star.
    QString hindiStates = {}, states = {};
    /// What adds "_1_12" to the name. Classes: the page has the chosen classes alone; others have all.
    enum Range : char { Same, Classes, Meals } range = Same;
    int caste = 0; ///< whose enrolment by age; 0: all children
    /// Catalogue numbers of the pages of which a page without a number of its own is made.
    QList<int> items = {};
};
const QList<PrintedPage>& printedPages();

/// What the user and the district's state want of a run's pages.
struct PageChoice {
    bool hindi = false;
    int lastClass = 12;     ///< 8, 10 or 12
    bool fullMeals = false; ///< the longer form of mid-day meals
    QString state = "01";
    bool older = false; ///< the older print window asks
};

/// The name of the page's data window, and the page that has a name, in any letter case; null when none has.
QString nameOf(const PrintedPage& page, const PageChoice& choice);
const PrintedPage* findPage(const QString& name);
const PrintedPage* findPage(int item);
