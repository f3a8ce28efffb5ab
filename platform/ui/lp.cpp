#include "platform/ui/lp.h"

#include <QRegularExpression>

/// lp reads several options from one text: without quotes a value with a blank would bring another option.
static QString option(const QString& name, QString value) {
    value.replace('\\', "\\\\").replace('"', "\\\"");
    return name + "=\"" + value + '"';
}

ProgramResult sendToPrinter(const Printer& printer, const QString& pdf, const QString& title,
                            const QPageSize& paper) {
    // Without a number of copies the printing system would take the one that this user has set there.
    QMap<QString, QString> options{
        {"copies", "1"}, {"media", paper.key()}, {"sides", printer.sides}, {"Collate", "True"}};
    options.insert(printer.options);
    options.insert(printer.once);
    QStringList arguments{"-s", "-d", printer.name, "-t", title};
    for (const auto& [name, value] : options.asKeyValueRange()) arguments << "-o" << option(name, value);
    ProgramResult result = runProgram("lp", arguments << "--" << pdf);
    result.output.remove(QRegularExpression("^/\\S*lp: (Error - )?")); // before its reason
    return result;
}
