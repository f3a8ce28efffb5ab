#pragma once

#include <QString>

/// Gives a year the variable labels of the year before, as far as it lacks them or nobody has named them
/// there yet. Not committed; `tran_orcl` tells why it failed.
bool carryLabels(const QString& year);
