#pragma once

#include <QStringList>

/// What the programs `exp` and `imp` are told to do: each writes or reads one dump of one database.
struct DumpCommand {
    QString user, database;
    QString file, log;      ///< a name without a folder lies among the user's documents
    bool rows = true;       ///< false: the tables without their contents
    bool keepsRows = false; ///< a row that is there already stays as it is
    QStringList tables;     ///< only these; none: everything

    /// Takes it from arguments like "File=clerk_05Mar2009.Dmp". Returns what is wrong with them; names that
    /// the program doesn't know are, or one would take the other's orders.
    QString read(const QStringList& arguments, const QStringList& knownNames);
};

/// Stands for the password where a command line is shown or passed on.
extern const QString passwordMask;
/// The last words of a program that has done its work: any other program can end without an error.
extern const QString dumpComplete;
QString inDocuments(const QString& file);
