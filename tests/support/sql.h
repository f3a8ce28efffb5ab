#pragma once

#include "platform/db/value.h"

/// Preparing the census database of a test, and looking at what has become of it.

void run(const QString& sql, const Values& values = {}); ///< ends the test when it is refused
/// All values that a query finds in the census database, or why it fails. It looks as another program would,
/// and sees only what is committed.
QString stored(const QString& sql);
/// All values that a query finds through the test's own login, which also sees what is pending. Null is
/// "null".
QString found(const QString& sql, const Values& values = {});

struct sqlite3;

/// Another program that writes to the test's database, and keeps everybody else from it.
class OtherWriter {
public:
    OtherWriter();
    ~OtherWriter();
    OtherWriter(const OtherWriter&) = delete;
    OtherWriter& operator=(const OtherWriter&) = delete;
    void store(const char* sql); ///< writes, and lets the others write again

private:
    sqlite3* m_database = nullptr;
};
