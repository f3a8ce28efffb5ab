#pragma once

#include "current/globals.h"

#include <functional>

/// Work on the tables of the database: the login that it uses, and who hears what it has to say.
struct DatabaseJob {
    Transaction& transaction = tran_orcl;
    /// Hears one more line of the report. Without it, errors are logged.
    std::function<void(const QString&)> line = {};
    std::function<void(const QString&)> status = {}; ///< hears what is being done now
    /// Hears of a row that a table has refused while the others came. Without it the report gets a line.
    std::function<void(const QString& table, const QString& row, const QString& why)> refused = {};
    /// Hears how many more rows were read and written.
    std::function<void(qint64 read, qint64 written)> moved = {};

    void say(const QString& text) const;
    void show(const QString& text) const;
    void refuse(const QString& table, const QString& row, const QString& why) const;
    /// "Error in Create Table Vemu2k_Block : The disk is full." Returns false.
    bool failed(const QString& action) const;

    /// Runs a statement whose object may exist already. Every other failure is reported.
    bool make(const QString& action, const QString& sql) const;
    /// Stores all that `work` does, or none of it: when `work` returns false, it has reported why.
    bool store(const std::function<bool()>& work) const;
};
