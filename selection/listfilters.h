#pragma once

#include <functional>
#include <QStringList>

class RowRef;

/// What the school list can be narrowed to, beside a cluster.

QStringList listFilters();
/// None for all schools.
std::function<bool(const RowRef&)> listFilter(const QString& chosen);

/// Schools with a text anywhere in a column, in any letter case; none for an empty text.
std::function<bool(const RowRef&)> searchFor(const QString& text, const char* column);
