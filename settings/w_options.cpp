/*
 * Offers two separate groups of settings in a modal window: the supplementary variables in
 * dw_supvar, and the regional language with its font and text size. The variables are stored by
 * save(), from Apply or after the question on closing, while Set Language stores its choice at
 * once after a question of its own. Cancel therefore doesn't take back a language already set. The
 * lines of ddlb_fontlist and the entries of m_listed must stay in the same order, since line n
 * stands for m_listed[n - 1].
 */
#include "settings/w_options.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/system/text.h"
#include "platform/ui/dataview.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include "windows/look.h"

#include <QBoxLayout>

static const WindowEntry<w_options> w_options_entry("w_options");

static const QString sample =
    "This is the sample text in the currently selected language and the selected font face name. You can "
    "change the Regional Language and Regional Font. Type something in this box to have a look of the text "
    "to apperar with the selected regional language and regional font.";

w_options::w_options() : Window(Modal) {
    setWindowTitle("Open / Close Supplementary Variables");
    auto* gb_1 = add<GroupBox>("gb_1", "Supplementary variables");
    dw_supvar = add<DataView>("dw_supvar");
    dw_supvar->setDefinition("dw_settings_supvar");
    dw_supvar->setTransaction(tran_orcl);
    dw_supvar->on.dberror = [](const Transaction&, const UpdateFault&) { return 1; }; // save() tells why
    dw_supvar->setMinimumWidth(88 * fontMetrics().averageCharWidth());
    auto* page = new QHBoxLayout(gb_1);
    page->addWidget(dw_supvar, 1);
    page->addLayout(layLanguage(), 1);

    auto* cb_cancel = add<Button>("cb_cancel", "&Cancel");
    // A click on Cancel must not take the focus: a wrong text in the current cell would hold it up.
    cb_cancel->setFocusPolicy(Qt::TabFocus);
    auto* cb_apply = add<Button>("cb_apply", "&Apply");
    auto* cb_done = add<Button>("cb_done", "Done");
    setDefaultButton(cb_done);
    on(cb_cancel, "clicked", [this] {
        // Must be set before close(), because closequery() reads it to skip the question.
        m_cancelled = true;
        close();
    });
    on(cb_apply, "clicked", [this] { save(); });
    // Done doesn't store by itself: if something has changed, closequery() asks first.
    on(cb_done, "clicked", [this] { close(); });
    auto* buttons = new QHBoxLayout;
    buttons->addWidget(cb_cancel);
    buttons->addStretch();
    buttons->addWidget(cb_apply);
    buttons->addStretch();
    buttons->addWidget(cb_done);
    auto* layout = new QVBoxLayout(body());
    layout->addWidget(gb_1, 1);
    layout->addLayout(buttons);
}

QLayout* w_options::layLanguage() {
    ddlb_fontlist = add<DropDownList>("ddlb_fontlist");
    ddlb_fontlist->setActs(DropDownList::WhenTaken);
    em_size = add<MaskedEdit>("em_size");
    // The limits 8 and 99 are the same as in chooseLanguage(), which applies them again.
    em_size->setRange(8, 99, 2);
    em_size->setText("10");
    auto* cb_setlang = add<Button>("cb_setlang", "Set Language");
    on(cb_setlang, "clicked", [this] { chooseLanguage(); });
    sle_lang = add<LineEdit>("sle_lang");
    sle_font = add<LineEdit>("sle_font");
    // These two show the language in force, not the line just picked in the list, so nothing can
    // be typed there.
    for (LineEdit* shown : {sle_lang, sle_font}) shown->setReadOnly(true);
    mle_sample = add<TextBox>("mle_sample");
    mle_sample->setPlainText(sample);
    // Otherwise Tab would be typed into the sample, and the keyboard couldn't leave the box with
    // it.
    mle_sample->setTabChangesFocus(true);

    auto* size = new QHBoxLayout;
    size->addWidget(add<Label>("st_6", "Text Size to display:"));
    size->addWidget(em_size);
    size->addWidget(cb_setlang);
    auto* layout = new QVBoxLayout;
    layout->addWidget(dress(add<Label>("st_2", "Regional Settings"), {.bold = true}, accent::darkRed));
    layout->addWidget(add<Label>("st_1", "Select a Regional Language to use in Data Entry"));
    layout->addWidget(ddlb_fontlist);
    layout->addLayout(size);
    layout->addWidget(add<Label>("st_3", "Currently Selected Language "));
    layout->addWidget(sle_lang);
    layout->addWidget(add<Label>("st_4", "Currently Selected Font Name"));
    layout->addWidget(sle_font);
    layout->addWidget(add<Label>("st_5", "Sample Text"));
    layout->addWidget(mle_sample, 1);
    return layout;
}

