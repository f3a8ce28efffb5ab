#pragma once

#include "tests/support/answers.h"

/// The first box without a prepared answer gets a Yes, after another copy of the program has done `change`.
inline void answerAfter(const std::function<void()>& change) {
    testAnswers().fail = [change, before = testAnswers().fail](const QString&) {
        const auto others = change;
        testAnswers().fail = std::function(before);
        others();
        answer(Answer::Yes);
    };
}
