#include "platform/data/conversion.h"
#include "platform/data/datastore_p.h"
#include "platform/system/text.h"

// What a typed text means for its column.

namespace {

QString notA(const QString& text, const QString& kind) { return quoted(text) + " is not " + kind; }

QString atMost(int most, const char* what) {
    return QStringLiteral("At most %1 %2 here.").arg(most).arg(what + QString(most == 1 ? " fits" : "s fit"));
}

/// Why the value doesn't fit into its column; empty when it does.
QString sizeFault(const Column& column, const Value& value) {
    const QString text = value.text();
    if (column.type == Type::Text && text.size() > column.width) return atMost(column.width, "character");
    if (column.type != Type::Number) return {};
    const qsizetype point = text.indexOf(u'.'), sign = text.startsWith(u'-');
    const qsizetype decimals = point < 0 ? 0 : text.size() - point - 1;
    const qsizetype digits = (point < 0 ? text.size() : point) - sign;
    const bool isLonger = text.contains(u'e'); // 1e+20
    if (isLonger || digits > column.width - column.decimals)
        return atMost(column.width - column.decimals, "digit");
    if (decimals > column.decimals)
        return column.decimals ? atMost(column.decimals, "decimal")
                               : QStringLiteral("A whole number is needed here.");
    return {};
}

/// Whether the year is one of this time: 20091231, typed into the mask of a date, becomes 20/09/1231.
bool isLikelyDate(const Value& date) {
    const int year = date.text().left(4).toInt();
    return date.isNull() || (year >= 1900 && year <= 2100);
}

QString convertTyped(const Column& column, QString typed, Value& value) {
    // Pasted texts have tabs and line ends, one also behind a cell that was copied from a spreadsheet. With
    // the no-break blanks of letters and web pages nobody would find a name again that he types.
    const auto isBreak = [](QChar sign) { return sign.isSpace() && sign != u' '; };
    while (!typed.isEmpty() && isBreak(typed.back())) typed.chop(1);
    std::ranges::replace_if(typed, isBreak, u' ');
    if (typed.trimmed().isEmpty()) typed.clear();
    const auto converted = convert(typed, column.type);
    if (!converted || (column.type == Type::Date && !isLikelyDate(*converted)))
        return column.type == Type::Number
                   ? notA(typed, "a number.")
                   : notA(typed, "a date. Dates are typed as day/month/year: 05/03/2009.");
    value = *converted;
    return sizeFault(column, value);
}

} // namespace

/// What a typed text means by the column's type, size and list; the column's rule isn't asked. Returns what
/// is wrong with it.
QString DataStore::Private::meaning(int column, const QString& typed, Value& value) const {
    const Column& of = definition->columns[column];
    const ChoiceList* list = of.hasList() ? &this->list(column) : nullptr;
    const bool isFilled = list && (!list->child || list->child->d->filled);
    if (!isFilled) return convertTyped(of, typed, value);
    const Code* chosen = list->find(typed, of.type);
    if (!chosen && !typed.trimmed().isEmpty()) return notA(typed, "in the list.");
    value = chosen ? chosen->value : Value();
    return {};
}

QString DataStore::check(int row, const QString& column, const QString& typed, Value& value) const {
    const int index = d->column(column);
    if (index < 0) return notA(column, "a column.");
    const Column& of = d->definition->columns[index];
    const bool isWords = of.type == Type::Text && hasLetter(typed); // else it is a code, a phone number ...
    const QString text = isWords ? typed : withPlainDigits(typed);
    Value result;
    QString fault = d->meaning(index, text, result);
    if (fault.isEmpty() && of.rule) {
        const bool asStored = of.hasList() || of.type == Type::Date;
        fault = of.rule(asStored ? result.text() : text, this->row(row));
    }
    if (fault.isEmpty()) value = nvl(result, of.emptied);
    return fault;
}
