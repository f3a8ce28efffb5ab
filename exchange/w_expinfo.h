#pragma once

#include "exchange/exchangedialog.h"

#include <optional>

/// Backs the database up into a dump (opened with 1) or restores it from one (2). Another program does it;
/// the dialog builds its command line, waits for it and says how it ended.
class w_expinfo : public ExchangeDialog {
    Q_OBJECT
public:
    w_expinfo();

private slots:
    void open();
    void ue_postopen();
    void ue_generate_backupscript();
    void ue_generate_restorescript() { ue_generate_backupscript(); }
    void ue_backup();
    void ue_restore();

private:
    void layOptions();
    void browse(const char* button, LineEdit* edit, const QString& pattern);
    void keepOneScope(CheckBox* clicked);
    bool isBackup() const { return parameter().integer() == 1; }
    QStringList arguments() const;
    QString commandLine() const; ///< as the dialog shows it
    /// Runs the program to its end. Returns what it has to tell beside its success; nothing when it failed,
    /// and the user knows why.
    std::optional<QStringList> run(const QString& errorTitle);

    LineEdit *sle_exe, *sle_out, *sle_log;
    CheckBox *cbx_cmp, *cbx_grants, *cbx_indx, *cbx_cons, *cbx_user, *cbx_full, *cbx_ownr, *cbx_tbls,
        *cbx_rows;
    TextBox* mle_cmdline;
};
