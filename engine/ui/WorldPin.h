#pragma once
#include "engine/ui/Widget.h"

namespace Engine
{
class Camera;

/// Stands on the screen where a point of the 3D world is seen: a bubble above a head. Not shown while that point is behind the camera.
/// It belongs directly into a canvas or a SafeArea.
class WorldPin : public Widget
{
public:
    WorldPin() : Widget({.flow = Flow::Overlay}) { SetPivot({0.5f, 0}); }

    /// The middle of its lower edge stands at the object's place plus `above`, in metres.
    void PinTo(Object* target, const glm::vec3& above = glm::vec3(0)) { _target = target; _above = above; }
    /// At this distance in metres it has its own size, farther away it is smaller; 0: always its own size.
    void SetFullSizeAt(float distance) { _fullSizeAt = distance; }
    /// Changes places with the next sibling if that is a pin farther away. Pins that do so in every frame soon cover each other
    /// as their objects do.
    void OvertakeFartherPin();

protected:
    bool FindPlace(glm::vec2& place, float& scale) const override;

private:
    float DistanceFrom(const Camera& camera) const;

    Ref<Object> _target;
    glm::vec3 _above{0};
    float _fullSizeAt = 0;
};
}
