#pragma once

#include "platform/db/transaction.h"

/// Codes and numbers of deleted rows are given to new ones. Who has shown a row with a name, and then
/// changes, moves or deletes it by its code, asks here in the same unit of work. False: the code belongs to
/// somebody else by now, and the transaction names both. Blanks around a name don't count.
bool isSameName(Transaction& transaction, const Value& shown, const Value& now);
/// What is added when the rows have been read again after that: figures typed for one place must not be saved
/// for the next.
constexpr const char* typedIsDropped = "What was typed is dropped. You see what there is now.";
