#pragma once

#include "platform/data/definition.h"

/// The report card of a school: one sheet with its particulars, figures and key indicators in one year.
/// dw_rpt_schrepcrd_2k6 and, with Hindi captions, dw_rpt_schrepcrd_2k6_hnd: retrieve({school, year}) gives
/// one row, or none when the school has no record of that year.

/// A card for print runs, by its name: it shows the year before the one with which it is retrieved.
Definition cardOfYearBefore(const QString& name);

/// A caption in both languages and the columns of what stands beside it.
struct CardLine {
    const char *english, *hindi;
    const char* value = "";  ///< column of the value; empty: the line is a heading
    int room = 4;            ///< of the value, in tracks of the page
    const char* second = ""; ///< column shown beside `value`: what was spent, an indicator's grade
    const char* mask = "";
};

/// One of the three columns in which the card's lines stand.
struct CardColumn {
    int tracks; ///< of the 60 across the page
    std::vector<CardLine> lines;
};
const std::vector<CardColumn>& cardColumns();

/// Every column of the card and how it is found, for the school :TSchCd in a year.
struct CardQuery {
    QStringList columns;
    QString sql;
};
CardQuery cardQuery(const QString& year);
