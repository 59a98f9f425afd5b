#pragma once
#include "engine/input/Input.h"
#include "engine/objects/Component.h"
#include "game/player/EventTypes.h"

namespace Engine
{
class TouchArea;
class Widget;
}

namespace Marrowby
{
/// Keeps a joystick out of sight until a finger lands in its touch area, then shows it there and hands the finger on.
class UIVirtualTouchZoneJyStickPlacer : public Engine::Component
{
public:
    Engine::Ref<Engine::Widget> handleRect; ///< the joystick, centred in the area
    Engine::Event<const Engine::Pointer&> joystickDownOutputEvent, joystickDragOutputEvent, joystickUpOutputEvent;

protected:
    void Awake() override;

private:
    void FingerDown(const Engine::Pointer& finger);
    void FingerMoved(const Engine::Pointer& finger) { joystickDragOutputEvent.Raise(finger); }
    void FingerUp(const Engine::Pointer& finger);
    void ShowJoystick(bool shown, const glm::vec2& at);

    Engine::TouchArea* _area = nullptr;
};
}
