/*
 * Puts three processes to work on one database folder at the same time and then looks with SQL for
 * anything they mixed up or left behind. The second test prepares the district, starts the first
 * test three times through OtherProcess, waits for the copies and checks the tables. In each copy
 * a Clerk draws random tasks until the time is over and something has been typed. What he types
 * repeats something shown in the same record, so a value that was saved to another record no
 * longer agrees with its neighbours.
 */
#include "current/globals.h"
#include "dcf/w_master.h"
#include "platform/system/folders.h"
#include "platform/ui/controls.h"
#include "schema/catalogue.h"
#include "tests/platform/db/otherprocess.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <iostream>
#include <QCoreApplication>
#include <QElapsedTimer>
#include <QTest>
#include <random>

// Three copies of the program work at random on one small district, each through its windows. For a few
// seconds; VEMU_COPIES_SECONDS=600 makes it ten minutes. VEMU_COPIES_SEED=N makes the choices of another run
// again, though not always in the same order among the three.

static int seconds() {
    // A variable that is missing or isn't a number reads as 0 and so, like a negative one, gives
    // the default of 12.
    const int given = qEnvironmentVariableIntValue("VEMU_COPIES_SECONDS");
    return given > 0 ? given : 12;
}

/// The seed of a copy; in the test itself that of the first one.
static int seed() {
    // Without a usable seed the process number serves, so that runs differ from each other.
    const int given = qEnvironmentVariableIntValue("VEMU_COPIES_SEED");
    return given > 0 ? given : int(QCoreApplication::applicationPid());
}

namespace {

/// A clerk who types into the records of schools and teachers the name that he sees there: afterwards each
/// record tells for whom it was typed.
class Clerk {
public:
    Clerk() : m_random(unsigned(seed())) {}

