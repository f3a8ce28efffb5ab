/*
 * Records painted text so that tests can compare it as plain lines. A QPainter opened on the
 * device gets its engine from paintEngine(); drawTextItem() files the texts by height and then by
 * distance from the left, and lines() reads them in that order. Shapes and pictures are dropped.
 */
#pragma once

#include <map>
#include <QPaintDevice>
#include <QPaintEngine>
#include <QPainter>
#include <QStringList>

/// A paint device that keeps the texts drawn on it, as far as their place isn't clipped away.
class DrawnTexts : public QPaintDevice {
public:
    /// The texts from top to bottom, those beside each other joined by " | ".
    QStringList lines() const {
        QStringList lines;
        for (const auto& [y, texts] : m_engine.texts) {
            QStringList line;
            for (const auto& [x, text] : texts) line.append(text);
            lines.append(line.join(" | "));
        }
        return lines;
    }
    QString text() const { return lines().join('\n'); }
    QPaintEngine* paintEngine() const override { return &m_engine; }

protected:
    int metric(PaintDeviceMetric metric) const override {
        if (metric == PdmWidth || metric == PdmHeight) return 10'000;
        if (metric == PdmDevicePixelRatio) return 1;
        if (metric == PdmDevicePixelRatioScaled) return int(devicePixelRatioFScale());
        return 96;
    }

private:
    struct Engine : QPaintEngine {
        Engine() : QPaintEngine(AllFeatures) {}
        bool begin(QPaintDevice*) override { return true; }
        bool end() override { return true; }
        void updateState(const QPaintEngineState&) override {}
        void drawPixmap(const QRectF&, const QPixmap&, const QRectF&) override {}
        void drawPath(const QPainterPath&) override {}
        void drawPolygon(const QPointF*, int, PolygonDrawMode) override {}
        Type type() const override { return User; }
        void drawTextItem(const QPointF& at, const QTextItem& item) override {
            // The point is the left end of the baseline, so the text reaches up from it by its
            // ascent. Clip and rectangle are compared before the transformation, as both are in
            // the painter's coordinates.
            const QRectF rect(at.x(), at.y() - item.ascent(), item.width(), item.ascent());
            if (painter()->hasClipping() && !painter()->clipBoundingRect().intersects(rect)) return;
            const QPointF place = painter()->transform().map(at);
            texts[qRound(place.y())][place.x()] += item.text();
        }
        std::map<int, std::map<double, QString>> texts;
    };
    // paintEngine() is const but must hand out a pointer that can be written through.
    mutable Engine m_engine;
};
