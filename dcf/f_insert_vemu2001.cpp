/*
 * Sets out the rows with which a school starts a year, and makes them for a single school.
 * record() gives the contents of the main record, and the row maker lists the older tables after
 * it. makeSchoolRecord() runs this maker in a unit of work, together with the question whether the
 * school still exists.
 */
#include "dcf/f_insert_vemu2001.h"

#include "schema/stillthere.h"

/// A school's record before anybody has answered a question: 9 is "no response".
static BlankRows record() {
    // A school code 0100101 gives the block 01 and the village 01001.
    BlankRows rows{.table = "VEMU2K_MASTER",
                   .contents = {{"SCHNAME", "trim(?3)"},
                                {"BLKCD", "substr(?1, 1, 2)"},
                                {"VILCODE", "substr(?1, 1, 5)"},
                                {"MEDINSTR1", "99"},
                                {"MEDINSTR2", "98"},
                                {"MEDINSTR3", "98"},
                                {"MEDINSTR4", "98"}}};
    const QString unanswered = "RURURB SCHCAT SCHTYPE SCHMGT PPSECTION SCHRESI RESITYPE SHIFTSCH BLDTYPE "
                               "BLDSTATUS ELECTRICYN BOUNDWALL BOOKBANK PGROUND WATER MEDCHECK RAMPSYN "
                               "FURNTCH FURNSTU KITSHED LAND4CLS_YN LIBRARY_YN WATER_FUNC_YN ANGANWADI_YN "
                               "HMROOM_YN CAL_YN";
    for (const QString& column : unanswered.split(' ')) rows.contents.push_back({column, "9"});
    return rows;
}

const RowMaker f_insert_vemu2001{
    record(),
    {"VEMU2K_ENROLAGE"},
    {"VEMU2K_ENROLAGE2"},
    {"VEMU2K_ENRCENTXAM"},
    {"VEMU2K_DISABILITY"},
    {.table = "VEMU2K_INCENTIVES", .contents = {{"CHKBIT", "0"}}},
    {"VEMU2K_ENRBYSUBJECTGRP", keySets({"1"})},
};

bool makeSchoolRecord(const QString& schcode, const QString& schname, const QString& year) {
    UnitOfWork unit(tran_orcl);
    int years = 0;
    // The order counts: a record of any year spares the question to isStillThere(), and keep() is
    // reached only when all rows were made.
    return tran_orcl.selectInto("select count(*) from VEMU2K_MASTER where SCHCODE = ?", {schcode}, years) &&
           (years > 0 || isStillThere(Holds::School, schcode)) && f_insert_vemu2001(schcode, schname, year) &&
           unit.keep();
}
