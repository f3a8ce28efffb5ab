/*
 * Opens frames with the program's menus, chooses their items and compares what happens with tables
 * of expected windows and events. Two kinds of test window write to the shared list happened:
 * FrameWithMenu notes the events that its menu triggers, and OpenedWindow takes the place of the
 * real windows and notes its name and parameter. The parameterized test walks through every
 * command of a menu this way, while the later ones follow single commands through their questions,
 * such as print, zoom and exit. Replies are queued before a command is chosen, and globals that a
 * test changes are set back at its end where needed.
 */
#include "current/globals.h"
#include "platform/db/database.h"
#include "platform/ui/menu.h"
#include "tests/support/windowtest.h"

#include <QAction>
#include <QRegularExpression>

namespace {

QStringList happened; ///< windows that opened, events that ran

/// Stands in for a window that a menu opens: notes what it was opened with.
class OpenedWindow : public Window {
    Q_OBJECT
public:
    OpenedWindow() : Window(Modeless) {}

private slots:
    // Closes at once, so that walking through a whole menu doesn't pile up windows. Without a
    // parameter the blank after the name is trimmed, which leaves w_mapping but w_initial 1.
    void open() {
        happened << QString(className() + " " + parameter().text()).trimmed();
        close();
    }
};

/// A window that knows every event that a menu can trigger.
class FrameWithMenu : public Window {
    Q_OBJECT
public:
    explicit FrameWithMenu(const char* menuClass) : Window(Frame) { setMenu(menuClass); }

private slots:
    // No code here connects these slots: the menu finds them by name. Each has to be called
    // exactly like its event, and __func__ puts that same name into the log.
    void ue_add() { happened << __func__; }
    // Both m_auto and m_manual trigger this event without an argument. The global tells them
    // apart, so it must be set before the event arrives; dcf_itemno does the same for ue_setoptno.
    void ue_codegen() { happened << (autocodeon ? "ue_codegen automatic" : "ue_codegen manual"); }
    void ue_dataentry() { happened << __func__; }
    void ue_del() { happened << __func__; }
    void ue_del_school() { happened << __func__; }
    void ue_delinit() { happened << __func__; }
    void ue_filter() { happened << __func__; }
    void ue_modify() { happened << __func__; }
    void ue_next() { happened << __func__; }
    void ue_preview() { happened << __func__; }
    void ue_previous() { happened << __func__; }
    void ue_print() { happened << __func__; }
    void ue_save() { happened << __func__; }
    void ue_saveas() { happened << __func__; }
    void ue_setoptno() { happened << QString("ue_setoptno %1").arg(dcf_itemno); }
    void ue_sort() { happened << __func__; }
    void ue_update_enrolage() { happened << __func__; }
    void ue_upgrade_database() { happened << __func__; }
    void ue_zoom(int percent) { happened << QString("ue_zoom %1").arg(percent); }
    // False refuses the close that m_exit asks for in the entry and list menus, so the frame stays
    // open and only the request is noted.
    bool closequery() {
        happened << "closequery";
        return false;
    }
};

// The text of items is compared as a whole with what the test collects, so order and line breaks
// count: it begins with a line break, has one line per command as name, colon and result, and ends
// with a line break.
struct MenuCase {
    const char* menu;
    QString items; ///< each item with the window or event to which it leads
};

// What the main menus of both releases have.
const QString codeLists = R"(
m_schoolcategory: w_masteritems 11
m_schoolmanagement: w_masteritems 12
m_residentialschooltype: w_masteritems 14
m_mediumofinstruction: w_masteritems 13
m_buildingstatus: w_masteritems 21
m_boundarywall: w_masteritems 22
m_drinkingwater: w_masteritems 23
m_caste: w_masteritems 31
m_category: w_masteritems 32
m_academic: w_masteritems 331
m_professional: w_masteritems 332
m_classestaught: w_masteritems 34
m_subjectstaught: w_masteritems 35
m_subjectgroups: w_masteritems 41
m_fonts: w_masteritems 51)";
// Starts with a line break and ends without one, like codeLists, so that both can be joined in
// between other lines.
const QString places = R"(
m_statedistrict: w_initial 1
m_blocks: w_initial 2
m_villages: w_initial 3
m_school: w_initial 4
m_habitation: w_initial 7
m_cluster: w_initial 5
m_panchayat: w_initial 8
m_educationalblocks: w_initial 9
m_assemblyconstituency: w_initial 10
m_municipality: w_initial 11
m_city: w_initial 12
m_schooldata: w_schselection
m_villagedata: w_village_master
m_populationdata: w_popul 1
m_dropoutinfo: w_popul 2
m_neverenrolledchildren: w_popul 3)";

