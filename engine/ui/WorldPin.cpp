/*
 * Turns a point above an object into a screen place and a scale for the widget, and orders
 * neighbouring pins by their distance from the live camera.
 */
#include "engine/ui/WorldPin.h"
#include "engine/visual/Camera.h"

namespace Engine
{
bool WorldPin::FindPlace(glm::vec2& place, float& scale) const
{
    const Camera* camera = Camera::Live();
    if (!_target || !camera) return false;
    const glm::vec3 point = _target->Position() + _above;
    const glm::vec3 seen = camera->WorldToScreen(point);
    if (seen.z < Camera::kNearest) return false;
    place = glm::vec2(seen) - glm::vec2(PlacedSize().x / 2, 0) + Offset();
    // The point is at least kNearest away by now, so nothing is divided by zero. Full size at 4 m
    // gives a scale of 0.5 at 8 m.
    if (_fullSizeAt > 0) scale = std::min(1.f, _fullSizeAt / DistanceFrom(*camera));
    return true;
}

float WorldPin::DistanceFrom(const Camera& camera) const
{
    return _target ? glm::distance(camera.Owner()->Position(), _target->Position() + _above) : 0;
}

void WorldPin::OvertakeFartherPin()
{
    const Camera* camera = Camera::Live();
    const int next = SiblingIndex() + 1;
    if (!camera || size_t(next) == Parent()->ChildCount()) return;
    const auto* other = dynamic_cast<const WorldPin*>(Parent()->Child(size_t(next)));
    // Equally distant pins stay as they are, or they would change places at every call.
    if (other && other->DistanceFrom(*camera) > DistanceFrom(*camera)) SetSiblingIndex(next);
}
}
