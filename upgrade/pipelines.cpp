#include "upgrade/pipelines.h"

#include "app/uo_pipe.h"
#include "dcf/fillings.h"
#include "dcf/sectionrows.h"
#include "platform/ui/dialogs.h"
#include "schema/columns.h"

// The rows of the fillings, each as a pipeline that overwrites what is there.

namespace {

/// Copies the older figures of those schools alone that have them; the argument is the year. `keys` stands
/// for the row's own key.
Pipeline overwriting(const Filling& filling, const FilledRow& row, const QString& keys = {}) {
    BlankRows rows = filling.blankRows(row);
    if (!keys.isEmpty()) rows.keys = keys;
    RowCopy copy = rowsOfAllSchools(rows, "?1", "join");
    copy.replaced.clear();
    return {{copy}};
}

/// Enters p_vemu2k_NAME1, p_vemu2k_NAME2 ... for the rows from `first` on.
void enter(const QString& name, int number, const Filling& filling, int first, int count) {
    for (int i = 0; i < count; ++i)
        PipelineEntry("p_vemu2k_" + name + QString::number(number + i),
                      [&filling, row = first + i] { return overwriting(filling, filling.rows[row]); });
}

/// Every answer of the section begins anew, but for the office's own variables.
Pipeline meals() {
    Filling filling = wf_populate_mdm;
    for (const TableColumn& column : knownTable("VEMU2K_MDM").columns)
        if (column.holds == Holds::Other && !column.name.startsWith("MDMVAR"))
            filling.contents.prepend({column.name, column.initial.isNull() ? "null" : column.initial.text()});
    for (const auto& content : f_insert_mdm.tables()[0].contents) filling.contents << content;
    return overwriting(filling, {});
}

/// The older examination table, which other programs read. Castes of classes 10 and 12 were not asked for.
Pipeline examination() {
    const Table& source = knownTable("VEMU2K_ENRCENTXAM");
    QStringList columns{"SCHCODE", "AC_YEAR"}, values = columns;
    for (const TableColumn& column : counts(4, "{item}{caste}{class}{sex}", "Pupils",
                                            {{"item", "ENROL APPEAR TPASSED PASSM60"},
                                             {"caste", " SC ST OBC MIN"},
                                             {"class", "5 7 10 12"},
                                             sexes})) {
        columns << column.name;
        values << (source.column(column.name) ? column.name : "0");
    }
    return {{{.query = "select " + values.join(", ") + " from " + source.name + " where AC_YEAR = ?1",
              .table = "VEMU2K_EXAMINATION",
              .columns = columns,
              .key = {"SCHCODE", "AC_YEAR"}}}};
}

/// Refills a table from a copy that the office keeps, column by name. Without the copy it stays as it is.
Pipeline refilling(const QString& from, const QString& name) {
    ResultTable found;
    tran_orcl.read("select upper(name) from pragma_table_info(?)", {from}, found);
    QStringList columns;
    for (const TableColumn& column : knownTable(name).columns)
        if (found.values.contains(column.name)) columns << column.name;
    return {{{.query = "select " + (columns.isEmpty() ? "1" : columns.join(", ")) + " from " + from,
              .table = name,
              .columns = columns,
              .before = "delete from " + name}}};
}

const bool pipelinesEntered = [] {
    enter("enrolment09_casteid", 0, wf_populate_enrolment09, 0, 6);
    enter("enrmedinstr_med", 1, wf_populate_enrmedinstr, 0, 4);
    enter("disability09_cwsntype", 1, wf_populate_disability09, 0, 7);
    enter("pincentives09_incenttype", 1, wf_populate_pincentives09, 0, 5);
    enter("uincentives09_incenttype", 1, wf_populate_uincentives09, 0, 5);
    enter("examination09_itemid", 1, wf_populate_examination09, 0, 4);
    enter("enragebycaste_age", 4, wf_populate_enragebycaste, 0, 14);
    enter("repeaters09_reptype", 1, wf_populate_repeaters, 0, 7);
    PipelineEntry("p_vemu2k_repeaters09_reptype0", [] { return Pipeline(); });
    PipelineEntry("p_vemu2k_mdm", meals);
    PipelineEntry("p_vemu2k_examination", examination);
    PipelineEntry("p_v2k_mst", [] { return refilling("V2K_MST", "VEMU2K_MASTER"); });
    PipelineEntry("p_v2k_tch", [] { return refilling("V2K_TCH", "VEMU2K_TEACHER"); });
    PipelineEntry("p_v2k_eage", [] { return refilling("VEMU2K_ENROLAGE_COPY", "VEMU2K_ENROLAGE"); });

    // Two pipelines take a second argument: p_vemu2k_enragebycaste_age18 the age, p_vemu2k_attendance09 the
    // caste.
    PipelineEntry("p_vemu2k_enragebycaste_age18",
                  [] { return overwriting(wf_populate_enragebycaste, {.key = "18 0"}, "select ?2, 0"); });
    PipelineEntry("p_vemu2k_attendance09", [] {
        Pipeline pipeline =
            overwriting(wf_populate_attendance091, {.key = "1 1"}, "select iif(?2 = 5, 2, 1), ?2");
        pipeline.copies[0].key.clear(); // adds rows, and overwrites none
        pipeline.mostErrors = 0;
        return pipeline;
    });
    return true;
}();

} // namespace

bool wf_populate_examination(const DatabaseJob& job) {
    job.say("Populating Vemu2k_Examination");
    job.say("Populating Examination Data");
    UnitOfWork unit(job.transaction);
    uo_pipe pipe;
    pipe.DataObject = "p_vemu2k_Examination";
    pipe.refused = [&](const RowCopy& copy, const Values& row, const QString& why) {
        job.refuse(copy.table, "School code " + row[0].text(), why);
    };
    const int result = pipe.Start(job.transaction, job.transaction, {gyear});
    if (job.moved) job.moved(pipe.rowsRead, pipe.rowsWritten);
    if (result == PipelineRunner::Done) return unit.commit() ? pipe.rowsInError == 0 : job.failed("Commit");
    const QString failure = "Error in Transferring data from Vemu2k_EnrCentXam to Vemu2k_Examination";
    unit.undo();
    job.say(failure + " : " + pipe.fault);
    messageBox("R e p o r t s", failure);
    return false;
}
