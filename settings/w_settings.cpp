/*
 * Builds a window of check boxes and colour fields, fills it from the settings group and writes it
 * back on closing. addSwitch() ties a box to a setting name and records both in m_switches; that
 * list then drives loading in open(), enabling by group and storing in closequery(). Boxes in the
 * list store "0" for ticked and "1" for unticked, whereas the colour box stores "1" for on. The
 * constructor only creates the controls, and open() gives them their stored values. The save
 * button merely closes the window, because the writing is done in closequery().
 */
#include "settings/w_settings.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/system/settings.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"

#include <QBoxLayout>

namespace {

const WindowEntry<w_settings> w_settings_entry("w_settings");

const QColor plain(193, 193, 193);

QString stored(const QString& name) { return settings().text(settingsGroup, name); }

QVBoxLayout* indented(QBoxLayout* page) {
    auto* layout = new QVBoxLayout;
    layout->setContentsMargins(24, 0, 0, 0);
    page->addLayout(layout);
    return layout;
}

} // namespace

w_settings::w_settings() : Window(Modal) {
    setWindowTitle("Regional Settings");
    auto* gb_1 = add<GroupBox>("gb_1", "Regional Settings");
    auto* page = new QVBoxLayout(gb_1);
    page->addLayout(headLine());

    addSwitch(page, "cbx_updschname", "&Synchronize School Name with School Initialization Table",
              "UpdateSchName", "sle_updschname");
    cbx_statedw = addSwitch(page, "cbx_statedw", "State &Defined Data Capture Formats", "StateDw");
    auto* parts = indented(page);
    addSwitch(parts, "cbx_enrbyagecaste",
              "&Enrolment by Age by Caste (SC, ST, OBC, Minority, All Categories) ", "EnrByAgeCaste",
              "sle_enrbyagecaste", StateDefined);
    // The indent alone does not bind a box to cbx_statedw, the group does: this one is General, so
    // it stays enabled and is stored whether or not cbx_statedw is ticked.
    addSwitch(parts, "cbx_updateenrbyage", "&Update Enrolment by Age from Enrolmen by Age by Caste",
              "UpdateEnrolAge", "sle_updateenrbyage");
    addSwitch(parts, "cbx_enrbymediumcaste", "Enrolment by &Medium of Instruction by Caste",
              "EnrByMediumCaste", "sle_enrbymediumcaste", StateDefined);
    addSwitch(parts, "cbx_tchbymediumcaste", "&Teachers by Medium of Instruction by Caste",
              "TchByMediumCaste", "sle_tchbymediumcaste", StateDefined);
    addSwitch(parts, "cbx_tchbytchcatbycaste", "Teachers by Teachers &Category by Caste",
              "TchByTchCatByCaste", "sle_tchbytchcatbycaste", StateDefined);
    addSwitch(parts, "cbx_avgattend", "&Average Attendance", "AvgAttendance", "sle_avgattend");
    auto* pages = new QHBoxLayout;
    parts->addLayout(pages);
    addSwitch(pages, "cbx_suppvar", "Supplementary Variables on Seperate Page", "SuppVarEntry");
    addSwitch(pages, "cbx_mdm", "Advanced MDM", "MDMEntry");

    parts->addWidget(secondaryGroup());
    page->addLayout(colourLine());

    auto* cb_save = add<Button>("cb_save", "Save && Close");
    setDefaultButton(cb_save);
    on(cb_save, "clicked", [this] { close(); });
    on(cbx_statedw, "clicked", [this] { enableStateDefined(); });
    // cbx_tarvo gets its value in secondaryGroup(), so that call has to come before this line.
    on(cbx_tarvo, "clicked", [this] { enableSecondary(); });

    auto* layout = new QVBoxLayout(body());
    layout->addWidget(gb_1);
    addCaptions(layout);
    layout->addWidget(cb_save, 0, Qt::AlignRight);
}

