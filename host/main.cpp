#include "current/globals.h"
#include "host/createdatabase.h"
#include "platform/system/folders.h"
#include "platform/ui/windows.h"
#include "shell/start.h"

#include <QApplication>
#include <QCommandLineParser>
#include <QIcon>

int main(int argc, char** argv) {
    QCoreApplication::setApplicationName("vemu");
    QCoreApplication::setApplicationVersion(VEMU_VERSION);

    QCommandLineParser options;
    options.setApplicationDescription("The district database of the annual school census.\n"
                                      "Started without options it opens its windows.");
    options.setSingleDashWordOptionMode(QCommandLineParser::ParseAsLongOptions);
    const QCommandLineOption help = options.addHelpOption(), version = options.addVersionOption();
    const QCommandLineOption create(
        "create-database", "Creates the database NAME; the password comes from standard input.", "NAME");
    const QCommandLineOption password(
        "set-password", "Gives a user of the database NAME, old or new, a password from standard input.",
        "NAME");
    const QCommandLineOption user("user", "Whose password it is.", "USER");
    const QCommandLineOption exchange("create-exchange-database",
                                      "Creates the empty database through which blocks are exchanged.");
    options.addOptions({create, password, user, exchange});

    // These options work on a machine without a screen, too: they need no QApplication.
    options.parse(QStringList(argv, argv + argc));
    if (options.isSet(help) || options.isSet(version) || options.isSet(create) || options.isSet(user) ||
        options.isSet(password) || options.isSet(exchange)) {
        const QCoreApplication application(argc, argv);
        options.process(application);
        if (options.isSet(exchange)) return createExchangeFromTerminal();
        if (options.isSet(password))
            return setPasswordFromTerminal(options.value(password), options.value(user));
        return createFromTerminal(options.value(create), options.value(user));
    }

    // Unless the user has set something else, typing is the same on all desktops: through X11, which those of
    // Wayland offer, too, and with Qt's own keys. In GNOME's theme, Enter would press what has the focus.
    setenv("QT_QPA_PLATFORM", "xcb;wayland", 0);
    setenv("QT_QPA_PLATFORMTHEME", "generic", 0);
    QApplication application(argc, argv);
    options.process(application); // ends with a message when it meets an unknown option
    application.setWindowIcon(QIcon(resourceFile("vemu.svg")));
    const int result = runApplication(startProgram);
    tran_orcl.disconnect();
    return result;
}
