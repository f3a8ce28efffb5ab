/*
 * Turns the clerk's choices into a list of schools and collects those to be printed. A level fills
 * the list of places, a place fills lb_schlist, and a change of management or category runs the
 * school query again. From there schools are copied to lb_schlistready, which can gather them from
 * several places and years. The handlers here follow each change to that list with
 * readyListChanged(), so that the total and the buttons agree with it.
 */
#include "current/globals.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "print/printwindow.h"
#include "windows/placelists.h"

// How the clerk chooses schools in a print window.

/// The number with which an item begins.
static int numberOf(const DropDownList* list) {
    // "04 - Hindi" gives 4 and "19 - English" gives 19. A text without a leading digit, or no
    // text, gives 0.
    const QString text = list->text().trimmed();
    qsizetype digits = 0;
    while (digits < text.size() && text[digits].isDigit()) digits++;
    return text.left(digits).toInt();
}

void PrintWindow::attachChoices() {
    on(ddlb_year, "selectionchanged", [this] {
        if (!ddlb_year->text().isEmpty()) tyear = trimmed(ddlb_year->text());
        ddlb_year->setFocus();
    });
    on(ddlb_classes, "selectionchanged", [this] {
        itclasses = numberOf(ddlb_classes);
        ddlb_classes->setFocus();
    });
    on(ddlb_lang, "selectionchanged", [this] {
        iilang = numberOf(ddlb_lang);
        ddlb_lang->setFocus();
    });
    on(ddlb_level, "selectionchanged", [this] { listPlaces(); });
    on(ddlb_blk, "selectionchanged", [this] { listSchools(); });
    // The handlers copy both pointers, as the pairs are gone after the loop. The number 0 becomes
    // null, which the query in listSchools() takes as no restriction.
    for (const auto& [list, filter] : {std::pair{ddlb_mgt, &istmgt}, std::pair{ddlb_cat, &istcat}})
        on(list, "selectionchanged", [this, list, filter] {
            if (list->text().isEmpty()) return;
            *filter = numberOf(list) ? Value(numberOf(list)) : Value();
            listSchools();
        });
}

void PrintWindow::listPlaces() {
    ilevel = numberOf(ddlb_level);
    lb_schlist->clear();
    if (ilevel == 1) fillList(ddlb_blk, "select BLKCD || ' - ' || BLKNAME from VEMU2K_BLOCK");
    if (ilevel == 2)
        fillList(ddlb_blk,
                 "select CL_CODE || ' - ' || CL_NAME from VEMU2K_CLUSTER "
                 "where CL_CODE in (select CLCODE from VEMU2K_MASTER where AC_YEAR = ?)",
                 {tyear});
    // A village code is the first five characters of a school code. As with clusters, only places
    // with a school in tyear are listed, so the year has to be set by now.
    if (ilevel == 3)
        fillList(ddlb_blk,
                 "select VILCODE || ' - ' || VILNAME from VEMU2K_VILLAGE "
                 "where VILCODE in (select substr(SCHCODE, 1, 5) from VEMU2K_MASTER where AC_YEAR = ?)",
                 {tyear});
    ddlb_blk->setEnabled(true);
    ddlb_blk->setFocus();
}

void PrintWindow::listSchools() {
    const bool isChosen = !ddlb_blk->text().isEmpty();
    if (isChosen) {
        static const std::pair<int, const char*> places[] = {
            {2, "substr(SCHCODE, 1, 2)"}, {6, "CLCODE"}, {5, "VILCODE"}};
        // The level picks the length of the code and the column to compare: level 2 takes the
        // first six characters of the item and looks for them in CLCODE. Clamping keeps the index
        // inside the table while no level is chosen and ilevel is 0.
        const auto [length, column] = places[std::clamp(ilevel, 1, 3) - 1];
        tcode = trimmed(trimmed(ddlb_blk->text()).left(length));
        lb_schlist->clear();
        // A school without a status counts as closed.
        Cursor schools(tran_orcl,
                       QString("select SCHCODE || ' - ' || SCHNAME from VEMU2K_MASTER where ") + column +
                           " = ?1 and (?2 is null or SCHMGT = ?2) and (?3 is null or SCHCAT = ?3) "
                           "and AC_YEAR = ?4 and SCHSTATUS = 0 order by SCHCODE",
                       {tcode, istmgt, istcat, tyear});
        if (!schools.open()) messageBox(windowTitle(), tran_orcl.SQLErrText);
        for (QString school; schools.fetch(school);) lb_schlist->addItem(school);
    }
    st_7->setText("Total Schools : " + QString::number(lb_schlist->totalItems()));
    // Without a place the clerk is sent back to choose one; a place without schools leaves the
    // focus where it is.
    if (!isChosen)
        ddlb_blk->setFocus();
    else if (lb_schlist->totalItems() > 0)
        lb_schlist->setFocus();
}

void PrintWindow::attachReadyList() {
    cb_remove->setEnabled(false);
    cb_removeall->setEnabled(false);
    on(cb_move, "clicked", [this] { makeReady(lb_schlist->selectedItem()); });
    // Schools are copied, so lb_schlist keeps its length while the loop runs. Items count from 1.
    on(cb_moveall, "clicked", [this] {
        for (int school = 1; school <= lb_schlist->totalItems(); school++)
            makeReady(lb_schlist->text(school));
    });
    on(cb_remove, "clicked", [this] {
        lb_schlistready->deleteItem(lb_schlistready->selectedIndex());
        readyListChanged();
    });
    on(cb_removeall, "clicked", [this] {
        lb_schlistready->clear();
        readyListChanged();
    });
    on(cb_filter, "clicked", [this] {
        // A search needs a code of seven characters, unless isOlder() lets other lengths through.
        const QString code = trimmed(sle_schcd->text());
        if (code.size() == 7 || (isOlder() && !code.isEmpty()))
            lb_schlist->selectItem(lb_schlist->findItem(code));
    });
    on(cb_setup, "clicked", [] { printerSetup(); });
    on(cb_close, "clicked", [this] { close(); });
}

/// A school is listed once, even if it is chosen from two years in which its name differs.
void PrintWindow::makeReady(const QString& school) {
    const QString item = trimmed(school);
    if (item.isEmpty()) return;
    // A code of seven characters and the " - " behind it make ten, so the name takes no part in
    // the comparison.
    if (lb_schlistready->findItem(item.left(10)) < 0) lb_schlistready->addItem(item);
    readyListChanged();
}

void PrintWindow::readyListChanged() {
    const int schools = lb_schlistready->totalItems();
    st_totsch->setText(QString::number(schools));
    cb_remove->setEnabled(schools > 0);
    cb_removeall->setEnabled(schools > 0);
    for (Button* button : m_printButtons) button->setEnabled(schools > 0);
}
