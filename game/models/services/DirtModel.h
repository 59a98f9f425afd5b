#pragma once
#include "game/foundation/types/DirtTypes.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// It lies on its origin. What has fallen out lies around it in the child "Crumbs", which stays behind for a moment when the rest is taken.
Engine::Tree BuildLitter(LitterType type);

/// A puddle about 1.7 m wide. The children of "Zones" are wiped away one by one. "Sign" stands on it until the player takes the mop.
Engine::Tree BuildSpill(SpillageType type);
glm::vec2 SizeOfZone(size_t index); ///< along its own x and z

/// Shows a zone of which that much is wiped, from 0 to 1: it shrinks and fades, and the floor shines where it was.
void WipeZone(Engine::Object& zone, float share);
/// After the last wipe. The shine moves below `top`, so that it outlasts the spill, and dries there.
void LeaveShine(Engine::Object& zone, Engine::Object& top);
}
