#include "app/globals.h"
#include "platform/system/folders.h"
#include "platform/ui/windows.h"
#include "tests/clerk/clerk.h"
#include "tests/clerk/rooms.h"
#include "tests/support/census.h"

#include <cstdio>
#include <QApplication>
#include <QElapsedTimer>
#include <QTemporaryDir>
#include <QThread>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

/// A random clerk at the real windows, with the real mouse and keys of the screen. He does one to four things
/// and then types into a cell: it has to hold exactly this, and everything else is as it was.
///
///     clerk               the questions that belong to every test run
///     clerk SECONDS SEED  others, from this seed on; 0 seconds: this one alone

namespace {

struct Question {
    struct Step {
        int number;
        unsigned dice;
    };
    size_t room;
    std::vector<Step> steps;
    unsigned dice;
};

Question makeQuestion(unsigned seed) {
    std::mt19937 dice(seed);
    Question question{dice() % rooms().size(), {}, unsigned(dice())};
    for (unsigned i = 1 + dice() % 4; i > 0; i--)
        question.steps.push_back({int(dice() % unsigned(Clerk::stepCount())), unsigned(dice())});
    return question;
}

enum Outcome : char { Right, Wrong, NotAsked };

/// The clerk's own thread. The program ends with his answer, whatever is open.
[[noreturn]] void work(const Question& question) {
    const Room& room = rooms()[question.room];
    Window* window = nullptr;
    for (int tries = 0; !window && tries < 1000; tries++) {
        QThread::msleep(5);
        window = see([&] {
            Window* open = findWindow(room.window);
            return open && open->isActiveWindow() ? open : nullptr;
        });
    }
    if (!window) {
        std::puts("The window didn't open.");
        std::fflush(stdout);
        _exit(Wrong);
    }
    Clerk clerk(window);
    see([&] { return enter(*window, room), true; });
    for (const auto& [step, dice] : question.steps) clerk.doStep(step, dice);
    const QString fault = clerk.typeAndLook(question.dice);
    std::printf("%s %s: %s\n", room.name, room.section ? std::to_string(room.section).c_str() : "",
                qPrintable(clerk.story().join("; ")));
    if (!fault.isEmpty()) std::printf("    %s\n", qPrintable(fault));
    std::fflush(stdout);
    _exit(!fault.isEmpty() ? Wrong : clerk.wasAsked() ? Right : NotAsked);
}

/// In a program of its own, so that a crash is an answer, too.
[[noreturn]] void ask(const Question& question) {
    alarm(60);
    int count = 1;
    char name[] = "clerk", *arguments[] = {name, nullptr};
    QApplication application(count, arguments);
    QApplication::setStyle("Fusion");
    QApplication::setFont(QFont("DejaVu Sans", 9));
    openOffice();
    const Room& room = rooms()[question.room];
    std::thread(work, question).detach();
    const Value parameter = room.section ? Value("0200101 - GHSS Khedi") : room.parameter;
    runApplication([&] { openWindow(room.window, parameter); });
    QApplication::exec(); // he has closed it and looks for another cell
    _exit(NotAsked);
}

struct Answered {
    Outcome outcome;
    QByteArray story;
};

Answered run(const Question& question) {
    QTemporaryDir folder;
    int ends[2];
    if (pipe(ends) != 0) qFatal("No pipe");
    const pid_t child = fork();
    if (child == 0) {
        dup2(ends[1], STDOUT_FILENO);
        dup2(ends[1], STDERR_FILENO);
        close(ends[0]);
        useFolder(folder.path());
        ask(question);
    }
    close(ends[1]);
    Answered answered{Wrong, {}};
    char part[4096];
    for (ssize_t size; (size = read(ends[0], part, sizeof part)) > 0;) answered.story.append(part, size);
    close(ends[0]);
    int status = 0;
    waitpid(child, &status, 0);
    if (WIFEXITED(status) && WEXITSTATUS(status) <= NotAsked)
        answered.outcome = Outcome(WEXITSTATUS(status));
    else
        answered.story += "    The program ended.\n";
    return answered;
}

/// Leaves out the steps that the fault doesn't need.
Answered shorten(Question question, Answered answered) {
    for (size_t i = question.steps.size(); i-- > 0;) {
        Question shorter = question;
        shorter.steps.erase(shorter.steps.begin() + long(i));
        const Answered again = run(shorter);
        if (again.outcome != Wrong) continue;
        question = shorter;
        answered = again;
    }
    return answered;
}

} // namespace

int main(int count, char** arguments) {
    constexpr unsigned usual = 40;
    const int seconds = count > 1 ? atoi(arguments[1]) : -1;
    unsigned seed = count > 2 ? unsigned(atoi(arguments[2])) : 1;
    QTemporaryDir folder;
    useFolder(folder.path());
    qputenv("XDG_RUNTIME_DIR", folder.path().toUtf8());
    openDistrict(); // the questions copy it
    tran_orcl.disconnect();

    int asked = 0, wrong = 0;
    QElapsedTimer time;
    time.start();
    for (unsigned number = 0; seconds < 0 ? number < usual : number == 0 || time.elapsed() < seconds * 1000LL;
         number++, seed++) {
        const Question question = makeQuestion(seed);
        Answered answered = run(question);
        asked += answered.outcome != NotAsked;
        if (seconds == 0) std::printf("%s", answered.story.constData());
        if (answered.outcome != Wrong) continue;
        wrong++;
        answered = shorten(question, answered);
        std::printf("Seed %u: %s", seed, answered.story.constData());
        std::fflush(stdout);
    }
    std::printf("%d questions, %d wrong, %.0f seconds.\n", asked, wrong, double(time.elapsed()) / 1000);
    return wrong ? 1 : 0;
}
