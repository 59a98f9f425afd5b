#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"
#include "game/player/InteractionProperties.h"

namespace Marrowby
{
/// The buttons for what the player holds and aims at, and the reticle.
class ActionPanelManager : public Engine::Component
{
public:
    void OnInteractionInView(const InteractionProperties& properties) { NOT_BUILT("the action buttons"); }
    void OnUITrolleyClickedAction(bool status) { NOT_BUILT("the action buttons"); }
};
}
