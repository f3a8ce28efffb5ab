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

static const QString mediaAreOthers = "The school's media of instruction were changed meanwhile.";

static void tellSumsWithoutRoom(const School& school) {
    const QStringList sums = sumsWithoutRoom(school);
    if (!sums.isEmpty())
        messageBox(title::media, "This section has room for three digits. It shows 0 for these sums of " +
                                     quoted(title::enrolment) + ":\r\r" + sums.join('\r'));
}

bool w_master::saveSection(const std::function<bool()>& alongside, QString title) {
    if (!m_school.closed && !dw_master->acceptText()) return false;
    // Somebody may have deleted the school meanwhile. The next section would make rows for it again.
    if (m_school.closed || (!dw_master->hasChanges() && !alongside))
        return !m_section || readParticulars() || showRefusal(title);
    const bool isSummedUp = writes("VEMU2K_ENROLMENT09");
    // In a school with one medium section 9 has the sums of section 7.
    const auto passOn = [&](bool (*sums)(const School&)) {
        if (!isSummedUp || m_school.onlyMedium() == 0 || sums(m_school)) return true;
        title = singleMediumTitle;
        return false;
    };
    const auto store = [&] {
        return passOn(takeBackEnrolment) && storeSection() && passOn(makeEnrolmentByMediumRows) &&
               (!alongside || alongside());
    };
    if (!change([&] { return saveAndEmptyOlder(m_school, store); }, title)) return false;
    if (isSummedUp) tellSumsWithoutRoom(m_school);
    return true;
}

bool w_master::storeSection() {
    const School before = m_school;
    if (writes("VEMU2K_TEACHER")) numberNewTeachers(*dw_master, m_school);
    return areTeachersRight() && dw_master->update() == 1 &&
           (!writes("VEMU2K_MASTER") || (readParticulars() && moveCountsWithMedia(before, m_school)));
}

/// If not, the first one who can't be stored counts as refused.
bool w_master::areTeachersRight() {
    m_fault = writes("VEMU2K_TEACHER") ? teacherFault(*dw_master) : UpdateFault();
    return m_fault.row == 0 || tran_orcl.fail(SqlError::DoesNotFit, m_fault.text);
}

/// A filter can hide a teacher whose answers are wrong. He couldn't be stored, and nobody would see why: so
/// the filter has to wait until he is mended.
void w_master::ue_filter() {
    if (!dw_master->acceptText()) return;
    if (areTeachersRight() || showRefusal()) dw_master->filter();
}

bool w_master::change(const std::function<bool()>& work, const QString& title, int deleted) {
    followNewNames(deleted);
    bool isMarked = true;
    {
        UnitOfWork unit(tran_orcl);
        if (isAsShown() && work()) {
            isMarked = markUnchecked(m_school.code, m_school.year);
            if (isMarked && readParticulars() && unit.commit()) return true;
        }
    }
    return showRefusal(isMarked ? title : "Error in updating Check Bits Status");
}

/// Goes on when the school, or one of its teachers, has only got another name meanwhile.
void w_master::followNewNames(int deleted) {
    if (!deleted && !dw_master->hasChanges()) return;
    const auto isSame = [deleted](const QString& before, const QString& now) {
        return isOnlyRenamed(dataTitle, before, now, deleted > 0);
    };
    if (QString name = m_school.registered; !isStillSame(Holds::School, m_school.code, name)) {
        if (!isSame(m_school.registered, name)) return;
        m_school.registered = name;
    }
    dw_master->followNames(isSame, deleted);
}

/// Whether the code still belongs to the school that the form shows.
bool w_master::isSameSchool() const {
    QString name = m_school.registered;
    return isStillSame(Holds::School, m_school.code, name);
}

/// Reads the school again, and asks whether the form still shows what it stores: figures that were typed for
/// one school or medium don't go to another one.
bool w_master::isAsShown() {
    const std::array<int, 4> media = m_school.media;
    const bool countsByMedium =
        std::ranges::any_of(dw_master->definition().columns,
                            [](const Column& column) { return column.name.endsWith("MED1"); }); // C12GMED1
    return readParticulars() && (!countsByMedium || media == m_school.media ||
                                 tran_orcl.fail(SqlError::OtherName, mediaAreOthers));
}

bool w_master::showRefusal(const QString& title) {
    const UpdateFault refused = std::exchange(m_fault, {});
    QString reason = tran_orcl.SQLErrText;
    const bool isOther = tran_orcl.error == SqlError::OtherName;
    // When only a teacher is another one, what was typed about his colleagues stays.
    const bool isReadAgain = isOther && !(writes("VEMU2K_TEACHER") && isSameSchool());
    if (isReadAgain) {
        const QString dropped = QString("\r\r") + typedIsDropped;
        if (refused.isGone && writes("VEMU2K_ENRMEDINSTR")) reason = mediaAreOthers + dropped;
        if (refused.row == 0 && dw_master->hasChanges()) reason += dropped;
        m_school.registered.clear();
        w_master::showSection(*m_section);
    } else if (!isOther && refused.row > 0) {
        reason += "\r\rError while updating data. Possible Reasons are:\r\r"
                  "1. Some mandatory data items are not filled.\r\r"
                  "2. Invalid value in some column.\r\r"
                  "3. Inconsistent values in Date of birth and Year of joining columns.";
    }
    messageBox(title, reason);
    if (isReadAgain || refused.row == 0) return false;
    dw_master->setCurrentRow(refused.row);
    dw_master->setCurrentColumn(refused.column);
    if (refused.isGone) dw_master->forgetRow();
    return false;
}

void w_master::ue_save() {
    if (showsList()) return void(save());
    if (m_school.closed || !dw_master->acceptText()) return;
    if (ask(dataTitle, "Data has been modified. Do you want to save the data?") == Answer::Yes)
        saveSection([this] { return sumUpAllSchools(m_school.year); });
}
