/*
 * Lets the clerk choose a block and a year and carries the schools of that block, or of all
 * blocks, into the year. The window opens in two steps: open sets the texts, then the posted
 * ue_postopen completes the statuses and fills the lists. From there the controls open one after
 * another: a block enables the year list, and a year enables the button. generate asks once,
 * stores the statuses and hands each block to a generating function. The outcomes gather in a
 * Results, which summary turns into the closing message.
 */
#include "generate/w_message.h"

#include "app/f_center_screen.h"
#include "current/academicyear.h"
#include "current/globals.h"
#include "generate/f_generate_data.h"
#include "generate/rollforward.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"
#include "windows/look.h"
#include "windows/placelists.h"

#include <QGridLayout>

static const WindowEntry<w_message> w_message_entry("w_message");

namespace {

// The order counts: ue_postopen selects the first item, so "00 - All Tables" must stay at the top.
const char* const tableItems[] = {"00 - All Tables",
                                  "01 - Master Table (VEMU)",
                                  "03 - Enrolment by Caste (VEMU)",
                                  "04 - Enrolment by Age (VEMU)",
                                  "06 - New Admission and Transfer Cases (VEMU)",
                                  "07 - Incentives (VEMU)",
                                  "10 - Disability (VEMU)",
                                  "11 - Teachers (VEMU)",
                                  "12 - Audio / Visual Equipments",
                                  "13 - Infrastructure Details",
                                  "14 - MDM - Master",
                                  "15 - MDM - Food Grain",
                                  "16 - MDM - Cooking Staff",
                                  "17 - Enrolment, Incentives etc (Common)",
                                  "18 - Grants and Civil Works",
                                  "19 - Meetings and Visits",
                                  "20 - Teacher Details",
                                  "21 - Examination",
                                  "22 - Schol Assets",
                                  "23 - Textbook Details",
                                  "24 - Finance",
                                  "25 - Supplementary Variables"};

/// How the runs of the blocks have ended.
struct Results {
    // An outcome that no block had is missing here, and value() then gives an empty list, so
    // summary needs no check for it.
    QMap<Generated, QStringList> blocks; ///< their codes
    int carried = 0, known = 0;          ///< schools, in the blocks that were generated
};

// Blocks that weren't stored are listed by reason, in the order of the array. With three blocks
// stored and block 05 generated before, the text is "Blocks generated: 3, not generated: 1." and,
// after an empty line, "Generated before: 05". An outcome that is neither Stored nor among the
// reasons would be left out of both numbers, so a new one needs its line here.
QString summary(const Results& results, const QString& sourceYear) {
    const std::pair<Generated, QString> reasons[] = {
        {Generated::Undone, "Undone after errors"},
        {Generated::Declined, "Declined"},
        {Generated::Already, "Generated before"},
        {Generated::NoSchools, "Without a working school in " + sourceYear}};
    qsizetype missing = 0;
    QString lines;
    for (const auto& [result, reason] : reasons) {
        const QStringList blocks = results.blocks.value(result);
        missing += blocks.size();
        if (!blocks.isEmpty()) lines += "\r" + reason + ": " + blocks.join(", ");
    }
    const qsizetype made = results.blocks.value(Generated::Stored).size();
    // The lines are joined on after both numbers are filled in, so nothing in them can be taken
    // for a place marker.
    const QString text =
        missing == 0 ? "Data generation process completed."
                     : QString("Blocks generated: %1, not generated: %2.\r").arg(made).arg(missing) + lines;
    // The numbers of schools are told only when some were passed over because they had their
    // record. Otherwise the text about the blocks is enough.
    if (results.known == 0) return text;
    return text + QString("\r\rSchools carried: %1\rSchools that had their record already: %2")
                      .arg(results.carried)
                      .arg(results.known);
}

} // namespace

