#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"

#include <QApplication>
#include <QDialogButtonBox>
#include <QPrintDialog>
#include <QPrinter>
#include <QPushButton>

QPrinter& printer() {
    static QPrinter chosen(QPrinter::HighResolution);
    if (!testAnswers().printTo.isEmpty()) chosen.setOutputFileName(testAnswers().printTo);
    return chosen;
}

bool printerSetup() {
    const QString title = "Printer Setup";
    TestAnswers& answers = testAnswers();
    if (answers.on) {
        answers.log << title;
        if (answers.boxes.empty()) {
            answers.fail("Nobody expected the printer dialog");
            return false;
        }
        const int answer = answers.boxes.front();
        answers.boxes.pop_front();
        return answer == 1;
    }
    QPrintDialog dialog(&printer(), QApplication::activeWindow());
    dialog.setWindowTitle(title);
    dialog.setOptions(QPrintDialog::PrintToFile);
    if (auto* buttons = dialog.findChild<QDialogButtonBox*>())
        if (auto* ok = buttons->button(QDialogButtonBox::Ok)) ok->setText("OK"); // Qt says "Print"
    Wait wait;
    return dialog.exec() == QDialog::Accepted;
}
