/*
 * Describes the blank rows for the tables of secondary schools as constants, which do their work
 * when they are called like functions. Each joins a row maker with its report texts and, but for
 * one, the keys of its rows. None names an older table, so no figures are taken over. The place of
 * a number in the key decides which placeholder shows it, so code that puts in a row of its own
 * must keep that order.
 */
#include "upgrade/secondaryfillings.h"

#include "dcf/sectionrows.h"

const Filling wf_populate_tarvo_labdetails{.maker = &f_insert_tarvo_labdetails,
                                           .rows = filledRows({"1-9"}),
                                           .heading = "Populating Vemu2k_LabDetails",
                                           .line = "Populating Vemu2k_LabDetails - LabId : %1"};

// The building type comes first in the key and the class second: the row "2 9" is reported as
// class 9, type 2. The two ranges make eight rows.
const Filling wf_populate_tarvo_clsbycondition{
    .maker = &f_insert_tarvo_clsbycondition,
    .rows = filledRows({"1-4 9", "1-4 10"}),
    .heading = "Populating Vemu2k_ClsByCondition",
    .line = "Populating Vemu2k_ClsByCondition - ClassId : %2 (Building Type) - %1"};

// Six streams with five castes each make 30 rows, from "1 1" to "6 5".
const Filling wf_populate_tarvo_enrbystream{
    .maker = &f_insert_tarvo_enrolmentbystream,
    .rows = filledRows({"1-6 1-5"}),
    .heading = "Populating Vemu2k_EnrByStream",
    .line = "Populating Vemu2k_EnrByStream (StreamId) - %1 (CasteId) - %2"};

const Filling wf_populate_tarvo_repbystream{
    .maker = &f_insert_tarvo_repeatersbystream,
    .rows = filledRows({"1-6 1-5"}),
    .heading = "Populating Vemu2k_RepeatersByStream",
    .line = "Populating Vemu2k_RepByStream (StreamId) - %1 (CasteId) - %2"};

const Filling wf_populate_tarvo_examresultbystream{
    .maker = &f_insert_tarvo_examresultbystream,
    .rows = filledRows({"12 1-6"}),
    .heading = "Populating Vemu2k_ExamResultByStream for Class 12",
    .line = "Populating Vemu2k_ExamResultByStream for Class 12 (StreamId) - %2"};

// Without rows of its own it keeps the default, a single entry with an empty key, which stands for
// all rows that the maker has.
const Filling wf_populate_tarvo_examresult_ts{.maker = &f_insert_tarvo_examresult_ts,
                                              .status =
                                                  "Populating Vemu2k_ExamResult_TS (Class) - 10 (Year) - %y"};

// The filling below keeps a pointer to this maker, so it must live as long as the filling does.
// Both have the same 14 keys, seven for each of two classes.
static const RowMaker marks{{"VEMU2K_PASSEDBYMARKS", keySets({"9-10 1-7"})}};

const Filling wf_populate_tarvo_passedbymarks{
    .maker = &marks,
    .rows = filledRows({"9-10 1-7"}),
    .heading = "Populating Vemu2k_PassedByMarks",
    .line = "Populating Vemu2k_PassedByMarks (ClassId) - %1 (MarksId) - %2"};

const Filling wf_populate_tarvo_tchbysubject{
    .maker = &f_insert_tarvo_tchbysubject,
    .rows = filledRows({"1-16 9"}),
    .heading = "Populating Vemu2k_TchBySubject",
    .line = "Populating Vemu2k_TchBySubject (ClassId) - 9 (SUBJECTID) - %1"};

// Shares the maker with the filling above; the last part of the key, 10 instead of 9, keeps these
// 22 rows apart from those 16.
const Filling wf_populate_tarvo_tchbysubject10{
    .maker = &f_insert_tarvo_tchbysubject,
    .rows = filledRows({"1-22 10"}),
    .heading = "Populating Vemu2k_TchBySubject",
    .line = "Populating Vemu2k_TchBySubject (ClassId) - 10 (SUBJECTID) - %1"};
