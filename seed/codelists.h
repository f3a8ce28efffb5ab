#pragma once

#include "schema/databasejob.h"

/// The codes that every database has. Regional texts are in the letters of the font "Kruti Dev 010".

struct FixedCode {
    FixedCode(int code, const QString& text) : code(code), text(text), parent(code) {}
    FixedCode(int code, const QString& text, const Value& parent, const QString& regional = {})
        : code(code), text(text), parent(parent), regional(regional) {}

    int code;
    QString text;
    Value parent; ///< the code under which this one is reported
    QString regional;
};

struct CodeList {
    QString table;
    std::pair<QString, Value> also = {}; ///< one more column, with its value in every row
    int predefined = 0;
    int restoredUpTo = -1; ///< codes above are only added, and keep the text that the office gives them
    QList<FixedCode> codes = {};
};

const QList<CodeList>& schoolCodes();
const QList<CodeList>& teacherCodes();
const QList<CodeList>& secondaryCodes();

/// A list of VEMU2K_ENTITYMASTER.
struct EntityList {
    int number;
    QString name;
    int restoredUpTo;
    QList<FixedCode> codes;
};
const QList<EntityList>& entityLists();

/// Adds the codes that are missing. Restored ones also get their text and parent back, and a regional text
/// where they have none. Nothing else that the office made of a list is touched.
bool writeCodes(const DatabaseJob& job, const CodeList& list);
/// Writes the lists and commits each. One that fails doesn't keep the next from being written.
bool storeCodes(const DatabaseJob& job, const QList<CodeList>& lists);
