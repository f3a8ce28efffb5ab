#pragma once

#include "dcf/school.h"
#include "platform/data/definition.h"
#include "schema/rowmaker.h"

/// A section of the data capture format, in the order in which the form is typed.
struct Section {
    int number;
    const char* title;
    /// Its data window, made for the school each time the section is shown: classes, codes and settings are
    /// known by then. Retrieved with the school's code and year.
    Definition (*form)(const School& school);
    const RowMaker* rows = nullptr;         ///< makes those that the school lacks
    bool (*asked)(const School&) = nullptr; ///< none: of every school
    const char* controls = "";              ///< shown beside the form, by name
};

const Section* findSection(int number);
/// The next one that the school has, forwards (1) or backwards (-1); null behind the last.
const Section* nextSection(int number, int step, const School& school);
