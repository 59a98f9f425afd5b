#include "engine/services/Device.h"
#include <cstdlib>
#include <malloc.h>
#include <thread>
#include <unistd.h>

namespace Engine
{
namespace
{
constexpr struct { std::string_view code, name; } kLanguageCodes[] = {
    {"ar", "Arabic"},   {"es", "Spanish"}, {"fr", "French"},  {"id", "Indonesian"}, {"it", "Italian"},
    {"ja", "Japanese"}, {"ko", "Korean"},  {"nl", "Dutch"},   {"pt", "Portuguese"}, {"ru", "Russian"},
    {"th", "Thai"},     {"tr", "Turkish"}, {"zh", "Chinese"}, {"vi", "Vietnamese"}};

/// The first variable that is set decides, as for every program: "fr_CA.UTF-8".
std::string_view LanguageOfUser()
{
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
    {
        const char* value = std::getenv(variable);
        if (!value || !*value) continue;
        const std::string_view locale = value, code = locale.substr(0, locale.find_first_of("_.@"));
        for (const auto& known : kLanguageCodes)
            if (known.code == code) return known.name;
        break;
    }
    return "English";
}
}

Device::Device() : language(LanguageOfUser())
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
