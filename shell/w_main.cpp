/*
 * Builds the program's frame: the menu, a row with clock and status line, and a column of release
 * notes taken from a table. open() centres and maximises the window, starts the timer that drives
 * the clock and posts the start-up event. On closing, closequery fills in missing school states in
 * the database.
 */
#include "shell/w_main.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/system/clock.h"
#include "platform/system/text.h"
#include "platform/ui/dataview.h"
#include "platform/ui/windows.h"
#include "windows/look.h"

#include <QBoxLayout>

static const WindowEntry<w_main> w_main_entry("w_main");

const QString w_main::title = "V E M U 2 0 0 9  -  S c h o o l   d a t a b a s e";

namespace {

// One line of the release notes. Lettering and colours that are left out keep their defaults; a
// default QColor is invalid, which the constructor uses to tell plain notes from those on a
// coloured ground.
struct Note {
    const char* name;
    const char* text;
    Lettering letters = {};
    QColor colour = {}, background = {};
};

// Shown from top to bottom in this order. The numbers are part of the texts, so a note put in
// between means renumbering by hand.
const Note notes[] = {
    {"st_6a", "Build 26.10.2009", {}, accent::yellow, accent::darkRed},
    {"st_2", "In VEMU2009 now you can :", {.bold = true}, accent::red},
    {"st_1",
     "1. Use unlimited number of supplementary variables (in a seperate page) using Master -> Entities -> "
     "Supplementary Variables menu option"},
    {"st_4",
     "2. Print Data Capture Formats (DCF) alongwith the School Report Cards (Prev. Year) from Tools -> "
     "Print DCF menu option"},
    {"st_5", "3. Enter/Update data related with Mid Day Meal (MDM)"},
    {"st_3",
     "4. Enter/Update data for Secondary only, Secondary with Higher Secondary, Higher Secondary only "
     "schools (TARVO)"},
    {"st_6",
     "5. To enable the data entry for TARVO use the Tools -> Regional Settings menu option and then Check "
     "the TARVO data entry ON option"},
    {"st_7", "6. Manage Master Entities from Master -> Entities -> Manage"},
    {"st_8", "7. Maintain Average Attendance of Students data"},
    {"st_9", "8. Select Tools->Regional Settings menu option for State Specific settings while Data Entry."},
    {"st_10", "9. Split scroll available during school selection before data entry"},
    {"st_11", "10. Enhancement in Data Inconsistency Checking Module"},
    {"st_12", "11. Enhanced flexability in Generate Data Module"},
    {"st_13", "12. Set All Master Entities and Supplementary Variables Visible ON / OFF in one go"},
    {"st_14",
     "13. Set Enrolment Validations ON / OFF while making Data Entry related with Enrolment from "
     "Tools-Regional Settings",
     {},
     accent::blue},
};

} // namespace

w_main::w_main() : Window(Frame) {
    setWindowTitle(title);
    setMenu("m_vemu2");
    add<DataView>("dw_error")->hide(); // takes the rows that a pipeline refuses

    auto* st_time = add<Label>("st_time");
    auto* st_mess = add<Label>("st_mess");
    const int column = fontMetrics().averageCharWidth();
    for (auto [label, characters] : {std::pair{st_time, 28}, {st_mess, 62}}) {
        label->setSunken();
        label->setMargin(3);
        label->setAlignment(Qt::AlignCenter);
        label->setMinimumWidth(characters * column);
    }
    auto* top = new QHBoxLayout;
    top->addStretch();
    top->addWidget(st_time);
    top->addWidget(st_mess);

    auto* panel = new QVBoxLayout;
    panel->setContentsMargins(16, 0, 16, 0);
    panel->setSpacing(10);
    for (const Note& note : notes) {
        auto* label = dress(add<Label>(note.name, note.text), note.letters, note.colour, note.background);
        // A note with a background gets a margin, does not wrap and is aligned left, so that the
        // colour covers little more than its text; the others wrap and take the full width.
        label->setMargin(note.background.isValid() ? 3 : 0);
        label->setWordWrap(!note.background.isValid());
        panel->addWidget(label, 0, note.background.isValid() ? Qt::AlignLeft : Qt::Alignment());
    }
    panel->addStretch();

    auto* layout = new QVBoxLayout(body());
    layout->addLayout(top);
    layout->addLayout(panel);
}

void w_main::open() {
    f_center_screen(*this);
    maximise();
    startTimer(1);
    // Posted rather than called, so that open() is done before the start-up work begins.
    post("Ue_PostOpen");
}

void w_main::timer() { control<Label>("st_time")->setText(dateText(now(), "dd-MMM-yyyy, hh:mm:ss AP")); }

bool w_main::closequery() {
    // Schools with a null status get 0. The commit follows only a successful update, and the
    // answer is true either way, so a database error does not keep the frame open.
    if (tran_orcl.execute("update vemu2k_master set schstatus = 0 where schstatus is null"))
        tran_orcl.commit();
    return true;
}
