#pragma once

#include "forms/school.h"
#include "platform/data/definition.h"

#include <span>

class ColumnClosing;
class RowMaker;

/// A section of the data capture format.
struct Section {
    int number;
    const char* title;
    /// The section's data window, made for the school each time the section is shown: classes, codes and
    /// settings are known by then. It is retrieved with the school's code and year.
    Definition (*form)(const School& school) = nullptr;
    /// Makes the blank rows that the form shows. A new school begins with them, and a printed page has all
    /// their lines, stored or not. A section without a maker shows what comes with the school's record, or
    /// what the user adds.
    const RowMaker* maker = nullptr;
    /// Takes the place of `maker` in the entry form when the section needs more than blank rows. The function
    /// makes all rows or none; false: `tran_orcl` tells why.
    bool (*makeRows)(const School& school) = nullptr;
    /// Whether the school has the section; null: every school does
    bool (*asked)(const School& school) = nullptr;
    const char* controls = ""; ///< names of the controls that are shown over the form
    /// After each retrieve these rules close the columns of classes that the school doesn't teach;
    /// `closings2009` do so only in the format of 2009.
    std::vector<const ColumnClosing*> closings = {}, closings2009 = {};
    /// Further arguments of the form, behind school and year, until the user chooses others.
    Values (*more)(const School& school) = nullptr;

    /// Makes the rows that the school lacks. The caller commits them, and leaves closed schools alone.
    /// False: none is made, and `tran_orcl` tells why.
    bool completeRows(const School& school) const;
};

// Numbers of sections in the present format that something else depends on. In the format of 2000-01 the same
// numbers mean other sections.
constexpr int particularsSection = 1, classesSection = 2, buildingSection = 3, teachersSection = 5,
              agesSection = 8, mediaSection = 9, disabilitySection = 14, variablesSection = 15,
              laboratoriesSection = 18;
constexpr int lastLeftByEnter = 15;                    ///< behind it only the menu leads on
constexpr int firstStatePage = 97, lastStatePage = 99; ///< by caste and medium

/// The sections that a year asks for.
struct Format {
    std::span<const Section> sections; ///< in the order in which Next and Previous go through them
    /// The state's pages by caste and medium, which only buttons of section 14 open.
    std::span<const Section> statePages = {};

    int last() const { return sections.back().number; }
    const Section& first() const { return sections.front(); }
    const Section* find(int number) const; ///< among `sections` and `statePages`
    /// The next section that the school has, forwards (1) or backwards (-1); null when there is none.
    const Section* next(int number, int step, const School& school) const;
};
extern const Format presentFormat;
extern const Section subjectGroupsSection; ///< the second page of section 14 in Tamil Nadu

// Incentives are asked by stage.
bool hasPrimary(const School& school);
bool hasUpperPrimary(const School& school);
inline const Section* findSection(int number) { return presentFormat.find(number); }
