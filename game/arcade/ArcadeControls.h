#pragma once
#include "game/kit/world/SwipeWorldUI.h"

namespace Marrowby
{
/// Turns keys, mouse and touch into input for a machine's button or stick, and moves those along. It sits on an invisible pane between the
/// player and the machine that exists only while the player plays.
class ArcadeControls : public SwipeWorldUI
{
public:
    static ArcadeControls* AddTo(Engine::Object& cabinet);

    Engine::Event<> onPress;
    Engine::Event<glm::vec2> onTouch; ///< metres from the middle of the screen
    Engine::Event<SwipeDirection> onSteer;

protected:
    void Awake() override;
    void Update() override;
    void OnPointerDown(const Engine::Pointer& pointer) override;

private:
    void HandleInput();
    void PushButton();
    void PushStick(SwipeDirection direction);

    Engine::Ref<Engine::Object> _field, _button, _stick; // a machine has either a button or a stick
    std::vector<Engine::Subscription> _swipes;
};

glm::ivec2 StepOf(SwipeDirection direction); ///< right and up are positive
}
