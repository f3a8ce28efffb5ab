#pragma once

#include <QString>

/// Creates the database of a district and logs in: 2,500 schools in blocks of equal size, each with its
/// record, enrolment and five teachers of some years, the last of them the year in use.
void makeDistrict(int blocks, int years);
QString blockCode(int block); ///< from 1

void run(const QString& sql); ///< ends the program when it is refused
