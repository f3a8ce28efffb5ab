#pragma once

#include "exchange/dump.h"

/// What the programs `exp` and `imp` share: the arguments, the login with a password from standard input, the
/// log, and the exit code: 0 only when all is done.
struct DumpProgram {
    QString title; ///< heads the log
    QString usage;
    QStringList arguments; ///< names of the arguments that the program knows
    QString (*work)(Transaction&, const DumpCommand&, DumpReport&);
};
int runDumpProgram(int argc, char** argv, const DumpProgram& program);
