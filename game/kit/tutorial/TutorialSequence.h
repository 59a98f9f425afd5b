/*
 * Names the events of a new player's path and gives them the numbers that analytics sees. The
 * numbers come from the order of the steps list, not from that of the enum.
 */
#pragma once
#include "engine/core/Enum.h"
#include <algorithm>

namespace Marrowby
{
/// What analytics is told about a new player's first hours.
ENGINE_ENUM(TutorialStepType,
            privacyPolicyAccepted, languageSelected, storyViewed, lookAround, moveAround, itemsCollected, applesStocked,
            boxDiscarded, clickPriceTag, itemUpgraded, priceAdjusted, dayStarted, enterCheckout, checkoutCompleted_1,
            checkoutCompleted_2, checkoutCompleted_3, leaveCheckout, openShop, cartUpdated, orderQueued, orderDelivered,
            itemsStocked, checkoutsCompleted_5, unlockedLicense2, boughtFurniture, furniturePlaced, orderedFruityBites,
            checkoutsCompleted_10, cashEarned_200, unlockedLicense3, cashEarned_250, boughtFridge, fridgePlaced, waterSold_8,
            itemsUpgraded_1, itemsUpgraded_2, itemsUpgraded_3, cashEarned_300, cashEarned_600, sectionUnlocked, emsTutorialHire,
            emsTutorialUpgrade, vipInteracted);

/// The order in which analytics numbers them.
struct TutorialSequence
{
    // Open to replacement; the numbers then follow the new list.
    std::vector<TutorialStepType> steps = BuiltIn();

    int GetStepId(TutorialStepType stepType) const ///< from 1; 999 for one that isn't among them
    {
        // Takes the first match and counts from 1: storyViewed is 3, while itemUpgraded is missing
        // from the built-in list and gives 999.
        const auto found = std::ranges::find(steps, stepType);
        return found == steps.end() ? 999 : int(found - steps.begin()) + 1;
    }

private:
    static std::vector<TutorialStepType> BuiltIn()
    {
        using enum TutorialStepType;
        // Inserting a step shifts all those after it: one put before priceAdjusted would turn its
        // 10 into 11. boughtFurniture, furniturePlaced and vipInteracted are in the enum but not
        // here, so they share 999.
        return {privacyPolicyAccepted, languageSelected, storyViewed, lookAround, moveAround, itemsCollected, applesStocked, boxDiscarded,
                clickPriceTag, priceAdjusted, dayStarted, enterCheckout, checkoutCompleted_1, checkoutCompleted_2, checkoutCompleted_3,
                leaveCheckout, openShop, cartUpdated, orderQueued, orderDelivered, itemsStocked, checkoutsCompleted_5, unlockedLicense2,
                orderedFruityBites, checkoutsCompleted_10, cashEarned_200, unlockedLicense3, cashEarned_250, boughtFridge, fridgePlaced,
                waterSold_8, cashEarned_600, sectionUnlocked};
    }
};
}
