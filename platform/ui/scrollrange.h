#pragma once

class QAbstractScrollArea;
class QSizeF;

/// Gives the scroll bars the range for content of that size, in pixels. Both are settled at once: neither
/// stays only because the other one takes room.
void fitScrollRange(QAbstractScrollArea& area, const QSizeF& content, int lineHeight);
