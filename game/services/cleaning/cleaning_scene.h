#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// Puts the two bins and the tool shelf into a scene that has its managers.
void AddCleaningCorner(Engine::Object& scene);
}
