#pragma once

class Window;

/// Puts the window into the middle of its screen; on a very small screen it stays where it is.
void f_center_screen(Window& win_name);
