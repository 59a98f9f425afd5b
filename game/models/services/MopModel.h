#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// The mop for that level of the spill upgrade, 0 to 3. Its head is at the origin, and the pole runs up along y.
Engine::Tree BuildMop(int level);

/// The same with the player's glove on the pole.
Engine::Tree BuildHeldMop(int level);

/// Lays the head flat on the floor at `head` and points the pole at `hand`; yaw in degrees.
void LeanMop(Engine::Object& mop, const glm::vec3& head, const glm::vec3& hand, float yaw);

/// Keeps the head on the floor a little below the reticle, and the pole in the player's hand: call it in each frame. `scrub` grows by 9 a
/// second while wiping. `lift`, 0 to 1, raises the hand on screens that show little of what is below.
void AimMop(Engine::Object& mop, const Engine::Object& eye, float scrub, float lift);

void ShowFoam(Engine::Object& mop, bool shown);
}
