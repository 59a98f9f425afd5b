#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
struct GameCanvases;

/// Adds the courier's routes, his timer and his panels to a scene that has its managers and the shell of the interface.
void AddOnlineDelivery(Engine::Object& scene, const GameCanvases& canvases);
}
