#include "current/globals.h"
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
///     clerk               the days that belong to every test run
///     clerk SECONDS SEED  others, from this seed on; 0 seconds: this one alone, with all that he does

namespace {

/// What he does in one window, one thing after the other.
struct Day {
    struct Act {
        bool types; ///< into a cell, and looks
        unsigned dice;
    };
    size_t room;
    std::vector<Act> acts;
};

Day makeDay(unsigned seed) {
    std::mt19937 dice(seed);
    Day day{seed * 7 % rooms().size(), {}}; // so that the first seeds meet windows of all kinds
    for (int question = 0; question < 6; question++) {
        for (unsigned i = 1 + dice() % 4; i > 0; i--) day.acts.push_back({false, unsigned(dice())});
        day.acts.push_back({true, unsigned(dice())});
    }
    return day;
}

Window* waitForWindow(const char* name) {
    for (int tries = 0; tries < 2000; tries++) {
        QThread::msleep(5);
        Window* window = see([&] { return findWindow(name); });
        if (window && see([&] { return window->isActiveWindow(); })) return window;
    }
    std::puts("The window didn't open.");
    _exit(1);
}

/// The clerk's own thread. The program ends with him, whatever is open: 0, or the number of the act that
/// showed a fault.
[[noreturn]] void work(const Day& day) {
    const Room& room = rooms()[day.room];
    Window* window = waitForWindow(room.window);
    Clerk clerk(window);
    see([&] { return enter(*window, room), true; });
    std::printf("%s%s:", room.name, room.section ? (' ' + std::to_string(room.section)).c_str() : "");
    for (size_t i = 0; i < day.acts.size(); i++) {
        const auto [types, dice] = day.acts[i];
        const QString fault = types ? clerk.typeAndLook(dice) : clerk.doSomething(dice);
        if (fault.isEmpty()) continue;
        std::printf("\n    %s\n", qPrintable(fault));
        _exit(int(i) + 1);
    }
    std::puts("");
    _exit(0);
}

/// The program in which the clerk works. It is one of its own, so that a crash can be told, too.
[[noreturn]] void live(const Day& day) {
    alarm(120);
    std::setvbuf(stdout, nullptr, _IONBF, 0);
    int count = 1;
    char name[] = "clerk", *arguments[] = {name, nullptr};
    QApplication application(count, arguments);
    QApplication::setStyle("Fusion");
    QApplication::setFont(QFont("DejaVu Sans", 9));
    openOffice();
    const Room& room = rooms()[day.room];
    std::thread(work, day).detach();
    runApplication([&] { openWindow(room.window, room.parameter); });
    _exit(0); // the clerk has closed the last window
}

struct Outcome {
    size_t fault; ///< number of the act; 0: none
    QByteArray story;
};

Outcome run(const Day& day) {
    QTemporaryDir folder;
    int ends[2];
    if (pipe(ends) != 0) qFatal("No pipe");
    const pid_t child = fork();
    if (child == 0) {
        dup2(ends[1], STDOUT_FILENO);
        dup2(ends[1], STDERR_FILENO);
        close(ends[0]);
        useFolder(folder.path());
        live(day);
    }
    close(ends[1]);
    Outcome outcome{day.acts.size(), {}};
    char part[4096];
    for (ssize_t size; (size = read(ends[0], part, sizeof part)) > 0;) outcome.story.append(part, size);
    close(ends[0]);
    int status = 0;
    waitpid(child, &status, 0);
    if (WIFEXITED(status) && size_t(WEXITSTATUS(status)) <= day.acts.size())
        outcome.fault = size_t(WEXITSTATUS(status));
    else
        outcome.story += "\n    The program has crashed or hangs.\n";
    return outcome;
}

/// Leaves out the acts without which the fault still comes: first many at once, then single ones.
Outcome shorten(Day day, Outcome outcome) {
    day.acts.resize(outcome.fault);
    for (size_t part = day.acts.size() - 1; part > 0; part /= 2)
        for (size_t from = 0; from + part < day.acts.size();) {
            Day shorter = day;
            shorter.acts.erase(shorter.acts.begin() + long(from), shorter.acts.begin() + long(from + part));
            const Outcome again = run(shorter);
            if (!again.fault) {
                from += part;
                continue;
            }
            shorter.acts.resize(again.fault);
            day = shorter;
            outcome = again;
        }
    return outcome;
}

} // namespace

int main(int count, char** arguments) {
    for (int tries = 0; !hasWindowManager(); tries++)
        if (tries == 20)
            return std::puts("There is no screen with a window manager: tests/clerk/run has one."), 1;
    constexpr unsigned usual = 6;
    const int seconds = count > 1 ? atoi(arguments[1]) : -1;
    unsigned seed = count > 2 ? unsigned(atoi(arguments[2])) : 1;
    QTemporaryDir folder;
    useFolder(folder.path());
    qputenv("XDG_RUNTIME_DIR", folder.path().toUtf8());
    openDistrict(); // each day begins with a copy
    tran_orcl.disconnect();

    int asked = 0, faults = 0;
    QElapsedTimer time;
    time.start();
    for (unsigned day = 0; seconds < 0 ? day < usual : day == 0 || time.elapsed() < seconds * 1000LL;
         day++, seed++) {
        const Outcome outcome = run(makeDay(seed));
        asked += int(outcome.story.count(Clerk::question));
        if (seconds == 0) std::printf("%s", outcome.story.constData());
        if (!outcome.fault) continue;
        faults++;
        std::printf("Seed %u: %s", seed, shorten(makeDay(seed), outcome).story.constData());
        std::fflush(stdout);
    }
    std::printf("%d questions, %d faults, %.0f seconds.\n", asked, faults, double(time.elapsed()) / 1000);
    return faults ? 1 : 0;
}
