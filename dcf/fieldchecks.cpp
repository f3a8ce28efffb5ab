#include "dcf/classrange.h"
#include "dcf/w_master.h"
#include "platform/ui/dialogs.h"

#include <QRegularExpression>

// What w_master checks and fills in while a section is typed.

static bool is(const QString& column, const char* name) {
    return column.compare(QLatin1String(name), Qt::CaseInsensitive) == 0;
}

/// Tells the user of a class that doesn't go with the school's category, and replaces it. Forms of earlier
/// years stay as they are.
static bool replaceClass(const w_master& form, int row, const QString& column, When when,
                         const Value& category, const Value& value) {
    const ClassRange* broken = brokenRange(column, when, category, value);
    if (!broken || form.school().year != gyear) return false;
    messageBox(is(column, "LOWCLASS") ? "Lowest class error" : "Highest class error", broken->text);
    form.dw_master->setItem(row, column, broken->instead);
    return true;
}

/// Brings the total of the rooms up to date when those of one kind of building are typed.
static void sumUpRooms(DataView& form, int row, const QString& typed, const QString& text) {
    for (const auto& [total, rooms] : {std::pair{"CLROOMS", "CLS"}, std::pair{"OTHROOM", "ROOMS"}}) {
        QStringList kinds;
        for (const char* building : {"PUCCA", "PPUCCA", "KUCCHA", "TENT"}) kinds << QString(rooms) + building;
        if (!kinds.contains(typed, Qt::CaseInsensitive)) continue;
        qint64 sum = text.toLongLong() - form.number(row, typed);
        for (const QString& kind : kinds) sum += form.number(row, kind);
        form.setItem(row, total, sum);
    }
}

/// Brings the total of a class and sex up to date when one category is typed: C5_TOTB is the sum of C5GB to
/// C5OB. Minority children (C5MB) are counted in one of these already.
static void sumUpCategories(DataView& form, int row, const QString& typed, const QString& text) {
    static const QRegularExpression pupils("^(C(?:PP|\\d+))[GCTO]([BG])$",
                                           QRegularExpression::CaseInsensitiveOption);
    const QRegularExpressionMatch match = pupils.match(typed);
    const QString total = match.captured(1) + "_TOT" + match.captured(2);
    if (!match.hasMatch() || form.definition().columnIndex(total) < 0) return;
    qint64 sum = text.toLongLong() - form.number(row, typed);
    for (const char* caste : {"G", "C", "T", "O"})
        sum += form.number(row, match.captured(1) + caste + match.captured(2));
    form.setItem(row, total, sum);
}

int w_master::itemChanged(int row, const QString& column, const QString& text) {
    DataView& form = *dw_master;
    const Definition& section = form.definition();
    const bool isNumber = section.columns[section.columnIndex(column)].type == Type::Number;
    if (isNumber && text.toLongLong() < 0) {
        messageBox("Invalid Value", "Value " + text + " not allowed here.");
        return 1;
    }
    if (is(column, "LOWCLASS") || is(column, "HIGHCLASS"))
        return replaceClass(*this, row, column, When::ClassTyped, form.item(row, "SCHCAT"), text);
    if (is(column, "SCHCAT")) {
        bool refused = false;
        for (const char* stored : {"LOWCLASS", "HIGHCLASS"})
            refused |= replaceClass(*this, row, stored, When::CategoryTyped, text, form.item(row, stored));
        return refused;
    }
    if (is(column, "SCHRESI") && (text == "2" || text == "9"))
        form.setItem(row, "RESITYPE", text == "2" ? 5 : 9); // not applicable, no response
    sumUpRooms(form, row, column, text);
    sumUpCategories(form, row, column, text);
    return 0;
}

void w_master::itemEntered(int row, const QString& column) {
    const Definition& form = dw_master->definition();
    const QString help = form.columns[form.columnIndex(column)].help;
    QString caption = dw_master->caption(column, row);
    // The line with the number of sections stands under "Boys", but counts for the whole class.
    if (writes("VEMU2K_ENROLMENT09") && dw_master->number(row, "ITEMIDGROUP") == 0)
        caption = caption.section(", ", 0, -2);
    setStatus(help.isEmpty() ? caption : help);
    if (is(column, "LOWCLASS") || is(column, "HIGHCLASS"))
        replaceClass(*this, row, column, When::ClassEntered, dw_master->item(row, "SCHCAT"),
                     dw_master->item(row, column));
}
