#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// Puts the two bins into a scene that has its managers.
void AddBins(Engine::Object& scene);
}
