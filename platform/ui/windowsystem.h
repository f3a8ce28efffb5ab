#pragma once

#include "platform/ui/window.h"

#include <deque>

class QEventLoop;
class TypedAhead;

/// The open windows, the events still to come, and the end of the program. One object.
class WindowSystem : public QObject {
public:
    static WindowSystem& instance();

    const QList<Window*>& windows() const { return m_open; } ///< the oldest first, hidden ones too
    void open(Window* window, const QString& className, const Value& parameter, Window* parent);
    void bringForward(Window* window);
    bool close(Window& window);
    /// The window over which a box or dialog belongs: one that is being asked whether it may close, else the
    /// active one, or the one that will be: for a moment after a window has closed, none is active.
    QWidget* front() const;
    void showClosing();           ///< a hidden window that asks while it closes comes on the screen
    void activateLast();          ///< activates the window in front, where no window manager does
    void discard(Window& window); ///< closes it without asking
    bool allowsUserToClose(const Window& window) const;

    /// Shows all events of the program to the eventFilter() of `watcher`; who came last sees them first. The
    /// second half of a double click that belongs elsewhere, or the repeat of a held key, is never among
    /// them.
    static void watch(QObject* watcher, bool on = true);

    void post(Window* window, std::function<void()> run);
    void scriptsEnded(); ///< time for posted events, and for deleting closed windows
    /// Runs the posted events whose time has come. False: the next one waits until its window is drawn.
    bool runPosted();
    bool hasWork(); ///< whether posted events or closed windows are still waiting for scriptsEnded()
    /// Waits for something that the screen does, at most so many milliseconds. No script runs meanwhile, and
    /// keys and clicks wait, too.
    void waitForScreen(int most, const std::function<bool()>& isDone);
    /// Waits until a window that a running script has opened is on the screen.
    void draw(QWidget& window);
    /// Draws what lay under a box, dialog, menu or list that is closed now. Where the screen keeps no picture
    /// of each window, the closed one would stay visible until the script ends.
    void drawUncovered();

    /// Asks every window whether it may close, the newest first, and closes none. False, too, while a command
    /// runs or a box stands.
    bool mayEnd();
    int run(const std::function<void()>& first);
    void end();
    bool isEnding() const { return m_ending; }

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    struct Posted {
        QPointer<Window> window;
        std::function<void()> run;
        /// How many waits were running when the event was posted: a dialog opened later in the same script
        /// must not run it.
        size_t waits;
        int tries = 0;
    };
    WindowSystem();
    void openModal(Window* window);
    void show(Window* window, QWidget* opener);
    void putOnTop(Window* window);
    void deliver();
    std::deque<Posted>::iterator nextPosted();
    void tidyUp();
    void showMinimised();
    Window* asked() const;

    struct Asked {
        Window* window;
        QPointer<QWidget> dialog; ///< the dialog that was open before the question
    };
    TypedAhead* m_typedAhead;
    QList<Window*> m_open;
    QList<Asked> m_asked;    ///< windows being asked whether they may close, the innermost question last
    QList<Window*> m_closed; ///< not yet deleted: their scripts may still be on the stack
    QList<QPointer<Window>> m_activated; ///< in the order in which they were last active
    QPointer<Window> m_coming; ///< a window brought forward that the screen hasn't made the active one yet
    QHash<Window*, QPointer<Window>> m_parents;
    std::deque<Posted> m_posted;
    QEventLoop* m_main = nullptr;
    bool m_scheduled = false, m_drawing = false, m_ending = false;
    bool m_uncovered = false; ///< a window has gone, and none has been asked yet to draw what lay below
};

/// Repaints a control now, inside a script that goes on for long.
void paintNow(QWidget* control);
