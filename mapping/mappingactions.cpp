/*
 * Attaches, moves and deletes the schools chosen in the list and sets their status. A command asks
 * the user, collects the schools with chosenSchools(), and hands its places to forEach(), which
 * runs the work for each and reports refusals together. The work opens a unit of work for one
 * place at a time, so a refusal leaves the others' results standing. Inside it, isStillSame()
 * compares the listed name with the stored one, because the list may be older than the database.
 */
#include "current/globals.h"
#include "mapping/moves.h"
#include "mapping/w_mapping.h"
#include "platform/db/samename.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "schema/deleterows.h"
#include "schema/stillthere.h"
#include "windows/closelists.h"
#include "windows/placelists.h"

// What the commands of w_mapping do with the schools that are chosen in its list.

QList<w_mapping::School> w_mapping::chosenSchools() const {
    QList<School> schools;
    for (int i = 1; i <= lb_schlist->totalItems(); i++) {
        const QString text = lb_schlist->text(i), code = text.left(7);
        // Compares only with the last school found: entries of one school that stand next to each
        // other count once.
        if (lb_schlist->isSelected(i) && (schools.isEmpty() || schools.last().code != code))
            schools << School{code, text};
    }
    // Told here, so callers just stop or do nothing on an empty list.
    if (schools.isEmpty()) messageBox("School Mapping", "No school is selected in the list.");
    return schools;
}

void w_mapping::forEach(const QString& title, const QList<School>& schools,
                        const std::function<bool(const School&)>& work) {
    QStringList refused;
    QString reason;
    for (const School& school : schools) {
        st_mess->setText("Updating " + school.text);
        // Work that returns false has to leave its reason in tran_orcl, which is read at once,
        // before the next school's statements replace it. The box shows only the last reason.
        if (work(school)) continue;
        refused << school.text;
        reason = tran_orcl.SQLErrText;
    }
    st_mess->setText("");
    if (!refused.isEmpty()) messageBox(title, firstOf(refused, 10, "\r") + "\r\r" + reason);
}

void w_mapping::attach(const MappingUnit& unit) {
    const DropDownList* list = listOf(unit);
    if (!agrees(unit.title, "Are you sure to attach the selected schools with " + list->text())) return;
    QList<School> places = chosenSchools();
    const bool isWholeVillage = unit.ofVillage && level() == Village && ddlb_do4what->selectedIndex() == 2;
    // At this level ddlb_blk holds villages. One entry for the village stands for its schools, as
    // change() writes to the codes that begin with it.
    if (isWholeVillage && !places.isEmpty()) places = {{chosenCode(ddlb_blk), ddlb_blk->text()}};
    change(unit.title, knownTable("VEMU2K_MASTER").holding(unit.kind)[0], list, places);
}

void w_mapping::setStatus() {
    const QString title = "Set School Status", status = ddlb_schstatus->text().mid(3);
    if (agrees(title, "Are you sure to set the school status of the selected schools to " + quoted(status)))
        change(title, "SCHSTATUS", ddlb_schstatus, chosenSchools());
}

/// Whether a listed code still stands for the same place. The lists keep the codes of schools and villages
/// that have moved or gone since, and others may have got these codes.
bool w_mapping::isStillSame(const School& place) const {
    // The length of a code tells its kind: 2 for a block, 5 for a village, 7 for a school.
    QString name = place.text.section(" - ", 1);
    if (place.code.size() < 7)
        return ::isStillSame(place.code.size() == 2 ? Holds::Block : Holds::Village, place.code, name);
    ResultTable now; // a school can have changed its name from year to year
    // A record with the listed name sorts first, so one row is enough to tell whether the name
    // occurs. No record at all counts as the same; change() then finds that no row was updated.
    return tran_orcl.read(
               "select SCHNAME from VEMU2K_MASTER where SCHCODE = ?1 and (?2 is null or AC_YEAR = ?2) "
               "order by trim(SCHNAME) = trim(?3) desc limit 1",
               {place.code, year(), name}, now) &&
           (now.values.isEmpty() || isSameName(tran_orcl, name, now.values[0]));
}

/// Writes what is chosen in `list` into the schools' records of the year. A place is a school or a village
/// with all its schools.
void w_mapping::change(const QString& title, const QString& column, const DropDownList* list,
                       const QList<School>& places) {
    const QString value = chosenCode(list);
    // A column of kind Other has no target place to look up, so that check is left out for it.
    const Holds kind = knownTable("VEMU2K_MASTER").knownColumn(column).holds;
    forEach(title, places, [&](const School& place) {
        UnitOfWork unit(tran_orcl);
        QString name = list->text().section(" - ", 1);
        if (!isStillSame(place) ||
            (kind != Holds::Other && !(isStillThere(kind, value) && ::isStillSame(kind, value, name))))
            return false;
        // Village "12034" takes in 1203401 and the rest up to "12034~", while a school's seven
        // digits match just that school.
        if (!tran_orcl.execute("update VEMU2K_MASTER set " + column +
                                   " = ?1 where SCHCODE >= ?2 and SCHCODE < ?2 || '~' "
                                   "and (?3 is null or AC_YEAR = ?3)",
                               {value, place.code, year()}))
            return false;
        // An update that hit no row isn't a success, so isGone() decides the result then.
        return (tran_orcl.SQLNRows > 0 || isGone()) && unit.commit();
    });
}

