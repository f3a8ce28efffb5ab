#pragma once

#include <QList>
#include <QString>

/// The variables that the office defines for itself, year by year, as they are before anybody has named them:
/// one line for those that are alike.
struct UnnamedVariables {
    QString word, numbers; ///< GEN and "1-5": GEN1 to GEN5
    int type;              ///< 1 number, 2 text, 3 date
    int length;
    QString label;
    QString table; ///< holds the values

    QString group() const { return word.left(3); } ///< begins the names of the whole group
};
const QList<UnnamedVariables>& unnamedVariables();
