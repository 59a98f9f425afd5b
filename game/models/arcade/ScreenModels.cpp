/*
 * Makes the scenery for the machines' screens: pieces of sky and ground, the snake's board and the
 * stars of a crash. The pieces that take a seed derive their size or colour from it, so a row of
 * different seeds looks varied, and the winter flag swaps the colours.
 */
#include "game/models/arcade/ScreenModels.h"
#include "engine/time/Time.h"
#include "game/models/arcade/ToyModels.h"

namespace Marrowby
{
namespace
{
class DizzyStars : public Engine::Component
{
protected:
    void Update() override
    {
        constexpr float kSpeed = 7, kRadius = 0.034f; // radians a second, metres
        // Wrapped to one turn before it is narrowed to a float, so the angle stays fine however
        // long the game has run.
        auto angle = float(std::fmod(Engine::Time::Now() * kSpeed, kFullTurn));
        for (Engine::Object* star : Owner()->Children())
        {
            star->SetLocalPosition(kRadius * glm::vec3(std::cos(angle), 0.3f * std::sin(angle), 0.05f * std::sin(angle)));
            // Spreads the children evenly, three of them 120 degrees apart. Every child of the
            // owner is moved, so the ring should hold nothing but stars.
            angle += kFullTurn / float(Owner()->ChildCount());
        }
    }
};
}

Solids Cloud(int seed, bool isWinter)
{
    Solid cloud = Emoji("☁️", 0.08f + 0.04f * Variation(seed), {0, 0.05f * Variation(seed + 3), 0});
    return {Glowing(cloud, isWinter ? 0.75f : 1)};
}

Solids Hill(int seed, bool isWinter)
{
    const Colour light = isWinter ? 0xB9C4F0 : 0x7FCB6E, dark = isWinter ? 0x8C97D8 : 0x5FB56C, haze = isWinter ? 0xE6EBFF : 0xCDEBC0;
    return {{.shape = Shape::Ball, .size = {0.11f, 0.13f + 0.1f * Variation(seed + 5), 0.02f}, .colour = Mix(light, dark, Variation(seed)),
             .second = haze, .gloss = 0, .glow = 1}};
}

Solids Turf(int seed, bool isWinter)
{
    // Odd and even seeds take different greens, so pieces numbered in sequence form stripes. In
    // winter the seed has no effect.
    return Toy({Block({}, {0.05f, 0.02f, 0.02f}, 0.008f, isWinter ? Palette::kWhite : Colour(seed % 2 ? 0x9BDC5A : 0x7CC548))});
}

Solids Soil(bool isWinter) { return Toy({Block({0, -0.05f, 0}, {0.86f, 0.09f, 0.084f}, 0, isWinter ? 0xD8E2FF : 0xE9B872)}); }

Solids SnakeBoard(const glm::ivec2& cells, float cellSize)
{
    const glm::vec2 count(cells), size = count * cellSize;
    Picture::Face face{.ground = 0xFFF1D2, .width = size.x / size.y, .sharpness = 2, .marks = {}};
    for (int y = 0; y < cells.y; ++y)
        for (int x = y % 2; x < cells.x; x += 2)
            face.marks.push_back(Picture::Box{(glm::vec2(x, y) + 0.5f) / count, 1.0f / count, 0xFBE2B6});
    return {Glowing(Block({0, 0, 0.065f}, {0.86f, 0.66f, 0.01f}, 0, 0x2F9E7A, 0), 1),
            {.position = {0, 0, 0.055f}, .size = {size, 0.012f}, .rounding = 0, .gloss = 0, .glow = 1, .picture = Picture(face)}};
}

Engine::Object* AddDizzyStars(Engine::Object& screen)
{
    Engine::Object* ring = screen.AddChild("Dizzy stars");
    // Whoever uses the ring has to place it and switch it on; the stars circle about its origin.
    ring->SetActive(false);
    for (int i = 0; i < 3; ++i) ring->Attach(Thing("Star", {Emoji("⭐", 0.024f)}));
    ring->Add<DizzyStars>();
    return ring;
}
}
