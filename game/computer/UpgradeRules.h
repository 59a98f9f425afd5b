// Licences and the steps by which the store grows: what they cost and what buying one does, on whichever tab they stand.
#pragma once
#include "game/computer/PurchaseOffer.h"
#include "game/foundation/types/ProductLicenseCategory.h"

namespace Marrowby
{
class ShopExperienceManager;

enum class UpgradeKind : uint8_t { License, Expansion, StorageExpansion, CashCounter };

/// An entry of one of the economy's four lists.
struct Upgrade
{
    UpgradeKind kind;
    int index;
    /// For a licence shown within its category: the previous one there, which must be bought first.
    std::optional<int> previousTier = std::nullopt;
};

PurchaseOffer OfferOf(const Upgrade& upgrade);
int XpOf(const Upgrade& upgrade);
/// Returns false when it isn't available or the cash is short. Walls and counters change when the player leaves the computer.
bool PurchaseUpgrade(const Upgrade& upgrade, ShopExperienceManager& computer);

/// What can be bought comes first, then what is locked, then what the store has. The season's licence is never sold.
std::vector<Upgrade> UpgradesOf(UpgradeKind kind);
/// The same for the sales floor, whose last steps aren't offered to every store.
std::vector<Upgrade> ShopExpansions(bool withLastSteps);
/// In the order of their tiers.
std::vector<Upgrade> LicensesOf(ProductLicenseCategory category);
}
