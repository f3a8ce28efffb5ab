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
    return pattern.section("*.", 1, 1).section(' ', 0, 0).section(')', 0, 0);
}

} // namespace

QString askOpenFile(const QString& title, const QStringList& patterns, bool mustExist) {
    return askFile(title, patterns, [&](QFileDialog& dialog) {
        dialog.setFileMode(mustExist ? QFileDialog::ExistingFile : QFileDialog::AnyFile);
        if (!patterns.isEmpty()) dialog.setDefaultSuffix(ending(patterns.first()));
    });
}

QString askSaveFile(const QString& title, const QStringList& patterns, const QString& proposed) {
    return askFile(title, patterns, [&](QFileDialog& dialog) {
        dialog.setAcceptMode(QFileDialog::AcceptSave);
        const auto useEnding = [&](const QString& pattern) { dialog.setDefaultSuffix(ending(pattern)); };
        QObject::connect(&dialog, &QFileDialog::filterSelected, &dialog, useEnding);
        if (!patterns.isEmpty()) useEnding(patterns.first());
        dialog.selectFile(proposed);
    });
}
