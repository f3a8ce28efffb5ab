#include "exchange/w_expinfo.h"

#include "app/exit.h"
#include "app/f_center_screen.h"
#include "current/globals.h"
#include "exchange/dumpcommand.h"
#include "exchange/programs.h"
#include "platform/system/clock.h"
#include "platform/system/folders.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/process.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"
#include "schema/catalogue.h"

#include <QBoxLayout>

static const WindowEntry<w_expinfo> w_expinfo_entry("w_expinfo");

w_expinfo::w_expinfo() : ExchangeDialog("Export Database", "Export...", "Control Options...") {
    sle_exe = addFile("st_3", "&Executable File", "sle_exe", "Exp.Exe", "cb_3");
    sle_out = addFile("st_1", "&Output File", "sle_out", "ExpDat.Dmp", "cb_1");
    sle_log = addFile("st_4", "&Log File", "sle_log", "ExpLog.Log", "cb_2");
    browse("cb_3", sle_exe, "Executable Files (*)");
    browse("cb_1", sle_out, "Export Files (*.DMP)");
    browse("cb_2", sle_log, "Log Files (*.LOG)");
    layOptions();

    mle_cmdline = add<TextBox>("mle_cmdline");
    mle_cmdline->setReadOnly(true);
    mle_cmdline->setFixedHeight(6 * fontMetrics().lineSpacing());
    m_foot->addWidget(mle_cmdline);
    setTabs({"sle_out", "cb_1", "cbx_cmp", "cbx_grants", "cbx_indx", "cbx_full", "cb_2", "mle_cmdline",
             "cbx_ownr", "cbx_tbls", "cb_3", "sle_exe", "sle_log", "cb_ok", "cb_cancel"});

    on(cb_ok, "clicked", [this] {
        if (isBackup()) ue_backup();
        if (parameter().integer() == 2) ue_restore();
    });
}

void w_expinfo::layOptions() {
    cbx_cmp = addPart("cbx_cmp", "Compress");
    cbx_full = addPart("cbx_full", "Full");
    cbx_grants = addPart("cbx_grants", "Grants");
    cbx_ownr = addPart("cbx_ownr", "Ignore");
    cbx_indx = addPart("cbx_indx", "Indexes");
    cbx_tbls = addPart("cbx_tbls", "Tables");
    cbx_cons = addPart("cbx_cons", "Constraints");
    cbx_rows = addPart("cbx_rows", "Rows");
    cbx_user = addPart("cbx_user", "User");
    for (CheckBox* box : {cbx_cmp, cbx_grants, cbx_indx, cbx_cons, cbx_rows, cbx_user}) box->setChecked(true);
    for (CheckBox* box : {cbx_user, cbx_tbls, cbx_full}) on(box, "clicked", [=, this] { keepOneScope(box); });
}

void w_expinfo::browse(const char* button, LineEdit* edit, const QString& pattern) {
    on(control(button), "clicked", [=] {
        const QString file = askOpenFile("Select File", {pattern}, false);
        if (!file.isEmpty()) edit->setText(file);
    });
}

/// Exactly one of the three boxes User, Tables and Full is ticked: unticking one ticks its neighbour.
void w_expinfo::keepOneScope(CheckBox* clicked) {
    CheckBox* const chosen = clicked->isChecked() ? clicked : clicked == cbx_tbls ? cbx_full : cbx_tbls;
    for (CheckBox* box : {cbx_user, cbx_tbls, cbx_full}) box->setChecked(box == chosen);
}

void w_expinfo::open() {
    f_center_screen(*this);
    sle_out->setFocus();
    if (isBackup()) {
        setWindowTitle("Export Database to .Dmp format");
        gb_ts->setTitle("Export Database");
        const QString name =
            documentsFolder() + u'/' + fileName(usr_name) + u'_' + dateText(now(), "ddMMMyyyy");
        sle_out->setText(name + ".Dmp");
        sle_log->setText(name + ".Log");
        post("Ue_PostOpen");
    } else if (parameter().integer() == 2) {
        setWindowTitle("Import Database from .Dmp format");
        st_1a->setText("Import Database");
        gb_ts->setTitle("Import Database");
        control<Label>("st_1")->setText("Input file");
        sle_exe->setText("Imp.Exe");
        ue_generate_restorescript();
    }
}

