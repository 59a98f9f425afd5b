/*
 * Turns the first finger on the area into a move vector and draws the joystick to match. That
 * finger owns the joystick until it is lifted or a change of the controls finds it gone, and
 * others are ignored meanwhile. StandAt starts and ends each hold, so the output is zero at both
 * ends.
 */
#include "game/kit/hands/UIVirtualTouchZone.h"
#include "engine/ui/Widget.h"
#include "engine/visual/Screen.h"
#include "game/kit/hands/PlayerInput.h"

namespace Marrowby
{
namespace
{
constexpr float kHeightOfScreen = 0.9f; // above it are the HUD's buttons
}

void UIVirtualTouchZone::Awake()
{
    // Has to come first: it asserts that the owner is a touch area, which the cast below relies
    // on.
    VirtualZone::Awake();
    static_cast<Engine::Widget*>(Owner())->SetHeight(kHeightOfScreen * Engine::Screen::Units().y);
    if (handleRect) _handleDefaultPos = handleRect->Offset();
}

/// Keyboard players need no joystick.
void UIVirtualTouchZone::Update()
{
    if (handleRect) handleRect->SetAlpha(IsPlayedWithKeys() ? 0.0f : 1.0f);
}

/// Puts the joystick there, at rest.
void UIVirtualTouchZone::StandAt(const glm::vec2& centre)
{
    _pointerDownPosition = centre;
    if (handleRect) handleRect->SetOffset(centre);
    if (handleRectChild) handleRectChild->SetOffset({0, 0});
    OutputPointerEventValue({0, 0});
}

void UIVirtualTouchZone::FingerDown(const Engine::Pointer& finger)
{
    if (_finger != kNobody) return;
    _finger = finger.id;
    StandAt(LocalPosition(finger.position));
}

void UIVirtualTouchZone::FingerMoved(const Engine::Pointer& finger)
{
    if (finger.id != _finger) return;
    glm::vec2 way = (LocalPosition(finger.position) - _pointerDownPosition) / joystickRange;
    // With a range of 50, a finger 30 right and 40 up gives (0.6, 0.8); one 100 to the right gives
    // (2, 0), cut to (1, 0).
    if (const float length = glm::length(way); length > 1) way /= length;
    OutputPointerEventValue(ApplyInversionFilter(way) * magnitudeMultiplier);
    // Uses the vector before inversion and multiplier, so the knob stays under the finger.
    if (handleRectChild) handleRectChild->SetOffset(way * joystickRange);
}

void UIVirtualTouchZone::FingerUp(const Engine::Pointer& finger)
{
    if (finger.id != _finger) return;
    _finger = kNobody;
    StandAt(_handleDefaultPos);
}

void UIVirtualTouchZone::OnControlsStatusChange(bool)
{
    glm::vec2 centre = _handleDefaultPos;
    if (_finger != kNobody && !FindFinger(_finger, centre)) _finger = kNobody; // it counts again once lifted
    StandAt(centre);
}
}
