#pragma once

#include "generate/carriedrows.h"
#include "generate/f_generate_data.h"

#include <functional>

/// How the schools of one year are carried into the next. Their rows are copied inside the database, school
/// by school, so that every refusal has its school and the clerk sees how far the work is.
struct RollForward {
    QString year;       ///< the new one
    QString block = {}; ///< begins the schools' codes; empty: the whole district
    Carried carried = Carried::Particulars;
    bool closedToo = false; ///< schools that don't work any more come along, and work again

    QString title = "Generate data..."; ///< of the question that comes first
    QString question;
    QString status;           ///< what the dialog says, followed by the school's place or name
    bool namesSchool = false; ///< the status names the school; its place stands in the dialog's title
    QStringList tableNames;   ///< in messages, in the order of the statements

    enum class AfterError { AskPerSchool, AskPerTable, Stop } afterError = AfterError::AskPerSchool;
    /// The last step of the unit of work that copies the rows.
    std::function<bool()> complete = [] { return true; };
};

/// Works on `tran_orcl`, stores all or nothing, and has told the clerk about every error when it returns.
/// With AskPerTable the clerk can pass over an error, and the rest is stored; else nothing is stored after
/// one. A school that has its record of the new year, under this code or another, is passed over.
Generation rollForward(const RollForward& how);

/// Makes schools without a status working schools, in one year or, when it is empty, in all. Doesn't commit.
bool completeStatuses(const QString& year = {});
