#pragma once

#include <QElapsedTimer>
#include <QPointer>
#include <QWidget>

/// Work that shows nothing new for a second tells in the title of its window that it goes on. The title is
/// the one part of a window that can be drawn anew in the middle of a statement: the window manager does it.
class WorkSign {
public:
    WorkSign() : m_outer(std::exchange(s_innermost, this)) { m_silent.start(); }
    ~WorkSign();
    WorkSign(const WorkSign&) = delete;
    WorkSign& operator=(const WorkSign&) = delete;

    void goOn();             ///< called often while the work lasts
    static void statement(); ///< goOn() for the innermost work, from within a running statement
    /// The innermost work has shown something itself, or begins anew after an answer.
    static void seen();

private:
    void remove();

    static WorkSign* s_innermost;
    WorkSign* const m_outer;
    QElapsedTimer m_silent;
    qint64 m_seconds = 0; ///< the seconds without news that the title tells
    QPointer<QWidget> m_window;
};
