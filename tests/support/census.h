#pragma once

/// A complete new database "census" in this test's data folder, for the user "clerk" with the password
/// "secret". The first call of a program creates one, the others copy it.
void makeCensus();
/// The same, logged in through `tran_orcl`.
void openCensus();

/// A school of the register, and its record of a year. Block and village are the beginnings of its code.
void addSchool(const char* code, const char* name, const char* firstYear);
void addSchoolYear(const char* code, const char* name, const char* year);
