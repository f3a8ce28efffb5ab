#pragma once

#include <functional>
#include <QStringList>

class RowRef;

/// What the school list can be narrowed to, beside a cluster.

QStringList listFilters();
/// The condition that a filter stands for; an empty one for all schools.
std::function<bool(const RowRef&)> listFilter(const QString& chosen);

/// The condition for schools with a text anywhere in a column, in any letter case; an empty one for an empty
/// text.
std::function<bool(const RowRef&)> searchFor(const QString& text, const char* column);
