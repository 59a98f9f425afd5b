#pragma once
#include "game/foundation/types/FixtureTypes.h"
#include "game/foundation/types/RollingOffersType.h"
#include <span>

namespace Marrowby
{
struct RollingOfferRewardDataJsonWrapper;
enum class ItemType : int32_t;

ENGINE_ENUM(RollingOffersRewardType, Cash, Energy, Product, Rack);

/// One step of a rolling offer.
struct RollingOffersRewardDatum
{
    RollingOffersRewardType rewardType{};
    int rewardValue = 0; ///< cash, energy, or boxes of each product
    std::vector<ItemType> itemTypes;
    RackType rackType{};
    RollingOffersType offerType{};

    int RackIndex() const; ///< in the catalogue: the double one, where there is one
};

/// All steps in their order. When one of them is wrong there are none, and the log says why.
std::vector<RollingOffersRewardDatum> LoadRewardsFromJson(std::span<const RollingOfferRewardDataJsonWrapper> steps);
}
