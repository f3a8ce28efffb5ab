/*
 * Offers four ways of carrying schools into a year, which differ in the settings that they pass to
 * rollForward: the year, the block, how much is carried, whether closed schools go along, and what
 * happens after an error. rollForward does the work; a `complete` function adds what belongs to
 * the year as a whole, such as labels or statuses. Three of the four pass the outcome through
 * closeDialog, while f_generate_data_blk_2k6 returns it directly and leaves the dialog as it is.
 */
#include "generate/f_generate_data.h"

#include "current/academicyear.h"
#include "current/globals.h"
#include "generate/carrylabels.h"
#include "generate/rollforward.h"
#include "platform/ui/controls.h"
#include "platform/ui/windows.h"
#include "seed/f_populate_suppvar.h"

namespace {

// Seven names for the seven statements of carryStatements, in their order. A table added there
// needs a name here and in the two lists further down.
const QStringList tableNames{"Master",     "Enrolage",   "Repeaters", "Enrolment",
                             "Disability", "Incentives", "Teacher"};

QString wanted(const QString& year) { return "Do you want to generate data for year '" + year + "' ?"; }
QString sure(const QString& year) { return "Are you sure to generate data for year '" + year + "' ?"; }

/// What a block has of the new year before it is generated. Schools that are there already stay as they are.
QString presentData(const QString& code, const QString& name, const QString& year) {
    int schools = 0;
    // A block is found by the first two characters of the school code, so `code` must have exactly
    // two.
    tran_orcl.selectInto("select count(*) from VEMU2K_MASTER where AC_YEAR = ? and substr(SCHCODE, 1, 2) = ?",
                         {year, code}, schools);
    if (schools == 0)
        return "The data for block '" + name + "' does not exists in the master tables for the '" + year +
               "' year.";
    return QString("Block '%1' has the data of %2 school(s) for the '%3' year. They stay as they are.")
        .arg(name, QString::number(schools), year);
}

/// Whether schools were carried into a year before.
bool hasBegun(const QString& year) {
    int schools = 0;
    // Looks for a school with a record in both years. One that was entered in the new year alone
    // doesn't count as carried.
    tran_orcl.selectInto("select exists (select 1 from VEMU2K_MASTER as made join VEMU2K_MASTER as old using "
                         "(SCHCODE) where made.AC_YEAR = ? and old.AC_YEAR = ?)",
                         {year, yearsLater(year, -1)}, schools);
    return schools > 0;
}

/// Closes the progress dialog after a run. It stays open only when there is something to read in it.
Generation closeDialog(const Generation& run) {
    Window* dialog = findWindow("w_message");
    // An undone run leaves the dialog open even when its list is empty. Without a dialog there is
    // nothing to close, and the outcome is passed on unchanged.
    if (!dialog || run.result == Generated::Undone || dialog->control<ListBox>("lb_mess")->totalItems() > 0)
        return run;
    dialog->control<Button>("cb_close")->setEnabled(true); // the run is over
    dialog->close();
    return run;
}

} // namespace

Generation f_generate_data_blk_2k6(const QString& tblkcd, const QString& tblknm, const QString& new_year) {
    // What the office does with the new list between two blocks, stays.
    const bool isFirst = !hasBegun(new_year);
    // `isFirst` has to be found out before this call, since the rows that the run inserts make
    // hasBegun true. The supplementary variables are carried only in that first run and only after
    // the labels have succeeded, whereas the labels are carried with every block.
    return rollForward({
        .year = new_year,
        .block = tblkcd,
        .title = "Generate data..." + tblkcd,
        .question = presentData(tblkcd, tblknm, new_year) + "\r\t\t" + wanted(new_year),
        .status = "Generating data for school ",
        .namesSchool = true,
        .tableNames = tableNames,
        .complete =
            [&] { return carryLabels(new_year) && (!isFirst || carrySupplementaryVariables(new_year)); },
    });
}

Generation f_generate_data_blk(const QString& tblkcd) {
    return closeDialog(rollForward({
        .year = gyear,
        .block = tblkcd,
        .carried = Carried::Essentials,
        .closedToo = true,
        .question = "The data for this block does not exists in the master tables for the selected academic "
                    "year.\r\t\t" +
                    wanted(gyear),
        .status = "Generating school ",
        .tableNames = tableNames,
        .complete = [] { return completeStatuses(gyear); },
    }));
}

Generation f_generate_data_2k6() {
    const QString year = yearsLater(gyear, 1);
    // No `complete` is given, so unlike f_generate_data this run doesn't ask for completeStatuses.
    return closeDialog(rollForward({
        .year = year,
        .carried = Carried::Essentials,
        .question = sure(year),
        .status = "Generating data for school ",
        .tableNames = {"Master", "Enrolment by Age", "Repeaters", "Enrolment by Caste", "Disability",
                       "Incentives", "Teacher"},
        .afterError = RollForward::AfterError::Stop,
    }));
}

Generation f_generate_data() {
    const QString year = yearsLater(gyear, 1);
    return closeDialog(rollForward({
        .year = year,
        .carried = Carried::Essentials,
        .closedToo = true,
        .question = sure(year),
        .status = "Generating school ",
        .tableNames = {"Master", "Enrolage", "Enrolage2", "Enrcentxam", "Disability", "Incentives",
                       "Teachers"},
        .afterError = RollForward::AfterError::AskPerTable,
        .complete = [&] { return completeStatuses(year); },
    }));
}
