/*
 * Connects a touch area's events to the finger handlers of the derived zones, leaving out the
 * mouse. Besides steering, a finger that is lifted after a short, still press is raised as a tap
 * on the hub. Derived zones are told to reset both when the controls change and when a panel opens
 * or closes.
 */
#include "game/kit/hands/VirtualZone.h"
#include "engine/core/Assert.h"
#include "engine/ui/Interface.h"
#include "engine/ui/TouchArea.h"
#include "game/foundation/SceneRef.h"
#include "game/kit/ControlsPanelManager.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
// One wrapper per handler keeps the mouse check in one place. The call through the member pointer
// is still virtual, so the derived zone's version runs.
template <void (VirtualZone::*Operation)(const Engine::Pointer&)> void VirtualZone::Finger(const Engine::Pointer& finger)
{
    if (finger.id != Engine::kMouse) (this->*Operation)(finger);
}

void VirtualZone::Awake()
{
    _area = dynamic_cast<Engine::TouchArea*>(Owner());
    ENGINE_ASSERT(_area, "\"{}\" isn't a touch area", Owner()->name);
    _area->SetPassesThrough(true); // to move a rack by holding it, wherever it is seen
    _area->onDown.Add(this, &VirtualZone::Finger<&VirtualZone::FingerDown>);
    _area->onDrag.Add(this, &VirtualZone::Finger<&VirtualZone::FingerDragged>);
    _area->onLeave.Add(this, &VirtualZone::Finger<&VirtualZone::FingerLeft>);
    _area->onUp.Add(this, &VirtualZone::Finger<&VirtualZone::FingerUp>);
    _area->onUp.Add(this, &VirtualZone::Finger<&VirtualZone::TellTap>);
}

// Only movement is held back while a panel is open. Down and up still get through, so the zones
// don't lose track of which fingers are held.
void VirtualZone::FingerDragged(const Engine::Pointer& finger)
{
    if (!_isCovered) FingerMoved(finger);
}

void VirtualZone::TellTap(const Engine::Pointer& finger)
{
    constexpr float kStill = 18; // canvas units: any further, and it steered
    if (Engine::Interface::Current().IsTooSoonAt(finger.position)) return;
    if (Interactable::IsTap(finger) && glm::distance(finger.position, finger.pressedAt) < kStill) Hands::Get().onTap.Raise(finger.position);
}

void VirtualZone::OnEnable()
{
    if (const auto& controls = SceneRef<ControlsPanelManager>())
        _controls = controls->OnControlsStatusChange.Add([this](bool isActive) { OnControlsStatusChange(isActive); });
}

// The listener captures this zone, so it must not outlast the time the zone is enabled.
void VirtualZone::OnDisable() { _controls.End(); }

/// Many panels only cover the controls: a finger that is still on the joystick would walk on behind them.
void VirtualZone::LateUpdate()
{
    const bool isCovered = Engine::Interface::Current().HasPanel();
    // Acts on the change only, not in each frame: a panel that opens passes false, one that closes
    // passes true.
    if (std::exchange(_isCovered, isCovered) != isCovered) OnControlsStatusChange(!isCovered);
}

glm::vec2 VirtualZone::ApplyInversionFilter(const glm::vec2& value) const
{
    return {invertXOutputValue ? -value.x : value.x, invertYOutputValue ? -value.y : value.y};
}

glm::vec2 VirtualZone::LocalPosition(const glm::vec2& screen) const { return _area->ToLocal(screen); }

// Leaves local untouched on failure; the joystick relies on that to fall back to its default
// place.
bool VirtualZone::FindFinger(int id, glm::vec2& local) const
{
    const auto& held = Engine::Input::Current().Pointers();
    const auto finger = std::ranges::find(held, id, &Engine::Pointer::id);
    if (finger == held.end() || !_area->Contains(finger->position)) return false;
    local = LocalPosition(finger->position);
    return true;
}
}
