#include "game/models/services/GloveModel.h"

namespace Marrowby
{
namespace
{
constexpr Colour kWhite = 0xFFFDF8, kCuff = Palette::kOrange, kSleeve = 0x2F8F86;

/// A rolled cuff and the sleeve below it; the wrist is at the origin.
Solids Arm(float sleeve)
{
    const auto ring = [](float z, float wide, float thick, Colour colour) { return Disc({0, 0, z}, wide, thick, colour, 0.2f); };
    Solids arm{Pill({0, 0, 0.02f}, {0, 0, -0.01f}, 0.042f, kWhite), ring(-0.03f, 0.118f, 0.05f, kCuff),
               ring(-0.058f, 0.108f, 0.02f, kCuff)};
    if (sleeve > 0) arm.push_back(Pill({0, 0, -0.07f}, {0, -0.13f * sleeve, -0.07f - sleeve}, 0.05f, kSleeve));
    return arm;
}

/// From joint to joint; it gets thinner towards its tip.
void AddFinger(Solids& hand, std::initializer_list<glm::vec3> joints, float radius)
{
    const glm::vec3* before = nullptr;
    for (const glm::vec3& joint : joints)
    {
        if (before) hand.push_back(Pill(*before, joint, radius, kWhite));
        if (before) radius *= 0.95f;
        before = &joint;
    }
}

/// The palm is up, and three fingers and a thumb close around what lies in it.
Solids OpenHand()
{
    Solids hand{Block({0, -0.012f, 0.01f}, {0.128f, 0.062f, 0.135f}, 0.03f, kWhite),
                Ball({0.048f, 0, -0.018f}, {0.07f, 0.06f, 0.09f}, kWhite)};
    for (const float side : {-1.0f, 0.0f, 1.0f})
        AddFinger(hand, {{side * 0.041f, -0.01f, 0.055f}, {side * 0.05f, 0.008f, 0.112f}, {side * 0.05f, 0.058f, 0.134f},
                         {side * 0.042f, 0.098f, 0.112f}}, 0.0235f);
    AddFinger(hand, {{0.05f, 0, -0.01f}, {0.098f, 0.03f, 0.022f}, {0.092f, 0.078f, 0.042f}}, 0.025f);
    return hand;
}

/// Around something that runs along z.
Solids Fist()
{
    Solids hand{Block({0.004f, -0.004f, 0.004f}, {0.108f, 0.082f, 0.118f}, 0.036f, kWhite)};
    for (const float along : {-0.03f, 0.01f, 0.05f})
        AddFinger(hand, {{0.048f, 0.008f, along}, {0.03f, 0.046f, along}, {-0.03f, 0.044f, along}, {-0.054f, 0.012f, along}}, 0.0225f);
    AddFinger(hand, {{-0.03f, 0.02f, -0.055f}, {-0.058f, 0.034f, -0.01f}, {-0.048f, 0.05f, 0.04f}}, 0.024f);
    return hand;
}
}

Engine::Tree BuildSleeve(float length) { return Thing("Sleeve", {Pill({0, 0, 0}, {0, 0, length}, 0.05f, kSleeve)}); }

Engine::Tree BuildGlove(Grip grip, float sleeve)
{
    Solids hand = grip == Grip::Open ? OpenHand() : Fist();
    const bool isAside = grip == Grip::Aside;
    Append(hand, Arm(sleeve), isAside ? glm::vec3(0.07f, -0.005f, 0) : glm::vec3(0, -0.008f, -0.062f), isAside ? -90 : 0);
    return Thing("Hand", std::move(hand));
}
}
