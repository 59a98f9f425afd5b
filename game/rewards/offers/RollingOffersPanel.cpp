/*
 * Shows a window of six steps from the rolling offer and lets the player take the next one. It
 * keeps no progress of its own: cards, counter and bar are worked out from the manager's Rewards
 * and StepCount at each refresh. A press on the open card goes to Take, which claims through the
 * manager and then either redraws the cards in place or starts RollOffers, which moves them up by
 * one. Layout must have run first, as it fills the references that the other methods use.
 */
#include "game/rewards/offers/RollingOffersPanel.h"
#include "engine/tween/Tween.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Amounts.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/Panels.h"
#include "game/models/presents/GiftModel.h"
#include "game/rewards/offers/RollingOffersManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kStepWide = 196, kStepHigh = 452, kStepGap = 18;

enum class RollingOfferCardState { Activated, Locked, Claimed };

struct StepGoods { std::string icon, amount; };

std::vector<StepGoods> GoodsOf(const RollingOffersRewardDatum& step)
{
    using enum RollingOffersRewardType;
    std::vector<StepGoods> goods;
    switch (step.rewardType)
    {
    // The same conversion as in GrantStep, so card and payment agree at the same store level.
    case Cash: goods.push_back({GiftIcon(Gift::Cash), Money(Purse::PresentAtThisLevel(float(step.rewardValue)))}); break;
    case Energy: goods.push_back({GiftIcon(Gift::Energy), std::to_string(step.rewardValue)}); break;
    // No amount, as rewardValue plays no part for a rack, neither here nor in GrantStep.
    case Rack: goods.push_back({OrderIcon(OrderType::Furniture, step.RackIndex()), ""}); break;
    case Product:
        for (const ItemType product : step.itemTypes)
        {
            const Item& item = ShopDataManager::Get().GetItem(product);
            // The reward counts boxes but the card shows pieces: 2 boxes with a unitCount of 12
            // read "×24".
            goods.push_back({UnitIcon(product), fmt::format("×{}", step.rewardValue * item.unitCount)});
        }
        break;
    }
    return goods;
}

// A single good is drawn at `size`. Several share a grid of two columns with smaller icons of 70,
// whatever `size` says.
Node GoodsOnCard(const std::vector<StepGoods>& goods, float size)
{
    if (goods.size() == 1)
        return Column{.gap = 2}(Icon{.icon = goods[0].icon, .size = size}, Label{.term = goods[0].amount, .role = TextRole::Heading});
    return Grid{.columns = 2, .width = kStepWide - 26, .gap = 6}(Each(goods, [](const StepGoods& one) -> Node {
        return Column{}(Icon{.icon = one.icon, .size = 70}, Label{.term = one.amount, .role = TextRole::Chip}); }));
}

// The action is attached just to the next step's button; locked and claimed cards get an icon in
// its place and are 56 lower.
Node RollingOfferCard(const RollingOffersRewardDatum& step, int number, RollingOfferCardState state, const Action& take)
{
    const bool isNext = state == RollingOfferCardState::Activated;
    Node below = isNext ? PushButton{.term = "TakeGift", .press = take, .width = kFill, .height = 96}.Make()
                        : Row{.height = 96}(Icon{.icon = state == RollingOfferCardState::Claimed ? "✅" : "🔒", .size = 46});
    if (isNext)
    {
        below->SetArrangement({.flow = Flow::Overlay, .width = kFill, .height = 96, .padX = 10});
        below->Add<KeyShortcut>(Key::E, "E", At{kTopRight, {16, 18}}); // the keyboard focus goes with each card
    }
    return Column{.look = isNext ? Surface::Offer : Surface::Well, .width = kStepWide, .height = isNext ? kStepHigh : kStepHigh - 56,
                  .padX = 12, .padY = 14}(
        Label{.term = std::to_string(number), .role = TextRole::Chip, .tint = isNext ? Tint::Accent : Tint::Soft},
        Column{.height = kFill}(GoodsOnCard(GoodsOf(step), isNext ? 150 : 126)), std::move(below));
}
}

Node RollingOffersPanel::Layout()
{
    Node path = Row{.gap = kStepGap};
    // The slots stay and RefreshPanel swaps the cards inside them, so a roll can move a slot
    // without disturbing its neighbours.
    for (Ref<Widget>& slot : _slots) path->Put(Overlay{.width = kStepWide, .height = kStepHigh, .as = &slot});
    return Card{.title = "GiftPath", .icon = "🎁", .width = 1360}(
        Overlay{.width = kFill, .height = kStepHigh}(Row{.look = Surface::Ribbon, .width = kFill, .height = 30}, std::move(path)),
        Row{.width = kFill, .gap = 24}(
            Row{.look = Surface::Well, .width = 2 * kFill, .height = 110, .gap = 18, .padX = 28}(
                Label{.term = "", .role = TextRole::Heading, .as = &_count},
                Bar{.width = kFill, .look = Surface::FillGood, .track = Surface::TrackLight, .as = &_done},
                Icon{.icon = "🎁", .size = 70, .as = &_last},
                Space{8}, Icon{.icon = "⏳", .size = 44}, Label{.term = "", .role = TextRole::Chip, .as = &_remainingTime}),
            PushButton{.term = "Later", .press = {this, &RollingOffersPanel::CloseRollingOffersPanel}, .look = Surface::Plain,
                       .role = TextRole::Heading, .width = kFill, .height = 116, .leaves = true, .as = &_leave}));
}

