#pragma once
#include "engine/input/Input.h"
#include "engine/objects/Component.h"
#include "game/kit/hands/EventTypes.h"
#include <glm/glm.hpp>

namespace Engine
{
class TouchArea;
}

namespace Marrowby
{
/// What the look area and the move joystick share: each turns fingers on its touch area into a vector. The mouse doesn't count as a finger
/// here; it steers by itself (PlayerInput).
class VirtualZone : public Engine::Component
{
public:
    float magnitudeMultiplier = 1;
    bool invertXOutputValue = false, invertYOutputValue = false;
    Engine::Event<const glm::vec2&> touchZoneOutputEvent;

    virtual void FingerDown(const Engine::Pointer& finger) = 0;
    virtual void FingerMoved(const Engine::Pointer& finger) = 0;
    virtual void FingerLeft(const Engine::Pointer& finger) {}
    virtual void FingerUp(const Engine::Pointer& finger) = 0;
    /// The controls are about to hide, or are back. Nothing of what a finger did before may remain, even if it is still down.
    virtual void OnControlsStatusChange(bool isActive) = 0;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;

    void OutputPointerEventValue(const glm::vec2& value) const { touchZoneOutputEvent.Raise(value); }
    glm::vec2 ApplyInversionFilter(const glm::vec2& value) const;
    glm::vec2 LocalPosition(const glm::vec2& screen) const; ///< relative to the area's middle
    /// Where the finger is held now, if it is still down and on the area.
    bool FindFinger(int id, glm::vec2& local) const;

private:
    void TellTap(const Engine::Pointer& finger);
    void FingerDragged(const Engine::Pointer& finger);
    template <void (VirtualZone::*Operation)(const Engine::Pointer&)> void Finger(const Engine::Pointer& finger);
    Engine::TouchArea* _area = nullptr;
    Engine::Subscription _controls;
    bool _isCovered = false;
};
}
