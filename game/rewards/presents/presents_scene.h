#pragma once

namespace Engine
{
class Object;
}

namespace Marrowby
{
struct GameCanvases;

/// Adds the presents, the stand at the kerb, the booster for carrying and the prompts for who is short, with their icons and panels.
void AddPresents(Engine::Object& scene, const GameCanvases& canvases);
}
