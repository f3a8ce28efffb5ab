#pragma once

#include <QString>

/// Switches the main menu's items by the academic year in use: locations can't be changed in a year that is
/// over, and data entry needs schools.
void switchMenuByYear(const QString& year);
