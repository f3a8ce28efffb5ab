#pragma once

#include "platform/data/datastore.h"
#include "platform/data/measure.h"

#include <QFont>
#include <QRectF>

enum class BandKind : char { Header, Detail, Summary, Foot, GroupHeader, GroupFooter };

/// Where a cell of a band stands, from the band's top left corner.
struct Place {
    const Cell* cell;
    int column; ///< index in the definition's columns; -1: a text or computed value
    QRectF rect;
    bool frozen;      ///< stays where it is while the rest scrolls
    bool listed;      ///< in the tracks of the rows: scrolled, it vanishes under the frozen ones
    bool framed;      ///< with lines around it
    bool spans;       ///< takes several tracks
    bool heads;       ///< a heading over columns, not beside fields
    bool grows;       ///< takes more lines where its text needs them
    int track;        ///< the first track of its block that the cell takes
    const Face* face; ///< font and sizes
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
///
/// A block has tracks of its own. Only headings next to the rows (the last block of the header or of a
/// group's heading, when it has Look::Head) and sums (the first block of the summary or of a group's sum,
/// when it has Look::Total) stand in the tracks of the rows. A text alone in its line goes across all tracks.
/// A track closes when the rows' cells in it are hidden, with its heading and its sum; a line when all its
/// cells are.
class Layout {
public:
    Layout(const DataStore& store, const QFont& font, const Measure& measure = {});
    ~Layout();

    void definitionChanged();
    void rowsChanged() { definitionChanged(); } ///< sums can need wider columns
    /// Takes in another value of a row. True when places changed with it, for longer texts or wider sums.
    bool itemChanged(int row);
    /// Sets how many tracks on the left stay, in place of the definition's number; -1 = the definition's
    /// number again.
    void setFrozen(int tracks);

    const DataStore& store() const { return m_store; }
    const QFont& font() const { return m_font; }
    const Measure& measure() const { return m_measure; }
    QFont cellFont(const Cell& cell) const;

    const std::vector<Place>& places(BandKind band, int group = 0) const;
    /// The places for one row, whose texts can make lines grow. Valid until the next call.
    const std::vector<Place>& places(const Strip& strip) const;
    double bandHeight(BandKind band, int group = 0) const;
    double width() const;
    double rowsWidth() const; ///< of the rows' tracks
    double frozenWidth() const;

    /// Group headings, rows and group sums from top to bottom; header, summary and foot are not among them.
    const std::vector<Strip>& strips() const { return m_strips; }
    double height() const;       ///< of all strips
    int stripAt(double y) const; ///< index of the strip at that height; -1 = none
    int stripOfRow(int row) const;
    /// The strip of header, summary or foot; a page's header goes with the first row on it.
    Strip strip(BandKind band, int row = 1) const;
    RowRef rowOf(const Strip& strip) const;

    /// Pages for paper of this size: which strips stand on each, and the part of a very wide list that it
    /// shows.
    struct Page {
        int firstStrip, lastStrip;  ///< last < first: no rows
        double left = 0, right = 0; ///< of the tracks behind the frozen ones
        bool summary = false;       ///< the summary stands at its end
        double top = 0, bottom = 0; ///< part of a strip that is higher than a page; else 0
    };
    struct Pages {
        std::vector<Page> pages;
        double scale = 1;
    };
    Pages pages(const QSizeF& paper) const;
    /// Headings of groups that go on from the page before when one begins with this strip.
    std::vector<const Strip*> headingsOver(int strip) const;
    /// The foot's places across paper of this width.
    std::vector<Place> foot(double width) const;
    double footHeight(double width) const;

private:
    void flow(); ///< makes the strips anew

    const DataStore& m_store;
    QFont m_font;
    Measure m_measure;
    std::vector<Strip> m_strips;
    struct Private;
    std::unique_ptr<Private> d;
};
