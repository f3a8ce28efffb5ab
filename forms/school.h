#pragma once

#include "current/globals.h"

#include <array>

/// The code in the slot of a medium that a school doesn't have.
constexpr int noMedium = 98;

/// A school in one year, as its record in VEMU2K_MASTER has it. Whatever the entry form or a printed page
/// must know about a school stands here; nothing is taken from the screen.
struct School {
    QString code = {}, name = {}, year = {};
    bool closed = false;       ///< the school is closed: its form is shown, but takes no entries
    bool allVariables = false; ///< the form also has the variables that the office no longer uses
    QString registered = {};   ///< its name in the register when it was first read
    QString state = {},
            stateName = {}; ///< the district's state: its code, "01" when there is none, and name in capitals

    int category = 0, management = 0, area = 0, type = 0;
    QString cluster = {};
    int lowClass = 0, highClass = 0;     ///< the highest is -1 as long as nobody has answered
    bool prePrimary = false;             ///< has a pre-primary section, or it isn't known
    int regularPosts = 0, paraPosts = 0; ///< elementary posts in position
    int posts = 0;                       ///< of all stages that the settings ask for; -1: one isn't known
    int teachers = 0;                    ///< with a row in VEMU2K_TEACHER
    std::array<int, 4> media{};          ///< codes by slot, `noMedium` where it has fewer

    /// The slot, from 1, of the school's only medium; 0: the school has several or none.
    int onlyMedium() const;
};

/// Reads everything but code, year and registered name afresh. False when there is no such record or the
/// database refused: `tran_orcl` tells which.
bool readSchool(School& school);

/// In SQL, of a row of VEMU2K_MASTER: the posts in position of all stages that the settings ask for. Null
/// when one isn't known.
QString postsInPosition();
