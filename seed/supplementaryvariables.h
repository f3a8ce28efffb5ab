#pragma once

#include "platform/db/value.h"

/// A question that the state adds to the entry form, and what may be answered.
struct SupplementaryVariable {
    struct Answer {
        int type; ///< 1 number, 2 text
        int length;
        QString hint = {};
        QString accepted = {}; ///< "1,2" or ">=0"
    };

    int number;
    QString question;
    Answer answer;
};
const QList<SupplementaryVariable>& supplementaryVariables();
