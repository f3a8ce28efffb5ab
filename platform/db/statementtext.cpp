/*
 * Looks at SQL text without parsing it. The first word decides the kind of statement, and division
 * signs outside of literals and comments are rewritten so that the quotient is real.
 */
#include "platform/db/statementtext.h"

#include <algorithm>
#include <cstring>

namespace {

bool isBlank(QChar letter) { return letter.isSpace(); }
bool isLetter(QChar letter) { return letter.isLetter(); }

// The view points into `sql`, which has to outlive it.
QStringView firstWord(const QString& sql) {
    const auto begin = std::find_if_not(sql.begin(), sql.end(), isBlank);
    return {begin, std::find_if_not(begin, sql.end(), isLetter)};
}

/// The place behind the text, quoted name or comment that begins at `at`; `at` itself where none does.
const char* behindLiteral(const char* at, const char* end) {
    // The search starts behind the opening mark, or a quote would be taken for its own end. An
    // unclosed literal reaches to the end of the text. A doubled quote needs no case of its own:
    // 'it''s' is passed as two literals, 'it' and 's'.
    const auto behind = [&](const char* closing, int skip) {
        const char* found = std::search(at + skip, end, closing, closing + std::strlen(closing));
        return found == end ? end : found + std::strlen(closing);
    };
    switch (*at) {
    case '\'': return behind("'", 1);
    case '"': return behind("\"", 1);
    case '`': return behind("`", 1);
    case '[': return behind("]", 1);
    // Looking one byte ahead is possible even at the last one, since a QByteArray ends with a
    // zero.
    case '-': return at[1] == '-' ? behind("\n", 2) : at;
    case '/': return at[1] == '*' ? behind("*/", 2) : at;
    }
    return at;
}

} // namespace

StatementKind statementKind(const QString& sql) {
    static const struct {
        QStringView word;
        StatementKind kind;
    } kinds[] = {
        {u"create", StatementKind::Schema},     {u"drop", StatementKind::Schema},
        {u"alter", StatementKind::Schema},      {u"reindex", StatementKind::Schema},
        {u"vacuum", StatementKind::Schema},     {u"attach", StatementKind::Schema},
        {u"detach", StatementKind::Schema},     {u"pragma", StatementKind::Setting},
        {u"begin", StatementKind::Control},     {u"commit", StatementKind::Control},
        {u"end", StatementKind::Control},       {u"rollback", StatementKind::Control},
        {u"savepoint", StatementKind::Control}, {u"release", StatementKind::Control},
    };
    const QStringView word = firstWord(sql);
    // The whole word has to match, in upper or lower case. What isn't in the table, such as
    // select, insert or with, is Plain.
    for (const auto& entry : kinds)
        if (word.compare(entry.word, Qt::CaseInsensitive) == 0) return entry.kind;
    return StatementKind::Plain;
}

QByteArray statementText(const QString& sql) {
    const QByteArray text = sql.toUtf8();
    if (!text.contains('/')) return text;

    QByteArray result;
    const char* const end = text.end();
    for (const char* at = text.begin(); at < end;) {
        const char* const behind = behindLiteral(at, end);
        if (behind != at)
            result.append(at, behind - at);
        else if (*at == '/')
            result.append("*1.0/");
        else
            result.append(*at);
        // A literal is passed in one go, anything else byte by byte. That doesn't split letters
        // wrongly, as the bytes of a longer UTF-8 letter are never equal to a quote or a slash.
        at = std::max(behind, at + 1);
    }
    return result;
}
