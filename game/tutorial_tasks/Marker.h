#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// A ring of dashes that turns on the ground around a thing.
Engine::Object* AddMarker(Engine::Object& parent, const glm::vec3& ground, float radius = 0.55f);

/// The same drop as at the screen's edge, bobbing above a marker; seen through walls. For a HUD.
Engine::Node MarkerPin(Engine::Object* marker, float height, const std::string& icon);
}
