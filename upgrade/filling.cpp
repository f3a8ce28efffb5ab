/*
 * Fills one table with a row for each school, key and year, and can take the counts from an older
 * table. filledRows() expands short descriptions into single rows, copy() turns each into a
 * statement for all schools, and the call operator runs these for the years in turn within one
 * unit of work. Before the first write it lists the schools whose counts may still be replaced,
 * and that list goes with each statement as its third value. Refused rows are reported and passed
 * over, while a failed statement ends the filling.
 */
#include "upgrade/filling.h"

#include "platform/ui/dialogs.h"
#include "schema/columns.h"
#include "shell/academicyear.h"

#include <QRegularExpression>

namespace {

/// The older column for a count of the entry form: C3CG for C3_G, TEXT_OB for OBC_B, APPEARSC7B for C8B_SC.
QString olderColumn(const Table& older, const QString& figures, const QString& count) {
    // Takes the name of a count apart: C8B_SC gives class 8, sex B and caste SC, and C3_G gives
    // class 3 and sex G. The sex stands before the caste or at the end, so joining the two
    // captures yields it from either place.
    static const QRegularExpression parts("^(?:C?(?<class>PP|\\d+))?_?(?:(?<sex>[BG])_)?"
                                          "(?<caste>GEN|SC|ST|OBC|MIN)?_?(?<last>[BG])?$");
    static const QHash<QString, QString> letters{
        {"GEN", "A"}, {"SC", "C"}, {"ST", "T"}, {"OBC", "O"}, {"MIN", "M"}};
    const auto found = parts.match(count);
    const QString sex = found.captured("sex") + found.captured("last"), caste = found.captured("caste");
    QString grade = found.captured("class");
    if (!caste.isEmpty() && grade == "8") grade = "7"; // the upper-primary examination was a year earlier
    // Older figures without a sex go to the boys' column alone; the girls' would otherwise take
    // the same number a second time.
    if (!figures.contains("{sex}") && sex != "B") return {};

    // With "APPEAR{caste}{class}{sex}" the parts of C8B_SC make APPEARSC7B. GEN leaves {caste}
    // empty but gives the letter A.
    const QString name = QString(figures)
                             .replace("{class}", grade)
                             .replace("{sex}", sex)
                             .replace("{letter}", letters[caste])
                             .replace("{caste}", caste == "GEN" ? "" : caste);
    // Some older columns are spelled differently, so the variants are tried in turn. A name is
    // returned only if the older table has it; empty means that there is no figure to take.
    for (const QString& known :
         {name, QString(name).replace("CPP", "PP"), QString(name).replace("C5G", "A5G")})
        if (older.column(known)) return known;
    return {};
}

QString filled(QString text, const FilledRow& row, const QString& year) {
    // A key holds up to two parts divided by a space: for "2 5", %1 becomes 2 and %2 becomes 5.
    return text.replace("%1", row.key.section(' ', 0, 0))
        .replace("%2", row.key.section(' ', 1, 1))
        .replace("%n", row.name)
        .replace("%y", year);
}

/// "School code 0100101, Group 2, Social category 5"
QString rowName(const RowCopy& copy, const Values& row) {
    const Table& table = *findTable(copy.table);
    QStringList parts;
    for (const QString& key : table.key)
        if (table.column(key)->holds != Holds::Year)
            parts << table.column(key)->title + ' ' + row[copy.columns.indexOf(key)].text();
    return parts.join(", ");
}

} // namespace

QList<FilledRow> filledRows(const QStringList& keys, const QString& figures, const QString& names) {
    QList<FilledRow> rows;
    const QStringList words = steps(names);
    for (const QString& key : keys)
        for (const QString& first : steps(key.section(' ', 0, 0)))
            for (const QString& second : steps(key.section(' ', 1, 1))) {
                // The names are dealt out by the running number of the row, the second part of the
                // key changing fastest. If the parts expand to 1, 2 and 1, 2, 3, the fourth name
                // belongs to "2 1". A row without a name gets no figures, so copy() gives it no
                // older counts.
                const QString name = words.value(rows.size());
                rows << FilledRow{.key = (first + ' ' + second).trimmed(),
                                  .figures = name.isEmpty() ? "" : QString(figures).replace("%n", name)};
            }
    return rows;
}

