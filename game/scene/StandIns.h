#pragma once
#include "engine/objects/World.h"

namespace Marrowby
{
/// People, so that the store is worth a look before the game's rules bring customers and staff.
Engine::Tree BuildStandIns();
}
