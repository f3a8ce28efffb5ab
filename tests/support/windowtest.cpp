/*
 * Gives each test a fresh folder, an empty printer and empty lists of answers, and checks at its
 * end that every prepared answer was used.
 */
#include "tests/support/windowtest.h"

#include "platform/system/clock.h"
#include "platform/system/folders.h"
#include "platform/ui/printer.h"

WindowTest::WindowTest() {
    useFolder(m_folder.path());
    printer() = {}; // whatever this machine has
    testAnswers() = {};
    testAnswers().on = true;
    testAnswers().fail = [](const QString& fault) { ADD_FAILURE() << fault.toStdString(); };
}

WindowTest::~WindowTest() {
    // Has to come before the checks: boxes that appear while the windows go still take their
    // answers from the lists.
    endApplication();
    settle();
    const TestAnswers& answers = testAnswers();
    EXPECT_TRUE(answers.boxes.empty()) << answers.boxes.size() << " expected boxes never came";
    EXPECT_TRUE(answers.windows.empty()) << answers.windows.size() << " expected windows never came";
    EXPECT_TRUE(answers.files.empty()) << answers.files.size() << " expected file dialogs never came";
    setClock({});
}

Window& openedWindow(const QString& className) {
    settle();
    Window* window = findWindow(className);
    if (!window) throw std::runtime_error(className.toStdString() + " isn't open");
    return *window;
}
