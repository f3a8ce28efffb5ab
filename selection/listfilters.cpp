/*
 * Turns a filter chosen by its text, or a text to search for, into a condition on one row of the
 * school list. The same table gives listFilters() its texts and listFilter() its conditions, so
 * each text offered can be found again. An empty condition means that nothing is narrowed; test
 * for it before a call, since calling an empty std::function throws.
 */
#include "selection/listfilters.h"

#include "current/globals.h"
#include "platform/data/row.h"
#include "platform/system/text.h"

using Condition = std::function<bool(const RowRef&)>;

// All four fields must be 9, which is "No Response" for category and management; a single other
// answer takes the school out.
static bool hasNoKeyData(const RowRef& row) {
    return row["vemu2k_master_schcat"].integer() == 9 && row["vemu2k_master_schmgt"].integer() == 9 &&
           row["vemu2k_master_rururb"].integer() == 9 && row["vemu2k_master_schtype"].integer() == 9;
}

static bool hasNoPupils(const RowRef& row) {
    return row["boys_1_8"].integer() == 0 && row["girls_1_8"].integer() == 0;
}

static bool isClosed(const RowRef& row) { return row["vemu2k_master_schstatus"].integer() == 1; }

static const QList<std::pair<QString, Condition>> filters{
    {"00 - All schools", {}},
    {"01 - Schools with no data", [](const RowRef& row) { return hasNoKeyData(row) && hasNoPupils(row); }},
    {"02 - Without enrolment data", hasNoPupils},
    {"03 - Closed schools", isClosed},
    {"04 - Operational schools", [](const RowRef& row) { return !isClosed(row); }},
    {"05 - Sch without key data", hasNoKeyData},
    {"06 - Sch initialized this year",
     [](const RowRef& row) { return row["vemu2k_school_inityear"].text() == gyear; }},
    {"07 - Sch not attached with clusters",
     [](const RowRef& row) { return row["vemu2k_master_clcode"].isNull(); }},
};

QStringList listFilters() {
    QStringList texts;
    for (const auto& [text, condition] : filters) texts << text;
    return texts;
}

Condition listFilter(const QString& chosen) {
    for (const auto& [text, condition] : filters)
        if (text == chosen) return condition;
    // An unknown text ends up here and has the same effect as "00 - All schools".
    return {};
}

Condition searchFor(const QString& text, const char* column) {
    const QString sought = trimmed(text);
    if (sought.isEmpty()) return {};
    // The lambda copies the sought text but just the pointer to the column name, so that name must
    // outlive the condition, as a literal does.
    return [=](const RowRef& row) { return row[column].text().contains(sought, Qt::CaseInsensitive); };
}
