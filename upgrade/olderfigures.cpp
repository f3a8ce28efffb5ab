#include "upgrade/olderfigures.h"

#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "upgrade/filling.h"
#include "upgrade/stages.h"
#include "windows/closelists.h"

#include <algorithm>

static QList<const Filling*> fillings() {
    QList<const Filling*> fillings;
    for (const Stage& stage : allTables())
        if (const auto* filling = stage.populate.target<Filling>()) fillings << filling;
    return fillings;
}

/// The lists, which "All Tables" fills as well, are there already: they stay as the office has made them.
static bool populateAll() {
    bool whole = true;
    for (const Filling* filling : fillings()) {
        whole &= (*filling)({});
        if (tran_orcl.error == SqlError::Locked) break; // each further one would wait for it in vain
    }
    return whole;
}

void offerOlderFigures(const Window& dialog) {
    if (!newdcf || std::ranges::none_of(fillings(), &Filling::hasOnlyOlderFigures)) return;
    const QString title = "Populate VEMU2009 Tables",
                  question = gyear +
                             " has figures that only the tables of the older form hold. Fill them into "
                             "the present form now?\r\rA figure that is typed into the present form "
                             "hides the school's older ones.";
    if (ask(title, question) != Answer::Yes || !closeListsAndForms(dialog)) return;
    busy();
    messageBox(title, populateAll()
                          ? "The present form has the figures of " + gyear + " now." + hiddenFigures()
                          : "Not all figures could be filled in. \"Prepare/Populate Database...\" in "
                            "the menu Master tells why, when it is run for this year.");
}

QString hiddenFigures() {
    QStringList schools;
    for (const Filling* filling : fillings()) schools << filling->schoolsHidingFigures();
    schools.removeDuplicates();
    if (schools.isEmpty()) return {};
    return "\r\rWhat was typed for these schools hides higher older figures: " + firstOf(schools, 10) + '.';
}