    // Does one task, drawn by its share. The shares add up to 72; a draw of 10 becomes 7 after
    // addVillage, 1 after addSchool and -4 at deletePlace, which is then done. An exception from a
    // task skips the look at the boxes and goes to the loop of the test.
    void work() {
        const std::pair<int, void (Clerk::*)()> tasks[] = {
            {3, &Clerk::addVillage},   {6, &Clerk::addSchool},   {5, &Clerk::deletePlace},
            {6, &Clerk::openSchool},   {4, &Clerk::closeSchool}, {12, &Clerk::typeSchool},
            {14, &Clerk::typeTeacher}, {4, &Clerk::dropTeacher}, {7, &Clerk::deleteSchool},
            {1, &Clerk::mergeBlocks},  {6, &Clerk::typeMedium},  {4, &Clerk::exchangeMedia}};
        int all = 0;
        for (const auto& [share, task] : tasks) all += share;
        int chosen = below(all);
        for (const auto& [share, task] : tasks) {
            if ((chosen -= share) >= 0) continue;
            // Only boxes that this task brings up count below; an old refusal would otherwise
            // close the windows after every later task.
            const qsizetype before = boxes().size();
            (this->*task)();
            settle();
            // After a refusal the clerk closes everything: he can't know for whom he would be saving.
            for (const QString& box : boxes().mid(before))
                if (box.contains("Error") || box.contains("deleted")) return closeAll();
            return;
        }
    }

private:
    // The number must be above 0, because of the division; callers look for an empty list first.
    int below(int number) { return int(m_random() % unsigned(number)); }
    /// Any row, but rather one of the last: their codes are used again.
    int anyRow(int rows) { return 1 + std::max(below(rows), below(rows)); }
    // The copies get neighbouring seeds, so no two of them make up the same name. With seed 123456
    // the third name is N23456-3.
    QString newName() { return QString("N%1-%2").arg(seed() % 100000).arg(++m_names); }
    // The transfer list goes before the entry form that it belongs to, and the form before the
    // school list, which is hidden while the form is open. Windows that aren't open are passed
    // over.
    static void closeAll() {
        for (const char* window : {"w_schlist4tch", "w_master", "w_schselection", "w_initial"})
            if (Window* open = findWindow(window)) clickCloseBox(*open);
        settle();
    }
    // Returns false on an empty list, which ends the task of the caller: another copy may have
    // deleted the last entry. Items count from 1.
    bool chooseAny(Window& window, const char* list) {
        auto* items = window.control<DropDownList>(list);
        if (items->totalItems() == 0) return false;
        choose(window, list, items->text(1 + below(items->totalItems())));
        return true;
    }
    // The callers use kind 2 for blocks, 3 for villages and 4 for schools.
    Window& places(int kind) {
        openWindow("w_initial", kind);
        return openedWindow("w_initial");
    }
    void addTo(Window& window) {
        type(window, newName());
        press(window, "Return");
    }
    void addVillage() {
        Window& window = places(3);
        if (chooseAny(window, "ddlb_1")) addTo(window);
    }
    void addSchool() {
        Window& window = places(4);
        if (chooseAny(window, "ddlb_1") && chooseAny(window, "ddlb_village")) addTo(window);
    }
    /// Deletes a place in a list that may have been open for a while. One stays, so that there is always
    /// something to do.
    void deletePlace() {
        Window* window = findWindow("w_initial");
        DataView* list = window ? window->control<DataView>("dw_initial") : nullptr;
        if (!list || list->rowCount() < 3) return;
        // The last row is left out of the draw: of 5 rows one from 1 to 4 is taken, and row 4 is
        // the likeliest with 7 chances in 16.
        list->setCurrentRow(anyRow(list->rowCount() - 1));
        window->trigger("ue_delinit");
    }
    // Gives the list with a school selected, or null if the entry form is open or there is nothing
    // to select. Callers have to check for null before they trigger anything.
    Window* schools() {
        if (findWindow("w_master")) return nullptr; // the list is hidden meanwhile
        openWindow("w_schselection");
        Window& window = openedWindow("w_schselection");
        auto* list = window.control<DataView>("dw_schlst");
        // An empty list needs a block at once; one with schools changes its block about one time
        // in three and otherwise stays as it was loaded, perhaps before another copy changed
        // something.
        if ((list->rowCount() == 0 || below(3) == 0) && !chooseAny(window, "ddlb_blk")) return nullptr;
        if (list->rowCount() == 0) return nullptr;
        list->setCurrentRow(anyRow(list->rowCount()));
        return &window;
    }
    void openSchool() {
        if (Window* window = schools()) window->trigger("ue_dataentry");
    }
    // The school that is alone in its list stays, so that the typing tasks don't run out of
    // schools.
    void deleteSchool() {
        Window* window = schools();
        if (window && window->control<DataView>("dw_schlst")->rowCount() > 1)
            window->trigger("ue_del_school");
    }
    // Brings the open form to a section and returns it only if it got there and has a row, so
    // callers may read row 1. Null means that no form was open or that everything has just been
    // closed.
    static w_master* form(int section) {
        auto* form = findWindow<w_master>("w_master");
        if (!form) return nullptr;
        if (form->opt_no() != section) jump(*form, section);
        if (form->opt_no() == section && form->dw_master->rowCount() > 0) return form;
        closeAll(); // the school has gone
        return nullptr;
    }
    // If the section can't be saved, the form stays open and a later task goes on with it.
    void closeSchool() {
        if (auto* form = findWindow<w_master>("w_master"); form && form->saveSection()) clickCloseBox(*form);
    }
    // The name comes from the form, not from the database, because it has to be the one the clerk
    // sees. Half the time he doesn't move on, and the other copies can act before the form is
    // left.
    void typeSchool() {
        w_master* school = form(1);
        if (!school) return;
        enter(*school, "EMAIL", school->dw_master->text(1, "SCHNAME"));
        if (below(2) == 0) school->trigger("ue_next");
    }
    // A new row, or one whose name still begins with "Type", first gets a name. The code is made
    // from the name afterwards, so the order matters; its 12 characters are those that the final
    // check compares.
    void typeTeacher() {
        w_master* school = form(5);
        if (!school) return;
        DataView& teachers = *school->dw_master;
        if (teachers.rowState(1) == RowState::New || teachers.text(1, "TCHNAME").startsWith("Type"))
            enter(*school, "TCHNAME", newName(), 1);
        enter(*school, "TCHCODE", teachers.text(1, "TCHNAME").left(12), 1);
        if (below(2) == 0) school->saveSection();
    }
    /// The figure tells for which medium it was typed.
    void typeMedium() {
        // Rows 1 and 2 are the two media of the school. With the media from the trigger, the
        // figure typed is 4 or 19, the code of the medium in that row.
        w_master* school = form(9);
        if (!school) return;
        const int row = 1 + below(2);
        enter(*school, "C1B", school->dw_master->text(row, "MEDINSTR"), row);
        if (below(2) == 0) school->trigger("ue_next");
    }
    // Swaps the two media of the school, say 4 and 19 to 19 and 4, and saves at once. Figures
    // typed in section 9 must stay with their medium when its place changes, which the check of
    // C1B shows afterwards.
    void exchangeMedia() {
        w_master* school = form(2);
        if (!school) return;
        DataView& record = *school->dw_master;
        // Kept in a value of its own, since the next line overwrites the column.
        const Value first = record.item(1, "MEDINSTR1");
        record.setItem(1, "MEDINSTR1", record.item(1, "MEDINSTR2"));
        record.setItem(1, "MEDINSTR2", first);
        school->saveSection();
    }
    void dropTeacher() {
        w_master* school = form(5);
        if (school) click(*school, "cb_del");
    }
    /// Merges two blocks and codes a new one, so that there are always some.
    void mergeBlocks() {
        closeAll();
        // What to do in the dialog has to be laid down before openWindow brings it up. A choice
        // that leaves cb_merge disabled is given up, and the close box is clicked only if the
        // merge hasn't closed the dialog already.
        inNextWindow([this](Window& dialog) {
            choose(dialog, "ddlb_year", "2009-10");
            if (chooseAny(dialog, "ddlb_blk") && chooseAny(dialog, "ddlb_blk2merge") &&
                dialog.control<Button>("cb_merge")->isEnabled())
                click(dialog, "cb_merge");
            if (!dialog.isClosed()) clickCloseBox(dialog);
        });
        openWindow("w_mergeblk");
        // The new block is entered even if nothing was merged.
        Window& blocks = places(2);
        type(blocks, newName());
        press(blocks, "Tab");
        press(blocks, "N");
        press(blocks, "Return");
    }

