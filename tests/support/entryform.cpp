/*
 * Works the entry form by its events and keys, and changes or reads the school's rows by SQL
 * beside it. The form has to be opened first, as the other steps act on the window that this
 * returns.
 */
#include "tests/support/entryform.h"

#include "current/globals.h"
#include "platform/system/settings.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

w_master& openForm(const char* school) {
    openWindow("w_master", school);
    return dynamic_cast<w_master&>(openedWindow("w_master"));
}

void jump(w_master& form, int section) {
    // Sections count from 1 and this global from 0, so section 5 becomes 4. It has to be set
    // before the event is triggered.
    dcf_itemno = section - 1;
    form.trigger("ue_setoptno");
    settle();
}

void enter(w_master& form, const char* column, const QString& text, int row) {
    if (row) form.dw_master->setCurrentRow(row);
    form.dw_master->setCurrentColumn(column);
    if (text.isEmpty())
        press(form, "Delete");
    else
        type(form, text);
    press(form, "Tab");
}

void walk(w_master& form, const char* key, const std::function<void()>& visit) {
    DataView& section = *form.dw_master;
    // Row and column together name a field, such as "2TCHNAME", so the same column in the next row
    // counts as a new one. The walk ends when the key changes neither, or when there is no current
    // column.
    for (QString before, field;; before = field) {
        field = QString::number(section.currentRow()) + section.currentColumn();
        if (field == before || section.currentColumn().isEmpty()) return;
        visit();
        press(form, key);
    }
}

void setSchool(const QString& columns, const char* school) {
    run("update VEMU2K_MASTER set " + columns + " where SCHCODE = ? and AC_YEAR = '2009-10'", {school});
    // Without this the change would be pending, and stored() wouldn't see it.
    tran_orcl.commit();
}

void setPosts(int regular, int para, const char* school) {
    setSchool(QString("TCHPOSN = %1, PARAPOSN = %2").arg(regular).arg(para), school);
}

QString teachers() {
    return stored("select SLNO || ':' || TCHNAME from VEMU2K_TEACHER "
                  "where SCHCODE = '0100101' and AC_YEAR = '2009-10' order by SLNO");
}

void tick(const QStringList& names) {
    QMap<QString, QString> values;
    for (const QString& name : names) values.insert(name, "0");
    settings().write(settingsGroup, values);
}
