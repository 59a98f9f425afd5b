#pragma once
#include "bench/shopkeeper/Habit.h"
#include <filesystem>
#include <optional>
#include <span>

namespace Marrowby
{
/// With `None` no advertisement comes. With `Ignore` they come, and he asks for none; otherwise he asks for each that is offered.
enum class Ads { None, Ignore, Watch, Close, Offline };

struct Options
{
    int days = 7;
    int level = 0;      ///< ends the run early once it is reached; 0: never
    int sleepEvery = 7; ///< days; 0: never
    uint32_t seed = 1;
    const Habit* habit = &kHabits[0];
    Ads ads = Ads::None;
    bool takesOffers = true;
    double restartEvery = 0, killEvery = 0; ///< days, on average; 0: never
    int kills = 0;                          ///< of copies
    bool changesDevices = false;
    std::filesystem::path saves;            ///< empty: in memory
    bool isVerbose = false;
    double watched = 0;                     ///< minutes for which he plays in a window; 0: without one

    static std::optional<Options> Read(std::span<char*> arguments);
    static const char* const kUsage;
};
}
