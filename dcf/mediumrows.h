#pragma once

struct School;

/// Rows for each medium in which a school teaches.

/// Section 9: the media of the year, and in a school with one medium the enrolment of section 7. All or none.
bool enrolmentByMediumRows(const School& school);
/// The state's pages 97 to 99. The enrolment of a school with one medium begins as section 7 has it.
bool pagesByMediumRows(const School& school);

/// Write what follows from section 7, for the school's only medium; or for another one, by its code.
bool wf_enrcaste4singlemedium(const School& school);
bool wf_enrbymed_from_enrbycaste(const School& school, int medium);
/// The same in the older tables. Where nobody is enrolled there, the counts by medium stay.
bool wf_enrcaste4singlemedium_2k6(const School& school);
