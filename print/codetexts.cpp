/*
 * Builds the texts printed around the boxes of the form: the possible answers beside a question
 * and the caption over it. codeTexts() sorts the answers into a plain text and one for the
 * regional font, taking the latter from regionalTexts(). captionCell() takes the question's own
 * caption, except for GEN, EQP and UDV columns, where variableLabel() looks up the office's label
 * for the year.
 */
#include "print/codetexts.h"

#include "forms/answers.h"
#include "platform/system/text.h"

#include <QRegularExpression>

constexpr QChar equals(0xBE); ///< in the regional font, where "]" is the comma

/// The Hindi texts of a code table or of a list of VEMU2K_ENTITYMASTER.
static QHash<QString, QString> regionalTexts(const QString& list) {
    // A positive number such as "12" is a TABLE_ID in VEMU2K_ENTITYMASTER; a name leads to the
    // table and the ID column called after it. Both are put into the statement as text, because
    // table and column names can't be bound.
    const bool isEntity = list.toInt() > 0;
    QHash<QString, QString> texts;
    Cursor codes(tran_orcl, isEntity ? "select ENTITY_ID, trim(LANGUAGE_DESC) from VEMU2K_ENTITYMASTER "
                                       "where TABLE_ID = " +
                                           list + " and trim(LANGUAGE_DESC) is not null"
                                     : "select " + list + "_ID, trim(LANGUAGE_DESC) from VEMU2K_" + list +
                                           " where trim(LANGUAGE_DESC) is not null");
    QString code, text;
    codes.open();
    while (codes.fetch(code, text)) texts.insert(code, text);
    return texts;
}

CodeTexts codeTexts(const QString& answers, const PageStyle& style) {
    if (answers.isEmpty() || findPlaces(answers)) return {};
    // Digits have no case, so a numeric list passes the test for a table as well. That is why
    // isOwn below has to exclude isEntity.
    const bool isTable = answers == answers.toUpper(), isEntity = answers.toInt() > 0,
               isMedium = answers == "MEDINSTR";
    const bool isRegional = isTable && !isMedium && !style.regionalFont.isEmpty();
    const QHash<QString, QString> regional = isRegional ? regionalTexts(answers) : QHash<QString, QString>();

    CodeTexts texts;
    QStringList printed;
    QString own;
    for (const Code& code : answersOf(answers, style.school)) {
        const QString id = code.value.text();
        const bool isOwn = isMedium || (isTable && !isEntity && code.value.integer() > 9);
        // Drops the code in front: "1 Pucca" becomes "Pucca". Media of instruction keep their
        // whole text.
        const QString text = trimmed(isMedium ? code.text : code.text.section(' ', 1));
        if (!code.offered || text.isEmpty()) continue;
        // The order of the tests matters. A regional text wins and keeps the code out of the plain
        // one; on regional pages an own code without such a text is left out altogether. Spaces
        // within a printed answer don't break, so a line can end only between answers.
        if (const QString known = regional.value(id); !known.isEmpty())
            texts.regional += known + ' ' + equals + ' ' + id + ']';
        else if (isOwn && isMedium && style.older)
            own += " / " + text;
        else if (isOwn && !isRegional)
            own += " / " + text + QChar(QChar::Nbsp) + '(' + id + ')';
        else if (!isOwn)
            printed << id + QChar(QChar::Nbsp) +
                           QString(isTable ? text : style(text)).replace(' ', QChar::Nbsp);
    }
    // Own codes were collected apart, so they come last wherever the list has them.
    texts.plain = printed.join(",  ") + own;
    return texts;
}

static bool isDevanagari(const QString& text) {
    return std::ranges::any_of(text, [](QChar sign) { return sign.script() == QChar::Script_Devanagari; });
}

VariableLabel variableLabel(const QString& variable, const PageStyle& style) {
    QString english, regional;
    if (!tran_orcl.selectInto("select VAR_LBL, LANGUAGE_DESC from VEMU2K_VARSETTINGS "
                              "where upper(trim(VAR_ID)) = ? and AC_YEAR = ? order by VAR_ID desc limit 1",
                              {variable, style.school.year}, english, regional))
        return {};
    const bool isTranslated = !trimmed(regional).isEmpty();
    // Devanagari signs are real Unicode text and need no regional font, so that flag stays false
    // here.
    if (style.hindi && isDevanagari(regional)) return {trimmed(regional), false, true, true};
    // Without the font the English label is used, but isTranslated still reports that a regional
    // one exists; captionCell() depends on this for equipment.
    const bool isRegional = isTranslated && !style.regionalFont.isEmpty();
    return {isRegional ? regional : trimmed(english), isRegional, isTranslated, true};
}

Cell captionCell(const Question& question, const QString& table, const PageStyle& style) {
    static const QRegularExpression variable("^(GEN|EQP|UDV)(\\d+)$");
    const QString column = question.columns.section(' ', 0, 0);
    Cell cell{.name = question.label, .wrap = true};
    if (const auto match = variable.match(column); match.hasMatch()) {
        // Column number 10 has its label under 99: EQP10 looks up EQP99.
        const QString number = match.captured(2);
        const VariableLabel label =
            variableLabel(match.captured(1) + (number == "10" ? "99" : number), style);
        cell.text = label.text;
        // Equipment that has no Hindi label is left blank on Hindi pages.
        const bool isBlank =
            label.text.isEmpty() || (style.hindi && !label.translated && match.captured(1) == "EQP");
        // The single space is deliberate: an empty text would be replaced by the question's text
        // below. A variable that the year doesn't have stays empty and does get that text.
        if (label.known && isBlank) cell.text = style.hindi ? " " : "Variable";
        if (label.regional) cell.font = style.regionalFont;
    } else
        cell.text = style(question.caption);
    if (cell.text.isEmpty()) cell.text = style(questionText({}, table, column));
    return cell;
}
