#pragma once

#include "schema/rowmaker.h"

/// The school's record of the year, its rows in the older tables and the first subject group.
extern const RowMaker f_insert_vemu2001;

/// The same for a school that somebody may have deleted since it was listed: false then, and `tran_orcl` says
/// so. One that only a record of another year knows gets its rows.
bool makeSchoolRecord(const QString& schcode, const QString& schname, const QString& year = gyear);
