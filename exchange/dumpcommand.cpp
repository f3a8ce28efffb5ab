/*
 * Turns the arguments of the dump programs into the fields of a DumpCommand. Reading stops at the
 * first argument that isn't known; whether user, database and file were given is checked after the
 * last.
 */
#include "exchange/dumpcommand.h"

#include "platform/system/folders.h"

const QString passwordMask = "********";
const QString dumpComplete = "Complete.";

QString inDocuments(const QString& file) {
    // An empty name stays empty, so that "File=" is still refused at the end of read.
    return file.isEmpty() || file.contains(u'/') ? file : documentsFolder() + u'/' + file;
}

/// The names in the list of an argument like "Tables=( VEMU2K_BLOCK, VEMU2K_VILLAGE )".
static QStringList namesIn(QString list) {
    list.remove(u'(').remove(u')').remove(u' ');
    return list.toUpper().split(u',', Qt::SkipEmptyParts);
}

QString DumpCommand::read(const QStringList& arguments, const QStringList& knownNames) {
    for (const QString& argument : arguments) {
        // Only the first "=" divides, so a value may contain others: "File=a=b.Dmp" names a=b.Dmp.
        const QString name = argument.section(u'=', 0, 0), value = argument.section(u'=', 1).trimmed();
        const auto is = [&](const char* other) { return name.compare(other, Qt::CaseInsensitive) == 0; };
        if (!argument.contains(u'=') || !knownNames.contains(name, Qt::CaseInsensitive))
            return "This program doesn't know " + argument + ". It knows " + knownNames.join("=, ") + "=.";
        // Y in either case means yes; any other value means no.
        const bool yes = value.compare("Y", Qt::CaseInsensitive) == 0;
        if (is("UserId")) {
            // The last slash divides: "clerk/town***" gives user clerk and database town. Without
            // a slash the user stays empty, which is refused below.
            user = value.section(u'/', 0, -2);
            database = value.section(u'/', -1).remove(u'*');
        } else if (is("File")) {
            file = inDocuments(value);
        } else if (is("Log")) {
            log = inDocuments(value);
        } else if (is("Rows")) {
            rows = yes;
        } else if (is("Ignore")) {
            keepsRows = yes;
        } else if (is("Tables")) {
            tables = namesIn(value);
        }
    }
    if (user.isEmpty() || database.isEmpty()) return "Please give UserId=USER/DATABASE.";
    if (file.isEmpty()) return "Please give File=DUMP.";
    return {};
}
