#pragma once

#include "platform/ui/window.h"

#include <QEventLoop>

/// Every script runs in here: a pending focus question comes first, the hourglass ends with the outermost
/// one, an exception ends in a box and a line in the log.
void runScript(const std::function<void()>& script);
/// Long work begins: what a closed list or menu has covered is drawn first, and the hourglass shows until the
/// outermost script ends.
void busy();
void showHourglass(); ///< the hourglass alone, also from within a running statement
/// For a control that asks something when it is left: the script waits until no mouse button is down and no
/// list is open, and runs before any other script, so that a click that took the focus still counts.
void focusLeft(std::function<void()> script);

/// Whether a script of the innermost wait is on the stack: nothing else may run in between.
bool scriptRuns();
bool isBusy();
bool focusScriptsWait(); ///< whether scripts given to focusLeft() are still waiting

/// A script waits here: for a dialog, a box or another program. What runs meanwhile has an hourglass of its
/// own. Waits lie on the stack, the innermost last.
class Wait {
public:
    explicit Wait(Window* dialog = nullptr); ///< without a dialog posted events are held back
    ~Wait();
    Wait(const Wait&) = delete;
    Wait& operator=(const Wait&) = delete;

    void run(QEventLoop::ProcessEventsFlags flags = QEventLoop::AllEvents);
    void end();
    bool isOver() const { return m_over; }
    bool holdsEvents() const { return m_over || !m_dialog; }
    Window* dialog() const { return m_dialog; }

private:
    QPointer<Window> m_dialog;
    QEventLoop m_loop;
    bool m_over = false;
    int m_outerDepth;
    bool m_outerBusy;
};

const std::vector<Wait*>& waits();
