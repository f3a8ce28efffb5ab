#include "print/sectionpapers.h"

Definition paperGrid(Definition form, const PageStyle&) { return form; }
