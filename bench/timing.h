#pragma once

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <vector>

/// Milliseconds that a piece of work takes.
template <class Work> double milliseconds(Work work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

/// The median time of some runs, each with its preparation outside the clock.
template <class Prepare, class Work> double median(int runs, Prepare prepare, Work work) {
    std::vector<double> times;
    for (int i = 0; i < runs; i++) {
        prepare();
        times.push_back(milliseconds(work));
    }
    std::ranges::sort(times);
    return times[times.size() / 2];
}
template <class Work> double median(int runs, Work work) {
    return median(
        runs, [] {}, work);
}

inline void printLine(const char* what, double time, const char* aim = "") {
    std::printf("%-52s %9.2f ms   %s\n", what, time, aim);
    std::fflush(stdout);
}
