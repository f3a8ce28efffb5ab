#pragma once

#include <functional>
#include <QObject>

class QMouseEvent;
class QWidget;

/// Looks at clicks, access keys and Ctrl+Tab before they take the focus from a cell that is being typed in.
/// When the typed text is refused the control never hears of them: no button stays pressed, no radio button
/// switches.
class LeaveGuard : public QObject {
public:
    /// `accept` is called before `control` loses the focus; false = the focus stays.
    LeaveGuard(QWidget* control, std::function<bool()> accept);

    void watch(bool on);

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool leavesFor(QWidget* target) const;
    bool mayPress(QWidget& window, const QMouseEvent& press);

    QWidget* m_control;
    std::function<bool()> m_accept;
    bool m_refused = false; ///< a press was refused: nobody gets its release either
};
