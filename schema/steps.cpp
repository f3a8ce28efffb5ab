/*
 * Splits a list at blanks and writes ranges of whole numbers out; a falling range such as "3-1"
 * adds nothing.
 */
#include "schema/steps.h"

QStringList steps(const QString& values) {
    QStringList steps;
    for (const QString& value : values.split(' ')) {
        const QStringList ends = value.split('-');
        if (ends.size() == 1) steps << value;
        for (int n = ends[0].toInt(); ends.size() == 2 && n <= ends[1].toInt(); ++n)
            steps << QString::number(n);
    }
    return steps;
}
