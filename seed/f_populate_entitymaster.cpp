/*
 * Writes the generic code lists and the names of the screens. The names of the lists go in before
 * their codes, and all codes share one table, where TABLE_ID tells which list a code belongs to.
 * The static write functions only report success; the public functions run them through
 * job.store(). wf_populate_entitymaster() takes the same path with an altered copy of the lists.
 */
#include "seed/f_populate_entitymaster.h"

#include "schema/fixedrows.h"
#include "seed/codelists.h"

static const QList<Values>& screens() {
    static const QList<Values> screens{
        {4, "School Infrastructure Details"},
        {5, "Furniture Details"},
        {6, "Audio / Visual Equipments"},
        {7, "School Meetings Details"},
        {8, "School Visits Details"},
        {9, "Civil Works Details"},
        {10, "Grants and Expenditure Details"},
        {11, "Teachers General Information"},
        {12, "Teachers Detail Information"},
        {13, "Teachers by Teacher Category"},
        {14, "New Admission and Transfer Cases"},
        {15, "Enrolment by Caste and Class ( Old VEMU2001 Format )"},
        {16, "Enrolment by Caste and Class ( New VEMU2001 Format )"},
        {17, "Attendance Information"},
        {18, "Enrolment by Age grade"},
        {19, "Enrolment by Medium of Instruction"},
        {20, "Repeaters Details"},
        {21, "Students Getting Incentives ( Primary Level )  ( Old VEMU2001 Format )"},
        {22, "Students Getting Incentives ( Upper Primary Level )  ( Old VEMU2001 Format )"},
        {23, "Students Getting Incentives ( New VEMU2001 Format )"},
        {24, "Examination Result Details ( Old VEMU2001 Format )"},
        {25, "Examination Result Details ( New VEMU2001 Format )"},
        {26, "Children with Special Needs"},
        {27, "Mid Day Meal Scheme Basic Details"},
        {28, "Enrolment details getting Mid Day Meal "},
        {29, "Cooking staff detail for Mid Day Meal"},
        {30, "Food Grain Details for Mid Day Meal"},
        {31, "School Finance Details"},
    };
    return screens;
}

static bool writeScreens(const DatabaseJob& job) {
    // DWNAME in the last argument is put right in rows that are there already; rows are known by
    // DWID.
    return writeRows(job, "VEMU2K_DWSHOWMASTER", {"DWID", "DWNAME"}, screens(), {"DWNAME"});
}

bool f_populate_dwshowmaster(const DatabaseJob& job) {
    return job.store([&] { return writeScreens(job); });
}

static bool writeLists(const DatabaseJob& job, const QList<EntityList>& lists) {
    QList<Values> names;
    for (const EntityList& list : lists) names << Values{list.number, list.name};
    if (!writeRows(job, "VEMU2K_ENTITYTABLEMASTER", {"TABLE_ID", "TABLE_DESC"}, names, {"TABLE_DESC"}))
        return false;
    // `predefined` isn't set here, so each code gets 0 from the default in CodeList. The first
    // list that fails ends the loop.
    for (const EntityList& list : lists)
        if (!writeCodes(job, {.table = "VEMU2K_ENTITYMASTER",
                              .also = {"TABLE_ID", list.number},
                              .restoredUpTo = list.restoredUpTo,
                              .codes = list.codes}))
            return false;
    return true;
}

static bool storeLists(const DatabaseJob& job, const std::function<bool()>& write) {
    job.say("Populating Vemu2k_EntityMaster...");
    const bool written = job.store(write);
    if (written) job.say("Vemu2k_EntityMaster : OK");
    return written;
}

bool f_populate_entitymaster(const DatabaseJob& job) {
    // Lists and screens share one store(), unlike storeCodes(), which stores list by list. If a
    // list fails, the screens aren't tried.
    return storeLists(job, [&] { return writeLists(job, entityLists()) && writeScreens(job); });
}

bool wf_populate_entitymaster(const DatabaseJob& job) {
    // first() gives a copy, so the changes below don't reach the shared lists. It needs at least
    // 24 of them.
    QList<EntityList> lists = entityLists().first(24);
    // Picks a list by its place, not by its `number`: codes(24) belongs to the same list as
    // lists[23].
    const auto codes = [&](int list) -> QList<FixedCode>& { return lists[list - 1].codes; };
    lists[13].name = "Type of Incentives Master";
    const char* const places[] = {"In Seeing - ", "In Hearing - ", "In Speaking - ", "In Moving - "};
    // Changes the first four codes by position, so list 15 must have at least four and keep their
    // order.
    for (int i = 0; i < 4; ++i) codes(15)[i].text.prepend(places[i]);
    // Both are reported under code 5. The codes added to list 24 below name no parent, so each is
    // its own.
    codes(18) << FixedCode(6, "Other Minority", 5) << FixedCode(7, "CWSN", 5);
    lists[23].name = "Reasons of Repeatition & Repeaters by Caste";
    codes(24) << FixedCode(4, "SC") << FixedCode(5, "ST") << FixedCode(6, "OBC") << FixedCode(7, "Muslims");
    return storeLists(job, [&] { return writeLists(job, lists); });
}
