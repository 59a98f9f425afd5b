/*
 * Assembles a glove from a block for the palm, two cylinders for the cuff and pills for the
 * fingers, and returns it as one "Hand". The grip decides where the cuff sits and how the fingers
 * lie.
 */
#include "game/store_services/models/GloveModel.h"

namespace Marrowby
{
Engine::Tree BuildGlove(Grip grip)
{
    constexpr Colour kWhite = 0xFFFDF8, kInside = 0x9E3D0E;
    constexpr float kFinger = 0.021f;
    const bool isAside = grip == Grip::Aside;
    Solids hand{Block({}, {0.115f, 0.075f, 0.115f}, 0.036f, kWhite)};
    Append(hand, {Turned(Part(Shape::Cylinder, {}, {0.115f, 0.05f, 0.1f}, Palette::kOrange, 0.3f), {90, 0, 0}),
                  Turned(Part(Shape::Cylinder, {0, 0, -0.022f}, {0.09f, 0.012f, 0.076f}, kInside, 0), {90, 0, 0})},
           isAside ? glm::vec3(0.075f, -0.005f, 0) : glm::vec3(0, 0, -0.07f), isAside ? -90 : 0);
    const auto finger = [&](const glm::vec3& from, const glm::vec3& to) { hand.push_back(Pill(from, to, kFinger, kWhite)); };
    // Open, a finger is two pills that meet at the knuckle, and 1.2 spreads them: the one at 0.038
    // ends at 0.0456. Closed, it is one pill across x, with the fingers side by side along z.
    for (const float at : {-0.038f, 0.0f, 0.038f})
        if (grip == Grip::Open)
        {
            const glm::vec3 knuckle(at * 1.2f, 0.015f, 0.11f);
            finger({at, 0, 0.05f}, knuckle);
            finger(knuckle, {at * 1.2f, 0.055f, 0.13f});
        }
        else finger({-0.045f, 0.03f, at + 0.01f}, {0.042f, 0.04f, at + 0.01f});
    if (grip == Grip::Open) finger({-0.05f, 0.01f, -0.02f}, {-0.1f, 0.045f, 0.03f});
    else finger({-0.055f, 0.02f, -0.03f}, {-0.035f, 0.055f, 0.045f});
    return Thing("Hand", std::move(hand));
}
}
