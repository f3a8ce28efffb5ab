#pragma once

#include <QString>

class QSaveFile;

/// Where the program's files lie. Folders are made when they are asked for.

QString dataFolder();      ///< databases: $XDG_DATA_HOME/vemu
QString configFolder();    ///< settings: $XDG_CONFIG_HOME/vemu, for this user's eyes only
QString documentsFolder(); ///< what the user saves
QString exportFolder();    ///< spreadsheets of the population grids
/// A text as the name of a file, with "_" for signs that a disk, a USB stick or a file dialog reads
/// otherwise: "P/S No. 5" becomes "P_S No. 5".
QString fileName(QString text);
/// A picture, text or help file of the program by its bare name in any letter case; "" when there is none.
QString resourceFile(const QString& bareName);

/// Puts data, settings, documents and exports below one folder (tests, other installations), as VEMU_FOLDER
/// in the environment does.
void useFolder(const QString& folder);

/// Waits until a file, or the names in a folder, would outlive a power cut.
bool syncToDisk(const QString& fileOrFolder);
/// Renames a file that can't be read, in place of one that was renamed before: a new one can take its name.
bool keepAside(const QString& file);
/// Gives a complete file its name, in place of a former file. Both lie on one disk.
bool putInPlace(const QString& complete, const QString& file);
/// Puts what was written in place of the former file. QSaveFile::commit() alone doesn't notice a full disk,
/// and would leave an empty file.
bool replaceFile(QSaveFile& written);
/// Replaces a file by a content in memory. Returns what went wrong.
QString replaceFile(const QString& file, const QByteArray& content);
