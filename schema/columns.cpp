/*
 * Makes the columns and tables of the catalogue from short descriptions. The small functions each
 * fill in one column, counts() and texts() make whole series, and table() joins the parts and adds
 * what follows from the key and the column names.
 */
#include "schema/columns.h"

#include "schema/steps.h"
#include "schema/words.h"

#include <QHash>

const Loop sexes{"sex", "B G"};
const QList<Index> schoolIndexes{{"AC_YEAR", "AC_YEAR"}, {"MGT", "SCHMGT"}, {"CAT", "SCHCAT"}};

TableColumn chars(const QString& name, int width, const QString& title) {
    return {.name = name, .title = title, .type = ColumnType::Chars, .width = width};
}

TableColumn text(const QString& name, int width, const QString& title) {
    return {.name = name, .title = title, .type = ColumnType::Text, .width = width};
}

// Sets no type, because a TableColumn is a Number unless told otherwise; count() relies on this
// too.
TableColumn number(const QString& name, int digits, const QString& title, const Value& initial) {
    return {.name = name, .title = title, .width = digits, .initial = initial};
}

TableColumn date(const QString& name, const QString& title) {
    return {.name = name, .title = title, .type = ColumnType::Date};
}

TableColumn count(const QString& name, int digits, const QString& title, const Value& initial) {
    return {.name = name, .title = title, .width = digits, .initial = initial, .holds = Holds::Count};
}

// Changes a copy and keeps everything else, so it can be put around name() without losing isName.
TableColumn needed(TableColumn column) {
    column.required = true;
    return column;
}

TableColumn name(const QString& name, int width, const QString& title) {
    TableColumn column = text(name, width, title);
    column.isName = true;
    return column;
}

// Both ends are included; a last number below the first gives no columns.
Columns texts(const QString& name, int first, int last, int width, const QString& title) {
    Columns columns;
    for (int n = first; n <= last; ++n)
        columns << text(name + QString::number(n), width, title + ' ' + QString::number(n));
    return columns;
}

// Works off one loop at each call: it puts a value in place of the first placeholder and calls
// itself with the remaining loops. When none is left, the name is complete and makes one column.
Columns counts(int digits, const QString& name, const QString& title, const QList<Loop>& loops,
               const Value& initial) {
    // The title may begin with a word that was put in, so its first letter is made a capital only
    // here. It must not be empty.
    if (loops.isEmpty()) return count(name, digits, title[0].toUpper() + title.mid(1), initial);
    Columns columns;
    const auto& [placeholder, values] = loops[0];
    // "C{class}{sex}" becomes "C1{sex}" for class 1, and the next call makes C1B and C1G of it
    // before class 2 has its turn.
    for (const QString& value : steps(values))
        columns << counts(digits, QString(name).replace('{' + placeholder + '}', value),
                          QString(title).replace('{' + placeholder + '}', word(placeholder, value)),
                          loops.mid(1), initial);
    return columns;
}

Columns schoolYear() { return {chars("SCHCODE", 7, "School code"), chars("AC_YEAR", 7, "Academic year")}; }

Columns schoolFacts() {
    return {number("SCHMGT", 2, "Management"), number("SCHCAT", 2, "School category"),
            number("RURURB", 1, "Rural or urban"), chars("CLCODE", 6, "Cluster code"),
            number("SCHTYPE", 1, "Type of school")};
}

TableColumn checkMark(const Value& initial) { return number("CHKBIT", 1, "Consistency mark", initial); }

// Names must match exactly, in capitals. An unknown one gives the enum's zero value, so
// Holds::Other must stay the first entry there.
static Holds whatHolds(const QString& table, const QString& column) {
    static const QHash<QString, Holds> names{
        {"AC_YEAR", Holds::Year},
        {"DISTCD", Holds::District},
        {"BLKCD", Holds::Block},
        {"BCD", Holds::Block},
        {"VILCODE", Holds::Village},
        {"VILCD", Holds::Village},
        {"BVCD", Holds::Village},
        {"SCHCODE", Holds::School},
        {"TAGGED_TOSCH", Holds::School},
        {"CL_CODE", Holds::Cluster},
        {"CLCODE", Holds::Cluster},
        {"TAGGED_TOCRC", Holds::Cluster},
        {"PNCHCD", Holds::Panchayat},
        {"HABITCD", Holds::Habitation},
        {"EDUBLKCD", Holds::EducationalBlock},
        {"MUNCD", Holds::Municipality},
        {"MUNICIPALCD", Holds::Municipality},
        {"CITYCD", Holds::City},
        {"CITY", Holds::City},
        {"CONSTCD", Holds::Constituency},
        {"ACONSTCD", Holds::Constituency},
        {"BVHCODE", Holds::AnyUnit},
    };
    // In this table BLKCD is the code of an educational block, unlike everywhere else, so it must
    // be caught before the general list.
    if (table == "VEMU2K_EDUBLOCK" && column == "BLKCD") return Holds::EducationalBlock;
    return names.value(column);
}

Table table(const QString& name, std::initializer_list<Columns> parts, const QStringList& key,
            const QList<Index>& indexes) {
    Table table{.name = name, .columns = {}, .key = key, .indexes = indexes};
    for (const Columns& part : parts) table.columns << part;
    for (TableColumn& column : table.columns) {
        if (key.contains(column.name)) column.required = true;
        // Fills in only what is still open, so a column made by count() stays a Count whatever its
        // name.
        if (column.holds == Holds::Other) column.holds = whatHolds(name, column.name);
    }
    // {"MGT", "SCHMGT"} in VEMU2K_MASTER is named IDX_VEMU2K_MASTER_MGT. With the table in the
    // name, many tables can share schoolIndexes without two indexes of the same name.
    for (Index& index : table.indexes) index.name = "IDX_" + name + '_' + index.name;
    return table;
}
