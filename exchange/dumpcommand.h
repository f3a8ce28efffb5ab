#pragma once

#include <QStringList>

/// What the programs `exp` and `imp` are told to do: each writes or reads one dump of one database.
struct DumpCommand {
    QString user, database;
    QString file, log;      ///< a name without a folder lies among the user's documents
    bool rows = true;       ///< false: the tables without their contents
    bool keepsRows = false; ///< a row that is there already stays as it is
    QStringList tables;     ///< only these; none: everything

    /// Takes the command from arguments like "File=clerk_05Mar2009.Dmp". Returns what is wrong with them. A
    /// name that the program doesn't know is wrong: else `imp` would take orders meant for `exp`.
    QString read(const QStringList& arguments, const QStringList& knownNames);
};

/// Stands for the password where a command line is shown or passed on.
extern const QString passwordMask;
/// `exp` and `imp` say these words last, when their work is done. An exit code of 0 tells less: the clerk may
/// have named any other program.
extern const QString dumpComplete;
QString inDocuments(const QString& file);
