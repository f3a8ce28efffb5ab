#pragma once

#include "reports/report.h"
#include "schema/columns.h"

/// The query of a report: block code, block name, then the figures. Where the report compares two years, each
/// figure of the year before stands just before that of the year.
QString reportQuery(const Report& report);

/// A sum of counts by the rule of their names.
QString sumOfCounts(const QString& pattern, const QList<Loop>& loops);

/// Values of figures, of classes "1-5" and all or some sexes and reasons. The report's sources are
/// "VEMU2KV_ENRCENTXAM e" and "VEMU2KV_ENROLAGE2 r".
QString pupils(const QString& classes, const QString& sexes = "B G");
QString repeaters(const QString& classes, const QString& reasons = "FAIL ABS READ");
QString sections(const QString& classes);
