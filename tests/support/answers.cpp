/*
 * Queues prepared answers in the lists that testAnswers() shares with the boxes, and reads the log
 * kept there.
 */
#include "tests/support/answers.h"

#include "tests/support/user.h"

#include <gtest/gtest.h>

void answer(Answer button) { testAnswers().boxes.push_back(int(button)); }
void answerOk() { answer(Answer::Yes); }
void answerFile(const QString& file) { testAnswers().files.push_back(file); }

void inNextWindow(std::function<void(Window&)> script) {
    // Runs later, so the script is copied. An exception becomes a test failure here and doesn't
    // leave through the window's code.
    testAnswers().windows.push_back([=](Window& window) {
        try {
            settle();
            script(window);
            settle();
        } catch (const std::exception& fault) {
            ADD_FAILURE() << fault.what();
        }
    });
}

QStringList boxes() { return testAnswers().log; }
QString lastBox() { return boxes().isEmpty() ? QString() : boxes().last(); }
