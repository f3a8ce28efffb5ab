/*
 * Opens the school list window and drives its controls as a user would, timing the opening, the
 * choice of a block with the full and the short list, and the step from an edited school to the
 * next. The later timings use the window and the block that the earlier ones left.
 */
#include "bench/district.h"
#include "bench/timing.h"
#include "current/globals.h"
#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"

// The school list of a block of 250 schools, in a district with ten years in the database.

int main(int argc, char** argv) {
    const District district(argc, argv, 10, 10);

    const double opening = milliseconds([] {
        openWindow("w_schselection");
        // The opening counts as finished only when the list of blocks has items, so events are
        // processed until then.
        while (findWindow("w_schselection")->control<DropDownList>("ddlb_blk")->totalItems() == 0)
            QCoreApplication::processEvents();
    });
    printLine("Open the school list", opening);
    Window& window = *findWindow("w_schselection");
    auto* list = window.control<DataView>("dw_schlst");
    auto* blocks = window.control<DropDownList>("ddlb_blk");
    int block = 0;
    const auto choose = [&] {
        // Goes round the blocks 1 to 10, so each run changes the block: the first nine runs take 1
        // to 9, the next nine 10 and then 1 to 8.
        block = block % 10 + 1;
        blocks->selectItem(block);
    };
    const auto open = [&] {
        window.trigger(blocks, "selectionchanged");
        paint(*list);
        if (list->rowCount() != 250) qFatal("%d schools", list->rowCount());
    };
    printLine("Choose a block of 250 schools", median(9, choose, open), "under 50");
    window.control<CheckBox>("cbx_list")->setChecked(false);
    printLine("  short list", median(9, choose, open), "under 50");
    int category = 0;
    printLine(
        "Change a school and go to the next",
        median(
            99,
            [&] { list->setItem(list->currentRow(), "vemu2k_master_schcat", category = category % 8 + 1); },
            [&] {
                // Row 250 is followed by row 1. The edit was made before the clock started, so the
                // time is that of leaving a changed row and painting.
                list->setCurrentRow(list->currentRow() % 250 + 1);
                paint(*list);
            }));
    endApplication();
    QCoreApplication::processEvents();
}
