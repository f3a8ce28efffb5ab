#pragma once

#include <QScrollArea>

/// Where a window's controls live. It scrolls where the screen is too small for them.
class WindowBody : public QScrollArea {
    Q_OBJECT
public:
    WindowBody();
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

protected:
    bool eventFilter(QObject* object, QEvent* event) override;
};
