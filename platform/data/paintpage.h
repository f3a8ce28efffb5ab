#pragma once

#include "platform/data/painter.h"

/// Draws header, rows and sums of one page from the painter's corner on; then `emptyLines` empty lines.
void paintStrips(QPainter& painter, BandPainter bands, const Layout::Page& page, double width,
                 int emptyLines = 0);

/// Draws one page of a list or form with its foot, in layout units from the corner inside the margins.
void paintPage(QPainter& painter, const Layout& layout, const Layout::Pages& pages, int page,
               const QSizeF& paper);
