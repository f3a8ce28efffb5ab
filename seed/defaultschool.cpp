/*
 * Inserts a school's record of the year first and then its rows in the wide tables, gathering
 * refusals in a list instead of stopping at the first.
 */
#include "seed/defaultschool.h"

#include "current/globals.h"

/// Makes the record of a school without any answer. Columns not named here get the table's defaults.
static QString recordSql() {
    // The blank after BLDSTATUS keeps it apart from ELECTRICYN when the text is split.
    const QString unanswered =
        "RURURB SCHCAT SCHTYPE SCHMGT PPSECTION SCHRESI RESITYPE SHIFTSCH BLDTYPE BLDSTATUS "
        "ELECTRICYN BOUNDWALL BOOKBANK PGROUND WATER MEDCHECK RAMPSYN";
    // `values` takes its length from `columns`; the two must then grow in step.
    QStringList columns = unanswered.split(' '), values(columns.size(), "9");
    for (int medium = 1; medium <= 4; ++medium) {
        columns << "MEDINSTR" + QString::number(medium);
        values << "99";
    }
    // Block and village are the beginning of the school code: "01020304567" gives "01" and
    // "01020".
    return "insert into VEMU2K_MASTER (SCHCODE, AC_YEAR, SCHNAME, BLKCD, VILCODE, " + columns.join(", ") +
           ") values (?1, ?2, ?3, substr(?1, 1, 2), substr(?1, 1, 5), " + values.join(", ") + ')';
}

QList<RefusedRow> insertDefaultSchool(const QString& schcode, const QString& schname, const QString& year,
                                      bool incentivesToo) {
    static const QString record = recordSql();
    QList<RefusedRow> refused;
    const auto insert = [&](const QString& table, const QString& sql) {
        // Once a row was refused for a lock, the rest is skipped. The first insert runs whatever
        // error an earlier statement left.
        if (!refused.isEmpty() && tran_orcl.error == SqlError::Locked) return;
        if (!tran_orcl.execute(sql, {schcode, year, schname}))
            refused << RefusedRow{"Error in Insert in " + table, tran_orcl.SQLErrText};
    };
    insert("Master", record);
    for (const QString table : {"EnrolAge", "EnrolAge2", "Enrcentxam", "Disability", "Incentives"})
        if (incentivesToo || table != "Incentives")
            insert(table, "insert into VEMU2K_" + table.toUpper() +
                              " (SCHCODE, AC_YEAR, CHKBIT) values (?1, ?2, 0)");
    return refused;
}
