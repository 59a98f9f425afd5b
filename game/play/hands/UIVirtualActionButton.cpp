/*
 * Turns touches and the action key into presses for InteractionSystem, and times repeats and
 * throws while the button is held. Both inputs meet in Press and Release; Press acts at once, and
 * Update then either repeats the action or charges a throw, depending on the flags that the hub
 * sets. Release hands the charging time to UIManager. LateUpdate names what a press would do.
 */
#include "game/play/hands/UIVirtualActionButton.h"
#include "engine/core/Assert.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/TouchArea.h"
#include "game/arcade/yard/Basketball.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/guide/Assistant.h"
#include "game/kit/DeedFace.h"
#include "game/kit/hands/PlayerInput.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"

using Engine::Time;

namespace Marrowby
{
namespace
{
constexpr float kPunch = 0.1f, kPunchSeconds = 0.3f;
}

void UIVirtualActionButton::Awake()
{
    auto* area = dynamic_cast<Engine::TouchArea*>(Owner());
    ENGINE_ASSERT(area, "\"{}\" isn't a touch area", Owner()->name);
    area->SetTakesLockedMouse(true);
    area->onDown.Add(this, &UIVirtualActionButton::FingerDown);
    area->onUp.Add(this, &UIVirtualActionButton::FingerUp);
}

// The hub gets a pointer to this button, through which the ball's code reads and clears the
// charging flag.
void UIVirtualActionButton::Start()
{
    InteractionSystem& hub = InteractionSystem::Get();
    hub._uIVirtualActionButton = this;
    hub.onActionKey.Add(this, &UIVirtualActionButton::FollowKey);
    buttonStateOutputEvent.Add(&hub, &InteractionSystem::ActionClicked);
}

// A button that is switched off drops its press without the release event or OnActionButtonUp, so
// a later Release does nothing.
void UIVirtualActionButton::OnDisable() { SetPressed(false); }

void UIVirtualActionButton::SetPressed(bool pressed)
{
    _isPressed = pressed;
    // Only the repeating ends here. isContinualActionBall stays set, since ThrowBall still reads
    // it and DropTool clears it.
    if (!pressed) isContinualAction = false;
    InteractionSystem& hub = InteractionSystem::Get();
    hub.isMouseOverButton = hub.isMouseOverLookArea = pressed;
}

void UIVirtualActionButton::Press()
{
    if (!IsActiveAndEnabled()) return;
    SetPressed(true);
    _timer = 0;
    // The first action goes out at once below; this sets the time of the second.
    _nextAction = Time::Now() + delayBetweenActions;
    // Ends a punch that is still running, so that two don't change the scale together.
    Engine::Tween::StopAll(Owner());
    Engine::Tween::PunchScale(Owner(), glm::vec3(kPunch), kPunchSeconds);
    OutputAction();
}

void UIVirtualActionButton::Release()
{
    // Finger and key share this path, so the second release of the same press is ignored.
    if (!_isPressed) return;
    SetPressed(false);
    buttonStateOutputEventUP.Raise();
    UIManager::Get().OnActionButtonUp(_timer);
}

void UIVirtualActionButton::Update()
{
    if (_isPressed && isContinualAction)
    {
        if (Time::Now() < _nextAction) return;
        // Counting from the due time keeps the pace: due at 10.0 and run at 10.03, the next is due
        // at 10.1, not 10.13. After a stall until 10.5 it becomes 10.5, so missed repeats aren't
        // made up in a burst.
        _nextAction = std::max(_nextAction + delayBetweenActions, Time::Now()); // at most once a frame
        OutputAction();
    }
    else if (_isPressed && isContinualActionBall)
    {
        _timer += Time::Delta();
        const InteractionSystem& hub = InteractionSystem::Get();
        // Against a wall, or before the ball is in the hand, the ring stays empty though _timer
        // runs on.
        const bool isCharging = hub.BallInHand() && !hub.isBoxCollidingWall;
        ShowCharge(isCharging ? Basketball::ShareOfFullThrow(_timer) : 0);
    }
    else if (!_isPressed) ShowCharge(0);
}

void UIVirtualActionButton::LateUpdate()
{
    if (!face) return;
    const InteractionSystem& hub = InteractionSystem::Get();
    const ActionVerb verb = hub.CurrentVerb();
    if (verb == ActionVerb::None && hub.asksToComeCloser) face->SetCaption("ActionCloser", false);
    else face->SetCaption(verb == ActionVerb::None ? "" : TermForDevice(fmt::format("Action{}", verb)));
}

/// For keyboard players the ring closes around the reticle, as it does for everything else that takes holding down.
void UIVirtualActionButton::ShowCharge(float part)
{
    // Update calls this in many frames with the same value; exchange stores the new one and
    // returns the old, so the images are touched only on a change.
    if (std::exchange(_charge, part) == part) return;
    const bool isAtReticle = IsPlayedWithKeys();
    if (Engine::Image* ring = UIManager::Get().holdFill.Get()) ring->SetFill(isAtReticle ? part : 0);
    if (!basketBallFillImage) return;
    basketBallFillImage->SetFill(part);
    basketBallFillImage->SetActive(part > 0 && !isAtReticle);
}
}
