#include "platform/system/folders.h"

#include <gtest/gtest.h>
#include <QGuiApplication>
#include <QTemporaryDir>

/// Fonts and pictures need an application, but no screen. The log has a folder of its own.
int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    const QTemporaryDir folder;
    useFolder(folder.path());
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication application(argc, argv);
    return RUN_ALL_TESTS();
}
