#pragma once

#include "forms/questions.h"
#include "print/pagestyle.h"

/// What stands beside a question: "1 Pucca,  2 Hedges / Thorns (12)". The office's own codes, those above 9,
/// follow the printed ones.
struct CodeTexts {
    QString plain;
    QString regional = {}; ///< in the regional font
};
CodeTexts codeTexts(const QString& answers, const PageStyle& style);

/// The label that the office gave a variable: GEN1, EQP99, ENROL2.
struct VariableLabel {
    QString text = {};
    bool regional = false;   ///< in the regional font
    bool translated = false; ///< the office has given it a regional label, even if its font isn't installed
    bool known = false;      ///< the year has the variable, perhaps with a blank label
};
VariableLabel variableLabel(const QString& variable, const PageStyle& style);
/// What stands over or beside the box of a question; that of a variable has the office's label.
Cell captionCell(const Question& question, const QString& table, const PageStyle& style);
