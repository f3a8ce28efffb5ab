#include "tests/support/census.h"

#include "app/globals.h"
#include "platform/db/database.h"
#include "platform/system/folders.h"
#include "seed/newdatabase.h"

#include <QFile>
#include <stdexcept>

static void copyTo(const QString& file, const QByteArray& content) {
    QFile copy(file);
    if (!copy.open(QFile::WriteOnly) || copy.write(content) != content.size())
        throw std::runtime_error("The test's database could not be written.");
}

static void run(const QString& sql, const Values& values) {
    if (!tran_orcl.execute(sql, values)) throw std::runtime_error(tran_orcl.SQLErrText.toStdString());
}

void makeCensus() {
    static QByteArray complete;
    if (!complete.isEmpty()) return copyTo(databaseFile("census"), complete);

    hashPasswordsQuickly(true);
    const QString fault = createDatabase("census", "clerk", "secret", fillNewDatabase);
    if (!fault.isEmpty()) throw std::runtime_error(fault.toStdString());
    QFile created(databaseFile("census"));
    if (created.open(QFile::ReadOnly)) complete = created.readAll();
}

void openCensus() {
    makeCensus();
    tran_orcl.disconnect();
    tran_orcl.ServerName = cnt_string = "census";
    tran_orcl.LogID = tran_orcl.UserID = usr_name = "clerk";
    tran_orcl.LogPass = usr_pass = "secret";
    if (!tran_orcl.connect()) throw std::runtime_error(tran_orcl.SQLErrText.toStdString());
}

void addSchool(const char* code, const char* name, const char* firstYear) {
    run("insert into vemu2k_school (schcode, schname, vilcode, inityear) values (?1, ?2, substr(?1, 1, 5), "
        "?3)",
        {code, name, firstYear});
}

void addSchoolYear(const char* code, const char* name, const char* year) {
    run("insert into vemu2k_master (schcode, schname, ac_year, blkcd, vilcode, rururb, schcat, schtype, "
        "schmgt) "
        "values (?1, ?2, ?3, substr(?1, 1, 2), substr(?1, 1, 5), 1, 1, 3, 1)",
        {code, name, year});
}
