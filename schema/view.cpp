/*
 * Compares the view's stored text in sqlite_schema with the text wanted now, and drops and creates
 * the view only when they differ.
 */
#include "schema/view.h"

bool createOrReplaceView(const DatabaseJob& job, const QString& name, const QString& select,
                         const QString& source) {
    ResultTable present;
    if (!job.transaction.read("select name, sql from sqlite_schema where name in (?, ?)", {name, source},
                              present))
        return job.failed("Reading " + name);
    const QString sql = "CREATE VIEW " + name + " AS " + select;
    // `values` holds names and SQL texts in one flat list, so it answers both questions.
    if (present.values.contains(sql) || !present.values.contains(source)) return true;

    const bool another = present.values.contains(name);
    return (!another || job.make("Drop View " + name, "DROP VIEW " + name)) &&
           job.make("Create View " + name, sql);
}
