#pragma once
#include "engine/core/Enum.h"
#include <glm/glm.hpp>
#include <vector>

namespace Marrowby
{
ENGINE_ENUM(RoamingDirectionType, NorthEast, NorthWest, SouthEast, SouthWest); ///< the street's two ends, on either pavement
ENGINE_ENUM(RoamingType, AwayFromShop, TowardsShop);

/// The points of a walk between the store's front and an end of the street, which is out of sight.
using RoamingPath = std::vector<glm::vec3>;

/// A random path of that kind.
RoamingPath GetNextRoamingPath(RoamingDirectionType roamingDirection, RoamingType roamingType);
RoamingDirectionType AnyRoamingDirection();
/// Anyone who came from the south leaves to the north, and vice versa.
RoamingDirectionType DirectionAwayFrom(RoamingDirectionType cameFrom);
}
