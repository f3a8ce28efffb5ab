/*
 * Keeps a catalogue of pipelines by name and runs the one that DataObject names, showing the
 * counts in the dialog that is open. Entries are functions, so a pipeline is made only when it is
 * started. During a run the progress callback carries the counters to the labels; afterwards
 * pipelineError turns a result code into text.
 */
#include "app/uo_pipe.h"

#include "platform/ui/controls.h"
#include "platform/ui/windows.h"

#include <map>

/// The catalogue lies in a function, which makes it at the first call: other libraries may enter pipelines
/// before the objects of this file are made.
static std::map<QString, std::function<Pipeline()>>& entries() {
    static std::map<QString, std::function<Pipeline()>> all;
    return all;
}

PipelineEntry::PipelineEntry(const QString& name, std::function<Pipeline()> make) {
    // Names are kept in lower case, as Start looks them up. A second entry under the same name
    // replaces the first.
    entries()[name.toLower()] = std::move(make);
}

// w_dem_data goes before w_dem_codes if both are open. Without a dialog or without the label
// nothing is shown, so a pipeline can run unseen.
static void show(const char* counter, qint64 count) {
    const Window* dialog = findWindow("w_dem_data");
    if (!dialog) dialog = findWindow("w_dem_codes");
    if (auto* label = dialog ? dialog->control<Label>(counter) : nullptr)
        label->setText(QString::number(count));
}

uo_pipe::uo_pipe() {
    // Captures the object itself, so each call reads the counters as they stand at that moment.
    progress = [this] {
        show("st_read", rowsRead);
        show("st_written", rowsWritten);
        show("st_error", rowsInError);
    };
}

int uo_pipe::Start(Transaction& source, Transaction& destination, const Values& arguments) {
    show("st_time", 0);
    const auto found = entries().find(DataObject.trimmed().toLower());
    if (found != entries().end()) return run(found->second(), source, destination, arguments);
    run({}, source, destination, {}); // an empty run sets the counts to 0
    // Set after the empty run, which therefore cannot overwrite it. The -1 returned next reads
    // "Pipe open failed" in pipelineError.
    fault = "There is no pipeline named " + DataObject + '.';
    return -1;
}

QString pipelineError(int code, const QString& pipeline) {
    static const std::map<int, QString> texts{{1, "Some rows were refused"},
                                              {-1, "Pipe open failed"},
                                              {-2, "Too many columns"},
                                              {-3, "Table already exists"},
                                              {-4, "Table does not exist"},
                                              {-5, "Missing connection"},
                                              {-6, "Wrong arguments"},
                                              {-7, "Column mismatch"},
                                              {-8, "Fatal SQL error in source"},
                                              {-9, "Fatal SQL error in destination"},
                                              {-10, "Maximum number of errors exceeded"},
                                              {-12, "Bad table syntax"},
                                              {-13, "Key required but not supplied"},
                                              {-15, "Pipe already in progress"},
                                              {-16, "Error in source database"},
                                              {-17, "Error in destination database"},
                                              {-18, "Destination database is read-only"}};
    // A code that is not listed, such as -11, leaves the text empty but still names the pipeline.
    const auto text = texts.find(code);
    return "Error : " + (text == texts.end() ? QString() : text->second) + ". Error Object : '" + pipeline +
           "'";
}
