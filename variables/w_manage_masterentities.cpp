/*
 * Lets the user remove a code of the office's own and choose what takes its place in the records.
 * The path goes from listChosen(), which fills the second list, to codeChosen(), which makes the
 * OwnCode and counts its records, and on to wf_proceed(), which asks and removes. m_code and
 * totrec carry the choice between them and have to change together: without a code, or with a
 * count below 0, nothing proceeds.
 */
#include "variables/w_manage_masterentities.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "masteritems/masterlist.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include "schema/steps.h"
#include "windows/look.h"
#include "windows/placelists.h"

#include <QBoxLayout>

static const WindowEntry<w_manage_masterentities> w_manage_masterentities_entry("w_manage_masterentities");
static const QString title = "Manage Master Entities";

w_manage_masterentities::w_manage_masterentities() : Window(Modal) {
    setWindowTitle(title);
    ddlb_item = add<DropDownList>("ddlb_item");
    // Numbered from 1 in the order of ownCodeLists(), giving "1 - School Category". listChosen()
    // and codeChosen() find the list again by this position, so the items must not be sorted or
    // filtered.
    for (const OwnCodeList& list : ownCodeLists())
        ddlb_item->addItem(QString("%1 - %2").arg(ddlb_item->totalItems() + 1).arg(list.name));
    ddlb_value = add<DropDownList>("ddlb_value");
    // Stays closed until a list with codes of the office's own has been chosen.
    ddlb_value->setEnabled(false);
    auto* cb_1 = add<Button>("cb_1", "E&xit");
    cb_proceed = add<Button>("cb_proceed", "&Proceed");
    auto* st_5 = add<Label>("st_5", "Please be sure before updating the data or before deleting the Master "
                                    "Entity as this process (Updation and Deletion) will modify the data for "
                                    "the selected year and then you will not be able to revert the changes "
                                    "back.");
    st_5->setWordWrap(true);
    st_5->setFrameStyle(QFrame::Box);
    st_5->setMargin(6);
    st_5->setColours(Qt::black, Qt::white);
    auto* st_6a = add<Label>("st_6a", "Build 28.09.2009");
    st_6a->setColours(accent::yellow, accent::darkRed);
    st_6a->setMargin(3);

    auto* lists = new QGridLayout;
    lists->addWidget(add<Label>("st_2", "Master Item"), 0, 0, Qt::AlignHCenter);
    lists->addWidget(add<Label>("st_3", "User / State / District Defined Existing Value "), 0, 1,
                     Qt::AlignHCenter);
    lists->addWidget(ddlb_item, 1, 0);
    lists->addWidget(ddlb_value, 1, 1);
    auto* foot = new QHBoxLayout;
    foot->addWidget(cb_1);
    foot->addStretch();
    foot->addWidget(st_6a);
    foot->addStretch();
    foot->addWidget(cb_proceed);
    auto* layout = new QVBoxLayout(body());
    layout->addLayout(lists);
    layout->addWidget(methodBox());
    layout->addWidget(replacementBox());
    layout->addWidget(st_5);
    layout->addLayout(foot);

    on(ddlb_item, "selectionchanged", [this] { listChosen(); });
    on(ddlb_value, "selectionchanged", [this] { codeChosen(); });
    on(cb_proceed, "clicked", [this] { wf_proceed(); });
    on(cb_1, "clicked", [this] { close(); });
}

/// This box only tells what will happen: a code that is in use is replaced before it goes.
QWidget* w_manage_masterentities::methodBox() {
    auto* gb_1 = add<GroupBox>("gb_1", "Method to use with data...");
    auto* rb_del = add<RadioButton>("rb_del", "&Delete the record having selected entity ");
    rb_del->setEnabled(false);
    auto* st_4 = add<Label>("st_4", "(not recomended)");
    st_4->setColours(Qt::red);
    auto* rb_upd =
        add<RadioButton>("rb_upd", "&Update selected entity / data in Master tables with 'No Response'");
    rb_upd->setChecked(true);
    sle_totrec = add<LineEdit>("sle_totrec");
    sle_totrec->setReadOnly(true);
    // The count is there to be read, so the focus passes it by; showCount() fills it.
    sle_totrec->setFocusPolicy(Qt::NoFocus);

    auto* layout = new QGridLayout(gb_1);
    layout->addWidget(rb_del, 0, 0);
    layout->addWidget(st_4, 0, 1);
    layout->addWidget(add<Label>("st_1", "Total records with selected value "), 0, 2);
    layout->addWidget(rb_upd, 1, 0, 1, 2);
    layout->addWidget(sle_totrec, 1, 2);
    return gb_1;
}

QWidget* w_manage_masterentities::replacementBox() {
    auto* gb_2 = add<GroupBox>("gb_2");
    rb_upd9 = add<RadioButton>("rb_upd9", "&No Response ( Value 9 )");
    rb_upd9->setChecked(true);
    rb_updvalue = add<RadioButton>("rb_updvalue", "User &Defined Value");
    sle_updvalue = add<LineEdit>("sle_updvalue");
    sle_updvalue->selectAllOnFocus(); // a typed value replaces the 9
    sle_updvalue->setEnabled(false);
    // The 9 is for show. With this button wf_proceed() passes an empty replacement, and OwnCode
    // picks the code column by column, which for a medium isn't 9.
    on(rb_upd9, "clicked", [this] {
        sle_updvalue->setEnabled(false);
        sle_updvalue->setText("9");
    });
    on(rb_updvalue, "clicked", [this] {
        sle_updvalue->setEnabled(true);
        sle_updvalue->setFocus();
    });
    auto* layout = new QHBoxLayout(gb_2);
    for (QWidget* control : std::initializer_list<QWidget*>{rb_upd9, rb_updvalue, sle_updvalue})
        layout->addWidget(control);
    return gb_2;
}

