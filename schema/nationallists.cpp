#include "schema/nationallists.h"

#include "schema/fixedrows.h"
#include "schema/states.h"

// The list of districts also has a row for each state. Only Gujarat's stands among its own districts, as
// 2400; the others' codes begin with 00.
static const int gujarat = 24;

static QString twoDigits(int number) { return QString("%1").arg(number, 2, 10, QChar('0')); }

/// Makes a list, or the part of it that the condition names, exactly these rows. What an older list or a
/// restored dump has besides would offer a district twice. The first column is the code.
static bool replaceRows(const DatabaseJob& job, const QString& table, const QStringList& columns,
                        const QList<Values>& rows, const QString& part) {
    QStringList codes;
    for (const Values& row : rows) codes << row[0].text();
    return job.store([&] {
        return (job.transaction.execute("delete from " + table + " where " + part + " and " + columns[0] +
                                            " not in (select value from json_each(?))",
                                        {"[\"" + codes.join("\", \"") + "\"]"}) ||
                job.failed("Delete From " + table)) &&
               writeRows(job, table, columns, rows, columns.mid(1));
    });
}

bool f_insert_statelist(const DatabaseJob& job) {
    QList<Values> rows;
    for (int state = 1; state <= states().size(); ++state)
        rows << Values{twoDigits(state), states()[state - 1].name, 2};
    return replaceRows(job, "VEMU2K_STATELIST", {"STATE_CODE", "STATE_NAME", "DPEP_YN"}, rows, "true");
}

static bool replaceDistricts(const DatabaseJob& job, const QList<Values>& rows, const QString& part) {
    return replaceRows(job, "VEMU2K_DISTLIST", {"DIST_CODE", "DIST_NAME", "PHASE"}, rows, part);
}

static QList<Values> districts(int firstState, int lastState) {
    QList<Values> rows;
    for (int state = firstState; state <= lastState; ++state) {
        if (state == gujarat) rows << Values{twoDigits(state) + "00", states()[state - 1].name, 1};
        int number = 0;
        for (const QString& name : states()[state - 1].districts.split("; "))
            rows << Values{twoDigits(state) + twoDigits(++number), name, 1};
    }
    return rows;
}

bool f_insert_distlist(const DatabaseJob& job) {
    QList<Values> rows;
    for (int state = 1; state <= states().size(); ++state) {
        const QString name = states()[state - 1].name;
        if (state != gujarat) rows << Values{"00" + twoDigits(state), state == 26 ? name + " (UT)" : name, 1};
    }
    return replaceDistricts(job, rows + districts(1, 15), "DIST_CODE < '16'");
}

bool f_insert_distlist1(const DatabaseJob& job) {
    return replaceDistricts(job, districts(16, 35), "DIST_CODE >= '16'");
}
