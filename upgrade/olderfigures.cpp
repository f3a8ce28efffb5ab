/*
 * Offers to bring the figures of the older form's tables into the present form, and runs the
 * fillings once the user agrees. offerOlderFigures first finds out whether there is anything to
 * ask, then has open lists and forms closed and lets populateAll work through the stages. Its
 * closing text ends with higherOlderFigures, which adds nothing when no school has to be named.
 */
#include "upgrade/olderfigures.h"

#include "dcf/fillings.h"
#include "dcf/totals.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "upgrade/stages.h"
#include "windows/closelists.h"

#include <algorithm>

/// The lists, which "All Tables" fills as well, are there already: they stay as the office has made them.
static bool populateAll() {
    bool whole = true;
    for (const Stage& stage : allTables()) {
        // A stage that holds a plain function, such as the one for the entity master, has no
        // Filling as its target and is passed over.
        if (!stage.populate.target<Filling>()) continue;
        // The &= does not short-circuit, so a table that fails does not keep the next ones from
        // being filled.
        whole &= stage.populate({});
        if (tran_orcl.error == SqlError::Locked) break; // each further one would wait for it in vain
    }
    return whole;
}

void offerOlderFigures(const Window& dialog) {
    const auto isOlder = [](const Filling* filling) { return filling->hasOnlyOlderFigures(gyear); };
    if (!newdcf || std::ranges::none_of(fillingsFromOlder(), isOlder)) return;
    const QString title = "Populate VEMU2009 Tables",
                  question = gyear +
                             " has figures that only the tables of the older form hold. Fill them into "
                             "the present form now?\r\rA figure that is typed into the present form "
                             "hides the school's older ones.";
    // The question comes first, so a No leaves the windows open. If they cannot be closed after a
    // Yes, nothing is filled.
    if (ask(title, question) != Answer::Yes || !closeListsAndForms(dialog)) return;
    busy();
    messageBox(title, populateAll()
                          ? "The present form has the figures of " + gyear + " now" +
                                (hasTotalsAlone(gyear) ? ", as far as it asks for them." : ".") +
                                higherOlderFigures()
                          : "Not all figures could be filled in. \"Prepare/Populate Database...\" in "
                            "the menu Master tells why, when it is run for this year.");
}

QString higherOlderFigures() {
    QStringList schools;
    for (const Filling* filling : fillingsFromOlder()) schools << filling->schoolsWithHigherOlderFigures();
    // Several fillings can name the same school, which would otherwise take up more than one of
    // the ten places.
    schools.removeDuplicates();
    if (schools.isEmpty()) return {};
    return "\r\rFor these schools the older form has higher figures than the present one, which counts: " +
           firstOf(schools, 10) + '.';
}
