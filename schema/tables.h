#pragma once

#include "schema/catalogue.h"

/// The tables by subject, as they are created.

QList<Table> locationTables();   ///< district, blocks, villages, schools and other units
QList<Table> villageTables();    ///< a village's yearly data
QList<Table> codeTables();       ///< what the codes in other tables mean
QList<Table> settingsTables();   ///< variables, screens, pages and national lists
QList<Table> secondaryTables();  ///< sections for secondary schools
QList<Table> schoolYearTables(); ///< schools, teachers and the sections of the older entry form
QList<Table> populationTables(); ///< children by district, block, village and habitation
QList<Table> sectionTables();    ///< the sections of the entry form
QList<Table> captionTables();    ///< fonts and captions of the regional languages

Table masterTable();
Table teacherTable();
Table enrolmentTable();         ///< of a school
Table enrolmentByMediumTable(); ///< the figures of enrolmentTable() for one medium of a school
