/*
 * Runs the program's scripts, catches their exceptions and keeps count of how deeply they are
 * nested. Only the end of the outermost one takes the hourglass away and tells the window system.
 * Scripts for a lost focus are queued and run before the next outermost script, or from a timer
 * when the user is idle. A Wait sets depth and hourglass aside while its event loop runs, so that
 * scripts started in it count as outermost again.
 */
#include "platform/ui/script.h"

#include "platform/system/log.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/openlist.h"
#include "platform/ui/windowsystem.h"
#include "platform/ui/worksign.h"

#include <optional>
#include <QApplication>
#include <QTimer>

namespace {

int depth = 0; // scripts on the stack since the innermost wait began
bool hourglass = false;
std::vector<Wait*> running;

struct FocusScript {
    QPointer<QWidget> window;
    std::function<void()> script;
};
std::vector<FocusScript> focusScripts;

bool userIsChoosing() {
    return QApplication::mouseButtons() || QApplication::activePopupWidget() || OpenList::window();
}

void report(const QString& cause) {
    logLine("A script ended early: " + cause);
    messageBox("Error", "This command could not be completed.\r" + cause);
}

void runGuarded(const std::function<void()>& script) {
    std::optional<WorkSign> sign;
    if (depth++ == 0) sign.emplace();
    // An exception must not get past this point: `depth` would stay too high, and no later script
    // would count as outermost.
    try {
        script();
    } catch (const std::exception& exception) {
        report(QString::fromUtf8(exception.what()));
    } catch (...) {
        report("Unknown cause.");
    }
    depth--;
}

void runFocusScripts() {
    // The queue is emptied first, so a script that calls focusLeft() doesn't change the vector
    // under this loop.
    for (auto& [window, script] : std::exchange(focusScripts, {})) {
        auto* home = qobject_cast<Window*>(window);
        // The pointer is null when the window has been deleted, or when there was none; the script
        // is dropped then.
        if (window && !(home && home->isClosed())) runGuarded(script);
    }
}

void runFocusScriptsWhenIdle() {
    if (focusScripts.empty()) return;
    // Tries again every 20 ms while a mouse button is down, a popup or list is open, or a script
    // runs. The empty script then makes runScript() work off the queue.
    if (userIsChoosing() || depth > 0)
        QTimer::singleShot(20, qApp, runFocusScriptsWhenIdle);
    else
        runScript([] {});
}

} // namespace

void runScript(const std::function<void()>& script) {
    if (depth == 0 && !userIsChoosing()) runFocusScripts();
    runGuarded(script);
    if (depth > 0) return;
    if (std::exchange(hourglass, false)) QApplication::restoreOverrideCursor();
    WindowSystem::instance().scriptsEnded();
}

void busy() {
    showHourglass();
    if (depth > 0) WindowSystem::instance().drawUncovered();
}

void showHourglass() {
    // Qt stacks override cursors. The flag lets only one be set, which a single restore takes
    // away.
    if (depth > 0 && !std::exchange(hourglass, true)) QApplication::setOverrideCursor(Qt::WaitCursor);
}

void focusLeft(std::function<void()> script) {
    QWidget* focus = QApplication::focusWidget();
    // The window is noted now, as the focus may be elsewhere when the timer fires.
    focusScripts.push_back({focus ? focus->window() : QApplication::activeWindow(), std::move(script)});
    QTimer::singleShot(0, qApp, runFocusScriptsWhenIdle);
}

bool scriptRuns() { return depth > 0; }
bool isBusy() { return hourglass; }
bool focusScriptsWait() { return !focusScripts.empty(); }
const std::vector<Wait*>& waits() { return running; }

Wait::Wait(Window* dialog)
    : m_dialog(dialog), m_outerDepth(std::exchange(depth, 0)), m_outerBusy(std::exchange(hourglass, false)) {
    if (m_outerBusy) QApplication::restoreOverrideCursor();
    WorkSign::seen();
    running.push_back(this);
}

Wait::~Wait() {
    // Takes the last entry, so waits have to be destroyed in the reverse order of their creation.
    running.pop_back();
    // Put back before the calls below, so that these see the state of the outer script: a depth of
    // 2 was 0 during the wait and is 2 again.
    depth = m_outerDepth;
    hourglass = m_outerBusy;
    if (hourglass) QApplication::setOverrideCursor(Qt::WaitCursor);
    if (depth > 0) WindowSystem::instance().drawUncovered();
    WorkSign::seen();
    WindowSystem::instance().scriptsEnded();
}

void Wait::run(QEventLoop::ProcessEventsFlags flags) {
    // After an early end() the loop must not start, as nothing would end it any more.
    if (!m_over) m_loop.exec(flags);
}

void Wait::end() {
    m_over = true;
    m_loop.exit();
}
