#pragma once
#include "engine/objects/World.h"

namespace Marrowby
{
/// The whole game: the store and its street, the managers, the interface and the player. Managers wake in the order of this tree.
Engine::Tree BuildGameScene();
}
