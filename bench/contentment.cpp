// How a good store fares if its player only orders what runs low: bench-contentment [DAYS] [SEED or FIRST-LAST] [LEVEL...]
// Without arguments: 15 days, seeds 1-5, levels 10, 25 and 45. Ends with 1 when more than 6 % of a level's customers are unhappy, or when
// a store isn't empty 90 s after closing time.
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include "engine/time/Task.h"
#include "tests/store/KeptStore.h"
#include <span>

using namespace Marrowby;

namespace
{
// Both limits are inclusive. They are held against the sum of all seeds of one level, the second
// against its single longest evening rather than the average.
constexpr double kMostUnhappy = 0.06, kLongestEvening = 90; // of all customers; seconds

// Adds up days of one or several runs. Counts and money are kept as totals and divided by the days
// only when printed, so days of different seeds weigh the same; the two longest times are maxima.
struct Sum
{
    int days = 0, happy = 0, unhappy = 0, visits = 0, missingAtClosing = 0, boxesLyingAbout = 0;
    double takings = 0, spent = 0, evenings = 0, longestEvening = 0, longestMissing = 0;
    // Sorted by text, so that the printed lists of two runs are easy to compare.
    std::map<std::string, int> complaints;
    std::map<std::string, double> missing;

    void Add(const KeptStore::Day& day)
    {
        ++days;
        happy += day.happy;
        unhappy += day.unhappy;
        visits += day.visits;
        missingAtClosing += day.missingAtClosing;
        boxesLyingAbout += day.boxesLyingAbout;
        takings += day.takings;
        spent += day.spent;
        evenings += day.secondsToEmpty;
        longestEvening = std::max(longestEvening, day.secondsToEmpty);
        longestMissing = std::max(longestMissing, day.longestMissing);
        // A reason seen for the first time starts at zero.
        for (const auto& [why, count] : day.complaints) complaints[why] += count;
        for (const auto& [where, count] : day.missing) missing[where] += count;
    }

    // Without customers the share is 0 rather than a division by zero. With 47 happy and 3 unhappy
    // it is 3 / 50 = 0.06, which still passes.
    double ShareUnhappy() const { return double(unhappy) / std::max(happy + unhappy, 1); }

    // Average per day over all places together; needs at least one added day.
    double Missing() const
    {
        double all = 0;
        for (const auto& [_, count] : missing) all += count;
        return all / days;
    }

    void Print(int level) const
    {
        // A double, so that whole counts aren't cut off: 7 visits in 2 days are 3.5.
        const double n = days;
        fmt::print("level {}: {:.1f} % unhappy of {:.1f} customers ({:.1f} visits), takings ${:.0f}, goods for ${:.0f}, {:.1f} products "
                   "missing ({:.1f} at closing), {:.1f} boxes lie about, empty after {:.0f} s (at most {:.0f})\n",
                   level, 100 * ShareUnhappy(), (happy + unhappy) / n, visits / n, takings / n, spent / n, Missing(), missingAtClosing / n,
                   boxesLyingAbout / n, evenings / n, longestEvening);
        for (const auto& [why, count] : complaints) fmt::print("    {:5.2f} a day: {}\n", count / n, why);
        for (const auto& [where, count] : missing) fmt::print("    {:5.2f} missing: {}\n", count / n, where);
    }
};

using Days = std::vector<KeptStore::Day>;

// Plays the days one after another in the same store, so each starts from what the last one left.
// Storage, services and random numbers are set up before the store is built, to keep the runs of
// one process apart.
Days Play(int level, uint32_t seed, int count)
{
    Engine::Storage::OpenInMemory();
    Engine::LocalServices::Reset();
    Engine::LocalServices::Current().remote.followsCalendars = false; // no season runs
    Engine::Random::Seed(seed);
    KeptStore store(level);
    Days days;
    while (std::ssize(days) < count) days.push_back(store.PlayDay());
    return days;
}

Sum Of(std::span<const KeptStore::Day> days)
{
    Sum sum;
    for (const KeptStore::Day& day : days) sum.Add(day);
    return sum;
}

/// A store that loses its assortment earns less in the end.
void PrintSeed(int level, uint32_t seed, const Days& days)
{
    const Sum all = Of(days);
    // 15 days compare the first 5 with the last 5, and the middle 5 count only in the overall
    // figures. Two days would give 0, hence at least 1.
    const size_t third = std::max<size_t>(days.size() / 3, 1);
    const Sum first = Of(std::span(days).first(third)), last = Of(std::span(days).last(third));
    fmt::print("level {} seed {}: {:4.1f} % unhappy, takings ${:.0f} -> ${:.0f}, {:.1f} -> {:.1f} products missing, none for more than "
               "{:.0f} s, longest evening {:.0f} s\n",
               level, seed, 100 * all.ShareUnhappy(), first.takings / first.days, last.takings / last.days, first.Missing(), last.Missing(),
               all.longestMissing, all.longestEvening);
    // Shows each seed as soon as it is played, even if the output goes to a file or pipe.
    std::fflush(stdout);
}
}

int main(int count, char** arguments)
{
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    Engine::Workers::SetImmediate(true);
    const int days = count > 1 ? std::atoi(arguments[1]) : 15;
    uint32_t firstSeed = 1, lastSeed = 5;
    // "3-8" fills both numbers. "7" fills only the first, so the last must follow it or seeds
    // would run on to the default. Text without a number keeps 1 to 5.
    if (count > 2 && std::sscanf(arguments[2], "%u-%u", &firstSeed, &lastSeed) == 1) lastSeed = firstSeed;
    std::vector<int> levels;
    for (int i = 3; i < count; ++i) levels.push_back(std::atoi(arguments[i]));
    if (levels.empty()) levels = {10, 25, 45};

    bool isContent = true;
    for (const int level : levels)
    {
        // Anew for each level, so that a good level can't make up for a bad one.
        Sum sum;
        for (uint32_t seed = firstSeed; seed <= lastSeed; ++seed)
        {
            const Days played = Play(level, seed, days);
            PrintSeed(level, seed, played);
            for (const KeptStore::Day& day : played) sum.Add(day);
        }
        sum.Print(level);
        // Once false it stays false, but the remaining levels are still played and printed.
        isContent = isContent && sum.ShareUnhappy() <= kMostUnhappy && sum.longestEvening <= kLongestEvening;
    }
    return isContent ? 0 : 1;
}
