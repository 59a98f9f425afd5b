#pragma once
#include "engine/objects/Component.h"
#include "game/kit/IShopExperience.h"

namespace Marrowby
{
enum class ShopExperienceType : uint8_t { MainMenu, SideButton };

/// The store's computer, as the rest of the game sees it. Its tabs note here what was bought; the store changes when the player leaves.
class ShopExperienceManager : public Engine::Component
{
public:
    explicit ShopExperienceManager(ShopExperienceType type) : shopExperienceType(type) {}
    static ShopExperienceManager& OfScene();

    IShopExperience& GetShopExperience() const;
    void CheckSideButtons(); ///< after buying a service that may unlock a tab
    void ShowImprovedCashierTut();

    /// Called by the styles as the computer closes. Only leaving by the exit button makes the store show what was bought.
    void EndVisit(bool fromExitButton);

    /// What was bought since the computer was last left by its exit button.
    struct Visit
    {
        bool shopExpansionPurchased = false, storageExpansionPurchased = false, cashCounterPurchased = false;
        bool storageServicePurchased = false, cashCounterUpgradeServicePurchased = false, customizationServicePurchased = false,
             newRackServicesPurchased = false, emsCenteralSliderServicePurchased = false;
    } visit;
    bool GetNameEdited() const { return _isNameEdited; }
    void SetNameEdited(bool edited) { _isNameEdited = edited; }

    const ShopExperienceType shopExperienceType;

private:
    void CheckExpansionPurchasedOnShopExit();
    void CheckServicesPurchasedOnShopExit();
    void LetCandidatesCome();
    void CustomizationClicked();
    void RescanPathSoon();

    bool _isNameEdited = false; // during this visit
};
}
