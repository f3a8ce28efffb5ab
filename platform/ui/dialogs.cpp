/*
 * Shows notices and questions, or takes the answers that a test has prepared. Both messageBox()
 * and ask() go through showBox(), which returns the number of a button; ask() turns that into an
 * Answer. While the window system is ending no box opens: a notice is dropped and a question
 * counts as refused.
 */
#include "platform/ui/dialogs.h"

#include "platform/ui/answeredbox.h"
#include "platform/ui/script.h"
#include "platform/ui/windowsystem.h"

#include <QFontDatabase>
#include <QGridLayout>

namespace {

QString invalidTitle = "Invalid value";

/// Qt leaves too little room for the title beside the window manager's buttons.
void fitTitle(QMessageBox& box) {
    const QFontMetrics letters(QFontDatabase::systemFont(QFontDatabase::TitleFont));
    const int width = letters.horizontalAdvance(box.windowTitle()) + 120;
    // An item without height in a row of its own, across all columns, widens the box and leaves
    // the text where it is.
    if (auto* grid = qobject_cast<QGridLayout*>(box.layout()))
        grid->addItem(new QSpacerItem(width, 0), grid->rowCount(), 0, 1, grid->columnCount());
}

/// Returns the number of the button that the user has pressed or a test has prepared.
int showBox(QMessageBox::Icon icon, const QString& title, const QString& text,
            QMessageBox::StandardButtons buttons, QMessageBox::StandardButton preset,
            bool mustAnswer = false) {
    const QList<QMessageBox::StandardButton> order = {QMessageBox::Yes, QMessageBox::No, QMessageBox::Cancel};
    WindowSystem::instance().showClosing();
    TestAnswers& answers = testAnswers();
    if (answers.on) {
        answers.log << title + ": " + text;
        if (answers.boxes.empty()) {
            // A copy, so that the function outlives its own call even if it replaces answers.fail.
            const auto fail = answers.fail; // `fail` may still prepare the answer
            fail("Nobody expected the box \"" + title + "\": " + text);
        }
        // Still nothing prepared: ask() makes its refusal of this, and messageBox() ignores it.
        if (answers.boxes.empty()) return int(Answer::Cancel);
        const int answer = answers.boxes.front();
        answers.boxes.pop_front();
        return answer;
    }
    QString lines = text;
    // The pair goes first, or "\r\n" would end up as two line breaks.
    lines.replace("\r\n", "\n").replace('\r', '\n').replace('\t', "        ");
    QWidget* const about = WindowSystem::instance().front();
    if (about && !about->isActiveWindow()) about->raise(); // so that it can be seen what the box is about
    AnsweredBox box(icon, title, lines, buttons, about);
    if (mustAnswer) box.closeByButtonsOnly();
    // Otherwise Qt guesses the format, and a text that looks like HTML would lose its tags.
    box.setTextFormat(Qt::PlainText);
    box.setDefaultButton(preset);
    fitTitle(box);
    Wait wait;
    // The order above follows the values of Answer: No has index 1 and gives 2. OK isn't in the
    // list, so -1 becomes 0.
    return int(order.indexOf(QMessageBox::StandardButton(box.exec()))) + 1;
}

} // namespace

void messageBox(const QString& title, const QString& text) {
    if (WindowSystem::instance().isEnding()) return;
    showBox(QMessageBox::Information, title, text, QMessageBox::Ok, QMessageBox::Ok);
}

Answer ask(const QString& title, const QString& text, Buttons buttons, Answer preset) {
    const bool canCancel = buttons == Buttons::YesNoCancel;
    const Answer refusal = canCancel ? Answer::Cancel : Answer::No;
    if (text.isNull() || WindowSystem::instance().isEnding()) return refusal;
    QMessageBox::StandardButtons all = QMessageBox::Yes | QMessageBox::No;
    all.setFlag(QMessageBox::Cancel, canCancel);
    const int answer = showBox(QMessageBox::Question, title, text, all,
                               preset == Answer::Yes  ? QMessageBox::Yes
                               : preset == Answer::No ? QMessageBox::No
                                                      : QMessageBox::Cancel,
                               buttons == Buttons::YesNoOnly);
    // Any other number, such as 0 or 3, is a refusal: Cancel where the box has that button, else
    // No.
    return answer == int(Answer::Yes) || answer == int(Answer::No) ? Answer(answer) : refusal;
}

bool agrees(const QString& title, const QString& question) {
    return ask(title, question, Buttons::YesNo, Answer::No) == Answer::Yes;
}

void setInvalidValueTitle(const QString& title) { invalidTitle = title; }
QString invalidValueTitle() { return invalidTitle; }

TestAnswers& testAnswers() {
    // One object for the whole program, made at the first call; tests and showBox() share it.
    static TestAnswers answers;
    return answers;
}
