#pragma once

/// The program's first steps: a database where there is none yet, then the splash window and all that
/// follows. Without a database, because the user cancelled, it opens nothing.
void startProgram();
