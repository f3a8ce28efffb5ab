#pragma once

#include "schema/catalogue.h"

/// A place and its new code, which nobody may have yet. Schools and habitations follow their village;
/// clusters, panchayats and villages of a block don't follow it, and need entries of their own.
struct NewCode {
    Holds kind;
    QString from, to;
};

/// Gives places new codes wherever a table names them, whole or not at all on `tran_orcl`, and doesn't
/// commit. What repeats a part of a code follows: numbers within a block, the block and village of a school.
/// With a year only the rows of that year change, and no register. All places at once take much less time
/// than one after the other. What a former village has left under a new code is deleted.
bool giveNewCodes(const QList<NewCode>& codes, const QString& year = {});

/// Gives banks and their branches new codes. A bank's code here is that of its block and its own: 03100.
bool giveBanksNewCodes(const QList<std::pair<QString, QString>>& codes);

/// Adds the population figures of a place to those of another, and leaves none under the code `from`.
bool addPopulation(const QString& from, const QString& to);
