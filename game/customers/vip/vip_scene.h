#pragma once

namespace Engine
{
class Object;
}

namespace Marrowby
{
struct GameCanvases;

/// Adds the VIP customer's arrow, sign and panel to a scene that is being built and has its interface.
void AddVipInterface(Engine::Object& scene, const GameCanvases& canvases);
}
