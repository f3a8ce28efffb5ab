/*
 * Sends what a database job has to say to the callbacks that its caller set. Without `line`,
 * errors and refused rows go to the log, while say() and show() stay silent. On an error make()
 * and store() end in failed(), whose constant false becomes their own result.
 */
#include "schema/databasejob.h"

#include "platform/system/log.h"

void DatabaseJob::say(const QString& text) const {
    if (line) line(text);
}

void DatabaseJob::show(const QString& text) const {
    if (status) status(text);
}

void DatabaseJob::refuse(const QString& table, const QString& row, const QString& why) const {
    if (refused) return refused(table, row, why);
    const QString text = table + " has refused a row: " + row + " : " + why;
    line ? line(text) : logLine(text);
}

bool DatabaseJob::failed(const QString& action) const {
    const QString text = "Error in " + action + " : " + transaction.SQLErrText;
    line ? line(text) : logLine(text);
    return false;
}

bool DatabaseJob::make(const QString& action, const QString& sql) const {
    return transaction.execute(sql) || transaction.error == SqlError::ExistsAlready || failed(action);
}

bool DatabaseJob::store(const std::function<bool()>& work) const {
    UnitOfWork unit(transaction);
    if (!work()) return false;
    return unit.commit() || failed("Commit");
}
