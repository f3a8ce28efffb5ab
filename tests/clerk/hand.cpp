/*
 * Plays mouse and keyboard through XTest on an X connection of its own, and finds out when the
 * program is done with them. The actions queue fake events and end in settle(), which sends a
 * numbered mark after them to a hidden window of the program. A filter in the windows' thread
 * notes the mark and counts the other events, while the clerk's thread polls both numbers. Quiet
 * means that the mark is through, nothing is busy, the window manager has answered and no event
 * has come since the last such round.
 */
#include "tests/clerk/hand.h"

#include <atomic>
#include <QAbstractNativeEventFilter>
#include <QApplication>
#include <QThread>
#include <QWindow>
#include <X11/extensions/XTest.h>
#include <X11/XKBlib.h>
#include <X11/Xlib.h>
#include <xcb/xcb.h>

namespace {

/// Counts what comes from the window system, and sees the marks that the hand sends behind its own events.
class Arrivals : public QAbstractNativeEventFilter {
public:
    // Atomic, since the filter writes them in the windows' thread and settle() reads them in the
    // clerk's.
    std::atomic<int> count = 0;
    std::atomic<long> mark = 0;

    bool nativeEventFilter(const QByteArray&, void* message, qintptr*) override {
        const auto* event = static_cast<xcb_generic_event_t*>(message);
        const auto* sent = static_cast<xcb_client_message_event_t*>(message);
        // The mask drops the bit that X sets on events from XSendEvent, which the marks carry.
        // Other client messages count as ordinary events.
        if ((event->response_type & 0x7f) != XCB_CLIENT_MESSAGE || sent->type != XCB_ATOM_INTEGER)
            return count++, false;
        // A mark is swallowed and not counted: otherwise settle() would raise the very count that
        // it waits to see unchanged.
        mark = sent->data.data32[0];
        return true;
    }
};

XEvent clientMessage(Window window, Atom type, long data = 0) {
    XEvent event = {};
    event.xclient.type = ClientMessage;
    event.xclient.window = window;
    event.xclient.message_type = type;
    event.xclient.format = 32;
    event.xclient.data.l[0] = data;
    return event;
}

/// Asks the window manager something harmless. It works in turn, so its answer tells that all earlier
/// requests are done.
bool asksWindowManager(Display* display) {
    const Window root = DefaultRootWindow(display);
    const Window window = XCreateSimpleWindow(display, root, 0, 0, 1, 1, 0, 0, 0);
    // Chosen before the question goes out, or the answer could be missed: the manager replies by
    // setting a property on this window.
    XSelectInput(display, window, PropertyChangeMask);
    XEvent question = clientMessage(window, XInternAtom(display, "_NET_REQUEST_FRAME_EXTENTS", False));
    XSendEvent(display, root, False, SubstructureRedirectMask | SubstructureNotifyMask, &question);
    XEvent answer;
    bool answered = false;
    // 5000 naps of 200 µs make about a second, after which there counts as no manager.
    for (int i = 0; i < 5000 && !answered; i++) {
        answered = XCheckWindowEvent(display, window, PropertyChangeMask, &answer);
        if (!answered) QThread::usleep(200);
    }
    XDestroyWindow(display, window);
    XSync(display, False);
    return answered;
}

} // namespace

struct Hand::Screen {
    Display* display = XOpenDisplay(nullptr);
    Arrivals arrivals;
    QWindow letterBox; ///< never shown; takes the marks
    Window address = 0;
    long sent = 0;
};

Hand::Hand() {
    // Made in the windows' thread, where Qt wants its windows and event filters. winId() creates
    // the X window without showing it.
    m_screen = see([] {
        auto* screen = new Screen;
        screen->address = screen->letterBox.winId();
        qApp->installNativeEventFilter(&screen->arrivals);
        return screen;
    });
    moveTo({0, 0});
    settle();
}

Hand::~Hand() { XCloseDisplay(m_screen->display); } // the other members live until the program ends

bool hasWindowManager() {
    Display* display = XOpenDisplay(nullptr);
    if (!display) return false;
    const bool answers = asksWindowManager(display);
    XCloseDisplay(display);
    return answers;
}

/// Waits until everything that was sent has arrived at the windows and at their manager, and both have
/// answered.
void Hand::settle(bool here) {
    QElapsedTimer time;
    time.start();
    // The -1 equals no count, so at least two rounds are needed. With counts of 40, 43 and 43 the
    // third one ends it. A busy round leaves `before` as it was. After ten seconds it gives up
    // without a word.
    for (int before = -1; time.elapsed() < 10000;) {
        XEvent mark = clientMessage(m_screen->address, XCB_ATOM_INTEGER, ++m_screen->sent);
        XSendEvent(m_screen->display, m_screen->address, False, NoEventMask, &mark);
        XSync(m_screen->display, False);
        while (m_screen->arrivals.mark < m_screen->sent && time.elapsed() < 10000) QThread::usleep(200);
        const bool busy = see([=] { return isBusy(here); });
        const bool managed = asksWindowManager(m_screen->display);
        if (managed && !busy && std::exchange(before, m_screen->arrivals.count) == m_screen->arrivals.count)
            return;
    }
}

