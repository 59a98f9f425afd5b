#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/SceneRef.h"
#include "game/tutorial_tasks/AlertName.h"

namespace Marrowby
{
class Assistant;
class GuideHand;
class GuidePin;
class IntroStory;
class PlayerInput;
class UIVirtualLookTouchZone;
class UIVirtualTouchZone;

/// Shows where the tutorial stands: in every frame it hands the advice of that moment to the assistant, the pin and the hand.
class Guide : public Engine::Component
{
public:
    Guide(Assistant* assistant, GuidePin* pin, GuideHand* hand) : _assistant(assistant), _pin(pin), _hand(hand) {}
    Engine::Node Layout();

protected:
    void Start() override;
    void LateUpdate() override;

private:
    void Introduce(AlertName step);
    void TeachFingers();

    const Engine::Ref<Assistant> _assistant;
    const Engine::Ref<GuidePin> _pin;
    const Engine::Ref<GuideHand> _hand;
    Engine::Ref<Engine::Widget> _lookHand, _moveHand;
    std::optional<AlertName> _introduced;
    SceneRef<IntroStory> _story;
    SceneRef<PlayerInput> _input;
    SceneRef<UIVirtualLookTouchZone> _lookArea;
    SceneRef<UIVirtualTouchZone> _moveArea;
};
}
