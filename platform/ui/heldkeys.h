#pragma once

#include <QObject>

class QKeyEvent;

/// A key held down is one press, in every window and box: Enter doesn't run through form after form, and a
/// box that comes meanwhile isn't answered. Arrows, Backspace and the page keys repeat.
class HeldKeys : public QObject {
public:
    explicit HeldKeys(QObject* parent);
    static int pressed(); ///< the key that went down last and is down still; 0 = none

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool isRepeat(const QKeyEvent& press) const;

    bool m_hasStamps;        ///< the window system stamps key events with a time, which tells a repeat
    quint64 m_pressedAt = 0; ///< the time when the last key really went down
    int m_released = 0;      ///< the last key that came up
    quint64 m_releasedAt = 0;
};
