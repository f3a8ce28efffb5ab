#include <gtest/gtest.h>
#include <QGuiApplication>

/// Fonts and pictures need an application, but no screen.
int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication application(argc, argv);
    return RUN_ALL_TESTS();
}