const MenuCase mainMenu = {"m_vemu2", R"(
m_academicyear: w_acyear)" + codeLists + R"(
m_statedefinedentities: w_masteritems 61
m_bankmaster: w_masteritems 62
m_branchmaster: w_masteritems 63
m_supplementaryvariables1: w_masteritems 71
m_manage: w_manage_masterentities
m_vemu2009: w_create 4
m_tarvo: w_create_tarvo 4
m_vemu2009tables: w_create 3
m_tarvotables: w_create_tarvo 3
m_createtables: w_create 1
m_droptables: w_create 2)" + places + R"(
m_financedetails: w_popul 4
m_datainconsistency: w_consistency
m_supplementaryvariables: w_rename_2k6
m_options: w_dwshow
m_generatedata: w_message 00Generating data...
m_printdcfs: w_printall_report_new P
m_mapping: w_mapping
m_mergeblocks: w_mergeblk
m_regionalsettings: w_settings
m_index: w_help
m_developmentteam: w_devteam
m_aboutvemu: w_about
m_exit: w_expinfo 1
)"};

const MenuCase olderMainMenu = {"m_vemu2_original", R"(
m_academicyear: w_acyear)" + codeLists + places + R"(
m_datainconsistency: w_consistency
m_supplementaryvariables: w_rename_2k6
m_options: w_options
m_generatedata: w_message 00Generating data...
m_printdcfs: w_printall_report P
m_mapping: w_mapping
m_mergeblocks: w_mergeblk
m_regionalsettings: w_settings
m_upgradetovemu2009: ue_upgrade_database
m_index: w_help
m_developmentteam: w_devteam
m_aboutvemu: w_about
m_exit: w_expinfo 1
)"};

// The number after ue_setoptno doesn't always follow the order of the menu: m_averageattendance
// comes before m_supplementaryvariables but has 15 against 14. Printer Setup is neither window nor
// event but the title of a message box.
const MenuCase entryMenu = {"m_entry", R"(
m_next: ue_next
m_previous: ue_previous
m_save: ue_save
m_export: ue_saveas
m_sort: ue_sort
m_filter: ue_filter
m_print: ue_print
m_printpreview: ue_preview
m_25%: ue_zoom 25
m_50%: ue_zoom 50
m_normal: ue_zoom 100
m_300%: ue_zoom 300
m_printersetup: Printer Setup
m_a: ue_setoptno 0
m_aschoolparticularsi: ue_setoptno 1
m_bbuildingequipmentdetails: ue_setoptno 2
m_b1middaymealdata: ue_setoptno 3
m_cteachersdata: ue_setoptno 4
m_newadmissionandtransfercases: ue_setoptno 5
m_eenrolmentbycaste: ue_setoptno 6
m_fenrolmentbyage: ue_setoptno 7
m_genrolmentbbymediumofinstructi: ue_setoptno 8
m_hrepeatersdata: ue_setoptno 9
m_iincentivesprimaryclasses: ue_setoptno 10
m_jincentivesupperprimary: ue_setoptno 11
m_kexaminationdata: ue_setoptno 12
m_lchildrenwithdisability: ue_setoptno 13
m_averageattendance: ue_setoptno 15
m_supplementaryvariables: ue_setoptno 14
m_classroomsbyconditionq24a: ue_setoptno 16
m_labdetails: ue_setoptno 17
m_enrolmentbystream: ue_setoptno 18
m_repeatersbystream: ue_setoptno 19
m_examinationresult51a: ue_setoptno 20
m_examinationresult51b: ue_setoptno 21
m_teachersbysubject19a: ue_setoptno 22
m_teachersbysubjectclassesxiandxi: ue_setoptno 23
m_exit: closequery
)"};

