/*
 * Runs a window's events and scripts and looks after its size, place and focus. Control scripts
 * come from a map keyed by control and event name, window events from a slot found by name; both
 * run inside runScript() and are dropped once m_closed is set. Closing goes through WindowSystem,
 * which asks closequery, triggers close_ and then sets m_closed. Work that must wait for the
 * current script is posted there too.
 */
#include "platform/ui/window.h"

#include "platform/system/log.h"
#include "platform/ui/controlevents.h"
#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/keykinds.h"
#include "platform/ui/menu.h"
#include "platform/ui/script.h"
#include "platform/ui/windowbody.h"
#include "platform/ui/windowsystem.h"

#include <QApplication>
#include <QCloseEvent>
#include <QMetaMethod>
#include <QScreen>
#include <QStatusBar>
#include <QTimer>

namespace {

Qt::WindowFlags flagsOf(Window::Kind kind) {
    switch (kind) {
    case Window::Frame: return Qt::Window;
    case Window::ModalNoClose: return Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint;
    case Window::Banner: return Qt::Dialog | Qt::FramelessWindowHint;
    case Window::PopUp:
        return Qt::Window | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowSystemMenuHint |
               Qt::WindowMinimizeButtonHint | Qt::WindowCloseButtonHint;
    default: return Qt::Dialog | Qt::WindowTitleHint | Qt::WindowSystemMenuHint | Qt::WindowCloseButtonHint;
    }
}

/// The slot that an event's name stands for. Slots of Qt itself, such as hide(), are no events.
QMetaMethod findEvent(const Window& window, QString name) {
    name = name.toLower();
    if (name == "close") name = "close_";
    if (name == "show") name = "show_again";
    const QMetaObject* type = window.metaObject();
    // The form with an int is tried first, so it wins where a class has both. Indexes below
    // Window's method count belong to Window or Qt, which is why "hide" finds nothing.
    for (const char* arguments : {"(int)", "()"}) {
        const int index = type->indexOfMethod((name + arguments).toLatin1());
        if (index >= Window::staticMetaObject.methodCount()) return type->method(index);
    }
    return {};
}

} // namespace

Window::Window(Kind kind) : QMainWindow(nullptr, flagsOf(kind)), m_kind(kind) {
    // m_body is the widget inside the scroller, so whatever add() creates scrolls along.
    // setVisible() casts the central widget to WindowBody without a check, so it must stay one.
    auto* scroller = new WindowBody;
    m_body = scroller->widget();
    setCentralWidget(scroller);
    setContextMenuPolicy(Qt::PreventContextMenu); // Qt's own menu would hide toolbars
    if (kind == Frame) addStatusLine();
}

Window::~Window() = default;

void Window::addStatusLine() {
    m_status = new Label;
    // Ignored keeps a long status text from widening the window.
    m_status->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred);
    statusBar()->addWidget(m_status, 1);
}

QWidget* Window::findControl(const QString& name) const {
    for (QWidget* control : m_body->findChildren<QWidget*>())
        if (control->objectName().compare(name, Qt::CaseInsensitive) == 0) return control;
    return nullptr;
}

void Window::on(QWidget* control, const char* event, std::function<void()> script) {
    const QByteArray name = QByteArray(event).toLower();
    Q_ASSERT_X(
        QByteArrayList({"clicked", "selectionchanged", "modified", "getfocus", "losefocus", "doubleclicked"})
            .contains(name),
        "Window::on", event);
    // A second on() for the same event replaces the script but adds no second hook, so one click
    // still runs one script: trigger() looks it up afresh.
    const bool first = m_scripts.insert_or_assign({control, name}, std::move(script)).second;
    if (first) whenUserCauses(control, name, [=, this] { trigger(control, name); });
}

void Window::trigger(QWidget* control, const char* event) {
    const auto script = m_scripts.find({control, QByteArray(event).toLower()});
    if (script == m_scripts.end() || m_closed) return;
    runScript([&] {
        // The copy lets a script replace itself with on() while it runs.
        if (!m_closed) std::function(script->second)(); // a question on leaving a control may have closed it
    });
}

void Window::trigger(const QString& event, int number) {
    if (m_closed) return;
    const QMetaMethod method = findEvent(*this, event);
    if (!method.isValid()) {
        static const QStringList sentToAll{"open", "show_again", "close_", "ue_opened_again"};
        if (!sentToAll.contains(event)) logLine("The window " + m_className + " has no event " + event);
        return;
    }
    runScript([&] {
        if (m_closed) return;
        if (method.parameterCount())
            method.invoke(this, Qt::DirectConnection, Q_ARG(int, number));
        else
            method.invoke(this, Qt::DirectConnection);
    });
}

void Window::post(const QString& event) {
    WindowSystem::instance().post(this, [=, this] { trigger(event); });
}

bool Window::close() { return WindowSystem::instance().close(*this); }

void Window::closeEvent(QCloseEvent* event) {
    // A window already closed accepts at once. Otherwise close() is called only when the user may
    // close, thus not for ModalNoClose nor while a script runs.
    event->setAccepted(m_closed || (WindowSystem::instance().allowsUserToClose(*this) && close()));
}

