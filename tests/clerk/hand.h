#pragma once

#include <functional>
#include <QCoreApplication>
#include <QElapsedTimer>
#include <QMetaObject>
#include <QPoint>
#include <QString>

/// The clerk sits in a thread of his own, since the windows can wait for him in the middle of a script. see()
/// looks something up in their thread.
template <class Look> auto see(Look look) {
    std::invoke_result_t<Look> seen;
    QMetaObject::invokeMethod(
        qApp, [&] { seen = look(); }, Qt::BlockingQueuedConnection);
    return seen;
}

bool hasWindowManager(); ///< waits up to a second for one
/// Whether the windows still have something to do; `inFront`: one of them should have the keys.
bool isBusy(bool inFront);

/// Mouse and keyboard of the screen. Everything goes through the window system, as from a real hand, and each
/// call returns when all that it caused has happened.
class Hand {
public:
    Hand();
    ~Hand();
    Hand(const Hand&) = delete;
    Hand& operator=(const Hand&) = delete;

    /// Presses the button at a place, and lets it go as far away as the hand trembles.
    void click(const QPoint& place, const QPoint& tremble = {}, int button = 1);
    /// `between`: done between the two halves.
    void doubleClick(const QPoint& place, const QPoint& tremble = {},
                     const std::function<void()>& between = {});
    void turnWheel(const QPoint& place, bool down);
    void press(const QString& keys); ///< "Tab", "Ctrl+S", "Alt+Down"
    void type(const QString& text);
    /// Goes to another program for a moment.
    void visitOtherWindow();

private:
    void moveTo(const QPoint& place);
    void rest(const QPoint& place); ///< so that two clicks at one place are two, not a double one
    void strike(unsigned long letter, int held = 0);
    void settle(bool here = true);

    struct Screen;
    Screen* m_screen;
    QPoint m_clicked;
    QElapsedTimer m_sinceClick;
};
