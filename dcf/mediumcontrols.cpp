#include "dcf/formsettings.h"
#include "dcf/sectioncontrols.h"
#include "dcf/w_master.h"
#include "forms/countform.h"

// The state's own pages behind section 14, most of them for one medium at a time.

/// Forwards from section 14, where the state has such pages, and out behind the last one.
static void goOn(w_master& form) {
    if (!form.saveSection()) return;
    const int page = form.opt_no();
    if (page == 99) return form.close(), void();
    if (page != 14) return form.showSection(page + 1);
    if (!isAsked("EnrByMediumCaste")) return;
    if (form.school().stateName == "ANDHRA PRADESH") form.showSection(97);
    if (form.school().stateName == "TAMIL NADU") form.showSection(subjectGroupsSection);
}

/// The buttons of the media that the school has; the one on the screen is pressed.
static void wf_enable_enrcastemedium(w_master& form, const std::array<Button*, 4>& buttons) {
    const Value shown = form.arguments().value(2);
    for (size_t slot = 0; slot < buttons.size(); slot++) {
        const int medium = form.school().media[slot];
        buttons[slot]->setText(mediumName(medium).replace("&", "&&"));
        buttons[slot]->setChecked(shown == Value(medium));
        if (medium == 98) buttons[slot]->hide();
        if (shown == Value(medium)) form.dw_master->setCellText("t_medium", mediumName(medium));
    }
}

void addMediumControls(w_master& form) {
    std::array<Button*, 4> media{};
    for (size_t slot = 0; slot < media.size(); slot++) {
        media[slot] = form.addControl<Button>(("cb_med" + std::to_string(slot + 1)).c_str());
        media[slot]->setCheckable(true);
    }
    for (size_t slot = 0; slot < media.size(); slot++)
        form.on(media[slot], "clicked", [&form, slot, media] {
            if (form.saveSection())
                form.showSection(form.opt_no(), {form.school().media[slot]});
            else
                wf_enable_enrcastemedium(form, media);
        });
    auto* cb_statedw_prev = form.addControl<Button>("cb_statedw_prev", "Previous");
    auto* cb_statedw = form.addControl<Button>("cb_statedw", "M. Enrolment Data");
    form.on(cb_statedw, "clicked", [&form] { goOn(form); });
    form.on(cb_statedw_prev, "clicked", [&form] {
        if (form.saveSection()) form.showSection(14);
    });
    form.whenRead([&form, cb_statedw, media] {
        const bool isMediumPage = form.opt_no() > 24;
        cb_statedw->setText(isMediumPage ? "Save && Go to Next" : "M. Enrolment Data");
        if (!isMediumPage && !isAsked("StateDw")) cb_statedw->hide();
        if (isMediumPage) wf_enable_enrcastemedium(form, media);
    });
}
