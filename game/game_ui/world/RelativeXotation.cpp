/*
 * Tilts and lowers its object by a share of the target's downward pitch, eased by a multiplier.
 */
#include "game/game_ui/world/RelativeXotation.h"
#include "engine/core/Log.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"

namespace Marrowby
{
void RelativeXotation::Start()
{
    if (target) return;
    Engine::Log::Warning("No target assigned to RelativeXRotationWithDynamicOffset.");
    SetEnabled(false);
}

void RelativeXotation::Update()
{
    constexpr float kFullAt = 20, kTilt = -25, kDrop = -0.8f; // degrees, degrees, metres
    if (!target) return;
    // The clamp to 1 keeps a long frame from overshooting the goal.
    _multiplier += (float(_useRelativeRotation) - _multiplier) * std::clamp(Engine::Time::Delta() * rotationSmoothSpeed, 0.0f, 1.0f);
    const float pitch = std::remainder(target->Euler().x, 360.0f); // a view that looks up reads 350
    // With targetAngle 0 and the multiplier at 1, a pitch of 10 gives 0.5: a tilt of -12.5 and a
    // height of -0.4. A pitch of 350 becomes -10 and gives 0.
    const float share = _multiplier * std::clamp((pitch - targetAngle) / kFullAt, 0.0f, 1.0f);
    const glm::vec3 turn = Owner()->LocalEuler(), place = Owner()->LocalPosition();
    Owner()->SetLocalEuler({share * kTilt, turn.y, turn.z});
    // The height is set, not added to, so rest is at local height 0.
    Owner()->SetLocalPosition({place.x, share * kDrop, place.z});
}
}
