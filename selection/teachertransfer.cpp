/*
 * Moves a teacher's record to another school within the year in use and shifts one post in
 * position with it. The caller first runs findNumber(), which fills newNumber, and then
 * transferTeacher(), which writes it. The steps of the transfer form a chain in one unit of work:
 * names are checked, then the record is moved, then the posts are changed, and the first failure
 * ends it before the commit. The year comes from gyear in every statement, not from the
 * TeacherTransfer.
 */
#include "selection/teachertransfer.h"

#include "current/globals.h"
#include "forms/formsettings.h"
#include "platform/db/samename.h"
#include "platform/system/text.h"
#include "schema/stillthere.h"

// If the new school has the numbers 1, 2 and 5, a teacher with number 2 gets 6, while one with
// number 3 keeps it. In a school without teachers max() is null, so the else branch keeps the
// number.
bool findNumber(TeacherTransfer& transfer) {
    return tran_orcl.selectInto("select case when max(SLNO = ?3) = 1 then max(SLNO) + 1 else ?3 end "
                                "from VEMU2K_TEACHER where SCHCODE = ?1 and AC_YEAR = ?2",
                                {transfer.to, gyear, transfer.number}, transfer.newNumber);
}

/// Whether the number still stands for the same teacher: that of a deleted one is given to the next.
static bool isStillSame(TeacherTransfer& transfer) {
    ResultTable name;
    if (!tran_orcl.read("select TCHNAME from VEMU2K_TEACHER where SCHCODE = ? and AC_YEAR = ? and SLNO = ?",
                        {transfer.from, gyear, transfer.number}, name))
        return false;
    // A missing row passes here on purpose: moveRecord() then changes no row and reports that the
    // teacher is gone.
    if (name.values.isEmpty() || isSameName(tran_orcl, transfer.name, name.values[0])) return true;
    transfer.name = trimmed(name.values[0].text());
    return false;
}

static bool moveRecord(const TeacherTransfer& transfer) {
    if (!tran_orcl.execute("update VEMU2K_TEACHER set SCHCODE = ?, SLNO = ? "
                           "where SCHCODE = ? and AC_YEAR = ? and SLNO = ?",
                           {transfer.to, transfer.newNumber, transfer.from, gyear, transfer.number}))
        return false;
    // An update that finds no row is no error for the database, so it is turned into one here.
    return tran_orcl.SQLNRows > 0 ||
           tran_orcl.fail(SqlError::NoRow, "The school has no such teacher any more.");
}

/// The column with a school's posts in position: those of the lowest stage that it has. Empty: `tran_orcl`
/// tells why there is none.
static QString columnOfPosts(const QString& school, bool isRegular) {
    // Indexed by stageOf() less one, so the stage must be 1 to 3. Stage 2 gives TCHPOSN_SEC for a
    // regular post and PARAPOSN_SEC for another.
    static const char* const stages[] = {"", "_SEC", "_HSEC"};
    int lowest = 0;
    if (tran_orcl.selectInto("select nvl(LOWCLASS, 0) from VEMU2K_MASTER where SCHCODE = ? and AC_YEAR = ?",
                             {school, gyear}, lowest))
        return QString(isRegular ? "TCHPOSN" : "PARAPOSN") + stages[stageOf(lowest) - 1];
    if (tran_orcl.error == SqlError::NoRow)
        tran_orcl.fail(SqlError::NoRow, "School " + school + " has no data of this year any more.");
    return {};
}

/// Head teachers, teachers and language teachers have regular posts, all others count as para-teachers. A
/// school that loses its last teacher keeps the post.
static bool movePost(const TeacherTransfer& transfer) {
    // Within one school the number of posts stays the same.
    if (transfer.from == transfer.to) return true;
    int isRegular = 0;
    // The category is read at the new school under the new number, so moveRecord() must have run
    // before.
    if (!tran_orcl.selectInto("select CATEGORY in (1, 2, 3, 7) from VEMU2K_TEACHER "
                              "where SCHCODE = ? and AC_YEAR = ? and SLNO = ?",
                              {transfer.to, gyear, transfer.newNumber}, isRegular))
        return false;
    // Each school has its own lowest stage, so the two columns may differ.
    const QString taken = columnOfPosts(transfer.from, isRegular),
                  given = columnOfPosts(transfer.to, isRegular);
    return !taken.isEmpty() && !given.isEmpty() &&
           tran_orcl.execute("update VEMU2K_MASTER set " + given + " = " + given +
                                 " + 1 where SCHCODE = ? and AC_YEAR = ?",
                             {transfer.to, gyear}) &&
           tran_orcl.execute("update VEMU2K_MASTER set " + taken + " = max(" + taken +
                                 " - 1, 0) where SCHCODE = ?1 and AC_YEAR = ?2 and exists "
                                 "(select 1 from VEMU2K_TEACHER where SCHCODE = ?1 and AC_YEAR = ?2)",
                             {transfer.from, gyear});
}

bool transferTeacher(TeacherTransfer& transfer) {
    UnitOfWork unit(tran_orcl);
    // Both checks come before the first update and may put the present names into the transfer,
    // where the caller finds them after a failure.
    return isStillSame(transfer) && isStillSame(Holds::School, transfer.to, transfer.toName) &&
           moveRecord(transfer) && movePost(transfer) && unit.commit();
}
