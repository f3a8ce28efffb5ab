#pragma once

#include "platform/data/definition.h"

/// District reports with a line for each block. They are written down as data: what is counted of each
/// school, and under which heading it stands.

/// A column: something added up over the block's working schools, or two such sums divided.
struct Figure {
    QString heading; ///< "Teachers|Male" stands under "Teachers"; a line end breaks it
    QString name;
    /// In SQL: `m` is the school's row of VEMU2K_MASTER in the year, the others are the report's `sources`.
    /// A condition counts the schools that meet it; "distinct X" counts values; "A / B" divides two columns.
    QString value;
    QString mask = {};
    enum class Mark : char {
        None,
        Some,  ///< cyan when there are any
        Fewer, ///< silver when the year before had more
        More   ///< silver when the year before had fewer
    } mark = Mark::None;
    QString sumMask = {}; ///< mask of the sum in the last line; a ratio has `mask` there, too
};

/// In all texts {district}, {management}, {category}, {area} ("Rural Areas"), {place} ("Rural Area"), {year},
/// {previous} and {lines} become what the report is about.
struct Report {
    QString name; ///< of its print jobs and files
    QStringList arguments;
    QStringList title;
    QStringList facts; ///< over the table, side by side
    std::vector<Figure> figures;
    QString total; ///< begins the last line
    QStringList notes = {};
    QStringList sources = {}; ///< views with a row for each school and year: "VEMU2KV_ENROLAGE2 r"
    QString condition = {};   ///< of the schools that count
    QString blocks = "Block Name";
    /// Given in a report that compares two years: it ends the column names of the year before.
    QString previous = {};
    bool codes = false;          ///< the blocks' codes stand before their names
    Align corner = Align::Right; ///< where the table's number is written in by hand; Auto: nowhere
    bool foot = true;
};
Definition makeReport(const Report& report);

/// Adds the head and foot of the district reports, also for other reports that look alike.
void addReportHead(Definition& definition, const QStringList& title, const QStringList& facts, Align corner);
void addReportFoot(Definition& definition);
/// Lets the band's texts show values in place of {district} and the other names that Report lists.
void fillReportTexts(Band& band);
