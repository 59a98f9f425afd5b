/*
 * Runs a chain of daily rewards over seven calendar days, in which each watched advertisement
 * unlocks the next reward of the day and collecting it is a separate step. The stored start date
 * decides which day it is, and the stored count and marks tell what is unlocked and claimed. When
 * the day turns or the chain ends, unlocked rewards that weren't collected are paid before the
 * state is replaced. While the chain is active it blocks banners and app-open advertisements and
 * widens the gap between interstitials.
 */
#include "game/rewards/passes/DailyChainRewardsManager.h"
#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "game/economy/Purse.h"
#include "game/foundation/CalendarDay.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/SoundManager.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/ads/AdsManager.h"
#include "game/rewards/passes/ClaimMarks.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// The names mislead: WeeklyRewardCount holds the index of the current day, DailyRewardCount how
// many of its rewards are unlocked, and LastRewardClaimedDate the day on which BeginDay last ran.
constexpr const char *kMaxRewardCount = "MaxRewardCount", *kDailyRewardCount = "DailyRewardCount",
                     *kDailyRewardClaimed = "DailyRewardClaimed", *kWeeklyRewardCount = "WeeklyRewardCount",
                     *kChainStartDate = "ChainStartDate", *kLastRewardClaimedDate = "LastRewardClaimedDate",
                     *kRemoteOptionSelected = "RemoteOptionSelected";
constexpr const char* kUnreadableDate = "Fatal Error: Time not parsing correctly.";

constexpr int kGapDuringChain = 180, kUsualGap = 120; // seconds between interstitials

// By option, spelled as in the remote configuration.
constexpr std::string_view kChainVariants[] = {"test_mini_pass_poor_rewards_9_days", "test_mini_pass_poor_reewards_12_days",
                                               "test_mini_pass_rich_rewards_9_days", "test_mini_pass_rich_rewards_12_days"};
}

void DailyChainRewardsManager::OnAwake()
{
    // Must be loaded before the routine starts, since a new chain reads its first rewards from it.
    _data = LoadContent<DailyChainRewardsSO>("rewards/daily_chain.json");
    StartRoutine(FetchAndStartChain());
}

// The seven days

Routine DailyChainRewardsManager::FetchAndStartChain()
{
    const bool hadChain = HasChain();
    // Done before the wait, so that the blocks already hold while the game is loading.
    if (hadChain) ReplaceAds(true);
    co_await Until([] { return StaticDataManager::AllDataLoaded() && !SplashScreenManager::isLoading; }); // it may have boxes to pay
    // A store from the cloud has brought its own chain, or none.
    if (HasChain()) ContinueChain();
    else if (hadChain) ReplaceAds(false);
}

/// Starts one if there is none and the test asks for it.
bool DailyChainRewardsManager::HasChain()
{
    if (Prefs::DailyRewardChainActive()) return true;
    // Asked only when no chain is active, so a running one keeps its option. The place in the list
    // is the option: "test_mini_pass_rich_rewards_9_days" gives 2.
    const auto variant = std::ranges::find(kChainVariants, ABTestData::GetVariant(ABTestType::MiniPassForBannerReplacement));
    if (variant == std::end(kChainVariants)) return false;
    StartChain(int(variant - kChainVariants));
    return true;
}

void DailyChainRewardsManager::StartChain(int option)
{
    Prefs::SetDailyRewardChainActive(true);
    Preferences::SetInt(kRemoteOptionSelected, option);
    Preferences::SetText(kChainStartDate, CalendarDay::Today());
    // Last, because it looks up the rewards by the option stored above.
    BeginDay(0);
}

void DailyChainRewardsManager::ContinueChain()
{
    ReplaceAds(true); // again: remote rules may have replaced the gap meanwhile
    // Ending the chain or turning the day pays what is left over, and needs the stored day's
    // rewards and marks for it.
    LoadDay();
    const std::optional<int> day = CalendarDay::DaysSince(Preferences::GetText(kChainStartDate));
    if (!day) Log::Error("{}", kUnreadableDate);
    else if (*day >= DailyChainRewardsSO::kDays || *day < 0) EndChain(); // a clock that was set back would block it for as long
    else FollowCalendar();
    onChanged.Raise();
}

