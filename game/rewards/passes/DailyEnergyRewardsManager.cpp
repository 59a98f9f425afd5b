/*
 * Draws a ladder of energy amounts from one stored count: steps below the count are taken, the
 * step at it can be had for an advertisement, and later ones are still to come. OnEnable picks the
 * card or the ladder, resets the count when the calendar day has turned, redraws and keeps the
 * countdown going. ShowRewardedAd sends the present count along with the advertisement, and
 * GrantReward pays only if it still matches. Layout has to run before any of this, since it fills
 * the references to the widgets.
 */
#include "game/rewards/passes/DailyEnergyRewardsManager.h"
#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "engine/tween/Tween.h"
#include "game/economy/Purse.h"
#include "game/foundation/CalendarDay.h"
#include "game/foundation/types/ABTestData.h"
#include "game/kit/Burst.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/OfferwallManager.h"
#include "game/kit/ads/RewardedAdButton.h"
#include "game/rewards/passes/PrizeCard.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr const char *kLadderCount = "ERT_RewardCount", *kLadderDate = "ERT_LastRewardDate", *kLadderCompleted = "ERT_RewardsCompleted";
constexpr int kFirstTable = 10; // the test's value for it: the amount of its first step

Node OfferWallEntry(Ref<Widget>* as)
{
    const auto open = [] { OfferwallManager::Get().RequestOfferwall(); };
    return Row{.look = Surface::Offer, .width = kFill, .height = 300, .gap = 40, .padX = 50, .as = as}(
        Floating(Icon{.icon = "📝", .size = 170}),
        Column{.width = kFill, .gap = 8, .align = Align::Start}(
            Label{.term = "LadderDone", .role = TextRole::Heading, .align = Align::Start, .wrap = true},
            Label{.term = "LadderWallText", .role = TextRole::Label, .tint = Tint::Ink, .align = Align::Start, .wrap = true}),
        PushButton{.term = "LadderWall", .press = open});
}
}

DailyEnergyRewardsManager::DailyEnergyRewardsManager(Node standard)
    : _tables(LoadContent<Tables>("rewards/energy_ladder.json")), _unplacedStandard(std::move(standard))
{
}

Node DailyEnergyRewardsManager::Layout()
{
    auto burst = std::make_unique<Burst>();
    // Both references are taken before the moves below. The card is given away there, so a second
    // call would have none to place.
    _burst = burst.get();
    _standard = _unplacedStandard.get();
    return Overlay{.width = kFill, .height = kFill}(
        std::move(_unplacedStandard),
        Overlay{.width = kFill, .height = kFill, .as = &_energyChain}(
            At{kBottom}(Row{.width = kFill, .gap = 16, .align = Align::End, .as = &_steps}),
            At{kBottom}(OfferWallEntry(&_offerWall)),
            At{kTopLeft}(Column{.gap = 6, .align = Align::Start}(
                Label{.term = "TopUpEnergy", .role = TextRole::Heading},
                Row{.gap = 8}(Icon{.icon = "⏳", .size = 34},
                              Label{.term = "LadderResets", .role = TextRole::Label, .as = &_rewardResetTimeText})))),
        std::move(burst));
}

Node DailyEnergyRewardsManager::Step(int number)
{
    constexpr Colour kComing = 0xCFE9FF, kGold = 0xFFC93D;
    const bool isNext = number == RewardCount(), isTaken = number < RewardCount();
    // Steps grow with their number: step 0 is 196 high with a picture of 100, step 3 is 328 high
    // with a picture of 160.
    const float height = 196 + 44 * float(number), size = 100 + 20 * float(number);

    Node lightning = Icon{.icon = "⚡", .size = size};
    Node picture = Overlay{.width = size * 1.4f, .height = size}(isTaken ? Node() : Rays(size * 1.8f, kGold.WithAlpha(isNext ? 1 : 0.55f)),
                                                                 isNext ? Floating(std::move(lightning), 12) : std::move(lightning));
    picture->SetAlpha(isTaken ? 0.4f : 1);
    Node block = Overlay{.width = kFill, .height = height}(
        Patch{.look = isNext ? Surface::GiftReady : isTaken ? Surface::GiftTaken : Surface::Gift,
              .colour = isNext || isTaken ? Colour() : kComing},
        At{kTop, {0, -8}}(Label{.term = fmt::format("+{}", _selectEnergy[size_t(number)]), .role = TextRole::Figure,
                                .tint = isTaken ? Tint::Soft : Tint::Ink}));
    // Only the next step gets a button, so the steps can't be taken out of order.
    if (isNext)
        block->Put(At{kBottom, {0, 16}}(RewardedAdButton{.term = "WatchForFree", .press = [this] { ShowRewardedAd(); }, .width = 230,
                                                         .height = 92, .name = "LadderStep"}));
    if (isTaken) block->Put(TakenTick());
    return Column{.width = kFill, .gap = 8}(std::move(picture), std::move(block));
}

