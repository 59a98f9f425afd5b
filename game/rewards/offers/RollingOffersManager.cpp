/*
 * Runs a timed chain of free rewards whose progress lives in the preferences: the count of claimed
 * steps, the variant, the expiry and the respawn time. Fetched tests, the end of the splash
 * screen, level-ups and the moments of the offer queue lead to Initialize, which loads the steps,
 * begins a chain if none is running and puts up the HUD button. The panel claims through
 * ClaimOffer, which pays the step at the stored count and then raises it. KeepTime looks at the
 * clock once a second and clears a chain that has run out.
 */
#include "game/rewards/offers/RollingOffersManager.h"
#include "engine/core/Dates.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "game/economy/Purse.h"
#include "game/economy/StoreLevel.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/rewards/offers/IAPOfferManager.h"
#include "game/rewards/offers/OfferButton.h"
#include "game/rewards/offers/RollingOffersPanel.h"
#include "game/store/BoxDataManager.h"
#include <charconv>

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr int kFullChain = 30; // steps; for those beyond, the offer doesn't speak up

// The chain's times are stored as ticks of 100 ns since the year 1.
constexpr int64_t kTicksASecond = 10'000'000, kSecondsUntil1970 = 62'135'596'800;

std::string TicksAfterHours(int64_t hours)
{
    const std::time_t then = std::chrono::system_clock::to_time_t(Time::Utc()) + hours * 3600;
    return std::to_string((std::chrono::system_clock::to_time_t(MomentOf(then)) + kSecondsUntil1970) * kTicksASecond);
}

/// An empty or damaged text counts as a time in the past. So does one further ahead than `wholeWait`: the clock was wrong when the wait
/// began. Until the rules are known, `wholeWait` is 0 and isn't checked.
Time::Moment::duration TimeUntilTicks(const std::string& text, std::chrono::hours wholeWait)
{
    int64_t ticks = 0;
    std::from_chars(text.data(), text.data() + text.size(), ticks);
    const auto left = MomentOf(ticks / kTicksASecond - kSecondsUntil1970) - Time::Utc();
    // With a wait of 48 hours, a stored time 50 hours ahead doesn't fit the clock as it now stands
    // and yields zero, as if it had passed.
    const bool isSound = wholeWait.count() == 0 || left <= wholeWait;
    return left.count() > 0 && isSound ? left : Time::Moment::duration::zero();
}

Time::Moment::duration TimeUntilExpiry()
{
    // Without a fetched test the stored time is believed, so a running chain isn't dropped while
    // the rules are still loading.
    const auto* test = JsonABTestManager::Get().GetFetchedTest<RollingOffersAbTest>();
    return TimeUntilTicks(Prefs::RollingOfferExpiryTime(), std::chrono::hours(test ? test->offerDuration : 0));
}

// Also true when no chain is set up, since an empty expiry yields zero; IsChainSetUp tells the two
// cases apart.
bool HasChainExpired() { return TimeUntilExpiry().count() == 0; }

// The respawn time is counted from the chain's beginning, so the longest sound wait is duration
// and pause together.
bool IsRespawnAllowed(const RollingOffersAbTest& test)
{
    return TimeUntilTicks(Prefs::RollingOfferRespawnTime(), std::chrono::hours(test.offerDuration + test.offerRespawn)).count() == 0;
}

bool IsChainSetUp() { return !Prefs::RollingOfferExpiryTime().empty(); }

// Both times count from now: with a duration of 48 and a respawn of 24, the chain ends after 48
// hours and the pause after 72.
void BeginChain(const RollingOffersAbTest& test)
{
    Prefs::SetRollingOfferStepCount(0);
    Prefs::SetRollingOfferActiveVariant(test.testVariant);
    Prefs::SetRollingOfferExpiryTime(TicksAfterHours(test.offerDuration));
    Prefs::SetRollingOfferRespawnTime(TicksAfterHours(int64_t(test.offerDuration) + test.offerRespawn));
}

bool IsChainDue(const RollingOffersAbTest& test, OfferMoment moment)
{
    // An interval of 0 switches the moment off; testing it first avoids a division by zero.
    const auto isMultiple = [](int64_t number, int interval) { return interval != 0 && number % interval == 0; };
    switch (moment)
    {
    case OfferMoment::NewSession: return test.sessionInterval >= 1;
    case OfferMoment::NewDay: return isMultiple(Prefs::DayCount(), test.dayInterval);
    // Counted from the introductory level: with introLevel 5 and an interval of 3, levels 5, 8 and
    // 11 are due.
    case OfferMoment::NewLevel: return isMultiple(int64_t(Prefs::UserLevel()) - test.introLevel, test.levelInterval);
    }
    return false;
}

void GrantStep(const RollingOffersRewardDatum& step)
{
    using enum RollingOffersRewardType;
    switch (step.rewardType)
    {
    case Cash: Purse::AddCash(Purse::PresentAtThisLevel(float(step.rewardValue)), CashSourceType::RollingOffers); break;
    case Energy: Purse::AddEnergy(step.rewardValue, EnergySourceType::RollingOffers); break;
    case Product:
        for (const ItemType product : step.itemTypes)
            BoxDataManager::Get().SpawnProductBoxImmediateAtSpawnPoints(product, step.rewardValue);
        break;
    case Rack: BoxDataManager::Get().SpawnRackBox(step.RackIndex(), 1, -1); break;
    }
}
}

