#include "dcf/w_master_prev.h"

#include "current/academicyear.h"
#include "dcf/oldercounts.h"
#include "dcf/totals.h"
#include "platform/data/row.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include "windows/look.h"

#include <QScreen>
#include <QStatusBar>

static const WindowEntry<w_master_prev> w_master_prev_entry("w_master_prev");

w_master_prev::w_master_prev() : w_master(PopUp) {
    // The window stays above the entry form while the clerk types there.
    setWindowFlags(windowFlags() | Qt::Dialog);
    addStatusLine();
    auto* st_6a = add<Label>("st_6a", "Build 28.08.2009");
    dress(st_6a, {}, accent::yellow, accent::darkRed);
    statusBar()->setSizeGripEnabled(false);
    statusBar()->addPermanentWidget(st_6a);
    whenRead([this] { fitToYear(); });
    dw_schlst->setReadOnly(true); // the list shows the year in use, which this window leaves alone
}

/// The window opens at the right edge, so that something of the entry form stays in view.
void w_master_prev::open() {
    const QRect room = screen()->availableGeometry();
    resize(room.size() * 0.8);
    move(room.right() - width() - 8, room.top()); // 8: the frame

    const QString code = trimmed(parameter().text().mid(4));
    if (code.isEmpty()) return post("Ue_PostOpen");
    const auto* form = findWindow<w_master>("w_master");
    if (form) m_format = &form->format();
    const int section = form ? form->opt_no() : 0;
    if (takeSchool(code, {}))
        step(section > m_format->last() ? disabilitySection - 1 : std::max(section, 1) - 1, 1);
    else
        close();
}

/// A school that came later has no record of that year, and gets none here.
bool w_master_prev::takeSchool(const QString& code, const QString&) {
    m_school = {.code = code, .year = yearsLater(gyear, -1), .allVariables = true};
    if (readSchool(m_school)) return true;
    messageBox(dataTitle, tran_orcl.SQLCode == 100 ? "There is nothing to show: school " + code +
                                                         " has no data of " + m_school.year + '.'
                                                   : tran_orcl.SQLErrText);
    return false;
}

void w_master_prev::showSection(const Section& section, const Values& more) {
    // The older tables don't count the children of one category by age; 0 stands for all categories.
    const bool isPart = !more.isEmpty() && more != Values{0};
    m_shown = isPart ? section : olderSection(section, m_school).value_or(section);
    m_shown.closings = m_shown.closings2009 = {}; // whatever was typed then can be corrected
    w_master::showSection(m_shown, more);
}

void w_master_prev::fitToYear() {
    setWindowTitle(m_school.year + " - ( " + m_school.code + " ) " + m_school.name + " : " + m_shown.title);
    control("cbx_transfertch")->hide(); // teachers are transferred in the year in use alone
    if (dw_master->definition().table == "VEMU2K_EXAMRESULT_TS") // lists several years
        dw_master->filter(
            [year = m_school.year](const RowRef& row) { return row["AC_YEAR"].text() <= year; });
}

/// Forwards no blank teachers are added: the teachers of a past year are known.
void w_master_prev::leaveClasses(bool forwards) {
    if (!forwards) w_master::leaveClasses(false);
}

/// The way back from section 3 brings the stored totals of the school in line with their parts.
void w_master_prev::ue_previous() {
    if (opt_no() != buildingSection ||
        saveSection([this] { return sumUpSchool(m_school.code, m_school.year); }))
        w_master::ue_previous();
}
