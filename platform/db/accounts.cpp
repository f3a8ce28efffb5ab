/*
 * Stores logins as libsodium password hashes and checks them. setAccount() and checkLogin() trim
 * and upper-case the name in the same way, and have to go on doing so, or stored names would no
 * longer be found.
 */
#include "platform/db/accounts.h"

#include "platform/db/database.h"

#include <sodium.h>

namespace {

// Affects new hashes only: a hash carries its own cost settings and salt, so both kinds can be
// checked side by side.
bool hashesQuickly = false;

QByteArray hashOf(const QString& password) {
    const QByteArray text = password.toUtf8();
    QByteArray hash(crypto_pwhash_STRBYTES, '\0');
    const bool done =
        sodium_init() >= 0 &&
        crypto_pwhash_str(hash.data(), text, size_t(text.size()),
                          hashesQuickly ? crypto_pwhash_OPSLIMIT_MIN : crypto_pwhash_OPSLIMIT_INTERACTIVE,
                          hashesQuickly ? crypto_pwhash_MEMLIMIT_MIN : crypto_pwhash_MEMLIMIT_INTERACTIVE) ==
            0;
    // The text ends at the first zero of the buffer. A failure gives an empty result, which
    // setAccount() reports instead of storing.
    return done ? QByteArray(hash.constData()) : QByteArray();
}

} // namespace

void hashPasswordsQuickly(bool quickly) { hashesQuickly = quickly; }

bool createAccountTables(Transaction& transaction) {
    return transaction.execute(
               "create table vemu_accounts (name text primary key, password text not null) without rowid") &&
           transaction.execute("create view DBA_USERS as select name as USERNAME, "
                               "'DISTRICT' as DEFAULT_TABLESPACE from vemu_accounts");
}

bool setAccount(Transaction& transaction, const QString& user, const QString& password) {
    if (user.trimmed().isEmpty()) return transaction.fail(SqlError::MissingValue, "A user name is needed.");
    if (password.isEmpty()) return transaction.fail(SqlError::MissingValue, "A password is needed.");
    const QByteArray hash = hashOf(password);
    if (hash.isEmpty()) return transaction.fail(SqlError::Other, "There is too little memory for a login.");
    // A name that exists already gets the new password, so this serves for creating and changing
    // alike.
    return transaction.execute("insert into vemu_accounts values (?, ?) "
                               "on conflict (name) do update set password = excluded.password",
                               {user.trimmed().toUpper(), QString::fromLatin1(hash)});
}

SqlFault checkLogin(Connection& connection, const QString& user, const QString& password) {
    const QString name = user.trimmed().toUpper();
    // Where there is no such account, another one's password is checked: the answer takes as long, and
    // doesn't tell which names exist.
    ResultTable account;
    // The comparison gives 0 for the wanted name and 1 for others, so the wanted account comes
    // first if there is one.
    if (SqlFault fault = connection.run("select name, password from vemu_accounts order by name <> ? limit 1",
                                        {name}, &account))
        return {SqlError::Login, "This is not a district's database: " + fault.text};

    const QByteArray given = password.toUtf8();
    if (account.rowCount() == 1 && sodium_init() >= 0) {
        const bool fits =
            crypto_pwhash_str_verify(account.at(0, 1).text().toLatin1(), given, size_t(given.size())) == 0;
        // The name is compared after the password check, because the row may be another account's:
        // a password that fits that one must not log this user in.
        if (fits && account.at(0, 0).text() == name) return {};
    }
    return {SqlError::Login, "Invalid user name or password."};
}
