// What the services tab sells: which services this store is offered, what they cost and what buying one does.
#pragma once
#include "game/computer/PurchaseOffer.h"
#include "game/foundation/types/EconomyTypes.h"

namespace Marrowby
{
class ShopExperienceManager;

/// Locks hiring until the tutorial's list is done.
constexpr std::string_view kAfterLessons = "CompleteAllTasks";

/// Some services belong to a variant of the game that this player doesn't have.
bool IsServiceOffered(ServicesType type);
std::vector<int> OfferedServices(); ///< their indexes in the economy's table, by the level that unlocks them
PurchaseOffer OfferOfService(int index);
/// Returns false when it isn't available or the player can't pay. For the tools against litter and spills it buys the next stage.
bool PurchaseService(int index, ShopExperienceManager& computer);

/// What the cleaning card would take away.
struct CleanUp
{
    int emptyBoxes = 0;
    std::optional<int> trash; ///< litter and spills; none where the service only removes boxes

    int Count() const { return emptyBoxes + trash.value_or(0); }
    int Energy() const { return (emptyBoxes + 1) / 2 + trash.value_or(0); }
    bool operator==(const CleanUp&) const = default;
};
CleanUp CleanUpOfStore();
bool DeleteEmptyBoxes(); ///< false when there is nothing to remove or too little energy

constexpr int kCostPerBattery = 10; ///< energy, for a box of them; the trolley itself costs 20
bool OrderBatteries();              ///< false when there is too little energy
}
