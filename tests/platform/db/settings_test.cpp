/*
 * Checks that settings and secrets are kept in files, and what happens when these can't be
 * written, are damaged or belong to another user. Each test has a temporary folder, chosen by the
 * fixture before settings() is used. Values are written through settings() and read back, while
 * the files in configFolder() are searched, broken or removed directly. A failure has to show in
 * the return value or in an empty or default text, without loss of what was stored before.
 */
#include "platform/system/folders.h"
#include "platform/system/settings.h"
#include "tests/platform/db/fulldisk.h"

#include <gtest/gtest.h>
#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <unistd.h>

namespace {

const QString group = "HKEY_CURRENT_USER\\Software\\Vemu2001\\VemuAsst";

class SettingsTest : public testing::Test {
protected:
    SettingsTest() { useFolder(folder.path()); }

    QTemporaryDir folder;
};

} // namespace

TEST_F(SettingsTest, MatchInAnyLetterCaseAndSurviveTheProgram) {
    ASSERT_TRUE(settings().write(group, "State", "राज्य \"1\"\n"));
    // Group and name differ from the first write only in letter case, so this replaces the value
    // and adds no second one.
    ASSERT_TRUE(settings().write(group.toLower(), "STATE", "second"));
    ASSERT_TRUE(settings().write(group, "Empty", ""));
    // A Settings of its own instead of settings(), so the value has to come from what was stored.
    EXPECT_EQ(Settings().text(group.toUpper(), "state"), "second");

    // A read that finds nothing leaves the variable as it was. An entry that is there but empty
    // succeeds and clears it.
    QString value = "preset";
    EXPECT_FALSE(settings().read(group, "Missing", value));
    EXPECT_FALSE(settings().read("HKEY_CURRENT_USER\\Software\\Vemu2000\\VemuAsst", "State", value));
    EXPECT_EQ(value, "preset");
    EXPECT_TRUE(settings().read(group, "Empty", value));
    EXPECT_EQ(value, "");
}

TEST_F(SettingsTest, StayWhenTheDiskIsFull) {
    ASSERT_TRUE(settings().write(group, "State", "first"));
    {
        // With a limit of 0 bytes nothing can be written to a file. The block ends the limit
        // before the checks below.
        const FullDisk full;
        EXPECT_FALSE(settings().write(group, "State", "second"));
        EXPECT_FALSE(settings().writeSecret(group, "UsrPass", "password"));
    }
    EXPECT_EQ(settings().text(group, "State"), "first");
    // The refused attempt must leave nothing that spoils the next one.
    ASSERT_TRUE(settings().writeSecret(group, "UsrPass", "password"));
    EXPECT_EQ(settings().secret(group, "UsrPass"), "password");
}

TEST_F(SettingsTest, SecretIsReadableInNoFileAndWithoutItsKey) {
    ASSERT_TRUE(settings().writeSecret(group, "UsrPass", " pässword "));
    EXPECT_EQ(settings().secret(group, "UsrPass"), " pässword ");
    const QString stored = settings().text(group, "UsrPass");
    ASSERT_TRUE(settings().writeSecret(group, "UsrPass", " pässword "));
    EXPECT_NE(settings().text(group, "UsrPass"), stored) << "equal secrets must not look equal";

    const auto files = QDir(configFolder()).entryInfoList(QDir::Files | QDir::Hidden);
    // The settings and the key are files of their own.
    EXPECT_GE(files.size(), 2);
    for (const QFileInfo& info : files) {
        QFile file(info.filePath());
        ASSERT_TRUE(file.open(QFile::ReadOnly));
        // Just the end of the word is searched, since the letter before it could be written in
        // more than one way.
        EXPECT_FALSE(file.readAll().contains("ssword")) << info.fileName().toStdString();
        // In Qt's permissions 0x70 stands for the group and 0x07 for others: neither may have any
        // access.
        EXPECT_EQ(info.permissions() & 0x77, 0) << info.fileName().toStdString();
    }
    EXPECT_EQ(QFileInfo(configFolder()).permissions() & 0x77, 0);

    // The key is still there, so it is the changed ending alone that makes this unreadable.
    ASSERT_TRUE(settings().write(group, "Damaged", stored.chopped(8) + "AAAAAAAA"));
    EXPECT_EQ(settings().secret(group, "Damaged"), "");
    // A text that was never sealed gives an empty secret, not the text itself.
    ASSERT_TRUE(settings().write(group, "Plain", "text"));
    EXPECT_EQ(settings().secret(group, "Plain"), "");
    // The stored secret is intact, but must be of no use without the key.
    QFile::remove(configFolder() + "/key");
    EXPECT_EQ(settings().secret(group, "UsrPass"), "");
}

TEST_F(SettingsTest, DamagedFileIsKeptAside) {
    QFile file(configFolder() + "/settings.json");
    ASSERT_TRUE(file.open(QFile::WriteOnly));
    // Breaks off in the middle of a value, as after an interrupted write.
    file.write("{\"group\": {\"name\": \"val");
    file.close();
    EXPECT_EQ(settings().text("group", "name", "missing"), "missing");
    // Writing goes on with new settings, while the broken file is kept under another name.
    EXPECT_TRUE(settings().write("group", "other", "value"));
    EXPECT_EQ(settings().text("group", "other"), "value");
    EXPECT_TRUE(QFile::exists(configFolder() + "/settings.json.damaged"));
}

/// Somebody has run the program as the administrator, and does it again: his files are in the clerk's folder.
TEST_F(SettingsTest, OfTheAdministratorDontKeepTheClerksAway) {
    if (geteuid() != 0) GTEST_SKIP() << "only the administrator can give files away";
    // The second round meets what the first has left, including a file settings.json.damaged,
    // which must not stand in the way.
    for (const char* language : {"first", "second"}) {
        ASSERT_TRUE(settings().writeSecret(group, "Password", "administrator"));
        constexpr uid_t clerk = 65534;
        // Only the folders change hands; the files in them stay the administrator's. The owner of
        // a folder may rename or remove such files even if he can't open them.
        for (const QString& place : {folder.path(), configFolder()})
            ASSERT_EQ(chown(qPrintable(place), clerk, clerk), 0);
        // The saved user id stays 0, which allows the return at the end of the round.
        ASSERT_EQ(setresuid(clerk, clerk, 0), 0);
        // From here on EXPECT and not ASSERT: leaving early would keep the process, and the tests
        // after this one, in the clerk's rights.
        EXPECT_TRUE(settings().write(group, "Language", language));
        EXPECT_EQ(settings().text(group, "Language"), language);
        EXPECT_TRUE(settings().writeSecret(group, "Password", language));
        EXPECT_TRUE(QFile::exists(configFolder() + "/settings.json.damaged"));
        EXPECT_EQ(setresuid(0, 0, 0), 0);
    }
}
