/*
 * Drives the entry form of a school as a clerk would and times opening it, moving on with a save,
 * saving with the totals, and typing; at the end it times the consistency check over the district.
 * Settings and rows are written and committed before the form first opens. The lambdas look the
 * window up by name at each use, because close() and open() replace it between runs.
 */
#include "bench/district.h"
#include "bench/timing.h"
#include "current/globals.h"
#include "dcf/sections.h"
#include "dcf/w_master.h"
#include "platform/system/settings.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"

// A school's form in a district with ten years in the database: what a clerk waits for between two keys.

int main(int argc, char** argv) {
    // Twenty blocks have 125 villages each, so the villages 001 to 100 of block 01, which open()
    // goes through, exist.
    const District district(argc, argv, 20, 10);
    settings().write(settingsGroup,
                     {{"EntryUpto", "3"}, {"MDMEntry", "0"}, {"TARVOEntry", "0"}, {"ClsByCond912", "0"}});
    run("update VEMU2K_MASTER set SCHCAT = 2, LOWCLASS = 1, HIGHCLASS = 8, TCHPOSN = 5");
    run("update VEMU2K_SETTINGS set SETSUBID = 10 where SETID in (1, 2, 3)");
    tran_orcl.commit();

    const auto form = [] { return findWindow<w_master>("w_master"); };
    int school = 0;
    const auto open = [&] {
        // Counts from 1 to 100 and then begins again at 1, so successive runs open different
        // schools; the first text is "0100101 - School".
        school = school % 100 + 1;
        openWindow("w_master", QString("01%1").arg(school, 3, 10, QChar('0')) + "01 - School");
        paint(*form());
    };
    const auto close = [&] {
        if (form()) form()->close();
        QCoreApplication::processEvents();
    };
    printLine("Open the form of a school", median(9, close, open), "under 50");

    // Flips the first number that Tab can reach and that has no list: 0 becomes 1, another value
    // becomes 0. That gives the next save something to store.
    const auto change = [&] {
        DataView& section = *form()->dw_master;
        for (const Column& column : section.definition().columns)
            if (section.tabOrder(column.name) > 0 && column.type == Type::Number && !column.hasList())
                return void(section.setItem(1, column.name, section.number(1, column.name) ? 0 : 1));
    };
    for (int number = 1; number <= presentFormat.last(); number++) {
        // Brings a fresh form to the section before the measured one: for 5 it shows 4, and
        // ue_next must then arrive at 5. Section 1 has none before it, so ue_previous is triggered
        // in section 1 itself and must stay there.
        const auto before = [&] {
            close();
            open();
            form()->showSection(number > 1 ? number - 1 : 1);
            change();
        };
        const auto next = [&] {
            form()->trigger(number > 1 ? "ue_next" : "ue_previous");
            paint(*form());
            if (form()->opt_no() != number) qFatal("section %d", form()->opt_no());
        };
        const QByteArray line = QByteArray("Next: save, section ") + QByteArray::number(number);
        printLine(line, median(9, before, next), "under 50");
    }
    // Prepares one Yes for each save, as a box without a prepared answer ends the program.
    const auto askedAgain = [&] {
        change();
        testAnswers().boxes.push_back(int(Answer::Yes));
    };
    form()->showSection(3);
    printLine("Save, with the totals of 2,500 schools",
              median(9, askedAgain, [&] { form()->trigger("ue_save"); }), "under 50");

    run("update VEMU2K_DISTRICT set STNAME = 'ANDHRA PRADESH'");
    run("update VEMU2K_MASTER set MEDINSTR1 = 4, MEDINSTR2 = 19");
    tran_orcl.commit();
    QCoreApplication::processEvents(); // gives the form the focus
    for (const int number : {8, 97}) {
        const auto show = [&] {
            form()->showSection(number);
            paint(*form());
        };
        const QByteArray section = "section " + QByteArray::number(number);
        printLine("Open " + section, median(9, show), "under 50");
        const auto digit = [&] {
            press(Qt::Key_3, "3");
            press(Qt::Key_Tab);
            paint(*form());
        };
        printLine("A digit and Tab, " + section, median(99, digit), "under 50");
        if (!form()->dw_master->hasChanges()) qFatal("nothing typed");
    }
    // Drops the typed digits before the form closes; a question about saving them would have no
    // prepared answer.
    form()->dw_master->reset();
    close();

    // Offers 19 ages for each of 25,000 yearly records and keeps rows that exist already. SQLite
    // needs the "where true": without it, the "on" of "on conflict" would be read as the condition
    // of the join.
    run("insert into VEMU2K_ENRAGEBYCASTE (SCHCODE, AC_YEAR, AGEID, CASTEID, C1B, C1G) select SCHCODE, "
        "AC_YEAR, value, 0, "
        "2, 2 from VEMU2K_MASTER, json_each('[4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, "
        "21, 22]') "
        "where true on conflict do nothing");
    run("insert into VEMU2K_ENRMEDINSTR (SCHCODE, AC_YEAR, MEDSEQ, MEDINSTR, C1B, C1G) select SCHCODE, "
        "AC_YEAR, value, 4, "
        "10, 9 from VEMU2K_MASTER, json_each('[1, 2, 3, 4]') where true on conflict do nothing");
    tran_orcl.commit();
    openWindow("w_consistency");
    QCoreApplication::processEvents();
    Window* list = findWindow("w_consistency");
    printLine("Check the consistency of 2,500 schools",
              median(5,
                     [&] {
                         list->trigger("ue_check");
                         paint(*list);
                     }),
              "under 1000");
    list->close();
    endApplication();
    QCoreApplication::processEvents();
}
