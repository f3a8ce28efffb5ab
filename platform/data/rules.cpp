#include "platform/data/rules.h"

#include "platform/data/row.h"
#include "platform/system/text.h"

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
