/*
 * Makes the rows of a table for all schools and takes over figures from an older table for schools
 * that have none in it yet. operator() calls fill(), and once more if rows were refused, this time
 * without older figures for the schools concerned. fill() chooses the schools, runs the
 * preparation, copies row by row and year by year, marks the older rows and runs the corrections.
 * olderColumn() ties the counts to the older columns; copying, comparing and dropping figures all
 * rest on it.
 */
#include "dcf/filling.h"

#include "current/academicyear.h"
#include "platform/ui/dialogs.h"
#include "schema/catalogue.h"
#include "schema/steps.h"

#include <QRegularExpression>

namespace {

/// The older column for a count of the entry form: C3CG for C3_G, TEXT_OB for OBC_B, APPEARSC7B for C8B_SC.
QString olderColumn(const Table& older, const QString& figures, const QString& count) {
    // The sex can stand before the category or at the end. C8B_SC gives class 8, sex B and SC;
    // with the figures "APPEARS{letter}{class}{sex}" that becomes APPEARSC7B.
    static const QRegularExpression parts("^(?:C?(?<class>PP|\\d+))?_?(?:(?<sex>[BG])_)?"
                                          "(?<caste>GEN|SC|ST|OBC|MIN)?_?(?<last>[BG])?$");
    static const QHash<QString, QString> letters{
        {"GEN", "A"}, {"SC", "C"}, {"ST", "T"}, {"OBC", "O"}, {"MIN", "M"}};
    const auto found = parts.match(count);
    const QString sex = found.captured("sex") + found.captured("last"), caste = found.captured("caste");
    QString grade = found.captured("class");
    if (!caste.isEmpty() && grade == "8") grade = "7"; // the older table has the examination of class 7
    // A pattern without a sex names one figure for boys and girls together. It goes to the boys
    // only, or it would be counted twice.
    if (!figures.contains("{sex}") && sex != "B") return {};

    const QString name = QString(figures)
                             .replace("{class}", grade)
                             .replace("{sex}", sex)
                             .replace("{letter}", letters[caste])
                             .replace("{caste}", caste == "GEN" ? "" : caste);
    // Some older columns are spelled differently, so the first spelling that the table knows is
    // taken. An empty result means that the count has no older figure.
    for (const QString& known :
         {name, QString(name).replace("CPP", "PP"), QString(name).replace("C5G", "A5G")})
        if (older.column(known)) return known;
    return {};
}

QString filled(QString text, const FilledRow& row, const QString& year) {
    // With the key "2 5", %1 becomes 2 and %2 becomes 5.
    return text.replace("%1", row.key.section(' ', 0, 0))
        .replace("%2", row.key.section(' ', 1, 1))
        .replace("%n", row.name)
        .replace("%y", year);
}

// For A and B this gives "coalesce(A, 0) + coalesce(B, 0)": a single null would otherwise make the
// whole sum null.
QString sumOf(const QStringList& columns) { return "coalesce(" + columns.join(", 0) + coalesce(") + ", 0)"; }

/// Names a row by its key: "School code 0100101, Group 2, Social category 5".
QString rowName(const RowCopy& copy, const Values& row) {
    const Table& table = knownTable(copy.table);
    QStringList parts;
    for (const QString& key : table.key)
        if (table.knownColumn(key).holds != Holds::Year)
            parts << table.knownColumn(key).title + ' ' + row[copy.columns.indexOf(key)].text();
    return parts.join(", ");
}

} // namespace

QList<FilledRow> filledRows(const QStringList& keys, const QString& figures, const QString& names) {
    QList<FilledRow> rows;
    const QStringList words = steps(names);
    for (const QString& key : keys)
        for (const QString& first : steps(key.section(' ', 0, 0)))
            for (const QString& second : steps(key.section(' ', 1, 1))) {
                // Names are dealt out by the position of the row, counted on through all keys. The
                // key "1-2 1-3" makes the rows 1 1, 1 2, 1 3, 2 1 and so on, and the fourth name
                // belongs to 2 1. Rows beyond the last name get no figures.
                const QString name = words.value(rows.size());
                rows << FilledRow{.key = (first + ' ' + second).trimmed(),
                                  .figures = name.isEmpty() ? "" : QString(figures).replace("%n", name)};
            }
    return rows;
}

BlankRows Filling::blankRows(const FilledRow& row, const QString& schools) const {
    BlankRows made = maker->tables()[0];
    for (const auto& content : contents) {
        // The filling's own content takes the place of the maker's, so that no column is listed
        // twice.
        erase_if(made.contents, [&](const auto& other) { return other.first == content.first; });
        made.contents << content;
    }
    if (!row.key.isEmpty()) made.keys = keySets({row.key});
    if (row.figures.isEmpty()) return made;

    made.older =
        schools.isEmpty() ? older : "(select * from " + older + " where SCHCODE in (" + schools + "))";
    for (const QString& count : counts()) {
        const QString column = olderColumn(knownTable(older), row.figures, count);
        // A count without an older column is set to 0 outright.
        made.contents.push_back({count, column.isEmpty() ? "0" : figureOf(row, column)});
    }
    return made;
}

