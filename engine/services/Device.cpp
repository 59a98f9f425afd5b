#include "engine/services/Device.h"
#include <malloc.h>
#include <thread>
#include <unistd.h>

namespace Engine
{
Device::Device()
{
    memoryMegabytes = int(int64_t(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGESIZE) / (1024 * 1024));
    cores = int(std::max(1u, std::thread::hardware_concurrency()));
}

Device::Memory Device::Used()
{
    const struct mallinfo2 info = mallinfo2();
    return {int64_t(info.uordblks + info.hblkhd), int64_t(info.arena + info.hblkhd)};
}

bool Device::OpenUrl(const std::string& url)
{
    // Addresses come from files, some of them from outside: no program of this machine may be started by one.
    if (!url.starts_with("https://") && !url.starts_with("http://")) return false;
    if (browser) browser(url);
    return bool(browser);
}
}
