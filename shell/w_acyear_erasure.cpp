/*
 * Lets the user erase a year's data for one block or for all of them, and logs the result.
 * openErasure loads the blocks and shows the panel, blockChosen turns the choice into iblkcd and
 * counts what it covers, and ue_erasedata checks the input, asks, closes lists and forms and calls
 * eraseData. showFigures filters by the same iblkcd, so a block chosen here also narrows the
 * figures when they are next read.
 */
#include "current/globals.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "schema/erasedata.h"
#include "shell/w_acyear_withreports.h"
#include "windows/closelists.h"
#include "windows/look.h"
#include "windows/placelists.h"

#include <QGridLayout>
#include <QScreen>

// The panel of w_acyear_withreports that erases a year's data of a block or of the district.

static const QString allBlocks = "00 - All Blocks";

QWidget* w_acyear_withreports::layErasure() {
    auto* panel = new QWidget(body());
    ddlb_dist = add<DropDownList>("ddlb_dist");
    ddlb_dist->setSorted(true);
    ddlb_remark = add<DropDownList>("ddlb_remark");
    for (const char* reason : {"Wrong initialization - The Villages / Schools etc. are wrongly initialized.",
                               "No more exist - The selected block does not exists or is merged.",
                               "Wrong data entered - The data is wrongly entered."})
        ddlb_remark->addItem(reason);
    cbx_init = add<CheckBox>("cbx_init", "&Erase Initialization Data also");
    setColours(cbx_init, accent::red);
    lb_msg = add<ListBox>("lb_msg");
    auto* cb_cancel = add<Button>("cb_cancel", "&Cancel");
    auto* cb_delete = add<Button>("cb_delete", "&Delete");
    st_mess = add<Label>("st_mess");
    st_mess->setSunken();
    on(ddlb_dist, "selectionchanged", [this] { blockChosen(); });
    on(cb_cancel, "clicked", [this] { close(); });
    on(cb_delete, "clicked", [this] { ue_erasedata(); });

    auto* layout = new QGridLayout(panel);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->addWidget(add<Label>("st_7", "Select &Block"), 0, 0);
    layout->addWidget(ddlb_dist, 0, 1);
    layout->addWidget(cbx_init, 0, 2, 1, 2);
    layout->addWidget(add<Label>("st_9", "Select &reason"), 1, 0);
    layout->addWidget(ddlb_remark, 1, 1, 1, 3);
    layout->addWidget(add<Label>("st_1a", "Errors (if any) in deleting data "), 2, 0, 1, 4);
    layout->addWidget(lb_msg, 3, 0, 1, 4);
    layout->addWidget(st_mess, 4, 0, 1, 2);
    layout->addWidget(cb_cancel, 4, 2);
    layout->addWidget(cb_delete, 4, 3);
    layout->setColumnStretch(1, 1);
    return panel;
}

void w_acyear_withreports::openErasure() {
    control<Button>("cb_del")->setText("<< Delete data for " + lb_year->selectedItem());
    st_mess->setText("Retreving Block Info...");
    // Entries consist of code, " - " and name, such as "07 - North"; ue_erasedata later splits
    // them at that separator.
    fillList(ddlb_dist, "select BLKCD || ' - ' || BLKNAME from VEMU2K_BLOCK");
    st_mess->setText(QString::number(ddlb_dist->totalItems()) + " Block(s) fetched successfully");
    // Added after the count, so that the message above gives the number of real blocks.
    ddlb_dist->addItem(allBlocks);
    m_erasure->show();
    centralWidget()->updateGeometry();
    resize(sizeHint().boundedTo(screen()->availableSize() * 0.9)); // small screens show its buttons, too
    centre();
    ddlb_dist->setFocus();
}

/// Shows how much there is to erase, closed schools included.
void w_acyear_withreports::blockChosen() {
    st_mess->setText("Retreving Blocks...");
    const bool isBlock = ddlb_dist->text() != allBlocks;
    iblkcd = isBlock ? chosenCode(ddlb_dist) : QString();
    // Initialization data can be erased only block by block. Choosing all blocks unticks the box
    // as well as disabling it, since ue_erasedata looks at the tick alone.
    cbx_init->setEnabled(isBlock);
    if (!isBlock) cbx_init->setChecked(false);

    // A null second value switches the block test off; otherwise the first two characters of
    // SCHCODE decide, so block 07 covers the schools whose codes begin with 07.
    const QString ofYear = " where AC_YEAR = ?1 and (?2 is null or substr(SCHCODE, 1, 2) = ?2)";
    const Values values{lb_year->selectedItem(), iblkcd};
    const auto show = [this](const char* field, int number) {
        control<Label>(field)->setText(QString::number(number));
    };
    int villages = 0, schools = 0, teachers = 0;
    showRetrieving("total");
    // If the query fails, both labels keep their former numbers.
    if (tran_orcl.selectInto("select count(distinct VILCODE), count(*) from VEMU2K_MASTER" + ofYear, values,
                             villages, schools)) {
        show("st_vil", villages);
        show("st_sch", schools);
    }
    showRetrieving("teachers");
    if (tran_orcl.selectInto("select count(*) from VEMU2K_TEACHER" + ofYear, values, teachers))
        show("st_tch", teachers);
    st_mess->setText("Select reason for deleting district");
    ddlb_remark->selectItem(1);
    ddlb_remark->setFocus();
}

void w_acyear_withreports::ue_erasedata() {
    const QString year = lb_year->selectedItem(), chosen = trimmed(ddlb_dist->text());
    if (chosen.isEmpty()) {
        messageBox(gmodname + "Select Block", "Block not specified !");
        return ddlb_dist->setFocus();
    }
    if (year.isEmpty()) {
        messageBox(gmodname + "Select year", "Academic year not specified !");
        return lb_year->setFocus();
    }
    // The order matters: nothing is closed until the user agrees, and if closeListsAndForms
    // returns false, the attempt ends before eraseData is called.
    if (!agrees("Erase Data", "Are you sure to delete data for Academic Year " + year + " for " + chosen) ||
        !closeListsAndForms(*this))
        return;
    busy();
    const auto addLine = [this](const QString& line) { lb_msg->addLine(line); };
    // What to erase is decided by iblkcd, empty for all blocks; the text of the list only supplies
    // the name and the messages. section takes everything after the first separator, so "07 -
    // North - East" gives "North - East".
    const bool erased =
        eraseData({.block = iblkcd,
                   .year = year,
                   .places = cbx_init->isChecked(),
                   .blockName = iblkcd.isEmpty() ? QString() : chosen.section(" - ", 1)},
                  {.line = addLine, .status = [this](const QString& text) { st_mess->setText(text); }});
    if (erased) {
        addLine("Data Successfully Deleted for Block '" + chosen + "' for year '" + year + "'");
        addLine("-----------------------");
        showFigures();
    } else {
        addLine("Data not deleted for Block : " + chosen + " for year '" + year +
                "'  Reason : " + tran_orcl.SQLErrText);
    }
    // Set only now because showFigures blanks st_mess when it ends.
    st_mess->setText(erased ? "Deletion of data Complete." : "Nothing was deleted.");
    tellErased(erased);
}
