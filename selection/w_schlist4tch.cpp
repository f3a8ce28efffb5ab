/*
 * Lets the user choose a school for the teacher named at the bottom of the window and carries out
 * the transfer. The opening parameter gives the school that the teacher leaves, kept in tmpschcd;
 * tschcd and tschnm stand for the one chosen. On Transfer the window takes over the name as typed,
 * asks, stores open entries, finds a serial number and moves the record, and then has the entry
 * form read its data again. That form may be absent, so it is looked up anew each time and tested
 * before use.
 */
#include "selection/w_schlist4tch.h"

#include "current/globals.h"
#include "dcf/w_master.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include "selection/teachertransfer.h"
#include "windows/look.h"

#include <QBoxLayout>

static const WindowEntry<w_schlist4tch> w_schlist4tch_entry("w_schlist4tch");

w_schlist4tch::w_schlist4tch() : SchoolListWindow(Child, {"School to which teacher(s) is/are transferred"}) {
    setWindowTitle("Select school to which teacher(s) is/are transferred");
    cb_transfer = add<Button>("cb_transfer", "&Transfer");
    cb_close = add<Button>("cb_close", "Close");
    layOut();
    on(cb_transfer, "clicked", [this] { transfer(); });
    on(cb_close, "clicked", [this] { close(); });
}

void w_schlist4tch::layOut() {
    st_3->setText("Schools:");
    QGridLayout* choices = layOutChoices();
    choices->addWidget(st_3, 1, 3);

    auto* details = new QGridLayout;
    // Puts a caption into the given column and its value into the next, so column 3 places the
    // name in column 4, the one that stretches. The value starts without text; the entry form
    // supplies it.
    const auto addDetail = [&](int line, int column, const char* name, const char* caption,
                               const char* value) {
        details->addWidget(add<Label>(name, caption), line, column);
        Label* label = add<Label>(value);
        label->setColours(accent::red, Qt::white);
        details->addWidget(label, line, column + 1);
        return label;
    };
    Label* st_6 = add<Label>("st_6", "Details of the\nTeacher to Transfer:");
    st_6->setSunken();
    details->addWidget(st_6, 0, 0, 2, 1);
    st_slno = addDetail(0, 1, "st_8", "SlNo:", "st_slno");
    st_tch2transfer = addDetail(0, 3, "st_9", "Name:", "st_tch2transfer");
    st_4 = addDetail(1, 1, "st_7", "Schoolcode:", "st_4");
    st_schsrcname = addDetail(1, 3, "st_10", "Name:", "st_schsrcname");
    details->setColumnMinimumWidth(2, 80);
    details->setColumnStretch(4, 1);
    details->addWidget(cb_close, 0, 5, 2, 1);
    details->addWidget(cb_transfer, 0, 6, 2, 1);

    auto* layout = new QVBoxLayout(body());
    layout->addLayout(choices);
    layout->addWidget(dw_schlst, 1);
    layout->addLayout(details);
    resize(900, 450);
}

/// The entry form puts "Teacher Name: " before the name when the box is ticked.
static QString nameAlone(const QString& text) { return text.section("Teacher Name: ", -1); }

/// Whoever ticks the box wants to work in this window. When another teacher's row opens it, the clerk is busy
/// with the teachers: the window stands below them, and the keys stay there.
void w_schlist4tch::open() {
    // Comes before the return below, because the list has to be filled in both cases.
    post("Ue_PostOpen");
    auto* form = findWindow<w_master>("w_master");
    if (!form || form->focusWidget() == form->control("cbx_transfertch")) return;
    const QRect frame = form->frameGeometry(), inside = form->geometry();
    // The frame includes the title bar and the geometry doesn't, so the difference of their tops
    // is its height. With 700 pixels inside the form and a title bar of 30, this window becomes
    // 320 high, and 350, half the form, with its own title bar.
    const int titleBar = inside.top() - frame.top();
    resize(width(), inside.height() / 2 - titleBar);
    move(inside.center().x() - width() / 2, inside.bottom() - height() - titleBar);
    // Keeps the form's contents out of the strip that this window covers.
    form->setContentsMargins(0, 0, 0, height() + titleBar);
    setAttribute(Qt::WA_ShowWithoutActivating);
}

void w_schlist4tch::close_() {
    // Gives the form back the strip that open() reserved; where none was reserved, this changes
    // nothing.
    if (auto* form = findWindow<w_master>("w_master")) form->setContentsMargins({});
}

void w_schlist4tch::ue_postopen() {
    // A parameter "7, 12030100101" gives the code "12030100101".
    tmpschcd = parameter().text().section(", ", 1); // behind the serial number
    st_tch2transfer->setText(nameAlone(st_tch2transfer->text()));
    SchoolListWindow::ue_postopen();
}

/// Shows the name that the entry form has for the teacher: it may just have been typed. False: it is refused.
bool w_schlist4tch::showTypedName(w_master& form) {
    // If the form isn't writing teachers, it has no newer name, and the label stays as it is.
    if (!form.writes("VEMU2K_TEACHER")) return true;
    if (!form.dw_master->acceptText()) return false;
    // The row is found by school, year and serial number. Without a match the label keeps its
    // name.
    const int row = form.dw_master->findRow({tmpschcd, gyear, st_slno->text().toInt()});
    if (row > 0) st_tch2transfer->setText(trimmed(form.dw_master->text(row, "TCHNAME")));
    return true;
}

void w_schlist4tch::transfer() {
    // Without a chosen school the button does nothing.
    if (tschcd.isEmpty()) return;
    auto* form = findWindow<w_master>("w_master");
    if (form && !showTypedName(*form)) return;
    TeacherTransfer transfer{.from = tmpschcd,
                             .to = tschcd,
                             .toName = tschnm,
                             .name = nameAlone(st_tch2transfer->text()),
                             .number = st_slno->text().toInt()};
    // Made once, before anything is moved, so that the question and the closing message name the
    // same teacher and schools.
    const QString title = "Transfer Teacher", teacher = quoted(trimmed(transfer.name)),
                  way = " from school (" + tmpschcd + ") " + trimmed(st_schsrcname->text()) + " to (" +
                        tschcd + ") " + tschnm;
    if (!agrees(title, "Are you sure to Transfer Teacher " + teacher + way)) return;
    if (!save() || (form && !form->saveSection())) return; // what was typed about the teacher moves along

    // The number is sought after the form has been stored, so that teachers just entered count as
    // well.
    if (!findNumber(transfer))
        return messageBox(title,
                          "Error in selecting Serial Number from Teacher Table " + tran_orcl.SQLErrText);
    // This only informs; the transfer goes on with the new number.
    if (transfer.newNumber != transfer.number)
        messageBox(title, "Serial No " + QString::number(transfer.number) +
                              " already exists in the Teachers Table.");
    if (!transferTeacher(transfer)) {
        messageBox(title,
                   "Error in Updating New (Max) Serial Number into Teacher Table " + tran_orcl.SQLErrText);
        // If the number now belongs to somebody else, the transfer holds that name, and the label
        // shows it before another attempt. A changed toName means that the list of schools is out
        // of date, too.
        st_tch2transfer->setText(transfer.name);
        if (transfer.toName != tschnm) readSchoolsAgain();
        if (form) form->readAgain();
        return;
    }
    if (form) form->readAgain();
    // Behind the form it checks that school alone, and the other one has a teacher more.
    if (Window* contradictions = findWindow("w_consistency")) contradictions->trigger("ue_check");
    messageBox(title, teacher + " successfully transferred" + way);
}
