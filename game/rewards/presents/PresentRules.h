#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"
#include <span>
#include <vector>

namespace Marrowby
{
ENGINE_ENUM(RVsOfferType, Cash, Energy, Sneakers, MultipleBoxes);

struct RVRewardProbability
{
    int amount = 0;      ///< cash, energy, or the seconds of a booster
    int probability = 0; ///< of 100
    ENGINE_FIELDS(amount, probability)
};

struct RVsOffer
{
    RVsOfferType rVsOffer{};
    std::vector<RVRewardProbability> rewards;
    ENGINE_FIELDS(rVsOffer, rewards)
};

/// What presents and boosters bring: `presents.json` in the folder `content`. When they come is tuned by remote records.
struct PresentRules
{
    std::vector<RVsOffer> offers; ///< in the order in which they first come
    int maxPlacements = 0;        ///< presents in the store at once; a booster counts while it runs
    float spawnRadiusPlayer = 0, restrictedSpawnRadius = 0; ///< metres: the farthest from the player, the nearest to each other
    float speedMultiplier = 0, jumpMultiplier = 0;          ///< percent that the sneakers add
    int boxCapacity = 0;                                    ///< with the present for carrying
    int carryMoreBoxes = 0, carryMoreSeconds = 0;           ///< with the booster on the HUD
    int freeCash = 0, freeEnergy = 0;                       ///< for an advertisement, to players who are short of it
    ENGINE_FIELDS(offers, maxPlacements, spawnRadiusPlayer, restrictedSpawnRadius, speedMultiplier, jumpMultiplier, boxCapacity,
                  carryMoreBoxes, carryMoreSeconds, freeCash, freeEnergy)

    static const PresentRules& Get();
    static PresentRules Load(); ///< reads them anew; throws a JsonError when one is wrong
};

/// The row that a draw from 1 to 100 falls into; the first when the shares add up to less.
size_t GetRewardProbabilityIndex(std::span<const RVRewardProbability> rewards, int draw);
}
