#pragma once

#include "forms/formsettings.h"
#include "forms/school.h"
#include "platform/data/definition.h"

/// A line of the paper form. Screen and print show the same lists.
struct Question {
    /// The number on paper; also that of the caption in VEMU2K_REGIONALDESC.
    QString number = {};
    /// One column, or several side by side. Empty: a heading; with `answers`, on paper alone, a list of them.
    QString columns = {};
    /// Without a caption a question has the column's title in the table catalogue. The caption of a heading
    /// can also name the fields below it: "School funds|Received|Spent".
    QString caption = {};
    QString answers = {}; ///< see answers.h; empty: whatever fits
    int chars = 0;        ///< how many characters of a long answer are shown
    QString label = {};   ///< name of the label's cell, where a script needs it
};
using Questions = QList<Question>;

Questions particularsQuestions(); ///< section 1
/// Section 2, with the posts up to a stage.
Questions classesQuestions(const School& school, int stage = lastStage());
Questions buildingQuestions(const School& school);         ///< section 3, below the table of rooms
Questions mealsQuestions(bool full = isAsked("MDMEntry")); ///< section 4
Questions teacherQuestions(const School& school);          ///< section 5, of each teacher; captions are short

/// The question as the status line and an error list name it.
QString questionText(const Question& question, const QString& table, const QString& column);
