#include "locations/villageforms.h"

#include "forms/answers.h"
#include "forms/questionform.h"
#include "forms/variables.h"
#include "platform/data/rules.h"
#include "schema/catalogue.h"
#include "schema/columnsof.h"
#include "schema/stillthere.h"

#include <algorithm>

const QList<VillageForm>& villageForms() {
    static const QList<VillageForm> forms{
        {"VEMU2K_VILMASTER", "&Village", "dw_vilmaster"},
        {"VEMU2K_VILHHLD", "&Households", "dw_vilhhld"},
        {"VEMU2K_VILINST", "&Institutions", "dw_vilinst"},
        {"VEMU2K_VILNFE", "&NFE centres", "dw_vilnfe", "NFE"},
        {"VEMU2K_VILPPF", "&Pre-primary facilities", "dw_vilppf", "PPF"},
    };
    return forms;
}

/// Where a count of schools stands on its form: by level, and for each level distance, recognised,
/// unrecognised. In the table the levels are sorted by the letters of their columns. Other columns have no
/// place of their own.
static qsizetype placeOfSchools(const QString& column) {
    static const QStringList levels{"PRI",   "PUP",    "PUPSEC", "PUPSCH", "UPRI",
                                    "UPSEC", "UPHSEC", "SEC",    "SHSEC",  "HSEC"},
        figures{"DIST", "REC", "UREC"};
    return levels.indexOf(column.section('_', 0, 0)) * figures.size() +
           figures.indexOf(column.section('_', 1));
}

/// Lays out a list with a line for each centre. Only variables in use are asked, under the labels of the
/// year.
static void makeCentres(Definition& d, const VillageForm& form, const School& place) {
    const Table& table = knownTable(form.table);
    std::vector<Caption> captions{{"SL_NO", "No.", 4}};
    for (const TableColumn& column : table.columns)
        if (!table.key.contains(column.name) && !column.name.startsWith(form.variables))
            captions.push_back({column.name, column.title});
    for (const Question& question : variableQuestions(form.variables, place))
        captions.push_back({question.columns, asLevel(question.caption), 16});
    makeList(d, captions);
    findCell(d, "SL_NO")->look = Look::Display;
}

Definition definitionOf(const VillageForm& form, const QString& block, const QString& year) {
    const School place{.code = block + "00000", .name = {}, .year = year};
    const Table& table = knownTable(form.table);
    Definition d{.title = QString(form.title).remove('&'),
                 .arguments = {"Village", "Year"},
                 .columns = columnsOf(form.table),
                 .table = form.table,
                 .keys = table.key};
    // The register knows the village's name of today, the year's record the one with which the year began.
    if (const int name = d.columnIndex("VILNAME"); name >= 0)
        d.columns[name] = {.name = "VILNAME",
                           .width = knownTable("VEMU2K_VILLAGE").knownColumn("VILNAME").width,
                           .stored = nameInRegister(Holds::Village, table.name + ".VILCODE"),
                           .written = false};
    for (Column& column : d.columns) {
        if (column.type != Type::Number) continue;
        column.rule = notNegative();
        if (table.knownColumn(column.name).holds == Holds::Count) column.emptied = 0;
    }
    selectFrom(d, "where VILCODE = :Village and AC_YEAR = :Year");
    if (form.isList()) {
        d.query += " order by SL_NO";
        makeCentres(d, form, place);
        return d;
    }
    for (const auto& [name, answers] : {std::pair{"CL_CODE", "cluster"}, {"TRIBAL_YN", "yes"}})
        if (const int column = d.columnIndex(name); column >= 0)
            d.columns[column].codes = answersOf(answers, place);
    Questions questions;
    for (const TableColumn& column : table.columns)
        if (!table.key.contains(column.name)) questions << Question{.columns = column.name};
    std::ranges::stable_sort(questions, {}, [](const Question& q) { return placeOfSchools(q.columns); });
    readDown(d, questions, 2);
    if (Cell* name = findCell(d, "VILNAME")) name->look = Look::Display;
    return d;
}
