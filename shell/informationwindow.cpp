/*
 * Lays out a window with two buttons, a contact notice and a grid of facts. The constructor
 * creates an empty value label for each fact, and a derived class later puts in the texts by name
 * through fill().
 */
#include "shell/informationwindow.h"

#include "platform/ui/windows.h"
#include "shell/spreadlabel.h"
#include "windows/look.h"

#include <QBoxLayout>
#include <QGridLayout>

InformationWindow::InformationWindow(const QString& factsTitle, const std::vector<Fact>& facts,
                                     Qt::Alignment side)
    : Window(ModalNoClose), m_buttons(new QHBoxLayout) {
    auto* cb_2 = add<Button>("cb_2", "&Development Team");
    auto* cb_ok = add<Button>("cb_ok", "OK");
    m_buttons->addWidget(cb_2);
    m_buttons->addWidget(cb_ok);
    setDefaultButton(cb_ok);
    on(cb_2, "clicked", [] { openWindow("w_devteam"); });
    on(cb_ok, "clicked", [this] { close(); });

    auto* mle_about = add<TextBox>("mle_about");
    asNotice(mle_about, contactText("maker/contact"), 6);
    auto* box = add<GroupBox>("gb_1", factsTitle);
    auto* grid = new QGridLayout(box);
    grid->setColumnStretch(1, 1);
    for (const Fact& fact : facts) {
        auto* caption = add<SpreadLabel>(fact.captionName, fact.caption);
        caption->setAlignment(side | Qt::AlignVCenter);
        auto* value = add<Label>(fact.valueName);
        value->setAlignment(side | Qt::AlignVCenter);
        value->setSunken();
        // Read once, because adding the caption makes the grid grow and the value must land in the
        // same row. An empty grid already counts one row, so the first fact goes to row 1, the
        // second to row 2.
        const int row = grid->rowCount();
        grid->addWidget(caption, row, 0);
        grid->addWidget(value, row, 1);
    }

    auto* layout = new QVBoxLayout(body());
    // Keeps the body at the size its contents ask for, also after fill() has changed a text.
    layout->setSizeConstraint(QLayout::SetFixedSize);
    layout->addLayout(m_buttons);
    layout->addWidget(add<Label>("st_5", "For information contact:  "));
    layout->addWidget(mle_about);
    layout->addWidget(box);
}

// valueName must be the valueName of one of the facts given to the constructor.
void InformationWindow::fill(const char* valueName, const QString& value) {
    control<Label>(valueName)->setText(value);
}
