#pragma once

#include <optional>
#include <QList>
#include <QString>

/// A value in a file of rows: texts as the screen shows them, numbers and dates as a spreadsheet counts them.
struct ExportCell {
    QString text = {};
    std::optional<double> number = {};
    QString mask = {}; ///< of a shown number
};

/// The first row may hold headings.
struct ExportTable {
    QList<QList<ExportCell>> rows;
    bool headings = false;
};

// True when the file is complete on the disk; a failure leaves the older one as it was.
bool saveText(const ExportTable& table, const QString& file, QChar separator);
bool saveSpreadsheet(const ExportTable& table, const QString& file);
