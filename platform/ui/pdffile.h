#pragma once

#include "platform/ui/printer.h"

#include <QPrinter>

/// A PDF that is being printed. It is written under another name and gets its own when it is whole: a full
/// disk or a cancelled run leaves a former file as it was, and no piece of a new one.
class PdfFile {
public:
    PdfFile(const QString& file, const Printer& chosen); ///< with the printer's paper and colours
    ~PdfFile();

    const QString& name() const { return m_file; }
    QPrinter& device() { return m_device; }
    bool store(); ///< once all pages are printed

private:
    const QString m_file, m_unfinished;
    QPrinter m_device{QPrinter::HighResolution};
};
