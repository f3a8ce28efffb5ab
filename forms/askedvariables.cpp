/*
 * Builds the SQL condition that narrows supplementary variables to those a state asks; for "33" it
 * admits 50 to 112 and everything above 128.
 */
#include "forms/askedvariables.h"

#include "schema/steps.h"

#include <QHash>

QString askedVariables(const QString& state, const QString& numbers) {
    static const QHash<QString, QString> asked{
        {"01", "11 16 28 32 34 40 45-49"},
        {"08", "3-5 16 32 34 41 42 113-128"},
        {"23", "1-17 35-37 39-42"},
        {"33", "50-112"},
    };
    if (!asked.contains(state)) return {};
    return QString(" and (%1 in (%2) or %1 > %3)")
        .arg(numbers, steps(asked[state]).join(", "))
        .arg(lastBroughtVariable);
}