void Window::keyPressEvent(QKeyEvent* event) {
    const int key = event->key();
    if (key == Qt::Key_Escape && m_kind == Modal) {
        // QWidget::close() would let a click on the close box hide the window while it asks whether to save.
        if (WindowSystem::instance().allowsUserToClose(*this)) close();
    } else if (isEnter(key)) {
        // Enter leaves the focus where it is, so "modified" has to be triggered here, before the
        // click. That script may move the focus, hence focusWidget() is asked again below.
        if (takeTyped(focusWidget())) trigger(focusWidget(), "modified");
        auto* button = qobject_cast<QPushButton*>(focusWidget());
        if (!button) button = m_defaultButton;
        event->setAccepted(button && button->isEnabled()); // data windows ask whether Enter has had a task
        if (button) button->click();
    } else {
        QMainWindow::keyPressEvent(event);
    }
}

void Window::setDefaultButton(Button* button) {
    if (m_defaultButton) m_defaultButton->setDefault(false);
    m_defaultButton = button;
    if (button) button->setDefault(true); // only its look: keyPressEvent() presses it
}

void Window::setFocusOn(QWidget* control) {
    if (control->isEnabled()) return control->setFocus();
    // Qt ignores setFocus() on a disabled control, so the attempt waits until the script has
    // ended. The control may be deleted by then, hence the QPointer.
    WindowSystem::instance().post(this, [control = QPointer(control)] {
        if (control) control->setFocus();
    });
}

/// The cells of a data window are no controls of their own.
static QWidget* controlOf(QWidget* focus) {
    DataView* grid = DataView::around(focus);
    return grid ? grid : focus;
}

void Window::focusMoved(QWidget* now) {
    if (now == m_focus) return; // back from a box or another window
    const QPointer<QWidget> before = std::exchange(m_focus, now);
    // What is clicked is in view, and stays under the mouse for a second click. Else the window scrolls as
    // soon as no script moves the focus on.
    if (before && !QApplication::mouseButtons())
        WindowSystem::instance().post(this, [=, this] {
            // The control may be deleted before this runs; m_focus is then null, and the
            // comparison fails before the pointer is used.
            if (now == m_focus && !QApplication::mouseButtons()) WindowBody::reveal(*now, now->rect());
        });
    QWidget *left = controlOf(before), *entered = controlOf(now);
    // Two cells of one data view give the same control here, so moving between them causes no
    // event.
    if (left == entered) return;
    // Leaving an edited field a for b hands over "modified" and "losefocus" of a, then "getfocus"
    // of b. "modified" needs no look into m_scripts, as trigger() ignores a missing script.
    for (const auto& [control, event] : {std::pair{left, "losefocus"}, {entered, "getfocus"}}) {
        if (!control) continue;
        if (control == left && takeTyped(control)) focusLeft([=, this] { trigger(control, "modified"); });
        if (m_scripts.contains({control, event})) focusLeft([=, this] { trigger(control, event); });
    }
}

void Window::setMenu(const QString& menuClass) {
    delete m_menu;
    m_menu = new Menu(*this, menuClass);
}

void Window::setStatus(const QString& text) {
    // statusBar() would create an empty bar in a window that has none, so return before calling
    // it.
    if (!m_status) return;
    statusBar()->clearMessage(); // which may show a menu item's help
    m_status->setText(text);
    paintNow(statusBar());
}

void Window::startTimer(int seconds) {
    if (!m_timer) {
        m_timer = new QTimer(this);
        connect(m_timer, &QTimer::timeout, this, [this] {
            // A tick during a script is skipped, not made up for: the next comes a full interval
            // later.
            if (!scriptRuns()) trigger("timer");
        });
    }
    seconds > 0 ? m_timer->start(seconds * 1000) : m_timer->stop();
}

void Window::maximise() { setWindowState(windowState() | Qt::WindowMaximized); }

void Window::centre() {
    // Before the first showing only the wish is kept; fitToScreen() moves the window once its size
    // is settled.
    m_centred = true;
    if (isVisible()) moveToCentre();
}

void Window::setVisible(bool visible) {
    const bool wasVisible = isVisible();
    // True if the window had been shown before this call. Hiding one that was never shown leaves
    // m_shown false, so its first showing still fits it to the screen and triggers no show_again.
    const bool again = std::exchange(m_shown, m_shown || visible);
    if (visible && !again) fitToScreen();
    if (visible && again && !wasVisible && isMaximized())
        static_cast<WindowBody*>(centralWidget())->waitToGrow();
    QMainWindow::setVisible(visible);
    if (visible && again && !wasVisible) {
        activateWindow();
        trigger("show_again");
    }
    if (!visible && wasVisible) WindowSystem::instance().activateLast();
}

void Window::fitToScreen() {
    const QSize frame(8, 36); // what the window manager adds, roughly
    const QSize room = screen()->availableGeometry().size() - frame;
    setMinimumSize(minimumSize().boundedTo(room));
    QSize wanted = testAttribute(Qt::WA_Resized) ? size() : sizeHint();
    if (wanted.height() > room.height()) // its scroll bar takes no room from the controls
        wanted.rwidth() += style()->pixelMetric(QStyle::PM_ScrollBarExtent);
    // With 1016 x 732 of room and a scroll bar of 16, a wanted 600 x 900 becomes 616 x 900 and
    // then 616 x 732.
    const QSize fitting = wanted.boundedTo(room);
    if (m_kind == PopUp && !isMaximized())
        setFixedSize(fitting);
    else
        resize(fitting);
    if (m_centred) moveToCentre();
}

void Window::moveToCentre() {
    const QRect room = screen()->availableGeometry();
    QRect frame = frameGeometry();
    frame.moveCenter(room.center());
    // A frame 1100 wide on a screen 1024 wide would start near -38; qMax keeps its left edge, and
    // likewise its top, in view.
    move(qMax(room.left(), frame.left()), qMax(room.top(), frame.top()));
}
