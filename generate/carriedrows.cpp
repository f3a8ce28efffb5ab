/*
 * Writes the SQL that copies a school's rows from one year into another, one insert for each
 * table. copiedColumns describes per table what is kept, insertSql turns a description into a
 * statement with the help of the catalogue's columns, and carryStatements hands out the finished
 * lists. Nothing is executed here.
 */
#include "generate/carriedrows.h"

#include "schema/catalogue.h"

namespace {

using Contents = QList<std::pair<QString, QString>>;

/// What a table's rows take along into the new year. A count that isn't taken begins with 0, every other
/// column with the table's default.
struct CopiedColumns {
    QString table;
    QString last;      ///< all columns up to this one, except for counts
    QString also = {}; ///< further columns: counts, and such as stand behind `last`
    // The values are put into the statement as SQL text. A list given for a table replaces this
    // one entirely, so VEMU2K_MASTER has to repeat CHKBIT.
    Contents fixed = {{"CHKBIT", "0"}};
    // Must be declared after `table`, from which it takes its value. VEMU2K_ENROLAGE2 alone
    // differs: its new rows are made from those of VEMU2K_ENROLAGE.
    QString source = table;
};

const char* const essentialColumns =
    "TCHSANCT TCHPOSN PARAPOSN NTSANCT NTPOSN CLROOMS VERANDAH TOILETC TOILETG";
// The leading space parts DISTHQ from TOILETG when the two lists are joined.
const char* const furtherColumns =
    " DISTHQ DISTCRC CLGOOD CLMAJOR CLMINOR OTHROOM OTGOOD OTMAJOR OTMINOR NUMBBOARD "
    "NUMALMIRAH NUMBOX NUMBKINLIB TOTCOMP ANANDCLASS BLDPUCCA BLDPPUCCA BLDKUCCHA "
    "BLDTENT CLSPUCCA CLSPPUCCA CLSKUCCHA CLSTENT ROOMSPUCCA ROOMSPPUCCA "
    "ROOMSKUCCHA ROOMSTENT";

QList<CopiedColumns> copiedColumns(Carried carried) {
    const bool all = carried == Carried::Particulars;
    return {
        {.table = "VEMU2K_MASTER",
         .last = all ? "KITSHED" : "GEN5",
         .also = QString(essentialColumns) + (all ? furtherColumns : ""),
         .fixed = {{"BLDTYPE", "9"}, {"CHKBIT", "0"}}},
        {"VEMU2K_ENROLAGE", "SCHTYPE"},
        {.table = "VEMU2K_ENROLAGE2", .last = "SCHTYPE", .source = "VEMU2K_ENROLAGE"},
        {"VEMU2K_ENRCENTXAM", "SCHTYPE"},
        {"VEMU2K_DISABILITY", "SCHTYPE"},
        {"VEMU2K_INCENTIVES", "SCHTYPE"},
        {"VEMU2K_TEACHER", "CHKBIT", "", all ? Contents{} : Contents{{"CATEGORY", "9"}}},
    };
}

QString insertSql(const CopiedColumns& copied) {
    const QStringList also = copied.also.split(' ', Qt::SkipEmptyParts);
    // Names and values run in parallel, so whatever is added to one must be added to the other.
    QStringList columns = QStringList{"AC_YEAR"} + also, values = QStringList{"?3"} + also;
    for (const auto& [column, value] : copied.fixed) {
        columns << column;
        values << value;
    }
    bool isBehind = false;
    for (const TableColumn& column : knownTable(copied.table).columns) {
        const bool isCount = column.holds == Holds::Count;
        if (!columns.contains(column.name) && (isCount || !isBehind)) {
            columns << column.name;
            values << (isCount ? "0" : column.name);
        }
        // Set only after the column has been handled, so `last` itself is still copied. Behind it
        // only counts are added, as 0. A `last` that matches no column would let every column
        // through.
        isBehind |= column.name == copied.last;
    }
    return "insert into " + copied.table + " (" + columns.join(", ") + ") select " + values.join(", ") +
           " from " + copied.source + " where SCHCODE = ?1 and AC_YEAR = ?2";
}

QStringList makeStatements(Carried carried) {
    QStringList statements;
    for (const CopiedColumns& copied : copiedColumns(carried)) statements << insertSql(copied);
    return statements;
}

} // namespace

const QStringList& carryStatements(Carried carried) {
    static const QStringList all = makeStatements(Carried::Particulars),
                             essential = makeStatements(Carried::Essentials);
    return carried == Carried::Particulars ? all : essential;
}
