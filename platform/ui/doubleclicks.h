#pragma once

#include <QObject>
#include <QPointer>
#include <QPointF>

class QMouseEvent;

/// Both halves of a double click belong to the window that the first one has hit. Where that one has opened
/// or closed a box, a window, a list or a menu, the second would press whatever lies there now: it does
/// nothing. Nor does a third.
class DoubleClicks : public QObject {
public:
    explicit DoubleClicks(QObject* parent);

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool goesOn(const QMouseEvent& press); ///< whether it belongs to the press before

    QPointer<QObject> m_hit; ///< the window of the last press
    bool m_isDouble = false; ///< the last press went on with one before
    quint64 m_time = 0;      ///< when and where the last press was
    QPointF m_place;
    bool m_strays = false; ///< the mouse button has gone down for a second half that belongs elsewhere
};

bool isSecondHalf(const QMouseEvent& press);
