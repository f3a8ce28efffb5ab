/*
 * Runs the one-row form in which the district of the database is shown, chosen and saved. The
 * state's name leads to its code, the code to the districts offered in "listed", and a choice
 * there fills in DISTCD and DISTNAME. STATECD isn't kept up with each choice: completeDistrict()
 * looks it up from the name, so it has to run before the row is stored.
 */
#include "locations/district.h"

#include "platform/system/folders.h"
#include "platform/system/settings.h"
#include "platform/system/text.h"
#include "platform/ui/dataview.h"
#include "platform/ui/dialogs.h"

static QString codeOfState(const QString& name) {
    QString code;
    tran_orcl.selectInto("select STATE_CODE from VEMU2K_STATELIST where trim(STATE_NAME) = trim(?)", {name},
                         code);
    return code;
}

/// Shows a state's map, where the program has one, and offers its districts.
static void showState(DataView& form, const QString& name) {
    DataStore& districts = form.child("listed");
    districts.setTransaction(tran_orcl);
    districts.retrieve({codeOfState(name)});
    if (!newdcf) return;
    const QString map = trimmed(name) + ".bmp";
    form.setCellText("bmp_state", map);
    form.setCellVisible("bmp_state", !resourceFile(map).isEmpty());
}

void showDistrict(DataView& form) {
    const int rows = form.retrieve();
    if (rows < 0) return messageBox("District initialization", tran_orcl.SQLErrText);
    const bool isCodified = rows > 0;
    if (!isCodified) form.setItem(form.insertEntryRow(), "INITYEAR", gyear);
    showState(form, form.text(1, "STNAME"));
    form.setCurrentColumn(isCodified ? "DISTNAME" : "STNAME");
}

void followDistrict(DataView& form, const QString& column, const QString& text) {
    const auto takeDistrict = [&](const Value& code, const Value& name) {
        form.setItem(1, "DISTCD", code);
        form.setItem(1, "DISTNAME", name);
    };
    if (column == "listed") takeDistrict(text, form.shownText(column, text));
    if (column != "STNAME") return;
    showState(form, text);
    const QString code = form.text(1, "DISTCD");
    // A code from another state can't stay on a new row: with "0312" entered, choosing a state
    // with code "18" blanks code and name. A stored row keeps both, and so does a new one if the
    // state's code comes back empty, since any string starts with an empty one.
    if (!form.row(1).isStored() && !code.isEmpty() && !code.startsWith(codeOfState(text)))
        takeDistrict({}, {});
}

void completeDistrict(DataView& form) { form.setItem(1, "STATECD", codeOfState(form.text(1, "STNAME"))); }

void rememberDistrict(const DataView& form, const QString& group) {
    settings().write(
        group, {{"State", trimmed(form.text(1, "STNAME"))}, {"DName", trimmed(form.text(1, "DISTNAME"))}});
}
