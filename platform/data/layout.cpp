/*
 * Puts the cells of the bands in their places and answers questions about them. A change of
 * definition, rows or frozen tracks goes through definitionChanged(), which measures anew, lets
 * Private::place() fill the bands and then has flow() make the strips. Later questions read these
 * stored places, except for bands that grow with their row, which are placed on request. The foot
 * is kept apart and laid out for the width that the caller names.
 */
#include "platform/data/layoutparts.h"
#include "platform/data/sharedtracks.h"

#include <algorithm>

// The store is kept by reference and must outlive the layout.
Layout::Layout(const DataStore& store, const QFont& font, const Measure& measure)
    : m_store(store), m_font(font), m_measure(measure), d(std::make_unique<Private>()) {
    definitionChanged();
}

// Defined here because the unique_ptr can destroy Private only where that type is complete.
Layout::~Layout() = default;

// The foot has no stored places and gives an empty band. For the first three kinds the enum value
// is the index in bands, so their order has to match; the group counts for group bands only.
const BandPlaces& Layout::Private::band(BandKind kind, int group) const {
    static const BandPlaces none;
    if (kind == BandKind::Foot) return none;
    if (kind == BandKind::GroupHeader) return headers[group];
    if (kind == BandKind::GroupFooter) return footers[group];
    return bands[size_t(kind)];
}

void Layout::Private::place(const CellSizes& sizes, const Definition& definition) {
    const SharedTracks tracks(definition, sizes);
    const Tracks& rows = tracks.ofRows();
    // More frozen tracks than there are become the number of tracks: 5 of 3 give 3.
    const int stay = std::clamp(frozen < 0 ? definition.frozen : frozen, 0, rows.count());
    edges.clear();
    // The end is included, so there is at least one edge even when all tracks are frozen. The
    // first edge is the frozen width, the last one the width of the rows.
    for (int i = stay; i <= rows.count(); i++) edges.push_back(rows.left(i));

    // Addresses decide here: a block is listed when it gets the very tracks of the rows, and the
    // detail band is known by its place in the definition. Passing copies would break both.
    const auto placed = [&](const Band& band) {
        BandPlaces places(sizes.measure());
        for (const Block& block : band) {
            const Tracks& own = tracks.of(block);
            places.add(BlockPlacer(block, own, sizes,
                                   {.listed = &own == &rows,
                                    .frozen = stay,
                                    .width = rows.width(),
                                    .textsStay = &band != &definition.detail}));
        }
        return places;
    };
    bands = {placed(definition.header), placed(definition.detail), placed(definition.summary)};
    headers.clear();
    footers.clear();
    for (const Group& group : definition.groups) {
        headers.push_back(placed(group.header));
        footers.push_back(placed(group.footer));
    }
}

void Layout::definitionChanged() {
    d->place(CellSizes(m_store, m_font, m_measure), m_store.definition());
    flow();
}

void Layout::setFrozen(int tracks) {
    // Kept as given and limited in place(), so a later definition with more tracks can still use
    // the full number.
    d->frozen = tracks;
    definitionChanged();
}

QFont Layout::cellFont(const Cell& cell) const {
    return CellSizes(m_store, m_font, m_measure).face(cell).font;
}

const std::vector<Place>& Layout::places(BandKind band, int group) const {
    return d->band(band, group).places();
}

const std::vector<Place>& Layout::places(const Strip& strip) const {
    const BandPlaces& band = d->band(strip.band, strip.group);
    if (!band.grows()) return band.places();
    // One buffer serves all growing strips, so the places of one must be used up before the next
    // is asked for.
    d->ofRow = band.placesIn(m_store, rowOf(strip));
    return d->ofRow;
}

double Layout::bandHeight(BandKind band, int group) const { return d->band(band, group).height(); }

double Layout::width() const {
    // Bands stand one below the other, so the widest counts. The foot takes no part.
    double width = 0;
    for (const BandPlaces& band : d->bands) width = std::max(width, band.width());
    for (const BandPlaces& band : d->headers) width = std::max(width, band.width());
    for (const BandPlaces& band : d->footers) width = std::max(width, band.width());
    return width;
}

double Layout::rowsWidth() const { return d->edges.back(); }

double Layout::frozenWidth() const { return d->edges.front(); }

RowRef Layout::rowOf(const Strip& strip) const { return {m_store, strip.row, strip.first, strip.last}; }

Strip Layout::strip(BandKind band, int row) const {
    const int rows = m_store.rowCount();
    // Rows count from 1. In an empty store the row becomes 0 and the range 1 to 0, which holds
    // none. Row and range must be set before the height is asked for, as it can depend on them.
    Strip strip{.band = band, .row = std::min(row, rows), .first = 1, .last = rows};
    strip.height = d->band(band, 0).heightIn(m_store, rowOf(strip));
    return strip;
}

// Gives each block tracks of its own, stretched to the width. Nothing is remembered: foot() and
// footHeight() both do this work at every call.
static BandPlaces footPlaces(const Layout& layout, double width) {
    const CellSizes sizes(layout.store(), layout.font(), layout.measure());
    BandPlaces foot(layout.measure());
    for (const Block& block : layout.store().definition().foot) {
        Tracks tracks;
        tracks.add(block, sizes);
        tracks.fit();
        tracks.stretch(width);
        foot.add(BlockPlacer(block, tracks, sizes, {}));
    }
    return foot;
}

std::vector<Place> Layout::foot(double width) const { return footPlaces(*this, width).places(); }

double Layout::footHeight(double width) const { return footPlaces(*this, width).height(); }
