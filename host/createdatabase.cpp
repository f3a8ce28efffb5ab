#include "host/createdatabase.h"

#include "platform/db/database.h"
#include "seed/newdatabase.h"

#include <cstdio>
#include <QTextStream>
#include <termios.h>
#include <unistd.h>

namespace {

/// Keeps what is typed off the screen.
class SilentInput {
public:
    SilentInput() {
        if (tcgetattr(STDIN_FILENO, &m_before) != 0) return;
        termios silent = m_before;
        silent.c_lflag &= ~tcflag_t(ECHO);
        m_isTerminal = tcsetattr(STDIN_FILENO, TCSAFLUSH, &silent) == 0;
    }
    ~SilentInput() {
        if (m_isTerminal) tcsetattr(STDIN_FILENO, TCSAFLUSH, &m_before);
    }
    SilentInput(const SilentInput&) = delete;
    SilentInput& operator=(const SilentInput&) = delete;

    QString line(const char* prompt) {
        if (m_isTerminal) fputs(prompt, stderr);
        const QString line = m_input.readLine();
        if (m_isTerminal) fputs("\n", stderr);
        return line;
    }
    bool isTerminal() const { return m_isTerminal; }

private:
    QTextStream m_input{stdin};
    termios m_before;
    bool m_isTerminal = false;
};

int fail(const QString& why) {
    fprintf(stderr, "vemu: %s\n", qPrintable(why));
    return 1;
}

} // namespace

int createFromTerminal(const QString& name, const QString& user) {
    if (name.isEmpty() || user.isEmpty())
        return fail("Please give both --create-database NAME and --user USER.");
    if (const QString fault = databaseNameFault(name); !fault.isEmpty()) return fail(fault);

    SilentInput input;
    const QString password = input.line("Password: ");
    if (password.isEmpty()) return fail("No password came from standard input.");
    if (input.isTerminal() && input.line("Password again: ") != password)
        return fail("The two passwords differ.");

    const QString fault = createDatabase(name, user, password, fillNewDatabase);
    if (!fault.isEmpty()) return fail(fault);
    printf("Database %s created: %s\n", qPrintable(name), qPrintable(databaseFile(name)));
    return 0;
}
