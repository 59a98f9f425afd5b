/*
 * Lays out random walks between the park at either end of the street and the store. A path is
 * always built from the park inwards, by gate, pavement and, from the far side, a road crossing,
 * and is reversed as a whole for people who leave. The side to keep to is therefore worked out
 * beforehand from the final direction of walking.
 */
#include "game/customers/RoamingPaths.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/types/Places.h"

namespace Marrowby
{
namespace
{
bool IsNorth(RoamingDirectionType direction)
{
    return direction == RoamingDirectionType::NorthEast || direction == RoamingDirectionType::NorthWest;
}

bool IsEast(RoamingDirectionType direction)
{
    return direction == RoamingDirectionType::NorthEast || direction == RoamingDirectionType::SouthEast;
}

/// From the road's far side to the store's forecourt. `side` is 1 for the right half, seen from across the street, else -1.
void AddCrossing(RoamingPath& path, float side, float lane)
{
    using namespace Places;
    constexpr float kKerbStep = 0.25f, kPastThePlayersStart = 2;
    // Drawn once for all the points on the road, so that the crossing runs straight over it.
    const float x = kDoorway.Centre().x + side * Engine::Random::Float(0.4f, 1.1f);
    // Height changes just beside each kerb, so people step down and up there instead of sinking
    // gradually.
    path.insert(path.end(), {{x, 0, lane}, {x, 0, kFarKerb}, {x, kRoadHeight, kFarKerb + kKerbStep}, {x, kRoadHeight, kKerb - kKerbStep},
                             {x, 0, kKerb}, {kPlayerStart.x + side * kPastThePlayersStart, 0, kPlayerStart.z}});
}
}

// Paths are laid out from the park to the store, and reversed for the way back. Everybody keeps to the right.
RoamingPath GetNextRoamingPath(RoamingDirectionType roamingDirection, RoamingType roamingType)
{
    using namespace Places;
    constexpr float kBehindTheHedge = 1.5f, kBesideTheGate = 3.5f, kInTheGate = 0.6f, kBeforeTheGate = 1.2f, kOnThePavement = 8;
    const bool isTowards = roamingType == RoamingType::TowardsShop, isEast = IsEast(roamingDirection), isNorth = IsNorth(roamingDirection);
    // Coming from the east means walking west, and leaving for the east means walking east.
    const bool walksEast = isEast != isTowards;
    const float out = isEast ? 1 : -1, park = isEast ? kSeenRight : kSeenLeft, right = walksEast ? -1 : 1;
    const Lanes& lanes = isNorth ? kNearLanes : kFarLanes;
    // With the middle at 5 and the lanes 1 apart, people going east walk at 4.5 and people going
    // west at 5.5, so they pass each other.
    const float lane = lanes.middle + right * lanes.apart / 2, gate = kParkGate + right * kInTheGate;

    RoamingPath path{{park + out * kBehindTheHedge, 0, kParkGate + right * kBesideTheGate},
                     {park + out * kBehindTheHedge, 0, gate},
                     {park - out * kBeforeTheGate, 0, gate},
                     {park - out * kBeforeTheGate, 0, isNorth ? kKerb : kFarKerb},
                     {park - out * kOnThePavement, 0, lane},
                     {isEast ? kStreetRight - 1 : kStreetLeft + 1, 0, lane}};
    if (isNorth) path.push_back({out * Engine::Random::Float(4, 9), 0, lane + right * Engine::Random::Float(0, 1.2f)});
    else AddCrossing(path, isTowards ? 1 : -1, lane);

    if (isTowards) path.push_back(kShopFront + glm::vec3(Engine::Random::Float(-0.2f, 0.3f), 0, Engine::Random::Float(-0.6f, 0)));
    else
    {
        path.push_back(kShopFront + glm::vec3(-1, 0, -0.6f)); // clear of the pots beside the door
        // Has to be last, once the point at the store is in the list.
        std::ranges::reverse(path);
    }
    return path;
}

RoamingDirectionType AnyRoamingDirection() { return GetRandomEnumValue<RoamingDirectionType>(); }

RoamingDirectionType DirectionAwayFrom(RoamingDirectionType cameFrom)
{
    using enum RoamingDirectionType;
    // Only the pavement is bound to change; the end is drawn afresh and may be the one they came
    // from.
    const bool toTheEast = Engine::Random::Int(0, 100) < 50;
    if (IsNorth(cameFrom)) return toTheEast ? SouthEast : SouthWest;
    return toTheEast ? NorthEast : NorthWest;
}
}
