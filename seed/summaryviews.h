#pragma once

#include "schema/databasejob.h"

/// The five views that sum up enrolment by school and year. Nothing is written while they are as they should
/// be.
bool createSummaryViews(const DatabaseJob& job = {});
