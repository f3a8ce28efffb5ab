#include "dcf/sectioncontrols.h"
#include "dcf/teacherrows.h"
#include "dcf/w_master.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"

static void addTeacher(w_master& form) {
    if (!form.writes("VEMU2K_TEACHER") || form.school().closed || !form.saveSection()) return;
    form.readAgain();           // another copy of the program may have added teachers
    form.dw_master->setFocus(); // the arrow keys choose teachers, even if none is added
    if (form.school().posts <= form.school().teachers)
        return messageBox("Add Teacher", "Maximum limit of teachers specified on Page 1 of DCF reached.");
    addTeachers(form, 1, highestNumber(form.school()) + 1);
    DataView& teachers = *form.dw_master;
    teachers.filter({}); // a filter would hide the new teacher
    form.readAgain();
    const School& school = form.school(); // the sort can have put the new teacher anywhere
    teachers.setCurrentRow(teachers.findRow({school.code, school.year, highestNumber(school)}));
    teachers.setCurrentColumn("TCHCODE");
}

/// Deletes the current teacher alone: unsaved answers about the others stay on the screen.
static void deleteTeacher(w_master& form) {
    DataView& teachers = *form.dw_master;
    teachers.setFocus();
    const QString title = "Delete Teacher information...";
    const int row = teachers.currentRow();
    if (!form.writes("VEMU2K_TEACHER") || form.school().closed || row == 0 ||
        !agrees(title, "Are you sure to delete the selected information ?"))
        return;
    if (!teachers.row(row).isStored() || form.change([&] { return teachers.eraseRow(row); }, title, row))
        teachers.forgetRow(row);
}

/// Names the teacher of the current row in the transfer window, with `before` in front of the name.
static void handOver(w_master& form, bool transfers, const QString& before = {}) {
    if (!form.writes("VEMU2K_TEACHER") || !transfers) return;
    const int row = form.dw_master->currentRow();
    const QString number = form.dw_master->text(row, "SLNO"), school = form.school().code;
    Window* transfer = findWindow("w_schlist4tch");
    if (number.isEmpty() || form.dw_master->isEntryRow(row)) {
        if (transfer) transfer->close(); // the row has no teacher
        return;
    }
    if (!transfer) openWindow("w_schlist4tch", number + ", " + school, &form);
    transfer = findWindow("w_schlist4tch");
    if (!transfer) return;
    const auto write = [&](const char* label, const QString& text) {
        transfer->control<Label>(label)->setText(text);
    };
    write("st_tch2transfer", before + trimmed(form.dw_master->text(row, "TCHNAME")));
    write("st_slno", number);
    write("st_4", school);
    write("st_schsrcname", form.school().name);
}

void addTeacherControls(w_master& form) {
    auto* st_regu = form.addControl<Label>("st_regu", " Regular Teachers:");
    auto* st_para = form.addControl<Label>("st_para", " Para Teachers:");
    auto* cb_del = form.addControl<Button>("cb_del", "De&lete");
    auto* cb_add = form.addControl<Button>("cb_add", "&Add");
    auto* cbx_transfertch = form.addControl<CheckBox>("cbx_transfertch", "&Transfer Teacher");

    form.on(cb_add, "clicked", [&form] { addTeacher(form); });
    form.on(cb_del, "clicked", [&form] { deleteTeacher(form); });
    form.on(cbx_transfertch, "clicked", [&form, cbx_transfertch] {
        if (cbx_transfertch->isChecked())
            handOver(form, true, "Teacher Name: ");
        else if (Window* transfer = findWindow("w_schlist4tch"))
            transfer->close();
    });
    form.dw_master->on.rowfocuschanged = [&form, cbx_transfertch](int row) {
        form.dw_master->setHighlight(form.dw_master->rowCount() > 1 ? row : 0);
        handOver(form, cbx_transfertch->isChecked());
    };
    form.dw_master->on.updateend = [&form, cbx_transfertch](int, int, int) {
        // The teacher may have a new name. A transfer window that the user has closed stays closed.
        handOver(form, cbx_transfertch->isChecked() && findWindow("w_schlist4tch"));
    };
    form.whenRead([=, &form] {
        st_regu->setText(" Regular Teachers : " + QString::number(form.school().regularPosts));
        st_para->setText(" Para Teachers : " + QString::number(form.school().paraPosts));
        cb_del->setEnabled(!form.school().closed);
        cb_add->setEnabled(!form.school().closed);
    });
}
