/*
 * Gives the five variable columns their headings in two steps: addVariables() names the cells t1
 * to t5, and showVariableLabels() later writes the current year's labels into them. Where no label
 * is found, "Variable 1" and so on stay.
 */
#include "locations/variablelabels.h"

#include "current/globals.h"

void addVariables(std::vector<Caption>& captions, const QString& columns, int chars) {
    for (const char number : {'1', '2', '3', '4', '5'})
        captions.push_back({columns + number, QString("Variable ") + number, chars, QString("t") + number});
}

void showVariableLabels(DataStore& list, const QString& group) {
    if (!newdcf || group.isEmpty()) return;
    Cursor labels(tran_orcl,
                  "select upper(trim(VAR_ID)), VAR_LBL from VEMU2K_VARSETTINGS "
                  "where upper(substr(VAR_ID, 1, 3)) = ? and AC_YEAR = ? order by VAR_ID",
                  {group, gyear});
    if (!labels.open()) return;
    for (QString id, label; labels.fetch(id, label);) {
        // "BLK3" without its group BLK leaves "3", for heading t3; "BLK12" leaves two characters
        // and is skipped.
        const QString number = id.mid(group.size());
        if (number.size() != 1 || number < u"1" || number > u"5") continue;
        list.setCellText('t' + number, label.trimmed().isEmpty() ? "Variable" : label);
    }
}
