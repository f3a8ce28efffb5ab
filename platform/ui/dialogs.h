#pragma once

#include "platform/data/datastore.h"

#include <deque>
#include <QStringList>

class Window;

/// Every box and dialog that the platform shows goes through here, so that tests can answer in advance.

enum class Buttons : char {
    YesNo,
    YesNoCancel,
    YesNoOnly ///< when No drops typed text: neither Esc nor the close button answers
};
enum class Answer : char { Yes = 1, No = 2, Cancel = 3 };

/// A notice with an OK button. "\r" breaks the line, tabs indent.
void messageBox(const QString& title, const QString& text);
/// A question; closing it is never a Yes. With a null text it isn't asked and isn't answered Yes.
Answer ask(const QString& title, const QString& text, Buttons buttons = Buttons::YesNo,
           Answer preset = Answer::Yes);

/// A question before something that can't be taken back lightly: No is the preset answer.
bool agrees(const QString& title, const QString& question);

/// The title of the platform's own box for invalid values.
void setInvalidValueTitle(const QString& title);
QString invalidValueTitle();

/// A file to open or write; empty = cancelled. `patterns`: "Dump files (*.dmp)".
QString askOpenFile(const QString& title, const QStringList& patterns, bool mustExist = true);
QString askSaveFile(const QString& title, const QStringList& patterns, const QString& proposed = {});
/// Printer and page for the prints that follow; false = cancelled.
bool printerSetup();

/// Answers that a test has prepared. While they are on, no box waits for anybody; one that nobody prepared is
/// reported to `fail`.
struct TestAnswers {
    bool on = false;
    std::deque<int> boxes;                            ///< numbers of buttons; an OK box takes one too
    std::deque<std::function<void(Window&)>> windows; ///< a script for each modal window that opens
    std::deque<QString> files;                        ///< "" = cancelled
    QStringList log;                                  ///< "title: text" of every box shown
    std::function<void(const QString&)> fail;
    QString printTo; ///< prints go into this PDF
};
TestAnswers& testAnswers();
