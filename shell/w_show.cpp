#include "shell/w_show.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/system/settings.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"
#include "shell/spreadlabel.h"
#include "windows/look.h"

#include <QBoxLayout>
#include <QGridLayout>

static const WindowEntry<w_show> w_show_entry("w_show");

w_show::w_show() {
    const Lettering quote{.points = 11, .bold = true, .italic = true, .serif = true};
    m_content->addWidget(dress(
        add<Label>("st_6", "a   j o u r n e y   t o w a r d s   a c h i e v e m e n t"), {}, accent::red));
    m_content->addWidget(dress(add<Label>("st_module", "School Database"),
                               {.points = 26, .bold = true, .italic = true, .serif = true}, accent::red));
    auto* st_anaquote =
        dress(add<Label>("st_anaquote", "control and validate your database processing techniques "
                                        "to get the optimized performance..."),
              quote);
    st_anaquote->setWordWrap(true);
    m_content->addWidget(st_anaquote);
    layFields();
    m_content->addStretch();

    auto* cb_ok = add<Button>("cb_ok", "&Ok");
    auto* cb_cancel = add<Button>("cb_cancel", "&Cancel");
    m_buttons->insertWidget(0, dress(add<Label>("st_6a", "R e l e a s e   2.0"), {}, accent::darkRed));
    m_buttons->addWidget(cb_ok);
    m_buttons->addWidget(cb_cancel);
    setDefaultButton(cb_ok);

    on(cb_ok, "clicked", [this] { connectDatabase(); });
    on(cb_cancel, "clicked", [this] { close(); });
}

void w_show::layFields() {
    sle_srvrname = add<LineEdit>("sle_srvrname");
    sle_uname = add<LineEdit>("sle_uname");
    sle_uname->selectAllOnFocus();
    sle_pass = add<LineEdit>("sle_pass");
    sle_pass->setPassword();
    sle_pass->selectAllOnFocus();
    cbx_remember = add<CheckBox>("cbx_remember", "&Remember User Name && Password");
    cbx_remember->setChecked(true);
    cbx_remember->setFocusPolicy(Qt::ClickFocus);

    auto* box = add<GroupBox>("gb_1", "Connect to Oracle Server :");
    auto* grid = new QGridLayout(box);
    grid->addWidget(add<SpreadLabel>("st_srvrname", "&Connect String :"), 0, 0);
    grid->addWidget(sle_srvrname, 0, 1);
    grid->addWidget(add<SpreadLabel>("st_uname", "&User Name       :"), 1, 0);
    grid->addWidget(sle_uname, 1, 1);
    grid->addWidget(add<SpreadLabel>("st_3", "&Password         :"), 2, 0);
    grid->addWidget(sle_pass, 2, 1);
    grid->addWidget(cbx_remember, 3, 1);
    m_content->addWidget(box);
}

void w_show::open() {
    f_center_screen(*this);
    post("Ue_PostOpen");
    // Until ue_postopen() has filled the fields, the password's has the focus: a password typed that early
    // must not be readable.
    sle_pass->setFocus();
}

void w_show::ue_postopen() {
    sle_srvrname->setText(trimmed(settings().text(settingsGroup, "Connect")));
    sle_uname->setText(trimmed(settings().text(settingsGroup, "User")));
    sle_pass->setText(settings().secret(settingsGroup, "UsrPass"));
    sle_pass->selectAll(); // a password typed nevertheless replaces the remembered one
    for (LineEdit* unknown : {sle_uname, sle_srvrname})
        if (unknown->text().isEmpty()) unknown->setFocus();
}

void w_show::connectDatabase() {
    busy();
    usr_name = sle_uname->text();
    cnt_string = sle_srvrname->text();
    usr_pass = sle_pass->text();
    tran_orcl.ServerName = cnt_string;
    tran_orcl.UserID = usr_name;
    tran_orcl.LogID = usr_name;
    tran_orcl.LogPass = usr_pass;
    tran_orcl.DBParm = "Connectstring='DSN=" + cnt_string + "'";
    if (!tran_orcl.connect()) {
        messageBox("Oracle Connection Error... (" + QString::number(tran_orcl.SQLCode) + ")",
                   tran_orcl.SQLErrText);
        // The password is typed again at once: here it can't be read.
        sle_pass->setFocus();
        sle_pass->selectAll();
        return;
    }
    remember(cbx_remember->isChecked());
    openWindow("w_main");
    close();
    if (auto* splash = findWindow("w_splash")) splash->close();
}

void w_show::remember(bool wanted) {
    settings().write(settingsGroup, {{"Connect", wanted ? cnt_string : ""},
                                     {"User", wanted ? usr_name : ""},
                                     {"UsrPass", ""}}); // a former login's password goes in any case
    if (wanted) settings().writeSecret(settingsGroup, "UsrPass", usr_pass);
}
