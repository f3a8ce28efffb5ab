#include "platform/ui/windowsystem.h"

#include "platform/db/connection.h"
#include "platform/ui/composedtext.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/doubleclicks.h"
#include "platform/ui/heldkeys.h"
#include "platform/ui/loggingoff.h"
#include "platform/ui/menu.h"
#include "platform/ui/openmenus.h"
#include "platform/ui/script.h"
#include "platform/ui/typedahead.h"
#include "platform/ui/worksign.h"

#include <algorithm>
#include <QAbstractButton>
#include <QAbstractEventDispatcher>
#include <QApplication>
#include <QElapsedTimer>
#include <QKeyEvent>
#include <QLoggingCategory>
#include <QProxyStyle>
#include <QThread>
#include <QTimer>
#include <QWindow>

/// QT_LOGGING_RULES="vemu.windows=true" tells which windows came on the screen.
Q_LOGGING_CATEGORY(windowLog, "vemu.windows", QtInfoMsg)

namespace {

/// Long lists drop down with a scroll bar, not as high as the screen. A marked text has no caret. The wheel
/// turns no tabs, and Alt alone gives no keys to the menu bar.
class Style : public QProxyStyle {
public:
    using QProxyStyle::QProxyStyle;
    int styleHint(StyleHint hint, const QStyleOption* option, const QWidget* widget,
                  QStyleHintReturn* more) const override {
        const bool no = hint == SH_ComboBox_Popup || hint == SH_BlinkCursorWhenTextSelected ||
                        hint == SH_TabBar_AllowWheelScrolling || hint == SH_MenuBar_AltKeyNavigation;
        return no ? 0 : QProxyStyle::styleHint(hint, option, widget, more);
    }
};

bool isDrawn(const QWidget& window) {
    return !window.isVisible() || window.isMinimized() || window.windowHandle()->isExposed();
}

/// Tells the window system which window the new one belongs over. Without it a frame opened from a modal
/// dialog would get no input, and a dialog could open behind its opener.
void placeAbove(Window* window, QWidget* opener) {
    window->winId();
    if (opener && opener != window && opener->isVisible())
        window->windowHandle()->setTransientParent(opener->windowHandle());
}

/// Puts a window over a dialog. Where the dialog has lain over the window until now, that order is given up
/// first: else each would have to lie over the other.
void placeAboveDialog(Window* window, QWidget* dialog) {
    QWindow* own = window->windowHandle();
    for (QWindow* below = dialog->windowHandle(); below; below = below->transientParent())
        if (below->transientParent() == own) below->setTransientParent(nullptr);
    placeAbove(window, dialog);
}

/// What lies over a closing window lies over the next one below it from now on. Under Wayland, Qt closes
/// whatever is tied to a window that has gone.
void handOn(const Window& closing) {
    const QWindow* own = closing.windowHandle();
    for (QWindow* above : QGuiApplication::topLevelWindows())
        if (own && above->transientParent() == own) above->setTransientParent(own->transientParent());
}

void answerInTest(Window* window) {
    TestAnswers& answers = testAnswers();
    if (!answers.on) return;
    std::function<void(Window&)> script;
    if (!answers.windows.empty()) {
        script = std::move(answers.windows.front());
        answers.windows.pop_front();
    }
    WindowSystem::instance().post(window, [=] {
        if (script) script(*window);
        if (window->isClosed()) return;
        testAnswers().fail((script ? "Left open: " : "Nobody expected the window ") + window->className());
        WindowSystem::instance().discard(*window);
    });
}

} // namespace

WindowSystem& WindowSystem::instance() {
    static auto* system = new WindowSystem; // lives as long as the application object
    return *system;
}

