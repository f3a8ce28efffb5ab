#include "platform/data/catalogue.h"
#include "platform/data/row.h"
#include "platform/data/shapes.h"
#include "schema/columnsof.h"

/// The labels of a group's variables in a year, and how many of them are in use.

namespace {

Value shortName(const RowRef& row) { return "Var. " + row["VAR_ID"].text().trimmed().right(2); }

Definition labels(bool hasRegional) {
    Definition d{.title = "Variable labels",
                 .arguments = {"TYear", "Id"},
                 .columns = columnsOf("VEMU2K_VARSETTINGS"),
                 .table = "VEMU2K_VARSETTINGS",
                 .keys = {"VAR_ID", "AC_YEAR"}};
    d.columns[d.columnIndex("VAR_TYPE")].codes = {{"N", 1}, {"C", 2}, {"D", 3}};
    selectFrom(d, "where AC_YEAR = :TYear and upper(substr(VAR_ID, 1, 3)) = upper(:Id) order by VAR_ID");

    std::vector<Caption> captions{{.column = {}, .text = "Name", .chars = 10, .value = shortName},
                                  {"VAR_TYPE", "Type", 5},
                                  {"VAR_LEN", "Length", 7},
                                  {"VAR_LBL", "Defination", 35}};
    if (hasRegional) captions.push_back({"LANGUAGE_DESC", "Regional Language Description", 50});
    makeList(d, captions);
    for (const char* fixed : {"VAR_TYPE", "VAR_LEN"}) findCell(d, fixed)->look = Look::Display;
    if (hasRegional) {
        findCell(d, "LANGUAGE_DESC")->font = "Kruti Dev 010";
        findCell(d, "LANGUAGE_DESC")->points = 12;
    }
    return d;
}

const DefinitionEntry withRegional("dw_varsettings_2k6", [] { return labels(true); });
const DefinitionEntry english("dw_varsettings", [] { return labels(false); });

QString countFault(const QString& text, const RowRef&) {
    const int count = text.toInt();
    return text.isEmpty() || count < 0 || count > 10
               ? "Invalid value. Valid value is a positive integer between 1 - 10."
               : QString();
}

const DefinitionEntry inUse("dw_settings_supvarselected", [] {
    Definition d{.arguments = {"TSetId"},
                 .columns = columnsOf("VEMU2K_SETTINGS"),
                 .table = "VEMU2K_SETTINGS",
                 .keys = {"SETID"}};
    d.columns[d.columnIndex("SETSUBID")].rule = countFault;
    selectFrom(d, "where SETID = :TSetId");
    makeForm(d, {{"SETSUBID", "No. of variables to be used", 4}});
    findCell(d, "SETSUBID")->editable = [](const RowRef& row) { return row["SETVALUE"].integer() == 1; };
    return d;
});

} // namespace
