/*
 * Compares two trimmed names and asks the user only when they differ.
 */
#include "windows/newname.h"

#include "platform/system/text.h"
#include "platform/ui/dialogs.h"

bool isOnlyRenamed(const QString& title, const QString& before, const QString& now, bool deletes) {
    const QString former = trimmed(before), present = trimmed(now);
    // Equal names end here without a question. Otherwise only Yes gives true, and `deletes`
    // changes the wording alone, not the result.
    return former == present || ask(title,
                                    quoted(former) + " is called " + quoted(present) +
                                        " now.\r\rIs it still the same one? With Yes, " +
                                        (deletes ? "the deletion goes on. With No nothing is deleted."
                                                 : "what you have typed is saved. With No it is dropped."),
                                    Buttons::YesNoOnly) == Answer::Yes;
}
