#include "platform/ui/pdffile.h"

#include "platform/system/folders.h"

#include <QCoreApplication>
#include <QFileInfo>

/// Qt's PDF writer doesn't notice a full disk. The end of a PDF names the place of its table of contents: a
/// file that has none there has lost a part.
static bool isWhole(const QString& pdf) {
    constexpr int end = 64;
    QFile file(pdf);
    if (!file.open(QIODevice::ReadOnly) || !file.seek(std::max<qint64>(0, file.size() - end))) return false;
    const QByteArrayList words = file.read(end).simplified().split(' ');
    const qsizetype place = words.lastIndexOf("startxref") + 1;
    return place > 0 && words.endsWith("%%EOF") && file.seek(words.value(place).toLongLong()) &&
           file.read(4) == "xref";
}

PdfFile::PdfFile(const QString& file, const Printer& chosen)
    : m_file(file), m_unfinished(QFileInfo(m_file).path() +
                                 QString("/.unfinished-%1.pdf").arg(QCoreApplication::applicationPid())) {
    m_device.setOutputFileName(m_unfinished);
    m_device.setPageLayout(chosen.page);
    m_device.setColorMode(chosen.isGrey ? QPrinter::GrayScale : QPrinter::Color);
}

PdfFile::~PdfFile() { QFile::remove(m_unfinished); }

bool PdfFile::store() { return isWhole(m_unfinished) && putInPlace(m_unfinished, m_file); }
