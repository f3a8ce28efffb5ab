#pragma once

#include "dcf/f_insert_vemu2001.h"
#include "forms/school.h"

/// The blank rows of a school, in the order of the sections that show them (dcf/sections.cpp).

extern const RowMaker f_insert_mdm;
extern const RowMaker f_insert_enrolment09;
extern const RowMaker f_insert_enragebycaste; ///< enrolment by age, of all castes together
extern const RowMaker f_insert_enrmedinstr;
extern const RowMaker f_insert_repeaters;
extern const RowMaker f_insert_pincentives09; ///< incentives in primary classes
extern const RowMaker f_insert_uincentives09; ///< incentives in upper-primary classes
extern const RowMaker f_insert_examination09;
extern const RowMaker f_insert_disability09;
extern const RowMaker f_insert_enrbysubjectgrp;
extern const RowMaker f_insert_supvarentry;
extern const RowMaker f_insert_attendance09;
extern const RowMaker f_insert_tarvo_clsbycondition;
extern const RowMaker f_insert_tarvo_labdetails;
extern const RowMaker f_insert_tarvo_enrolmentbystream;
extern const RowMaker f_insert_tarvo_repeatersbystream;
extern const RowMaker f_insert_tarvo_examresult_ts; ///< examination results of eight years
extern const RowMaker f_insert_tarvo_examresultbystream;
extern const RowMaker f_insert_tarvo_tchbysubject;

/// Makes the school's record of the year, where that is missing.
bool makeRecord(const School& school);
/// Makes the row of section 4, and before it the columns that an older database lacks.
bool makeMealRows(const School& school);

/// Makes the rows of all sections for a school that is new in the year, all or none. The supplementary
/// variables get theirs when somebody opens their section: until then the office can choose which it asks.
bool makeSchoolRows(const QString& schcode, const QString& schname, const QString& year = gyear);