w_message::w_message() : Window(Modal) {
    setWindowTitle("Generating data...");
    ddlb_blk = add<DropDownList>("ddlb_blk");
    ddlb_year = add<DropDownList>("ddlb_year");
    cb_reset = add<Button>("cb_reset", "&Reset Message List");
    ddlb_tbls = add<DropDownList>("ddlb_tbls");
    ddlb_data_yn = add<DropDownList>("ddlb_data_yn");
    cb_gen = add<Button>("cb_gen", "&Generate");
    cb_close = add<Button>("cb_close", "E&xit");
    // The walk in rollforward.cpp finds this window as "w_message" and writes to "lb_mess" and
    // "st_message" by name and type. If one of them is renamed here, it must be renamed there,
    // too.
    lb_mess = add<ListBox>("lb_mess");
    st_message = add<Label>("st_message");
    st_message->setSunken();
    st_message->setMargin(2);
    st_message->setColours(Qt::black, Qt::white);

    // Sorting brings "00 - All Blocks" to the top, although ue_postopen adds it last.
    // generateBlocks relies on that when it takes item 1 for the whole district.
    ddlb_blk->setSorted(true);
    for (const char* item : tableItems) ddlb_tbls->addItem(item);
    ddlb_data_yn->addItem("1 - Yes (Generate Enrolment data with values)");
    ddlb_data_yn->addItem("2 - No (Generate Enrolment data with Zero)");
    // The year list waits for a block and the button for a year, so generate can't be clicked
    // before both are settled. No script of this window enables the other two lists.
    for (QWidget* later : std::initializer_list<QWidget*>{ddlb_year, ddlb_tbls, ddlb_data_yn, cb_gen})
        later->setEnabled(false);
    // Both calls use the controls made above, so they come last.
    layControls();
    attachScripts();
}

void w_message::layControls() {
    auto* build = add<Label>("st_6aa", "Build 29.09.2009");
    build->setMargin(3);
    dress(build, {}, accent::yellow, accent::darkRed);

    auto* layout = new QGridLayout(body());
    layout->addWidget(add<Label>("st_2", "Select &Block"), 0, 0);
    layout->addWidget(ddlb_blk, 0, 1);
    layout->addWidget(add<Label>("st_4", "Select &Year"), 0, 2);
    layout->addWidget(ddlb_year, 0, 3);
    layout->addWidget(cb_gen, 0, 4);
    layout->addWidget(cb_close, 0, 5);
    layout->addWidget(add<Label>("st_5", "Entity(&Table)"), 1, 0);
    layout->addWidget(ddlb_tbls, 1, 1);
    layout->addWidget(add<Label>("st_6", " &With Data"), 1, 2);
    layout->addWidget(ddlb_data_yn, 1, 3, 1, 3);
    layout->addWidget(st_message, 2, 0, 1, 7);
    layout->addWidget(cb_reset, 3, 0, 1, 2, Qt::AlignLeft);
    layout->addWidget(build, 3, 2, 1, 4, Qt::AlignLeft);
    layout->addWidget(lb_mess, 4, 0, 1, 7);
    // Only the wide rows reach into column 6. It takes the spare width, so that the controls of
    // the upper rows stay together at the left, while row 4 gives the spare height to the message
    // list.
    layout->setColumnStretch(6, 1);
    layout->setRowStretch(4, 1);
}

void w_message::attachScripts() {
    on(ddlb_blk, "selectionchanged", [this] { ddlb_year->setEnabled(true); });
    ddlb_blk->setActs(DropDownList::WhenTaken);
    // Whoever goes on from "00 - All Blocks" as it stands has chosen it, too.
    on(ddlb_blk, "losefocus", [this] {
        // Once the year list is enabled, leaving the block list must not pull the focus there
        // again, or the clerk couldn't go anywhere else.
        if (ddlb_year->isEnabled()) return;
        ddlb_year->setEnabled(true);
        ddlb_year->setFocus();
    });
    on(ddlb_year, "selectionchanged", [this] { cb_gen->setEnabled(true); });
    on(cb_gen, "clicked", [this] { generate(); });
    on(cb_reset, "clicked", [this] { lb_mess->clear(); });
    on(cb_close, "clicked", [this] { close(); });
}

