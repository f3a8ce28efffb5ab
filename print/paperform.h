#pragma once

#include "forms/questions.h"
#include "print/pagestyle.h"

/// The questions of a record section on paper, one to a line: number, text with its codes, box. The codes
/// that are stored stand in the boxes.
Definition paperForm(const QString& table, const Questions& questions, const PageStyle& style);

/// The school's record in a table, with the columns asked.
Definition paperRecord(const QString& table, const QStringList& asked);

/// Makes a column's box print empty while it holds a value with which its row was made: the head teacher
/// would have to write over it. `isAnswered`: from when on it prints as stored, in SQL.
void leaveOpen(Column& column, const QList<Value>& made, const QString& isAnswered);
/// Whether the school's instructional days are entered.
constexpr const char* hasSchoolDays = "WORKDAYS > 0";

/// Tracks of a line across the paper; a box takes five or more.
constexpr int paperTracks = 40;

/// Adds a text over the definition's rows.
void addPaperTitle(Definition& definition, const QString& text);
