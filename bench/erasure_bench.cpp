#include "bench/district.h"
#include "bench/timing.h"
#include "schema/erasedata.h"

// A block of 250 villages and schools loses a year, then all its ten years with its places.

static void erase(const char* what, const Erasure& erasure) {
    printLine(what, milliseconds([&] {
                  if (!eraseData(erasure)) qFatal("not erased: %s", qPrintable(tran_orcl.SQLErrText));
              }),
              "seconds");
}

int main(int argc, char** argv) {
    const District district(argc, argv, 10, 10);
    erase("Erase a year of a block", {.block = "02", .year = gyear, .places = true});
    erase("Erase a block with its places", {.block = "03", .year = {}, .places = true});
}
