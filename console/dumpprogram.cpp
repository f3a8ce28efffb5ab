/*
 * Runs a dump program from its command line to its exit code. The arguments and the log are
 * checked first, so that a wrong call ends before the password is read or the database opened.
 * Then `run` logs in and hands over to the program's `work`, and the outcome goes to the log and
 * the console.
 */
#include "console/dumpprogram.h"

#include "exchange/dumplog.h"
#include "platform/system/silentinput.h"

#include <cstdio>
#include <QCoreApplication>
#include <QFileInfo>

// Returns an empty text on success, otherwise the reason. After a successful login it disconnects
// whether or not the work succeeded.
static QString run(const DumpProgram& program, const DumpCommand& command, DumpReport& report) {
    Transaction live;
    live.ServerName = command.database;
    live.UserID = live.LogID = command.user;
    live.LogPass = SilentInput().line("Password: ");
    if (!live.connect()) return live.SQLErrText;
    const QString fault = program.work(live, command, report);
    live.disconnect();
    return fault;
}

int runDumpProgram(int argc, char** argv, const DumpProgram& program) {
    QCoreApplication::setApplicationName("vemu");
    const QCoreApplication application(argc, argv);
    const auto fail = [](const QString& why) {
        fprintf(stderr, "%s\n", qPrintable(why));
        return 1;
    };

    DumpCommand command;
    if (const QString fault = command.read(application.arguments().mid(1), program.arguments);
        !fault.isEmpty())
        return fail(fault + "\n\n" + program.usage);
    if (QFileInfo(command.file).absoluteFilePath() == QFileInfo(command.log).absoluteFilePath())
        return fail("The dump can't be its own log.");
    if (const QString fault = logFault(command.log); !fault.isEmpty()) return fail(fault);

    DumpReport report;
    const QString fault = run(program, command, report);
    // The log is written after a failure too: it lists the tables and notes reported so far, and
    // its last line tells how the run ended.
    const QStringList lines = report.tables + report.notes
                              << (fault.isEmpty() ? dumpComplete : "Failed: " + fault);
    const QString title =
        program.title + " of " + command.database + " by " + command.user + ", " + command.file;
    const QString logFault = writeLog(command.log, title, lines);
    // A fault of the work comes before one of the log. A log that can't be written still gives
    // exit code 1, though the work is done.
    if (!fault.isEmpty()) return fail(fault);
    if (!logFault.isEmpty()) return fail("All is done, but " + logFault);
    for (const QString& note : report.notes) puts(qPrintable(note));
    puts(qPrintable(dumpComplete));
    return 0;
}
