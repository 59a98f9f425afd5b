/*
 * Adds a spinning fan and a hop sound of its own to the shared flyer game.
 */
#include "game/arcade/flyers/FlappyPlaneArcade.h"
#include "game/kit/SoundManager.h"

namespace Marrowby
{
void FlappyPlaneArcade::Awake()
{
    // The base creates _player, in which the fan is then looked up.
    FlyerArcade::Awake();
    _planeFan = _player->FindChild("Fan");
}

void FlappyPlaneArcade::Animate(float seconds)
{
    constexpr float kFanSpeed = 1500; // degrees a second
    FlyerArcade::Animate(seconds);
    if (!Rules().HasCrashed()) _planeFan->SetLocalRotation(_planeFan->LocalRotation() * Engine::FromEuler({kFanSpeed * seconds, 0, 0}));
}

void FlappyPlaneArcade::OnJump() { SoundManager::Get().PlaySound(SoundType::Arcade_Skate_Jump); }
}
