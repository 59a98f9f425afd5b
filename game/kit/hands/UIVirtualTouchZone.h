#pragma once
#include "game/kit/hands/VirtualZone.h"

namespace Engine
{
class Widget;
}

namespace Marrowby
{
/// The move joystick: it stands where the finger lands, and its output is how far and in which direction the finger has gone from there.
class UIVirtualTouchZone : public VirtualZone
{
public:
    Engine::Ref<Engine::Widget> handleRect;      ///< the base, centred in the area
    Engine::Ref<Engine::Widget> handleRectChild; ///< the knob, centred in the base
    float joystickRange = 50;                    ///< canvas units to the full output

    void FingerDown(const Engine::Pointer& finger) override;
    void FingerMoved(const Engine::Pointer& finger) override;
    void FingerUp(const Engine::Pointer& finger) override;
    void OnControlsStatusChange(bool isActive) override;

protected:
    void Awake() override;
    void Update() override;

private:
    static constexpr int kNobody = -100;
    void StandAt(const glm::vec2& centre);

    glm::vec2 _pointerDownPosition{0}, _handleDefaultPos{0};
    int _finger = kNobody; // the one that steers
};
}
