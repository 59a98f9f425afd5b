#pragma once
#include "engine/core/Layers.h"
#include "engine/physics/CharacterMover.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <vector>

namespace Engine
{
struct Hit
{
    Ref<Collider> collider;
    glm::vec3 point{0}, normal{0};
    float distance = 0;
    explicit operator bool() const { return bool(collider); }
};

enum class Triggers : uint8_t { Ignore, Include };

/// Questions about the scene as it is at this moment. Layers are given as masks (Layers.h).
namespace Physics
{
constexpr float kFar = 1000;

/// The nearest collider on the way; one that the ray starts in isn't met.
Hit Raycast(const glm::vec3& from, const glm::vec3& direction, float length = kFar, uint32_t layers = kAllLayers,
            Triggers triggers = Triggers::Include);
Hit BoxCast(const glm::vec3& centre, const glm::vec3& halfSize, const glm::quat& rotation, const glm::vec3& direction, float length = kFar,
            uint32_t layers = kAllLayers, Triggers triggers = Triggers::Ignore);
bool CheckLine(const glm::vec3& from, const glm::vec3& to, uint32_t layers = kAllLayers, Triggers triggers = Triggers::Ignore);
std::vector<Collider*> OverlapSphere(const glm::vec3& centre, float radius, uint32_t layers = kAllLayers,
                                     Triggers triggers = Triggers::Ignore);
/// What lies in the box or reaches into it.
std::vector<Collider*> OverlapBox(const glm::vec3& centre, const glm::vec3& halfSize, const glm::quat& rotation = {1, 0, 0, 0},
                                  uint32_t layers = kAllLayers, Triggers triggers = Triggers::Ignore);
/// Whether `test` is true for any of them.
bool AnyInSphere(const glm::vec3& centre, float radius, const std::function<bool(const Collider&)>& test, uint32_t layers = kAllLayers,
                 Triggers triggers = Triggers::Ignore);
bool CheckSphere(const glm::vec3& centre, float radius, uint32_t layers = kAllLayers, Triggers triggers = Triggers::Ignore);
}
}
