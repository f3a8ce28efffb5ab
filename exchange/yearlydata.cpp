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

/// In a merge ?3 has the codes of the schools that don't come along.
static const QString isLeftOut = "instr(nvl(?3, '-'), SCHCODE) > 0";

/// A query for a place of one of these kinds, by its code.
static QString placeWith(const QString& code, std::initializer_list<Holds> kinds) {
    QStringList places;
    for (const Holds kind : kinds) {
        const QString& key = registerOf(kind).key[0];
        places << "select " + key + " from " + registerOf(kind).name + " where " + key + " = " + code;
    }
    return places.join(" union all ");
}

/// Which rows come back from the exchange database: those of schools that the register or a record of any
/// year knows, and the population of known places.
static RowCopy::Owner ownerOf(const Table& table) {
    if (table.hasSchoolYear())
        return {"SCHCODE", "select 1 from VEMU2K_SCHOOL where SCHCODE = ?1 "
                           "union all select 1 from VEMU2K_MASTER where SCHCODE = ?1"};
    // The code alone tells the kind of a place, as codes of different kinds differ in length.
    return {"BVHCODE", placeWith("?1", {Holds::Block, Holds::Village, Holds::Habitation})};
}

/// What a school belongs to can have been deleted here since the upload. Then its code must not come back:
/// the next unit gets it.
static QMap<QString, QString> unitsOf(const Table& table) {
    QMap<QString, QString> units;
    for (const TableColumn& column : table.columns) {
        if (column.holds == Holds::Cluster || column.holds == Holds::Habitation)
            units[column.name] = placeWith("%1", {column.holds});
        // A school outside any panchayat may have just its block's code there.
        if (column.holds == Holds::Panchayat)
            units[column.name] = placeWith("%1", {Holds::Panchayat, Holds::Block});
    }
    return units;
}

/// Rows that come back are added and overwritten, but none is deleted.
static RowCopy merging(RowCopy copy, const Table& table) {
    copy.owner = ownerOf(table);
    copy.known = unitsOf(table);
    if (table.hasSchoolYear()) copy.query += " and not " + isLeftOut;
    // The medium in one of a school's four slots may have been corrected: the row takes it over.
    if (table.name == "VEMU2K_ENRMEDINSTR")
        copy.before = "update or ignore VEMU2K_ENRMEDINSTR set MEDINSTR = value ->> 2 from json_each(?4) "
                      "where SCHCODE = value ->> 0 and AC_YEAR = ?2 and MEDSEQ = value ->> 1";
    return copy;
}

/// The exchange database gets the block's rows in place of its former ones.
static Pipeline pipelineOf(const YearlyStep& step, bool toExchange) {
    Pipeline pipeline;
    const auto add = [&](const Table& table) {
        if (!isExchanged(table) || &stepOf(table) != &step) return true;
        QStringList columns;
        for (const TableColumn& column : table.columns) columns << column.name;
        const RowCopy copy{.query = "select " + columns.join(", ") + rowsOfBlock(table),
                           .table = table.name,
                           .columns = columns,
                           .key = table.key,
                           .before = toExchange ? "delete" + rowsOfBlock(table) : ""};
        pipeline.copies << (toExchange ? copy : merging(copy, table));
        return true;
    };
    if (!forExistingTables(add)) std::ranges::for_each(tables(), add); // the copying will tell why
    return pipeline;
}

Values mergeArguments(Transaction& exchange, const QString& block, const QString& year,
                      const QString& leftOut) {
    QString media = "[]"; // older databases can have two rows of a slot: these stay as they are
    exchange.selectInto("select json_group_array(json_array(SCHCODE, MEDSEQ, MEDINSTR)) from "
                        "(select SCHCODE, MEDSEQ, max(MEDINSTR) as MEDINSTR" +
                            rowsOfBlock(knownTable("VEMU2K_ENRMEDINSTR")) + " and not " + isLeftOut +
                            " group by SCHCODE, MEDSEQ having count(*) = 1)",
                        {block, year, leftOut}, media);
    return {block, year, leftOut, media};
}

qint64 rowsLeftOut(Transaction& exchange, const Values& arguments) {
    qint64 all = 0;
    for (const Table& table : tables()) {
        qint64 rows = 0;
        if (table.hasSchoolYear() &&
            exchange.selectInto("select count(*)" + rowsOfBlock(table) + " and " + isLeftOut, arguments,
                                rows))
            all += rows;
    }
    return all;
}

static const bool yearlydataEntered = [] {
    for (const YearlyStep& step : yearlySteps)
        for (const bool toExchange : {true, false})
            PipelineEntry("p_dem_" + QString(step.name) + "_data_" + (toExchange ? "todb" : "fromdb"),
                          [=, &step] { return pipelineOf(step, toExchange); });
    return true;
}();
