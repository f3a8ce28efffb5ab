#pragma once

class Window;

/// After `dialog` has changed the year in use: when that year has figures which only the older tables hold,
/// asks whether the present form shall get them, and fills all its tables.
void offerOlderFigures(const Window& dialog);
