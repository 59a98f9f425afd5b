#include "game/staff/agents/OverheadSign.h"
#include "engine/physics/Physics.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "game/customers/tips/TipJar.h"
#include "game/kit/Panels.h"
#include "game/kit/ToastPanel.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AssistantView.h"
#include "game/models/people/BelowFigures.h"
#include "game/models/people/InFrontOfPeople.h"
#include "game/staff/EMS.h"
#include "game/staff/EmployeeInteraction.h"

namespace Marrowby
{
void OverheadSign::Put(Engine::Node sign)
{
    constexpr float kAboveFeet = 1.74f, kFullSizeAt = 3; // metres
    _sign = sign.get();
    _sign->SetPivot(Engine::kBottom);
    _sign->Add<InFrontOfPeople>();
    _sign->SetLocalScale(0);
    const Engine::Pinned pinned{.to = Owner(), .above = {0, kAboveFeet, 0}, .fullSizeAt = kFullSizeAt, .shown = false, .as = &_pin};
    EMS::Get().uiManager->hud->Put(pinned(std::move(sign)));
    _pin->SetSiblingIndex(0); // it belongs to the store, behind the HUD's figures
}

void OverheadSign::Toggle(bool isShown)
{
    constexpr float kSeconds = 0.2f;
    if (std::exchange(_isShown, isShown) == isShown) return;
    Engine::Tween::StopAll(_sign.Get());
    Engine::Tween::Scale(_sign.Get(), isShown ? 1 : 0, kSeconds);
}

bool OverheadSign::IsBehindAWall() const
{
    constexpr glm::vec3 kFace{0, 1.4f, 0};
    const glm::vec3 eye = Engine::Camera::Live()->Owner()->Position(), way = Owner()->Position() + kFace - eye;
    const Engine::Hit wall = Engine::Physics::Raycast(eye, glm::normalize(way), glm::length(way), Engine::Bit(Engine::kLayerWall));
    return wall && wall.collider->Owner()->tag != "IgnoreWallArea"; // the shop front is glass
}

/// The head of somebody close by appears as high on the screen as the clock. At the sides, the sign stays whole while part of the
/// person is visible; then it leaves quickly.
void OverheadSign::KeepInView()
{
    constexpr float kAir = 12, kShoulder = 100, kLeaving = 3;
    const Engine::Rect area = _pin->Area();
    const glm::vec2 moved = _pin->Offset(), middle = area.Centre() - moved;
    const float half = area.Size().x / 2;
    const auto push = [half](float inside) { // away from a side of the screen, `inside` units from which the head appears
        return std::max(std::min(half + kAir - inside, half + kAir + kShoulder + kLeaving * (inside + kShoulder)), 0.0f); };
    _pin->SetOffset({push(middle.x) - push(Engine::Screen::Units().x - middle.x), MoveBelowFigures(*_pin)});
}

/// The amount above the jar that the player looks at.
bool OverheadSign::CoversTips() const
{
    constexpr glm::vec2 kWords{0.26f, 0.07f}; // metres from their middle
    const auto* jar = dynamic_cast<const TipJar*>(Hands::Get().interactionInView.Get());
    const Engine::Object* amount = jar ? jar->ShownAmount() : nullptr;
    if (!amount) return false;
    const Engine::Camera& eye = *Engine::Camera::Live();
    const glm::vec3 seen = eye.WorldToScreen(amount->Position());
    const glm::vec2 middle(seen), reach = kWords * eye.UnitsPerMetre(seen.z);
    return _sign->Area().Overlaps({middle - reach, middle + reach});
}

/// Two overlapping cards can't be told apart.
void OverheadSign::GiveWay()
{
    constexpr float kSeconds = 0.15f;
    const bool isCovered = (_assistant && _assistant->Covers(_sign->Area())) || CoversTips();
    if (std::exchange(_isCovered, isCovered) == isCovered) return;
    Engine::Tween::StopAll(_pin.Get());
    Engine::Tween::Alpha(_pin.Get(), isCovered ? 0 : 1, kSeconds);
    _pin->SetTakesTouches(!isCovered);
}

void OverheadSign::LateUpdate()
{
    _pin->SetActive(_sign->LocalScale().x > 0 && !Panels::FullScreenVisible() && !IsBehindAWall());
    _pin->OvertakeFartherPin();
    KeepInView();
    GiveWay();
    if (_isShown && _toast && _toast->Covers(*_sign)) Owner()->GetInChildren<EmployeeInteraction>()->WithdrawHint();
}

void OverheadSign::OnDestroy()
{
    if (_pin) _pin->Destroy();
}
}
