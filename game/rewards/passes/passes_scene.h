#pragma once

namespace Engine
{
class Object;
}

namespace Marrowby
{
struct GameCanvases;

/// The panel of the managers' pass, the daily chain and the rewards tree.
void AddPasses(Engine::Object& scene, const GameCanvases& canvases);
}