const MenuCase schoolListMenu = {"m_result", R"(
m_enter: ue_dataentry
m_print: ue_print
m_printpreview: ue_preview
m_25%: ue_zoom 25
m_50%: ue_zoom 50
m_normal: ue_zoom 100
m_300%: ue_zoom 300
m_setup: Printer Setup
m_export: ue_saveas
m_deleteschool: ue_del_school
m_sort: ue_sort
m_filter: ue_filter
m_updateenrolage: ue_update_enrolage
m_exit: closequery
)"};

const MenuCase locationMenu = {"m_init", R"(
m_add: ue_add
m_delete: ue_delinit
m_modify: ue_modify
m_save: ue_save
m_sort: ue_sort
m_filter: ue_filter
m_export: ue_saveas
m_print: ue_print
m_auto: ue_codegen automatic
m_manual: ue_codegen manual
m_exit: closequery
)"};

const MenuCase codeListMenu = {"m_master_items", R"(
m_add: ue_add
m_delete: ue_del
m_modify: ue_modify
m_save: ue_save
m_sort: ue_sort
m_filter: ue_filter
m_print: ue_print
m_exit: closequery
)"};

// The four page commands are expected to do nothing in this frame, so their lines end at the
// colon.
const MenuCase reportMenu = {"m_management", R"(
m_print: ue_print
m_printpreview: ue_preview
m_25%: ue_zoom 25
m_50%: ue_zoom 50
m_normal: ue_zoom 100
m_300%: ue_zoom 300
m_setup: Printer Setup
m_export: ue_saveas
m_sort: ue_sort
m_filter: ue_filter
m_firstpage:
m_nextpage:
m_previouspage:
m_lastpage:
m_exit: closequery
)"};

// Holds copies of the tables above. Globals of one source file are initialized in the order of
// their definitions, so this array has to stay below them, and they below codeLists and places.
const MenuCase menus[] = {mainMenu,     olderMainMenu, entryMenu, schoolListMenu,
                          locationMenu, codeListMenu,  reportMenu};

QStringList wordsOf(const MenuCase& menu) { return menu.items.split(QRegularExpression("\\s")); }

/// All items that do something, by their paths.
QStringList commands(const MenuItems& items, const QString& path = {}) {
    QStringList found;
    for (const MenuItem& item : items) {
        // A submenu isn't a command itself: only its items count, with its name in front of
        // theirs, as in m_output.m_zoom.m_300%. A caption of - is a separator.
        if (!item.items.empty())
            found += commands(item.items, path + item.name + ".");
        else if (item.caption != "-")
            found += path + item.name;
    }
    return found;
}

} // namespace

class MenuTest : public WindowTest, public testing::WithParamInterface<MenuCase> {
protected:
    MenuTest() { happened.clear(); }
};

/// This test comes first: the next ones replace the program's windows by others.
TEST_F(MenuTest, TheWindowsOfAllItemsArePartOfTheProgram) {
    for (const MenuCase& menu : menus)
        for (const QString& word : wordsOf(menu))
            EXPECT_TRUE(!word.startsWith("w_") || windowExists(word)) << word.toStdString();
}

