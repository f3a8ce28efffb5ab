/*
 * Sends copies of mouse events to a window that didn't get the original ones. passMouse() hands on
 * a single event at once, while repeatClick() waits for the window to become active and then sends
 * press and release.
 */
#include "platform/ui/repeatclick.h"

#include <QApplication>
#include <QMouseEvent>
#include <QTimer>
#include <QWidget>
#include <QWindow>

namespace {

struct Click {
    QPointF global;
    Qt::MouseButton button;
};

void clickLater(QWidget* window, const Click& click, int tries) {
    constexpr int pause = 10;
    // With the window as its context, the timer does nothing once the window is deleted. Starting
    // with 50 tries of 10 ms, it gives up after about half a second.
    QTimer::singleShot(pause, window, [=] {
        if (!window->isVisible() || tries == 0) return;
        if (!window->isActiveWindow()) return clickLater(window, click, tries - 1);
        for (const auto type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
            // buttons() tells what is held after the event, so it is empty for the release.
            QMouseEvent event(type, window->mapFromGlobal(click.global), click.global, click.button,
                              type == QEvent::MouseButtonPress ? click.button : Qt::NoButton, Qt::NoModifier);
            QCoreApplication::sendEvent(window->windowHandle(), &event);
        }
    });
}

} // namespace

void passMouse(QWidget* window, const QMouseEvent& event) {
    const QWidget* modal = QApplication::activeModalWidget();
    // Another modal window blocks this one, so the event is dropped.
    if (!window->isVisible() || (modal && modal != window)) return;
    QMouseEvent again(event.type(), window->mapFromGlobal(event.globalPosition()), event.globalPosition(),
                      event.button(), event.buttons(), event.modifiers());
    again.setTimestamp(event.timestamp());
    QCoreApplication::sendEvent(window->windowHandle(), &again);
}

void repeatClick(QWidget* window, const QMouseEvent& press) {
    // Position and button are copied, as the event may be gone when the timer fires.
    clickLater(window, {press.globalPosition(), press.button()}, 50);
}
