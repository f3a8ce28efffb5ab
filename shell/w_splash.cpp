#include "shell/w_splash.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/system/settings.h"
#include "platform/system/text.h"
#include "platform/ui/windows.h"
#include "windows/look.h"

#include <QBoxLayout>

static const WindowEntry<w_splash> w_splash_entry("w_splash");

w_splash::w_splash() {
    m_content->addWidget(
        dress(add<Label>("st_7", "i n   t o u c h   w i t h   r e a l i t y . . ."), {}, accent::red));
    m_content->addStretch();
    m_content->addWidget(dress(add<Label>("st_state", "  "), {.points = 16, .bold = true}));
    m_content->addWidget(
        dress(add<Label>("st_6", "R e l e a s e   2.0 (Build 28.10.2009)"), {}, accent::darkRed));
    m_content->addStretch();
    m_content->addWidget(add<Label>("st_credits", contactText("maker/credits")));

    auto* cb_cont = add<Button>("cb_cont", "Continue");
    auto* cb_exit = add<Button>("cb_exit", "E&xit");
    m_buttons->addWidget(cb_cont);
    m_buttons->addWidget(cb_exit);
    setDefaultButton(cb_cont);
    cb_cont->setFocus();

    on(cb_cont, "clicked", [] { openWindow("w_show"); });
    on(cb_exit, "clicked", [this] { close(); });
}

void w_splash::open() {
    f_center_screen(*this);
    const QString district = trimmed(settings().text(settingsGroup, "DName"));
    const QString state = trimmed(settings().text(settingsGroup, "State"));
    if (district.isEmpty() && state.isEmpty()) return; // no district has been codified yet
    control<Label>("st_state")
        ->setText(district.left(1).toUpper() + district.mid(1).toLower() + ", " + state);
}
