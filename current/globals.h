#pragma once

#include "platform/db/transaction.h"

/// What outlives the windows and is shared by all of them.

extern Transaction tran_orcl; ///< the login to the district's database

// Database, user and password as typed at the login.
extern QString cnt_string; ///< name of the database
extern QString usr_name;
extern QString usr_pass;

extern QString gyear;       ///< the academic year in use: "2009-10"
extern bool newdcf;         ///< the DCF format of 2009 is in use
extern bool autocodeon;     ///< new locations get their codes by themselves
extern bool backup_db_done; ///< a backup was made since the program started
extern bool backup_dmp_done;

// The school that a list has chosen, or whose DCF is open.
extern int tschstatus; ///< 0 operational, 1 closed
extern int dcf_itemno; ///< number of the DCF section before the one that ue_setoptno opens

/// Title of the general message boxes.
extern const QString gmodname;

/// The group of the settings store that holds the program's own settings.
extern const QString settingsGroup;
