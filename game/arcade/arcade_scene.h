#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
class ArcadeGame;
enum class ArcadeMachineType : int32_t;

/// Hoop, ball and machines for the yard across the street.
void AddPlayCorners(Engine::Object& scene);

/// Puts the game of that kind of machine on its screen.
ArcadeGame* AddArcadeGame(Engine::Object& screen, ArcadeMachineType type);
}
