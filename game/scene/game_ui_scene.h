#pragma once
#include "game/kit/GameCanvases.h"

namespace Marrowby
{
/// Adds the shell of the interface to a scene that is being built and has its managers.
GameCanvases AddGameUi(Engine::Object& scene);
}
