#pragma once

#include "app/globals.h"

#include <array>

/// A school in one year, as its record in VEMU2K_MASTER has it. Whatever the entry form or a printed page
/// must know about a school stands here; nothing is taken from the screen.
struct School {
    QString code, name, year;
    bool closed = false; ///< as at opening: its form is only shown
    QString state;       ///< the district's state code, "01" when there is none

    int category = 0, management = 0, area = 0, type = 0;
    QString cluster;
    int lowClass = 0, highClass = 0;
    bool prePrimary = false;
    int regularPosts = 0, paraPosts = 0; ///< sanctioned, of all stages that the settings ask for
    std::array<int, 4> media{};          ///< codes by slot; 98: none

    int posts() const { return regularPosts + paraPosts; }
    bool hasOneMedium() const { return media[0] != 98 && media[1] == 98 && media[2] == 98 && media[3] == 98; }
};

/// Reads state and particulars afresh. False when there is no such record or the database refused:
/// `tran_orcl` tells which.
bool readSchool(School& school);
