#include "game/player/InteractionSystem.h"
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
void InteractionSystem::ActionClickedUp(float timer) { NOT_BUILT("the action button's release"); }
void InteractionSystem::RackCancelPlaceClicked() { NOT_BUILT("placing furniture"); }
}
