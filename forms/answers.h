#pragma once

#include "forms/school.h"
#include "platform/data/definition.h"
#include "schema/catalogue.h"

/// What can be answered to a question, by the name of the list: "yes", a code table without its prefix
/// ("WATER"), a list of VEMU2K_ENTITYMASTER by its number, or places ("cluster"). Codes that only reports use
/// aren't answers. Each text begins with its code: "2 No".
std::vector<Code> answersOf(const QString& list, const School& school);

/// The texts of a code table alone, for what names a row: a list of VEMU2K_ENTITYMASTER by its number, or a
/// table without its prefix, with its class level where it has several ("SUBJECTMASTER 9").
std::vector<Code> namesOf(const QString& list);

/// In SQL: the entries that the office has added to a list of VEMU2K_ENTITYMASTER and hasn't hidden, as
/// `columns` of it.
QString addedEntries(int list, const QString& columns = "ENTITY_ID");
/// A condition for the lines of a table that follow a list of VEMU2K_ENTITYMASTER: the codes up to `fixed`
/// and what the office has added. An entry that it has hidden or deleted keeps its line while there are
/// figures.
QString linesOfList(const QString& table, const QString& code, int fixed, int list);

/// The places that a list offers: clusters for "cluster". What is stored is a place's code.
struct AnswerPlaces {
    Holds kind;
    const char* offered = "true"; ///< a condition for those that a school can choose; ?1 is its code
};
/// Finds the places of a list; null when the list has none.
const AnswerPlaces* findPlaces(const QString& list);
