#pragma once

#include <QString>

/// Carrying the schools' records into a new academic year: what describes a school is copied from the year
/// before, its figures begin with 0. Each function asks first, shows its progress in the dialog `w_message`
/// when that is open, and stores all or nothing.

enum class Generated {
    Stored,
    NoSchools, ///< the year before has no schools
    Already,   ///< each school has its record of the new year
    Declined,
    Undone ///< the clerk has been told why
};

struct Generation {
    Generated result;
    int carried = 0; ///< schools that were carried by this run
    int known = 0;   ///< schools that had their record of the new year, and keep it as it is
};

/// Carries the working schools of a block. This is what the dialog runs.
Generation f_generate_data_blk_2k6(const QString& tblkcd, const QString& tblknm, const QString& new_year);
/// The format before 2009: all schools of a block, with fewer particulars, into the year in use.
Generation f_generate_data_blk(const QString& tblkcd);

// The whole district, in the older format, from the year in use into the next.
Generation f_generate_data_2k6(); ///< working schools; ends at the first error
Generation f_generate_data();     ///< all schools; asks after each error whether to go on without the row
