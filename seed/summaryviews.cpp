#include "seed/summaryviews.h"

#include "schema/catalogue.h"
#include "schema/view.h"

/// Every count of the source, summed up; no count is 0. Other programs read these views: plain SQL only.
struct SummaryView {
    QString name, source, groups;
    QString condition = {};
    bool plainNames = false; ///< C1B for the source's C1_B
};

static const QList<SummaryView>& views() {
    static const QList<SummaryView> views{
        {.name = "VEMU2K_V_ENROLMENT09_TOTAL",
         .source = "VEMU2K_ENROLMENT09",
         .groups = "SCHCODE, AC_YEAR, ITEMIDGROUP",
         .condition = " WHERE ITEMIDGROUP = 1 AND CASTEID IN (1, 2, 3, 4)"},
        {.name = "VEMU2K_V_ENROLMENT09",
         .source = "VEMU2K_ENROLMENT09",
         .groups = "SCHCODE, AC_YEAR, ITEMIDGROUP, CASTEID"},
        {.name = "VEMU2K_V_ENRAGEBYCASTE09",
         .source = "VEMU2K_ENRAGEBYCASTE",
         .groups = "SCHCODE, AC_YEAR",
         .condition = " WHERE CASTEID = 0"},
        {.name = "VEMU2K_V_ENRBYMED09", .source = "VEMU2K_ENRMEDINSTR", .groups = "SCHCODE, AC_YEAR"},
        {.name = "VEMU2K_V_ENRCWSN09",
         .source = "VEMU2K_DISABILITY09",
         .groups = "SCHCODE, AC_YEAR",
         .plainNames = true},
    };
    return views;
}

static QString viewSql(const SummaryView& view) {
    QString sql = "SELECT " + view.groups;
    for (const QString& column : findTable(view.source)->holding(Holds::Count))
        sql += ", coalesce(sum(" + column + "), 0) AS " +
               (view.plainNames ? QString(column).remove('_') : column);
    // The columns' own collation would have SQLite sum up all schools and years before it picks those wanted.
    const QString groups = QString(view.groups).replace(",", " COLLATE BINARY,") + " COLLATE BINARY";
    return sql + " FROM " + view.source + view.condition + " GROUP BY " + groups;
}

bool createSummaryViews(const DatabaseJob& job) {
    bool created = true;
    for (const SummaryView& view : views()) created &= keepView(job, view.name, viewSql(view), view.source);
    return created;
}
