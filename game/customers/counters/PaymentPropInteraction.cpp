/*
 * Makes a payment prop tappable while it is on offer and hands it to the till when taken. The
 * enabled outline is the state that Tap and LateUpdate go by.
 */
#include "game/customers/counters/PaymentPropInteraction.h"
#include "engine/storage/Preferences.h"
#include "engine/visual/Camera.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/customers/till/ServingLesson.h"
#include "game/kit/Panels.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
void PaymentPropInteraction::SetIsActive(bool isActive)
{
    constexpr glm::vec3 kReach{0.42f, 0.36f, 0.2f}, kMiddle{0, 0.08f, 0}; // larger than the prop: a thumb needn't aim
    // A prop that was never offered gets no components just to be switched off.
    if (!_outline && !isActive) return;
    if (!_outline)
    {
        _outline = Owner()->Add<Engine::Outline>(Hands::Get().righInteractionColor);
        _collider = Owner()->Add<Engine::BoxCollider>(kReach, kMiddle);
        _collider->SetTrigger(true);
    }
    _outline->SetEnabled(isActive);
    _collider->SetEnabled(isActive);
}

void PaymentPropInteraction::Tap()
{
    const Hands& hands = Hands::Get();
    PlayerCashCounter* till = CashCounterManager::Get().userCashCounter.Get();
    if (!till || !IsActive() || !hands.CanInteract() || hands.IsAnyExtraGUIPanelOn() || Panels::IsAnyPanelActive()) return;
    // Has to come before the till takes over: LateUpdate stops with it, and would otherwise
    // overwrite the turn and scale that the till animates.
    SetIsActive(false);
    till->PaymentReceived(Owner());
    if (Engine::Preferences::GetInt("SelectCash") == 0) ServingLesson::CompleteTutorialItem("SelectCash");
}

void PaymentPropInteraction::LateUpdate()
{
    constexpr float kTilt = -8, kSwell = 0.05f, kSwellRate = 6; // degrees; share of its size; radians a second
    const Engine::Camera* camera = Engine::Camera::Live();
    if (!IsActive() || !camera) return;
    const glm::vec3 way = glm::normalize(camera->Owner()->Position() - Owner()->Position());
    // Pitch and yaw of the direction to the camera. Level with it and along +x they are 0 and 90;
    // a camera above gives a negative pitch.
    Owner()->SetEuler({-glm::degrees(std::asin(way.y)), glm::degrees(std::atan2(way.x, way.z)), kTilt});
    // Swings between 0.95 and 1.05, about once a second.
    Owner()->SetLocalScale(1 + kSwell * float(std::sin(Engine::Time::Now() * kSwellRate)));
}
}
