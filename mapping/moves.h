#pragma once

#include "platform/db/value.h"

/// Schools and villages that go to another place and get new codes there. Each move is stored whole or not at
/// all. An empty year means all years.

/// The codes that a school of this village, or a village of this block, would get next; "": `tran_orcl` tells
/// why there is none.
QString nextSchoolCode(const QString& village);
QString nextVillageCode(const QString& block);

enum class Moved { Yes, NotInserted, NotUpdated };

/// Moved for one year only, a school stays in the register under its old code as well. It takes over cluster,
/// panchayat and so on from the school with the highest code in its new village. `places` keeps them for the
/// next school that moves, in case the highest code of its village has no record to take them from.
Moved moveSchool(const QString& from, const QString& to, const QString& year, Values& places);

/// All years of a village and its schools move, and leave cluster and panchayat. In the given year they lose
/// everything that they belonged to.
bool moveVillage(const QString& from, const QString& to, const QString& year);

/// Tells in `tran_orcl` that nothing has the code any more; returns false.
bool isGone();

/// Lets a block and its villages begin no later than their first school. Lists leave out places in the years
/// before they begin, and with them the schools that these have taken over.
bool beginWithItsSchools(const QString& block);
