#include "dcf/sectioncontrols.h"
#include "dcf/sectionrows.h"
#include "dcf/w_master.h"
#include "platform/system/text.h"

// Section 8 for one social category at a time.

static QString itemOf(const QString& category, const QString& name) {
    return category + " - " + trimmed(name);
}

/// Fills the list of social categories and chooses the one that is on the screen.
static void wf_retrieve_caste(w_master& form, DropDownList& list) {
    const QString shown = form.arguments().value(2).text();
    list.reset();
    list.addItem(itemOf("0", "All Categories"));
    Cursor castes(
        tran_orcl,
        "select ENTITY_ID, ENTITY_DESC from VEMU2K_ENTITYMASTER where TABLE_ID = 18 and ENTITY_ID <> 0");
    QString category, name;
    castes.open();
    while (castes.fetch(category, name)) list.addItem(itemOf(category, name));
    list.selectItem(list.findItem(shown + " - "));
    list.show();
}

/// Goes to another category. What was typed belongs to the one on the screen: when it can't be stored, that
/// category stays.
static void chooseCategory(w_master& form, DropDownList& list) {
    const int category = list.text().section(' ', 0, 0).toInt();
    const RowMaker makeRows{{"VEMU2K_ENRAGEBYCASTE", keySets({"4-22 " + QString::number(category)})}};
    const School& school = form.school();
    if (!form.saveSection() ||
        !(school.closed || form.change([&] { return makeRows(school.code, school.name, school.year); })))
        return list.takeBack();
    form.showSection(agesSection, {category});
    wf_retrieve_caste(form, list);
}

void addCasteControls(w_master& form) {
    auto* cb_enragebycaste = form.addControl<Button>("cb_enragebycaste", "&By Caste (Optional)");
    auto* ddlb_enrcaste = form.addControl<DropDownList>("ddlb_enrcaste");
    ddlb_enrcaste->setSorted(true);
    ddlb_enrcaste->setActs(DropDownList::WhenTaken);
    form.on(cb_enragebycaste, "clicked", [&form, ddlb_enrcaste] {
        wf_retrieve_caste(form, *ddlb_enrcaste);
        ddlb_enrcaste->setFocus();
    });
    form.on(ddlb_enrcaste, "selectionchanged",
            [&form, ddlb_enrcaste] { chooseCategory(form, *ddlb_enrcaste); });
}
