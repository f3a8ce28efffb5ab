#pragma once

#include "reports/report.h"

/// The query of a report: block code, block name, district, management, category, then the figures. Those of
/// the year before stand before those of the year.
QString reportQuery(const Report& report);

/// Sums of columns by rule: sumOfColumns("e.C{class}{caste}{sex}", "1-5", "B").
QString pupils(const QString& classes, const QString& sexes = "B G");
QString repeaters(const QString& classes, const QString& reasons = "FAIL ABS READ");
QString sections(const QString& classes);
