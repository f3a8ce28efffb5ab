#include "shell/w_toolbars.h"

#include "app/f_center_screen.h"
#include "platform/ui/controls.h"
#include "platform/ui/windows.h"
#include "shell/toolbarswitches.h"

#include <QGridLayout>
#include <QToolBar>

static const WindowEntry<w_toolbars> w_toolbars_entry("w_toolbars");

namespace {

struct Place {
    const char *name, *text;
    Qt::ToolBarArea area; ///< none: it floats
};
constexpr Place places[] = {{"rb_left", "&Left", Qt::LeftToolBarArea},
                            {"rb_top", "&Top", Qt::TopToolBarArea},
                            {"rb_right", "&Right", Qt::RightToolBarArea},
                            {"rb_bottom", "&Bottom", Qt::BottomToolBarArea},
                            {"rb_floating", "&Floating", Qt::NoToolBarArea}};

} // namespace

w_toolbars::w_toolbars() : Window(Modal) {
    setWindowTitle("Toolbars");
    auto* gb_1 = add<GroupBox>("gb_1", "Move");
    auto* column = new QVBoxLayout(gb_1);
    for (const Place& choice : places) {
        auto* button = add<RadioButton>(choice.name, choice.text);
        column->addWidget(button);
        on(button, "clicked", [this, area = choice.area] { place(area); });
    }
    auto* cb_visible = add<Button>("cb_visible", "&Hide");
    auto* cb_2 = add<Button>("cb_2", "&Done");
    auto* cbx_showtext = add<CheckBox>("cbx_showtext", "Show Te&xt");
    auto* cbx_showtips = add<CheckBox>("cbx_showtips", "Show Ti&ps");
    setDefaultButton(cb_visible);
    on(cb_visible, "clicked", [this] { toggle(); });
    on(cb_2, "clicked", [this] { close(); });
    on(cbx_showtext, "clicked", [=] { ToolbarSwitches::instance().setTexts(cbx_showtext->isChecked()); });
    on(cbx_showtips, "clicked", [=] { ToolbarSwitches::instance().setTips(cbx_showtips->isChecked()); });

    auto* grid = new QGridLayout(body());
    grid->setSizeConstraint(QLayout::SetFixedSize);
    grid->setSpacing(12);
    grid->addWidget(gb_1, 0, 0, 3, 1);
    grid->addWidget(cb_visible, 0, 1);
    grid->addWidget(cb_2, 1, 1);
    grid->addWidget(cbx_showtext, 3, 0);
    grid->addWidget(cbx_showtips, 3, 1);
}

void w_toolbars::open() {
    f_center_screen(*this);
    m_frame = findWindow("w_main");
    if (m_frame) m_toolbar = m_frame->findChild<QToolBar*>();
    if (!m_toolbar) {
        close();
        return;
    }
    const auto area = m_toolbar->isFloating() ? Qt::NoToolBarArea : m_frame->toolBarArea(m_toolbar);
    for (const Place& choice : places)
        if (choice.area == area) control<RadioButton>(choice.name)->setChecked(true);
    control<Button>("cb_visible")->setText(m_toolbar->isHidden() ? "&Show" : "&Hide");
    control<CheckBox>("cbx_showtext")->setChecked(ToolbarSwitches::instance().texts());
    control<CheckBox>("cbx_showtips")->setChecked(ToolbarSwitches::instance().tips());
}

void w_toolbars::place(Qt::ToolBarArea area) {
    const bool hidden = m_toolbar->isHidden();
    if (area != Qt::NoToolBarArea) {
        m_frame->addToolBar(area, m_toolbar);
    } else if (!m_toolbar->isFloating()) {
        const QPoint corner = m_toolbar->mapToGlobal(QPoint(20, 20));
        m_toolbar->setWindowFlags(Qt::Tool | Qt::CustomizeWindowHint | Qt::WindowTitleHint);
        m_toolbar->setOrientation(Qt::Horizontal);
        m_toolbar->move(corner);
        m_toolbar->adjustSize();
    }
    m_toolbar->setVisible(!hidden);
}

void w_toolbars::toggle() {
    auto* cb_visible = control<Button>("cb_visible");
    const bool hide = cb_visible->text() == "&Hide";
    m_toolbar->setVisible(!hide);
    cb_visible->setText(hide ? "&Show" : "&Hide");
}