void DailyChainRewardsManager::FollowCalendar()
{
    const int day = CalendarDay::DaysSince(Preferences::GetText(kChainStartDate)).value_or(-1);
    // An unreadable date counts as a new day, the same date or a later one doesn't.
    const bool isNewDay = CalendarDay::DaysSince(Preferences::GetText(kLastRewardClaimedDate)).value_or(1) >= 1;
    if (!IsRunning() || !isNewDay || day < 0 || day >= DailyChainRewardsSO::kDays) return;
    // Must come before BeginDay, which replaces the rewards and sets all marks to 0.
    ClaimPreviousDayRewardsIfAny();
    BeginDay(day);
    onChanged.Raise();
}

void DailyChainRewardsManager::EndChain()
{
    // Needs the rewards and the stored count, both of which are cleared below.
    ClaimPreviousDayRewardsIfAny();
    ReplaceAds(false);
    Prefs::SetDailyRewardChainActive(false);
    _rewards.clear();
    for (const char* key :
         {kMaxRewardCount, kDailyRewardCount, kWeeklyRewardCount, kChainStartDate, kLastRewardClaimedDate, kRemoteOptionSelected})
        Preferences::Delete(key);
}

void DailyChainRewardsManager::ReplaceAds(bool replaces)
{
    AdsManager& ads = AdsManager::Get();
    ads.BlockBannerForDailyChainRewards(replaces);
    ads.BlockAppOpenForDailyChainRewards(replaces);
    const int tuned = ads.AdsGapTime(); // a longer one stays
    // A tuned gap of 200 stays in both directions; one of 90 becomes 180 when the chain starts and
    // 120 when it ends.
    ads.SetAdsGapTime(tuned > kGapDuringChain ? tuned : replaces ? kGapDuringChain : kUsualGap);
}

// Moves both dates back by a day: the start date raises the day's index, the other makes
// FollowCalendar see a new day. Both are worked out before either is stored, so an unreadable one
// changes nothing.
void DailyChainRewardsManager::SkipDayAndRefreshRewards()
{
    const auto start = CalendarDay::Before(Preferences::GetText(kChainStartDate));
    const auto last = CalendarDay::Before(Preferences::GetText(kLastRewardClaimedDate));
    if (!start || !last) return Log::Error("{}", kUnreadableDate);
    Preferences::SetText(kChainStartDate, *start);
    Preferences::SetText(kLastRewardClaimedDate, *last);
    ContinueChain();
}

// One day

int DailyChainRewardsManager::Day() const { return std::clamp(Preferences::GetInt(kWeeklyRewardCount), 0, DailyChainRewardsSO::kDays - 1); }
// A result equal to the size means that all are unlocked; after EndChain it is 0.
int DailyChainRewardsManager::UnlockedCount() const { return std::clamp(Preferences::GetInt(kDailyRewardCount), 0, int(_rewards.size())); }

/// Cash is worked out here, not when it is paid, so that each card pays what it says.
void DailyChainRewardsManager::TakeRewardsOf(int day)
{
    _rewards = _data.RewardsOf(Preferences::GetInt(kRemoteOptionSelected), day);
    for (Prize& prize : _rewards) prize.cash = int(Purse::PresentAtThisLevel(float(prize.cash)));
}

void DailyChainRewardsManager::LoadDay()
{
    const std::string marks = Preferences::GetText(kDailyRewardClaimed);
    // Comes first because the number of rewards sets the number of marks: "1,1" with four rewards
    // becomes 1, 1, 0, 0.
    TakeRewardsOf(Day());
    _claimedRewardsStatus = ArrayFromString(marks, _rewards.size(), 0);
    Log::Info("Loaded Rewards Status: {}", marks);
}

