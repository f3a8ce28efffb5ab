#include "app/exit.h"

#include "app/globals.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"

static QString lastQuestion() {
    const QString exiting = "You are exiting from the School Database Module without taking data backup in ";
    if (!backup_db_done && !backup_dmp_done)
        return exiting + ".DB and .DMP format.\r\t\t\tAre you sure to exit ?";
    if (!backup_db_done) return exiting + ".DB format.\r\tAre you sure to exit ?";
    if (!backup_dmp_done) return exiting + ".Dmp format.\r\tAre you sure to exit ?";
    return "Are you sure to exit ?";
}

void exitProgram(Window& frame) {
    const QString offer =
        "You are exiting from the School Database Module without taking data backup in .DB format.\r\t\t"
        "Do you want the backup in .DMP format ?";
    if (ask(gmodname, offer) == Answer::Yes) {
        if (!finishOtherWork({&frame})) return; // the backup has what was typed last
        openWindow("w_expinfo", 1);
    }
    if (agrees(gmodname, lastQuestion())) endProgram(frame);
}

bool finishOtherWork(const QList<const Window*>& staying) {
    if (!closeOtherWindows(staying)) return false;
    if (!tran_orcl.isConnected() || tran_orcl.commit()) return true;
    messageBox(gmodname, tran_orcl.SQLErrText);
    return false;
}

void endProgram(Window& asking) {
    if (!finishOtherWork({&asking})) return;
    tran_orcl.disconnect();
    endApplication();
}
