/*
 * Builds the form on which a school answers the questions that its state adds. The definition
 * starts from the table of answers, VEMU2K_SUPPVARENTRY, gains three columns of the questions,
 * which are joined as `asked`, and is laid out as a list in groups of VARGROUP. The joined VARLEN
 * also feeds lengthFault, the rule for an answer's length.
 */
#include "forms/askedvariables.h"
#include "forms/countform.h"
#include "forms/countforms.h"
#include "platform/data/row.h"

// Section 15: what the state asks in addition.

static QString lengthFault(const QString& text, const RowRef& row) {
    // An empty result means that the text fits. With a VARLEN of 10, ten characters pass and
    // eleven give the message ending in 10.
    const qint64 most = row["VARLEN"].integer();
    if (text.size() <= most) return {};
    return "Length of the value exceeds the Total Length : " + QString::number(most);
}

Definition supplementaryForm(const School& school) {
    Definition d = countRows("VEMU2K_SUPPVARENTRY", school);
    // Each question is followed by the answers that it takes.
    for (const auto& [name, sql] : {std::pair{"VARDESC", "asked.VARDESC || nvl('   ' || asked.VARVALUE, '')"},
                                    {"VARLEN", "asked.VARLEN"},
                                    {"VARGROUP", "asked.VARGROUP"}})
        d.columns.push_back({.name = name, .width = 100, .stored = sql, .written = false});
    // Defines the alias `asked` that the added columns read from; they are marked as not written
    // because they belong to the questions. The join needs the year too, or an answer would meet
    // the same question of other years. A question whose VISIBLE_YN is null counts as 2 and stays
    // hidden. VARGROUP leads the order so that each group is in one piece.
    selectFrom(d,
               "join VEMU2K_SUPPVAR as asked on asked.VARID = VEMU2K_SUPPVARENTRY.VARID and asked.AC_YEAR = "
               "VEMU2K_SUPPVARENTRY.AC_YEAR where VEMU2K_SUPPVARENTRY.SCHCODE = :School and "
               "VEMU2K_SUPPVARENTRY.AC_YEAR = :Year and nvl(asked.VISIBLE_YN, 2) = 1" +
                   askedVariables(school.state, "VEMU2K_SUPPVARENTRY.VARID") +
                   " order by asked.VARGROUP, asked.VARSEQ, asked.VARID");
    d.columns[d.columnIndex("VARVALUE")].rule = lengthFault;
    // This reference points into d.columns, so no column may be added while it is in use.
    Column& group = d.columns[d.columnIndex("VARGROUP")];
    group.type = Type::Number;
    group.codes = {{"School Particulars", 1},
                   {"Building, Equipment and Infrastructure details", 2},
                   {"Teachers", 3},
                   {"Enrolment", 4}};

    makeList(d, {{.column = "VARDESC", .text = "Variable Description", .chars = 84},
                 {.column = "VARLEN", .text = "Max. Length", .chars = 6},
                 {.column = "VARVALUE", .text = "Value", .chars = 60}});
    d.detail[0].lines[0][0].wrap = true;
    d.frozen = 1;
    d.groups = {
        {.columns = {"VARGROUP"},
         .header = {{.lines = {{{.text = "Supplementary Variables related with :", .bold = true},
                                {.column = "VARGROUP", .look = Look::Display, .chars = 50, .bold = true}}},
                     .frame = false}}}};
    // School and year come from the arguments of the query, not from a column of a row.
    d.header.insert(d.header.begin(),
                    Block{.lines = {{{.text = "School Informtion Schedule", .bold = true},
                                     {.text = "(State Defined Supplementary Variables)"},
                                     {.text = "School Code :"},
                                     {.value = [](const RowRef& row) { return row.argument("School"); }},
                                     {.text = "Academic Year :"},
                                     {.value = [](const RowRef& row) { return row.argument("Year"); }}}},
                          .frame = false});
    return d;
}
