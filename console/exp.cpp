/*
 * Passes `writeDump` to the shared runner, with the arguments that an export knows; those from
 * Full to Constraints are known though the usage text doesn't list them.
 */
#include "console/dumpprogram.h"

int main(int argc, char** argv) {
    return runDumpProgram(
        argc, argv,
        {.title = "Export",
         .usage = "exp UserId=USER/DATABASE File=DUMP [Log=LOG] [Rows=N] [\"Tables=(NAME, ...)\"]\n"
                  "Writes the database into a dump. The password comes on standard input.",
         .arguments = {"UserId", "File", "Log", "Rows", "Tables", "Full", "Owner", "Compress", "Grants",
                       "Indexes", "Constraints"},
         .work = writeDump});
}
