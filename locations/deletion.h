#pragma once

#include "locations/kinds.h"

/// Asks whether a location may go. A place that has others in it or is named by schools can't, a unit outside
/// the hierarchy is taken away from its schools, a school goes with all its years.
bool mayDelete(const LocationKind& kind, const QString& code, const QString& name);
