#include "app/f_update_enrolage.h"

#include "current/globals.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "schema/catalogue.h"

/// The condition for the rows of an age group, which the end of a column's name tells. The table by age and
/// caste has a row for every year of age; AGEID 4 stands for all children under 5.
static QString ages(const QString& group) {
    if (group == "L5") return "= 4";
    if (group == "M14") return "= 15";
    return group == "M16" ? ">= 17" : "= " + group;
}

/// A column such as C3B_M14 gets the sum of C3B over the ages of group M14. The rows with CASTEID 0 hold all
/// castes together. CHKBIT tells that the table by age and caste holds these figures, too.
static QString updateSql() {
    QStringList columns, sums;
    for (const QString& column : knownTable("VEMU2K_ENROLAGE").holding(Holds::Count)) {
        const QString pupils = column.section('_', 0, 0), group = column.section('_', 1);
        const QString sum = "sum(case when AGEID " + ages(group) + " then coalesce(" + pupils + ", 0) end)";
        columns << column;
        sums << (group == "M16" ? "coalesce(" + sum + ", 0)" : sum);
    }
    columns << "CHKBIT";
    sums << "1";
    return "update VEMU2K_ENROLAGE set (" + columns.join(", ") + ") = (select " + sums.join(", ") +
           " from VEMU2K_ENRAGEBYCASTE where SCHCODE = ?1 and AC_YEAR = ?2 and CASTEID = 0) "
           "where SCHCODE = ?1 and AC_YEAR = ?2";
}

void f_update_enrolage(const QString& tschcd) {
    const QString title = "Functions - Update Enrolment by Age", update = updateSql(),
                  typed = knownTable("VEMU2K_ENRAGEBYCASTE").holding(Holds::Count).join(" or ");
    busy();
    // Where nothing was typed by age and caste, the older table can have the only figures there are.
    Cursor schools(tran_orcl,
                   "select SCHCODE from VEMU2K_MASTER as record "
                   "where AC_YEAR = ?1 and SCHSTATUS = 0 and (?2 is null or SCHCODE = ?2) and exists "
                   "(select 1 from VEMU2K_ENRAGEBYCASTE as source where source.SCHCODE = record.SCHCODE "
                   "and source.AC_YEAR = record.AC_YEAR and CASTEID = 0 and (" +
                       typed + "))",
                   {gyear, tschcd});
    UnitOfWork unit(tran_orcl);
    if (!schools.open()) return messageBox(title, tran_orcl.SQLErrText);
    int updated = 0, refused = 0;
    for (QString school; schools.fetch(school);) {
        if (tran_orcl.execute(update, {school, gyear}))
            updated += tran_orcl.SQLNRows;
        else
            refused++;
    }
    if (!unit.commit()) return messageBox(title, tran_orcl.SQLErrText);

    QString text = "Updation of Enrolment by Age (Vemu2k_Enrolage ) From Enrolment by Age By Caste ( "
                   "Vemu2k_EnrolAgeByCaste ) completed.\rTotal Rows updated : " +
                   QString::number(updated);
    if (refused > 0)
        text += "\rSchools not updated, their figures were refused : " + QString::number(refused);
    messageBox(title, text);
}