WindowSystem::WindowSystem() : QObject(qApp), m_typedAhead(new TypedAhead(this)) {
    QApplication::setQuitOnLastWindowClosed(false); // hidden windows keep the program running
    QApplication::setKeyboardInputInterval(1000);   // names are typed to find them in a list
    QApplication::setStyle(new Style(QApplication::style()->name()));
    qApp->installEventFilter(this);
    new HeldKeys(this);
    new OpenMenus(this);
    new ComposedText(this);
    new LoggingOff(this);
    new DoubleClicks(this); // the last one sees events first, so all others belong into watch()
    whileStatementsRun(WorkSign::statement);
    connect(qApp, &QApplication::focusChanged, this, [](QWidget*, QWidget* now) {
        if (auto* window = now ? qobject_cast<Window*>(now->window()) : nullptr) window->focusMoved(now);
    });
}

void WindowSystem::show(Window* window, QWidget* opener) {
    placeAbove(window, opener);
    putOnTop(window);
    window->show();
    if (windowLog().isDebugEnabled())
        post(window, [=] { qCDebug(windowLog).noquote() << "shown:" << window->className(); });
    if (!window->testAttribute(Qt::WA_ShowWithoutActivating))
        m_typedAhead->windowOpened(window);
    else if (opener) // not every screen leaves the keys where they are because the window asks for it
        opener->activateWindow();
}

void WindowSystem::open(Window* window, const QString& className, const Value& parameter, Window* parent) {
    window->m_className = className.toLower();
    const bool real = std::holds_alternative<double>(parameter.variant());
    window->m_parameter = real ? Value(parameter.integer()) : parameter;
    m_open.append(window);
    if (parent) m_parents[window] = parent;
    if (window->isModalKind()) return openModal(window);

    window->trigger("open");
    if (window->isClosed()) return;
    QWidget* modal = QApplication::activeModalWidget();
    show(window, modal || window->kind() == Window::Frame ? modal : front());
}

void WindowSystem::openModal(Window* window) {
    Wait wait(window);
    window->trigger("open");
    if (wait.isOver()) return;
    window->setWindowModality(Qt::ApplicationModal);
    show(window, front());
    answerInTest(window);
    wait.run();
}

void WindowSystem::bringForward(Window* window) {
    QWidget* modal = QApplication::activeModalWidget();
    if (modal && modal != window && window->windowHandle()) placeAboveDialog(window, modal);
    putOnTop(window);
    if (!window->isActiveWindow()) m_coming = window;
    if (window->isMinimized()) window->setWindowState(window->windowState() & ~Qt::WindowMinimized);
    window->show();
    window->raise();
    window->activateWindow();
}

bool WindowSystem::allowsUserToClose(const Window& window) const {
    return window.kind() != Window::ModalNoClose && !scriptRuns();
}

static bool agreesToClose(Window& window) {
    bool agreed = true;
    if (window.metaObject()->indexOfMethod("closequery()") >= 0)
        runScript([&] {
            agreed = false;
            QMetaObject::invokeMethod(&window, "closequery", Qt::DirectConnection,
                                      Q_RETURN_ARG(bool, agreed));
        });
    return agreed;
}

bool WindowSystem::close(Window& window) {
    if (window.m_closed) return true;
    if (std::ranges::find(m_asked, &window, &Asked::window) != m_asked.end()) return false;
    m_asked.append({&window, QApplication::activeModalWidget()});

    bool agreed = m_ending || agreesToClose(window);
    for (Window* child : m_parents.keys(QPointer<Window>(&window))) agreed = agreed && close(*child);
    if (agreed) discard(window);
    m_asked.removeLast();
    return agreed;
}

bool WindowSystem::mayEnd() {
    if (scriptRuns() || (!waits().empty() && waits().back()->holdsEvents())) return false;
    const QList<Window*> windows = m_open;
    return std::all_of(windows.crbegin(), windows.crend(), [this](Window* window) {
        if (!m_open.contains(window)) return true; // another one's question has closed it
        m_asked.append({window, QApplication::activeModalWidget()});
        const bool agreed = agreesToClose(*window);
        m_asked.removeLast();
        return agreed;
    });
}

void WindowSystem::discard(Window& window) {
    window.trigger("close_");
    handOn(window);
    window.m_closed = true;
    m_open.removeOne(&window);
    m_parents.remove(&window);
    m_closed.append(&window);
    std::erase_if(m_posted, [&](const Posted& posted) { return posted.window == &window; });
    window.hide();
    for (Wait* wait : waits())
        if (wait->dialog() == &window) wait->end();
    if (m_open.isEmpty() && m_main) m_main->exit();
    scriptsEnded();
}

