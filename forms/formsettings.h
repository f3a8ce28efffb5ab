#pragma once

/// What the state wants to be asked, as the Regional Settings have it.

bool isAsked(const char* setting);   ///< the setting is ticked in the Regional Settings
bool isLeftOut(const char* setting); ///< the setting is unticked there; an office that never chose is asked

/// The last stage of which data is entered: 1 elementary, 2 secondary, 3 higher secondary.
int lastStage();
/// The stage of a class, or the last one of which data is entered.
int stageOf(int schoolClass);