RowCopy Filling::copy(const FilledRow& row, const QString& schools) const {
    RowCopy copy = rowsOfAllSchools(blankRows(row, schools));
    if (row.figures.isEmpty() || schools.isEmpty()) return copy;
    const QString there = copy.table + '.', fresh = "excluded.";
    // A row that exists already is replaced only in the chosen schools, which had no figures in
    // the rows to fill, and only if a count differs. `is not` compares nulls like values, so null
    // and 0 count as different.
    copy.replaced = there + "SCHCODE in (" + schools + ") and (" + there + counts().join(", " + there) +
                    ") is not (" + fresh + counts().join(", " + fresh) + ')';
    return copy;
}

/// A query over the rows to fill, of all schools, or over the one with this key. ?1 is the year.
QString Filling::madeRows(const QString& what, const QString& condition, const QString& only) const {
    const BlankRows& rows = maker->tables()[0];
    const Table& table = knownTable(rows.table);
    // Key columns that have a fixed content don't appear in the key sets, so they must be left out
    // of the comparison with them. The school isn't restricted here: `condition` has to tie
    // made.SCHCODE to the outer query.
    QStringList rest;
    for (const QString& key : table.key)
        if (table.knownColumn(key).holds == Holds::Other &&
            std::ranges::none_of(rows.contents, [&](const auto& content) { return content.first == key; }))
            rest << "made." + key;
    return "(select " + what + " from " + table.name + " as made where made.AC_YEAR = ?1 and (" +
           rest.join(", ") + ") in (" + (only.isEmpty() ? rows.keys : keySets({only})) + ") and " +
           condition + ')';
}

QStringList Filling::counts() const { return knownTable(maker->tables()[0].table).holding(Holds::Count); }

QString Filling::figureOf(const FilledRow& row, const QString& column) const {
    const QString figure = "coalesce(older." + column + ", 0)";
    // Where the row's question isn't answered with true, the older figure counts as 0.
    return asked.isEmpty() ? figure : "iif(" + filled(asked, row, {}) + ", " + figure + ", 0)";
}

Filling::OlderFigures Filling::olderFigures() const {
    OlderFigures figures;
    for (const FilledRow& row : rows)
        for (const QString& count : counts()) {
            const QString column = olderColumn(knownTable(older), row.figures, count);
            if (column.isEmpty()) continue;
            figures.columns << column;
            figures.taken << figureOf(row, column);
        }
    return figures;
}

/// A query for the schools that take older figures, as one value: those without any figure in the rows to
/// fill. ?1 is the year, ?2 lists schools to leave out.
QString Filling::schoolsWithoutFigures() const {
    // ?2 looks like ",0100101,0100102". The comma before the code makes a match begin where a
    // listed code begins. Codes need the same length for this, as a short one would also be found
    // at the start of a longer one.
    return "select json_group_array(SCHCODE) from " + older +
           " as older where AC_YEAR = ?1 and not instr(?2, ',' || SCHCODE) and not exists " + madeFigures();
}

/// A query for the rows with figures of the school in `older`.
QString Filling::madeFigures() const {
    return madeRows("1", "made.SCHCODE = older.SCHCODE and (" + counts().join(" or ") + ')');
}

/// All figures together of the school in `older`; null when it has no rows.
QString Filling::madeSum() const {
    return madeRows("sum(" + sumOf(counts()) + ')', "made.SCHCODE = older.SCHCODE");
}

bool Filling::hasOnlyOlderFigures(const QString& year) const {
    if (older.isEmpty()) return false;
    // The join leaves out figures of schools that have no record in that year.
    const auto any = [](const QString& rows, const QStringList& figures) {
        return "exists (select 1 from " + rows + " join VEMU2K_MASTER as record using (SCHCODE, AC_YEAR) " +
               "where AC_YEAR = ?1 and (" + figures.join(" or ") + "))";
    };
    const QString table = maker->tables()[0].table;
    int isSo = 0;
    // This looks at all schools together: a single figure in the new table makes the answer false.
    tran_orcl.selectInto("select " + any(older + " as older", olderFigures().taken) + " and not " +
                             any(table, {table + '.' + counts().join(" or " + table + '.')}),
                         {year}, isSo);
    return isSo;
}

QStringList Filling::schoolsWithHigherOlderFigures() const {
    if (older.isEmpty()) return {};
    ResultTable found;
    // A school is listed if it has some children in the new rows, but fewer than in the older
    // ones: 38 against 40 is listed, 40 against 40 and 0 against 40 are not. Without new rows the
    // sum is null, and the condition isn't true.
    tran_orcl.read("select SCHCODE from " + older + " as older where AC_YEAR = ?1 and " + madeSum() +
                       " between 1 and " + sumOf(olderFigures().columns) + " - 1",
                   {gyear}, found);
    QStringList schools;
    for (const Value& school : found.values) schools << school.text();
    return schools;
}

