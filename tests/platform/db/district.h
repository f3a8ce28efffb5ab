/*
 * Gives a test a temporary folder, a database with one table, and a transaction that is logged in
 * to it. The constructor must choose the folder first, because createDatabase() and login() work
 * in the one set by useFolder(). Tests compare storedBlocks(), what is committed, with blocks(),
 * what a connection sees; both give the codes in order, with blanks between.
 */
#pragma once

#include "platform/db/database.h"
#include "platform/db/transaction.h"
#include "platform/system/folders.h"

#include <gtest/gtest.h>
#include <ostream>
#include <QTemporaryDir>

// GoogleTest finds these overloads by the type of the argument and uses them to show values in its
// failure messages.
inline void PrintTo(const QString& text, std::ostream* out) { *out << '"' << text.toStdString() << '"'; }
inline void PrintTo(const Value& value, std::ostream* out) {
    *out << (value.isNull() ? "null" : value.text().toStdString());
}

/// A folder of the test's own with the database "census", and one login to it.
class District : public testing::Test {
protected:
    District() {
        useFolder(folder.path());
        hashPasswordsQuickly(true);
        // The name of the check carries its message: other tests expect the column NAME and "Block
        // name must have at most 8 characters." from it.
        const QString fault = createDatabase("census", "clerk", "secret", [](Transaction& transaction) {
            return transaction.execute(
                "create table block (year text, code text, name text not null, "
                "schools integer, primary key (year, code), constraint "
                "\"Block name (NAME): must have at most 8 characters\" check (length(name) <= 8))");
        });
        EXPECT_EQ(fault, "");
        login(transaction);
    }

    void login(Transaction& other) {
        other.ServerName = "census";
        other.LogID = "clerk";
        other.LogPass = "secret";
        EXPECT_TRUE(other.connect()) << other.SQLErrText.toStdString();
    }

    bool addBlock(const QString& code, const QString& name = "Block") {
        return transaction.execute("insert into block values ('2009', ?, ?, 1)", {code, name});
    }

    /// The blocks that are committed: read from a copy of the file, which knows nothing of pending work.
    QString storedBlocks() {
        const QString copy = folder.filePath("copy");
        // QFile::copy() doesn't overwrite, so without this a second call would read the files of
        // the first.
        QFile::remove(copy);
        QFile::remove(copy + "-wal");
        QFile::copy(databaseFile("census"), copy);
        // Committed rows may still stand in the log alone.
        QFile::copy(databaseFile("census") + "-wal", copy + "-wal");
        Transaction reader;
        EXPECT_TRUE(reader.connectFile(copy)) << reader.SQLErrText.toStdString();
        return blocks(reader);
    }

    QString blocks(Transaction& reader) {
        QString codes;
        // Without rows group_concat gives null, which arrives as an empty text.
        EXPECT_TRUE(reader.selectInto(
            "select group_concat(code, ' ') from (select code from block order by code)", {}, codes));
        return codes;
    }

    // Declared before the transaction and so destroyed after it: the connection is gone before the
    // folder is removed.
    QTemporaryDir folder;
    Transaction transaction;
};
