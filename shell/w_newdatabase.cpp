#include "shell/w_newdatabase.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/db/database.h"
#include "platform/system/settings.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"
#include "seed/newdatabase.h"
#include "windows/look.h"

#include <QBoxLayout>
#include <QFormLayout>

static const WindowEntry<w_newdatabase> w_newdatabase_entry("w_newdatabase");

w_newdatabase::w_newdatabase() : Window(Modal) {
    setWindowTitle("New database");
    whiten(*this);
    auto* banner = asBanner(add<Label>("st_banner", "V E M U 2 0 0 9"));
    auto* explanation = add<Label>(
        "st_explanation", "There is no database on this computer yet. Give it a name, for example that of "
                          "your district, and choose the user name and password with which you will log in.");
    explanation->setWordWrap(true);
    explanation->setFixedWidth(70 * fontMetrics().averageCharWidth());

    auto* fields = new QFormLayout;
    const auto field = [&](const char* name, const QString& caption) {
        auto* edit = add<LineEdit>(name);
        fields->addRow(add<Label>(nullptr, caption), edit);
        return edit;
    };
    sle_database = field("sle_database", "&Database name:");
    sle_user = field("sle_user", "&User name:");
    sle_password = field("sle_password", "&Password:");
    sle_again = field("sle_again", "Password &again:");
    sle_password->setPassword();
    sle_again->setPassword();

    auto* cb_create = add<Button>("cb_create", "&Create");
    auto* cb_cancel = add<Button>("cb_cancel", "Cancel");
    setDefaultButton(cb_create);
    on(cb_create, "clicked", [this] { create(); });
    on(cb_cancel, "clicked", [this] { close(); });
    auto* buttons = new QHBoxLayout;
    buttons->addStretch();
    buttons->addWidget(cb_create);
    buttons->addWidget(cb_cancel);

    auto* layout = new QVBoxLayout(body());
    layout->setSizeConstraint(QLayout::SetFixedSize);
    layout->setSpacing(14);
    layout->addWidget(banner);
    layout->addWidget(explanation);
    layout->addLayout(fields);
    layout->addLayout(buttons);
}

void w_newdatabase::open() {
    f_center_screen(*this);
    sle_database->setFocus();
}

bool w_newdatabase::refuse(LineEdit* field, const QString& why) {
    if (why.isEmpty()) return false;
    messageBox("New database", why);
    field->setFocus();
    field->selectAll(); // so that a new text replaces the refused one
    return true;
}

void w_newdatabase::create() {
    const QString database = sle_database->text(), user = sle_user->text(), password = sle_password->text();
    if (refuse(sle_database, databaseNameFault(database)) ||
        refuse(sle_user, user.trimmed().isEmpty() ? "Please type a user name." : "") ||
        refuse(sle_password, password.isEmpty() ? "Please type a password." : "") ||
        refuse(sle_password, // either of the two passwords may be the mistyped one
               password != sle_again->text() ? "The two passwords differ. Please type them again." : ""))
        return;
    busy();
    if (refuse(sle_database, createDatabase(database, user, password, fillNewDatabase))) return;
    // The login proposes this database and user.
    settings().write(settingsGroup, {{"Connect", database}, {"User", user}});
    close();
}
