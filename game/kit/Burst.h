#pragma once
#include "engine/particles/ParticleLayer.h"
#include "engine/ui/Parts.h"

namespace Marrowby
{
/// Small pictures that burst from a point and fall, for things that the player takes. It covers its canvas but catches no input.
class Burst : public Engine::ParticleLayer
{
public:
    void Play(const glm::vec2& screen, std::vector<std::string> pictures, int pieces = 22, float speed = 900);
};

/// Beams of light that turn slowly behind something desirable.
Engine::Node Rays(float size, Engine::Colour colour);
/// Shows that the player has to wait. It turns even while the store's time stands still.
Engine::Node Spinner(float size, Engine::Colour colour = 0xF07A2B);
/// Makes a thing float up and down for ever, by `way` canvas units.
Engine::Node Floating(Engine::Node thing, float way = 6);
}
