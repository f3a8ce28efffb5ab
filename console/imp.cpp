/*
 * Passes `readDump` to the shared runner, with the arguments that an import knows; Full and Grants
 * are known though the usage text doesn't list them.
 */
#include "console/dumpprogram.h"

int main(int argc, char** argv) {
    return runDumpProgram(
        argc, argv,
        {.title = "Import",
         .usage =
             "imp UserId=USER/DATABASE File=DUMP [Log=LOG] [Ignore=Y] [Rows=N] [\"Tables=(NAME, ...)\"]\n"
             "Puts the rows of a dump in place of those in the database; with Ignore=Y it only adds "
             "missing ones.\nThe password comes on standard input.",
         .arguments = {"UserId", "File", "Log", "Rows", "Tables", "Full", "Grants", "Ignore"},
         .work = readDump});
}
