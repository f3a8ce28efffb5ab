/*
 * Builds a modal window that credits the team and lists where the program is found. Names and
 * addresses come from contactText under keys such as "team/first", so their wording is not in this
 * code. A grid of four columns holds everything: the portrait on the left, three text boxes on the
 * right, and captions with their addresses in the rows below.
 */
#include "shell/w_devteam.h"

#include "app/f_center_screen.h"
#include "platform/ui/windows.h"
#include "windows/look.h"

#include <QGridLayout>

static const WindowEntry<w_devteam> w_devteam_entry("w_devteam");

w_devteam::w_devteam() : Window(Modal) {
    setWindowTitle("VEMU2001 (Rel 2.0)");
    whiten(*this);
    // Both helpers return the dressed label, so it can be created right where it is placed.
    // caption shows the text it is given, while address looks its text up by key.
    const auto caption = [this](const char* name, const QString& text, const QColor& colour) {
        return dress(add<Label>(name, text), {.bold = true}, colour);
    };
    const auto address = [this](const char* name, const QString& key) {
        return dress(add<Label>(name, contactText(key)), {}, accent::darkRed);
    };
    auto* st_1 = dress(add<Label>("st_1", "Technical support and Development Team"),
                       {.points = 18, .serif = true}, accent::darkRed);
    auto* p_portrait = add<Picture>("p_portrait");
    p_portrait->setPicture("portrait.svg", {170, 210});
    p_portrait->setFrameStyle(QFrame::Panel | QFrame::Sunken);

    auto* right = new QVBoxLayout;
    right->setSpacing(12);
    right->addWidget(person("mle_3", "team/first"));
    right->addWidget(person("mle_2", "team/second"));
    right->addWidget(person("mle_4", "team/third"));
    auto* cb_proceed = add<Button>("cb_proceed", "Done");
    setDefaultButton(cb_proceed);
    on(cb_proceed, "clicked", [this] { close(); });

    auto* left = new QVBoxLayout;
    left->setSpacing(10);
    left->addWidget(caption("st_3", "Concept and vision:", accent::darkRed), 0, Qt::AlignHCenter);
    left->addWidget(p_portrait, 0, Qt::AlignHCenter);
    left->addWidget(caption("st_portrait", contactText("team/portrait"), accent::darkRed), 0,
                    Qt::AlignHCenter);
    left->addStretch();
    left->addWidget(cb_proceed, 0, Qt::AlignHCenter);

    auto* grid = new QGridLayout(body());
    // Holds the body at the size its contents ask for, so that it cannot be stretched or squeezed.
    grid->setSizeConstraint(QLayout::SetFixedSize);
    grid->setContentsMargins(18, 12, 18, 18);
    grid->setHorizontalSpacing(16);
    grid->setVerticalSpacing(14);
    // Spans all four columns; below it, the left and right halves take two each.
    grid->addWidget(st_1, 0, 0, 1, 4, Qt::AlignHCenter);
    grid->addLayout(left, 1, 0, 1, 2);
    grid->addLayout(right, 1, 2, 1, 2);
    grid->addWidget(caption("st_6", "Website", accent::blue), 2, 2);
    grid->addWidget(address("st_2", "web/maker"), 2, 3);
    grid->addWidget(caption("st_8", "Software & updates :", accent::blue), 3, 0);
    grid->addWidget(address("st_5", "web/updates"), 3, 1);
    grid->addWidget(caption("st_7", "Group", accent::blue), 3, 2);
    grid->addWidget(address("st_4", "web/group"), 3, 3);
}

/// A box whose text is red while it has the focus.
QWidget* w_devteam::person(const char* name, const QString& key) {
    auto* box = add<TextBox>(name);
    asNotice(box, contactText(key), 6);
    box->setMinimumWidth(46 * fontMetrics().averageCharWidth());
    // palette() gives read-only access, so a copy is changed and set back. The pointer is captured
    // by value because the focus scripts run after this method has returned, when a reference to
    // the local variable would dangle.
    const auto colour = [box](const QColor& text) {
        QPalette palette = box->palette();
        palette.setColor(QPalette::Text, text);
        box->setPalette(palette);
    };
    on(box, "getfocus", [colour] { colour(Qt::red); });
    on(box, "losefocus", [colour] { colour(Qt::black); });
    return box;
}

void w_devteam::open() { f_center_screen(*this); }
