/*
 * Carries out commands for the school in tschcd and tschnm: opening its form, deleting or
 * inserting it, summing it up and updating its enrolment by age. Deleting, inserting and summing
 * up each open a UnitOfWork on tran_orcl and put commit() last in a chain, so it isn't reached
 * after a failed step. The user then sees SQLErrText.
 */
#include "app/f_update_enrolage.h"
#include "current/globals.h"
#include "dcf/f_insert_vemu2001.h"
#include "dcf/totals.h"
#include "platform/system/settings.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "schema/deleterows.h"
#include "selection/w_schselection.h"
#include "windows/schoolform.h"

// What the commands of w_schselection do with the current school.

/// Tells the entry form whether the current school is closed: then nothing can be saved there. A school whose
/// status was emptied counts as closed.
void w_schselection::schoolChanged() {
    tschstatus = int(nvl(dw_schlst->item(dw_schlst->currentRow(), "vemu2k_master_schstatus"), 1).integer());
}

void w_schselection::ue_dataentry() {
    // Pending edits are saved first; if that fails or the school is no longer listed afterwards,
    // no form opens.
    if (tschcd.isEmpty() || !save() || !isStillListed()) return;
    schoolChanged(); // its status may just have been typed
    if (tschstatus != 0 &&
        !agrees(
            "V E M U 2 0 0 1",
            "You will not be allowed to save the changes in the data for " + quoted(tschnm) +
                ".\r\tReason : Status of the school is set to Closed.\r\t\tDo you want to view the data?"))
        return;
    openSchoolForm(*this, tschcd + " - " + tschnm);
}

// The uses are counted anew inside the unit and checked against years, the number on which the
// user's answer was based. Data may have changed while the question was open.
bool w_schselection::deleteFromDatabase(int years) {
    UnitOfWork unit(tran_orcl);
    return hasRecord() && isStillTrue(years, countUses(Holds::School, tschcd)) &&
           deleteSchoolYear(tschcd, gyear) && unit.commit();
}

void w_schselection::ue_del_school() {
    if (tschcd.isEmpty()) return;
    // The copies keep the name for the last message, which comes after forgetRow() has changed the
    // list.
    const QString school = tschcd, name = tschnm;
    const int years = countUses(Holds::School, school);
    // A negative count means that counting failed, so nothing is asked or deleted.
    if (years < 0) return messageBox("Delete school : " + school, tran_orcl.SQLErrText);
    if (!agrees("School Deletion", "Are you sure to delete " + name + " for academic year " + gyear +
                                       lastYearTakesSchool(years)))
        return;
    if (years == 1) messageBox("School Deletion", "Deleting Initialization");
    // The error is shown before the list is read again, as further database work could replace its
    // text.
    if (!deleteFromDatabase(years)) {
        messageBox("Delete school : " + school, tran_orcl.SQLErrText);
        return readSchoolsAgain();
    }

    dw_schlst->forgetRow();
    messageBox("Delete School", name + " deleted.");
    dw_schlst->setCurrentRow(1);
    dw_schlst->setFocus();
}

bool w_schselection::wf_insert_school() {
    UnitOfWork unit(tran_orcl);
    if (makeSchoolRecord(tschcd, tschnm) && unit.commit()) return true;
    messageBox("Error in Insert", tran_orcl.SQLErrText);
    return false;
}

void w_schselection::wf_update4consistency() {
    UnitOfWork unit(tran_orcl);
    // Because of || a failed sum skips the commit, and either failure leads to the same message.
    if (!sumUpSchool(tschcd, gyear) || !unit.commit())
        messageBox("V E M U 2 0 0 9 - School Selection", tran_orcl.SQLErrText);
}

void w_schselection::ue_update_enrolage() {
    // The setting runs against its wording: "0" means that updating is on, and any other value
    // ends the command with the instructions.
    if (settings().text(settingsGroup, "UpdateEnrolAge") != "0")
        return messageBox("Enrolment by Age Updation",
                          "Updation of Enrolment by Age table from Enrolment by Age by Caste is OFF.\r\r"
                          "\tFollow the given steps to change the settings\r\r"
                          "1. Click on \"Tools -> Regional Settings\" main menu option\r"
                          "2. Check ON the \"Update Enrolment by Age from Enrolment by Age by Caste\".");
    // Saying no for the selected school doesn't end the command; the question for all schools
    // follows. Without a selected school that one comes at once.
    if (!tschcd.isEmpty() && agrees("Enrolment by Age Updation - Selected School",
                                    "Are you sure to update Enrolment by Age for School " + quoted(tschnm) +
                                        " for academic year " + gyear))
        return f_update_enrolage(tschcd);
    if (agrees(
            "Enrolment by Age Updation - All Schools",
            "The data of the Enrolment by Age will be overwritten by Enrolment by Age by Caste.\r"
            "Are you sure to update Enrolment by Age table from Enrolment by Age by Caste for All Schools."))
        f_update_enrolage(QString());
}
