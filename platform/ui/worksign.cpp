/*
 * Links the running works into a chain, of which the innermost alone writes its silent seconds
 * into the title of the front window, until news or its end restores the title.
 */
#include "platform/ui/worksign.h"

#include "platform/ui/script.h"
#include "platform/ui/windowsystem.h"

#include <QWindow>

WorkSign* WorkSign::s_innermost = nullptr;

// Works must end in the reverse order of their beginning, or s_innermost would name the wrong one.
WorkSign::~WorkSign() {
    remove();
    s_innermost = m_outer;
}

void WorkSign::statement() {
    if (s_innermost && scriptRuns()) s_innermost->goOn(); // not while the innermost work waits for an answer
}

void WorkSign::seen() {
    if (!s_innermost) return;
    s_innermost->remove();
    s_innermost->m_silent.start();
}

// Cheap to call often: after 2,700 ms the title says 2 s, and nothing more happens until 3,000 ms.
void WorkSign::goOn() {
    const qint64 seconds = m_silent.elapsed() / 1000;
    if (seconds == m_seconds) return;
    m_seconds = seconds;
    showHourglass();
    if (!m_window) m_window = WindowSystem::instance().front();
    if (m_window && m_window->windowHandle())
        m_window->windowHandle()->setTitle(
            QString("%1 - working, %2 s").arg(m_window->windowTitle(), QString::number(seconds)));
}

void WorkSign::remove() {
    if (m_window && m_window->windowHandle()) m_window->windowHandle()->setTitle(m_window->windowTitle());
    m_window = nullptr;
    m_seconds = 0;
}