void w_options::open() {
    f_center_screen(*this);
    post("Ue_PostOpen");
}

void w_options::ue_postopen() {
    constexpr int groups = 15, groupsOfOldFormat = 7;
    // The argument depends on newdcf: 15 for the new format, 7 for the old one.
    dw_supvar->retrieve({newdcf ? groups : groupsOfOldFormat});
    listLanguages();
    const RegionalLanguage chosen = regionalLanguage();
    // Without a stored size the 10 from layLanguage() stays.
    if (chosen.points > 0) em_size->setText(QString::number(chosen.points));
    showLanguage(chosen);
    // Needs the list filled by listLanguages(). Name and font must both match; the drop-down
    // counts its lines from 1, hence i + 1. If no line matches, the language in force still
    // appears in the fields below the list.
    for (int i = 0; i < m_listed.size(); i++)
        if (m_listed[i].name == chosen.name && m_listed[i].face == chosen.face)
            ddlb_fontlist->selectItem(i + 1);
}

/// Lists the languages that have a font, each with its code. The name of one that the office has added may
/// lack the code.
void w_options::listLanguages() {
    // The number is padded to two digits, so language 5 has the code "05". A name "05 - Abc" is
    // taken as it is, and a plain "Abc" becomes "05 - Abc".
    Cursor fonts(tran_orcl, "select printf('%02d', LANGUAGE_ID), trim(MEDINSTR_DESC), trim(FONT_NAME) "
                            "from VEMU2K_FONTMASTER join VEMU2K_MEDINSTR on LANGUAGE_ID = MEDINSTR_ID "
                            "order by LANGUAGE_ID");
    fonts.open();
    for (QString code, name, face; fonts.fetch(code, name, face);) {
        // Entry and line are added together, which keeps the two lists in step. Nothing is cleared
        // before, so a second call would list everything twice.
        m_listed << RegionalLanguage{name.startsWith(code) ? name : code + " - " + name, face};
        ddlb_fontlist->addItem(m_listed.back().name + " - " + face);
    }
}

void w_options::chooseLanguage() {
    const int line = ddlb_fontlist->selectedIndex();
    // Lines count from 1; a smaller value means that none is selected.
    if (line < 1) return;
    // A copy, so the chosen size doesn't get into the list.
    RegionalLanguage chosen = m_listed[line - 1];
    // An empty field counts as 0 and becomes 8, and 120 would become 99.
    chosen.points = qBound(8, em_size->text().toInt(), 99);
    const QString title = "Regional Language Settings";
    if (ask(title, "Are you sure to select " + quoted(chosen.face) + " font for the Regional Language " +
                       quoted(chosen.name) + " for Data Entry and Reports") != Answer::Yes)
        return;
    // The fields change only after the choice is stored, so they don't show a language that isn't
    // in force.
    if (!storeRegionalLanguage(chosen)) return messageBox(title, "The settings could not be stored.");
    em_size->setText(QString::number(chosen.points));
    showLanguage(chosen);
}

void w_options::showLanguage(const RegionalLanguage& language) {
    sle_lang->setText(language.name);
    sle_font->setText(language.face);
    // Without a font name the sample keeps the font that it has. A size of 0 likewise leaves the
    // font's own size.
    if (language.face.isEmpty()) return;
    QFont font(language.face);
    if (language.points > 0) font.setPointSize(language.points);
    mle_sample->setFont(font);
}

bool w_options::save() {
    if (!dw_supvar->acceptText()) return false;
    {
        // The block ends the unit of work before the message appears, so it doesn't stay open
        // while the user reads.
        UnitOfWork unit(tran_orcl);
        if (dw_supvar->update() == 1 && unit.commit()) return true;
    }
    messageBox(windowTitle(), tran_orcl.SQLErrText);
    return false;
}

/// After a No the window stays open, too: only Cancel gives up what was typed.
bool w_options::closequery() {
    // Cancel is tested first, so a wrong text in the current cell can't hold it up. Otherwise a
    // refused text leads to the question just as a change does; after a Yes save() refuses it
    // again, and the window stays.
    if (m_cancelled || (dw_supvar->acceptText() && !dw_supvar->hasChanges())) return true;
    return ask("V E M U 2 0 0 1  -  Options",
               "Settings have been modified. Do you want to save before closing ?") == Answer::Yes &&
           save();
}