void WindowSystem::putOnTop(Window* window) {
    m_activated.removeIf([=](const QPointer<Window>& other) { return !other || other == window; });
    m_activated.append(window);
}

/// The window that is being asked whether it may close, unless it has opened a dialog since.
Window* WindowSystem::asked() const {
    const bool asks = !m_asked.isEmpty() && m_asked.last().dialog == QApplication::activeModalWidget();
    return asks ? m_asked.last().window : nullptr;
}

void WindowSystem::showClosing() {
    Window* window = asked();
    if (window && (!window->isVisible() || window->isMinimized())) bringForward(window);
}

QWidget* WindowSystem::front() const {
    if (Window* window = asked(); window && window->isVisible()) return window;
    if (m_coming && m_coming->isVisible()) return m_coming;
    for (QWidget* window : {QApplication::activeWindow(), QApplication::activeModalWidget()})
        if (window && window->isVisible()) return window;
    const auto last =
        std::find_if(m_activated.crbegin(), m_activated.crend(),
                     [](const QPointer<Window>& window) { return window && window->isVisible(); });
    return last == m_activated.crend() ? nullptr : *last;
}

void WindowSystem::activateLast() {
    if (QWidget* window = front()) window->activateWindow();
}

void WindowSystem::post(Window* window, std::function<void()> run) {
    m_posted.push_back({window, std::move(run), waits().size()});
    scriptsEnded();
}

std::deque<WindowSystem::Posted>::iterator WindowSystem::nextPosted() {
    if (!waits().empty() && waits().back()->holdsEvents()) return m_posted.end();
    return std::find_if(m_posted.begin(), m_posted.end(),
                        [](const Posted& posted) { return posted.waits >= waits().size(); });
}

bool WindowSystem::hasWork() {
    return m_scheduled || nextPosted() != m_posted.end() || (waits().empty() && !m_closed.isEmpty());
}

void WindowSystem::scriptsEnded() {
    if (std::exchange(m_scheduled, true)) return;
    QMetaObject::invokeMethod(
        this, [this] { deliver(); }, Qt::QueuedConnection);
}

void WindowSystem::deliver() {
    m_scheduled = false;
    if (scriptRuns() || m_drawing) return; // their end calls this again
    if (runPosted())
        tidyUp();
    else
        QTimer::singleShot(10, this, [this] { scriptsEnded(); });
}

bool WindowSystem::runPosted() {
    for (auto next = nextPosted(); next != m_posted.end(); next = nextPosted()) {
        if (next->window && !isDrawn(*next->window) && next->tries++ < 100) return false;
        const Posted posted = std::move(*next);
        m_posted.erase(next);
        if (posted.window) posted.run();
    }
    return true;
}

void WindowSystem::tidyUp() {
    if (!waits().empty()) return;
    while (m_ending && !m_open.isEmpty()) close(*m_open.last());
    m_ending = false;
    if (m_closed.isEmpty()) return;
    // Closed windows are deleted only when no event loop but run()'s goes on: an open menu of Qt runs a loop
    // of its own, and the button that opened it may belong to a closed window.
    const int ownLoops = m_main ? 1 : 0;
    if (QThread::currentThread()->loopLevel() > ownLoops)
        return QTimer::singleShot(20, this, [this] { scriptsEnded(); });
    const bool wasInView =
        std::ranges::any_of(m_closed, [](const Window* window) { return !window->isMinimized(); });
    qDeleteAll(std::exchange(m_closed, {}));
    if (wasInView) showMinimised(); // else the clerk is at work in another program
}

/// Who has closed the last window on the screen takes the program for ended, though a minimised one may hold
/// text that isn't saved yet.
void WindowSystem::showMinimised() {
    Window* minimised = nullptr;
    for (Window* window : m_open) {
        if (!window->isVisible()) continue;
        if (!window->isMinimized()) return;
        minimised = window;
    }
    if (minimised) bringForward(minimised);
}

