#include "dcf/oldersections.h"
#include "dcf/w_master.h"
#include "platform/ui/dialogs.h"
#include "windows/placelists.h"
#include "windows/regionallanguage.h"

#include <QBoxLayout>

// w_master opened without a school lists the schools itself, and the clerk enters one after the other.

/// The list takes the place of the form, with its buttons below. A window opened for one school never shows
/// them.
void w_master::layOutList(QBoxLayout* layout) {
    m_list = new QWidget(body());
    auto* schools = new QVBoxLayout(m_list);
    schools->setContentsMargins({});
    QGridLayout* choices = layOutChoices();
    choices->addWidget(st_3, 1, 3);
    schools->addLayout(choices);
    schools->addWidget(dw_schlst, 1);
    layout->addWidget(m_list, 1);
    m_list->hide();

    m_listButtons = new QWidget(body());
    auto* buttons = new QHBoxLayout(m_listButtons);
    buttons->setContentsMargins({});
    const auto addButton = [&](const char* name, const char* text, std::function<void()> script) {
        auto* button = add<Button>(name, text);
        on(button, "clicked", std::move(script));
        buttons->addWidget(button);
        return button;
    };
    addButton("cb_regional", "Apply Regional Language",
              [this] { dw_master->setCellFont("schname_t", regionalLanguage().face, 0); });
    addButton("cb_3", "QueryMode", [this] { ue_querymode(); })->hide();
    addButton("cb_1", "Import File", [this] { importRows(); })->hide();
    buttons->addStretch();
    addButton("cb_priorno", "Pre&vious", [this] { ue_previous(); });
    addButton("cb_nextno", "&Enter data", [this] { ue_next(); });
    buttons->addWidget(control("cb_next"));
    layout->addWidget(m_listButtons);
    m_listButtons->hide();
}

void w_master::ue_postopen() {
    const bool isOlder = !gyear.isEmpty() && gyear <= "2000-01";
    if (isOlder) m_format = &olderFormat;
    allowJumps();
    for (const char* name : {"cb_priorno", "cb_nextno"}) control(name)->setVisible(isOlder);
    control("cb_next")->setVisible(!isOlder);
    m_listButtons->show();
    showList();
    SchoolListWindow::ue_postopen();
}

/// Here the villages are those of the whole district, and a block without data of the year stays empty.
void w_master::showBlock() {
    const QString block = chosenCode(ddlb_blk);
    listVillages(ddlb_vil, {});
    listClusters(ddlb_cls, block);
    if (hasSchools(block) && showSchools(block, blockList())) dw_schlst->leaveCell();
}

/// The older format has the list as its section 1, which has no form.
void w_master::showList() {
    m_section = m_format->first().form ? nullptr : &m_format->first();
    for (QWidget* control : m_controls) control->hide();
    dw_master->setDefinition(QString());
    showPreviewMark();
    switchTo(m_list);
    readSchoolsAgain();
    dw_schlst->leaveCell(); // text that was meant for the form changes nothing here
}

/// The way back to the list, forwards behind the last section or backwards from the first one. The title
/// names the school that the clerk comes from.
void w_master::returnToList(int direction) {
    showList();
    nameNext();
    const QString school = tschcd.isEmpty() ? QString() : tschcd + " (" + tschnm + ')';
    if (direction < 0)
        setWindowTitle(school.isEmpty() ? "School Selection" : school);
    else if (!school.isEmpty())
        setWindowTitle("V E M U 2 0 0 9 - School selection - " + school);
}

/// Stores what was typed in the list, then takes the school of its current line.
bool w_master::enterSchool() {
    if (!save() || tschcd.isEmpty() || !isStillListed() || !takeSchool(tschcd, tschnm)) return false;
    switchTo(dw_master);
    return true;
}

/// `shown` is the list or the form; the other one is hidden.
void w_master::switchTo(QWidget* shown) {
    const bool isForm = shown == dw_master;
    m_list->setVisible(!isForm);
    dw_master->setVisible(isForm);
    control("cb_priorno")->setEnabled(isForm);
    // These commands work on the form.
    for (const char* command : {"m_print", "m_printpreview", "m_export", "m_sort", "m_filter"})
        allow(command, isForm);
}

/// The buttons begin as "&Enter data" and get these names with the first step.
void w_master::nameNext() {
    for (const char* next : {"cb_next", "cb_nextno"})
        control<Button>(next)->setText(opt_no() == m_format->first().number ? "&Enter / View data" : "N&ext");
}

void w_master::allowCommands(bool allowed) {
    for (const char* name : {"cb_next", "cb_nextno"}) control(name)->setEnabled(allowed);
}

/// Imported rows are added to the section as rows of the school that it shows.
void w_master::importRows() {
    const QString title = "Import File into DataWindow";
    if (m_school.closed || ask(title, "Are you sure to import ") != Answer::Yes) return;
    const QString fname = askOpenFile(title, {"Text files (*.txt)"});
    if (fname.isEmpty()) return;
    messageBox(title, fname);
    const int rows = dw_master->importFile(fname);
    if (rows <= 0) return messageBox(title, "Error in importing " + fname + " into datawindow.");
    for (int row = dw_master->rowCount() - rows + 1; row <= dw_master->rowCount(); row++) {
        dw_master->setItem(row, "SCHCODE", m_school.code);
        dw_master->setItem(row, "AC_YEAR", m_school.year);
    }
    messageBox(title, "O.K.");
}
