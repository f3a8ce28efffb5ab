#include <gtest/gtest.h>
#include <QApplication>
#include <QFont>
#include <QTemporaryFile>

/// One application object for all tests of a program: no screen needed, and the same look and sizes
/// everywhere. To watch a test on a real screen: QT_QPA_PLATFORM=xcb.
int main(int argc, char** argv) {
    QTemporaryFile screen;
    if (qEnvironmentVariable("QT_QPA_PLATFORM", "offscreen") == "offscreen" && screen.open()) {
        screen.write(R"({"screens": [{"name": "test", "x": 0, "y": 0, "width": 1366, "height": 768,
                         "logicalDpi": 96, "logicalBaseDpi": 96, "dpr": 1}]})");
        screen.flush();
        qputenv("QT_QPA_PLATFORM", "offscreen:configfile=" + screen.fileName().toLocal8Bit());
    }
    testing::InitGoogleTest(&argc, argv);
    QApplication application(argc, argv);
    QApplication::setStyle("Fusion");
    QApplication::setFont(QFont("DejaVu Sans", 9));
    return RUN_ALL_TESTS();
}
