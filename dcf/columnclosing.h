#pragma once

#include "forms/school.h"
#include "platform/data/datastore.h"

/// Which columns of a section close, as one rule: all whose name fits the pattern and whose number in it (a
/// class, a variable, a medium's slot) has no place in the school.
struct ClosingRule {
    enum By : char {
        LowestClass,  ///< classes below the school's lowest one
        HighestClass, ///< classes above the school's highest one
        PrePrimary,   ///< all columns that fit, where the school has no pre-primary section
        Setting,      ///< variables beyond those that the settings row `setting` has in use
        Medium        ///< slots without a medium
    };
    By by;
    QString columns;          ///< pattern for names of the table's columns; its first group is the number
    int least = 0, most = 99; ///< values of that class or setting for which the rule holds
    int from = 1, to = 99;    ///< the numbers that it can close
    int setting = 0;
    bool newFormat = false; ///< the rule holds only in the format of 2009
};
using ClosingRules = QList<ClosingRule>;

/// Closes columns to typing. Whatever the shown form lacks is passed over, and nothing is ever opened.
class ColumnClosing {
public:
    ColumnClosing(std::initializer_list<ClosingRules> rules) {
        for (const ClosingRules& some : rules) m_rules << some;
    }
    void operator()(DataStore& form, const School& school) const;

private:
    ClosingRules m_rules;
};
