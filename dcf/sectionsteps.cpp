#include "dcf/columnclosing.h"
#include "dcf/oldersections.h"
#include "dcf/teacherrows.h"
#include "dcf/w_master.h"
#include "platform/data/shapes.h"
#include "platform/system/settings.h"
#include "platform/ui/dialogs.h"
#include "schema/stillthere.h"

// How w_master goes from section to section.

static constexpr const char* forwardsTitle = "Error in saving data : -1";

void w_master::ue_next() {
    const int number = opt_no();
    if (number >= firstStatePage && number < lastStatePage)
        saveSection({}, forwardsTitle); // buttons over the page lead on
    else
        step(number == lastStatePage ? 0 : number, 1);
}

void w_master::ue_previous() { step(opt_no(), -1); }
void w_master::ue_setoptno() { step(dcf_itemno, 1); }

/// GoTo and State Specific list sections of the present format; other formats switch them off.
void w_master::allowJumps() {
    const bool isPresent = m_format == &presentFormat;
    allow("m_goto", isPresent);
    allow("m_tarvo", isPresent && presentFormat.find(laboratoriesSection)->asked(m_school));
}

/// Goes to the next section that the school has. Behind the last one the form closes.
void w_master::step(int from, int direction) {
    allowJumps();
    if (showsList() ? direction < 0 || !enterSchool()
                    : !saveSection({}, direction > 0 ? forwardsTitle : refusalTitle))
        return;
    const bool isPresent = m_format == &presentFormat;
    if (isPresent && opt_no() == classesSection && !m_school.closed) leaveClasses(direction > 0);
    const Section* next = m_format->next(from, direction, m_school);
    if (next && !next->form && !listsSchools()) next = m_format->next(next->number, direction, m_school);
    if (next && next->number == classesSection && direction < 0 && !newdcf)
        next = olderFormat.find(classesSection);
    if (next && next->form)
        showSection(*next);
    else if (listsSchools() && !isPresent)
        returnToList(direction);
    else if (direction > 0)
        close();
}

/// Section 2 asks for the posts. Whoever leaves it forwards finds a blank teacher in section 5 for each post
/// that has none yet. In any case the school has to be checked again.
void w_master::leaveClasses(bool forwards) {
    const int missing = forwards && m_school.posts >= 0 ? m_school.posts - m_school.teachers : 0;
    if (missing > 0) return void(addTeachers(*this, missing, m_school.teachers + 1));
    if (change([] { return true; }) && missing < 0)
        messageBox("Warning for Teachers Data",
                   "Number of teachers shown here (" + QString::number(m_school.posts) +
                       ") is less than the individual teachers details (" +
                       QString::number(m_school.teachers) +
                       ") provided in section C of DCF. Please correct this inconsistency.");
}

/// Makes the rows that the section lacks, for the school as it is now: another copy may have changed its
/// media since the form has read it. A new school gets its record only here.
static bool completeSection(const Section& section, School school) {
    UnitOfWork unit(tran_orcl);
    return (readSchool(school) || tran_orcl.error == SqlError::NoRow) && section.completeRows(school) &&
           unit.commit();
}

void w_master::showSection(const Section& section, const Values& more) {
    m_section = &section;
    nameNext();
    QString fault;
    const char* title = dataTitle;
    if (!m_school.closed && !completeSection(*m_section, m_school)) {
        fault = tran_orcl.SQLErrText;
        const bool makesSums = m_format == &presentFormat && section.number == mediaSection;
        if (makesSums && m_school.onlyMedium() != 0) title = singleMediumTitle;
    }
    if (!readParticulars() && fault.isEmpty()) fault = tran_orcl.SQLErrText;
    m_arguments = Values{m_school.code, m_school.year} +
                  (more.isEmpty() && section.more ? section.more(m_school) : more);
    dw_master->setReadOnly(m_school.closed);
    setStatus(QString());
    const QStringList shown = QString(m_section->controls).split(' ');
    for (QWidget* control : m_controls) control->setVisible(shown.contains(control->objectName()));

    dw_master->setDefinition(QString());
    if (m_section->form) {
        Definition form = m_section->form(m_school);
        form.title = m_section->title + (" - " + m_school.code) + ' ' + m_school.name + ", " + m_school.year;
        addFoot(form); // names the school on paper
        dw_master->setDefinition(form);
    }
    showPreviewMark(); // each section begins without a preview
    readRows(fault, title);
    dw_master->setFocus();
}

/// Reads the school's record again. The form stays open or closed to typing, as it was when it was opened.
bool w_master::readParticulars() {
    const bool closed = m_school.closed, read = readSchool(m_school);
    m_school.closed = closed;
    return read && isSameSchool();
}

void w_master::readAgain() {
    readParticulars();
    readRows();
}

/// Reads the section's rows. The user is told of `fault`, which happened before, or else of an error here.
void w_master::readRows(QString fault, const char* title) {
    const int rows = dw_master->retrieve(m_arguments);
    m_replaced.clear();
    if (rows < 0 && fault.isEmpty()) fault = tran_orcl.SQLErrText;
    // A filter can hide all teachers: a form without rows doesn't tell that the school has none.
    const bool hasNobody = rows == 0 && m_school.teachers == 0;
    if (hasNobody && writes("VEMU2K_TEACHER") && !m_school.closed) dw_master->insertEntryRow();
    setColour();
    wf_set_dwcol_attributes();
    for (const auto& script : m_whenRead) script();
    if (!fault.isEmpty()) messageBox(title, fault);
}

/// Closes the columns that the school doesn't need, and names school and section in the title.
void w_master::wf_set_dwcol_attributes() {
    // Tamil Nadu holds these examinations in every school, so no column closes.
    const bool isExamined = writes("VEMU2K_EXAMINATION09") && m_school.stateName == "TAMIL NADU";
    for (const auto* closings : {&m_section->closings, &m_section->closings2009})
        for (const ColumnClosing* close : *closings)
            if (!isExamined && (newdcf || closings == &m_section->closings)) (*close)(*dw_master, m_school);
    setWindowTitle("V E M U 2 0 0 9 - ( " + m_school.code + " ) " + m_school.name + " : " + m_section->title);
}

/// The office can give the form another colour.
void w_master::setColour() {
    const auto part = [](const char* name) { return settings().text(settingsGroup, name).toInt(); };
    dw_master->setBackground(part("DwColorChange") == 1
                                 ? QColor(part("DwColorR"), part("DwColorG"), part("DwColorB"))
                                 : QColor(193, 193, 193));
}
