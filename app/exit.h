#pragma once

#include <QList>

class Window;

/// The Exit command: offers a backup and asks before the program ends.
void exitProgram(Window& frame);
/// The Exit command of the older main menu, which recommends the backup first.
void exitOlderProgram(Window& frame);

/// Closes all windows but `staying`, each through its own question, and commits, before work on the whole
/// database. False when a window or the database refuses; the user knows why.
bool finishOtherWork(const QList<const Window*>& staying);

/// Lets every window but the asking one close through its own question; unless one refuses, everything is
/// stored and the program ends.
void endProgram(Window& asking);
