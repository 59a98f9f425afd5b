/*
 * Shows the joystick where a finger lands and passes the finger's events on to listeners. `Awake`
 * ties the three handlers to the touch area, which must be the owner itself, and hides the
 * joystick until the first touch.
 */
#include "game/player/UIVirtualTouchZoneJyStickPlacer.h"
#include "engine/core/Assert.h"
#include "engine/ui/TouchArea.h"

namespace Marrowby
{
void UIVirtualTouchZoneJyStickPlacer::Awake()
{
    _area = dynamic_cast<Engine::TouchArea*>(Owner());
    ENGINE_ASSERT(_area, "\"{}\" is no touch area", Owner()->name);
    _area->onDown.Add(this, &UIVirtualTouchZoneJyStickPlacer::FingerDown);
    _area->onDrag.Add(this, &UIVirtualTouchZoneJyStickPlacer::FingerMoved);
    _area->onUp.Add(this, &UIVirtualTouchZoneJyStickPlacer::FingerUp);
    ShowJoystick(false, {0, 0});
}

void UIVirtualTouchZoneJyStickPlacer::ShowJoystick(bool shown, const glm::vec2& at)
{
    if (!handleRect) return;
    handleRect->SetActive(shown);
    handleRect->SetOffset(at);
}

void UIVirtualTouchZoneJyStickPlacer::FingerDown(const Engine::Pointer& finger)
{
    // Placed before the event, so listeners find the joystick already under the finger.
    ShowJoystick(true, _area->ToLocal(finger.position));
    joystickDownOutputEvent.Raise(finger);
}

void UIVirtualTouchZoneJyStickPlacer::FingerUp(const Engine::Pointer& finger)
{
    // Listeners hear of the release before the joystick is hidden and its offset reset.
    joystickUpOutputEvent.Raise(finger);
    ShowJoystick(false, {0, 0});
}
}