void WindowSystem::draw(QWidget& window) {
    if (isBusy()) waitForScreen(200, [&] { return isDrawn(window); });
}

void WindowSystem::waitForScreen(int most, const std::function<bool()>& isDone) {
    if (m_drawing || isDone()) return;
    m_drawing = true;
    QElapsedTimer time;
    time.start();
    while (!isDone() && time.elapsed() < most)
        QCoreApplication::processEvents(QEventLoop::ExcludeUserInputEvents, 10);
    m_drawing = false;
    scriptsEnded();
    // Qt has put keys and clicks aside, and would look at them again only with the next event of the screen.
    QAbstractEventDispatcher::instance()->wakeUp();
}

void WindowSystem::drawUncovered() {
    if (m_drawing || QGuiApplication::platformName() != "xcb") return;
    // What lay below is asked to draw when the window manager has taken the frame away. With a compositor no
    // such request comes, so the wait is short.
    waitForScreen(50, [this] { return !m_uncovered; });
    m_uncovered = false;
}

int WindowSystem::run(const std::function<void()>& first) {
    QEventLoop loop;
    m_main = &loop;
    runScript(first);
    if (!m_open.isEmpty()) loop.exec();
    m_main = nullptr;
    tidyUp();
    return 0;
}

void WindowSystem::end() {
    m_ending = true;
    for (Wait* wait : waits()) wait->end();
    scriptsEnded();
}

static QList<QPointer<QObject>> watchers;

void WindowSystem::watch(QObject* watcher, bool on) {
    watchers.removeIf([=](const QPointer<QObject>& other) { return !other || other == watcher; });
    if (on) watchers.prepend(watcher);
}

bool WindowSystem::eventFilter(QObject* object, QEvent* event) {
    for (const auto all = watchers; const QPointer<QObject>& watcher : all) // one may end another's watch
        if (watcher && watchers.contains(watcher) && watcher->eventFilter(object, event)) return true;
    switch (event->type()) {
    case QEvent::KeyPress: {
        auto* widget = qobject_cast<QWidget*>(object);
        if (!widget) return false; // the native window, which passes the key on to the widget
        auto* window = qobject_cast<Window*>(widget->window());
        const auto* key = static_cast<QKeyEvent*>(event);
        if (window && window->menu() && window->menu()->handleKey(key->keyCombination().toCombined()))
            return true;
        // Alt with a letter that is nobody's access key types nothing.
        return (key->modifiers() & (Qt::AltModifier | Qt::ControlModifier)) == Qt::AltModifier &&
               !key->text().isEmpty() && key->text()[0].isPrint();
    }
    case QEvent::Shortcut: { // Qt would click a moment later, and leave the focus where it is
        auto* button = qobject_cast<QAbstractButton*>(object);
        if (!button || static_cast<QShortcutEvent*>(event)->isAmbiguous()) return false;
        button->setFocus(Qt::ShortcutFocusReason);
        button->click();
        return true;
    }
    case QEvent::Polish: // the wheel scrolls and takes no focus: what is typed goes on where it was
        if (auto* widget = qobject_cast<QWidget*>(object); widget && widget->focusPolicy() == Qt::WheelFocus)
            widget->setFocusPolicy(Qt::StrongFocus);
        return false;
    case QEvent::Hide:
        if (object->isWidgetType() && static_cast<QWidget*>(object)->isWindow()) m_uncovered = true;
        return false;
    case QEvent::Paint:
        if (object->isWindowType()) m_uncovered = false;
        return false;
    case QEvent::WindowActivate:
        m_coming = nullptr;
        if (auto* window = qobject_cast<Window*>(object)) {
            window->setAttribute(Qt::WA_KeyboardFocusChange); // the focus shows before any Tab
            putOnTop(window);
        }
        return false;
    default: return false;
    }
}

void paintNow(QWidget* control) {
    if (!control->isVisible()) return;
    WorkSign::seen();
    WindowSystem::instance().draw(*control->window());
    control->repaint();
}
