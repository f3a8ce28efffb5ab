#include "platform/ui/windowbody.h"

#include <QEvent>
#include <QScreen>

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
    return widget()->minimumSizeHint().boundedTo(screen()->availableSize() * 3 / 4);
}

bool WindowBody::eventFilter(QObject* object, QEvent* event) {
    if (object == widget() && event->type() == QEvent::LayoutRequest) updateGeometry();
    return QScrollArea::eventFilter(object, event);
}
