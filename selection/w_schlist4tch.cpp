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

void w_schlist4tch::ue_postopen() {
    const QStringList teacher = parameter().text().split(", "); // serial number and school
    tmpschcd = teacher.value(1);
    QString name;
    tran_orcl.selectInto("select TCHNAME from VEMU2K_TEACHER where AC_YEAR = ? and SCHCODE = ? and SLNO = ?",
                         {gyear, tmpschcd, teacher[0].toInt()}, name);
    st_tch2transfer->setText(trimmed(name));
    SchoolListWindow::ue_postopen();
}

void w_schlist4tch::transfer() {
    if (tschcd.isEmpty() || !save()) return;
    auto* form = findWindow<w_master>("w_master");
    if (form && !form->saveSection()) return; // what was typed about the teacher moves along
    const QString title = "Transfer Teacher", teacher = quoted(trimmed(st_tch2transfer->text())),
                  way = " from school (" + tmpschcd + ") " + trimmed(st_schsrcname->text()) + " to (" +
                        tschcd + ") " + tschnm;
    if (!agrees(title, "Are you sure to Transfer Teacher " + teacher + way)) return;

    // The entry form may have put "Teacher Name: " before the name.
    TeacherTransfer transfer{.from = tmpschcd,
                             .to = tschcd,
                             .toName = tschnm,
                             .name = st_tch2transfer->text().section("Teacher Name: ", -1),
                             .number = st_slno->text().toInt()};
    if (!findNumber(transfer))
        return messageBox(title,
                          "Error in selecting Serial Number from Teacher Table " + tran_orcl.SQLErrText);
    if (transfer.newNumber != transfer.number)
        messageBox(title, "Serial No " + QString::number(transfer.number) +
                              " already exists in the Teachers Table.");
    if (!transferTeacher(transfer)) {
        messageBox(title,
                   "Error in Updating New (Max) Serial Number into Teacher Table " + tran_orcl.SQLErrText);
        st_tch2transfer->setText(transfer.name);
        if (transfer.toName != tschnm) readSchoolsAgain();
        if (form) form->readAgain();
        return;
    }
    if (form) form->readAgain();
    messageBox(title, teacher + " successfully transferred" + way);
}
