/*
 * Gives the tests a fresh database in a temporary folder and the definitions that read it. The
 * fixture creates the file, connects to it and fills two tables before a test begins, so tests may
 * change the data freely. The definitions enter the catalogue when the program starts, and data
 * windows then find them by name. Schools refer to clusters by code, and the code list translates
 * these into names.
 */
#pragma once

#include "platform/data/catalogue.h"
#include "platform/data/datastore.h"
#include "platform/data/shapes.h"
#include "tests/platform/print.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

/// A database file with a few schools, and the data windows over it.
class Register : public testing::Test {
protected:
    // The file is created empty and closed before the connection opens it. Failures are noted with
    // EXPECT, because ASSERT returns from its function and can't be used in a constructor.
    Register() {
        QFile file(folder.filePath("register.db"));
        EXPECT_TRUE(file.open(QIODevice::WriteOnly));
        file.close();
        EXPECT_TRUE(transaction.connectFile(file.fileName()));
        run("create table CLUSTER (CL_CODE text primary key, CL_NAME text not null)");
        // The constraint's name is itself a readable sentence with the column in it, so it has to
        // be quoted. It limits BOYS to 999, although the list's column accepts 4 digits: 1000 can
        // be typed but not saved.
        run("create table SCHOOL (SCHCODE text primary key, SCHNAME text not null, CL_CODE text, SCHCAT "
            "integer, "
            "BOYS integer default 0, GIRLS integer default 0, VISITED text, "
            "constraint \"Boys (BOYS): must have at most 3 digits\" check(BOYS < 1000))");
        run("insert into CLUSTER values ('C1', 'Riverside'), ('C2', 'Hill')");
        // The gaps are needed by the tests: C7 has no row in CLUSTER, and GIRLS and VISITED are
        // null in places.
        run("insert into SCHOOL values ('01', 'North', 'C1', 1, 10, 12, '2009-03-05'), "
            "('02', 'South', 'C2', 9, 20, 21, null), ('03', 'East', 'C7', 10, 5, null, null)");
    }

    // Reports the database's own message on failure and lets the test go on.
    void run(const QString& sql, const Values& values = {}) {
        EXPECT_TRUE(transaction.execute(sql, values)) << transaction.SQLErrText.toStdString();
    }

    /// The rows of a query as one text: "01,North;02,South".
    QString rows(const QString& sql) {
        // Fields are joined by commas and rows by semicolons without quoting, so values that
        // contain these signs can't be told apart from the separators.
        ResultTable result;
        EXPECT_TRUE(transaction.read(sql, {}, result)) << transaction.SQLErrText.toStdString();
        QStringList lines;
        for (int row = 0; row < result.rowCount(); row++) {
            QStringList fields;
            for (int column = 0; column < result.columns.size(); column++)
                fields.append(result.at(row, column).text());
            lines.append(fields.join(','));
        }
        return lines.join(';');
    }

    // Declared before the transaction and so destroyed after it: the folder is removed when
    // nothing holds the file through the transaction any more.
    QTemporaryDir folder;
    Transaction transaction;
};

// The tests change columns by their index, for example 2 for cl_code and 5 for girls, so a new
// column belongs at the end. The total is computed by the database from BOYS + GIRLS; it isn't
// written back and has no caption in the list.
inline Definition schoolList() {
    Definition d{
        .title = "Schools",
        .arguments = {"least"},
        .columns = {{.name = "schcode", .width = 2},
                    {.name = "school_schname", .width = 10},
                    {.name = "cl_code", .list = {"ddw_cluster", "cl_name", "cl_code"}},
                    {.name = "schcat",
                     .type = Type::Number,
                     .width = 2,
                     .codes = {{"1 - Primary", 1}, {"10 - Secondary", 10}, {"9 - No Response", 9}}},
                    {.name = "boys", .type = Type::Number, .width = 4},
                    {.name = "girls", .type = Type::Number, .width = 4},
                    {.name = "visited", .type = Type::Date},
                    {.name = "total", .type = Type::Number, .stored = "BOYS + GIRLS", .written = false}},
        .table = "SCHOOL",
        .keys = {"schcode"}};
    // Needs the columns and the table set above. Without an argument nvl gives 0, so the condition
    // lets through schools with any number of boys from 0 up.
    selectFrom(d, "where BOYS >= nvl(:least, 0) order by SCHCODE");
    makeList(d, {{"schcode", "Code"},
                 {"school_schname", "School\nname"},
                 {"cl_code", "Cluster"},
                 {"schcat", "Category"},
                 {"boys", "Children|Boys"},
                 {"girls", "Children|Girls"},
                 {"visited", "Visited on"}});
    return d;
}

// Inline, so that the test files which include this header share one entry instead of registering
// the name several times. The tests ask for "dw_school" in small letters, as case doesn't matter
// in the catalogue.
inline const DefinitionEntry dw_school("dw_School", schoolList);
inline const DefinitionEntry ddw_cluster("ddw_cluster", [] {
    return Definition{.query = "select CL_CODE, CL_NAME from CLUSTER order by CL_NAME",
                      .columns = {{.name = "cl_code"}, {.name = "cl_name"}}};
});
// The argument keeps this list from being filled by itself. It is matched with like: "C2" finds
// one cluster and "X" none.
inline const DefinitionEntry ddw_cluster_of("ddw_cluster_of", [] {
    return Definition{.query = "select CL_CODE, CL_NAME from CLUSTER where CL_CODE like :pattern",
                      .arguments = {"pattern"},
                      .columns = {{.name = "cl_code"}, {.name = "cl_name"}}};
});