QString Filling::takenColumns() const {
    QStringList taken;
    for (const FilledRow& row : rows) {
        QStringList columns;
        // Names the older column if the count made from it is neither 0 nor null. The space after
        // each name lets saveAndEmptyOlder() split the list.
        for (const QString& count : counts())
            if (const QString column = olderColumn(knownTable(older), row.figures, count); !column.isEmpty())
                columns << "iif(made." + count + ", '" + column + " ', '')";
        // A missing row counts as an empty text, since a null would wipe out the whole joined
        // list.
        if (!columns.isEmpty())
            taken << "coalesce(" + madeRows(columns.join(" || "), "made.SCHCODE = older.SCHCODE", row.key) +
                         ", '')";
    }
    // Only older rows that fill() has marked are asked. For other schools the value is null.
    return "(select " + taken.join(" || ") + " from " + older +
           " as older where SCHCODE = ?2 and AC_YEAR = ?1 and CHKBIT & " + QString::number(mark) + ')';
}

QString Filling::dropFigures(const QStringList& columns) const {
    // The filling's own changes come first, so `sums` must hold complete assignments. Their right
    // sides see the row as it was before the update.
    QStringList changes = sums;
    for (const QString& column : columns) changes << column + " = 0";
    return "update " + older + " set " + changes.join(", ") + " where SCHCODE = ?2 and AC_YEAR = ?1";
}

/// Tries to make all rows. Schools among the `misfits` get blank ones, and a school joins them when one of
/// its rows is refused. Returns what failed, in the words of the box; empty when nothing did.
QString Filling::fill(const DatabaseJob& job, QStringList& misfits) const {
    Transaction& database = job.transaction;
    const QString error = "Error in Populating " + maker->tables()[0].table;
    // The schools that take older figures are chosen before the first row gets any: a school with figures
    // would no longer be among them.
    QString schools = "[]";
    // The preparation gets the chosen schools as ?3, so it can only run after the choice. Without
    // an older table that list is empty.
    if ((!older.isEmpty() &&
         !database.selectInto(schoolsWithoutFigures(), {gyear, ',' + misfits.join(',')}, schools)) ||
        (!preparation.isEmpty() && !database.execute(preparation, {gyear, gyear, schools})))
        return error;

    PipelineRunner runner;
    // Each refused row is reported, but its school joins the misfits only once.
    runner.refused = [&](const RowCopy& copy, const Values& row, const QString& why) {
        job.refuse(copy.table, rowName(copy, row), why);
        const QString school = row[copy.columns.indexOf("SCHCODE")].text();
        if (!misfits.contains(school)) misfits << school;
    };
    // Earlier years are filled first, the current one last.
    for (int earlier = maker->years() - 1; earlier >= 0; --earlier)
        for (const FilledRow& row : rows) {
            const QString year = yearsLater(gyear, -earlier);
            if (!status.isEmpty()) job.show(filled(status, row, year));
            if (!line.isEmpty()) job.say(filled(line, row, year));
            // The list of schools is the third argument of the run below, hence ?3.
            const Pipeline pipeline{.copies = {copy(row, "select value from json_each(?3)")},
                                    .mostErrors = 0}; // a refused row doesn't stop the others
            const int result = runner.run(pipeline, database, database, {gyear, year, schools});
            if (job.moved) job.moved(runner.rowsRead, runner.rowsWritten);
            if (result != PipelineRunner::Done) return failure.isEmpty() ? error : filled(failure, row, year);
        }
    // The mark is added bit by bit, so the marks of other fillings in the same row remain.
    // takenColumns() later asks for this bit.
    if (!older.isEmpty() && !database.execute("update " + older +
                                                  " set CHKBIT = nvl(CHKBIT, 0) | ?3 where AC_YEAR = ?1 and "
                                                  "SCHCODE in (select value from json_each(?2))",
                                              {gyear, schools, mark}))
        return error;
    // Corrections see the rows of all years, as they run after the last copy.
    for (const QString& sql : corrections)
        if (!database.execute(sql, {gyear})) return error;
    return {};
}

bool Filling::operator()(const DatabaseJob& job) const {
    if (!heading.isEmpty()) job.say(heading);
    UnitOfWork unit(job.transaction);
    QStringList misfits; // schools with a refused row
    QString failed;
    {
        // The attempt is kept only if nothing failed and no row was refused. Its block has to end
        // before the second run, which then starts without the rows of the first.
        UnitOfWork attempt(job.transaction);
        failed = fill(job, misfits);
        if (failed.isEmpty() && misfits.isEmpty() && !attempt.keep()) return job.failed("Commit");
    }
    // A school with half of its figures would count as filled from then on. So everything is made once more,
    // and the misfits get blank rows.
    const DatabaseJob silent{.transaction = job.transaction,
                             .refused = [](const QString&, const QString&, const QString&) {}};
    if (failed.isEmpty() && !misfits.isEmpty()) failed = fill(silent, misfits);
    // With misfits the result is false although the rows are committed: false doesn't mean that
    // nothing was stored.
    if (failed.isEmpty()) return (unit.commit() || job.failed("Commit")) && misfits.isEmpty();
    unit.undo();
    job.say(failed + " : " + job.transaction.SQLErrText);
    if (!failure.isEmpty()) messageBox("R e p o r t s", failed);
    return false;
}
