/*
 * Turns off the echo of standard input for the object's lifetime and puts the former terminal mode
 * back at its end. Input from a pipe has no such mode and gets no prompt.
 */
#include "platform/system/silentinput.h"

#include <cstdio>
#include <unistd.h>

SilentInput::SilentInput() {
    if (tcgetattr(STDIN_FILENO, &m_before) != 0) return;
    termios silent = m_before;
    silent.c_lflag &= ~tcflag_t(ECHO);
    m_isTerminal = tcsetattr(STDIN_FILENO, TCSAFLUSH, &silent) == 0;
}

SilentInput::~SilentInput() {
    if (m_isTerminal) tcsetattr(STDIN_FILENO, TCSAFLUSH, &m_before);
}

QString SilentInput::line(const char* prompt) {
    if (m_isTerminal) fputs(prompt, stderr);
    const QString line = m_input.readLine();
    // The Enter that ended the input wasn't echoed either.
    if (m_isTerminal) fputs("\n", stderr);
    return line;
}
