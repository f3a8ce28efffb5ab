#include "platform/data/catalogue.h"

/// What can be chosen in the school lists: the codes and places of the tables that these are named after.

namespace {

struct ChoiceList {
    const char* name;
    QString table, code, text; ///< columns
    bool ofBlock = false;      ///< only what lies in the block given
    QString prefix = {};       ///< of the names that the columns have in the list
};

const ChoiceList choiceLists[] = {
    {"ddw_vemu2k_schcat", "VEMU2K_SCHCAT", "schcat_id", "schcat_desc"},
    {"ddw_vemu2k_schmgt", "VEMU2K_SCHMGT", "schmgt_id", "schmgt_desc"},
    {"ddw_vemu2k_cluster", "VEMU2K_CLUSTER", "cl_code", "cl_name", true},
    {"ddw_vemu2k_habitation", "VEMU2K_HABITATION", "habitcd", "habitnm", true},
    {"ddw_vemu2k_assemblyconst", "VEMU2K_CONSTITUENCY", "constcd", "constname", false,
     "vemu2k_constituency_"},
    {"ddw_vemu2k_municipality", "VEMU2K_MUNICIPALITY", "muncd", "munname"},
    {"ddw_vemu2k_city", "VEMU2K_CITY", "citycd", "cityname"},
    {"ddw_vemu2k_edublock", "VEMU2K_EDUBLOCK", "blkcd", "blkname"},
};

Definition definitionOf(const ChoiceList& list) {
    Definition d{.columns = {{.name = list.prefix + list.code}, {.name = list.prefix + list.text}}};
    QString columns = list.code + ", " + list.text, condition;
    if (list.ofBlock) {
        d.arguments = {"Block"};
        condition = " where substr(" + list.code + ", 1, 2) = :Block";
    }
    if (list.code.endsWith("_id")) { // the office can hide some codes, and 0 and 99 are for reports
        d.columns.push_back({.name = "visible_yn"});
        columns += ", visible_yn";
        condition = " where " + list.code + " not in (0, 99)";
    }
    d.query = "select " + columns + " from " + list.table + condition + " order by " + list.code;
    return d;
}

const bool dropdownlistsEntered = [] {
    for (const ChoiceList& list : choiceLists)
        DefinitionEntry(list.name, [&list] { return definitionOf(list); });
    return true;
}();

} // namespace
