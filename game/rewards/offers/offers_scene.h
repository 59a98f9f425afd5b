#pragma once

namespace Engine { class Object; }

namespace Marrowby
{
struct GameCanvases;

/// Adds the rolling offer, the daily goods and the prompts of the morning, with their managers.
void AddOffers(Engine::Object& scene, const GameCanvases& canvases);
}
