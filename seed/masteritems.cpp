/*
 * Six entry points give storeCodes() the same two sets of lists, schoolCodes() and teacherCodes(),
 * and differ in what is changed beforehand. restoringOnly() narrows which lists get their texts
 * back, and withRegionalTexts() puts in other regional texts. Both take their lists by value, so
 * the shared lists that every caller reads stay as they are.
 */
#include "seed/masteritems.h"

#include "seed/codelists.h"

#include <QHash>

/// Lets only the named lists get their texts back; the others just get the codes that they lack.
static QList<CodeList> restoringOnly(const QStringList& tables, QList<CodeList> lists) {
    // A limit of -1 lies below every code, even 0, so nothing in such a list qualifies. The match
    // is by table name: both VEMU2K_TCHCLSTAUGHT lists are treated alike.
    for (CodeList& list : lists)
        if (!tables.contains(list.table)) list.restoredUpTo = -1;
    return lists;
}

bool ue_insert_masteritems(const DatabaseJob& job) {
    return storeCodes(job, restoringOnly({}, schoolCodes()));
}

bool ue_insert_masteritems_tch(const DatabaseJob& job) {
    return storeCodes(
        job, restoringOnly({"VEMU2K_TCHAQUAL", "VEMU2K_TCHPQUAL", "VEMU2K_TCHCASTE", "VEMU2K_TCHSUBTAUGHT"},
                           teacherCodes()));
}

bool f_populate_masteritem_sch(const DatabaseJob& job) { return storeCodes(job, schoolCodes()); }
bool f_populate_masteritem_tch(const DatabaseJob& job) { return storeCodes(job, teacherCodes()); }

static QList<CodeList> withRegionalTexts(QList<CodeList> lists) {
    static const QHash<QString, QHash<int, QString>> texts{
        {"VEMU2K_BLDSTATUS", {{7, "fuek.kkZ/khu "}}},
        {"VEMU2K_TCHCLSTAUGHT",
         {{3, "vf/kdka'k izkFkfed"}, {4, "vf/kdka'k mPp izkFkfed"}, {5, "fuf'pr ugha"}}},
        {"VEMU2K_TCHSUBTAUGHT",
         {
             {1, "lHkh fo\"k;"},
             {2, "Hkk\"kk"},
             {3, "xf.kr"},
             {4, "i;kZoj.k fo\"k;"},
             {5, "[ksy"},
             {6, "laxhr"},
             {7, "foKku"},
             {8, "dyk@f'kYi ¼ØkV½"},
         }},
        {"VEMU2K_TCHCAT",
         {
             {1, "iz/kkuk/;kid"},
             {2, "dk;Zokgd iz/kkuk/;kid"},
             {3, "v/;kid"},
             {4, "f'k{kk fe="},
             {5, "va'kdkfyd v/;kid"},
             {6, "lkeqnkf;d v/;kid"},
             {7, "Hkk\"kk v/;kid"},
             {8, "vU;"},
         }},
    };
    // A table or code without an entry in texts falls back to the regional text it has. In
    // VEMU2K_BLDSTATUS code 7, which has none, gets one, and code 1 keeps its own.
    for (CodeList& list : lists)
        for (FixedCode& code : list.codes)
            code.regional = texts.value(list.table).value(code.code, code.regional);
    return lists;
}

// The two helpers can be nested in either order, as one changes regional texts alone and the other
// limits alone.
bool wf_insert_masteritems_sch(const DatabaseJob& job) {
    return storeCodes(
        job, restoringOnly({"VEMU2K_RESITYPE", "VEMU2K_BLDSTATUS"}, withRegionalTexts(schoolCodes())));
}

bool wf_insert_masteritems_tch(const DatabaseJob& job) {
    return storeCodes(job, restoringOnly({}, withRegionalTexts(teacherCodes())));
}
