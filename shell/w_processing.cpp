#include "shell/w_processing.h"

#include "app/f_center_screen.h"
#include "platform/system/text.h"
#include "platform/ui/controls.h"
#include "platform/ui/windows.h"

#include <QBoxLayout>

static const WindowEntry<w_processing> w_processing_entry("w_processing");

w_processing::w_processing() : Window(Modeless) {
    setWindowTitle("Process Status...");
    auto* mle_msg = add<TextBox>("mle_msg");
    mle_msg->setTabChangesFocus(true);
    mle_msg->setFixedHeight(3 * fontMetrics().lineSpacing());
    auto* lb_msg = add<ListBox>("lb_msg");
    auto* layout = new QVBoxLayout(body());
    layout->addWidget(mle_msg);
    layout->addWidget(lb_msg);
    setFixedSize(70 * fontMetrics().averageCharWidth(), 22 * fontMetrics().lineSpacing());
}

void w_processing::open() {
    f_center_screen(*this);
    trigger("Ue_PostOpen");
}

void w_processing::ue_postopen() {
    const QString job = trimmed(parameter().text());
    control<TextBox>("mle_msg")->setPlainText(job);
    control<ListBox>("lb_msg")->addItem(job);
}
