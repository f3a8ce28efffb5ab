#pragma once

#include "forms/school.h"
#include "platform/data/definition.h"

#include <span>

class ColumnClosing;

/// A section of the data capture format, in the order in which the form is typed. Sections 97 to 99, the
/// state's pages by caste and medium, are opened from section 14 only.
struct Section {
    int number;
    const char* title;
    /// Its data window, made for the school each time the section is shown: classes, codes and settings are
    /// known by then. Retrieved with the school's code and year.
    Definition (*form)(const School& school) = nullptr;
    /// Makes and mends the rows that it shows, all or none; they are committed at once. False: `tran_orcl`
    /// tells why. Never called for a closed school.
    bool (*rows)(const School& school) = nullptr;
    bool (*asked)(const School& school) = nullptr; ///< none: of every school
    const char* controls = "";                     ///< shown over the form, by name
    /// Of classes that the school doesn't teach, after each retrieve; and those for the format of 2009 alone.
    std::vector<const ColumnClosing*> closings = {}, closings2009 = {};
    /// What its form is retrieved with beside school and year, until the user chooses something else.
    Values (*more)(const School& school) = nullptr;
};

/// The sections that a year asks for, in their order.
struct Format {
    std::span<const Section> sections;
    int last; ///< those with higher numbers have buttons of their own

    const Section* find(int number) const;
    /// The next one that the school has, forwards (1) or backwards (-1); null behind the last.
    const Section* next(int number, int step, const School& school) const;
};
extern const Format presentFormat;
extern const Section subjectGroupsSection; ///< the second page of section 14 in Tamil Nadu

// Incentives are asked by stage.
bool hasPrimary(const School& school);
bool hasUpperPrimary(const School& school);
inline const Section* findSection(int number) { return presentFormat.find(number); }
