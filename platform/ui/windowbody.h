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
    /// A maximised window that is shown again comes in its former size and grows within a moment. The
    /// controls keep their size meanwhile: lists that shrank would scroll.
    void waitToGrow();

protected:
    bool eventFilter(QObject* object, QEvent* event) override;
    void resizeEvent(QResizeEvent* event) override;
};
