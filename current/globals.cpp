/*
 * Defines the shared variables with their starting values; the year and the login texts are empty
 * until they are set.
 */
#include "current/globals.h"

Transaction tran_orcl;

QString cnt_string;
QString usr_name;
QString usr_pass;

QString gyear;
bool newdcf = true;
bool autocodeon = true;
bool backup_db_done = false;
bool backup_dmp_done = false;

int tschstatus = 0;
int dcf_itemno = 1;

const QString gmodname = "V E M U 2 0 0 9  ";
const QString settingsGroup = "HKEY_CURRENT_USER\\Software\\Vemu2001\\VemuAsst";
