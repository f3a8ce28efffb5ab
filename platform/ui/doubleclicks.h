#pragma once

#include <QObject>
#include <QPointer>
#include <QPointF>

class QMouseEvent;

/// Both halves of a double click belong to the window that the first one has hit. Where that one has opened
/// or closed a box, a window, a list or a menu, the second would press whatever lies there now: it does
/// nothing. A window with a new title counts as another one: a double click on Next passes over no section.
/// Before and behind a box, where a wrong click would answer a question that nobody has read, the same holds
/// for a third click, and for a hand that trembles more than Qt allows.
class DoubleClicks : public QObject {
public:
    explicit DoubleClicks(QObject* parent);

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool comesSoon(const QMouseEvent& press);

    QPointer<QObject> m_hit; ///< the window of the last press that counted
    QString m_title;         ///< which title it had
    bool m_hitBox = false;   ///< it was a box
    quint64 m_time = 0;      ///< when and where the last press was
    QPointF m_place;
    bool m_strays = false; ///< the mouse button has gone down for a second half that belongs elsewhere
};

bool isSecondHalf(const QMouseEvent& press);
