#include "dcf/w_master.h"
#include "forms/sectiontitles.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"

#include <QRegularExpression>

// What w_master checks and fills in while a section is typed.

static bool is(const QString& column, const char* name) {
    return column.compare(QLatin1String(name), Qt::CaseInsensitive) == 0;
}

/// Tells the user of a class that doesn't go with the school's category, and replaces it. Forms of earlier
/// years stay as they are.
bool w_master::replaceClass(int row, const QString& column, When when, const Value& category,
                            const Value& value) {
    const ClassRange* broken = brokenRange(column, when, category, value);
    if (!broken || m_school.year != gyear) return false;
    const QString kind = is(column, "LOWCLASS") ? "Lowest" : "Highest";
    QString text = broken->text;
    if (dw_master->tabOrder(column) == 0) // the class stands on another screen
        text += "\r\rWith this category the " + kind.toLower() + " class in " + quoted(title::classes) +
                " is " + QString::number(broken->instead) + '.';
    messageBox(kind + " class error", text);
    if (when != When::ClassEntered && !m_replaced.contains(column))
        m_replaced[column] = dw_master->item(row, column);
    dw_master->setItem(row, column, broken->instead);
    return true;
}

/// Gives the cells that a refused text has changed their former values, except the one that is being typed.
void w_master::takeBackClasses(int row, const QString& typed) {
    for (const QString& column : m_replaced.keys())
        if (column != typed) dw_master->setItem(row, column, m_replaced.take(column));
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
    // The same category once more is accepted, with the classes that were put in for it.
    if (text != m_refused) takeBackClasses(row, column);
    const bool isRefused = refuses(row, column, text);
    m_refused = isRefused ? text : QString();
    if (!isRefused) m_replaced.clear();
    return isRefused;
}

/// Tells the user what is wrong with a typed text. One that is right also fills in what follows from it.
bool w_master::refuses(int row, const QString& column, const QString& text) {
    DataView& form = *dw_master;
    const Definition& section = form.definition();
    // The sections about the school itself take any text. The others count, also where they store text.
    const bool takesText = section.columns[section.columnIndex(column)].type == Type::Text &&
                           (writes("VEMU2K_MASTER") || writes("VEMU2K_MDM"));
    if (!takesText && text.toDouble() < 0) {
        messageBox("Invalid Value", "Value " + text + " not allowed here.");
        return true;
    }
    if (is(column, "LOWCLASS") || is(column, "HIGHCLASS"))
        return replaceClass(row, column, When::ClassTyped, form.item(row, "SCHCAT"), text);
    if (is(column, "SCHCAT")) {
        bool refused = false;
        for (const char* stored : {"LOWCLASS", "HIGHCLASS"})
            refused |= replaceClass(row, stored, When::CategoryTyped, text, form.item(row, stored));
        return refused;
    }
    if (is(column, "SCHRESI") && (text == "2" || text == "9"))
        form.setItem(row, "RESITYPE", text == "2" ? 5 : 9); // not applicable, no response
    sumUpRooms(form, row, column, text);
    sumUpCategories(form, row, column, text);
    return false;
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
        replaceClass(row, column, When::ClassEntered, dw_master->item(row, "SCHCAT"),
                     dw_master->item(row, column));
}
