#include "dcf/emptiedsections.h"
#include "dcf/mediumrows.h"
#include "dcf/teacherrows.h"
#include "dcf/totals.h"
#include "dcf/w_master.h"
#include "forms/sectiontitles.h"
#include "platform/db/samename.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "schema/stillthere.h"
#include "windows/newname.h"

// How w_master stores what was typed.

/// In a school with one medium section 9 has the sums of section 7. The school is read again before: another
/// copy of the program may have added a medium.
bool w_master::passOnEnrolment(bool (*passOn)(const School&), Failed& failed) {
    if (!writes("VEMU2K_ENROLMENT09")) return true;
    if (!readParticulars()) return false;
    if (m_school.onlyMedium() == 0 || passOn(m_school)) return true;
    failed = Failed::Sums;
    return false;
}

/// Whether a form has a column for each of the school's media, as C12GMED1.
static bool countsByMedium(const Definition& form) {
    return std::ranges::any_of(form.columns,
                               [](const Column& column) { return column.name.endsWith("MED1"); });
}

/// Stores the section. Other copies of the program may have changed the media since the form has read them:
/// what counts is the record before and after, and no figure goes to a medium that it wasn't typed for.
bool w_master::storeSection() {
    School before = m_school, now = m_school;
    if (writes("VEMU2K_MASTER"))
        return readSchool(before) && dw_master->update() == 1 && readSchool(now) &&
               moveCountsWithMedia(before, now);
    if (dw_master->update() != 1) return false;
    if (!countsByMedium(dw_master->definition())) return true;
    return readSchool(now) &&
           (now.media == m_school.media ||
            tran_orcl.fail(SqlError::OtherName, "The school's media of instruction were changed meanwhile."));
}

static void tellSumsWithoutRoom(const School& school) {
    const QStringList sums = sumsWithoutRoom(school);
    if (!sums.isEmpty())
        messageBox(title::media, "This section has room for three digits. It shows 0 for these sums of " +
                                     quoted(title::enrolment) + ":\r\r" + sums.join('\r'));
}

/// Keeps what was typed when the school, or one of its teachers, has only got another name meanwhile.
void w_master::followNewNames() {
    if (!dw_master->hasChanges()) return;
    const auto isSame = [](const QString& before, const QString& now) {
        return isOnlyRenamed(dataTitle, before, now);
    };
    if (QString name = m_school.registered; !isStillSame(Holds::School, m_school.code, name)) {
        if (!isSame(m_school.registered, name)) return;
        m_school.registered = name;
    }
    dw_master->followNames(isSame);
}

bool w_master::saveSection(const std::function<bool()>& alongside, int direction) {
    if (m_school.closed) return true;
    if (!dw_master->acceptText()) return false;
    if (!dw_master->hasChanges() && !alongside) return true;
    followNewNames();
    UpdateFault refused = writes("VEMU2K_TEACHER") ? teacherFault(*dw_master) : UpdateFault();
    Failed failed{};
    if (refused.text.isEmpty()) {
        const auto store = [&] {
            return passOnEnrolment(takeBackEnrolment, failed) && storeSection() &&
                   passOnEnrolment(makeEnrolmentByMediumRows, failed) && (!alongside || alongside());
        };
        if (change([&] { return saveAndEmptyOlder(m_school, store); }, failed)) {
            if (writes("VEMU2K_ENROLMENT09")) tellSumsWithoutRoom(m_school);
            return true;
        }
        // The reason can be another one than that of an earlier refusal, which the rows still tell.
        if (dw_master->updateFault().text == tran_orcl.SQLErrText) refused = dw_master->updateFault();
    }
    if (failed == Failed::Sums)
        messageBox(singleMediumTitle, tran_orcl.SQLErrText);
    else if (failed == Failed::Mark && direction == 0)
        messageBox("Error in updating Check Bits Status", tran_orcl.SQLErrText);
    else
        showRefusal(refused, direction);
    return false;
}

/// A filter can hide a teacher whose answers are wrong. He couldn't be stored, and nobody would see why: so
/// the filter has to wait until he is mended.
void w_master::ue_filter() {
    if (!dw_master->acceptText()) return;
    const UpdateFault refused = writes("VEMU2K_TEACHER") ? teacherFault(*dw_master) : UpdateFault();
    if (!refused.text.isEmpty()) return showRefusal(refused);
    dw_master->filter();
}

bool w_master::change(const std::function<bool()>& work, Failed& failed) {
    UnitOfWork unit(tran_orcl);
    if (!work() || !isSameSchool()) return false;
    if (!tran_orcl.execute("update VEMU2K_MASTER set CHKBIT = 0 where SCHCODE = ? and AC_YEAR = ?",
                           {m_school.code, m_school.year})) {
        failed = Failed::Mark;
        return false;
    }
    if ((tran_orcl.SQLNRows == 0 && !readParticulars()) || !unit.commit()) return false;
    readParticulars();
    return true;
}

/// Whether the code still belongs to the school that the form shows.
bool w_master::isSameSchool() const {
    QString name = m_school.registered;
    return isStillSame(Holds::School, m_school.code, name);
}

void w_master::showRefusal(const UpdateFault& refused, int direction) {
    QString reason = refused.text.isEmpty() ? tran_orcl.SQLErrText : refused.text;
    // When only a teacher has another name, what was typed about his colleagues stays.
    const bool isOther = tran_orcl.error == SqlError::OtherName && reason == tran_orcl.SQLErrText &&
                         (!writes("VEMU2K_TEACHER") || !isSameSchool());
    if (isOther) {
        if (refused.row == 0) reason += QString("\r\r") + typedIsDropped;
        m_school.registered.clear();
        w_master::showSection(*m_section);
    }
    messageBox(direction > 0 ? "Error in saving data : -1" : "Error in saving data",
               reason + "\r\rError while updating data. Possible Reasons are:\r\r"
                        "1. Some mandatory data items are not filled.\r\r"
                        "2. Invalid value in some column.\r\r"
                        "3. Inconsistent values in Date of birth and Year of joining columns.");
    if (isOther || refused.row == 0) return;
    dw_master->setCurrentRow(refused.row);
    dw_master->setCurrentColumn(refused.column);
}

void w_master::ue_save() {
    if (showsList()) return void(save());
    if (m_school.closed || !dw_master->acceptText()) return;
    if (ask(dataTitle, "Data has been modified. Do you want to save the data?") == Answer::Yes)
        saveSection([this] { return sumUpAllSchools(m_school.year); });
}
