#pragma once

namespace Engine
{
class Object;
}

namespace Marrowby
{
struct GameCanvases;

/// Adds the presents, the stand at the kerb, the carrying booster and the prompts for players who are short, with icons and panels.
void AddPresents(Engine::Object& scene, const GameCanvases& canvases);
}