void DailyChainRewardsManager::BeginDay(int day)
{
    TakeRewardsOf(day);
    _claimedRewardsStatus.assign(_rewards.size(), 0);
    Preferences::SetInt(kWeeklyRewardCount, day);
    Preferences::SetInt(kMaxRewardCount, int(_rewards.size()));
    Preferences::SetInt(kDailyRewardCount, 0);
    Preferences::SetText(kLastRewardClaimedDate, CalendarDay::Today());
    SaveRewardsStatus();
}

void DailyChainRewardsManager::SaveRewardsStatus() const
{
    const std::string marks = StringFromArray(_claimedRewardsStatus);
    Preferences::SetText(kDailyRewardClaimed, marks);
    Log::Info("Saved Rewards Status: {}", marks);
}

void DailyChainRewardsManager::ClaimPreviousDayRewardsIfAny()
{
    // With three unlocked and marks of 1,0,0,0, the rewards at 1 and 2 are paid; the locked one at
    // 3 is lost.
    for (int index = 0; index < UnlockedCount(); ++index)
        if (!IsRewardClaimed(index)) GetRewardAtIndex(index);
}

// Unlocking and collecting

bool DailyChainRewardsManager::ShowRewardedAd()
{
    // The day may have turned while the game was open; the advertisement should then count for the
    // new one.
    FollowCalendar();
    const int index = UnlockedCount();
    if (index >= int(_rewards.size()))
    {
        Log::Info("Maximum daily rewards reached for today.");
        return false;
    }
    if (_cheatToggle && MonetizationSettings::Instance()->buildType == BuildType::Test)
    {
        GrantReward(Day(), index);
        return true;
    }
    AdsManager& ads = AdsManager::Get();
    ads.isRewardedInterstitial = true;
    // Day and index are fixed at the request, so that GrantReward can tell whether the answer
    // still fits when it arrives.
    ads.PlayRewardedInterstitialAd(AdCallLocation::MiniPassReward, [self = Ref(this), day = Day(), index](bool watched) {
        if (self && watched) self->GrantReward(day, index); });
    return ads.IsAdOpening();
}

/// The day's date stays: an advertisement that ends after midnight belongs to the day on which it began. If a request found none, a later
/// interstitial answers it, when the chain may have moved on.
void DailyChainRewardsManager::GrantReward(int day, int index)
{
    // An answer for day 2, index 1 is dropped once day 3 has begun or two rewards are unlocked, so
    // a repeated answer unlocks nothing more.
    if (!IsRunning() || day != Day() || index != UnlockedCount()) return;
    Preferences::SetInt(kDailyRewardCount, index + 1);
    onChanged.Raise();
}

bool DailyChainRewardsManager::ClaimReward(int index)
{
    if (index < 0 || index >= UnlockedCount()) Log::Info("Invalid reward index.");
    else if (IsRewardClaimed(index)) Log::Info("Reward {} is already claimed.", index + 1);
    else
    {
        // UnlockedCount is capped at the number of rewards, and the marks are as many, so the
        // index fits.
        _claimedRewardsStatus[size_t(index)] = 1;
        SaveRewardsStatus();
        Log::Info("Claimed Reward {}.", index + 1);
        return true;
    }
    return false;
}

bool DailyChainRewardsManager::GetRewardAtIndex(int index)
{
    // Checks the index and stores the mark before anything is given, so a second call for the same
    // reward pays nothing.
    if (!ClaimReward(index)) return false;
    const Prize& reward = _rewards[size_t(index)];
    reward.Give(CashSourceType::MiniPass, EnergySourceType::MiniPassEnergy);
    if (reward.decor != DecorType::None) SoundManager::Get().PlaySound(SoundType::OrderArrival);
    SoundManager::Get().PlaySound(SoundType::DailyChainMiniPassRewardClaim, hapticForce::Light);
    onChanged.Raise();
    return true;
}
}
