#pragma once
#include "engine/core/Layers.h"
#include "engine/objects/Component.h"

namespace Engine
{
class Collider;
}

namespace Marrowby
{
class Interactable;

/// Finds what the player aims at, and tells the interaction hub. Stands on the player.
class PlayerInteractionController : public Engine::Component
{
public:
    float rayDistance = 4; ///< metres
    uint32_t _intractLayerMask = Engine::kAllLayers & ~Engine::LayerMask(Engine::kLayerPlayer, Engine::kLayerHeld, Engine::kLayerNoPlacing);

protected:
    void Update() override;

private:
    void ClearInteraction();

    Engine::Ref<Interactable> _interactionInView;
    Engine::Ref<Engine::Collider> _hitCollider; // that was judged last
};
}
