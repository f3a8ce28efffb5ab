#pragma once

#include <QString>
#include <QTextStream>
#include <termios.h>

/// Standard input for secrets: in a terminal it prompts and keeps what is typed off the screen.
class SilentInput {
public:
    SilentInput();
    ~SilentInput();
    SilentInput(const SilentInput&) = delete;
    SilentInput& operator=(const SilentInput&) = delete;

    QString line(const char* prompt);
    bool isTerminal() const { return m_isTerminal; }

private:
    QTextStream m_input{stdin};
    termios m_before;
    bool m_isTerminal = false;
};
