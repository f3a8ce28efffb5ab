/*
 * Runs fillings for a single row, or for a group of tables with their lines moved to the status.
 * The constants that describe whole sections serve as patterns: fill and inStatus take them by
 * value, change rows or texts in the copy, and leave the originals as they were. The public
 * functions mainly put their arguments into the order of the table's key.
 */
#include "upgrade/singlerows.h"

#include "dcf/fillings.h"
#include "upgrade/secondaryfillings.h"

// Makes the key from one or two numbers: 3 alone gives "3", while 9 and 4 give "9 4". A negative
// second number means that the key has one part. The texts for the report are emptied, and the
// copy runs with a default job.
static bool fill(Filling filling, int first, int second = -1) {
    filling.rows = {{.key = QString::number(first) + (second < 0 ? "" : ' ' + QString::number(second))}};
    filling.heading = filling.line = {};
    return filling();
}

/// Has a filling show its lines in the status, one in place of the other, and not in the report.
static Filling inStatus(Filling filling) {
    filling.heading.clear();
    // A filling without a line keeps the status it has, as the one for the examination results of
    // class 10 does.
    if (!filling.line.isEmpty()) filling.status = std::exchange(filling.line, {});
    return filling;
}

bool f_populate_attendance09(int tgroup, int tcaste) {
    return fill(wf_populate_attendance091, tgroup, tcaste);
}

bool f_populate_tarvo_labdetails(int labid) { return fill(wf_populate_tarvo_labdetails, labid); }
bool f_populate_tarvo_clsbycondition(int classid, int bldgtype) {
    // The key begins with the building type, so the arguments change places: class 9 and type 2
    // give "2 9".
    return fill(wf_populate_tarvo_clsbycondition, bldgtype, classid);
}
bool f_populate_tarvo_enrbystream(int streamid, int casteid) {
    return fill(wf_populate_tarvo_enrbystream, streamid, casteid);
}
bool f_populate_tarvo_repbystream(int streamid, int casteid) {
    return fill(wf_populate_tarvo_repbystream, streamid, casteid);
}
bool f_populate_tarvo_passedbymarks(int classid, int marksid) {
    return fill(wf_populate_tarvo_passedbymarks, classid, marksid);
}
bool f_populate_tarvo_examresultbystream(int streamid) {
    return fill(wf_populate_tarvo_examresultbystream, 12, streamid);
}
bool f_populate_tarvo_tchbysubject(int subjectid, const DatabaseJob& job) {
    const bool filled = fill(wf_populate_tarvo_tchbysubject, subjectid, 9);
    // The filling stands before the && so that it runs even when the single row above has failed.
    return inStatus(wf_populate_tarvo_tchbysubject10)(job) && filled;
}
bool f_populate_tarvo_tchbysubject10(int subjectid) {
    return fill(wf_populate_tarvo_tchbysubject10, subjectid, 10);
}

bool f_populate_tarvo_mastertbls(const DatabaseJob& job) {
    const struct {
        const Filling& filling;
        const char* table;
    } steps[] = {{wf_populate_tarvo_passedbymarks, "PassedByMarks"},
                 {wf_populate_tarvo_tchbysubject, "TchBySubject Class 9"},
                 {wf_populate_tarvo_tchbysubject10, "TchBySubject Class 10"},
                 {wf_populate_tarvo_examresult_ts, "ExamResult_TS for Class 10"},
                 {wf_populate_tarvo_examresultbystream, "ExamResultByStream for Class 12"}};
    bool filled = true;
    for (const auto& [filling, table] : steps) {
        // The copy's own line goes to the status, so the report gets just the line below for a
        // table that succeeded.
        const bool done = inStatus(filling)(job);
        if (done) job.say("Populate Vemu2k_" + QString(table) + " - Ok");
        filled &= done;
    }
    return filled;
}