    // The same seed gives the same row of numbers, but what they select depends on what the other
    // copies have done to the lists.
    std::mt19937 m_random;
    int m_names = 0;
};

} // namespace

class ThreeCopiesTest : public WindowTest {};

// The work of one copy. GoogleTest leaves out tests with the prefix DISABLED_ in an ordinary run;
// the test below starts this one by its name in processes of their own.
TEST_F(ThreeCopiesTest, DISABLED_OneOfThem) {
    useFolder(folderOfOtherProcess());
    gyear = "2009-10";
    autocodeon = true;
    tran_orcl.ServerName = "census";
    tran_orcl.LogID = "clerk";
    tran_orcl.LogPass = "secret";
    ASSERT_TRUE(tran_orcl.connect()) << tran_orcl.SQLErrText.toStdString();
    // Nobody can foresee the boxes of a random run, so they are answered here: No if the text
    // speaks of "modified" or "still the same", otherwise Yes. Other failures reported to this
    // handler are ignored.
    testAnswers().fail = [](const QString& asked) {
        if (asked.startsWith("Nobody expected the box"))
            answer(asked.contains("modified") || asked.contains("still the same") ? Answer::No : Answer::Yes);
    };
    Clerk clerk;
    QElapsedTimer time;
    time.start();
    int tasks = 0, broken = 0;
    // However busy the machine is: there has to be something to look at.
    const auto isTyped = [] { return found("select count(*) from typed") != "0"; };
    // Both conditions must be met to stop: the time is over and the table typed has a row. A task
    // that is broken off counts as well.
    for (; time.elapsed() < seconds() * 1000 || !isTyped(); tasks++) {
        try {
            clerk.work();
        } catch (const std::exception& fault) { // what he wanted to click isn't there any more
            broken++;
            std::cout << fault.what() << std::endl;
        }
    }
    std::cout << tasks << " tasks, " << broken << " broken off" << std::endl;
    if (qEnvironmentVariableIsSet("VEMU_COPIES_BOXES"))
        for (const QString& box : boxes()) std::cout << box.toStdString() << std::endl;
    testAnswers().boxes.clear();
    testAnswers().windows.clear();
}

