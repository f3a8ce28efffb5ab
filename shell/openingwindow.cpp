/*
 * Builds the common frame of the opening windows: a banner across the top, picture and maker's
 * lines on the left, and empty layouts that derived classes fill through m_content and m_buttons.
 */
#include "shell/openingwindow.h"

#include "shell/spreadlabel.h"
#include "windows/look.h"

#include <QBoxLayout>

OpeningWindow::OpeningWindow() : Window(Banner), m_content(new QVBoxLayout), m_buttons(new QHBoxLayout) {
    whiten(*this);
    // The 71 blanks make SpreadLabel push the two texts apart; the shorter gaps inside them stay
    // below its limit of five.
    auto* banner = asBanner(add<SpreadLabel>("st_2", "V E M U 2 0 0 9" + QString(71, ' ') +
                                                         "V E M U  a t   D i s t r i c t    l e v e l"));
    auto* picture = add<Picture>("p_main");
    picture->setPicture("maker.svg", {150, 150});
    auto* maker = add<Label>("st_maker", contactText("maker/lines"));

    auto* left = new QVBoxLayout;
    left->addWidget(picture, 0, Qt::AlignHCenter);
    left->addWidget(maker, 0, Qt::AlignHCenter);
    left->addStretch();
    auto* middle = new QHBoxLayout;
    middle->setSpacing(24);
    middle->addLayout(left);
    middle->addLayout(m_content, 1);
    m_buttons->addStretch();

    auto* frame = add<GroupBox>("gb_2");
    auto* inside = new QVBoxLayout(frame);
    inside->setSpacing(14);
    inside->addWidget(banner);
    inside->addLayout(middle, 1);
    inside->addLayout(m_buttons);
    (new QVBoxLayout(body()))->addWidget(frame);

    // The size depends only on the banner and the font, not on what m_content holds.
    setFixedSize(banner->sizeHint().width() + 60, 32 * fontMetrics().lineSpacing());
}
