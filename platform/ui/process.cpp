/*
 * Starts a program and waits in a local event loop until it has finished or failed to start, then
 * turns the outcome into a ProgramResult. A timer keeps the work sign going meanwhile.
 */
#include "platform/ui/process.h"

#include "platform/ui/script.h"
#include "platform/ui/worksign.h"

#include <QApplication>
#include <QProcess>
#include <QTimer>
#include <unistd.h>

ProgramResult runProgram(const QString& program, const QStringList& arguments, const QByteArray& input) {
    Wait wait; // outlives the process, which still reports its end while it is deleted
    const auto finish = [&] { wait.end(); };
    QProcess process;
    process.setProcessChannelMode(QProcess::MergedChannels);
    // Without a terminal: there it could ask for a password, and nobody looks at it.
    process.setChildProcessModifier([] { ::setsid(); });
    QObject::connect(&process, &QProcess::finished, finish);
    // A program that can't be started never reports finished(), so this has to end the wait. It
    // may happen before wait.run(), which then returns at once. After a crash finished() still
    // follows.
    QObject::connect(&process, &QProcess::errorOccurred, [&](QProcess::ProcessError error) {
        if (error == QProcess::FailedToStart) finish();
    });
    WorkSign sign;
    QTimer tick;
    QObject::connect(&tick, &QTimer::timeout, [&] { sign.goOn(); });
    tick.start(100);
    QApplication::setOverrideCursor(Qt::WaitCursor);
    process.start(program, arguments);
    process.write(input);
    // Gives the program an end of input; one that reads to the end would wait forever otherwise.
    process.closeWriteChannel();
    wait.run(QEventLoop::ExcludeUserInputEvents);
    QApplication::restoreOverrideCursor();

    // Only the last part of Qt's text is kept: "a: b: c" gives "c".
    if (process.error() == QProcess::FailedToStart)
        return {-1, program + ": " + process.errorString().section(": ", -1)};
    const QString output = QString::fromLocal8Bit(process.readAll());
    if (process.exitStatus() == QProcess::NormalExit) return {process.exitCode(), output};
    return {-1, output + "\nThe program was ended before it was done."};
}
