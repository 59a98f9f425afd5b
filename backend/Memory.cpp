/*
 * Makes glibc keep freed memory for reuse until it is asked to return it; with other libraries
 * nothing happens.
 */
#include "backend/Memory.h"
#include <cstdlib>
#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace Backend
{
void SetUpMemory()
{
#ifdef __GLIBC__
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    mallopt(M_ARENA_MAX, 2);
#endif
}

void GiveBackUnusedMemory()
{
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}
}
