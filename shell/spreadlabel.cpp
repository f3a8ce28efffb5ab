/*
 * Paints a label whose text has one wide gap as two pieces, one at each end.
 */
#include "shell/spreadlabel.h"

#include <QPainter>
#include <QRegularExpression>
#include <QStyle>

void SpreadLabel::paintEvent(QPaintEvent* event) {
    static const QRegularExpression gap(" {5,}");
    const QStringList ends = text().split(gap);
    // Exactly one gap of five or more blanks gives two pieces; with none, or with two gaps, the
    // label is painted as usual.
    if (ends.size() != 2) return Label::paintEvent(event);
    QPainter painter(this);
    const QRect inside = contentsRect().adjusted(margin(), margin(), -margin(), -margin());
    const auto draw = [&](const QString& end, Qt::Alignment side) {
        style()->drawItemText(&painter, inside, int(side | Qt::AlignVCenter) | Qt::TextShowMnemonic,
                              palette(), isEnabled(), end, foregroundRole());
    };
    draw(ends.first(), Qt::AlignLeft);
    draw(ends.last(), Qt::AlignRight);
}
