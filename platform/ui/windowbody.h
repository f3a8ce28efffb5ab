#pragma once

#include <QScrollArea>

/// Where a window's controls live. It scrolls where the screen is too small for them.
class WindowBody : public QScrollArea {
    Q_OBJECT
public:
    WindowBody();
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;
    /// Scrolls the window until this part of a control is in view.
    static void reveal(const QWidget& control, const QRect& part);

protected:
    bool eventFilter(QObject* object, QEvent* event) override;
};
