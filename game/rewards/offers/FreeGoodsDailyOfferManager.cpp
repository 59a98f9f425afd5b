/*
 * Runs the daily free goods as a switch and a clock. UpdateTheFreeGoodsStatus turns the offer on
 * or off, and while it is on KeepTime ticks once a second, renews the goods when the calendar day
 * changes and feeds the countdown to the button and the panel. A claim goes through a rewarded
 * advertisement and comes back in OnWatched. InitializeDailyRewards starts from the saved text, so
 * changes to _today have to be saved.
 */
#include "game/rewards/offers/FreeGoodsDailyOfferManager.h"
#include "engine/storage/Json.h"
#include "game/economy/StoreLevel.h"
#include "game/economy/remote/RemoteServicesManager.h"
#include "game/foundation/CalendarDay.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/ItemType.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/ads/AdsManager.h"
#include "game/rewards/offers/FreeGoodsPanel.h"
#include "game/rewards/offers/OfferButton.h"
#include "game/store/BoxDataManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr char kDailyGoodsKey[] = "Data";
}

void FreeGoodsDailyOfferManager::OnAwake()
{
    StoreLevel::PlayerLevelUp.Add(this, &FreeGoodsDailyOfferManager::UpdateTheFreeGoodsStatus);
    RemoteServicesManager::Get().onAbTestFetched.Add(this, &FreeGoodsDailyOfferManager::UpdateTheFreeGoodsStatus);
    Delay("InitializeFreeGoods", 0.25, [this] { UpdateTheFreeGoodsStatus(); });
}

void FreeGoodsDailyOfferManager::UpdateTheFreeGoodsStatus()
{
    constexpr int kFirstLevel = 3;
    const bool isOn = Prefs::UserLevel() >= kFirstLevel && ABTestData::GetABTestBoolValue(ABTestType::FreeGoods);
    // A running timer means the offer is already on, so repeated calls from level-ups and fetched
    // tests neither add the icon twice nor start a second routine.
    if (isOn == _timer.IsRunning()) return;
    Widget* icon = WidgetOf(openPanelButton.Get());
    if (isOn)
    {
        HUDButtonHolder::Instance()->AddButtonToVerticalGrid(icon);
        _timer = StartRoutine(KeepTime());
        return;
    }
    _timer.Stop();
    HUDButtonHolder::Instance()->RemoveButtonFromVerticalGrid(icon);
    if (claimGoodsBasePanel->IsPanelActive()) claimGoodsBasePanel->ClosePanel();
}

Routine FreeGoodsDailyOfferManager::KeepTime()
{
    InitializeDailyRewards();
    while (true)
    {
        const std::string before = _today.date;
        // Turn also updates the date it is given. The reload in InitializeDailyRewards brings back
        // the older saved date, so its own Turn sees the new day too and draws the goods. Saving
        // here first would prevent that.
        if (CalendarDay::Turn(_today.date))
        {
            Log::Info("Rewards Reset!");
            InitializeDailyRewards();
        }
        else if (_today.date != before) SaveRewards(); // by a clock that was wrong: the next day counts from today
        const std::chrono::seconds untilMidnight = CalendarDay::UntilMidnight();
        const std::chrono::hh_mm_ss left(untilMidnight);
        // 3725 seconds give 01:02 for the button and 01:02:05 for the panel.
        const std::string coarse = fmt::format("{:02}:{:02}", left.hours().count(), left.minutes().count());
        openPanelButton->SetRemainingTime(untilMidnight, coarse);
        claimGoodsBasePanel->SetRemainingTime(fmt::format("{}:{:02}", coarse, left.seconds().count()));
        co_await Seconds(1);
    }
}

void FreeGoodsDailyOfferManager::InitializeDailyRewards()
{
    _today = DailyGoods::FromText(Preferences::GetText(kDailyGoodsKey, ""));
    // Next takes the date that Turn has just set, but counts on from the saved day index.
    if (CalendarDay::Turn(_today.date)) _today = _today.Next(_today.date, DailyGoodsTables::Load());
    SaveRewards();
    claimGoodsBasePanel->SetupUI(_today);
}

void FreeGoodsDailyOfferManager::SaveRewards() const
{
    Preferences::SetText("LastRewardDate", _today.date);
    Preferences::SetInt("DayIndex", _today.dayIndex);
    Preferences::SetText(kDailyGoodsKey, _today.ToText());
}

void FreeGoodsDailyOfferManager::ClaimReward(int index)
{
    AdsManager::Get().PlayRewardedAd(AdCallLocation::FreeGoodsRV, {this, &FreeGoodsDailyOfferManager::OnWatched, index});
}

void FreeGoodsDailyOfferManager::OnWatched(int index, bool isEarned)
{
    // The index is checked against the goods as they are when the advertisement ends.
    if (!isEarned || index >= int(_today.rewards.size())) return;
    DailyGoods::RewardItem& reward = _today.rewards[size_t(index)];
    // Marks the cell and tells whether it was claimed before, so a second result for it spawns no
    // boxes.
    if (std::exchange(reward.isClaimed, true)) return;
    BoxDataManager::Get().SpawnProductBox(reward.product, reward.quantity, -1);
    SaveRewards();
    claimGoodsBasePanel->SetupUI(_today);
    Log::Info("Claimed: {0} x {1}", reward.product, reward.quantity);
}
}
