/*
 * Leads from an Exit command to the end of the program through a chain of questions: the offer of
 * a backup, the last question, which names the backup formats not yet done, and whatever the other
 * windows ask as they close. A refusal on the way returns with the program still running. The end
 * keeps a fixed order: windows close, the transaction commits, then the connection goes.
 */
#include "app/exit.h"

#include "current/globals.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"

static QString lastQuestion() {
    const QString exiting = "You are exiting from the School Database Module without taking data backup in ";
    // Both missing is tested first, as each single test below would match that case too.
    if (!backup_db_done && !backup_dmp_done)
        return exiting + ".DB and .DMP format.\r\t\t\tAre you sure to exit ?";
    if (!backup_db_done) return exiting + ".DB format.\r\tAre you sure to exit ?";
    if (!backup_dmp_done) return exiting + ".Dmp format.\r\tAre you sure to exit ?";
    return "Are you sure to exit ?";
}

static void endIfAgreed(Window& frame) {
    if (agrees(gmodname, lastQuestion())) endProgram(frame);
}

static void backUpAndEnd(Window& frame) {
    if (!finishOtherWork({&frame})) return; // the backup shall hold what was typed last
    openWindow("w_expinfo", 1);
    endIfAgreed(frame);
}

void exitProgram(Window& frame) {
    const QString offer =
        "You are exiting from the School Database Module without taking data backup in .DB format.\r\t\t"
        "Do you want the backup in .DMP format ?";
    ask(gmodname, offer) == Answer::Yes ? backUpAndEnd(frame) : endIfAgreed(frame);
}

void exitOlderProgram(Window& frame) {
    const QString offer = "It is recommended to take a backup of the data before closing the application.\r\t"
                          "Are you sure to backup the data and then exit ?";
    // No leads to the second offer in exitProgram, not straight out.
    ask(gmodname, offer) == Answer::Yes ? backUpAndEnd(frame) : exitProgram(frame);
}

bool finishOtherWork(const QList<const Window*>& staying) {
    if (!closeOtherWindows(staying)) return false;
    // Without a connection there is nothing to commit, which counts as success.
    if (!tran_orcl.isConnected() || tran_orcl.commit()) return true;
    messageBox(gmodname, tran_orcl.SQLErrText);
    return false;
}

void endProgram(Window& asking) {
    if (!finishOtherWork({&asking})) return;
    tran_orcl.disconnect();
    endApplication();
}
