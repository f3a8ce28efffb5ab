#pragma once

#include <QObject>

class QKeyEvent;

/// A key held down is one press, in every window and box: Enter doesn't run through form after form, and a
/// box that comes meanwhile isn't answered. Arrows, Backspace, the page keys and text repeat.
class HeldKeys : public QObject {
public:
    explicit HeldKeys(QObject* parent);
    static int pressed(); ///< the key that went down last and is down still, Tab also with Shift; 0 = none

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool comesWithRelease(const QKeyEvent& press) const;
    bool isHeld() const;

    bool m_hasStamps;         ///< the window system stamps key events with a time, which tells a repeat
    int m_pressed = 0;        ///< the last key that went down
    quint64 m_pressedAt = 0;  ///< the time when it really did
    quint64 m_releasedAt = 0; ///< the time when it last came up
    bool m_mayRepeat = false; ///< as it was pressed: Ctrl+N held down never becomes an "n"
};
