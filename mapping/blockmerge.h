#pragma once

#include <QList>
#include <QString>

/// A block that is merged into another. Its villages get new numbers there, in reverse order: the lowest one
/// gets the highest.
struct BlockMerge {
    QString kept = {}, merged = {};    ///< codes of the blocks
    QString highestKept = {};          ///< highest village code of the kept block; empty: it has none
    QString lowest = {}, highest = {}; ///< village codes of the merged one
    QString keptName = {}, mergedName = {};

    /// The merge of two blocks with the names and villages that they have now.
    static BlockMerge of(const QString& kept, const QString& merged = {});

    /// Old and new code of every village number.
    QList<std::pair<QString, QString>> plan() const;
    /// Why the merge can't be done; empty: it can.
    QString obstacle() const;
    /// Stores the merge in all years, whole or not at all, if the villages are still the same. False:
    /// `tran_orcl` tells why.
    bool store() const;

    bool operator==(const BlockMerge&) const = default;
};
