#pragma once

class QString;

/// Makes a school's blank row of the enrolment by caste and medium of instruction, for a medium that isn't
/// known yet. Not committed.
void wf_insert_enrcastemedium(const QString& tschcd, const QString& tyear);
