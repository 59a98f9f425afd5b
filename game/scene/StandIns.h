#pragma once
#include "engine/objects/World.h"

namespace Marrowby
{
/// Stocked racks, a till and people, so that the store is worth a look before the game's rules make them.
Engine::Tree BuildStandIns();
}
