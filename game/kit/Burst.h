#pragma once
#include "engine/particles/ParticleLayer.h"
#include "engine/ui/Parts.h"

namespace Marrowby
{
/// Small pictures that spring from a point and fall: for what the player takes. It covers its canvas and catches nothing.
class Burst : public Engine::ParticleLayer
{
public:
    void Play(const glm::vec2& screen, std::vector<std::string> pictures, int pieces = 22, float speed = 900);
};

/// Beams of light that turn slowly behind a thing to long for.
Engine::Node Rays(float size, Engine::Colour colour);
/// Says that something is waited for. It turns while the store's time stands still, too.
Engine::Node Spinner(float size, Engine::Colour colour = 0xF07A2B);
/// Lets a thing float for ever, so many canvas units up and down.
Engine::Node Floating(Engine::Node thing, float way = 6);
}
