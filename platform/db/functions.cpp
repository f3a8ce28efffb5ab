/*
 * Gives a SQLite connection its own versions of some SQL functions, several of them in place of
 * built-in ones. addFunctions() registers them by name and number of arguments, and SQLite calls
 * them while statements run. A function that returns without setting a result gives null, and
 * give() turns empty text into null as well.
 */
#include "platform/db/functions.h"

#include <algorithm>
#include <QDate>
#include <sqlite3.h>
#include <string_view>

namespace {

using Context = sqlite3_context;
using Arguments = sqlite3_value**;

std::string_view textOf(sqlite3_value* value) {
    // The text must be asked for first: this may convert the value, and sqlite3_value_bytes() then
    // counts the bytes of the converted form.
    const auto text = reinterpret_cast<const char*>(sqlite3_value_text(value));
    return text ? std::string_view(text, sqlite3_value_bytes(value)) : std::string_view();
}

void give(Context* context, std::string_view text) {
    if (text.empty()) return sqlite3_result_null(context);
    sqlite3_result_text(context, text.data(), int(text.size()), SQLITE_TRANSIENT);
}

void give(Context* context, const QString& text) {
    const QByteArray bytes = text.toUtf8();
    give(context, std::string_view(bytes.data(), size_t(bytes.size())));
}

QString letters(sqlite3_value* value) {
    const std::string_view text = textOf(value);
    return QString::fromUtf8(text.data(), qsizetype(text.size()));
}

void nvl(Context* context, int, Arguments arguments) {
    // Only null is missing; an empty text is a value. What is chosen keeps its type.
    const bool missing = sqlite3_value_type(arguments[0]) == SQLITE_NULL;
    sqlite3_result_value(context, arguments[missing ? 1 : 0]);
}

void upper(Context* context, int, Arguments arguments) { give(context, letters(arguments[0]).toUpper()); }
void lower(Context* context, int, Arguments arguments) { give(context, letters(arguments[0]).toLower()); }

enum Ends { Left = 1, Right = 2 };

/// Takes away blanks only; other white space stays.
template <int ends> void trim(Context* context, int, Arguments arguments) {
    std::string_view text = textOf(arguments[0]);
    // In a text of blanks alone nothing is found: min() turns npos into the whole length, and in
    // the next step npos + 1 wraps to 0. Either leaves an empty text.
    if (ends & Left) text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    if (ends & Right) text = text.substr(0, text.find_last_not_of(' ') + 1);
    give(context, text);
}

// In UTF-8 the bytes of a letter after its first have the form 10xxxxxx, so counting the other
// bytes counts letters.
bool continuesLetter(char byte) { return (byte & 0xc0) == 0x80; }

std::string_view withoutLetters(std::string_view text, sqlite3_int64 count) {
    for (; count > 0 && !text.empty(); --count) {
        text.remove_prefix(1);
        while (!text.empty() && continuesLetter(text.front())) text.remove_prefix(1);
    }
    return text;
}

/// Letters count from 1, and 0 means 1 too; a negative start counts from the end.
void substr(Context* context, int count, Arguments arguments) {
    for (int i = 0; i < count; ++i)
        if (sqlite3_value_type(arguments[i]) == SQLITE_NULL) return;
    // For substr('Lake', -3, 2) the length is 4, so 4 - 3 = 1 letter goes from the front and
    // leaves "ake". Behind 2 letters the rest is "e", and cutting its size off the end gives "ak".
    std::string_view text = textOf(arguments[0]);
    const sqlite3_int64 start = sqlite3_value_int64(arguments[1]);
    if (start > 0) text = withoutLetters(text, start - 1);
    if (start < 0) {
        const auto length = text.size() - std::count_if(text.begin(), text.end(), continuesLetter);
        // A start before the first letter, as -5 in "Lake", gives null.
        if (sqlite3_int64(length) < -start) return;
        text = withoutLetters(text, sqlite3_int64(length) + start);
    }
    if (count == 3) {
        const std::string_view rest = withoutLetters(text, sqlite3_value_int64(arguments[2]));
        text.remove_suffix(rest.size());
    }
    give(context, text);
}

/// Gives whole months where both dates are the same day of a month or both its last; else a day counts as
/// 1/31 month.
void monthsBetween(Context* context, int, Arguments arguments) {
    const QDate later = QDate::fromString(letters(arguments[0]).left(10), Qt::ISODate);
    const QDate earlier = QDate::fromString(letters(arguments[1]).left(10), Qt::ISODate);
    if (!later.isValid() || !earlier.isValid()) return;

    // March 15 and January 20 of one year give 2 months and -5 days: 2 - 5 / 31, about 1.84. The
    // last days of March and February give exactly 1.
    const int months = (later.year() - earlier.year()) * 12 + later.month() - earlier.month();
    const bool bothLast = later.day() == later.daysInMonth() && earlier.day() == earlier.daysInMonth();
    const int days = bothLast ? 0 : later.day() - earlier.day();
    sqlite3_result_double(context, months + days / 31.0);
}

void toNumber(Context* context, int, Arguments arguments) {
    if (sqlite3_value_type(arguments[0]) == SQLITE_NULL) return;
    // This call also converts a text like '12' in place, so the value passed on below is a number.
    const int type = sqlite3_value_numeric_type(arguments[0]);
    if (type == SQLITE_INTEGER || type == SQLITE_FLOAT) return sqlite3_result_value(context, arguments[0]);
    // faultInStatement() knows this message by its ending, so both must change together.
    const QByteArray message = '"' + letters(arguments[0]).toUtf8() + "\" is not a number";
    sqlite3_result_error(context, message, int(message.size()));
}

} // namespace

void addFunctions(sqlite3* database) {
    static const struct {
        const char* name;
        int arguments;
        void (*function)(Context*, int, Arguments);
    } functions[] = {
        {"nvl", 2, nvl},
        {"upper", 1, upper},
        {"lower", 1, lower},
        {"trim", 1, trim<Left | Right>},
        {"ltrim", 1, trim<Left>},
        {"rtrim", 1, trim<Right>},
        {"substr", 2, substr},
        {"substr", 3, substr},
        {"months_between", 2, monthsBetween},
        {"to_number", 1, toNumber},
    };
    // An entry with the name and argument count of a built-in function replaces it, on this
    // connection only.
    for (const auto& entry : functions)
        sqlite3_create_function(database, entry.name, entry.arguments,
                                SQLITE_UTF8 | SQLITE_DETERMINISTIC | SQLITE_INNOCUOUS, nullptr,
                                entry.function, nullptr, nullptr);
}
