/*
 * Eases the view back to level while the player walks, and switches itself off once it is level or
 * the player has tilted it enough.
 */
#include "game/kit/hands/FirstGlance.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/FirstPersonInputs.h"

namespace Marrowby
{
void FirstGlance::Start() { Get<FirstPersonController>()->SetLookPitch(_pitch); }

void FirstGlance::LateUpdate()
{
    constexpr float kMeant = 3, kLevel = 0.1f; // degrees: a hand trembles on the mouse
    constexpr float kRate = 2;                 // a second
    auto& view = *Get<FirstPersonController>();
    const float pitch = std::remainder(view.CameraTarget->LocalEuler().x, 360.0f);
    // Compares with the pitch this left last frame, so its own levelling doesn't count. Tilts add
    // up without sign: 2 down and 2 up make 4.
    _tilted += std::abs(pitch - std::exchange(_pitch, pitch));
    if (_tilted > kMeant || std::abs(pitch) < kLevel) return SetEnabled(false);
    if (!view.IsControlsActive() || Get<FirstPersonInputs>()->move == glm::vec2(0)) return;
    _pitch = pitch * std::exp(-kRate * Engine::Time::Delta());
    view.SetLookPitch(_pitch);
}
}
