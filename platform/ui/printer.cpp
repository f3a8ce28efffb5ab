#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windowsystem.h"

#include <QDialogButtonBox>
#include <QDir>
#include <QFileInfo>
#include <QPrintDialog>
#include <QPrinter>
#include <QPushButton>

static std::unique_ptr<QPrinter>& chosen() {
    static auto printer = std::make_unique<QPrinter>(QPrinter::HighResolution);
    return printer;
}

QPrinter& printer() {
    if (!testAnswers().printTo.isEmpty()) chosen()->setOutputFileName(testAnswers().printTo);
    return *chosen();
}

bool preparePrinter(const QString& jobTitle) {
    QPrinter& device = printer();
    const QFileInfo file(device.outputFileName());
    const bool isReady =
        file.filePath().isEmpty() ? !device.printerName().isEmpty() : !file.exists() && file.dir().exists();
    if (isReady || !testAnswers().printTo.isEmpty()) return true;
    const QString chosen = askSaveFile("Print to a file", {"PDF (*.pdf)"}, jobTitle);
    if (!chosen.isEmpty()) device.setOutputFileName(chosen);
    return !chosen.isEmpty();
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
    QPrintDialog dialog(&printer(), WindowSystem::instance().front());
    dialog.setWindowTitle(title);
    dialog.setOptions(QPrintDialog::PrintToFile);
    if (auto* buttons = dialog.findChild<QDialogButtonBox*>())
        if (auto* ok = buttons->button(QDialogButtonBox::Ok)) ok->setText("OK"); // Qt says "Print"
    Wait wait;
    return dialog.exec() == QDialog::Accepted;
}
