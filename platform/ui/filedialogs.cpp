/*
 * Asks the user for a file to open or to save to. Both public functions go through askFile, which
 * shows the dialog or, while test answers are on, takes the next prepared file instead; either way
 * an empty string means that nothing was chosen. What sets the two apart is the function they pass
 * to adapt the dialog and what they do with a name that lacks its ending.
 */
#include "platform/system/folders.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windowsystem.h"

#include <QFileDialog>

namespace {

QString askFile(const QString& title, const QStringList& patterns,
                const std::function<void(QFileDialog&)>& adapt) {
    TestAnswers& answers = testAnswers();
    if (answers.on) {
        answers.log << title;
        if (answers.files.empty()) {
            answers.fail("Nobody expected the file dialog \"" + title + "\"");
            return {};
        }
        const QString file = answers.files.front();
        answers.files.pop_front();
        return file;
    }
    QFileDialog dialog(WindowSystem::instance().front(), title, documentsFolder());
    dialog.setNameFilters(patterns);
    adapt(dialog);
    Wait wait;
    return dialog.exec() == QDialog::Accepted ? dialog.selectedFiles().value(0) : QString();
}

/// The ending that a pattern stands for: "dmp" in "Dump files (*.dmp)".
QString ending(const QString& pattern) {
    // Takes the first ending alone: "Images (*.jpg *.png)" gives "jpg". "All files (*)" has no
    // "*." and gives an empty string.
    return pattern.section("*.", 1, 1).section(' ', 0, 0).section(')', 0, 0);
}

/// Without the ending of its type no program opens a new file, and no dialog offers it again. Qt adds one to
/// names without a dot alone, but "Govt. School No. 5" has some.
QString withEnding(const QString& file, const QStringList& patterns, const QString& chosen) {
    const auto isOf = [&](const QString& pattern) {
        return file.endsWith(u'.' + ending(pattern), Qt::CaseInsensitive);
    };
    // An empty name is a cancelled dialog and must stay empty. The ending of any pattern will do:
    // "a.TXT" stays as it is even when "*.dmp" is chosen.
    const bool isWhole = file.isEmpty() || ending(chosen).isEmpty() || std::ranges::any_of(patterns, isOf);
    return isWhole ? file : file + u'.' + ending(chosen);
}

} // namespace

QString askOpenFile(const QString& title, const QStringList& patterns, bool mustExist) {
    const QString file = askFile(title, patterns, [&](QFileDialog& dialog) {
        dialog.setFileMode(mustExist ? QFileDialog::ExistingFile : QFileDialog::AnyFile);
        if (!patterns.isEmpty()) dialog.setDefaultSuffix(ending(patterns.first()));
    });
    // A file that exists keeps its name, even without an ending; only a new one is completed.
    return mustExist || QFile::exists(file) ? file : withEnding(file, patterns, patterns.value(0));
}

QString askSaveFile(const QString& title, const QStringList& patterns, const QString& proposed) {
    QString typed = fileName(proposed), chosen = patterns.value(0);
    for (;;) {
        typed = askFile(title, patterns, [&](QFileDialog& dialog) {
            dialog.setAcceptMode(QFileDialog::AcceptSave);
            dialog.setOption(QFileDialog::DontConfirmOverwrite); // the name may still lack its ending
            dialog.selectNameFilter(chosen);
            QObject::connect(&dialog, &QFileDialog::filterSelected, &dialog,
                             [&](const QString& pattern) { chosen = pattern; });
            dialog.selectFile(typed);
        });
        const QString file = withEnding(typed, patterns, chosen);
        const QString question = QFileInfo(file).fileName() + " already exists. Do you want to replace it?";
        // A "no" brings the dialog back with the same name and pattern. Cancelling ends the loop,
        // too, as no file has an empty name.
        if (!QFile::exists(file) || agrees(title, question)) return file;
    }
}
