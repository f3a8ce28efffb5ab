#pragma once

#include "schema/databasejob.h"

/// Each function gives one blank row, named by the rest of its key, to every school of the year in use that
/// lacks it. The database dialog makes all rows of a section at once (secondaryfillings.h) instead.

bool f_populate_attendance09(int tgroup, int tcaste);

bool f_populate_tarvo_labdetails(int labid);
bool f_populate_tarvo_clsbycondition(int classid, int bldgtype);
bool f_populate_tarvo_enrbystream(int streamid, int casteid);
bool f_populate_tarvo_repbystream(int streamid, int casteid);
bool f_populate_tarvo_passedbymarks(int classid, int marksid);
bool f_populate_tarvo_examresultbystream(int streamid);
/// The subject's row for classes IX and X, and those of all subjects for classes XI and XII, each told in the
/// job's status.
bool f_populate_tarvo_tchbysubject(int subjectid, const DatabaseJob& job = {});
bool f_populate_tarvo_tchbysubject10(int subjectid); ///< classes XI and XII

/// Fills the tables of examinations and teachers by subject, with a line of the report for each.
bool f_populate_tarvo_mastertbls(const DatabaseJob& job = {});
