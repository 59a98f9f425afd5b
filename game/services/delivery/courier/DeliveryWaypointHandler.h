#pragma once
#include "engine/spline/SplinePath.h"

namespace Marrowby
{
/// The courier's routes: up to the store's kerb, and away from it.
class DeliveryWaypointHandler : public Engine::Component
{
public:
    DeliveryWaypointHandler(Engine::SplinePath* startPath, Engine::SplinePath* endPath) : startPath(startPath), endPath(endPath) {}

    const Engine::Ref<Engine::SplinePath> startPath, endPath;
    bool isPathBased = true; ///< else he rides straight from anchor to anchor
};
}
