/*
 * Translates the tutorial's steps into the names that analytics counts, using two constant tables.
 * StepCompleted looks up finished steps, Progressed the values that counting steps reach on the
 * way. A step without a row is passed over silently, so a new one goes unreported until it gets
 * its row.
 */
#include "game/kit/tutorial/TutorialFunnel.h"
#include "game/economy/ShopDataManager.h"
#include "game/kit/ads/EventsTracker.h"

namespace Marrowby::TutorialFunnel
{
namespace
{
using enum AlertName;
using enum TutorialStepType;

// The search doesn't stop at a match: a second row for the same step would send a second event.
constexpr std::pair<AlertName, TutorialStepType> kCompletions[] = {
    {Welcome3, storyViewed},
    {LookAround, lookAround},
    {MoveAround, moveAround},
    {BoxPick, itemsCollected},
    {ProductPlace, applesStocked},
    {DumpEmptyBox, boxDiscarded},
    {PriceAdjust, clickPriceTag},
    {SliderPriceChange, priceAdjusted},
    {StoreOpen, dayStarted},
    {StartCheckOut, enterCheckout},
    {LaptopInteractToOpenShop, openShop},
    {AddProductToCart, cartUpdated},
    {BuyProduct, orderQueued},
    {DeliveryWaiting, orderDelivered},
    {PickUpDelivery, itemsStocked},
    {NewLicencePurchase, unlockedLicense2},
    {NewFurniturePurchase, boughtFurniture},
    {NewShopSectionPurchase, sectionUnlocked},
    {NewFurniturePlace, furniturePlaced},
    {Order3Product, orderedFruityBites},
    {Earn200, cashEarned_200},
    {NewLicence2Purchase, unlockedLicense3},
    {Earn250, cashEarned_250},
    {PlaceFridge, fridgePlaced},
    {SellProducts, waterSold_8},
    {Earn600, cashEarned_600},
    {InteractVip, vipInteracted},
};

struct Milestone { AlertName name; float progress; TutorialStepType reported; };

// The number in a step's name is no limit here: Complete2Checkouts also has a row for 3.
constexpr Milestone kMilestones[] = {
    {Complete2Checkouts, 1, checkoutCompleted_1},
    {Complete2Checkouts, 2, checkoutCompleted_2},
    {Complete2Checkouts, 3, checkoutCompleted_3},
    {Complete5Checkouts, 5, checkoutsCompleted_5},
    {Complete10Checkouts, 10, checkoutsCompleted_10},
    {Upgrade3Products, 1, itemsUpgraded_1},
    {Upgrade3Products, 2, itemsUpgraded_2},
    {Upgrade3Products, 3, itemsUpgraded_3},
};
}

void StepCompleted(AlertName name)
{
    // In this economy finishing SliderPriceChange counts as itemUpgraded instead of priceAdjusted.
    const bool isNewEconomy = ShopDataManager::Get().economyExperience == EconomyExperience::Experience_v1130;
    for (const auto& [step, reported] : kCompletions)
        if (step == name) EventsTracker::Get().TrackTutorialStepStatus(reported == priceAdjusted && isNewEconomy ? itemUpgraded : reported);
}

void Progressed(AlertName name, float progress)
{
    // Compared exactly, which works for whole counts. Callers have to pass each value: going from
    // 1 straight to 3 reports only the third.
    for (const Milestone& milestone : kMilestones)
        if (milestone.name == name && milestone.progress == progress) EventsTracker::Get().TrackTutorialStepStatus(milestone.reported);
}
}
