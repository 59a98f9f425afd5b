#pragma once
#include "game/foundation/DecorType.h"
#include "game/foundation/types/CurrencyTypes.h"
#include <optional>
#include <string>

namespace Marrowby
{
enum class ItemType : int32_t;

/// What cards and panels show of a prize.
struct PrizeLook
{
    std::string picture, name, amount;
    bool hasCash = false, hasEnergy = false;
    bool isThing = false;
    bool hasMargin = false; ///< its picture brings one of its own
    bool isBoxed = false;   ///< it comes to the door, and is unveiled
};

/// What one step of a pass or a ladder gives: balances, and at most one kind of thing for the store.
struct Prize
{
    int cash = 0, energy = 0;
    ItemType product{};
    DecorType decor = DecorType::None;
    std::optional<int> rack = {}; ///< its place in the catalogue
    int boxes = 1;                ///< of the thing

    /// Boxes fall onto the pavement within the call, so they are saved together with the claim.
    void Give(CashSourceType cashSource = CashSourceType::None, EnergySourceType energySource = EnergySourceType::None) const;

    bool IsThing() const;
    std::string Picture() const;
    std::string Name() const;   ///< the thing's term
    std::string Amount() const; ///< "+$40", "×3"; empty for a single thing
    operator PrizeLook() const;
};
}