void w_expinfo::ue_postopen() {
    busy();
    int years = 0;
    if (!tran_orcl.selectInto("select count(distinct AC_YEAR) from VEMU2K_MASTER", {}, years))
        return messageBox("V E M U 2 0 0 1", tran_orcl.SQLErrText);
    if (years > 0) return ue_generate_backupscript();
    messageBox("V E M U 2 0 0 1", "There are no records in master table.");
    cb_ok->setEnabled(false);
}

void w_expinfo::ue_generate_backupscript() { mle_cmdline->setPlainText(commandLine()); }

QStringList w_expinfo::arguments() const {
    const auto choice = [](const char* name, const CheckBox* box) {
        return name + QString(box->isChecked() ? "=Y" : "=N");
    };
    QStringList line{"UserId=" + usr_name + u'/' + passwordMask +
                         (trimmed(cnt_string).isEmpty() ? "" : cnt_string),
                     "File=" + trimmed(sle_out->text())};
    if (isBackup())
        line << choice("Compress", cbx_cmp) << choice("Grants", cbx_grants) << choice("Indexes", cbx_indx)
             << choice("Rows", cbx_rows) << choice("Constraints", cbx_cons);
    else
        line << choice("Ignore", cbx_ownr) << choice("Grants", cbx_grants) << choice("Rows", cbx_rows);
    line << "Log=" + trimmed(sle_log->text());
    if (cbx_full->isChecked() || cbx_tbls->isChecked()) line << choice("Full", cbx_full);
    if (cbx_tbls->isChecked()) {
        QStringList names;
        for (const Table& table : tables()) names << table.name;
        line << "Tables=( " + names.join(", ") + " )";
    }
    if (isBackup() && cbx_user->isChecked()) line << "Owner=" + usr_name;
    return line;
}

/// The command line as the dialog shows it. Switches like Rows=Y have a blank on both sides.
QString w_expinfo::commandLine() const {
    QString line = trimmed(sle_exe->text());
    for (const QString& argument : arguments()) {
        const bool isSwitch = argument.endsWith("=Y") || argument.endsWith("=N");
        line += (argument.startsWith("Tables=") ? "" : " ") + argument + (isSwitch ? " " : "");
    }
    return isBackup() && !cbx_user->isChecked() ? line + ' ' : line;
}

std::optional<QStringList> w_expinfo::run(const QString& errorTitle) {
    busy();
    ProgramResult result = runProgram(programFile(sle_exe->text()), arguments(), usr_pass.toUtf8() + '\n');
    QString& said = result.output;
    QStringList lines = said.trimmed().split('\n');
    if (result.exitCode == 0 && lines.takeLast() == dumpComplete) return lines;
    if (result.exitCode == 0) said += "\rThis program neither exports nor imports.";
    if (!usr_pass.isEmpty()) said.replace(usr_pass, passwordMask); // any program may print its input
    messageBox(errorTitle, commandLine() + "\r\r" + said.trimmed());
    return {};
}

void w_expinfo::ue_backup() {
    if (ask("Export database", "Are you sure to export database ?") != Answer::Yes) return;
    if (!run("Error in exporting database")) return;
    backup_dmp_done |= cbx_rows->isChecked();
    messageBox("Export database", "Database successfully exported.");
}

void w_expinfo::ue_restore() {
    if (ask("Import database", "Are you sure to import database ?") != Answer::Yes) return;
    if (!finishOtherWork({this, findWindow("w_main")})) return;
    const auto notes = run("Error in importing database");
    if (!notes) return;
    const QString text = "Database successfully imported.";
    messageBox("Import database", notes->isEmpty() ? text : text + "\r\r" + firstOf(*notes, 15, "\r"));
}
