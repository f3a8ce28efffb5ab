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
    int restoredUpTo = -1; ///< codes above keep even their text when the list is restored
    QList<FixedCode> codes = {};
};

const QList<CodeList>& schoolCodes();
const QList<CodeList>& schoolChoices(); ///< residential types and media of instruction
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

/// Adds the codes that are missing. Restoring also gives fixed codes their text and parent back, and a
/// regional text where they have none. Nothing else that the office made of a list is touched.
enum class Writing { AddMissing, Restore };
bool writeCodes(const DatabaseJob& job, const CodeList& list, Writing writing);
bool writeCodes(const DatabaseJob& job, const QList<CodeList>& lists, Writing writing);
