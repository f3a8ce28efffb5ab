/*
 * Creates seven tables, each with a public synonym, and then fills four of them: storeCodes()
 * writes subject groups and castes, writeFontsAndCaptions() the fonts and captions. The tables
 * must come first, as the rows go into them. A table that exists already counts as success, so the
 * whole can run again on a database that has some of them. A failed step doesn't stop the later
 * ones, but makes the result false.
 */
#include "seed/wf_create_grouptable.h"

#include "schema/catalogue.h"
#include "schema/fixedrows.h"
#include "schema/tablesql.h"
#include "seed/codelists.h"

// Both must agree with schoolCodes(), where 4 is "04 - Hindi" and 19 is "19 - English". They
// become the LANGUAGE_ID of the font and caption rows.
static const int english = 19, hindi = 4; // codes of VEMU2K_MEDINSTR

// VEMU2K_SUBGRP stands here twice because predefined and restoredUpTo hold for a whole list: codes
// 1 to 9 have a limit for restoring, while 10 to 12 are marked as predefined and set no limit.
static const QList<CodeList>& groupCodes() {
    static const QList<CodeList> lists{
        {.table = "VEMU2K_SUBGRP",
         .restoredUpTo = 9,
         .codes =
             {
                 {1, "Group A (Science)"},
                 {2, "Group B (Commerce)"},
                 {3, "Group C (Arts/Humanities)"},
                 {8, "Others"},
                 {9, "No Response"},
             }},
        {.table = "VEMU2K_SUBGRP",
         .predefined = 1,
         .codes =
             {
                 {10, "Group D (Maths, Biology, Chemistry, Physics)", 1},
                 {11, "Group E (Zeology, Botany, Chemistry, Physics)", 1},
                 {12, "Group F", 3},
             }},
        {.table = "VEMU2K_CASTE",
         .restoredUpTo = 9,
         .codes =
             {
                 {1, "General"},
                 {2, "SC"},
                 {3, "ST"},
                 {4, "OBC"},
                 {5, "Muslim Minority"},
                 {6, "All Categories"},
             }},
    };
    return lists;
}

/// Captions of the first section of the entry form, numbered from 1.
static const QStringList& captions() {
    // The place of a caption is its ITEM_ID: "School Name" is 1, "School category" 11 and "City"
    // 49. An entry put in or taken out in the middle would move all later captions to other items.
    static const QStringList captions{
        "School Name",
        "Rural/Urban (Rural = 1 / Urban = 2) ",
        "Village name/Ward No.",
        "Pin code",
        "Name of Cluster Resource Centre",
        "Village Panchayat/City/Town name",
        "Revenue Block/Mandal/Taluk name",
        "Distance in Kms. a) From Block H.Q.",
        "Distance in Kms. b) From CRC",
        "Year of establishment",
        "School category",
        "Type of school",
        "Managed by",
        "Lowest class in school",
        "Highest class in school ",
        "Pre-primary section attached to school (Yes = 1 / No = 2)",
        "If yes:15. a) Total students",
        "b) Total teachers",
        "Residential school (Yes=1/No=2)",
        "If yes: Type",
        "Is the school building used as a part of shift school [Yes = 1 / No = 2]",
        "Last academic year details",
        "a) No. of instructional days",
        "b) No. of academic inspections",
        "c) No. of visits by CRC coordinators",
        "d) No. of visits by BRC coordinators",
        "School funds (last completed financial year)",
        "a.School Development Grant (under SSA)",
        "b.School Maintenance Grant (Under SSA)",
        "c.TLM Grant (Under SSA)",
        "d.TLE Grant (Under SSA)",
        "e.Funds Collected from students",
        "f.Funds from other sources",
        "Staff category",
        "No. of sanctioned posts (if applicable)",
        "Number in position",
        "a. Teaching Staff (excluding Para teachers etc.)",
        "b. Para Teacher /Shiksha karmi / Guruji / Community teacher",
        "c. Non-teaching Staff",
        "Medium of Instruction",
        "Supplementary Variable 1",
        "Supplementary Variable 2",
        "Supplementary Variable 3",
        "Supplementary Variable 4",
        "Supplementary Variable 5",
        "Habitation",
        "Assembly Constituency",
        "Municipality",
        "City",
    };
    return captions;
}

static bool createWithSynonym(const DatabaseJob& job, const QString& name) {
    // If the table exists, the function returns true here and doesn't try the synonym. Any other
    // error goes to job.failed(), with the table's name. The error is looked at before another
    // statement can replace it.
    if (!job.transaction.execute(createTableSql(knownTable(name))))
        return job.transaction.error == SqlError::ExistsAlready || job.failed("Create Table " + name);
    return job.make("Create Public Synonym " + name, "Create Public Synonym " + name + " For " + name);
}

static bool writeFontsAndCaptions(const DatabaseJob& job) {
    QList<Values> rows;
    // For English the same caption fills both ITEM_ENGDESC and ITEM_REGDESC. The size before the
    // append gives numbers from 1.
    for (const QString& caption : captions()) rows << Values{english, 1, rows.size() + 1, caption, caption};
    // The captions are written only if the two font rows went in.
    return writeRows(job, "VEMU2K_FONTMASTER", {"LANGUAGE_ID", "FONT_NAME", "FONT_SIZE"},
                     {{english, "Arial", 10}, {hindi, "Kruti Dev 010", 12}}) &&
           writeRows(job, "VEMU2K_REGIONALDESC",
                     {"LANGUAGE_ID", "SECTION_ID", "ITEM_ID", "ITEM_ENGDESC", "ITEM_REGDESC"}, rows);
}

bool wf_create_grouptable(const DatabaseJob& job) {
    bool done = true;
    for (const char* name :
         {"VEMU2K_SUBGRP", "VEMU2K_ENRBYSUBJECTGRP", "VEMU2K_CASTE", "VEMU2K_ENRAGEBYCASTE",
          "VEMU2K_FONTMASTER", "VEMU2K_REGIONALDESC", "VEMU2K_POPDROPBYAGE"})
        done &= createWithSynonym(job, name);
    done &= storeCodes(job, groupCodes());
    // The store() call stands left of && on purpose: with done in front, a failure above would
    // skip the fonts and captions.
    return job.store([&] { return writeFontsAndCaptions(job); }) && done;
}
