#include "platform/data/framelines.h"

/// Lengthens a line that the new one touches or covers; lines run from left to right or from top to bottom.
static void join(QVector<QLineF>& lines, const QLineF& added) {
    bool across = added.y1() == added.y2();
    for (auto line = lines.rbegin(); line != lines.rend(); line++) {
        if (across ? line->y1() != added.y1() : line->x1() != added.x1()) continue;
        bool apart = across ? added.x1() > line->x2() || added.x2() < line->x1()
                            : added.y1() > line->y2() || added.y2() < line->y1();
        if (apart) continue;
        line->setP1({std::min(line->x1(), added.x1()), std::min(line->y1(), added.y1())});
        line->setP2({std::max(line->x2(), added.x2()), std::max(line->y2(), added.y2())});
        return;
    }
    lines << added;
}

void FrameLines::add(const QRectF& cell) {
    join(m_across, {cell.topLeft(), cell.topRight()});
    join(m_across, {cell.bottomLeft(), cell.bottomRight()});
    join(m_down, {cell.topLeft(), cell.bottomLeft()});
    join(m_down, {cell.topRight(), cell.bottomRight()});
}
