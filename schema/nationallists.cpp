#include "schema/nationallists.h"

#include "schema/fixedrows.h"
#include "schema/states.h"

// The list of districts also has a row for each state. Only Gujarat's stands among its own districts, as
// 2400; the others' codes begin with 00.
static const int gujarat = 24;

static QString twoDigits(int number) { return QString("%1").arg(number, 2, 10, QChar('0')); }

bool f_insert_statelist(const DatabaseJob& job) {
    QList<Values> rows;
    for (int state = 1; state <= states().size(); ++state)
        rows << Values{twoDigits(state), states()[state - 1].name, 2};
    return job.store([&] {
        return writeRows(job, "VEMU2K_STATELIST", {"STATE_CODE", "STATE_NAME", "DPEP_YN"}, rows,
                         {"STATE_NAME", "DPEP_YN"});
    });
}

static bool writeDistricts(const DatabaseJob& job, const QList<Values>& rows) {
    return job.store([&] {
        return writeRows(job, "VEMU2K_DISTLIST", {"DIST_CODE", "DIST_NAME", "PHASE"}, rows,
                         {"DIST_NAME", "PHASE"});
    });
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
    return writeDistricts(job, rows + districts(1, 15));
}

bool f_insert_distlist1(const DatabaseJob& job) { return writeDistricts(job, districts(16, 35)); }
