#pragma once

#include "current/globals.h"

class DataView;

// The form of the state and district. A district is chosen from the list of its state.

/// Reads the district; a database without one gets a form to fill in.
void showDistrict(DataView& form);
/// Follows a choice that is being accepted: another state has other districts, a district its code and name.
void followDistrict(DataView& form, const QString& column, const QString& text);
/// Adds the state's code, which isn't typed, before the district is saved.
void completeDistrict(DataView& form);
/// Keeps the names of state and district in the settings.
void rememberDistrict(const DataView& form, const QString& group = settingsGroup);
