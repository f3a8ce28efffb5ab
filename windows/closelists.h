#pragma once

class Window;

/// Before a dialog changes the year in use or the codes of places: closes the lists and forms, whose rows it
/// would no longer find. Progress, help and the list of screens stay. False: one of them has to stay open.
bool closeListsAndForms(const Window& dialog);
