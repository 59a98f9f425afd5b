/*
 * Rolls a grille up once the doors behind it are gone and the player can see it, and down again as
 * soon as the doors are back. Update notes the state of the doors each time, and the level-up
 * handler compares that note with their present state.
 */
#include "game/arcade/yard/CornerShutter.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include "game/economy/StoreLevel.h"
#include "game/kit/SoundManager.h"
#include "game/kit/Toasts.h"

namespace Marrowby
{
void CornerShutter::Awake()
{
    _newLevel = StoreLevel::PlayerLevelUp.Add([this] {
        // The doors must have vanished by the time this runs, but after the last Update; otherwise
        // no news is shown.
        if (_wasLocked && !_doors->IsActive()) Toasts::ShowNews(_news); });
}

void CornerShutter::Update()
{
    _wasLocked = _doors->IsActive();
    if (_isUp ? _wasLocked : !_wasLocked && IsSeen()) Roll(!_isUp);
}

/// From the store's own pavement, or from so near that the player could walk into it.
bool CornerShutter::IsSeen() const
{
    constexpr float kNear = 4, kFar = 15, kAhead = 0.85f; // metres; the cosine of the angle to the view
    const Engine::Camera* camera = Engine::Camera::Live();
    if (!camera) return false;
    const glm::vec3 way = Owner()->Position() - camera->Owner()->Position();
    const float distance = glm::length(way);
    // Comparing with the distance saves a division: at 10 m, more than 8.5 m of it must lie
    // straight ahead.
    return distance < kNear || (distance < kFar && glm::dot(way, camera->Owner()->Forward()) > kAhead * distance);
}

void CornerShutter::Roll(bool up)
{
    constexpr float kRolledUp = 0.04f, kSeconds = 1.2f;
    _isUp = up;
    SoundManager::Get().PlaySoundAt(Owner()->Position(), SoundType::ShopOpenClosed);
    Engine::Tween::StopAll(Owner());
    Engine::Tween::Scale(Owner(), Engine::Axis::Y, up ? kRolledUp : 1, kSeconds, {.ease = Engine::Ease::InOutSine});
}
}
