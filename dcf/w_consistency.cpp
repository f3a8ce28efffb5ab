/*
 * Lists the contradictions found in the year's forms and opens the form of the school in the
 * current row. `check` keeps the findings in `m_found`, merges new ones into it and hands them to
 * the list as JSON text, which the list's query takes apart again. `ue_dataentry` remembers the
 * opened school in `m_opened`, so that `show_again` can replace the findings of that school alone.
 */
#include "dcf/w_consistency.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/data/shapes.h"
#include "platform/db/samename.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include "windows/schoolform.h"

#include <QBoxLayout>
#include <QJsonArray>
#include <QJsonDocument>

static const WindowEntry<w_consistency> w_consistency_entry("w_consistency");

static Definition contradictionList() {
    // The query takes the values by position, so code, name and text must stay in the order in
    // which `check` puts them into each JSON array.
    Definition d{.title = "Data Inconsistency",
                 .query = "select value ->> 0, value ->> 1, value ->> 2 from json_each(:Found)",
                 .arguments = {"Found"},
                 .columns = {{.name = "schcode", .width = 7},
                             {.name = "schname", .width = 50},
                             {.name = "text", .width = 150}}};
    makeList(d, {{"schcode", "School\ncode"}, {"schname", "School", 40}, {"text", "Inconsistency", 110}});
    addFoot(d);
    return d;
}

w_consistency::w_consistency()
    : Window(Frame), dw_inconsistency(add<DataView>("dw_inconsistency")),
      st_count(add<Label>("st_count", "")) {
    setWindowTitle("V E M U 2 0 0 9 - Data Inconsistency checks");
    auto* cb_open = add<Button>("cb_open", "&Enter data");
    auto* cb_close = add<Button>("cb_close", "&Close");
    auto* buttons = new QHBoxLayout;
    buttons->addWidget(st_count, 1);
    buttons->addWidget(cb_open);
    buttons->addWidget(cb_close);
    auto* layout = new QVBoxLayout(body());
    layout->addWidget(dw_inconsistency, 1);
    layout->addLayout(buttons);

    dw_inconsistency->setDefinition(contradictionList());
    dw_inconsistency->setTransaction(tran_orcl);
    dw_inconsistency->on.rowfocuschanged = [this](int row) { dw_inconsistency->setHighlight(row); };
    dw_inconsistency->on.doubleclicked = [this](int) { ue_dataentry(); };
    on(cb_open, "clicked", [this] { ue_dataentry(); });
    on(cb_close, "clicked", [this] { close(); });
    setDefaultButton(cb_open);
}

void w_consistency::open() {
    f_center_screen(*this);
    maximise();
    // The list has no rows until this event has run its check of all schools.
    post("ue_check");
}

/// The list stays at the school that was current, or goes to the next one when that school has no
/// contradiction left.
void w_consistency::check(const QString& school) {
    QList<Contradiction> found;
    // A failed check returns before `m_found` is touched, so the earlier findings stay listed.
    if (!checkSchools(gyear, found, school)) return messageBox(windowTitle(), tran_orcl.SQLErrText);
    m_found.removeIf([&](const Contradiction& each) { return school.isEmpty() || each.school == school; });
    m_found += found;
    // New findings were appended at the end; sorting brings them back to their school's place, and
    // its being stable keeps the order of findings within a school.
    std::ranges::stable_sort(m_found, {}, &Contradiction::school);

    // The code has to be read before `retrieve` replaces the rows.
    const QString before = dw_inconsistency->text(dw_inconsistency->currentRow(), "schcode");
    QJsonArray rows;
    int current = 1;
    for (const Contradiction& each : std::as_const(m_found)) {
        rows << QJsonArray{each.school, each.name, each.text};
        // Ends at the first row whose code isn't below `before`. With rows 0100101, 0100101,
        // 0100105 and `before` 0100105 that is row 3; if 0100105 has dropped out and 0100110
        // follows, it is row 3 again, now the next school. This relies on the sorting above.
        if (each.school < before) current = int(rows.size()) + 1;
    }
    dw_inconsistency->retrieve({QString(QJsonDocument(rows).toJson(QJsonDocument::Compact))});
    dw_inconsistency->setCurrentRow(current);
    dw_inconsistency->setFocus();
    st_count->setText("Total : " + QString::number(m_found.size()));
}

void w_consistency::ue_dataentry() {
    const int row = dw_inconsistency->currentRow();
    if (row == 0) return;
    const QString school = dw_inconsistency->text(row, "schcode"),
                  name = dw_inconsistency->text(row, "schname");
    // Another copy of the program may have given the code to a new school since the check.
    QString now;
    // If no name can be read, as for a school without a record of the year, the comparison is
    // skipped and the form opens. A different name means that the list is out of date, so all
    // schools are checked again instead.
    if (tran_orcl.selectInto("select SCHNAME from VEMU2K_MASTER where SCHCODE = ? and AC_YEAR = ?",
                             {school, gyear}, now) &&
        !isSameName(tran_orcl, name, now)) {
        messageBox(windowTitle(), tran_orcl.SQLErrText);
        return ue_check();
    }
    m_opened = school;
    // `w_master::open` takes such a text apart by position, 7 characters of code and the name from
    // the eleventh on, so the separator must stay three characters long.
    openSchoolForm(*this, school + " - " + name);
}
