#include "app/exit.h"
#include "current/globals.h"
#include "platform/system/settings.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/menu.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"
#include "reports/reportviews.h"
#include "schema/f_create_vemu2009.h"
#include "schema/nationallists.h"
#include "seed/f_populate_entitymaster.h"
#include "seed/masteritems.h"
#include "seed/summaryviews.h"
#include "seed/wf_create_grouptable.h"
#include "shell/w_main.h"

namespace {

/// Gives the year's schools the names that the school register has for them now.
void copyRegisterNames(w_main& frame) {
    Cursor renamed(tran_orcl,
                   "select s.schname, s.schcode from vemu2k_school s "
                   "join vemu2k_master m on m.schcode = s.schcode and m.ac_year = ? "
                   "where m.schname is not s.schname",
                   {gyear});
    renamed.open();
    for (QString name, code; renamed.fetch(name, code);) {
        frame.setStatus("Updating " + trimmed(name) + "...");
        tran_orcl.execute("update vemu2k_master set schname = ? where schcode = ? and ac_year = ?",
                          {name, code, gyear});
    }
    tran_orcl.commit();
}

/// An older database has no generic lists. Where there are some, they stay as the office has made them.
bool makeEntityLists(const DatabaseJob& job) {
    int exist = 0;
    return (tran_orcl.selectInto("select exists (select 1 from VEMU2K_ENTITYMASTER)", {}, exist) ||
            job.failed("Reading VEMU2K_ENTITYMASTER")) &&
           (exist || f_populate_entitymaster(job));
}

/// Adds the tables, columns and lists that this release needs and an older database lacks. Without them lists
/// and forms would stay empty, and older codes would be taken for numbers: nobody can work before it is done.
/// False: the user has given up.
bool completeDatabase() {
    QString fault;
    const DatabaseJob job{.line = [&](const QString& line) { fault = line; }};
    while (!completeTables(job) || !makeEntityLists(job)) {
        if (ask(gmodname,
                "The database could not be brought up to date. Nobody can work in it as it is.\r\r" + fault +
                    "\r\rTry again? With No the program ends.") != Answer::Yes)
            return false;
        busy();
    }
    return true;
}

/// Brings fixed rows and views up to date. A step that fails is in the log, and the next start tries again.
/// False: another program has the database locked, and everything else would wait for it in vain, too.
bool refreshDatabase() {
    for (const auto step :
         {f_insert_statelist, f_insert_distlist, f_insert_distlist1, ue_insert_masteritems,
          ue_insert_masteritems_tch, wf_create_grouptable, createSummaryViews, createReportViews})
        if (!step({}) && tran_orcl.error == SqlError::Locked) return false;
    return true;
}

QString nameSetting() { return settings().text(settingsGroup, "UpdateSchName"); }

} // namespace

void w_main::ue_postopen() {
    if (settings().text(settingsGroup, "Help") == "1") menu()->setEnabled("m_help.m_index", true);
    setStatus("Altering database...");
    busy();
    if (!completeDatabase()) return endProgram(*this);
    createReportViews(); // w_acyear shows reports that read these views
    setStatus("Ready");
    openWindow("w_acyear");

    setStatus("Altering database...");
    busy();
    const bool isFree = refreshDatabase();
    setStatus("Ready");
    if (!isFree)
        messageBox(gmodname,
                   "Another program is writing to the database, so it could not be brought up to date. "
                   "You can work all the same; the next start tries again.");

    if (nameSetting().isEmpty()) openWindow("w_settings");
    if (nameSetting() == "0" && isFree) copyRegisterNames(*this);
    setStatus("Ready");
}
