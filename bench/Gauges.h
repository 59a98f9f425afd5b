#pragma once
#include <ctime>
#include <malloc.h>

/// Milliseconds for which this thread has used a processor: unlike the clock on the wall, that holds on a busy machine, too.
inline double ThreadTime()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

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
