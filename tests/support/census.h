#pragma once

/// A complete new database "census" in this test's data folder, for the user "clerk" with the password
/// "secret". The first call of a program creates one, the others copy it.
void makeCensus();
/// Makes the database "census" and logs in to it through `tran_orcl`.
void openCensus();
/// Opens the database "census" with a small district in it, in the year 2009-10: blocks 01 and 02, with a
/// village, cluster and panchayat each, and 03 without any. Schools 0100101 (classes 1 to 5), 0100102
/// (closed) and 0200101 (1 to 12) have all their rows of 2008-09 and 2009-10, and a teacher.
void openDistrict();

/// Add a school to the register, and its record of a year. Block and village are the beginnings of its code.
void addSchool(const char* code, const char* name, const char* firstYear);
void addSchoolYear(const char* code, const char* name, const char* year);