void RollingOffersPanel::OpenRollingOffersPanel()
{
    if (Panels::IsAnyPanelActive()) return;
    OpenPanel();
}

void RollingOffersPanel::OpenPanel(Action onOpened, UIPanelBaseHandler* queuedUIPanelBaseHandler, bool skipAnimations)
{
    UIPanelBaseHandler::OpenPanel(std::move(onOpened), queuedUIPanelBaseHandler, skipAnimations);
    // A roll cut short by closing would otherwise go on over the fresh cards, and Take would
    // ignore presses until it ended.
    _rolling.Stop();
    RefreshPanel();
    RollingOffersManager::Get().TrackOpening();
}

void RollingOffersPanel::CloseRollingOffersPanel() { ClosePanel(); }

void RollingOffersPanel::Take()
{
    // During a roll the old card with its button is still there; a second press must not claim
    // another step.
    if (_rolling.IsRunning()) return;
    RollingOffersManager& chain = RollingOffersManager::Get();
    chain.ClaimOffer();
    // With 30 steps the window can move up to index 24. A claim that raises the count to 24 still
    // rolls; from 25 on the last six stay and are redrawn in place.
    if (chain.StepCount() > int(chain.Rewards().size()) - kCards) RefreshPanel();
    else _rolling = StartRoutine(RollOffers());
}

void RollingOffersPanel::RefreshPanel()
{
    using enum RollingOfferCardState;
    const RollingOffersManager& chain = RollingOffersManager::Get();
    const int all = int(chain.Rewards().size()), next = chain.StepCount();
    // The first step shown: of 30 steps, 3 claimed give index 3 and 27 claimed give 24. With fewer
    // than six steps it is 0, and the slots left over are hidden.
    int index = std::max(std::min(next, all - kCards), 0);
    for (const Ref<Widget>& slot : _slots)
    {
        Tween::StopAll(slot.Get()); // the panel may have been closed in the middle of a roll
        slot->SetOffset({0, 0});
        slot->SetLocalScale(1);
        slot->Clear();
        slot->SetActive(index < all);
        const RollingOfferCardState state = index == next ? Activated : index < next ? Claimed : Locked;
        if (index < all) slot->Put(RollingOfferCard(chain.Rewards()[size_t(index)], index + 1, state, {this, &RollingOffersPanel::Take}));
        ++index;
    }
    if (all > 0) _last->SetPicture(GoodsOf(chain.Rewards().back()).front().icon);
    ShowProgress();
}

void RollingOffersPanel::ShowProgress()
{
    const RollingOffersManager& chain = RollingOffersManager::Get();
    _count->SetText(fmt::format("{}/{}", chain.StepCount(), chain.Rewards().size()));
    Tween::StopAll(_done.Get());
    Tween::Fill(_done.Get(), float(chain.StepCount()) / float(chain.Rewards().size()), 0.4f);
    _leave->Caption()->SetTerm(chain.HasStepsLeft() ? "Later" : "Close");
}

/// The six places are refilled at the end, so it looks as if the cards had stayed where they rolled to.
Routine RollingOffersPanel::RollOffers()
{
    constexpr float kVanish = 0.25f, kMove = 0.45f, kNext = 0.2f; // seconds
    ShowProgress();
    // The count has already gone up, but the slots still hold the old cards, so the first one is
    // the step just claimed.
    co_await Tween::Scale(_slots[0].Get(), 0, kVanish, {.ease = Ease::OutSine});
    for (int i = 1; i < kCards; ++i)
    {
        // Not awaited, so the moves overlap: each card starts 0.2 seconds after the one before and
        // travels 214, a card and a gap.
        Tween::Offset(_slots[i].Get(), {-kStepWide - kStepGap, 0}, kMove, {.ease = Ease::InOutSine});
        co_await Seconds(kNext);
    }
    // The last card has moved for 0.2 of its 0.45 seconds; without the rest of the wait the
    // refresh would cut it off.
    co_await Seconds(kMove - kNext);
    RefreshPanel();
    // After the refresh, which sets the scale to 1. Take rolls only while six unclaimed steps
    // remain, so this slot holds a card that wasn't visible before.
    _slots[kCards - 1]->SetLocalScale(0.01f);
    co_await Tween::Scale(_slots[kCards - 1].Get(), 1, kVanish, {.ease = Ease::OutSine});
}
}
