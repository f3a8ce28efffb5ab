/*
 * Checks who gets into a database and what a login shares with others. Two transactions with the
 * same login use one connection, so pending rows are common to both and either can commit them.
 * The tests start with the clerk of the fixture logged in, then add transactions or change
 * accounts and look at the return value, the error fields and the stored rows.
 */
#include "tests/platform/db/district.h"

#include <QDir>
#include <QFile>

using Login = District;

TEST_F(Login, NeedsAnExistingDatabaseAndTheRightNameAndPassword) {
    // Database and user are found in any letter case, and blanks around the database name don't
    // matter; the password has to match exactly.
    const struct {
        QString database, user, password;
        bool succeeds;
    } attempts[] = {
        {"census", "clerk", "secret", true},
        {" CENSUS ", "Clerk", "secret", true},
        {"census", "clerk", "Secret", false},
        {"census", "clerk", "", false},
        {"census", "", "secret", false},
        {"census", "nobody", "secret", false},
        {"other", "clerk", "secret", false},
        {"../data/census", "clerk", "secret", false},
        {"", "", "", false},
    };
    for (const auto& attempt : attempts) {
        Transaction login;
        login.ServerName = attempt.database;
        login.LogID = attempt.user;
        login.LogPass = attempt.password;
        // The return value, isConnected(), SQLCode and SQLErrText must agree, since a caller may
        // look at just one of them.
        EXPECT_EQ(login.connect(), attempt.succeeds) << attempt.database.toStdString();
        EXPECT_EQ(login.isConnected(), attempt.succeeds);
        EXPECT_EQ(login.SQLCode == 0, attempt.succeeds);
        EXPECT_EQ(login.SQLErrText.isEmpty(), attempt.succeeds);
    }
    // An attempt with an unknown name must not create that database.
    EXPECT_EQ(existingDatabases(), QStringList("census"));
}

TEST_F(Login, SaysTheSameForAWrongNameAndAWrongPassword) {
    Transaction wrongName, wrongPassword;
    wrongName.ServerName = wrongPassword.ServerName = "census";
    wrongName.LogID = "nobody";
    wrongPassword.LogID = "clerk";
    wrongName.LogPass = wrongPassword.LogPass = "guess";
    EXPECT_FALSE(wrongName.connect());
    EXPECT_FALSE(wrongPassword.connect());
    // Different texts would reveal which names exist.
    EXPECT_EQ(wrongName.SQLErrText, wrongPassword.SQLErrText);
}

TEST_F(Login, AgainIsHarmlessAndAnotherTransactionSharesTheConnection) {
    ASSERT_TRUE(addBlock("01"));
    EXPECT_TRUE(transaction.connect());
    EXPECT_EQ(storedBlocks(), "") << "connecting again must not commit";

    Transaction second;
    second.ServerName = transaction.ServerName;
    second.LogID = transaction.LogID;
    second.LogPass = transaction.LogPass;
    ASSERT_TRUE(second.connect());
    // The row isn't committed yet, so it can be seen here only through the same connection.
    EXPECT_EQ(blocks(second), "01");

    // Disconnecting one transaction commits the shared work but leaves the connection open for the
    // other, as the last two lines show.
    EXPECT_TRUE(second.disconnect());
    EXPECT_EQ(storedBlocks(), "01");
    EXPECT_FALSE(second.execute("delete from block"));
    EXPECT_TRUE(transaction.execute("delete from block"));
}

TEST_F(Login, NewPasswordReplacesTheOldOneAndAccountsAreListed) {
    // The same account as "clerk": its password is replaced and no account is added. With "Head",
    // and "guest" refused for its empty password, that makes the two rows below.
    ASSERT_TRUE(setAccount(transaction, "CLERK", "changed"));
    ASSERT_TRUE(setAccount(transaction, "Head", "boss"));
    EXPECT_FALSE(setAccount(transaction, "guest", ""));
    // The transaction is still logged in, yet connecting again checks the password anew, and the
    // old one no longer counts.
    EXPECT_FALSE(transaction.connect());
    transaction.LogPass = "changed";
    EXPECT_TRUE(transaction.connect());

    ResultTable users;
    ASSERT_TRUE(transaction.read("select USERNAME, DEFAULT_TABLESPACE from DBA_USERS order by 1", {}, users));
    ASSERT_EQ(users.rowCount(), 2);
    EXPECT_EQ(users.at(0, 0), "CLERK");
    EXPECT_FALSE(users.at(0, 1).isNull());
}

TEST_F(Login, PasswordIsReadableInNoFile) {
    // Brings pending work into the files before they are searched.
    ASSERT_TRUE(transaction.commit());
    // Takes in the hidden files and the logs as well as the databases.
    for (const QString& name : QDir(dataFolder()).entryList(QDir::Files | QDir::Hidden)) {
        QFile file(dataFolder() + '/' + name);
        ASSERT_TRUE(file.open(QFile::ReadOnly));
        EXPECT_FALSE(file.readAll().contains("secret")) << name.toStdString();
    }
}