TEST_P(MenuTest, EveryItemAsksForItsWindowOrEvent) {
    // The temporary object is gone at the end of the statement, but the entry it made remains, so
    // from here on the name opens an OpenedWindow.
    for (const QString& word : wordsOf(GetParam()))
        if (word.startsWith("w_")) WindowEntry<OpenedWindow>(word.toUtf8());

    auto* frame = new FrameWithMenu(GetParam().menu);
    openWindow(frame);
    screenshot(*frame, GetParam().menu);
    QString seen = "\n";
    for (const QString& path : commands(menuTable(GetParam().menu))) {
        happened.clear();
        testAnswers().log.clear();
        // Assigning fresh replies drops what the item before left over. Yes comes first so that
        // commands with a question go ahead: m_print reaches ue_print, and the exit of a main menu
        // agrees to the backup and opens w_expinfo 1.
        testAnswers().boxes = {int(Answer::Yes), int(Answer::No)};
        // A disabled action ignores trigger(), and some commands start out disabled, like the zoom
        // of the entry form before its preview. Showing and enabling each item first lets it be
        // tested anyway.
        frame->menu()->setVisible(path, true);
        frame->menu()->setEnabled(path, true);
        frame->menu()->item(path)->trigger();
        settle();
        if (boxes().contains("Printer Setup")) happened << "Printer Setup";
        // Only the last part of the path is kept, so m_output.m_zoom.m_300% becomes m_300%. A
        // command that sets off more than it should gives a longer line and fails the comparison.
        seen += QString(path.section('.', -1) + ": " + happened.join(", ")).trimmed() + "\n";
    }
    testAnswers().boxes.clear();
    EXPECT_EQ(seen.toStdString(), GetParam().items.toStdString());
}

INSTANTIATE_TEST_SUITE_P(All, MenuTest, testing::ValuesIn(menus),
                         [](const auto& menu) { return std::string(menu.param.menu); });

TEST_F(MenuTest, ZoomIsThereWhileTheEntryFormShowsItsPreview) {
    auto* frame = new FrameWithMenu("m_entry");
    openWindow(frame);
    EXPECT_FALSE(frame->menu()->isEnabled("m_zoom"));

    chooseMenu(*frame, "m_output.m_printpreview");
    EXPECT_TRUE(frame->menu()->isEnabled("m_zoom"));
    chooseMenu(*frame, "m_output.m_zoom.m_300%");
    EXPECT_TRUE(frame->menu()->isChecked("m_300%"));
    EXPECT_FALSE(frame->menu()->isChecked("m_normal"));

    // Choosing the preview again ends it. The menu first sets the zoom back to normal, hence the
    // ue_zoom 100 before the second ue_preview, though nobody chose it.
    chooseMenu(*frame, "m_output.m_printpreview");
    EXPECT_FALSE(frame->menu()->isEnabled("m_zoom"));
    EXPECT_EQ(happened, QStringList({"ue_preview", "ue_zoom 300", "ue_zoom 100", "ue_preview"}));
}

TEST_F(MenuTest, TheEntryFormPrintsOnlyAfterYes) {
    auto* frame = new FrameWithMenu("m_entry");
    openWindow(frame);
    for (const Answer reply : {Answer::No, Answer::Yes}) {
        answer(reply);
        chooseMenu(*frame, "m_output.m_print");
    }
    EXPECT_EQ(happened, QStringList("ue_print"));
}

TEST_F(MenuTest, ExitNamesTheBackupThatIsMissing) {
    auto* frame = new FrameWithMenu("m_vemu2");
    openWindow(frame);
    const QString missing = "You are exiting from the School Database Module without taking data backup in ";
    for (const auto& [db, dmp, question] : std::initializer_list<std::tuple<bool, bool, QString>>{
             {false, false, missing + ".DB and .DMP format."},
             {false, true, missing + ".DB format."},
             {true, false, missing + ".Dmp format."},
             {true, true, "Are you sure to exit ?"}}) {
        // The last question names just the formats that are still missing, so all four
        // combinations are tried. The first No declines the backup, the second the exit, which
        // keeps the frame for the next round.
        backup_db_done = db;
        backup_dmp_done = dmp;
        answer(Answer::No);
        answer(Answer::No);
        chooseMenu(*frame, "m_exit");
        EXPECT_TRUE(lastBox().startsWith(gmodname + ": " + question)) << lastBox().toStdString();
    }
    backup_db_done = backup_dmp_done = false;
}