bool w_mapping::mayMove(const QString& title, const QString& question, const QString& subject) {
    return agrees(title, question) &&
           agrees(title, subject + " may be detached from Cluster, Panchayat, Habitation, Assembly "
                                   "Constituency, Municiaplity, City.\rYou will have to Re-Map the selected "
                                   "school(s) with their respective geographical entities using "
                                   "\"Tools-> Mapping\".\r\t\t\t\tAre you sure to continue?");
}

void w_mapping::moveSchools() {
    const QString village = chosenCode(ddlb_vildest), way = " Village " + quoted(ddlb_vildest->text()) +
                                                            " in Block " + quoted(ddlb_blkdest->text());
    if (!mayMove("Shift School to Selected Block / Village",
                 "Are you sure to Shift the selected school(s) to" + way, "Selected school(s)"))
        return;
    const QList<School> schools = chosenSchools();
    if (schools.isEmpty() || !closeListsAndForms(*this)) return;
    Values places;
    const QString title = "Shift / Move School to Selected Block / Village";
    forEach(title, schools, [&](const School& school) {
        // Asked for anew for each school, because the previous move may have taken the code by
        // then.
        const QString code = nextSchoolCode(village);
        if (code.isEmpty()) return false;
        // The question comes before the unit of work, so no transaction is open while the box
        // waits. A no returns true, as it isn't a refusal to report.
        if (!agrees(title, "The Selected School will have the New School Code as " + quoted(code) +
                               " Are you sure to continue?"))
            return true;
        UnitOfWork unit(tran_orcl);
        if (!isStillSame(school) || !isStillSame({village, ddlb_vildest->text()})) return false;
        const Moved moved = moveSchool(school.code, code, year(), places);
        // Read before undo(), which may replace it.
        const QString reason = tran_orcl.SQLErrText;
        unit.undo(); // a move that succeeded is stored already
        messageBox("Shift / Move School to Selected Destination Block / Village",
                   moved == Moved::Yes ? "Operation Successfull. " + quoted(school.text) +
                                             " Successfully Shifted / Moved to" + way
                                       : QString(moved == Moved::NotInserted ? "Insertion" : "Updation") +
                                             " Not Successfull\r\r" + reason);
        // The box above has told the result; false would make forEach() report it again.
        return true;
    });
}

void w_mapping::moveVillage() {
    const QString title = "Shift Village to Selected Block", village = ddlb_blk->text(),
                  block = quoted(ddlb_blkdest->text());
    if (!mayMove(title,
                 "Are you sure to Shift the selected Village " + quoted(village) + " to Block " + block,
                 "Selected School(s) of the selected village"))
        return;
    // The selection only has to be non-empty: the whole village moves, whichever schools are
    // chosen.
    if (chosenSchools().isEmpty() || !closeListsAndForms(*this)) return;
    forEach(title, {{chosenCode(ddlb_blk), village}}, [&](const School& place) {
        const QString code = nextVillageCode(chosenCode(ddlb_blkdest));
        if (code.isEmpty()) return false;
        if (!agrees(title, "The Selected Village " + quoted(village) + " will have the New Village Code as " +
                               quoted(code) + " Are you sure to continue?"))
            return true;
        UnitOfWork unit(tran_orcl);
        if (!isStillSame(place) || !isStillSame({chosenCode(ddlb_blkdest), ddlb_blkdest->text()}))
            return false;
        // The leading :: calls the free function; without it this method's own name would be
        // found.
        const bool isMoved = ::moveVillage(place.code, code, year());
        const QString reason = tran_orcl.SQLErrText;
        unit.undo(); // a move that succeeded is stored already
        // mid(8) drops the five-digit code and " - " from the entry, leaving the name.
        messageBox("Shift Village to Selected Destination Block",
                   isMoved ? "Operation Successfull. " + quoted(village.mid(8)) +
                                 " Successfully Shifted / Moved to Block " + block
                           : "Updation Not Successfull\r\r" + reason);
        return true;
    });
}

void w_mapping::deleteSchools() {
    if (!agrees("Delete School", "Are you sure to delete the selected schools ?")) return;
    const QString title = "School Deletion";
    if (year().isEmpty()) return messageBox(title, "Only a single year can be deleted. Select it first.");
    const QList<School> schools = chosenSchools();
    if (schools.isEmpty() || !closeListsAndForms(*this)) return;
    forEach(title, schools, [&](const School& school) {
        // The list may be older than the database, so the year's record is looked up before the
        // user is asked.
        int here = 0;
        if (!tran_orcl.selectInto("select count(*) from VEMU2K_MASTER where SCHCODE = ? and AC_YEAR = ?",
                                  {school.code, year()}, here))
            return false;
        if (here == 0) return isGone();
        const int years = countUses(Holds::School, school.code);
        // A negative count means that it couldn't be read, so the question can't be put.
        if (years < 0) return false;
        if (!agrees(title, "Are you sure to delete " + trimmed(school.text) + " for academic year " + year() +
                               lastYearTakesSchool(years)))
            return true;
        UnitOfWork unit(tran_orcl);
        // The count is taken again inside the unit: if it has changed since the question, what the
        // user agreed to no longer holds, and nothing is deleted.
        return isStillSame(school) && isStillTrue(years, countUses(Holds::School, school.code)) &&
               deleteSchoolYear(school.code, year()) && unit.commit();
    });
}
