/*
 * Plays the game in one process, from loading the store to the end of that process, and checks
 * that each start finds what the one before left. The constructor loads the store and compares it
 * with the last second in the diary; Play then lets the agenda take its steps, while AfterFrame
 * keeps the books after each frame and decides when to stop. What must outlive the process goes
 * into the diary before it ends. A change of device takes two further sittings: MoveToOtherDevice
 * saves to the cloud in one, and FetchStore loads in the next.
 */
#include "bench/shopkeeper/Sitting.h"
#include "bench/Gauges.h"
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/economy/DayRules.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/OrderSystem.h"
#include "game/play/UIManager.h"
#include "tests/store/Survey.h"
#include <csignal>
#include <thread>

namespace Marrowby
{
namespace
{
constexpr double kSecondsOfADay = 480; // about, with its morning and its evening
// Seconds played without a change in experience, about one and a half days of 480.
constexpr double kLongestWithoutSale = 720; // the shelves for two new licences take him most of a day
constexpr double kLongestStart = 90;
constexpr int kFramesUntilAllAreBack = 2; // the customers, and after them the VIP with its goods
constexpr int kLongestWrite = 3000; // microseconds, about
constexpr double kAdLasts = 20, kLongestAd = 120;
constexpr double kLatestMove = 360; // seconds of a day
constexpr double kLongestTransfer = 60;
constexpr int kLongestWelcome = 500; // steps: a new device begins with its opening, an old one with what it has to say

// Ignore gets the same script as Close: here it makes no difference that he asks for none.
void ScriptAds(Ads ads)
{
    if (ads == Ads::None) return;
    Engine::LocalServices& services = Engine::LocalServices::Current();
    services.ads.emptyUnits.clear();
    services.ads.length = kAdLasts;
    // Closing after the full length means watching to the end; the others leave after half a
    // second.
    services.ads.closedAfter = ads == Ads::Watch ? kAdLasts : 0.5;
    if (ads != Ads::Offline) return;
    services.device.isNetworkReachable = false;
    services.ads.network.works = false;
}
}

// Adding the number of starts gives each process its own run of chances, which the same seed
// repeats. The world is built before this body runs, and its builder reads the diary's date, so
// _diary has to stay declared above _world.
Sitting::Sitting(const Options& options, Diary& diary) : _options(options), _diary(diary), _chance(options.seed + uint32_t(diary.starts))
{
    ScriptAds(_options.ads);
    for (size_t i = 0; Engine::AdService* network : {&Engine::Services::DirectAds(), &Engine::Services::MediatedAds()})
        _adReports[i++] = network->onReport.Add([this](const Engine::AdReport& report) {
            if (report.what == Engine::AdReport::What::Paid) _adFormat = report.format; });
    if (_options.watched > 0) InviteSpectator();
    // At most 360 of a day's 480 seconds, so that the move comes before the day is over.
    _movesAfter = std::uniform_real_distribution<>(0, kLatestMove)(_chance);
    const Possessions found = AwaitStore();
    if (Engine::Storage::TakeDamage() != Engine::Storage::Damage::None) _diary.ReportLoss("the saves are damaged");
    // With the store in the cloud, this device holds an older one, or none; FetchStore compares
    // after loading.
    if (!_diary.isStoreInCloud) CompareWithLastSecond(found);
}

void Sitting::InviteSpectator()
{
    _spectator.emplace();
    // Set before the store loads, so that those frames are shown and measured too. Play replaces
    // it with AfterFrame, which calls the spectator itself.
    _world.afterEachFrame = [this] { _spectator->EndFrame(SplashScreenManager::isLoading ? "the splash" : "starting"); };
}

Possessions Sitting::AwaitStore()
{
    const int minutesLeft = Prefs::RemainingDayTime(); // the clock goes on while the store is loaded
    const auto isLoaded = [] {
        // Waits for the workers at each check, so that the number of frames until the store is
        // open depends less on how fast the threads are.
        Engine::Workers::Finish();
        return StaticDataManager::AllDataLoaded(); };
    if (!_world.AdvanceUntil(isLoaded, kLongestStart)) throw std::runtime_error("the store doesn't open");
    for (int i = 0; i < kFramesUntilAllAreBack; ++i) _world.Frame();
    Possessions found = Possessions::Now();
    found.minutesLeft = minutesLeft;
    return found;
}

/// What was saved must be exactly one frame of the last second.
void Sitting::CompareWithLastSecond(const Possessions& found)
{
    // Only the count is reset; the span still sees the frames. Each record is thus compared once,
    // and a later call without a new one returns below.
    const auto frames = std::span(_diary.lastSecond.frames).first(std::exchange(_diary.lastSecond.count, 0));
    if (frames.empty()) return;
    const auto saved = std::ranges::find(frames, found, &Diary::LastSecond::Frame::possessions);
    if (saved == frames.end()) _diary.ReportLoss(
        fmt::format("{} finds {}", _diary.isStoreInCloud ? "the other device" : "a start", found.DifferenceTo(frames.back().possessions)));
    else if (saved->page.day == _diary.today.day) _diary.today = saved->page;
}

void Sitting::Play()
{
    _world.AdvanceUntil([] { return !SplashScreenManager::isLoading && OrderSystem::Get().firstLoaded; }, kLongestStart);
    _world.Advance(1); // the store fades in
    if (_diary.today.day == 0) _diary.today.day = Prefs::DayCount();
    _xp = Prefs::UserXp();
    // Keeper and agenda hold references to what is made here. They stay valid because Play never
    // returns normally.
    Keeper keeper(_world, _options, _auditor.emplace(_diary, _options.isVerbose));
    _agenda.emplace(keeper, _options.isVerbose);
    // Ends the process when it succeeds, so nothing below runs in a sitting that fetches.
    if (_diary.isStoreInCloud) FetchStore(keeper);
    PlanBreak();
    _threadTime = ThreadTime();
    _world.afterEachFrame = [this] { AfterFrame(); };
    while (true)
    {
        // Asked between two steps, never in the middle of a chore.
        if (IsTimeToMove()) MoveToOtherDevice(keeper);
        _agenda->Step();
        _diary.today.taken += (ThreadTime() - _threadTime) / 1000;
        _threadTime = ThreadTime();
    }
}

/// The game stands still meanwhile, and so does he.
void Sitting::SitThroughAd()
{
    Engine::Application& app = _world.App();
    if (!app.IsPaused()) return;
    ++_diary.today.ads;
    const PlayerCashCounter& till = Server::Till();
    // Has to be read before the frames below, which go on until the advertisement is over.
    const bool interrupts = till.IsActivatedByUser() && till.HasWaitingCustomersInQueue();
    double waited = 0;
    // Drives the application itself and not _world, whose afterEachFrame led here. This time goes
    // to watched and not to played, so advertisements neither use up the day's seconds nor make
    // him look stuck.
    for (; app.IsPaused() && waited < kLongestAd; waited += TestWorld::kFrame) app.Frame(TestWorld::kFrame);
    _diary.watched += waited;
    if (_adFormat == Engine::AdFormat::Rewarded) return; // he has asked for it

    ++_diary.interstitials;
    _diary.interruptions += interrupts;
    if (_options.isVerbose || interrupts)
        fmt::print("    {}: an advertisement while he was at {}{}\n", ClockText(int(StoreDay::spendTimeOfTheDay)), _agenda->Doing(),
                   interrupts ? ", with customers before him" : "");
}

// The order matters: the spectator measures the frame before anything is added to it, the
// advertisement passes before time is counted, and the day is closed before ApproachBreak records
// the page.
void Sitting::AfterFrame()
{
    if (_spectator) _spectator->EndFrame(_agenda->Doing());
    SitThroughAd();
    _diary.played += TestWorld::kFrame;
    _diary.today.played += TestWorld::kFrame;
    _diary.date = Engine::Time::Utc();
    _auditor->AfterFrame();
    if (Prefs::DayCount() > _diary.today.day) CloseDay();
    if (_spectator && _diary.played > _options.watched * 60)
    {
        _diary.isComplete = true;
        Quit();
    }
    WatchProgress();
    ApproachBreak();
    // Comes after ApproachBreak, so that a kill can still hit a save that the workers haven't
    // finished.
    if (!_spectator) Engine::Workers::Finish(); // in a window, a frame is long enough for a save
}

void Sitting::CloseDay()
{
    // A copy, since the report below needs the old day's figures after the page has been turned.
    const Diary::Page page = _diary.today;
    _diary.ClosePage(Prefs::DayCount());
    _world.log.Clear();
    const std::optional<AlertName> lesson = AlertSystem::Get().activeAlert;
    if (_options.isVerbose)
        fmt::print("    takings ${:.0f}, {} experience, {} products missing; {}; {} advertisements; {:.0f} times real time, {:.1f} MB{}\n",
                   page.takings, Prefs::UserXp(), Survey::MissingProducts().size(), _agenda->TakeTimesheet(), page.ads,
                   page.played / page.taken, MegabytesInUse(), lesson ? fmt::format("; the tutorial is at {}", *lesson) : "");
    _diary.isComplete = _diary.daysPlayed == _options.days || (_options.level > 0 && Prefs::UserLevel() >= _options.level);
    if (_diary.isComplete) Quit();
    // Not reached after the last day, as Quit doesn't return: with 7 days and a sleep every 7, he
    // never sleeps.
    if (_options.sleepEvery > 0 && _diary.daysPlayed % _options.sleepEvery == 0) Sleep();
}

/// Daily tasks, chains and seasons go by the player's calendar, not by the store's days.
void Sitting::Sleep()
{
    // Seven days of 480 seconds are 56 minutes, so with the usual 7 days between sleeps he comes
    // back at about the same time of the next day.
    constexpr std::chrono::hours kUntilTomorrow(23);
    // The clock jumps while the game is hidden, as it does for a player who put it away.
    _world.App().SetPaused(Engine::Application::kHidden, true);
    Engine::Time::SetUtc(_diary.date += kUntilTomorrow);
    _world.App().SetPaused(Engine::Application::kHidden, false);
}

void Sitting::WatchProgress()
{
    if (std::exchange(_xp, Prefs::UserXp()) != Prefs::UserXp()) _diary.progressedAt = _diary.played;
    if (_diary.played - _diary.progressedAt < kLongestWithoutSale) return;
    fmt::print("stuck on day {} at {:.1f}, {:.1f}; {}; stumbled last over {}; on the screen: {}\n", _diary.today.day, _world.At().x,
               _world.At().z, _agenda->TakeTimesheet(), _agenda->LastStumble(), fmt::join(Engine::ShownTexts(), ", "));
    ++_diary.stuck;
    Quit();
}

/// For each kind that was asked for and isn't planned yet.
void Sitting::PlanBreak()
{
    // Draws evenly between least and 2 * mean - least, whose middle is the mean: for one day, up
    // to about 960 seconds. It can't be less than kFrames, because that many frames are recorded
    // before a break. A kind already planned keeps its number.
    const auto plan = [&](Break kind, double days) {
        const long mean = std::lround(days * kSecondsOfADay / TestWorld::kFrame), least = Diary::LastSecond::kFrames;
        if (days > 0) _framesUntil.try_emplace(kind, std::uniform_int_distribution(least, std::max(2 * mean - least, least))(_chance)); };
    plan(Break::Restart, _options.restartEvery);
    plan(Break::Kill, _options.killEvery);
    // Capped, because a day may last longer than 480 seconds: on the last day, after 500 of them,
    // 0.05 days are still left to plan in.
    const double daysLeft = _options.days - _diary.daysPlayed - std::min(_diary.today.played / kSecondsOfADay, 0.95);
    // One more than the kills to come, which leaves room after the last: 3 kills in 7 days are
    // 1.75 days apart on average.
    if (_diary.kills < _options.kills) plan(Break::KillOfCopy, daysLeft / (_options.kills - _diary.kills + 1));
}

void Sitting::ApproachBreak()
{
    if (_framesUntil.empty()) return;
    // Stops at 0, so that a break which came due during another's second waits there until its own
    // frames are recorded.
    for (auto& [_, frames] : _framesUntil) frames = std::max(frames - 1, 0L);
    const auto [kind, frames] = *std::ranges::min_element(_framesUntil, {}, [](const auto& entry) { return entry.second; });
    Diary::LastSecond& last = _diary.lastSecond;
    // Recording begins when kFrames - 1 frames are left and is full when none is.
    if (frames >= long(last.kFrames)) return;
    last.frames[last.count++] = {Possessions::Now(), _diary.today};
    if (last.count == last.kFrames - 1 && _chance() % 2 == 0) Engine::Storage::Flush(); // these kills hit a save under way
    if (last.count < last.kFrames) return;

    if (kind == Break::Restart) Quit();
    // Up to 3 milliseconds, so that the kills fall at different points of a write.
    std::this_thread::sleep_for(std::chrono::microseconds(_chance() % kLongestWrite));
    // SIGKILL ends the process here. SIGSTOP only halts it, and once it is told to go on, the
    // lines below begin a new record and plan the next kill.
    raise(kind == Break::Kill ? SIGKILL : SIGSTOP);
    last.count = 0;
    _framesUntil.erase(kind);
    PlanBreak();
}

/// Closing the game loses nothing, not even the last second.
void Sitting::Quit()
{
    // Replaces the recorded frames with this one, so that the next start may find no earlier
    // state.
    _diary.lastSecond.frames[0] = {Possessions::Now(), _diary.today};
    _diary.lastSecond.count = 1;
    if (_spectator) _spectator->PrintLongest();
    _world.App().Quit();
    // Runs no destructors and no exit handlers: whatever has to be kept must be done by now.
    _exit(0);
}

// Another device

bool Sitting::IsTimeToMove() const
{
    // Once a day at most, and only when he is free: not at a till, with no panel open and no alert
    // in the way.
    return _options.changesDevices && Prefs::DayCount() > _diary.movedOnDay && _diary.today.played >= _movesAfter &&
           !CashCounterManager::anyCounterActivatedByUser && !UIManager::Get().IsAnyPanelActive() && AlertSystem::Get().CanStartInteractions();
}

void Sitting::PressInCloudPanel(Keeper& keeper, const char* button)
{
    // Asked before the panel opens, since only a device that isn't connected has to sign in.
    const bool isKnown = CloudFileStorageHandler::Get().IsConnected();
    keeper.Press(Engine::Key::M);
    for (const char* step : {"SettingsContact", "SaveAndLoad"}) keeper.Tap(step);
    if (!isKnown) keeper.Tap("SignIn");
    // A new device saves or loads at once, without being asked.
    keeper.Await("the cloud", [button] { return Keeper::CanTap(button) || !StaticDataManager::AllDataLoaded(); }, kLongestTransfer);
    for (int presses = 0; presses < 2 && Keeper::CanTap(button); ++presses) keeper.Tap(button); // the first may only bring a warning
}

void Sitting::MoveToOtherDevice(Keeper& keeper)
{
    Diary::LastSecond& last = _diary.lastSecond;
    // Leaves out AfterFrame, so that no break, end of day or check for progress comes between
    // while he saves.
    _world.afterEachFrame = [this] { SitThroughAd(); };
    PressInCloudPanel(keeper, "CloudSave"); // and the store stands still
    last.frames[0] = {Possessions::Now(), _diary.today};
    last.count = 1;
    // The button can be tapped again once the saving is over.
    keeper.Await("the cloud", [] { return Keeper::CanTap("CloudSave"); }, kLongestTransfer);
    _diary.movedOnDay = Prefs::DayCount();
    // Goes from 0 to 1 and back.
    _diary.device = 1 - _diary.device;
    _diary.isStoreInCloud = true;
    ++_diary.moves;
    // Not Quit(), which would replace the frame recorded when he pressed the button.
    _world.App().Quit();
    _exit(0);
}

void Sitting::FetchStore(Keeper& keeper)
{
    _world.afterEachFrame = [this] { SitThroughAd(); };
    // Lets him play through whatever the device shows first, until the panel can be opened.
    for (int steps = 0; UIManager::Get().IsAnyPanelActive() || !AlertSystem::Get().CanStartInteractions(); ++steps)
    {
        if (steps == kLongestWelcome) throw std::runtime_error("the other device doesn't let him load his store");
        _agenda->Step();
    }
    PressInCloudPanel(keeper, "CloudLoad");
    // Loading has to be seen to begin. Otherwise AwaitStore would find the old store still loaded
    // and compare that one.
    keeper.Await("the store", [] { return !StaticDataManager::AllDataLoaded(); }, kLongestTransfer);
    CompareWithLastSecond(AwaitStore());
    // Only after the comparison, whose message goes by this flag.
    _diary.isStoreInCloud = false;
    _world.AdvanceUntil([] { return !SplashScreenManager::isLoading; }, kLongestStart);
    _world.Advance(1);
    Quit(); // the next start must find the same
}
}
