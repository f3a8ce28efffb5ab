/*
 * Compares a name as it was shown with the name as it is now, both trimmed, and reports a
 * difference through the transaction's error fields, so a caller only has to pass on the false.
 */
#include "platform/db/samename.h"

#include "platform/system/text.h"

bool isSameName(Transaction& transaction, const Value& shown, const Value& now) {
    const QString before = trimmed(shown.text()), after = trimmed(now.text());
    return before == after ||
           transaction.fail(SqlError::OtherName, "What was shown as " + quoted(before) + " is " +
                                                     quoted(after) +
                                                     " now: the name was changed, or the code was given to "
                                                     "another one. Nothing was changed. Please look again.");
}
