#pragma once

#include "schema/databasejob.h"

/// One blank row for every school of the year in use that lacks it, by the rest of its key. The database
/// dialog makes all rows of a section at once (secondaryfillings.h); these serve for a single one.

bool f_populate_attendance09(int tgroup, int tcaste);

bool f_populate_tarvo_labdetails(int labid);
bool f_populate_tarvo_clsbycondition(int classid, int bldgtype);
bool f_populate_tarvo_enrbystream(int streamid, int casteid);
bool f_populate_tarvo_repbystream(int streamid, int casteid);
bool f_populate_tarvo_passedbymarks(int classid, int marksid);
bool f_populate_tarvo_examresultbystream(int streamid);
/// Classes IX and X; and all subjects of classes XI and XII, each told in the job's status.
bool f_populate_tarvo_tchbysubject(int subjectid, const DatabaseJob& job = {});
bool f_populate_tarvo_tchbysubject10(int subjectid); ///< classes XI and XII

/// Examinations and teachers by subject, with a line for each table.
bool f_populate_tarvo_mastertbls(const DatabaseJob& job = {});
