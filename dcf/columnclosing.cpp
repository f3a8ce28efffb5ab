/*
 * Closes columns to typing by setting their tab order to 0. For each rule a limit is first worked
 * out from the school or the settings table, and a rule without one is skipped. Then the columns
 * whose names fit its pattern are tested by the number in the name. As no rule looks at tab orders
 * or raises one, the order of the rules doesn't matter.
 */
#include "dcf/columnclosing.h"

#include <QRegularExpression>

/// The class or setting with which a rule compares; nothing in a school for which it doesn't hold.
static std::optional<int> limitOf(const ClosingRule& rule, const School& school) {
    int limit = 0;
    if (rule.by == ClosingRule::LowestClass) limit = school.lowClass;
    if (rule.by == ClosingRule::HighestClass) limit = school.highClass;
    if (rule.by == ClosingRule::Setting)
        tran_orcl.selectInto("select nvl(SETSUBID, 0) from VEMU2K_SETTINGS where SETID = ? and SETVALUE = 1",
                             {rule.setting}, limit);
    // PrePrimary and Medium rules keep the limit 0, so their `least` has to stay 0.
    const bool holds = limit >= rule.least && limit <= rule.most && (newdcf || !rule.newFormat) &&
                       !(rule.by == ClosingRule::PrePrimary && school.prePrimary);
    return holds ? std::optional(limit) : std::nullopt;
}

static bool isClosed(const ClosingRule& rule, int number, int limit, const School& school) {
    switch (rule.by) {
    case ClosingRule::LowestClass: return number >= rule.from && number <= rule.to && number < limit;
    case ClosingRule::HighestClass:
    // With highest class 5, number 5 stays open and 6 closes.
    case ClosingRule::Setting: return number >= rule.from && number <= rule.to && number > limit;
    case ClosingRule::PrePrimary: return true;
    // Slots count from 1, the list from 0.
    case ClosingRule::Medium: return school.media[number - 1] == noMedium;
    }
    return false;
}

void ColumnClosing::operator()(DataStore& form, const School& school) const {
    for (const ClosingRule& rule : m_rules) {
        const std::optional<int> limit = limitOf(rule, school);
        if (!limit) continue;
        const QRegularExpression pattern(QRegularExpression::anchoredPattern(rule.columns),
                                         QRegularExpression::CaseInsensitiveOption);
        QStringList closed;
        for (const Column& column : form.definition().columns)
            if (const auto match = pattern.match(form.definition().storedName(column));
                match.hasMatch() && isClosed(rule, match.captured(1).toInt(), *limit, school))
                closed << column.name;
        // Tab orders change only after the loop over the definition has ended.
        for (const QString& column : closed)
            if (form.tabOrder(column) > 0) form.setTabOrder(column, 0);
    }
}
