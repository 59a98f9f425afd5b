#pragma once
#include "engine/core/Fields.h"
#include "engine/storage/GraphRecord.h"
#include <glm/gtc/quaternion.hpp>

namespace Marrowby
{
struct SerializableVector3
{
    float x = 0, y = 0, z = 0;

    static SerializableVector3 Of(const glm::vec3& v) { return {v.x, v.y, v.z}; }
    /// Whatever the file says, a place that the player can reach, or from which a box falls to one.
    glm::vec3 ToVector3() const;

    ENGINE_FIELDS(x, y, z)
    static constexpr auto kGraph = Engine::ClassRecord("Brisklow.Veltrano.SerializableVector3");
};

struct SerializableQuaternion
{
    float x = 0, y = 0, z = 0, w = 0;

    static SerializableQuaternion Of(const glm::quat& q) { return {q.x, q.y, q.z, q.w}; }
    glm::quat ToQuaternion() const; ///< upright if the numbers aren't a rotation

    ENGINE_FIELDS(x, y, z, w)
    static constexpr auto kGraph = Engine::ClassRecord("Brisklow.Veltrano.SerializableQuaternion");
};

/// Per kind in a file: far more than the store has room for. A forged file must not use up the memory.
constexpr size_t kMostSavedRecords = 5000;
}
