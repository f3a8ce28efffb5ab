#pragma once

#include <QStringList>

struct School;

/// Rows for each medium in which a school teaches.

/// Section 9: the media of the year, and in a school with one medium the enrolment of section 7. All or none.
bool makeEnrolmentByMediumRows(const School& school);
/// Those of section 7 that section 9 should take over and shows as 0: "Class I, Boys: 1100".
QStringList sumsWithoutRoom(const School& school);
/// The state's pages 97 to 99. The enrolment of a school with one medium begins as section 7 has it.
bool makePagesByMediumRows(const School& school);

/// Write what follows from section 7, for the school's only medium; or for another one, by its code. Where
/// nobody is enrolled there, the counts by medium stay: older years have schools that know no more.
bool wf_enrcaste4singlemedium(const School& school);
bool wf_enrbymed_from_enrbycaste(const School& school, int medium);
/// The same in the older tables.
bool wf_enrcaste4singlemedium_2k6(const School& school);
