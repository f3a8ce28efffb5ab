/*
 * Times the work in the window for villages and then in the one for schools: choosing from a list,
 * saving a new row and, for schools, deleting one. Both come from open(), which waits until the
 * list of blocks is enabled before anything is chosen. The steps build on each other: new rows go
 * to the block or village chosen last, and the counts at the end hold only if nine runs each saved
 * or deleted one row.
 */
#include "bench/district.h"
#include "bench/timing.h"
#include "current/globals.h"
#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"

// Villages and schools in a district of ten blocks with 250 villages each and ten years in the database.

static Window& open(int kind) {
    openWindow("w_initial", kind);
    Window& window = *findWindow("w_initial");
    auto* blocks = window.control<DropDownList>("ddlb_1");
    while (!blocks->isEnabled()) QCoreApplication::processEvents();
    return window;
}

/// The time from choosing another item of a list until the window is drawn.
static double choosing(Window& window, const char* name) {
    auto* list = window.control<DropDownList>(name);
    // Grows with each run, so items 1 to 9 are chosen in turn. Selecting is preparation; the timed
    // part is the event, triggered by hand, and the drawing.
    int item = 0;
    return median(
        9, [&] { list->selectItem(++item); },
        [&] {
            window.trigger(list, "selectionchanged");
            paint(window);
        });
}

int main(int argc, char** argv) {
    const District district(argc, argv, 10, 10);

    printLine("Open the villages", milliseconds([] { open(3); }));
    Window& villages = *findWindow("w_initial");
    printLine("Choose a block: its 250 villages", choosing(villages, "ddlb_1"), "under 50");
    auto* list = villages.control<DataView>("dw_initial");
    // Types "New" into a column of the last row. The letter comes from the text, while the key
    // code is the same for all three. The list is captured by reference, so the lambda works on
    // the schools once the pointer is set to them.
    const auto typeName = [&](const char* column) {
        list->setCurrentRow(list->rowCount());
        list->setCurrentColumn(column);
        list->setFocus();
        for (const char* letter : {"N", "e", "w"}) press(Qt::Key_N, letter);
    };
    // Returns a function that keeps a reference to the window, so it must be used before that
    // window closes.
    const auto save = [&](Window& window) {
        return [&] {
            window.trigger("ue_save");
            paint(window);
        };
    };
    printLine("Save a new village",
              median(
                  9, [&] { typeName("VILNAME"); }, save(villages)),
              "under 50");
    villages.close();
    QCoreApplication::processEvents();

    Window& schools = open(4);
    printLine("Schools, choose a block: a list of 250 villages", choosing(schools, "ddlb_1"), "under 50");
    printLine("Choose a village: its schools", choosing(schools, "ddlb_village"), "under 50");
    list = schools.control<DataView>("dw_initial");
    printLine("Save a new school",
              median(
                  9, [&] { typeName("SCHNAME"); }, save(schools)),
              "under 50");
    printLine("Delete a school",
              median(
                  9,
                  [&] {
                      // Takes the last row but one and prepares the answer to the question that
                      // the deletion asks.
                      list->setCurrentRow(list->rowCount() - 1);
                      testAnswers().boxes.push_back(1);
                  },
                  [&] {
                      schools.trigger("ue_delinit");
                      paint(schools);
                  }),
              "under 50");
    int left = 0;
    tran_orcl.selectInto("select count(*) from VEMU2K_VILLAGE join VEMU2K_SCHOOL using (VILCODE)", {}, left);
    // Nine schools were added and nine deleted, which leaves 2,500; the nine new villages remain,
    // which makes 2,509.
    if (left != 2'500) qFatal("%d schools", left);
    tran_orcl.selectInto("select count(*) from VEMU2K_VILLAGE", {}, left);
    if (left != 2'509) qFatal("%d villages", left);
    endApplication();
    QCoreApplication::processEvents();
}
