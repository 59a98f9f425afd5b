/*
 * Scrubs the floor under the view: CleanMop() sets _isCleaning, which FixedUpdate() reads to wipe
 * the spills near the head and Swing() reads to move it. LateUpdate() swings first and then aims,
 * so that the pose has this frame's stroke. An upgrade replaces the model in _art, while the state
 * stays in the mop itself.
 */
#include "game/services/cleaning/tools/Mop.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include "game/kit/SoundManager.h"
#include "game/models/services/MopModel.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/cleaning/tools/CleaningToolManager.h"
#include "game/store/ShopManager.h"

namespace Marrowby
{
void Mop::Awake()
{
    TrashManager::Get().OnSpillLevelUpgrade.Add(this, &Mop::SelectMopBasedOnLevel);
    SelectMopBasedOnLevel();
}

void Mop::SelectMopBasedOnLevel()
{
    if (_art) _art->Destroy();
    _art = Owner()->Attach(BuildHeldMop(MopLevel()));
    // The new model knows nothing of a scrub in progress, so the foam is set again.
    ShowFoam(*_art, _isCleaning);
}

void Mop::OnMopEquipped()
{
    constexpr float kSeconds = 0.36f;
    inMovingState = true;
    _art->SetLocalScale(0);
    Engine::Tween::Scale(_art.Get(), 1, kSeconds);
    Delay("Ready", kSeconds, [this] { inMovingState = false; });
}

void Mop::CleanMop(bool status)
{
    if (std::exchange(_isCleaning, status) != status) ShowFoam(*_art, status);
}

void Mop::FixedUpdate()
{
    constexpr float kReach = 0.38f; // metres around the middle of its head: as far as its foam
    if (!_isCleaning) return;
    const std::vector<Engine::Ref<Spillage>> spills = TrashManager::Get().spillageEmitter.All(); // a clean one leaves the list
    for (const auto& spill : spills) spill->Wipe(_art->Position(), kReach, Engine::Time::kFixedDelta);
}

void Mop::LateUpdate()
{
    Swing();
    if (const Engine::Camera* camera = Engine::Camera::Live())
        AimMop(*_art, *camera->Owner(), _scrub, ShopManager::Get().CurrentMopPosOnFOV());
}

/// A stroke that has begun is completed, so that the head never jumps.
void Mop::Swing()
{
    constexpr float kSpeed = 9, kStroke = kFullTurn / 2;
    if (!_isCleaning && _scrub == 0) return;
    const float before = std::exchange(_scrub, _scrub + kSpeed * Engine::Time::Delta());
    // A stroke takes about 0.35 seconds. Going from 3.1 to 3.25 passes half a turn: a resting mop
    // stops at 0, a scrubbing one goes on and is heard. Passing the full turn only wraps the
    // angle, so there is one sound a turn.
    if (int(before / kStroke) == int(_scrub / kStroke)) return;
    _scrub = _isCleaning ? std::fmod(_scrub, kFullTurn) : 0;
    if (_isCleaning && _scrub >= kStroke) SoundManager::Get().PlaySound(SoundType::Mop_Cleaning);
}
}
