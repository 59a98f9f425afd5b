#include "engine/services/Device.h"
#include "engine/text/Scripts.h"
#include <cstdlib>
#include <malloc.h>
#include <sstream>
#include <thread>
#include <unistd.h>

namespace Engine
{
namespace
{
std::string FirstSet(std::initializer_list<const char*> variables)
{
    for (const char* variable : variables)
        if (const char* value = std::getenv(variable); value && *value) return value;
    return {};
}

/// As in every program, the list of wishes ("de:fr_CA") comes before the locale ("fr_CA.UTF-8"), unless that is the plain "C".
std::string_view LanguageOfUser()
{
    const std::string locale = FirstSet({"LC_ALL", "LC_MESSAGES", "LANG"});
    std::istringstream wishes(locale.empty() || locale == "C" ? "" : FirstSet({"LANGUAGE"}) + ":" + locale);
    for (std::string wish; std::getline(wishes, wish, ':');)
        for (const LanguageName& known : kLanguageNames)
            if (known.code == wish.substr(0, wish.find_first_of("_.@"))) return known.english;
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
    // Addresses come from files, some of them from outside: none may start a program on this machine.
    if (!url.starts_with("https://") && !url.starts_with("http://")) return false;
    if (browser) browser(url);
    return bool(browser);
}
}
