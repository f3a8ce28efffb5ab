#include "schema/databasejob.h"

#include "platform/system/log.h"

void DatabaseJob::say(const QString& text) const {
    if (line) line(text);
}

void DatabaseJob::show(const QString& text) const {
    if (status) status(text);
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
