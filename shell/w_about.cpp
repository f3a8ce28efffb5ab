/*
 * Builds an information window with six facts about the machine and fills them on opening, when
 * screen and environment are read. The constructor names the value fields and open() fills them by
 * the same names, so the two lists must change together. An extra button leads on to the memory
 * window.
 */
#include "shell/w_about.h"

#include "app/f_center_screen.h"
#include "platform/system/environment.h"
#include "platform/ui/controls.h"
#include "platform/ui/windows.h"
#include "windows/look.h"

#include <QBoxLayout>
#include <QScreen>

static const WindowEntry<w_about> w_about_entry("w_about");

w_about::w_about()
    : InformationWindow("Configuration",
                        {{"st_1", "CPU Type                     :", "st_cpu_type"},
                         {"st_mode", "Windows Mode             :", "st_ostype"},
                         {"st_conv_memory", "Qt Version                   :", "st_rtver"},
                         {"st_3", "Number of Colors           :", "st_colors"},
                         {"st_2", "Screen height                :", "st_height"},
                         {"st_4", "Screen Width                :", "st_width"}},
                        Qt::AlignLeft) {
    setWindowTitle("About");
    auto* gb_1 = control<GroupBox>("gb_1");
    for (Label* label : gb_1->findChildren<Label*>())
        label->setColours(palette().color(QPalette::WindowText));
    setColours(gb_1, accent::blue);
    auto* cb_1 = add<Button>("cb_1", "&Memory");
    m_buttons->insertWidget(1, cb_1);
    // Tab order follows creation, not layout, so the button added late is put after cb_2 by hand.
    setTabOrder(control("cb_2"), cb_1);
    on(cb_1, "clicked", [] { openWindow("w_freemem"); });
}

void w_about::open() {
    f_center_screen(*this);
    const Environment facts = environment();
    fill("st_cpu_type", facts.processor);
    fill("st_ostype", facts.system + " " + facts.systemRevision);
    fill("st_rtver", QString("Desktop ") + qVersion());
    // Depths above 24 count as 24, since the rest of a 32-bit pixel carries no colour: 16 gives
    // 65536, while 24 and 32 both give 16777216.
    fill("st_colors", QString::number(1LL << qMin(screen()->depth(), 24)));
    fill("st_height", QString::number(screen()->size().height()));
    fill("st_width", QString::number(screen()->size().width()));
}