void Hand::moveTo(const QPoint& place) {
    XTestFakeMotionEvent(m_screen->display, -1, place.x(), place.y(), 0);
}

void Hand::rest(const QPoint& place) {
    // With an interval of 400 ms the pause is 420: a click 150 ms after the last one and less than
    // 20 pixels away waits another 270.
    const int pause = see([] { return QApplication::doubleClickInterval(); }) + 20;
    if (m_sinceClick.isValid() && (place - m_clicked).manhattanLength() < 20 &&
        m_sinceClick.elapsed() < pause)
        QThread::msleep(pause - m_sinceClick.elapsed());
    m_clicked = place;
}

void Hand::click(const QPoint& place, const QPoint& tremble, int button) {
    rest(place);
    moveTo(place);
    XTestFakeButtonEvent(m_screen->display, button, True, 0);
    // The pointer moves while the button is down, so a tremble reaches the window as a tiny drag.
    moveTo(place + tremble);
    XTestFakeButtonEvent(m_screen->display, button, False, 0);
    settle();
    m_sinceClick.start(); // on a busy machine the window sees it late
}

void Hand::doubleClick(const QPoint& place, const QPoint& tremble, const std::function<void()>& between) {
    rest(place);
    moveTo(place);
    for (const int half : {1, 2}) {
        XTestFakeButtonEvent(m_screen->display, 1, True, 0);
        if (half == 1) moveTo(place + tremble);
        XTestFakeButtonEvent(m_screen->display, 1, False, 0);
        // Sends the first half off before the sleep; it could otherwise wait in Xlib's buffer and
        // arrive together with the second.
        XSync(m_screen->display, False);
        if (half == 2) break;
        QThread::msleep(60); // the program has seen the first half before the second comes
        if (between) between();
    }
    settle();
    m_sinceClick.start(); // a third click in one go would be another matter
}

void Hand::turnWheel(const QPoint& place, bool down) {
    moveTo(place);
    // X knows the wheel as buttons 4 and 5; one press and release is one notch.
    for (const int pressed : {True, False})
        XTestFakeButtonEvent(m_screen->display, down ? Button5 : Button4, pressed, 0);
    settle();
}

void Hand::strike(unsigned long letter, int held) {
    const KeyCode key = XKeysymToKeycode(m_screen->display, letter);
    const KeyCode shift = XKeysymToKeycode(m_screen->display, XStringToKeysym("Shift_L"));
    // The key's plain symbol tells whether Shift is needed: "A" sits on the key that gives "a", so
    // it is.
    const bool isShifted = XkbKeycodeToKeysym(m_screen->display, key, 0, 0) != letter;
    if (isShifted) XTestFakeKeyEvent(m_screen->display, shift, True, 0);
    XTestFakeKeyEvent(m_screen->display, key, True, 0);
    if (held) XSync(m_screen->display, False), QThread::msleep(held);
    XTestFakeKeyEvent(m_screen->display, key, False, 0);
    if (isShifted) XTestFakeKeyEvent(m_screen->display, shift, False, 0);
}

void Hand::press(const QString& keys) {
    static const QHash<QString, const char*> modifiers{
        {"Ctrl", "Control_L"}, {"Alt", "Alt_L"}, {"Shift", "Shift_L"}};
    QStringList names = keys.split('+');
    const QByteArray last = names.takeLast().toLatin1();
    const auto hold = [&](int down) {
        for (const QString& name : names)
            XTestFakeKeyEvent(m_screen->display,
                              XKeysymToKeycode(m_screen->display, XStringToKeysym(modifiers[name])), down, 0);
    };
    hold(True);
    // A single letter is made small, or strike() would add Shift: "Ctrl+S" is Ctrl with s. Longer
    // names are X's own, in which capitals matter, such as "Escape".
    strike(XStringToKeysym(last.size() == 1 ? last.toLower() : last));
    hold(False);
    settle();
}

/// Between two equal letters the screen pauses: the first comes up and the second goes down at one time.
void Hand::type(const QString& text) {
    for (qsizetype i = 0; i < text.size(); i++) {
        const bool isDouble = i + 1 < text.size() && text[i] == text[i + 1];
        // For printable Latin-1 the character's code is also its X keysym. In "100" just the first
        // zero is held.
        strike(text[i].unicode(), isDouble ? 150 : 0);
    }
    settle();
}

void Hand::visitOtherWindow() {
    Display* display = m_screen->display;
    const Window other = XCreateSimpleWindow(display, DefaultRootWindow(display), 0, 0, 200, 100, 0, 0, 0);
    XMapRaised(display, other);
    XSync(display, False);
    QElapsedTimer time;
    time.start();
    // The new window belongs to another X client, so Qt has no active window once the focus has
    // moved there.
    while (time.elapsed() < 5000 && see([] { return QApplication::activeWindow() != nullptr; }))
        QThread::msleep(2);
    // None of the program's windows should have the keys now; after the other window is gone, the
    // second settle() expects them back.
    settle(false);
    XDestroyWindow(display, other);
    settle();
}
