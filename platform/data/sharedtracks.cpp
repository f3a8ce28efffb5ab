/*
 * Assigns column tracks to the blocks of a definition. The first and last detail blocks come
 * first; headings directly above and sums directly below then join them, blocks of lone texts join
 * the first, and the rest get tracks of their own. use() ignores a block that already has tracks,
 * so the order of these steps decides. Fitting comes last, once all needs are known.
 */
#include "platform/data/sharedtracks.h"

#include <algorithm>

static bool has(const Block& block, Look look) {
    return std::any_of(block.lines.begin(), block.lines.end(), [look](const Line& line) {
        return std::any_of(line.begin(), line.end(), [look](const Cell& cell) { return cell.look == look; });
    });
}

static bool hasOnlyTexts(const Block& block) {
    return std::all_of(block.lines.begin(), block.lines.end(), goesAcross);
}

SharedTracks::SharedTracks(const Definition& definition, const CellSizes& sizes) : m_sizes(sizes) {
    const Band& detail = definition.detail;
    // References into a deque stay valid while elements are added at its end; `above`, `below` and
    // the pointers in m_tracksOf depend on that.
    Tracks& above = m_all.emplace_back();
    Tracks& below = detail.size() < 2 ? above : m_all.emplace_back();
    if (!detail.empty()) {
        use(detail.front(), above);
        use(detail.back(), below);
    }
    const auto headings = [&](const Band& band) {
        if (!band.empty() && has(band.back(), Look::Head)) use(band.back(), above);
    };
    const auto sums = [&](const Band& band) {
        if (!band.empty() && has(band.front(), Look::Total)) use(band.front(), below);
    };
    headings(definition.header);
    sums(definition.summary);
    std::vector<const Band*> bands{&definition.header, &detail, &definition.summary};
    for (const Group& group : definition.groups) {
        headings(group.header);
        sums(group.footer);
        bands.insert(bands.end(), {&group.header, &group.footer});
    }
    for (const Band* band : bands)
        for (const Block& block : *band)
            if (!m_tracksOf.contains(&block)) use(block, hasOnlyTexts(block) ? above : m_all.emplace_back());
    for (Tracks& tracks : m_all) tracks.fit(sizes.measure().width);
}

void SharedTracks::use(const Block& block, Tracks& tracks) {
    if (m_tracksOf.contains(&block)) return;
    tracks.add(block, m_sizes);
    m_tracksOf.insert(&block, &tracks);
}
