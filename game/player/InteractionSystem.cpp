#include "game/player/InteractionSystem.h"
#include "engine/core/NotBuilt.h"
#include "game/player/UIVirtualActionButton.h"

namespace Marrowby
{
void InteractionSystem::ActionClicked() { NOT_BUILT("what the action button does"); }
void InteractionSystem::ActionClickedUp(float timer) { NOT_BUILT("the action button's release"); }
void InteractionSystem::RackCancelPlaceClicked() { NOT_BUILT("placing furniture"); }
}
