#include "seed/summaryviews.h"

#include "schema/catalogue.h"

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
    QString sql = "CREATE VIEW " + view.name + " AS SELECT " + view.groups;
    for (const QString& column : findTable(view.source)->holding(Holds::Count))
        sql += ", coalesce(sum(" + column + "), 0) AS " +
               (view.plainNames ? QString(column).remove('_') : column);
    // The columns' own collation would have SQLite sum up all schools and years before it picks those wanted.
    const QString groups = QString(view.groups).replace(",", " COLLATE BINARY,") + " COLLATE BINARY";
    return sql + " FROM " + view.source + view.condition + " GROUP BY " + groups;
}

static bool createView(const DatabaseJob& job, const SummaryView& view) {
    ResultTable present;
    if (!job.transaction.read("select name, sql from sqlite_schema where name in (?, ?)",
                              {view.name, view.source}, present))
        return job.failed("Reading " + view.name);
    const QString sql = viewSql(view);
    if (present.values.contains(sql) || !present.values.contains(view.source)) return true;

    const bool another = present.values.contains(view.name);
    return (!another || job.make("Drop View " + view.name, "DROP VIEW " + view.name)) &&
           job.make("Create View " + view.name, sql);
}

bool createSummaryViews(const DatabaseJob& job) {
    bool created = true;
    for (const SummaryView& view : views()) created &= createView(job, view);
    return created;
}
