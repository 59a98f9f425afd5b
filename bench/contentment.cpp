// How a good store fares whose player only orders what runs low: bench-contentment [DAYS] [SEEDS] [LEVEL...]
// Without arguments: 15 days, 5 seeds, levels 10, 25 and 45. Ends with 1 when more than 6 % of a level's customers are unhappy, or when
// a store isn't empty 90 s after closing time.
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include "engine/time/Task.h"
#include "tests/store/KeptStore.h"

using namespace Marrowby;

namespace
{
constexpr double kMostUnhappy = 0.06, kLongestEvening = 90; // of all customers; seconds

struct Sum
{
    int days = 0, happy = 0, unhappy = 0, visits = 0, missingAtClosing = 0, boxesLyingAbout = 0;
    double takings = 0, spent = 0, evenings = 0, longestEvening = 0;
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
        for (const auto& [why, count] : day.complaints) complaints[why] += count;
        for (const auto& [where, count] : day.missing) missing[where] += count;
    }

    double ShareUnhappy() const { return double(unhappy) / std::max(happy + unhappy, 1); }

    void Print(int level) const
    {
        const double n = days;
        double allMissing = 0;
        for (const auto& [_, count] : missing) allMissing += count;
        fmt::print("level {}: {:.1f} % unhappy of {:.1f} customers ({:.1f} visits), takings ${:.0f}, goods for ${:.0f}, {:.1f} products missing "
                   "({:.1f} at closing), {:.1f} boxes lie about, empty after {:.0f} s (at most {:.0f})\n",
                   level, 100 * ShareUnhappy(), (happy + unhappy) / n, visits / n, takings / n, spent / n, allMissing / n,
                   missingAtClosing / n, boxesLyingAbout / n, evenings / n, longestEvening);
        for (const auto& [why, count] : complaints) fmt::print("    {:5.2f} a day: {}\n", count / n, why);
        for (const auto& [where, count] : missing) fmt::print("    {:5.2f} missing: {}\n", count / n, where);
    }
};

void Play(int level, uint32_t seed, int days, Sum& sum)
{
    Engine::Storage::OpenInMemory();
    Engine::LocalServices::Reset();
    Engine::LocalServices::Current().remote.followsCalendars = false; // no season runs
    Engine::Random::Seed(seed);
    KeptStore store(level);
    for (int day = 0; day < days; ++day) sum.Add(store.PlayDay());
}
}

int main(int count, char** arguments)
{
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    Engine::Workers::SetImmediate(true);
    const int days = count > 1 ? std::atoi(arguments[1]) : 15;
    const uint32_t seeds = count > 2 ? uint32_t(std::atoi(arguments[2])) : 5;
    std::vector<int> levels;
    for (int i = 3; i < count; ++i) levels.push_back(std::atoi(arguments[i]));
    if (levels.empty()) levels = {10, 25, 45};

    bool isContent = true;
    for (const int level : levels)
    {
        Sum sum;
        for (uint32_t seed = 1; seed <= seeds; ++seed) Play(level, seed, days, sum);
        sum.Print(level);
        isContent = isContent && sum.ShareUnhappy() <= kMostUnhappy && sum.longestEvening <= kLongestEvening;
    }
    return isContent ? 0 : 1;
}
