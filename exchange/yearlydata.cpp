#include "exchange/yearlydata.h"

#include "app/uo_pipe.h"
#include "exchange/exchangedatabase.h"
#include "schema/existingtables.h"

const YearlyStep yearlySteps[8] = {
    {"master", "Master", ""},
    {"teacher", "Teachers", "TEACHER TCHBYSUBJECT TCHCASTEMEDIUM TCHCATMEDIUM"},
    {"enrcentxam", "Enrolment/Incentives/Exams",
     "ENRCENTXAM ENROLMENT09 ENRCASTEMEDIUM ENRMEDINSTR ENRBYSUBJECTGRP ENROLMENTBYSTREAM ATTENDANCE09 "
     "EXAMINATION09 EXAMRESULT_TS EXAMRESULTBYSTREAM PASSEDBYMARKS"},
    {"enrolage", "Enrolment by Age", "ENROLAGE ENRAGEBYCASTE"},
    {"enrolage2", "Repeaters", "ENROLAGE2 REPEATERS REPEATERSBYSTREAM"},
    {"disability", "Disability", "DISABILITY DISABILITY09"},
    {"incentives", "Incentives", "INCENTIVES INCENTIVES09"},
    {"population", "Population", "POPULATION DROPOUT NVRENROLLED POPDROPBYAGE"},
};

/// The step that moves a table. The first step takes all that no other names, so that a new table of the
/// catalogue isn't forgotten.
static const YearlyStep& stepOf(const Table& table) {
    for (const YearlyStep& step : yearlySteps)
        if (QString(step.tables).split(' ').contains(table.name.section('_', 1))) return step;
    return yearlySteps[0];
}

/// The rows of block ?1 in year ?2, without the district's own population: its code can begin like a block's.
static QString rowsOfBlock(const Table& table) {
    const bool isPopulation = !table.hasSchoolYear();
    return " from " + table.name + " where substr(" + (isPopulation ? "BVHCODE" : "SCHCODE") +
           ", 1, 2) = ?1 and AC_YEAR = ?2" + (isPopulation ? " and CODEID <> 0" : "");
}

/// Which rows come back from the exchange database: those of schools that the register or a record of any
/// year knows, and the population of known places.
static RowCopy::Owner ownerOf(const Table& table) {
    if (table.hasSchoolYear())
        return {"SCHCODE", "select 1 from VEMU2K_SCHOOL where SCHCODE = ?1 "
                           "union all select 1 from VEMU2K_MASTER where SCHCODE = ?1"};
    // The code alone tells the kind of a place, as codes of different kinds differ in length.
    QStringList places;
    for (const Holds kind : {Holds::Block, Holds::Village, Holds::Habitation})
        places << "select 1 from " + registerOf(kind).name + " where " + registerOf(kind).key[0] + " = ?1";
    return {"BVHCODE", places.join(" union all ")};
}

/// The exchange database gets the block's rows in place of its former ones. On the way back rows are added
/// and overwritten, but none deleted.
static Pipeline pipelineOf(const YearlyStep& step, bool toExchange) {
    Pipeline pipeline;
    const auto add = [&](const Table& table) {
        if (!isExchanged(table) || &stepOf(table) != &step) return true;
        QStringList columns;
        for (const TableColumn& column : table.columns) columns << column.name;
        pipeline.copies << RowCopy{.query = "select " + columns.join(", ") + rowsOfBlock(table),
                                   .table = table.name,
                                   .columns = columns,
                                   .key = table.key,
                                   .before = toExchange ? "delete" + rowsOfBlock(table) : "",
                                   .owner = toExchange ? RowCopy::Owner() : ownerOf(table)};
        return true;
    };
    if (!forExistingTables(add)) std::ranges::for_each(tables(), add); // the copying will tell why
    return pipeline;
}

static const bool yearlydataEntered = [] {
    for (const YearlyStep& step : yearlySteps)
        for (const bool toExchange : {true, false})
            PipelineEntry("p_dem_" + QString(step.name) + "_data_" + (toExchange ? "todb" : "fromdb"),
                          [=, &step] { return pipelineOf(step, toExchange); });
    return true;
}();
