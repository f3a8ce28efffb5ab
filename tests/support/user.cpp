/*
 * Acts on windows through synthetic mouse and key events, as somebody at the screen would. A
 * control is looked up by name and must be visible, its window is made active, the event goes to
 * the window, and settle() then runs what follows from it. Lists, edits and cells are worked by
 * combining these clicks and keys. A control or line that can't be found throws, with the class of
 * the window and the name in the message.
 */
#include "tests/support/user.h"

#include "platform/ui/controls.h"
#include "platform/ui/menu.h"
#include "platform/ui/openlist.h"
#include "platform/ui/script.h"
#include "platform/ui/windowsystem.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QElapsedTimer>
#include <QScrollArea>
#include <QTest>
#include <QWindow>

namespace {

// Waits a second at most and goes on either way, so that a test can also click on a blocked window
// and see that nothing happens.
void makeActive(QWidget* window) {
    if (window->isActiveWindow()) return;
    window->activateWindow();
    (void)QTest::qWaitForWindowActive(window, 1000); // a blocked window never is
}

[[noreturn]] void stop(const Window& window, const QString& control, const char* fault) {
    throw std::runtime_error((window.className() + ": " + control + fault).toStdString());
}

// Doesn't return null: a missing control and a hidden one each throw with a message of their own.
QWidget* find(Window& window, const QString& control) {
    QWidget* found = window.control(control);
    if (!found) stop(window, control, " isn't there");
    if (!found->isVisible()) stop(window, control, " can't be seen");
    return found;
}

QPoint clickable(const QWidget* control) {
    // Check boxes and radio buttons react only on their mark and label. The middle of a wide one
    // may lie beyond both, so the click goes near the left edge.
    const bool box = qobject_cast<const QCheckBox*>(control) || qobject_cast<const QRadioButton*>(control);
    return box ? QPoint(8, control->height() / 2) : control->rect().center();
}

void pressKey(QWindow* window, Qt::Key key, const QString& text, Qt::KeyboardModifiers modifiers = {}) {
    QTest::sendKeyEvent(QTest::Click, window, key, text, modifiers);
}

// A control that isn't a list box has no lines, and stops with the same message as an unknown
// text. Of several equal lines the first is taken.
void clickLine(Window& window, const QString& list, const QString& text, bool twice) {
    auto* box = qobject_cast<ListBox*>(find(window, list));
    const auto lines = box ? box->findItems(text, Qt::MatchExactly) : QList<QListWidgetItem*>();
    if (lines.isEmpty()) stop(window, list, " has no such line");
    // The rectangle below is relative to the visible part, so the line has to be scrolled into it
    // first.
    box->scrollToItem(lines.first());
    clickAt(box->viewport(), box->visualItemRect(lines.first()).center(), twice);
}

} // namespace

// Handles events at least once, and again while work is left. The five seconds are checked between
// the rounds; when they are over it returns without failing the test.
void settle() {
    QElapsedTimer time;
    time.start();
    const auto isBusy = [] { // while a menu or list is open focus scripts wait: settle() doesn't
        return WindowSystem::instance().hasWork() ||
               (focusScriptsWait() && !QApplication::activePopupWidget() && !OpenList::window());
    };
    do QCoreApplication::processEvents(QEventLoop::AllEvents, 1000); // returns when no events are left
    while (isBusy() && time.elapsed() < 5000);
}

void clickAt(QWidget* control, const QPoint& place, bool twice) {
    QWidget* window = control->window();
    makeActive(window);
    // Scrolling moves the control, so every scroll area around it has its turn before the place is
    // mapped to the window.
    for (QWidget* parent = control->parentWidget(); parent; parent = parent->parentWidget())
        if (auto* scroller = qobject_cast<QScrollArea*>(parent)) scroller->ensureWidgetVisible(control);
    const QPoint inWindow = control->mapTo(window, place);
    // The click that has opened this window may not have returned yet: both are no double click.
    QTest::lastMouseTimestamp += QTest::mouseDoubleClickInterval;
    if (twice)
        QTest::mouseDClick(window->windowHandle(), Qt::LeftButton, {}, inWindow);
    else
        QTest::mouseClick(window->windowHandle(), Qt::LeftButton, {}, inWindow);
    settle();
}

void click(Window& window, const QString& control) {
    QWidget* found = find(window, control);
    clickAt(found, clickable(found));
}

void press(Window& window, const char* key) {
    makeActive(&window);
    const QKeyCombination keys = QKeySequence(key)[0];
    // With Alt a keyboard sends the letter, too.
    const bool printable =
        keys.key() < 0x80 && !(keys.keyboardModifiers() & ~(Qt::ShiftModifier | Qt::AltModifier));
    // Alt+V carries the text "V" and Ctrl+S none. Return, Tab and Delete have key codes above 0x80
    // and carry none either.
    pressKey(window.windowHandle(), keys.key(), printable ? QString(QChar(keys.key())) : QString(),
             keys.keyboardModifiers());
    settle();
}

void type(Window& window, const QString& text) {
    makeActive(&window);
    // The key code is that of the capital letter, while the text keeps its case: "a" goes out as
    // Key_A with "a". The window settles once, after the last letter.
    for (QChar letter : text) pressKey(window.windowHandle(), Qt::Key(letter.toUpper().unicode()), letter);
    settle();
}

void fill(Window& window, const QString& edit, const QString& text) {
    click(window, edit);
    press(window, "Ctrl+A");
    // Makes an empty text clear the edit, as type() then sends no key.
    press(window, "Delete");
    type(window, text);
}

void choose(Window& window, const QString& list, const QString& item) {
    QWidget* found = find(window, list);
    if (qobject_cast<ListBox*>(found)) return clickLine(window, list, item, false);
    auto* drop = qobject_cast<QComboBox*>(found);
    const int index = drop ? drop->findText(item, Qt::MatchExactly) : -1;
    if (index < 0) stop(window, list, " has no such item");
    clickAt(drop, clickable(drop));
    // This only moves the cursor in the open list; the Return below takes the entry.
    drop->view()->setCurrentIndex(drop->model()->index(index, 0));
    pressKey(window.windowHandle(), Qt::Key_Return, "\r");
    settle();
}

void doubleClick(Window& window, const QString& listBox, const QString& item) {
    clickLine(window, listBox, item, true);
}

void chooseMenu(Window& window, const QString& path) {
    QAction* action = window.menu() ? window.menu()->item(path) : nullptr;
    if (!action) stop(window, path, " isn't there");
    action->trigger(); // does nothing when it is disabled
    settle();
}

void clickCloseBox(Window& window) {
    // Names the close() of QWidget, which asks the window by a close event, whatever Window
    // declares under that name.
    static_cast<QWidget&>(window).close();
    settle();
}

void screenshot(QWidget& window, const QString& name) {
    const QString folder = qEnvironmentVariable("VEMU_SCREENSHOTS");
    if (!folder.isEmpty()) window.grab().save(folder + '/' + name + ".png");
}
