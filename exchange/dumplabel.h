#pragma once

#include <optional>
#include <QString>

/// The lines at the end of a dump: what it is, and a checksum of all before them. To SQLite the file ends
/// before these lines.
struct DumpLabel {
    QString database = {}; ///< its name
    QString district = {}; ///< its code; empty while the office has none
    bool hasRows = true;

    /// Whether the dump is of this district. Where one of the two codes isn't known, it counts as true.
    bool isOfDistrict(const QString& code) const;
    /// Whether this label and `other` are of dumps of the same database, as far as their districts are known.
    bool fits(const DumpLabel& other) const;
};

/// Makes a database file a dump by writing the label behind it. Returns what went wrong.
QString addLabel(const QString& file, const DumpLabel& label);
/// Reads the label of a dump; nothing when the file is none, or was cut short.
std::optional<DumpLabel> labelOf(const QString& file);
/// Whether every byte of the dump is as it was written.
bool isUnchanged(const QString& dump);
