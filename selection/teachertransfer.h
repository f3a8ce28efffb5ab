#pragma once

#include <QString>

/// A teacher's record of the year in use on its way to another school.
struct TeacherTransfer {
    QString from, to; ///< codes of the schools
    QString toName;   ///< of the school that gets the teacher
    QString name;     ///< by which the user knows the teacher
    int number = 0;   ///< the teacher's serial number
    int newNumber = 0;
};

/// Finds the number that the teacher gets: the old one, or the next behind all others where it is taken.
bool findNumber(TeacherTransfer& transfer);

/// Moves the record and with it one post in position, and stores both. False: nothing has changed, and
/// `tran_orcl` tells why. Where somebody else has got the teacher's number, or another school the code, the
/// name is theirs from then on.
bool transferTeacher(TeacherTransfer& transfer);
