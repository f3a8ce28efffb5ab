/*
 * Holds a window's controls in a scroll area that asks for their full size and scrolls them where
 * it gets less.
 */
#include "platform/ui/windowbody.h"

#include <QEvent>
#include <QScreen>
#include <QTimer>

WindowBody::WindowBody() {
    setWidget(new QWidget);
    setWidgetResizable(true);
    setFrameShape(NoFrame);
    setFocusPolicy(Qt::NoFocus);
    viewport()->setAutoFillBackground(false);
    widget()->setAutoFillBackground(false);
}

QSize WindowBody::sizeHint() const { return widget()->sizeHint(); }

QSize WindowBody::minimumSizeHint() const {
    // Three quarters of the screen at most, so that many controls can't force the window beyond
    // it.
    return widget()->minimumSizeHint().boundedTo(screen()->availableSize() * 3 / 4);
}

void WindowBody::reveal(const QWidget& control, const QRect& part) {
    QWidget* outer = control.parentWidget();
    while (outer && !qobject_cast<WindowBody*>(outer)) outer = outer->parentWidget();
    if (!outer) return;
    auto* body = static_cast<WindowBody*>(outer);
    // The inner widget's position is the scroll offset negated: scrolled down by 300, it stands at
    // -300, and the visible part starts at 300.
    const QRect wanted(control.mapTo(body->widget(), part.topLeft()), part.size()),
        seen(-body->widget()->pos(), body->viewport()->size());
    constexpr int beside = 50; // of what comes next
    if (!seen.contains(wanted))
        body->ensureVisible(wanted.center().x(), wanted.center().y(), wanted.width() / 2 + beside,
                            wanted.height() / 2 + beside);
}

void WindowBody::waitToGrow() {
    // This minimum keeps the controls from shrinking; resizeEvent() lifts it once the viewport is
    // at least as large.
    widget()->setMinimumSize(widget()->size());
    QTimer::singleShot(500, this, [this] { widget()->setMinimumSize(0, 0); }); // if it stays small
}

void WindowBody::resizeEvent(QResizeEvent* event) {
    QScrollArea::resizeEvent(event);
    if (QRect({}, viewport()->size()).contains(QRect({}, widget()->minimumSize())))
        widget()->setMinimumSize(0, 0);
}

bool WindowBody::eventFilter(QObject* object, QEvent* event) {
    // QScrollArea filters its widget's events, so a changed layout inside is passed on to the
    // window's layout here.
    if (object == widget() && event->type() == QEvent::LayoutRequest) updateGeometry();
    return QScrollArea::eventFilter(object, event);
}
