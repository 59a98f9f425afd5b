#pragma once
#include "engine/objects/World.h"

namespace Marrowby
{
/// The store and the street around it, with light and sky, as it looks before any rule has run. `StoreParts` on its first object refers to
/// the parts that rules move; Places.h says where everything is.
Engine::Tree BuildStoreScene();
}
