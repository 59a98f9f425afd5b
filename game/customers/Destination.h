#pragma once
#include "engine/objects/Object.h"
#include <optional>

namespace Marrowby
{
/// Where somebody walks to. One with an `anchor` moves along with that.
struct Destination
{
    glm::vec3 place{0};                     ///< in the space of `anchor`, or of the world
    Engine::Ref<Engine::Object> anchor = {};
    std::optional<float> yaw = {};          ///< to face on arrival, in degrees and in the same space
    bool isQueuePoint = false;

    glm::vec3 Position() const { return anchor ? anchor->ToWorld(place) : place; }
    bool operator==(const Destination&) const = default;
};
}
