#include "platform/ui/printer.h"

#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windowsystem.h"

#include <QDialogButtonBox>
#include <QDir>
#include <QFileInfo>
#include <QPrintDialog>
#include <QPrintEngine>
#include <QPrinter>
#include <QPushButton>
#include <QRegularExpression>

/// Under this key Qt keeps what is set under Properties: a name, its value, the next name ...
constexpr auto propertiesKey = QPrintEngine::PrintEnginePropertyKey(0xfe00);

static const std::pair<QPrinter::DuplexMode, QString> sides[] = {
    {QPrinter::DuplexNone, "one-sided"},
    {QPrinter::DuplexLongSide, "two-sided-long-edge"},
    {QPrinter::DuplexShortSide, "two-sided-short-edge"}};

static Printer printerOf(const QPrinter& device) {
    Printer printer{.name = device.printerName(),
                    .file = device.outputFileName(),
                    .page = device.pageLayout(),
                    .isGrey = device.colorMode() == QPrinter::GrayScale,
                    .once = {{"copies", QString::number(device.copyCount())}}};
    for (const auto& [duplex, name] : sides)
        if (duplex == device.duplex()) printer.sides = name;
    if (device.pageOrder() == QPrinter::LastPageFirst) printer.once["outputorder"] = "reverse";

    // Pages per sheet, covers or a later hour are meant for one print, as the choice of pages is.
    static const QRegularExpression ofOnePrint("^(page|number|job)-");
    const QStringList properties = device.printEngine()->property(propertiesKey).toStringList();
    for (qsizetype i = 0; i + 1 < properties.size(); i += 2)
        (properties[i].contains(ofOnePrint) ? printer.once : printer.options)[properties[i]] =
            properties[i + 1];
    return printer;
}

Printer& printer() {
    static Printer chosen = printerOf(QPrinter(QPrinter::HighResolution));
    return chosen;
}

QString fileInPlaceOfPrinter(const QString& jobTitle) {
    if (!testAnswers().printTo.isEmpty()) return testAnswers().printTo;
    const QFileInfo file(printer().file);
    const bool isNew = !file.filePath().isEmpty() && !file.exists() && file.dir().exists();
    return isNew ? file.filePath() : askSaveFile("Print to a file", {"PDF (*.pdf)"}, jobTitle);
}

/// Shows Qt's dialog, which writes into its printer even what is cancelled then: it gets one of its own.
static bool askPrinter(Printer& chosen) {
    QPrinter device(QPrinter::HighResolution);
    if (!chosen.name.isEmpty()) device.setPrinterName(chosen.name);
    if (!chosen.file.isEmpty()) device.setOutputFileName(chosen.file);
    device.setPageLayout(chosen.page);
    device.setColorMode(chosen.isGrey ? QPrinter::GrayScale : QPrinter::Color);
    for (const auto& [duplex, name] : sides)
        if (name == chosen.sides) device.setDuplex(duplex);

    QPrintDialog dialog(&device, WindowSystem::instance().front());
    if (!chosen.file.isEmpty()) device.setOutputFormat(QPrinter::PdfFormat); // the dialog prefers printers
    dialog.setWindowTitle("Printer Setup");
    dialog.setOptions(QPrintDialog::PrintToFile | QPrintDialog::PrintShowPageSize);
    if (auto* buttons = dialog.findChild<QDialogButtonBox*>())
        if (auto* ok = buttons->button(QDialogButtonBox::Ok)) ok->setText("OK"); // Qt says "Print"
    Wait wait;
    if (dialog.exec() != QDialog::Accepted) return false;

    Printer answer = printerOf(device);
    // Properties begin anew with each dialog. Where nobody has looked at them, the former ones hold.
    const auto* properties = dialog.findChild<QDialog*>();
    if (answer.name == chosen.name && !(properties && properties->testAttribute(Qt::WA_WState_Created))) {
        answer.page = chosen.page;
        answer.options = chosen.options;
    }
    chosen = answer;
    return true;
}

bool printerSetup() {
    TestAnswers& answers = testAnswers();
    if (!answers.on) return askPrinter(printer());
    answers.log << "Printer Setup";
    if (answers.boxes.empty()) {
        answers.fail("Nobody expected the printer dialog");
        return false;
    }
    const int answer = answers.boxes.front();
    answers.boxes.pop_front();
    return answer == 1;
}
