#pragma once

#include "platform/ui/menu.h"

/// What the menus of the windows that show a list or a form have in common.

/// "Output": print, preview, zoom, printer set-up, export.
MenuItem outputMenu();
/// "Zoom", with a check mark at the one chosen last.
MenuItem zoomMenu(MenuItem::State state = MenuItem::Normal);
/// Turns the check mark of Print Preview over; true: it is on now.
bool switchPreviewMark(Window& window);
void setUpPrinter(Window& window);