TEST_F(MenuTest, TheOlderExitRecommendsTheBackupFirst) {
    const WindowEntry<OpenedWindow> dump("w_expinfo");
    auto* frame = new FrameWithMenu("m_vemu2_original");
    openWindow(frame);
    // Agreeing to the backup takes 2 questions and opens w_expinfo, declining it takes 3 and opens
    // nothing. The loop starts at 1 because the first reply is already queued.
    for (const auto& [backup, questions] : {std::pair{Answer::Yes, 2}, {Answer::No, 3}}) {
        testAnswers().log.clear();
        happened.clear();
        answer(backup);
        for (int i = 1; i < questions; i++) answer(Answer::No);
        chooseMenu(*frame, "m_exit");
        EXPECT_TRUE(boxes().first().contains("It is recommended to take a backup"));
        EXPECT_EQ(happened, backup == Answer::Yes ? QStringList("w_expinfo 1") : QStringList());
    }
}

TEST_F(MenuTest, AReopenedLocationWindowShowsWhichCodesAreInForce) {
    auto* first = new FrameWithMenu("m_init");
    openWindow(first);
    EXPECT_TRUE(first->menu()->isChecked("m_auto"));
    // The choice is kept in the global autocodeon and not in the menu, so a window opened later
    // has to start with m_manual checked.
    chooseMenu(*first, "m_rows.m_codegeneration.m_manual");

    auto* second = new FrameWithMenu("m_init");
    openWindow(second);
    for (const FrameWithMenu* each : {first, second}) {
        EXPECT_FALSE(each->menu()->isChecked("m_auto"));
        EXPECT_TRUE(each->menu()->isChecked("m_manual"));
    }
    // The setting is global and would otherwise carry over into later tests.
    autocodeon = true;
}

/// A window that asks before it closes, since something in it isn't saved.
class UnsavedWindow : public Window {
    Q_OBJECT
public:
    UnsavedWindow() : Window(Modeless) {}

private slots:
    bool closequery() { return ask("Unsaved", "Close?") == Answer::Yes; }
};

TEST_F(MenuTest, ExitClosesEveryWindowThroughItsQuestionAndStoresEverything) {
    hashPasswordsQuickly(true);
    const auto fill = [](Transaction& transaction) {
        return transaction.execute("create table t (n number)");
    };
    ASSERT_EQ(createDatabase("census", "clerk", "secret", fill).toStdString(), "");
    tran_orcl.ServerName = "census";
    tran_orcl.LogID = "clerk";
    tran_orcl.LogPass = "secret";
    ASSERT_TRUE(tran_orcl.connect());
    // Deliberately not committed: the row can be counted after reconnecting only if the exit has
    // stored it.
    ASSERT_TRUE(tran_orcl.execute("insert into t values (1)"));

    auto* frame = new FrameWithMenu("m_vemu2");
    openWindow(frame);
    openWindow(new UnsavedWindow);
    const auto exit = [&](Answer atLast, std::optional<Answer> unsaved) {
        answer(Answer::No); // make no backup
        answer(atLast);
        if (unsaved) answer(*unsaved);
        chooseMenu(*frame, "m_exit");
    };
    // With No to the last question the other window isn't asked at all, so no reply is queued for
    // it; a No from that window in the next call stops the exit as well.
    exit(Answer::No, {});
    EXPECT_EQ(openWindows().size(), 2);
    exit(Answer::Yes, Answer::No);
    EXPECT_EQ(openWindows().size(), 2);
    EXPECT_TRUE(tran_orcl.isConnected());

    answer(Answer::Yes); // a backup: for it, the other window has to save first
    answer(Answer::No);
    chooseMenu(*frame, "m_exit");
    EXPECT_EQ(lastBox(), "Unsaved: Close?");
    EXPECT_EQ(openWindows().size(), 2);

    // Now everything agrees: the windows close and the connection ends. The login is still in
    // tran_orcl, so it can connect again and look for the row.
    exit(Answer::Yes, Answer::Yes);
    EXPECT_TRUE(openWindows().isEmpty());
    EXPECT_FALSE(tran_orcl.isConnected());
    ASSERT_TRUE(tran_orcl.connect());
    int rows = 0;
    tran_orcl.selectInto("select count(*) from t", {}, rows);
    EXPECT_EQ(rows, 1);
    tran_orcl.disconnect();
}

#include "menus_test.moc"
