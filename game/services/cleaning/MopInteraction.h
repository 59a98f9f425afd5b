#pragma once
#include "engine/objects/Component.h"
#include <glm/glm.hpp>

namespace Marrowby
{
/// One of the zones of a spill, on its object. It shrinks and pales under the mop, then fades and leaves a shine.
class MopInteraction : public Engine::Component
{
public:
    static constexpr float cleaningThreshold = 0.7f; ///< of its timer: from here on it is clean

    explicit MopInteraction(const glm::vec2& size) : _size(size) {}

    bool Touches(const glm::vec3& point, float radius) const; ///< seen from above, and at its original size
    void Wipe(float amount);                                  ///< adds to the timer
    bool IsDirty() const { return _cleaningTimer < cleaningThreshold; }
    float CleaningTimer() const { return _cleaningTimer; }

private:
    void Clean();

    const glm::vec2 _size;
    float _cleaningTimer = 0;
};
}
