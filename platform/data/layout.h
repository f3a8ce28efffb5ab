#pragma once

#include "platform/data/datastore.h"

#include <QFont>
#include <QRectF>

enum class BandKind : char { Header, Detail, Summary, Foot, GroupHeader, GroupFooter };

/// Where a cell of a band stands, from the band's top left corner.
struct Place {
    const Cell* cell;
    int column; ///< index in the definition's columns; -1: a text or computed value
    QRectF rect;
    bool frozen; ///< stands in the tracks that don't scroll
};

/// A band as it comes in the endless page: which one, for which row and the rows around it.
struct Strip {
    BandKind band;
    int group = 0; ///< of a group's heading or sum
    int row = 0, first = 0, last = 0;
    double y = 0, height = 0;
};

/// Places and sizes of everything that a data window shows, in pixels at zoom 1 (96 to an inch). The screen
/// shows one endless page of strips with header and summary held in view; paper cuts the same strips into
/// pages. Sizes come from unhinted font metrics: the same on every device.
class Layout {
public:
    explicit Layout(const DataStore& store, const QFont& font);

    void definitionChanged(); ///< tracks and places anew
    void rowsChanged();       ///< the strips anew

    const DataStore& store() const { return m_store; }
    const QFont& font() const { return m_font; }
    QFont cellFont(const Cell& cell) const;

    const std::vector<Place>& places(BandKind band, int group = 0) const;
    double bandHeight(BandKind band, int group = 0) const;
    double width() const;
    double frozenWidth() const;

    /// Group headings, rows and group sums from top to bottom; header, summary and foot are not among them.
    const std::vector<Strip>& strips() const { return m_strips; }
    double height() const;       ///< of all strips
    int stripAt(double y) const; ///< index of the strip at that height; -1 = none
    int stripOfRow(int row) const;
    RowRef rowOf(const Strip& strip) const;

    /// Pages for paper of this size: which strips stand on each, and the part of a very wide list that it
    /// shows.
    struct Page {
        int firstStrip, lastStrip; ///< last < first: headings only
        double left, right;        ///< of the tracks behind the frozen ones
        bool summary;              ///< the summary stands at its end
    };
    struct Pages {
        std::vector<Page> pages;
        double scale = 1;
    };
    Pages pages(const QSizeF& paper) const;

private:
    const DataStore& m_store;
    QFont m_font;
    std::vector<Strip> m_strips;
    struct Private;
    std::shared_ptr<Private> d;
};
