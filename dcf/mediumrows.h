#pragma once

#include <QStringList>

struct School;

/// Rows for each medium in which a school teaches.

/// Makes the rows of section 9, one for each medium of the year, all or none. In a school with one medium
/// they get the enrolment of section 7.
bool makeEnrolmentByMediumRows(const School& school);
/// Empties section 9 where it repeats section 7, before that changes: it may lose its last child.
bool takeBackEnrolment(const School& school);
/// Lets the counts that are stored by slot follow their media, when section 2 has put these into other slots.
/// Counts whose medium is gone go to a slot that is left over. A slot that got another medium keeps its
/// counts: it was corrected. False: `tran_orcl` tells why, and the caller undoes the rest.
bool moveCountsWithMedia(const School& before, const School& now);
/// The sums of section 7 that are too large for section 9, which shows them as 0: "Class I, Boys: 1100".
QStringList sumsWithoutRoom(const School& school);
/// Makes the rows of the state's pages 97 to 99. The enrolment of a school with one medium begins as section
/// 7 has it.
bool makePagesByMediumRows(const School& school);

/// Copy the enrolment of section 7: wf_enrcaste4singlemedium() into section 9 for the school's only medium,
/// wf_enrbymed_from_enrbycaste() into page 97 for the medium with the code `medium`. The counts of section 9
/// stay when section 7 has no children: some schools have no other enrolment of older years.
bool wf_enrcaste4singlemedium(const School& school);
bool wf_enrbymed_from_enrbycaste(const School& school, int medium);
/// Does for the older format what wf_enrcaste4singlemedium() does for the present one.
bool wf_enrcaste4singlemedium_2k6(const School& school);
