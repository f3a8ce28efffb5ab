#pragma once

#include <QScrollArea>

/// Where a window's controls live. It scrolls where the screen is too small for them.
class WindowBody : public QScrollArea {
    Q_OBJECT
public:
    WindowBody();
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;
    static constexpr int ofNext = 50; ///< so much of what comes next
    /// Scrolls the window until this part of a control is in view, with that much around it.
    static void reveal(const QWidget& control, const QRect& part, int around = ofNext);

protected:
    bool eventFilter(QObject* object, QEvent* event) override;
};
