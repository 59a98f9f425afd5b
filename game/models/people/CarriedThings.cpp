/*
 * Builds what customers hold from a few solids around the hand: bags hang below it, while cup and
 * phone sit just in front. HeapInBasket instead copies the solids of real goods and shrinks them
 * to the size of the basket.
 */
#include "game/models/people/CarriedThings.h"
#include "engine/visual/ModelBounds.h"

namespace Marrowby
{
namespace
{
/// From the hand down to both ends of what hangs there.
void AddStraps(Solids& to, float down, float apart, Colour colour)
{
    for (const float side : {-1.0f, 1.0f}) to.push_back(Pill({}, {0, -down, side * apart}, 0.011f, colour));
}
}

Engine::Tree BuildCarrierBag()
{
    constexpr Colour kBlue = 0x3F8FE0;
    // The quarter turn lays the width of 0.32 along z, the way the straps part, and turns the
    // picture with it.
    const Solid paper{.position = {0, -0.31f, 0}, .size = {0.32f, 0.34f, 0.16f}, .rotation = Engine::FromEuler({0, 90, 0}),
                      .rounding = 0.015f, .colour = kBlue, .picture = Engine::Emblem("🛒")};
    // The paper ends at y -0.14; the pill and the ball reach higher, so they look out of the bag.
    Solids bag{paper, Pill({0, -0.2f, 0.08f}, {-0.02f, -0.03f, 0.15f}, 0.035f, 0xE0A55A),
               Ball({0, -0.12f, -0.09f}, {0.12f, 0.13f, 0.13f}, 0x6CB23E)};
    AddStraps(bag, 0.15f, 0.06f, Palette::kCream);
    return Thing("Bag", std::move(bag));
}

Engine::Tree BuildHandbag()
{
    // The ball is wider than the bag, 0.11 against 0.09, so it shows on both sides.
    Solids bag{Block({0, -0.22f, 0}, {0.09f, 0.17f, 0.24f}, 0.04f, Palette::kCream, 0.5f),
               Ball({0, -0.19f, 0}, {0.11f, 0.04f, 0.04f}, 0xFFC933, 0.9f)};
    AddStraps(bag, 0.15f, 0.08f, Palette::kInk);
    return Thing("Handbag", std::move(bag));
}

Engine::Tree BuildCoffeeCup()
{
    const auto ring = [](float y, float width, float height, Colour colour) {
        return Part(Shape::Cylinder, {0, y, 0.07f}, {width, height, width}, colour); };
    return Thing("Coffee", {ring(0.02f, 0.095f, 0.16f, Palette::kPaper), ring(0.02f, 0.102f, 0.07f, 0xB8743A),
                            ring(0.105f, 0.108f, 0.022f, Palette::kInk)});
}

Engine::Tree BuildSmartPhone()
{
    // The body's front lies at z 0.076, so half of the lit plate stands out of it.
    return Thing("Phone", {Block({0, -0.02f, 0.065f}, {0.1f, 0.19f, 0.022f}, 0.01f, Palette::kDark, 0.6f),
                           Glowing(Block({0, -0.02f, 0.076f}, {0.084f, 0.165f, 0.004f}, 0.0018f, 0x9BE0FF), 1)});
}

Solids HeapInBasket(const std::vector<const Engine::Model*>& units)
{
    // The first two places are opposite corners, which keeps a small heap balanced. Units after
    // the sixth are left out.
    constexpr glm::vec2 kPlaces[] = {{-0.06f, 0.11f}, {0.06f, -0.11f}, {0.06f, 0.11f}, {-0.06f, -0.11f}, {-0.06f, 0}, {0.06f, 0}};
    constexpr float kWidest = 0.135f, kHighest = 0.25f;
    constexpr float kTop = -0.11f; // whatever its size, each unit shows above the rim
    Solids heap;
    for (size_t i = 0; i < std::min(units.size(), std::size(kPlaces)); ++i)
    {
        const Engine::Bounds bounds = Engine::BoundsOf(units[i]->Solids());
        const glm::vec3 size = bounds.Size();
        // Only ever shrinks: a unit 0.27 wide and 0.4 high gets min(1, 0.5, 0.625) = 0.5.
        const float scale = std::min({1.0f, kWidest / std::max(size.x, size.z), kHighest / size.y});
        const glm::quat turn = Engine::FromEuler({0, -90 + 40 * (Variation(int(i)) - 0.5f), 16 * (Variation(int(i) + 7) - 0.5f)});
        // Hangs the unit from its top: with a top at 0.4 and scale 0.5 its origin goes to -0.31,
        // so that it ends at -0.11 before the tilt.
        Append(heap, units[i]->Solids(), {kPlaces[i].x, kTop - bounds.high.y * scale, kPlaces[i].y}, turn, scale);
    }
    return heap;
}
}