TEST_F(ThreeCopiesTest, MixNothingUpAndLeaveNothingBehind) {
    openDistrict();
    // Codes 4 and 19 differ, so a figure in the wrong medium's row can be told from a right one.
    run("create trigger ready after insert on VEMU2K_MASTER begin " // gives each new school two posts and
                                                                    // media
        "update VEMU2K_MASTER set TCHPOSN = 2, SCHSTATUS = 0, MEDINSTR1 = 4, MEDINSTR2 = 19 where rowid = "
        "new.rowid; end");
    // The copies read this table to know when they may stop, and the last check here reads it
    // again. Its rows stay when a school is deleted, unlike the e-mail in the record.
    run("create table typed (name)"); // also what goes again with its school
    run("create trigger typing after update of EMAIL on VEMU2K_MASTER when new.EMAIL is not null begin "
        "insert into typed values (new.EMAIL); end");
    tran_orcl.disconnect();
    {
        // Fixed before the loop, because seed() reads the variable that the loop changes. From 100
        // the copies get 100, 101 and 102; asking again each time would give 100, 101 and 103.
        const int first = seed();
        std::cout << "seed " << first << std::endl;
        std::vector<std::unique_ptr<OtherProcess>> copies;
        for (int copy = 0; copy < 3; copy++) {
            qputenv("VEMU_COPIES_SEED", QByteArray::number(first + copy));
            copies.push_back(std::make_unique<OtherProcess>("ThreeCopiesTest.DISABLED_OneOfThem", folder()));
        }
        // The output of all is read meanwhile: a copy with a full pipe would stop.
        const auto areOver = [&] {
            return std::ranges::all_of(
                copies, [](const auto& copy) { return copy->state() == QProcess::NotRunning; });
        };
        // With the default of 12 seconds the limit is 252, which leaves slow copies time to
        // finish. If it runs out, the test goes on and still prints what the copies wrote.
        EXPECT_TRUE(QTest::qWaitFor(areOver, (seconds() + 240) * 1000));
        for (const auto& copy : copies) {
            const QByteArray errors = copy->readAllStandardError();
            EXPECT_TRUE(copy->exitStatus() == QProcess::NormalExit && copy->exitCode() == 0)
                << errors.toStdString();
            std::cout << copy->readAllStandardOutput().toStdString();
        }
    }
    ASSERT_TRUE(tran_orcl.connect()) << tran_orcl.SQLErrText.toStdString();

    QStringList lost;
    // Looks in each table that has a school or village code for rows whose school or village is
    // gone. For teachers the condition reads: not exists (select 1 from VEMU2K_SCHOOL where
    // SCHCODE = lost.SCHCODE). A null code counts as lost too, since it equals nothing.
    for (const Table& table : tables())
        for (const auto& [column, places] : {std::pair{"SCHCODE", "VEMU2K_SCHOOL where SCHCODE"},
                                             {"VILCODE", "VEMU2K_VILLAGE where VILCODE"}})
            if (table.column(column) && found("select count(*) from " + table.name +
                                              " as lost where not exists "
                                              "(select 1 from " +
                                              places + " = lost." + column + ')') != "0")
                lost << table.name + '.' + column;
    EXPECT_EQ(lost, QStringList());
    // The first two characters of a village code are its block, so this finds villages left behind
    // by a merged or deleted block.
    EXPECT_EQ(
        found("select VILCODE from VEMU2K_VILLAGE where substr(VILCODE, 1, 2) not in (select BLKCD from "
              "VEMU2K_BLOCK)"),
        "");
    // Schools without an e-mail drop out, because a comparison with null isn't true.
    EXPECT_EQ(
        found("select EMAIL, school.SCHNAME from VEMU2K_MASTER join VEMU2K_SCHOOL as school using (SCHCODE) "
              "where EMAIL <> school.SCHNAME"),
        "");
    // 'Tch Code' is the text of a code that nobody has typed yet.
    EXPECT_EQ(found("select TCHCODE, TCHNAME from VEMU2K_TEACHER where TCHCODE <> 'Tch Code' and "
                    "TCHCODE <> substr(TCHNAME, 1, 12)"),
              "");
    EXPECT_EQ(found("select SCHCODE, MEDINSTR, C1B from VEMU2K_ENRMEDINSTR where C1B not in (0, MEDINSTR)"),
              "");
    // Printed to show how much the checks had to look at; these counts aren't tested.
    const QString typed = found(
        "select (select count(EMAIL) from VEMU2K_MASTER), "
        "(select count(*) from VEMU2K_TEACHER where TCHCODE = substr(TCHNAME, 1, 12)), "
        "(select count(*) from VEMU2K_ENRMEDINSTR where C1B > 0), (select count(*) from VEMU2K_SCHOOL)");
    std::cout << "schools, teachers and media with figures, schools: " << typed.toStdString() << std::endl;
    // Without this the comparisons above would also pass if nothing had ever been typed.
    EXPECT_NE(found("select count(*) from typed"), "0");
}
