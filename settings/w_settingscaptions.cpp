/*
 * Lets the user pick a section of the entry form and edit its captions in the regional language.
 * sectionChosen() first settles what was typed for the previous section, then adds rows the
 * language lacks, then retrieves the new section. The flag data_modified links the parts: typing
 * sets it, and saving or declining to save clears it. settleCaptions() is the common gate, run
 * when the list loses focus, before a change of section and before the window closes.
 */
#include "current/globals.h"
#include "platform/ui/dataview.h"
#include "platform/ui/dialogs.h"
#include "settings/w_settings.h"
#include "windows/placelists.h"
#include "windows/regionallanguage.h"

#include <QBoxLayout>

// The part of w_settings that names the questions of the entry form in the regional language.

static const QString title = "Relabel variable list";

void w_settings::addCaptions(QBoxLayout* layout) {
    auto* st_1 = add<Label>("st_1", "&DCF Sections");
    ddlb_items = add<DropDownList>("ddlb_items");
    for (const char* section :
         {"1 - School Particulars", "2 - School building, equipment, facilities, furniture and other data",
          "3 - Teachers", "4 - New admissions and transfer cases", "5 - Enrolment",
          "6 - Enrolment in current academic session (By Age Grade)",
          "7 - Enrolment in current academic session (By medium of instruction",
          "8 - Repeaters and re-admission", "9 - Incentives (Last academic year, only for primary classes)",
          "10 - Incentives (Last academic year, only for upper primary classes)",
          "11 - Examination results (Last academic year)", "12 - Children with disabilities"})
        ddlb_items->addItem(section);
    ddlb_items->setActs(DropDownList::WhenTaken);
    dw_varlist = add<DataView>("dw_varlist");
    dw_varlist->setDefinition("dw_regionalsettings");
    dw_varlist->setTransaction(tran_orcl);
    dw_varlist->setMinimumHeight(14 * fontMetrics().lineSpacing());
    dw_varlist->on.dberror = [](const Transaction&, const UpdateFault&) {
        return 1;
    }; // saveCaptions() tells why
    dw_varlist->on.editchanged = [this](int, const QString&, const QString&) { data_modified = true; };
    on(dw_varlist, "losefocus", [this] { settleCaptions(); });
    on(ddlb_items, "selectionchanged", [this] { sectionChosen(); });
    for (QWidget* control : std::initializer_list<QWidget*>{st_1, ddlb_items, dw_varlist}) {
        layout->addWidget(control);
        control->hide();
    }
}

/// English has a caption for everything; the language gets those that it lacks, to be translated.
static bool addMissingCaptions(int language) {
    // The LANGUAGE_ID whose rows serve as the source. The copy covers all sections at once, and
    // "on conflict do nothing" leaves conflicting rows as they are, so it can run at each choice
    // of a section.
    constexpr int english = 19;
    UnitOfWork unit(tran_orcl);
    return tran_orcl.execute(
               "insert into VEMU2K_REGIONALDESC (LANGUAGE_ID, SECTION_ID, ITEM_ID, ITEM_ENGDESC) "
               "select ?1, SECTION_ID, ITEM_ID, ITEM_ENGDESC from VEMU2K_REGIONALDESC "
               "where LANGUAGE_ID = ?2 on conflict do nothing",
               {language, english}) &&
           unit.commit();
}

void w_settings::sectionChosen() {
    const int section = chosenCode(ddlb_items).toInt(), language = regionalLanguage().code();
    if (section == 0) return messageBox("Relabel Variables", "Please select an entity.");
    // Has to come before retrieve(), which loads another section into the same view. If saving
    // fails, the choice in the list is taken back and the typed captions stay.
    if (!settleCaptions()) return ddlb_items->takeBack();
    // Runs before retrieve() so that new rows show up at once. A failure is reported, but the
    // captions that do exist are still loaded.
    if (language > 0 && !addMissingCaptions(language)) messageBox(title, tran_orcl.SQLErrText);
    dw_varlist->retrieve({language, section});
    useRegionalFont(*dw_varlist, "ITEM_REGDESC");
}

bool w_settings::settleCaptions() {
    if (!data_modified) return true;
    if (ask("Warning... data has been changed", "Are you sure to save the modified data?", Buttons::YesNoOnly,
            Answer::No) == Answer::Yes)
        return saveCaptions();
    // After No the flag is cleared, so the same edits are not asked about again, and the caller
    // may go on.
    data_modified = false;
    return true;
}

bool w_settings::saveCaptions() {
    UnitOfWork unit(tran_orcl);
    // The commit is tried only if update() returned 1. If either fails, data_modified stays set
    // and the next settleCaptions() asks again.
    if (dw_varlist->update() == 1 && unit.commit()) {
        data_modified = false;
        return true;
    }
    messageBox(title, "Error in updating variable labels.\r\r" + tran_orcl.SQLErrText);
    return false;
}
