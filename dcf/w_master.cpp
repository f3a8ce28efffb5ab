#include "dcf/w_master.h"

#include "app/f_center_screen.h"
#include "dcf/sectioncontrols.h"
#include "platform/system/text.h"
#include "platform/ui/keykinds.h"
#include "platform/ui/menu.h"
#include "platform/ui/windows.h"
#include "windows/look.h"

#include <QBoxLayout>
#include <QMenuBar>
#include <QScreen>

static const WindowEntry<w_master> w_master_entry("w_master");

w_master::w_master(Kind kind)
    : SchoolListWindow(kind, {.window = "V E M U 2 0 0 1 - School selection",
                              .refused = "V E M U 2 0 0 1 - School Selection",
                              .closing = dataTitle}),
      dw_master(add<DataView>("dw_master")), m_bar(new QHBoxLayout) {
    setWindowTitle("V E M U 2 0 0 9 - School selection"); // until there is a school
    auto* layout = new QVBoxLayout(body());
    layout->setContentsMargins(4, 4, 4, 4);
    layout->addLayout(m_bar);
    layout->addWidget(dw_master, 1);
    m_bar->addStretch();

    dw_master->setTransaction(tran_orcl);
    // The control stays silent about errors: whoever saves tells the user.
    dw_master->on.dberror = [this](const Transaction&, const UpdateFault& fault) {
        return m_fault = fault, 1;
    };
    dw_master->on.itemchanged = [this](int row, const QString& column, const QString& text) {
        return itemChanged(row, column, text);
    };
    dw_master->on.takenback = [this](int row, const QString&) { takeBackClasses(row); };
    dw_master->on.itemfocuschanged = [this](int row, const QString& column) { itemEntered(row, column); };
    // Behind the last cell none is chosen: whoever forgets Enter there would type the next section's first
    // figure over this one's last.
    dw_master->on.passedend = [this] { return dw_master->leaveCell(), 1; };
    dw_master->on.keypressed = [this](int key) {
        const bool leavesSection = isEnter(key) && opt_no() <= lastLeftByEnter;
        if (leavesSection) ue_next();
        return int(leavesSection);
    };
    addTeacherControls(*this);
    addCasteControls(*this);
    addMediumControls(*this);

    // Scripts press these buttons. The user sees only cb_next, and only below the list of schools.
    for (const auto& [name, text, event] : {std::tuple{"cb_next", "&Enter data", "ue_next"},
                                            {"cb_prior", "Pre&vious", "ue_previous"},
                                            {"cb_prv", "<<", "ue_previous"}}) {
        auto* button = add<Button>(name, text);
        button->hide();
        on(button, "clicked", [this, event] { trigger(event); });
    }
    layOutList(layout);
}

void w_master::addMenu() {
    setMenu("m_entry");
    auto* corner = new QWidget;
    auto* beside = new QHBoxLayout(corner);
    beside->setContentsMargins({});
    beside->setSpacing(0);
    auto* st_6a = add<Label>("st_6a", "Build 26.10.2009");
    st_6a->setMargin(3);
    auto* cb_2 = add<Button>("cb_2", "Show Previous Year");
    cb_2->setEnabled(false);
    on(cb_2, "clicked", [this] { showLastYear(); });
    beside->addWidget(st_6a);
    beside->addWidget(cb_2);
    menuBar()->setCornerWidget(corner);
    dress(st_6a, {}, accent::yellow, accent::darkRed);
}

void w_master::allow(const char* command, bool allowed) {
    if (menu()) menu()->setEnabled(command, allowed);
}

void w_master::placeControl(QWidget* control) {
    control->hide();
    m_bar->addWidget(control);
    m_controls.push_back(control);
}

/// The parameter is "0100101 - Name of the school", or empty for the list of schools.
void w_master::open() {
    f_center_screen(*this);
    resize(screen()->availableSize() * 0.8); // when it comes back from maximised
    maximise();
    const QString code = trimmed(parameter().text().left(7));
    if (code.isEmpty()) return post("Ue_PostOpen");
    takeSchool(code, trimmed(parameter().text().mid(10)));
    ue_next();
}

/// A school without a record of the year is taken, too: the first section makes one.
bool w_master::takeSchool(const QString& code, const QString& name) {
    m_school = {.code = code, .name = name, .year = gyear};
    readSchool(m_school);
    return true;
}

/// Opens the year before at the section that is shown here; from the list, for the school of its current
/// line.
void w_master::showLastYear() {
    if (Window* view = findWindow("w_master_prev"); view && !view->close()) return;
    const QString code = showsList() ? tschcd : m_school.code;
    openWindow("w_master_prev", QString::number(opt_no()) + " - " + code, this);
}

bool w_master::closequery() {
    return SchoolListWindow::closequery() &&
           (m_school.closed || letGo(*dw_master, [this] { return saveSection(); }));
}

void w_master::close_() {
    for (const char* list : {"w_schselection", "w_consistency"})
        if (Window* opener = findWindow(list)) opener->show();
}

void w_master::ue_preview() {
    if (!dw_master->isPreview()) dw_master->setZoom(100);
    dw_master->setPreview(!dw_master->isPreview());
    showPreviewMark(); // a wrong text in a cell keeps the preview from opening
}

void w_master::showPreviewMark() {
    if (menu()) menu()->setChecked("m_printpreview", dw_master->isPreview());
    allow("m_zoom", dw_master->isPreview());
}

void w_master::ue_zoom(int percent) {
    dw_master->setZoom(percent);
    dw_master->setPreview(true);
}
