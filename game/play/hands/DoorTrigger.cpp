/*
 * Works out on which side of the door the player has left it, and tells the hands and the ad
 * placements.
 */
#include "game/play/hands/DoorTrigger.h"
#include "engine/core/Layers.h"
#include "engine/physics/Collider.h"
#include "game/kit/ads/InGameAdPlacements.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
void DoorTrigger::OnTriggerExit(Engine::Collider& other)
{
    Hands* hands = Hands::Instance(); // none while the scene is taken down
    if (!hands || other.Owner()->Layer() != Engine::kLayerPlayer || !other.IsActiveAndEnabled()) return;
    // For a door at z = 5 that faces +z, a player at z = 6 gives 1 and is inside, and one at z = 4
    // gives -1. Exactly 0 counts as outside.
    const bool isInside = glm::dot(other.Owner()->Position() - Owner()->Position(), Owner()->Forward()) > 0;
    hands->SetIsPlayerInShop(isInside);
    InGameAdPlacements::SetPlayerOutside(!isInside);
}
}
