/*
 * Draws the day's chain as two rows of cards joined by arrows and hands presses to the manager,
 * which decides what is unlocked or paid. The cards are rebuilt at each opening and at each change
 * while the panel is open, so they keep no state of their own.
 */
#include "game/rewards/passes/DailyRewardsPanelHandler.h"
#include "engine/text/Texts.h"
#include "game/kit/Panels.h"
#include "game/rewards/passes/DailyChainRewardsManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kChainArrow = 40;

Node ChainArrow(bool isPassed)
{
    return Column{.width = kChainArrow}(Label{.term = "›", .role = TextRole::Figure, .tint = isPassed ? Tint::Good : Tint::Soft});
}
}

Node DailyRewardsPanelHandler::Layout()
{
    return Frame("🎀", "DailyChain", Column{.width = kFill, .height = kFill, .gap = 30}(
        Column{.width = kFill, .gap = 28, .as = &_rows}, Label{.term = "", .role = TextRole::Body, .wrap = true, .as = &_hint}));
}

void DailyRewardsPanelHandler::Awake() { DailyChainRewardsManager::Get().onChanged.Add(this, &DailyRewardsPanelHandler::SetButtonVisuals); }

void DailyRewardsPanelHandler::OpenRewardsPanel()
{
    if (Panels::IsAnyPanelActive()) return;
    // Comes before the drawing, so that a day which began while the game was open is the one
    // shown.
    DailyChainRewardsManager::Get().FollowCalendar();
    OpenPanel();
    SetButtonVisuals();
}

void DailyRewardsPanelHandler::SetButtonVisuals()
{
    constexpr float kWidestCard = 270, kCardHeight = 320;
    const DailyChainRewardsManager& chain = DailyChainRewardsManager::Get();
    // Changes are reported to a closed panel too; it is drawn when it opens.
    if (!IsPanelActive()) return;
    if (!chain.IsRunning()) return ClosePanel();

    const int count = int(chain.Rewards().size()), inUpperRow = (count + 1) / 2;
    // A row of n cards has n - 1 arrows, so one arrow is added to the width before dividing and
    // taken off each share. Thirteen rewards put 7 in the upper row; at a width of 1500 that gives
    // 1540 / 7 - 40 = 180 for a card.
    const glm::vec2 size(std::min(kWidestCard, (_rows->Size().x + kChainArrow) / float(inUpperRow) - kChainArrow), kCardHeight);
    _rows->Clear();
    _rewardButtonList.clear();
    Widget* row = nullptr;
    for (int index = 0; index < count; ++index)
    {
        // Of nine rewards, index 0 and index 5 begin a row. The arrow that leads to the next card
        // to unlock already counts as passed.
        if (index % inUpperRow == 0) row = _rows->Put(Row{});
        else row->Put(ChainArrow(index <= chain.UnlockedCount()));
        _rewardButtonList.push_back(row->Put(RewardButton(index, size)));
    }
    SetNote("📅", LiveTerm("ChainDay", {{"VALUE", std::to_string(chain.Day() + 1)}, {"DAYS", std::to_string(DailyChainRewardsSO::kDays)}}));
    const bool isLastDay = chain.Day() + 1 == DailyChainRewardsSO::kDays;
    _hint->SetTerm(chain.UnlockedCount() < count ? "ChainHint" : isLastDay ? "ChainOver" : "ChainTomorrow");
}

Node DailyRewardsPanelHandler::RewardButton(int index, const glm::vec2& size)
{
    using enum PrizeState;
    using Self = DailyRewardsPanelHandler;
    const DailyChainRewardsManager& chain = DailyChainRewardsManager::Get();
    const bool isNext = index == chain.UnlockedCount(), isLast = index + 1 == int(chain.Rewards().size());
    // Every card but the next one gets Collect, which does nothing when the manager refuses to
    // pay.
    Node card = PrizeCard{.prize = chain.Rewards()[size_t(index)],
                          .state = chain.IsRewardClaimed(index) ? Taken : chain.CanCollect(index) ? Ready : isNext ? ForAnAd : Coming,
                          .name = fmt::format("Reward {}", index + 1),
                          .press = isNext ? Action(this, &Self::Unlock) : Action(this, &Self::Collect, index),
                          .size = size,
                          .colour = isNext ? 0xCFE9FF : isLast ? 0xE6D8FF : 0xFFFFFF};
    card->Put(At{kTopLeft, {16, -8}}(Label{.term = std::to_string(index + 1), .role = TextRole::Label}));
    if (index == chain.UnlockedCount() + 1) card->Put(At{kTopRight, {-12, -12}}(Icon{.icon = "🔒", .size = 40}));
    return card;
}

void DailyRewardsPanelHandler::Unlock() { if (!DailyChainRewardsManager::Get().ShowRewardedAd()) _hint->SetTerm("ChainNoAd"); }

void DailyRewardsPanelHandler::Collect(int index)
{
    DailyChainRewardsManager& chain = DailyChainRewardsManager::Get();
    // The card is looked up only after the payment, since a change reported during it rebuilds the
    // list.
    if (chain.GetRewardAtIndex(index)) Celebrate(chain.Rewards()[size_t(index)], *_rewardButtonList[size_t(index)]);
}
}
