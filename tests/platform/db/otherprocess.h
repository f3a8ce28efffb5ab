#pragma once

#include <gtest/gtest.h>
#include <QFile>
#include <QProcess>

/// Runs a test of this program in a process of its own: one that is named DISABLED_, so that it runs nowhere
/// else. It finds the folder to work in with folderOfOtherProcess().
class OtherProcess : public QProcess {
public:
    OtherProcess(const QString& test, const QString& folder) {
        QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
        environment.insert("VEMU_TEST_FOLDER", folder);
        environment.insert("TMPDIR", folder); // so that its files go with the folder when it is killed
        setProcessEnvironment(environment);
        start(QFile::symLinkTarget("/proc/self/exe"),
              {"--gtest_also_run_disabled_tests", "--gtest_filter=" + test});
    }
    ~OtherProcess() override { stop(); }

    bool succeeds() { return waitForFinished() && exitStatus() == NormalExit && exitCode() == 0; }
    /// Waits until the other process has printed the text.
    bool says(const QByteArray& text) {
        QByteArray output;
        while (!output.contains(text) && waitForReadyRead()) output += readAll();
        return output.contains(text);
    }
    void stop() { // as a power cut does: nothing is tidied up
        kill();
        waitForFinished();
    }
};

inline QString folderOfOtherProcess() { return qEnvironmentVariable("VEMU_TEST_FOLDER"); }