void DailyEnergyRewardsManager::OnEnable()
{
    constexpr double kMinute = 60;
    // Comes first, because it decides whether the ladder is active and fills the amounts that the
    // steps show.
    SetShopBasedOnABTest();
    if (!_energyChain->IsActive()) return;
    CheckAndResetRewards();
    UpdateUI();
    // The call also notices midnight while the page stays open. UpdateUI writes the time itself,
    // so the other branch serves the minutes without a new day.
    Repeat("LogTimeUntilNextReset", kMinute, kMinute, [this] {
        if (CheckAndResetRewards()) UpdateUI();
        else LogTimeUntilNextReset(); });
}

void DailyEnergyRewardsManager::SetShopBasedOnABTest()
{
    const int test = ABTestData::GetABTestIntValue(ABTestType::EnergyRewardsTree);
    _standard->SetActive(test == 0);
    _energyChain->SetActive(test != 0);
    _selectEnergy = test == kFirstTable ? _tables.VariantAEnergy : _tables.VariantBEnergy;
}

// The clamp holds a damaged number within 0 to 4. At 4 the ladder is done, and the count is no
// longer an index into the amounts.
int DailyEnergyRewardsManager::RewardCount() { return std::clamp(Preferences::GetInt(kLadderCount), 0, kMaxDailyRewards); }

// True when the count went back to 0, which tells the caller to redraw; otherwise the steps on the
// screen still hold.
bool DailyEnergyRewardsManager::CheckAndResetRewards()
{
    if (!CalendarDay::TurnStored(kLadderDate)) return false;
    Preferences::SetInt(kLadderCount, 0);
    Preferences::SetInt(kLadderCompleted, 0);
    return true;
}

void DailyEnergyRewardsManager::UpdateUI()
{
    const bool isCompleted = RewardCount() == kMaxDailyRewards;
    _offerWall->SetActive(isCompleted);
    _steps->Clear();
    // With all four claimed nothing is put here, and the wall of offers stands in place of the
    // steps.
    for (int number = 0; number < kMaxDailyRewards && !isCompleted; ++number) _steps->Put(Step(number));
    LogTimeUntilNextReset();
}

void DailyEnergyRewardsManager::LogTimeUntilNextReset()
{
    const std::chrono::hh_mm_ss left(CalendarDay::UntilMidnight());
    // Seconds are cut off, not rounded: 5 hours, 7 minutes and 40 seconds give 05:07.
    const std::string time = fmt::format("{:02}:{:02}", left.hours().count(), left.minutes().count());
    _rewardResetTimeText->SetParameter("VALUE", time);
    Log::Info("Time until next free rewards: {}", time);
}

void DailyEnergyRewardsManager::ShowRewardedAd()
{
    // The day may have turned since the last minute's call, and then the advertisement has to be
    // for the first step of the new ladder.
    if (CheckAndResetRewards()) UpdateUI();
    // The index is fixed when the advertisement is asked for, so that GrantReward can compare it
    // with the count at the end.
    if (RewardCount() < kMaxDailyRewards)
        AdsManager::Get().PlayRewardedAd(AdCallLocation::None, {this, &DailyEnergyRewardsManager::GrantReward, RewardCount()});
}

/// The date stays: an advertisement that ends after midnight belongs to the day on which it began.
void DailyEnergyRewardsManager::GrantReward(int rewardIndex, bool watched)
{
    constexpr float kPop = 0.35f; // seconds
    // One step can't be paid twice: if two advertisements were asked for with index 1, the first
    // raises the count to 2, and the second no longer matches.
    if (!watched || rewardIndex != RewardCount()) return;
    Log::Info("Granted Reward {}!", rewardIndex + 1);
    const bool isLast = rewardIndex + 1 == kMaxDailyRewards;
    Purse::AddEnergy(_selectEnergy[size_t(rewardIndex)], EnergySourceType::ExtraEnergy);
    Preferences::SetInt(kLadderCount, rewardIndex + 1);
    Preferences::SetInt(kLadderCompleted, isLast);

    SoundManager::Get().PlaySound(SoundType::Claim_Tip);
    // Has to come before UpdateUI, which clears the steps and with them the widget whose centre is
    // needed.
    _burst->Play(static_cast<Widget*>(_steps->Child(size_t(rewardIndex)))->Centre(), {"⚡", "✨"});
    UpdateUI();
    // Looked up after the redraw, which has replaced the steps. After the last one the row is
    // empty, so the wall of offers pops up instead.
    Object* next = isLast ? _offerWall.Get() : _steps->Child(size_t(rewardIndex + 1));
    next->SetLocalScale(0);
    Tween::Scale(next, 1, kPop, {.ease = Ease::InSine});
}
}
