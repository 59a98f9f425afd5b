/*
 * Turns events in the market into progress of the guided tutorial. Adding a line, paying for the
 * cart and showing products or furniture each ask AlertSystem which step is active, and report to
 * it accordingly; some steps are also marked completed when the player does them unasked. Nothing
 * is remembered here, so the effect of a call depends on the tutorial's state at that moment.
 */
#include "game/ordering/MarketTutorial.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/kit/tutorial/TutorialSequence.h"
#include "game/ordering/MarketGoods.h"

namespace Marrowby::MarketTutorial
{
namespace
{
bool IsProduct(const OrderItem& line) { return line.orderType == OrderType::Product; }
bool IsRack(const OrderItem& line) { return line.orderType == OrderType::Furniture; }
// IsRack comes first, since only a furniture line has a catalogue place as its index.
bool IsFridge(const OrderItem& line) { return IsRack(line) && ShopDataManager::Get().GetRack(line.index).rackType == RackType::Fridge; }
}

bool IsGift(const OrderItem& goods) { return IsSameGoods(goods, kGift) && AlertSystem::Get().IsActive(AlertName::NewFurniturePurchase); }

void Added(const OrderItem& line)
{
    AlertSystem& tutorial = AlertSystem::Get();
    if (IsProduct(line))
    {
        // Asked before the step is marked completed, so the answer is the state from before. A
        // product added unasked only marks the step.
        const bool isAwaited = tutorial.IsActive(AlertName::AddProductToCart);
        tutorial.MarkCompleted(AlertName::AddProductToCart);
        if (!isAwaited) return;
        tutorial.OnAlertSubStepCompleted(AlertSubStepName::SelectProduct);
        tutorial.OnAlertStepCompleted();
    }
    else if (IsGift(line)) tutorial.OnAlertSubStepCompleted(AlertSubStepName::Select_Furniture1);
    else if (IsFridge(line) && tutorial.IsActive(AlertName::PlaceFridge))
        tutorial.OnAlertSubStepCompleted(AlertSubStepName::Select_Furniture2);
}

void Bought(std::span<const OrderItem> lines)
{
    AlertSystem& tutorial = AlertSystem::Get();
    if (tutorial.IsActive(AlertName::NewFurniturePurchase) && std::ranges::any_of(lines, IsRack))
    {
        tutorial.tutorialOverlay.Hide();
        tutorial.OnAlertSubStepCompleted(AlertSubStepName::CartBuyBtn);
        tutorial.OnAlertStepCompleted();
    }
    else if (tutorial.IsActive(AlertName::PlaceFridge) && std::ranges::any_of(lines, IsFridge))
        tutorial.TrackTutorialStep(TutorialStepType::boughtFridge);

    // Asked after the furniture part, which may have moved the tutorial on. While the step is
    // inactive, a purchase of racks alone marks it too; while it is active, only a cart with a
    // product completes it.
    if (!tutorial.IsActive(AlertName::BuyProduct)) tutorial.MarkCompleted(AlertName::BuyProduct);
    else if (std::ranges::any_of(lines, IsProduct)) tutorial.OnAlertStepCompleted();
}

void ProductsShown()
{
    AlertSystem& tutorial = AlertSystem::Get();
    if (tutorial.IsActive(AlertName::AddProductToCart)) tutorial.OnAlertSubStepCompleted(AlertSubStepName::Market_Tab1);
}

void FurnitureShown()
{
    AlertSystem& tutorial = AlertSystem::Get();
    if (tutorial.IsActive(AlertName::NewFurniturePurchase) || tutorial.IsActive(AlertName::PlaceFridge))
        tutorial.OnAlertSubStepCompleted(AlertSubStepName::Market_Tab2);
}
}
