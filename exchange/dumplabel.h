#pragma once

#include <optional>
#include <QString>

/// The lines at the end of a dump: what it is, and a checksum of all before them. To SQLite the file ends
/// before these lines.
struct DumpLabel {
    QString database = {}; ///< its name
    QString district = {}; ///< its code; empty while the office has none
    bool hasRows = true;

    /// Or could be: either may not be known.
    bool isOfDistrict(const QString& code) const;
    /// Both are, or could be, dumps of the same database.
    bool fits(const DumpLabel& other) const;
};

/// Makes a dump of a database file. Returns what went wrong.
QString addLabel(const QString& file, const DumpLabel& label);
/// Nothing when the file is no dump, or was cut short.
std::optional<DumpLabel> labelOf(const QString& file);
/// Every byte is as it was written.
bool isUnchanged(const QString& dump);