QWidget* w_settings::secondaryGroup() {
    auto* gb_2 = add<GroupBox>("gb_2");
    auto* secondary = new QVBoxLayout(gb_2);
    cbx_tarvo = addSwitch(secondary, "cbx_tarvo", "Data for Sec. / Hr. Sec. schools only", "TARVOEntry");
    auto* secondaryParts = new QHBoxLayout;
    indented(secondary)->addLayout(secondaryParts);
    // These boxes have no line; nullptr is passed only to reach the group argument.
    addSwitch(secondaryParts, "cbx_clsbycond912", "Classrooms by condition", "ClsByCond912", nullptr,
              Secondary);
    addSwitch(secondaryParts, "cbx_tchbycat912", "Teachers by Category", "TchByCat912", nullptr, Secondary);
    addSwitch(secondaryParts, "cbx_enrbystream912", "Enrolment, Repeaters, Examination data by Stream",
              "EnrByStream912", nullptr, Secondary);
    return gb_2;
}

CheckBox* w_settings::addSwitch(QBoxLayout* layout, const char* box, const char* caption, const char* name,
                                const char* line, Group group) {
    // The line stays null unless a name for it was given, so code that walks m_switches has to
    // test it or rely on the group.
    Switch added{add<CheckBox>(box, caption), name, nullptr, group};
    layout->addWidget(added.box);
    if (line) {
        added.line = add<LineEdit>(line);
        added.line->setReadOnly(true);
        added.line->setFrame(false);
        QPalette colours = added.line->palette();
        colours.setColor(QPalette::Base, Qt::transparent);
        added.line->setPalette(colours);
        added.line->setFocusPolicy(Qt::NoFocus);
        indented(layout)->addWidget(added.line);
        // The lambda keeps its own copy of the Switch, so it must be made after added.line is set.
        // showLine() is static and needs no window.
        on(added.box, "clicked", [added] { showLine(added); });
    }
    // Comes last because the list holds a copy: a line assigned to `added` afterwards would not
    // reach it.
    m_switches.push_back(added);
    return added.box;
}

QLayout* w_settings::headLine() {
    auto* on = add<Label>("st_3", "0 = True / On");
    auto* off = add<Label>("st_4", "1 = False / Off");
    for (Label* legend : {on, off}) legend->setColours(Qt::red);
    ddlb_entryupto = add<DropDownList>("ddlb_entryupto");
    // The order matters: the position of an entry, counted from 1, is what closequery() stores as
    // EntryUpto and open() selects again.
    for (const char* classes : {"1 - Elementary", "2 - Secondary", "3 - Hr. Secondary"})
        ddlb_entryupto->addItem(classes);

    auto* task =
        add<Label>("st_2", "Select the State dependent Data which you want to maintain in VEMU2001 Database");
    task->setWordWrap(true);
    auto* line = new QHBoxLayout;
    line->setSpacing(16);
    line->addWidget(task, 1);
    line->addWidget(on);
    line->addWidget(off);
    line->addWidget(add<Label>("st_9", "Data Entry &Upto"));
    line->addWidget(ddlb_entryupto);
    return line;
}

QLayout* w_settings::colourLine() {
    auto* line = new QHBoxLayout;
    line->addWidget(cbx_statecolor = add<CheckBox>("cbx_statecolor", "State Defined Colour in Data Entry"));
    const auto part = [&](const char* label, const char* caption, const QColor& colour, const char* name) {
        auto* heading = add<Label>(label, caption);
        heading->setColours(Qt::white, colour);
        heading->setAlignment(Qt::AlignCenter);
        auto* edit = add<MaskedEdit>(name);
        edit->setRange(1, 255, 3);
        edit->setText("193");
        // Connected after setText() on purpose: showColour() reads em_r, em_g, em_b and st_color,
        // which have no value until colourLine() has assigned them all.
        on(edit, "modified", [this] { showColour(); });
        auto* column = new QVBoxLayout;
        column->addWidget(heading);
        column->addWidget(edit);
        line->addLayout(column);
        return edit;
    };
    em_r = part("st_5", "RED", Qt::red, "em_r");
    em_g = part("st_6", "GREEN", Qt::darkGreen, "em_g");
    em_b = part("st_7", "BLUE", Qt::blue, "em_b");
    line->addWidget(add<Label>("st_8", "="));
    st_color = add<Label>("st_color");
    st_color->setFrameStyle(QFrame::Box);
    st_color->setMinimumWidth(120);
    line->addWidget(st_color, 1);
    addSwitch(line, "cbx_enrvalidation", "Implement Validations in Enrolment Data Entry", "EnrValidation");
    return line;
}

