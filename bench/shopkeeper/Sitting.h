#pragma once
#include "bench/shopkeeper/Agenda.h"
#include "bench/shopkeeper/Auditor.h"
#include "bench/shopkeeper/Options.h"
#include "bench/shopkeeper/Spectator.h"
#include "engine/services/AdService.h"
#include "engine/time/Time.h"
#include <random>

namespace Marrowby
{
/// One run of the game, from its start to the end of its process.
class Sitting
{
public:
    /// Starts the game and compares what it finds with the last second of the previous sitting.
    Sitting(const Options& options, Diary& diary);

    /// Ends the process: when the days are over, when he is stuck, or when it is time for a restart or a kill. To have a copy killed, it
    /// only stops itself until it is told to go on.
    [[noreturn]] void Play();

private:
    enum class Break { Restart, Kill, KillOfCopy };

    Possessions AwaitStore();
    void CompareWithLastSecond(const Possessions& found);
    void SitThroughAd();
    void InviteSpectator();
    void AfterFrame();
    void CloseDay();
    void Sleep();
    void WatchProgress();
    void PlanBreak();
    void ApproachBreak();
    [[noreturn]] void Quit();

    bool IsTimeToMove() const;
    void MoveToOtherDevice(Keeper& keeper);
    void FetchStore(Keeper& keeper);
    void PressInCloudPanel(Keeper& keeper, const char* button);

    const Options& _options;
    Diary& _diary;
    std::mt19937 _chance; // not the game's, so that it plays the same days with and without kills of copies
    TestWorld _world{TestWorld::NewPlayer{}, [this] {
        Engine::Time::SetUtc(_diary.date); // before anything wakes
        return BuildGameScene(); }};
    std::array<Engine::Subscription, 2> _adReports;
    Engine::AdFormat _adFormat{}; // of the latest advertisement
    std::optional<Spectator> _spectator;
    std::optional<Auditor> _auditor;
    std::optional<Agenda> _agenda;
    std::map<Break, long> _framesUntil;
    double _movesAfter = 0; // seconds of a day
    double _threadTime = 0; // after the last frame
    int _xp = 0;
};
}
