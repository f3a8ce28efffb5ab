#pragma once

#include <QLineF>
#include <QRectF>
#include <QVector>

/// Lines around cells, each drawn once: those of neighbours are joined.
class FrameLines {
public:
    void add(const QRectF& cell);
    QVector<QLineF> lines() const { return m_across + m_down; }

private:
    QVector<QLineF> m_across, m_down;
};
