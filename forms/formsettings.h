#pragma once

/// What the state wants to be asked, as the Regional Settings have it.

bool isAsked(const char* setting);   ///< ticked there
bool isLeftOut(const char* setting); ///< its tick was taken away: who never chose is asked, too

/// The last stage of which data is entered: 1 elementary, 2 secondary, 3 higher secondary.
int lastStage();
