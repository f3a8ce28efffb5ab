#pragma once

#include "forms/school.h"
#include "platform/data/definition.h"

/// Sections of the formats before 2009, made for a school in its year: up to 2000-01 they ask for classes I
/// to VIII, later for all. Each is one record of a wide table.

Definition olderParticulars(const School& school);     ///< the present sections 1 and 2 in one
Definition olderAdmissions(const School& school);      ///< VEMU2K_ENROLAGE2
Definition olderEnrolment(const School& school);       ///< VEMU2K_ENRCENTXAM
Definition olderAges(const School& school);            ///< VEMU2K_ENROLAGE
Definition olderRepeaters(const School& school);       ///< VEMU2K_ENROLAGE2
Definition olderMedia(const School& school);           ///< VEMU2K_DISABILITY
Definition olderIncentives(const School& school);      ///< VEMU2K_ENRCENTXAM, of primary classes
Definition olderUpperIncentives(const School& school); ///< VEMU2K_INCENTIVES
Definition olderExamination(const School& school);     ///< VEMU2K_ENRCENTXAM
Definition olderDisability(const School& school);      ///< VEMU2K_DISABILITY
