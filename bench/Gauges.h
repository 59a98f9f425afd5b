#pragma once
#include <algorithm>
#include <ctime>
#include <fstream>
#include <malloc.h>
#include <unistd.h>
#include <utility>

/// Milliseconds.
inline double TimeOn(clockid_t clock)
{
    timespec time{};
    clock_gettime(clock, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

/// Processor time of this thread, or of all: unlike wall-clock time, it is meaningful even on a busy machine.
inline double ThreadTime() { return TimeOn(CLOCK_THREAD_CPUTIME_ID); }
inline double ProcessTime() { return TimeOn(CLOCK_PROCESS_CPUTIME_ID); }

/// Measures this thread's processor time in laps. Never more than the wall-clock time: some virtual machines forget to count, and then add
/// a tenth of a second at once.
class Stopwatch
{
public:
    double Lap() ///< since the last one
    {
        const double thread = ThreadTime(), wall = TimeOn(CLOCK_MONOTONIC);
        return std::min(thread - std::exchange(_thread, thread), wall - std::exchange(_wall, wall));
    }

private:
    double _thread = ThreadTime(), _wall = TimeOn(CLOCK_MONOTONIC);
};

template <class F> double TimeOf(F&& work)
{
    Stopwatch watch;
    work();
    return watch.Lap();
}

inline double MegabytesInUse()
{
    const struct mallinfo2 heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) / 1e6;
}

/// Of the whole program, including its libraries and, with software drawing, its textures.
inline double MegabytesResident()
{
    long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return double(resident) * double(sysconf(_SC_PAGESIZE)) / 1e6;
}
