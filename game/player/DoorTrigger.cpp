/*
 * When the player's collider leaves the trigger at the door, this finds the side it left by and
 * tells the interaction hub and the ads.
 */
#include "game/player/DoorTrigger.h"
#include "engine/core/Layers.h"
#include "engine/physics/Collider.h"
#include "game/ads_analytics/InGameAdPlacements.h"
#include "game/player/InteractionSystem.h"

namespace Marrowby
{
void DoorTrigger::OnTriggerExit(Engine::Collider& other)
{
    InteractionSystem* hub = InteractionSystem::Instance(); // none while the scene is taken down
    if (!hub || other.Owner()->Layer() != Engine::kLayerPlayer || !other.IsActiveAndEnabled()) return;
    // Forward points into the shop, so a player one unit ahead gives 1 and is inside. Exactly 0
    // counts as outside.
    const bool isInside = glm::dot(other.Owner()->Position() - Owner()->Position(), Owner()->Forward()) > 0;
    hub->SetIsPlayerInShop(isInside);
    InGameAdPlacements::SetPlayerOutside(!isInside);
}
}
