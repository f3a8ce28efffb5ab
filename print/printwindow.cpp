/*
 * Builds what the print windows share: the lists of choices, the two school lists and the preview.
 * The constructor fills the fixed lists and attaches the handlers. open() then posts Ue_PostOpen,
 * where w_printall_report calls fillChoices() and sets its defaults through choose(). A derived
 * constructor has to add a print button before it calls laySchools() and before the window opens,
 * since laySchools() and open() both use the list of these buttons.
 */
#include "print/printwindow.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/ui/dialogs.h"
#include "windows/look.h"
#include "windows/placelists.h"

#include <QBoxLayout>

PrintWindow::PrintWindow(const Texts& texts) : Window(Modal) {
    setWindowTitle("Print Data Capture Format (DCF)");
    // The handlers read their value from the leading number, so each text must begin with it: "2 -
    // Cluster" gives level 2.
    for (const char* level : {"1 - Block", "2 - Cluster", "3 - Village"}) ddlb_level->addItem(level);
    for (const QString& range : texts.classes) ddlb_classes->addItem(range);
    for (const char* language : {"04 - Hindi", "19 - English"}) ddlb_lang->addItem(language);
    st_5->setText(texts.selected);
    st_6aa->setText(texts.build);
    cbx_preview->setText(texts.preview);
    // The place queries have no order of their own. The list stays disabled until listPlaces() has
    // run for a level.
    ddlb_blk->setSorted(true);
    ddlb_blk->setEnabled(false);
    cbx_preview->setChecked(true);
    colourByTick(cbx_preview);
    colourByTick(cbx_printyn);
    dress(st_6aa, {}, accent::yellow, accent::darkRed);

    dw_1->setTransaction(tran_orcl);
    dw_1->on.dberror = [](const Transaction&, const UpdateFault&) { return 1; }; // runPages() tells the user
    dw_1->setTitle("");
    dw_1->setMinimumHeight(12 * fontMetrics().lineSpacing());

    // Enter presses a hidden button that does nothing: so nothing is printed by accident.
    auto* cb_print = add<Button>("cb_print", "Print");
    auto* cb_printselected = add<Button>("cb_printselected", "Print");
    for (Button* unused : {cb_print, cb_printselected}) {
        unused->setEnabled(false);
        unused->hide();
    }
    setDefaultButton(cb_print);
    attachChoices();
    attachReadyList();
}

void PrintWindow::open() {
    setTabOrder(m_printButtons.back(), dw_1); // keys scroll the preview
    f_center_screen(*this);
    if (parameter().text() == "P") setWindowTitle("Print Data Capture Formats...");
    if (parameter().text() == "S") setWindowTitle("Save Data Capture Formats...");
    post("Ue_PostOpen");
}

void PrintWindow::fillChoices() {
    // The newest year comes first, so item 1 is the latest one.
    fillList(ddlb_year, "select distinct AC_YEAR from VEMU2K_MASTER order by AC_YEAR desc");
    // "All" comes first: it has the lowest id.
    fillList(ddlb_mgt, "select SCHMGT_ID || ' - ' || SCHMGT_DESC from VEMU2K_SCHMGT order by SCHMGT_ID");
    fillList(ddlb_cat, "select SCHCAT_ID || ' - ' || SCHCAT_DESC from VEMU2K_SCHCAT order by SCHCAT_ID");
}

void PrintWindow::choose(DropDownList* list, int item) {
    // The chosen values are stored by the selectionchanged handlers, which read the list's text,
    // so the event has to follow the selection.
    list->selectItem(item);
    trigger(list, "selectionchanged");
}

void PrintWindow::colourByTick(CheckBox* box) {
    on(box, "clicked", [box] { setColours(box, box->isChecked() ? QColor(Qt::black) : QColor(255, 0, 0)); });
}

Button* PrintWindow::addPrintButton(const char* name, const QString& text, std::function<void()> script) {
    auto* button = add<Button>(name, text);
    // readyListChanged() enables it with the other print buttons once a school is ready, and
    // disables it when the list is empty again.
    button->setEnabled(false);
    on(button, "clicked", std::move(script));
    m_printButtons.push_back(button);
    return button;
}

void PrintWindow::addChoice(QBoxLayout* line, const char* label, const QString& text, DropDownList* list,
                            int stretch) {
    list->setActs(DropDownList::WhenTaken);
    auto* column = new QVBoxLayout;
    column->addWidget(add<Label>(label, text));
    column->addWidget(list);
    line->addLayout(column, stretch);
}

QLayout* PrintWindow::laySchools() {
    auto* buttons = new QVBoxLayout;
    for (QWidget* each : std::initializer_list<QWidget*>{cb_move, cb_moveall, cb_remove, cb_removeall})
        buttons->addWidget(each);
    buttons->addStretch();
    for (QWidget* each : std::initializer_list<QWidget*>{cb_filter, sle_schcd, cb_setup, cb_close})
        buttons->addWidget(each);
    sle_schcd->selectAllOnFocus(); // the next search replaces the last one
    // One and a half times the setup button, so 150 for a button 100 wide, keeps the column
    // between the lists narrow.
    sle_schcd->setMaximumWidth(cb_setup->sizeHint().width() * 3 / 2);

    auto* count = new QHBoxLayout;
    count->addWidget(st_5);
    count->addWidget(st_totsch, 1);
    // Only the first print button is placed here; a window with more has to lay out the others
    // itself.
    count->addWidget(m_printButtons.front());
    auto* grid = new QGridLayout;
    grid->addWidget(lb_schlist, 0, 0);
    grid->addLayout(buttons, 0, 1);
    grid->addWidget(lb_schlistready, 0, 2);
    grid->addWidget(st_7, 1, 0);
    grid->addLayout(count, 1, 2);
    // Both lists share the spare width equally; the buttons between them get none.
    grid->setColumnStretch(0, 1);
    grid->setColumnStretch(2, 1);
    return grid;
}
