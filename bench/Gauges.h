#pragma once
#include <ctime>
#include <malloc.h>

/// Milliseconds.
inline double TimeOn(clockid_t clock)
{
    timespec time{};
    clock_gettime(clock, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

/// For which this thread, or all of them, have used a processor: unlike the clock on the wall, that holds on a busy machine, too.
inline double ThreadTime() { return TimeOn(CLOCK_THREAD_CPUTIME_ID); }
inline double ProcessTime() { return TimeOn(CLOCK_PROCESS_CPUTIME_ID); }

template <class F> double TimeOf(F&& work)
{
    const double before = ThreadTime();
    work();
    return ThreadTime() - before;
}

inline double MegabytesInUse()
{
    const struct mallinfo2 heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) / 1e6;
}
