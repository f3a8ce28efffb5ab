/*
 * Sizes both scroll bars of an area in one pass, in pixels, starting from the viewport as it is
 * without any bars.
 */
#include "platform/ui/scrollrange.h"

#include <cmath>
#include <QAbstractScrollArea>
#include <QScrollBar>

void fitScrollRange(QAbstractScrollArea& area, const QSizeF& content, int lineHeight) {
    QScrollBar *across = area.horizontalScrollBar(), *down = area.verticalScrollBar();
    const int width = int(std::ceil(content.width())), height = int(std::ceil(content.height()));
    QSize room = area.maximumViewportSize();
    bool needsDown = height > room.height();
    if (needsDown) room.rwidth() -= down->sizeHint().width();
    if (width > room.width()) {
        room.rheight() -= across->sizeHint().height();
        // The bar across has just taken some height, which can make the bar down necessary after
        // all. Narrowing the room then needs no new check of the width, which was too great
        // already.
        if (!needsDown && height > room.height()) room.rwidth() -= down->sizeHint().width();
    }
    const auto fit = [](QScrollBar* bar, int whole, int page, int step) {
        bar->setPageStep(page);
        bar->setSingleStep(step);
        bar->setRange(0, whole - page);
    };
    fit(down, height, room.height(), lineHeight);
    fit(across, width, room.width(), 40);
}
