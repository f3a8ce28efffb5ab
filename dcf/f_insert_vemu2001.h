#pragma once

#include "schema/rowmaker.h"

/// Makes the school's record of the year, its rows in the older tables and the first subject group.
extern const RowMaker f_insert_vemu2001;

/// Makes the same rows as f_insert_vemu2001, unless somebody has deleted the school since it was listed: then
/// it returns false, and `tran_orcl` says so. A school that isn't registered any more, but has a record of
/// another year, gets them, too.
bool makeSchoolRecord(const QString& schcode, const QString& schname, const QString& year = gyear);