void w_settings::open() {
    f_center_screen(*this);
    for (const Switch& each : m_switches) {
        // Only "0" ticks the box; a setting with any other text leaves it unticked.
        each.box->setChecked(stored(each.name) == "0");
        if (each.line) showLine(each);
    }
    enableStateDefined();

    // Here "1" means on, the reverse of the switches above. When it is off, the three fields keep
    // the 193 that colourLine() gave them.
    cbx_statecolor->setChecked(stored("DwColorChange") == "1");
    if (cbx_statecolor->isChecked()) {
        em_r->setText(settings().text(settingsGroup, "DwColorR", "193"));
        em_g->setText(settings().text(settingsGroup, "DwColorG", "193"));
        em_b->setText(settings().text(settingsGroup, "DwColorB", "193"));
    }
    showColour();

    const QString upto = stored("EntryUpto");
    // "2" and "3" select the entry of that number; anything else, such as an empty text, falls
    // back to entry 1.
    ddlb_entryupto->selectItem(upto == "2" || upto == "3" ? upto.toInt() : 1);
}

void w_settings::showLine(const Switch& each) {
    // A ticked cbx_avgattend, for example, shows the group, a backslash and "AvgAttendance = 0".
    each.line->setText(settingsGroup + "\\" + each.name + (each.box->isChecked() ? " = 0" : " = 1"));
}

void w_settings::enableStateDefined() {
    for (const Switch& each : m_switches) {
        if (each.group != StateDefined) continue;
        each.box->setEnabled(cbx_statedw->isChecked());
        // Used without a null test, so a switch added as StateDefined must be given a line name in
        // addSwitch().
        each.line->setEnabled(cbx_statedw->isChecked());
    }
}

void w_settings::enableSecondary() {
    for (const Switch& each : m_switches) {
        if (each.group != Secondary) continue;
        each.box->setEnabled(cbx_tarvo->isChecked());
        // Ticking cbx_tarvo brings back the stored choices, not those clicked before it was
        // unticked. Unticking it clears the boxes, and closing the window then stores "1" for
        // them.
        each.box->setChecked(cbx_tarvo->isChecked() && stored(each.name) == "0");
    }
}

QColor w_settings::typedColour() const {
    // toInt() gives 0 for a text that is no number, and qBound() holds the rest within 0 to 255:
    // an empty field counts as 0, 300 as 255.
    const auto part = [](const MaskedEdit* edit) { return qBound(0, edit->text().toInt(), 255); };
    return {part(em_r), part(em_g), part(em_b)};
}

void w_settings::showColour() { st_color->setColours({}, typedColour()); }

bool w_settings::closequery() {
    // Captions are settled first: if saving them fails, the window stays open and no setting has
    // been written yet.
    if (!settleCaptions()) return false;
    QMap<QString, QString> values;
    // With cbx_statedw unticked, the StateDefined switches are left out of the values, so this
    // call hands over no new value for them. Secondary switches are always included.
    for (const Switch& each : m_switches)
        if (each.group != StateDefined || cbx_statedw->isChecked())
            values[each.name] = each.box->isChecked() ? "0" : "1";

    const bool coloured = cbx_statecolor->isChecked();
    // Without a state colour, 193 is written for each part, whatever the fields show.
    const QColor colour = coloured ? typedColour() : plain;
    values["DwColorChange"] = coloured ? "1" : "0";
    values["DwColorR"] = QString::number(colour.red());
    values["DwColorG"] = QString::number(colour.green());
    values["DwColorB"] = QString::number(colour.blue());
    values["EntryUpto"] = QString::number(ddlb_entryupto->selectedIndex());
    // A failed write leaves the decision to the user: agreeing lets the window close without the
    // settings stored, refusing keeps it open with the choices intact.
    return settings().write(settingsGroup, values) ||
           agrees("Regional Settings", "The settings could not be stored. Close the window all the same? "
                                       "Your choices are lost then.");
}
