#pragma once

#include <QObject>
#include <QPointer>

class QMouseEvent;

/// Both halves of a double click belong to the window that the first one has hit. Where that one has opened
/// or closed a box, a window, a list or a menu, the second would press whatever lies there now: it does
/// nothing.
class DoubleClicks : public QObject {
public:
    explicit DoubleClicks(QObject* parent);

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    QPointer<QObject> m_hit; ///< the window of the last press
    bool m_strays = false;   ///< the mouse button has gone down for a second half that belongs elsewhere
};

bool isSecondHalf(const QMouseEvent& press);
