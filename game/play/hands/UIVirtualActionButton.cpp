#include "game/play/hands/UIVirtualActionButton.h"
#include "engine/core/Assert.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/TouchArea.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/kit/DeedFace.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"

using Engine::Time;

namespace Marrowby
{
namespace
{
constexpr float kPunch = 0.1f, kPunchSeconds = 0.3f;
constexpr double kFullCharge = 1; // seconds until the ring is closed
}

void UIVirtualActionButton::Awake()
{
    auto* area = dynamic_cast<Engine::TouchArea*>(Owner());
    ENGINE_ASSERT(area, "\"{}\" is no touch area", Owner()->name);
    area->SetTakesLockedMouse(true);
    area->onDown.Add(this, &UIVirtualActionButton::FingerDown);
    area->onUp.Add(this, &UIVirtualActionButton::FingerUp);
}

void UIVirtualActionButton::Start()
{
    InteractionSystem& hub = InteractionSystem::Get();
    hub._uIVirtualActionButton = this;
    hub.onActionKey.Add(this, &UIVirtualActionButton::FollowKey);
    buttonStateOutputEvent.Add(&hub, &InteractionSystem::ActionClicked);
}

void UIVirtualActionButton::OnDisable() { SetPressed(false); }

void UIVirtualActionButton::SetPressed(bool pressed)
{
    _isPressed = pressed;
    if (!pressed) isContinualAction = false;
    InteractionSystem& hub = InteractionSystem::Get();
    hub.isMouseOverButton = hub.isMouseOverLookArea = pressed;
}

void UIVirtualActionButton::Press()
{
    if (!IsActiveAndEnabled()) return;
    SetPressed(true);
    _timer = 0;
    _sTime = Time::Now();
    _nextAction = _sTime + delayBetweenActions;
    Engine::Tween::StopAll(Owner());
    Engine::Tween::PunchScale(Owner(), glm::vec3(kPunch), kPunchSeconds);
    OutputAction();
}

void UIVirtualActionButton::Release()
{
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
        _nextAction = std::max(_nextAction + delayBetweenActions, Time::Now()); // at most once a frame
        OutputAction();
    }
    else if (_isPressed && isContinualActionBall)
    {
        _timer += Time::Delta();
        const InteractionSystem& hub = InteractionSystem::Get();
        const bool isCharging = hub.BallInHand() && !hub.isBoxCollidingWall;
        ShowCharge(isCharging ? float(std::min((Time::Now() - _sTime) / kFullCharge, 1.0)) : 0);
    }
    else if (!_isPressed) ShowCharge(0);
}

void UIVirtualActionButton::LateUpdate()
{
    if (!face) return;
    const ActionVerb verb = InteractionSystem::Get().CurrentVerb();
    face->SetCaption(verb == ActionVerb::None ? "" : fmt::format("Action{}", verb));
}

void UIVirtualActionButton::ShowCharge(float part)
{
    if (!basketBallFillImage) return;
    basketBallFillImage->SetFill(part);
    basketBallFillImage->SetActive(part > 0);
}
}