void w_message::open() {
    busy();
    f_center_screen(*this);
    st_message->setText(parameter().text().startsWith("00") ? "Generate District Data "
                                                            : "Generate Block Data");
    maximise();
    post("Ue_PostOpen");
}

// A failure to store the statuses doesn't end the opening: generate tries again and goes no
// further without them.
void w_message::ue_postopen() {
    busy();
    storeStatuses();
    ddlb_year->addItem(gyear);
    ddlb_year->addItem(yearsLater(gyear, 1));
    ddlb_data_yn->selectItem(2);
    ddlb_tbls->selectItem(1);
    listBlocks(ddlb_blk);
    ddlb_blk->addItem("00 - All Blocks");

    // A parameter that begins with "05" looks for the item starting with "05 - ". Position 1 is
    // the whole district, and a block that isn't found falls back on it. Only a position above 1
    // is a block given by the caller: then the year can be chosen at once, else the clerk first
    // confirms the block.
    const int given = ddlb_blk->findItem(parameter().text().left(2) + " - ");
    ddlb_blk->selectItem(qMax(given, 1));
    ddlb_year->setEnabled(given > 1);
    setFocusOn(given > 1 ? ddlb_year : ddlb_blk);
}

// Completes the statuses of all years in a unit of work of its own, which is committed before any
// block is generated. They therefore stay even if every block is undone later. The clerk has seen
// the error when this returns false.
bool w_message::storeStatuses() {
    UnitOfWork unit(tran_orcl);
    if (completeStatuses() && unit.commit()) return true;
    messageBox("Generate data", tran_orcl.SQLErrText);
    return false;
}

void w_message::generate() {
    const QString question =
        "Selected Block : " + trimmed(ddlb_blk->text()) + "\rSelected Year : " + trimmed(ddlb_year->text()) +
        "\rSelected Table : " + trimmed(ddlb_tbls->text()) +
        "\r\rSelected Data option : " + trimmed(ddlb_data_yn->text()) + "\r\rAre you sure to generate data?";
    if (ask("Generate data", question) != Answer::Yes) return;
    // closequery asks whether this button is enabled, so disabling it also keeps the window itself
    // from closing during the run. It must be enabled again on every way out, or the window could
    // no longer be closed.
    cb_close->setEnabled(false);
    // An empty result means that the statuses weren't stored. storeStatuses has told that already,
    // so no second message follows.
    const QString result = storeStatuses() ? generateBlocks() : QString();
    cb_close->setEnabled(true);
    if (!result.isEmpty()) messageBox("Generate data", result);
}

QString w_message::generateBlocks() {
    // Without newdcf the year is gyear whatever the list shows, as f_generate_data_blk takes only
    // the block's code.
    const QString year = newdcf ? ddlb_year->text() : gyear;
    const int chosen = ddlb_blk->selectedIndex();
    const bool all = chosen == 1;
    Results results;
    // With 12 blocks the list has 13 items, and "00 - All Blocks" runs through items 2 to 13. A
    // single block at item 5 makes one round, from 5 to 5.
    for (int item = all ? 2 : chosen; item <= (all ? ddlb_blk->totalItems() : chosen); ++item) {
        // In "05 - Name" the code is the first two characters, and the name begins after the three
        // of " - ", at position 5.
        const QString code = ddlb_blk->text(item).left(2), name = ddlb_blk->text(item).mid(5);
        const Generation run = newdcf ? f_generate_data_blk_2k6(code, name, year) : f_generate_data_blk(code);
        // Each block ends on its own: one that is declined or undone is noted, and the loop goes
        // on with the next.
        results.blocks[run.result] << code;
        if (run.result != Generated::Stored) continue;
        results.carried += run.carried;
        results.known += run.known;
    }
    // The summary names the year from which the schools come, one before the year that was
    // generated.
    return summary(results, yearsLater(year, -1));
}
