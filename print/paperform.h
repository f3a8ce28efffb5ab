#pragma once

#include "forms/questions.h"
#include "print/pagestyle.h"

/// The questions of a record section on paper, one to a line: number, text with its codes, box. The codes
/// that are stored stand in the boxes.
Definition paperForm(const QString& table, const Questions& questions, const PageStyle& style);

/// The school's record in a table, with the columns asked. One that nobody has filled in prints empty.
Definition paperRecord(const QString& table, const QStringList& asked);
/// For Definition::blank: rows that hold what they were made with.
std::function<bool(const RowRef&)> holdsOnly(const QList<std::pair<QString, Value>>& values,
                                             const Definition& definition);

/// Tracks of a line across the paper; a box takes five or more.
constexpr int paperTracks = 40;

/// Adds a text over the definition's rows.
void addPaperTitle(Definition& definition, const QString& text);
