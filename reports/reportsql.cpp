/*
 * Builds the SQL text of the reports by block. The small functions make sums of count columns that
 * can serve as values of figures; reportQuery() totals the figures by block and year in one common
 * table expression and joins the totals to the list of blocks. Years and school choices stay named
 * parameters for the caller to bind.
 */
#include "reports/reportsql.h"

QString sumOfCounts(const QString& pattern, const QList<Loop>& loops) {
    QStringList names;
    for (const TableColumn& column : counts(1, pattern, "-", loops))
        // The absent girls of class 5 have a misspelt column
        names << QString(column.name).replace("C5GABS", "A5GABS");
    return names.join(" + ");
}

QString pupils(const QString& classes, const QString& sexes) {
    return sumOfCounts("e.C{class}_TOT{sex}", {{"class", classes}, {"sex", sexes}});
}

QString repeaters(const QString& classes, const QString& reasons) {
    return sumOfCounts("r.C{class}{sex}{reason}", {{"class", classes}, sexes, {"reason", reasons}});
}

QString sections(const QString& classes) { return sumOfCounts("e.C{class}_SEC", {{"class", classes}}); }

static QString sumSql(const Figure& figure) {
    const QString distinct = "distinct ";
    if (figure.value.startsWith(distinct))
        return "count(distinct " + figure.value.mid(distinct.size()) + ") as " + figure.name;
    return "sum(coalesce(" + figure.value + ", 0)) as " + figure.name;
}

/// The condition for schools that the report counts, in any year.
static QString selection(const Report& report) {
    const std::pair<QString, QString> codes[] = {{"TCat", "SCHCAT"}, {"TMgt", "SCHMGT"}, {"TRur", "RURURB"}};
    // A school with a null SCHSTATUS counts as 1 and is left out. A parameter bound to null lets
    // every code through. The report's own condition is put in brackets, so that an `or` in it
    // can't undo the others.
    QString sql = "coalesce(m.SCHSTATUS, 1) = 0";
    for (const auto& [argument, column] : codes)
        if (report.arguments.contains(argument))
            sql += QString(" and (:%1 is null or m.%2 = :%1)").arg(argument, column);
    if (!report.condition.isEmpty()) sql += " and (" + report.condition + ')';
    return sql;
}

QString reportQuery(const Report& report) {
    const bool compares = !report.previous.isEmpty();
    const QString year = ':' + report.arguments[0];
    const QString years = compares ? year + ", :" + report.arguments[1] : year;
    QStringList sums, ofYear, tables{"VEMU2K_MASTER m"};
    for (const Figure& figure : report.figures) {
        // A value with a spaced slash gets neither a sum nor a column in the result.
        if (figure.value.contains(" / ")) continue;
        sums << sumSql(figure);
        if (compares) ofYear << "coalesce(before." + figure.name + ", 0)";
        ofYear << "coalesce(now." + figure.name + ", 0)";
    }
    for (const QString& source : report.sources) {
        // The alias is what follows the first space: "VEMU2KV_ENRCENTXAM e" gives e.
        const QString alias = source.section(' ', 1);
        tables << QString("%1 on %2.SCHCODE = m.SCHCODE and %2.AC_YEAR = m.AC_YEAR").arg(source, alias);
    }

    // A report of one year has a line for each block with such schools in that year. One that compares years
    // keeps a block that only other years know.
    const QString known = compares
                              ? "b.BLKCD in (select distinct substr(m.SCHCODE, 1, 2) from VEMU2K_MASTER m "
                                "where " +
                                    selection(report) + ')'
                              : "now.block is not null";
    // `materialized` makes SQLite compute `sums` once, though a comparison reads it twice, as
    // `now` and as `before`. The year is tested in the join and not in the where, so in a
    // comparison a block without schools in one of the years keeps its line, and coalesce shows 0
    // there.
    return "with sums as materialized (select substr(m.SCHCODE, 1, 2) as block, m.AC_YEAR as year, " +
           sums.join(", ") + " from " + tables.join(" join ") + " where m.AC_YEAR in (" + years + ") and " +
           selection(report) + " group by 1, 2 collate binary) select b.BLKCD, b.BLKNAME, " +
           ofYear.join(", ") +
           " from VEMU2K_BLOCK b left join sums now on now.block = b.BLKCD and now.year = " + year +
           (compares
                ? " left join sums before on before.block = b.BLKCD and before.year = :" + report.arguments[1]
                : QString()) +
           " where " + known + " order by b.BLKCD";
}
