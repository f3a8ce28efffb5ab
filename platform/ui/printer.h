#pragma once

#include <QMap>
#include <QPageLayout>

/// The printer and how it prints, as Printer Setup has left them.
struct Printer {
    QString name; ///< empty: there is none, and prints go into PDF files
    QString file; ///< the PDF file that was chosen in place of a printer
    /// For definitions that leave the paper to the clerk.
    QPageLayout page{QPageSize(QPageSize::A4), QPageLayout::Portrait, {}};
    bool isGrey = false;
    QString sides = "one-sided"; ///< as the printing system calls them
    /// What else is set, as the printing system calls it: {"InputSlot", "Tray2"}.
    QMap<QString, QString> options = {};
    /// The same for the next print on paper alone: {"copies", "2"}, {"page-ranges", "2-3"}.
    QMap<QString, QString> once = {};
};
Printer& printer();

/// The PDF file for a print that has no printer: asks for one, unless Printer Setup has named a new one.
/// Empty = cancelled.
QString fileInPlaceOfPrinter(const QString& jobTitle);
