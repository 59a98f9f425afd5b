#pragma once
#include "game/computer/PurchaseCard.h"
#include "game/computer/UpgradeRules.h"

namespace Marrowby
{
/// A licence with its goods, a step of the sales floor or the storage room with its plan, or room for more customers.
class UpgradeCard : public PurchaseCard
{
public:
    static constexpr float kLeastWidth = 440;

    /// `byTier`: a licence is numbered within its category.
    UpgradeCard(Upgrade sold, ShopExperienceManager& computer, bool byTier);
    Engine::Node Layout();

    const Upgrade upgrade;

protected:
    PurchaseOffer Offer() const override { return OfferOf(upgrade); }
    bool Buy() override;
    std::vector<std::string> BurstPictures() const override;

private:
    Engine::Node Title() const;
    Engine::Node Gain() const;

    Engine::Ref<ShopExperienceManager> _computer;
    const bool _byTier;
};

/// Replaces the cards of a list.
void ShowUpgrades(PurchaseCards& list, const std::vector<Upgrade>& upgrades, ShopExperienceManager& computer, bool byTier = false);
}
