/*
 * Appends a few text lines and a checksum to a database file, and reads them back later. addLabel
 * writes the lines up to the words before the sum, sums the whole file so far and adds the result.
 * labelOf and isUnchanged both find the label through lastLines; the first takes values by line
 * number, the second repeats the sum. The layout in linesOf must therefore stay in step with both.
 */
#include "exchange/dumplabel.h"

#include <QCryptographicHash>
#include <QFile>

namespace {

const QByteArray firstLine = "\nVEMU dump\n", checksumLine = "checksum: ";
constexpr qint64 longestLabel = 1000, piece = 1 << 20;

QByteArray linesOf(const DumpLabel& label) {
    return firstLine + "database: " + label.database.toUtf8() + "\ndistrict: " + label.district.toUtf8() +
           "\nrows: " + (label.hasRows ? "yes" : "no") + '\n' + checksumLine;
}

/// The checksum of the file's first `length` bytes; empty when they can't be read.
QByteArray checksum(QFile& file, qint64 length) {
    QCryptographicHash hash(QCryptographicHash::Blake2b_256);
    if (!file.seek(0)) return {};
    while (length > 0) {
        const QByteArray bytes = file.read(qMin(length, piece));
        if (bytes.isEmpty()) return {};
        hash.addData(bytes);
        length -= bytes.size();
    }
    return hash.result().toHex();
}

/// The label's lines, when the file ends with them.
QByteArray lastLines(QFile& file) {
    if (!file.open(QFile::ReadOnly) || !file.seek(qMax(file.size() - longestLabel, 0))) return {};
    const QByteArray end = file.readAll();
    const qsizetype label = end.lastIndexOf(firstLine);
    // A file cut right after the "rows" line still ends with a newline but has no checksum line,
    // hence both tests.
    return label >= 0 && end.endsWith('\n') && end.contains(checksumLine) ? end.mid(label) : QByteArray();
}

} // namespace

bool DumpLabel::isOfDistrict(const QString& code) const {
    return district.isEmpty() || code.isEmpty() || district == code;
}

bool DumpLabel::fits(const DumpLabel& other) const {
    return database.compare(other.database, Qt::CaseInsensitive) == 0 && isOfDistrict(other.district);
}

QString addLabel(const QString& name, const DumpLabel& label) {
    QFile file(name);
    const QByteArray lines = linesOf(label);
    if (!file.open(QFile::ReadWrite) || !file.seek(file.size()) || file.write(lines) != lines.size() ||
        !file.flush())
        return file.errorString();
    // Reading as far as the file's size leaves the position at its end, so the sum lands behind
    // the label's lines.
    const QByteArray sum = checksum(file, file.size());
    const bool whole = !sum.isEmpty() && file.write(sum + '\n') == sum.size() + 1 && file.flush();
    return whole ? QString() : file.errorString();
}

std::optional<DumpLabel> labelOf(const QString& name) {
    QFile file(name);
    const QList<QByteArray> lines = lastLines(file).split('\n');
    if (lines.size() < 6) return {};
    const auto value = [&](int line) { return QString::fromUtf8(lines[line]).section(": ", 1); };
    return DumpLabel{.database = value(2), .district = value(3), .hasRows = value(4) == "yes"};
}

bool isUnchanged(const QString& dump) {
    QFile file(dump);
    const QByteArray lines = lastLines(file);
    // The hex digits and the newline: 64 + 1 = 65 bytes for a 256-bit sum. The bytes before them,
    // "checksum: " included, are what was summed.
    const qsizetype sumLength = lines.size() - lines.lastIndexOf(checksumLine) - checksumLine.size();
    if (lines.isEmpty()) return false;
    // A checksum that can't be computed is empty and would match a label with an empty sum;
    // sumLength > 1 rules that out.
    return lines.endsWith(checksum(file, file.size() - sumLength) + '\n') && sumLength > 1;
}
