#include "dcf/mediumrows.h"
#include "dcf/sectioncontrols.h"
#include "dcf/w_master.h"
#include "forms/countform.h"
#include "forms/formsettings.h"

// What leads from section 14 to the state's own pages, and through them. Most show one medium at a time.

/// The way forwards: from section 14 to the state's first page, if it has any, and behind the last page out
/// of the form.
static void goOn(w_master& form) {
    if (!form.saveSection()) return;
    const int page = form.opt_no();
    if (page == lastStatePage) return form.close(), void();
    if (page != disabilitySection) return form.showSection(page + 1);
    if (!isAsked("EnrByMediumCaste")) return;
    if (form.school().stateName == "ANDHRA PRADESH") form.showSection(firstStatePage);
    if (form.school().stateName == "TAMIL NADU") form.showSection(subjectGroupsSection);
}

static const std::array mediumButtons{"cb_med1", "cb_med2", "cb_med3", "cb_med4"};

/// Shows a button for each medium of the school. That of the page on the screen is pressed.
static void wf_enable_enrcastemedium(w_master& form) {
    const Value shown = form.arguments().value(2);
    for (size_t slot = 0; slot < mediumButtons.size(); slot++) {
        auto* button = form.control<Button>(mediumButtons[slot]);
        const int medium = form.school().media[slot];
        button->setText(mediumName(medium).replace("&", "&&"));
        button->setChecked(shown == Value(medium));
        button->setVisible(medium != noMedium);
        if (shown == Value(medium)) form.dw_master->setCellText("t_medium", mediumName(medium));
    }
}

bool wf_enable_enrcastemedium_before5thdec05(w_master& form) {
    School school = form.school();
    const auto copy = [&] {
        return readSchool(school) && makePagesByMediumRows(school) &&
               std::ranges::all_of(school.media, [&](int medium) {
                   return medium == noMedium || wf_enrbymed_from_enrbycaste(school, medium);
               });
    };
    if (!form.change(copy)) return false;
    wf_enable_enrcastemedium(form);
    return true;
}

void addMediumControls(w_master& form) {
    for (size_t slot = 0; slot < mediumButtons.size(); slot++) {
        auto* button = form.addControl<Button>(mediumButtons[slot]);
        button->setCheckable(true);
        form.on(button, "clicked", [&form, slot] {
            if (form.saveSection())
                form.showSection(form.opt_no(), {form.school().media[slot]});
            else
                wf_enable_enrcastemedium(form);
        });
    }
    auto* cb_statedw_prev = form.addControl<Button>("cb_statedw_prev", "Previous");
    auto* cb_statedw = form.addControl<Button>("cb_statedw", "M. Enrolment Data");
    form.on(cb_statedw, "clicked", [&form] { goOn(form); });
    form.on(cb_statedw_prev, "clicked", [&form] {
        if (form.saveSection()) form.showSection(disabilitySection);
    });
    form.whenRead([&form, cb_statedw] {
        const bool isMediumPage = form.opt_no() > form.format().last();
        cb_statedw->setText(isMediumPage ? "Save && Go to Next" : "M. Enrolment Data");
        if (!isMediumPage && !isAsked("StateDw")) cb_statedw->hide();
        if (isMediumPage) wf_enable_enrcastemedium(form);
    });
}