void RollingOffersManager::OnAwake()
{
    // GetUpdatedTestValues hangs on three events and can run repeatedly, so Initialize must leave
    // a running chain as it is.
    JsonABTestManager::Get().onDefaultJsonInitialized.Add(this, &RollingOffersManager::GetUpdatedTestValues);
    JsonABTestManager::Get().onJsonAbTestFetched.Add(this, &RollingOffersManager::GetUpdatedTestValues);
    StoreLevel::PlayerLevelUp.Add(this, &RollingOffersManager::HandlePlayerLevelUp);
    IAPOfferManager::Get().onMoment.Add(this, &RollingOffersManager::SpeakUpIfDue);
}

void RollingOffersManager::Start()
{
    if (SplashScreenManager* splash = SplashScreenManager::Instance())
        splash->onSplashScreenLoadingCompleted.Add(this, &RollingOffersManager::GetUpdatedTestValues);
    StartRoutine(KeepTime());
}

const RollingOffersAbTest* RollingOffersManager::ActiveTest()
{
    const auto* test = JsonABTestManager::Get().GetFetchedTest<RollingOffersAbTest>();
    return test && test->experienceType == FreeGoodsExpType::active && Prefs::UserLevel() >= test->introLevel ? test : nullptr;
}

void RollingOffersManager::GetUpdatedTestValues()
{
    const RollingOffersAbTest* test = ActiveTest();
    if (test && (!HasChainExpired() || IsRespawnAllowed(*test))) Initialize();
}

// Acts at the one level that equals introLevel, and without asking for the respawn time.
void RollingOffersManager::HandlePlayerLevelUp()
{
    if (const RollingOffersAbTest* test = ActiveTest(); test && Prefs::UserLevel() == test->introLevel) Initialize();
}

void RollingOffersManager::SpeakUpIfDue(OfferMoment moment)
{
    const RollingOffersAbTest* test = ActiveTest();
    if (!test || !IsChainDue(*test, moment)) return;
    // Has to come before the check below, as it may load the steps and reset the count. The
    // respawn time isn't asked here either.
    Initialize();
    if (HasStepsLeft() && StepCount() < kFullChain) IAPOfferManager::Get().EnqueueToOpenPanel(panel.Get());
}

/// A chain that is already running keeps its count and its times.
void RollingOffersManager::Initialize()
{
    const RollingOffersAbTest* test = ActiveTest();
    if (!test) return;
    // Loaded once and kept for later chains too. If the steps are unsound the list stays empty and
    // we leave before any time is stored.
    if (_rewards.empty()) _rewards = LoadRewardsFromJson(test->offerContentJson);
    if (_rewards.empty()) return;
    if (HasChainExpired()) BeginChain(*test);
    HUDButtonHolder::Instance()->AddButtonToHorizontalGrid(WidgetOf(button.Get()), HudRowPlace::RollingOffers);
    ShowRemainingTime();
}

// The respawn time is left alone, so the pause outlives the chain. The emptied expiry makes
// IsChainSetUp false, which keeps KeepTime from coming here again every second.
void RollingOffersManager::EndRollingOffers()
{
    Prefs::SetRollingOfferStepCount(0);
    Prefs::SetRollingOfferActiveVariant("");
    Prefs::SetRollingOfferExpiryTime("");
    HUDButtonHolder::Instance()->RemoveButtonFromHorizontalGrid(WidgetOf(button.Get()));
    IAPOfferManager::Get().Withdraw(panel.Get());
    if (panel->IsPanelActive()) panel->ClosePanel(); // otherwise it would offer the first step again
}

Routine RollingOffersManager::KeepTime()
{
    while (true)
    {
        if (!HasChainExpired()) ShowRemainingTime();
        else if (IsChainSetUp()) EndRollingOffers();
        co_await Seconds(1);
    }
}

void RollingOffersManager::ShowRemainingTime() const
{
    const auto left = std::chrono::floor<std::chrono::seconds>(TimeUntilExpiry());
    const auto minutes = std::chrono::floor<std::chrono::minutes>(left).count();
    const std::string text =
        Engine::LiveTerm("HoursAndMinutes", {{"VALUE", std::to_string(minutes / 60)}, {"VALUE2", std::to_string(minutes % 60)}});
    button->SetRemainingTime(left, text);
    panel->SetRemainingTime(text);
}

// The upper bound is the size, not the last index: a count equal to it means that no step is left.
int RollingOffersManager::StepCount() const { return std::clamp(Prefs::RollingOfferStepCount(), 0, int(_rewards.size())); }

void RollingOffersManager::ClaimOffer()
{
    if (!HasStepsLeft()) return;
    GrantStep(_rewards[size_t(StepCount())]);
    Prefs::SetRollingOfferStepCount(StepCount() + 1);
    // The count has gone up by now: the first claim is reported as 1, the last of 30 as claim 30
    // and complete 29.
    Track("claim", StepCount(), "free");
    if (!HasStepsLeft()) Track("complete", StepCount() - 1);
}

void RollingOffersManager::TrackOpening() const
{
    if (Monetization::InternetAvailable()) Track("open", StepCount());
}

/// Analytics is told the kind of the step that was claimed last; at the end of a full chain, of the one before.
void RollingOffersManager::Track(const std::string& action, int stepIndex, const std::string& claimType) const
{
    // With 5 steps claimed this is index 4, with 30 it is 28, and before the first claim it is 0.
    const int current = std::max(StepCount() - (StepCount() == kFullChain ? 2 : 1), 0);
    EventsTracker::Get().TrackRollingOffersEvent(action, _rewards[size_t(current)].offerType, stepIndex, int(_rewards.size()), claimType);
}
}
