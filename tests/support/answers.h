#pragma once

#include "platform/ui/dialogs.h"

/// Answers prepared for the boxes and dialogs to come, in their order. A test fails when one comes that it
/// didn't expect, or when one that it did expect stays away.

void answer(Answer button);           ///< for the next box
void answerOk();                      ///< for the next notice
void answerFile(const QString& file); ///< for the next file dialog; "" cancels it
/// What the user does in the next modal window that opens. It has to end with the window closed.
void inNextWindow(std::function<void(Window&)> script);

QStringList boxes(); ///< "title: text" of all boxes so far
QString lastBox();
