#include "game/foundation/saves/SavedPose.h"
#include "game/foundation/types/Places.h"

namespace Marrowby
{
glm::vec3 SerializableVector3::ToVector3() const
{
    using namespace Places;
    constexpr float kHighest = 150; // metres: the top of a delivery of more than a hundred boxes
    if (!std::isfinite(x) || !std::isfinite(y) || !std::isfinite(z)) return kDeliveryPlace.Centre();
    return glm::clamp(glm::vec3(x, y, z), {kStreetLeft, kRoadHeight, kHouseFronts}, {kStreetRight, kHighest, kStorageRoom.back});
}

glm::quat SerializableQuaternion::ToQuaternion() const
{
    const glm::quat rotation(w, x, y, z);
    const float length = glm::length(rotation);
    if (!std::isnormal(length)) return {1, 0, 0, 0};
    return std::abs(length - 1) < 1e-4f ? rotation : rotation / length; // a valid one never changes, however often it is saved
}
}
