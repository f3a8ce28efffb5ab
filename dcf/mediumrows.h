#pragma once

#include "schema/rowmaker.h"

struct School;

/// Rows for each medium in which a school teaches.

/// Section 9: the media of the year, and in a school with one medium the enrolment of section 7. All or none.
bool enrolmentByMediumRows(const School& school);
/// The state's pages 97 to 99. The enrolment of a school with one medium begins as section 7 has it.
bool pagesByMediumRows(const School& school);

extern const RowMaker wf_insert_enrcastemedium;
extern const RowMaker wf_insert_tchcastemedium; ///< regular and para teachers
extern const RowMaker wf_insert_tchcatmedium;   ///< one a category of teachers
/// Write what follows from section 7, for the school's only medium.
bool wf_enrcaste4singlemedium(const School& school);
bool wf_enrbymed_from_enrbycaste(const School& school);
