#pragma once

class Window;

/// The Exit command: offers a backup and asks before the program ends.
void exitProgram(Window& frame);

/// Lets every window but the asking one close through its own question; unless one refuses, everything is
/// stored and the program ends.
void endProgram(Window& asking);
