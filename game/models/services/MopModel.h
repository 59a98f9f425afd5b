#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// By the level of the upgrade for spills, 0 to 3. Its head stands at the object, the pole leads up along y.
Engine::Tree BuildMop(int level);

/// The same with the player's glove at the pole.
Engine::Tree BuildHeldMop(int level);

/// Lays the head flat on the floor there and leads the pole to that point; yaw in degrees.
void LeanMop(Engine::Object& mop, const glm::vec3& head, const glm::vec3& hand, float yaw);

/// The head lies on the floor a little below the reticle, the pole ends in the player's hand: call it each frame. `scrub` grows by 9 a
/// second while it wipes. `lift`, 0 to 1, raises the hand for screens that show little of what is below.
void AimMop(Engine::Object& mop, const Engine::Object& eye, float scrub, float lift);

void ShowFoam(Engine::Object& mop, bool shown);
}