RowCopy Filling::copy(const FilledRow& row) const {
    BlankRows made = maker->tables()[0];
    for (const auto& content : contents) {
        // What is set here must replace the maker's own value for the same column, or the column
        // would be listed twice.
        erase_if(made.contents, [&](const auto& other) { return other.first == content.first; });
        made.contents << content;
    }
    if (!row.key.isEmpty()) made.keys = keySets({row.key});
    if (row.figures.isEmpty()) return rowsOfAllSchools(made);

    made.older = older;
    const Table& table = *findTable(made.table);
    const QStringList counts = table.holding(Holds::Count);
    for (const QString& count : counts) {
        const QString column = olderColumn(*findTable(older), row.figures, count);
        // A count without an older column, or with null in it, becomes 0. Where a condition is
        // given, the older figure counts just for the schools that meet it.
        QString value = column.isEmpty() ? "0" : "coalesce(older." + column + ", 0)";
        if (!asked.isEmpty()) value = "iif(" + filled(asked, row, {}) + ", " + value + ", 0)";
        made.contents.push_back({count, value});
    }
    RowCopy copy = rowsOfAllSchools(made);
    const QString there = table.name + '.', fresh = "excluded.";
    // A row that is already there is replaced if its school is on the list and at least one count
    // differs. "is not" also compares null, where "<>" would yield null and skip the row.
    copy.replaced = there + "SCHCODE in (select value from json_each(?3)) and (" + there +
                    counts.join(", " + there) + ") is not (" + fresh + counts.join(", " + fresh) + ')';
    return copy;
}

/// Those that have older figures to take, as one value.
QString Filling::schoolsWithoutFigures() const {
    const BlankRows& rows = maker->tables()[0];
    const Table& table = *findTable(rows.table);
    QStringList rest;
    // Keys that are neither the year nor fixed by the maker's contents tell the rows of a school
    // apart. They limit the search to the rows that the maker itself makes.
    for (const QString& key : table.key)
        if (table.column(key)->holds == Holds::Other &&
            std::ranges::none_of(rows.contents, [&](const auto& content) { return content.first == key; }))
            rest << "made." + key;
    // A school is listed if none of these rows has a count other than zero: joined by "or", the
    // counts are true as soon as one is not. Figures already typed thus keep a school off the
    // list.
    return "select json_group_array(SCHCODE) from " + older +
           " as older where AC_YEAR = ?1 and not exists (select 1 from " + table.name +
           " as made where made.SCHCODE = older.SCHCODE and made.AC_YEAR = ?1 and (" + rest.join(", ") +
           ") in (" + rows.keys + ") and (" + table.holding(Holds::Count).join(" or ") + "))";
}

bool Filling::operator()(const DatabaseJob& job) const {
    if (!heading.isEmpty()) job.say(heading);
    Transaction& database = job.transaction;
    const QString table = maker->tables()[0].table;
    UnitOfWork unit(database);
    // The empty list lets no existing row be replaced, which is right when there is no older
    // table. Asking later would be wrong, since the rows just filled would take their own schools
    // off the list.
    QString schools = "[]"; // judged before the first row changes
    if (!unit.hold() || (!older.isEmpty() && !database.selectInto(schoolsWithoutFigures(), {gyear}, schools)))
        return job.failed("Populating " + table);
    if (!preparation.isEmpty() && !database.execute(preparation, {gyear, gyear, schools}))
        return job.failed("Update " + table);

    PipelineRunner runner;
    bool whole = true;
    // A refused row doesn't end the run; it just keeps the result from being true.
    runner.refused = [&](const RowCopy& copy, const Values& row, const QString& why) {
        job.refuse(copy.table, rowName(copy, row), why);
        whole = false;
    };
    QString failed;
    const auto fill = [&](const FilledRow& row, const QString& year) {
        if (!status.isEmpty()) job.show(filled(status, row, year));
        if (!line.isEmpty()) job.say(filled(line, row, year));
        const int result = runner.run({{copy(row)}}, database, database, {gyear, year, schools});
        if (job.moved) job.moved(runner.rowsRead, runner.rowsWritten);
        if (result != PipelineRunner::Done)
            failed = filled(failure.isEmpty() ? "Error in Populating " + table : failure, row, year);
        return result == PipelineRunner::Done;
    };
    // The oldest year comes first: with three years and 2009-10 as the current one, the order is
    // 2007-08, 2008-09, 2009-10. Once `failed` is set, the remaining rows and years are skipped.
    for (int earlier = maker->years() - 1; earlier >= 0; --earlier)
        for (const FilledRow& row : rows)
            if (failed.isEmpty() && !fill(row, yearsLater(gyear, -earlier)))
                job.say(failed + " : " + runner.fault);
    // The corrections need the complete rows and are left out after a failed one. If one
    // correction fails, those after it are still tried.
    for (const QString& sql : corrections)
        if (failed.isEmpty() && !database.execute(sql, {gyear})) whole = job.failed("Update " + table);
    // Commits after a failed row too, so what was filled before it stays; the result still tells
    // the caller that something is missing.
    if (!unit.commit()) return job.failed("Commit");
    if (!failed.isEmpty() && !failure.isEmpty()) messageBox("R e p o r t s", failed);
    return whole && failed.isEmpty();
}