void w_manage_masterentities::open() {
    f_center_screen(*this);
    post("Ue_PostOpen");
}

void w_manage_masterentities::listChosen() {
    const int chosen = ddlb_item->selectedIndex();
    // Positions count from 1, so less means that nothing is chosen; the list's index below is one
    // lower.
    if (chosen < 1) {
        messageBox(title, "Select Master Entity to Manage.");
        return ddlb_item->setFocus();
    }
    const OwnCodeList& choice = ownCodeLists()[chosen - 1];
    const MasterList& list = findMasterList(choice.list);
    // The code chosen before belongs to the previous list. If it stayed, Proceed could remove a
    // code that is no longer on display.
    m_code.reset();
    showCount(0);
    // Gives items such as "7 - Name", which codeChosen() takes apart again. steps() spells out the
    // fixed codes, so "1-6 9 99" excludes 1, 2, 3, 4, 5, 6, 9 and 99.
    fillList(ddlb_value, "select " + list.code + " || ' - ' || " + list.name + " from " + list.table +
                             " where " + list.code + " not in (" + steps(choice.fixed).join(", ") +
                             ") order by " + list.code);
    const bool hasOwn = ddlb_value->totalItems() > 0;
    ddlb_value->setEnabled(hasOwn);
    cb_proceed->setEnabled(hasOwn);
    if (!hasOwn)
        messageBox("Populate Master Values", "No user definied values for the selected Master Item.");
    else
        ddlb_value->setFocus();
}

void w_manage_masterentities::codeChosen() {
    if (ddlb_value->text().isEmpty()) {
        messageBox(title, "Select an Value.");
        return ddlb_value->setFocus();
    }
    // Built in place, because an OwnCode has constant members and can't be assigned. The name is
    // everything after the first " - ", so "12 - A - B" yields "A - B"; remove() compares it with
    // the name then in the table.
    m_code.emplace(ownCodeLists()[ddlb_item->selectedIndex() - 1], chosenCode(ddlb_value).toInt(),
                   ddlb_value->text().section(" - ", 1));
    showCount(m_code->count());
    if (totrec < 0) messageBox(title, tran_orcl.SQLErrText);
}

// Also keeps the count for wf_proceed(). Records in use show white on red, 0 shows black on white,
// and -1, for a failed count, leaves the field blank.
void w_manage_masterentities::showCount(int count) {
    totrec = count;
    sle_totrec->setText(count < 0 ? QString() : QString::number(count));
    QPalette colours = sle_totrec->palette();
    colours.setColor(QPalette::Base, count > 0 ? Qt::red : Qt::white);
    colours.setColor(QPalette::Text, count > 0 ? Qt::white : Qt::black);
    sle_totrec->setPalette(colours);
}

void w_manage_masterentities::wf_proceed() {
    // Returns nothing, so that a check can show its message, set the focus and leave in a single
    // statement.
    const auto refuse = [](QWidget* control, const QString& why = "Select an Value.") {
        messageBox(title, why);
        control->setFocus();
    };
    if (!m_code || totrec < 0) return refuse(ddlb_value);
    QString replacement, question, done = "Delete";
    // Without records there is nothing to replace, so the choice in the lower box is ignored and
    // the question speaks of deletion alone.
    if (totrec > 0) {
        if (rb_updvalue->isChecked()) {
            replacement = trimmed(sle_updvalue->text());
            if (replacement.isEmpty()) return refuse(sle_updvalue);
            // Checked before the question so that the user can correct the value; remove() checks
            // again, as the list may change while the question is open.
            if (!m_code->canBecome(replacement))
                return refuse(sle_updvalue,
                              "The list has no other value with the code " + quoted(replacement) + '.');
        }
        question = "Are you sure to update Master Data (Total Records : " + QString::number(totrec) +
                   ") with " + quoted(replacement.isEmpty() ? m_code->noResponse() : replacement) +
                   m_code->keptByOtherYears();
        done = "Update and Delete";
    } else {
        question = "Are you sure to delete Master Entity ( " + trimmed(ddlb_value->text()) + ')';
    }
    if (!agrees(title, question)) return;
    // totrec is the number the user has just agreed to. After a failure it stays as it was, so if
    // the records have changed, another try is refused until the code is chosen anew and counted
    // afresh.
    if (!m_code->remove(totrec, replacement))
        return messageBox(title, done + " not done.\r\r" + tran_orcl.SQLErrText);

    messageBox(title, done + " Done.");
    // The item is taken out without reading the list again. Clearing the code then makes a second
    // click on Proceed ask for a new choice.
    ddlb_value->deleteItem(ddlb_value->selectedIndex());
    m_code.reset();
    showCount(0);
}
