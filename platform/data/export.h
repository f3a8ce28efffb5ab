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
    QString name = {}; ///< of the sheet in a spreadsheet
};

// These functions return the reason of a failure, which leaves an older file as it was; empty: the file is
// complete on the disk.
QString saveText(const ExportTable& table, const QString& file, QChar separator);
QString saveSpreadsheet(const ExportTable& table, const QString& file);
