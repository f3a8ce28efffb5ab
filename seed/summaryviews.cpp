#include "seed/summaryviews.h"

#include "schema/catalogue.h"
#include "schema/view.h"

/// A view with the sum of every count of its source; without any value the sum is 0, not null. Other programs
/// read these views, so they are made of plain SQL alone.
struct SummaryView {
    QString name, source;
    QStringList groups;
    QString condition = {};
    bool plainNames = false; ///< the sum of C1_B is named C1B
};

static const QList<SummaryView>& views() {
    static const QList<SummaryView> views{
        {.name = "VEMU2K_V_ENROLMENT09_TOTAL",
         .source = "VEMU2K_ENROLMENT09",
         .groups = {"SCHCODE", "AC_YEAR", "ITEMIDGROUP"},
         .condition = " WHERE ITEMIDGROUP = 1 AND CASTEID IN (1, 2, 3, 4)"},
        {.name = "VEMU2K_V_ENROLMENT09",
         .source = "VEMU2K_ENROLMENT09",
         .groups = {"SCHCODE", "AC_YEAR", "ITEMIDGROUP", "CASTEID"}},
        {.name = "VEMU2K_V_ENRAGEBYCASTE09",
         .source = "VEMU2K_ENRAGEBYCASTE",
         .groups = {"SCHCODE", "AC_YEAR"},
         .condition = " WHERE CASTEID = 0"},
        {.name = "VEMU2K_V_ENRBYMED09", .source = "VEMU2K_ENRMEDINSTR", .groups = {"SCHCODE", "AC_YEAR"}},
        {.name = "VEMU2K_V_ENRCWSN09",
         .source = "VEMU2K_DISABILITY09",
         .groups = {"SCHCODE", "AC_YEAR"},
         .plainNames = true},
    };
    return views;
}

static QString viewSql(const SummaryView& view) {
    QString sql = "SELECT " + view.groups.join(", ");
    for (const QString& column : knownTable(view.source).holding(Holds::Count))
        sql += ", coalesce(sum(" + column + "), 0) AS " +
               (view.plainNames ? QString(column).remove('_') : column);
    // By the columns' own collation SQLite would sum up all schools and years before it picks those wanted.
    const QString binary = " COLLATE BINARY";
    return sql + " FROM " + view.source + view.condition + " GROUP BY " + view.groups.join(binary + ", ") +
           binary;
}

bool createSummaryViews(const DatabaseJob& job) {
    bool created = true;
    for (const SummaryView& view : views())
        created &= createOrReplaceView(job, view.name, viewSql(view), view.source);
    return created;
}
