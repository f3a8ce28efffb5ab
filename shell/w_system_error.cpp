#include "shell/w_system_error.h"

#include "app/exit.h"
#include "platform/data/catalogue.h"
#include "platform/data/shapes.h"
#include "platform/system/clock.h"
#include "platform/system/text.h"
#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/windows.h"
#include "shell/scripterror.h"

#include <QBoxLayout>

static const WindowEntry<w_system_error> w_system_error_entry("w_system_error");

ScriptError scriptError;

static const DefinitionEntry d_system_error("d_system_error", [] {
    Definition d;
    d.title = "System Error";
    d.columns = {{.name = "errornum"},           {.name = "message", .width = 1000},
                 {.name = "where", .width = 60}, {.name = "object", .width = 60},
                 {.name = "event", .width = 60}, {.name = "line"}};
    makeForm(d, {{"errornum", "Error Number", 10},
                 {"message", "Error Message", 60},
                 {"where", "Window/Menu", 40},
                 {"object", "Object", 40},
                 {"event", "Event", 40},
                 {"line", "Line Number", 10}});
    Cell* message = findCell(d, "message");
    message->lines = 5;
    message->wrap = true;
    return d;
});

w_system_error::w_system_error() : Window(ModalNoClose) {
    setWindowTitle("System Error");
    dw_error = add<DataView>("dw_error");
    dw_error->setReadOnly(true);
    dw_error->setFocusPolicy(Qt::NoFocus);
    dw_error->setMinimumSize(105 * fontMetrics().averageCharWidth(), 18 * fontMetrics().lineSpacing());
    auto* cb_exit = add<Button>("cb_exit", "Exit The Program");
    auto* cb_continue = add<Button>("cb_continue", "&Continue");
    auto* cb_print = add<Button>("cb_print", "&Print");
    setDefaultButton(cb_exit);
    setTabOrder(cb_continue, cb_exit);
    setTabOrder(cb_exit, cb_print);
    on(cb_exit, "clicked", [this] { endProgram(*this); });
    on(cb_continue, "clicked", [this] { close(); });
    on(cb_print, "clicked", [this] { print(); });

    auto* buttons = new QHBoxLayout;
    for (Button* button : {cb_exit, cb_continue, cb_print}) buttons->addWidget(button);
    auto* layout = new QVBoxLayout(body());
    layout->addWidget(dw_error, 1);
    layout->addLayout(buttons);
}

void w_system_error::open() {
    dw_error->setDefinition("d_system_error");
    const int row = dw_error->insertRow();
    dw_error->setItem(row, "errornum", QString::number(scriptError.number));
    dw_error->setItem(row, "message", scriptError.text);
    dw_error->setItem(row, "where", scriptError.window);
    dw_error->setItem(row, "object", scriptError.object);
    dw_error->setItem(row, "event", scriptError.event);
    dw_error->setItem(row, "line", QString::number(scriptError.line));
}

/// Prints the error in eight plain lines.
void w_system_error::print() {
    const char* const labels[] = {"Error Number  : ", "Error Message : ", "Window/Menu   : ",
                                  "Object        : ", "Event         : ", "Line Number   : "};
    QStringList lines = {"System error message - " + QLocale().toString(today(), QLocale::ShortFormat) +
                             " - " + dateText(now(), "HH:mm:ss"),
                         " "};
    for (int column = 1; column <= 6; column++)
        lines << labels[column - 1] + dw_error->item(1, column).text();

    Definition plain{.title = "System Error"};
    plain.columns = {{.name = "line", .width = 1000}};
    plain.detail = {
        {.lines = {{{.column = "line", .look = Look::Label, .chars = 90, .wrap = true, .font = "monospace"}}},
         .frame = false}};
    DataView page;
    page.setDefinition(plain);
    for (const QString& line : lines) page.setItem(page.insertRow(), "line", line);
    page.print(false);
}
