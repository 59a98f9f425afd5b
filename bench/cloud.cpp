// Two devices take turns with one store, while transfers are cut, fail, hang, or the game is killed during them. Each time both the device
// and the cloud must hold one whole store, the old or the new: bench-cloud [INTERRUPTIONS [SEED]]
#include "engine/core/Random.h"
#include "tests/foundation/saves/Devices.h"
#include <iostream>
#include <random>

using namespace Marrowby;

namespace
{
constexpr int kHighestNumber = 60;

class Trial
{
public:
    explicit Trial(uint32_t seed) : _dice(seed)
    {
        for (const char* name : kNames) // the first saves its store, the second loads it
        {
            _devices.Use(name);
            _devices.PlayUntil(name == kNames[0] ? 2 : 1);
            _devices.OpenCloudPanel();
            _devices.WaitForCloud();
        }
    }

    /// False when something was lost.
    bool Interrupt()
    {
        const char* name = kNames[Draw(0, 1)];
        const int here = Draw(1, kHighestNumber);
        StartOffline(name);
        _devices.PlayUntil(here);
        Cloud().script.works = true;
        _devices.OpenCloudPanel();
        _devices.WaitForCloud();

        const Engine::CloudFiles::Files before = Cloud().files;
        const int there = NumberInCloud();
        const bool saves = Draw(0, 1) == 1;
        const int trouble = Draw(0, 3);
        if (trouble == 0) Cloud().filesUntilCut = Draw(0, 4);
        Cloud().script.answers = trouble != 1;
        const char* button = saves ? "CloudSave" : "CloudLoad";
        Engine::Tap(button);
        if (IsWarned()) Engine::Tap(button);
        if (trouble < 2) _devices.WaitForCloud();
        else _devices->Advance(Draw(0, trouble == 2 ? 90 : 400) / 60.0);
        _devices.Kill();

        StartOffline(name);
        const Devices::Numbers store = Devices::Store();
        const bool isLoaded = !saves && store == Devices::Whole(there), isSaved = saves && Cloud().files != before;
        arrived += (isLoaded && there != here) || isSaved;
        const bool isDeviceWhole = isLoaded || store == Devices::Whole(here);
        const bool isCloudWhole = Devices::InCloud() == Devices::Whole(isSaved ? here : there);
        if (!isDeviceWhole || !isCloudWhole)
            std::cout << name << " at " << here << ", cloud at " << there << (saves ? ", saving" : ", loading") << ", trouble " << trouble
                      << ": device " << store << "; cloud " << Devices::InCloud() << "\n";
        return isDeviceWhole && isCloudWhole;
    }

    int arrived = 0; ///< despite the interruption

private:
    static constexpr const char* kNames[] = {"phone", "tablet"};

    static Engine::LocalCloudFiles& Cloud() { return Devices::Cloud(); }
    static int NumberInCloud() { return Devices::InCloud().prefs; }
    static bool IsWarned()
    {
        return std::ranges::any_of(Engine::ShownTexts(), [](const std::string& text) { return text.ends_with("again to replace it."); });
    }
    int Draw(int least, int most) { return std::uniform_int_distribution(least, most)(_dice); }

    /// Offline, so that what a start uploads by itself isn't counted.
    void StartOffline(const char* name)
    {
        Cloud().script = {.works = false};
        Cloud().filesUntilCut.reset();
        _devices.Use(name);
    }

    Devices _devices;
    std::mt19937 _dice;
};
}

int main(int count, char** arguments)
{
    const int interruptions = count > 1 ? std::atoi(arguments[1]) : 1000, seed = count > 2 ? std::atoi(arguments[2]) : 1;
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    Engine::Random::Seed(uint32_t(seed));
    Engine::Workers::SetImmediate(true);

    Trial trial{uint32_t(seed)};
    int lost = 0;
    for (int i = 0; i < interruptions; ++i) lost += !trial.Interrupt();
    fmt::print("{} interruptions, {} transfers arrived all the same, lost {}\n", interruptions, trial.arrived, lost);
    return lost == 0 ? 0 : 1;
}
