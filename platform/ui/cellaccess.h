#pragma once

/// Makes the painted cells of data windows known to screen readers: a child with heading, value and place for
/// each.
void exposeCells();
