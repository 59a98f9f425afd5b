#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
class DeliveryBoyHandler;
class ThoughtBubble;

/// Shows what the courier does: he leans into bends, waves, gives a thumbs-up, and thinks of his order or of the reward that he owes.
class DeliveryPersonAnimationHandler : public Engine::Component
{
protected:
    void Awake() override;
    void LateUpdate() override;

private:
    void Lean();
    std::vector<std::string> Thoughts() const;

    Engine::Ref<DeliveryBoyHandler> _courier;
    Engine::Ref<ThoughtBubble> _bubble;
    float _lean = 0; // degrees to the right
};
}
