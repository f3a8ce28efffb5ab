/*
 * Each maker wraps a test of the typed text alone. A rule answers with an empty string when it
 * accepts the text, otherwise with its message or, lacking one, the general refusal.
 */
#include "platform/data/rules.h"

#include "platform/data/row.h"
#include "platform/system/text.h"

#include <algorithm>

QString refusal(const QString& text) { return quoted(text) + " is not allowed here."; }

static Rule rule(std::function<bool(const QString&)> allowed, const QString& message) {
    return [=](const QString& text, const RowRef&) {
        if (allowed(text)) return QString();
        return message.isEmpty() ? refusal(text) : message;
    };
}

Rule notNegative(const QString& message) {
    return rule([](const QString& text) { return Value(text).number() >= 0; }, message);
}

Rule characters(int count, const QString& message) {
    return rule([=](const QString& text) { return trimmed(text).size() == count; }, message);
}

Rule digits(int count, const QString& message) {
    const auto isDigit = [](QChar c) { return c >= u'0' && c <= u'9'; };
    // Blanks count here, unlike in characters(): with a count of 3, "12 " is refused.
    return rule(
        [=](const QString& text) {
            return text.isEmpty() || (text.size() == count && std::ranges::all_of(text, isDigit));
        },
        message.isEmpty() ? QStringLiteral("%1 digits are needed here.").arg(count) : message);
}
