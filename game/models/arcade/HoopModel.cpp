/*
 * Builds the basketball hoop with its colliders, net and two counters, and the ball to throw.
 * BuildHoop collects the fixed solids in one list and gives them to the tree's model at the end;
 * the net is a child of its own, so it can move without the rest. ShowStreak finds the counters by
 * their position at the end of that list, so it can only run after the list is set, and the two
 * functions have to agree on its order.
 */
#include "game/models/arcade/HoopModel.h"
#include "engine/physics/Collider.h"
#include "engine/text/Texts.h"

namespace Marrowby
{
namespace
{
constexpr float kBoard = 2.62f;
constexpr Colour kScreen = 0x2B2733;
constexpr int kKnots = 18; // of the net; a small collider at each makes the rim

/// From the rim's middle.
glm::vec3 OnRing(float share, float radius, float y) { return Around(share * kFullTurn, radius, y); }

// Pads the number with zeros to four digits: 7 is shown as 0007. A longer number isn't cut, and
// has to share the same space.
Picture Digits(const char* term, int number, Colour colour)
{
    return Picture({.ground = kScreen, .width = 1.9f, .marks = {
        Picture::Text{.text = Engine::LiveTerm(term), .at = {0.5f, 0.2f}, .size = {0.8f, 0.2f}, .colour = 0xFFE9C8},
        Picture::Text{.text = fmt::format("{:04}", number), .at = {0.5f, 0.62f}, .size = {0.86f, 0.56f}, .colour = colour}}});
}
}

Engine::Tree BuildHoop()
{
    using namespace HoopPlaces;
    const Picture target({.ground = Palette::kPaper, .width = 1.5f, .marks = {
        Picture::Box{.size = {0.97f, 0.955f}, .colour = Palette::kOrange, .rounding = 0.08f},
        Picture::Box{.size = {0.92f, 0.88f}, .colour = Palette::kPaper, .rounding = 0.05f},
        Picture::Box{.at = {0.5f, 0.6f}, .size = {0.4f, 0.46f}, .colour = Palette::kOrange, .rounding = 0.04f},
        Picture::Box{.at = {0.5f, 0.6f}, .size = {0.34f, 0.37f}, .colour = Palette::kPaper}}});
    Solids hoop{Block({0, 0.1f, -0.42f}, {0.8f, 0.2f, 0.7f}, 0.06f, 0x3F8FE0),
                Pill({0, 0.15f, -0.45f}, {0, 2.2f, -0.45f}, 0.05f, Palette::kDark),
                Pill({0, 2.2f, -0.45f}, {0, kBoard, -0.06f}, 0.045f, Palette::kDark),
                Block({0, kBoard, 0}, {1.2f, 0.8f, 0.05f}, 0.024f, Palette::kWhite),
                {.position = {0, kBoard, 0.02f}, .size = {1.16f, 0.76f, 0.02f}, .rounding = 0, .glow = 0.95f, .picture = target},
                Block({0, kRim.y, 0.05f}, {0.18f, 0.1f, 0.08f}, 0.02f, Palette::kOrange)};
    Engine::Tree tree = Thing("Hoop", {});
    tree->Add<Engine::BoxCollider>(glm::vec3(1.2f, 0.8f, 0.06f), glm::vec3(0, kBoard, 0));
    tree->Add<Engine::BoxCollider>(glm::vec3(0.8f, 0.2f, 0.7f), glm::vec3(0, 0.1f, -0.42f));
    tree->Add<Engine::CapsuleCollider>(0.05f, 2.2f, glm::vec3(0, 1.1f, -0.45f));
    tree->SetLayer(Engine::kLayerObstacle);
    Solids net;
    for (int i = 0; i < kKnots; ++i)
    {
        const float from = float(i) / kKnots, next = float(i + 1) / kKnots;
        // With 18 knots, a step is 20 degrees. The first knot hangs at 10 degrees, midway between
        // the rim points at 0 and 20, and is drawn in to 0.76 of the radius. Four strands meet in
        // it, two from the rim and two from the bottom edge, and neighbours share their ends,
        // which gives the net its diamonds.
        const glm::vec3 rim = OnRing(from, kRimRadius, 0), knot = OnRing(from + 0.5f / kKnots, 0.76f * kRimRadius, -0.18f);
        hoop.push_back(Pill(kRim + rim, kRim + OnRing(next, kRimRadius, 0), 0.014f, Palette::kOrange));
        // Neighbouring spheres are about 0.11 apart, which leaves gaps of some 0.07. The ball is
        // 0.24 across, so it can't slip between them, yet it can fall through the middle.
        tree->Add<Engine::SphereCollider>(0.02f, kRim + rim);
        for (const float top : {from, next})
            for (const glm::vec3& end : {OnRing(top, kRimRadius, 0), OnRing(top, 0.56f * kRimRadius, -0.38f)})
                net.push_back(Pill(end, knot, 0.0055f, Palette::kWhite));
    }
    // Must stay the last to add to the list, with each screen right after its casing, because
    // ShowStreak counts back from the end.
    for (const float side : {-1.0f, 1.0f})
    {
        hoop.push_back(Block({side * 0.31f, 1.5f, -0.42f}, {0.54f, 0.29f, 0.06f}, 0.02f, Palette::kDark, 0.4f));
        hoop.push_back({.position = {side * 0.31f, 1.5f, -0.39f}, .size = {0.49f, 0.255f, 0.02f}, .rounding = 0, .colour = kScreen,
                        .glow = 1.1f});
    }
    tree->Get<Engine::Model>()->SetSolids(std::move(hoop));
    // Puts zeros on both counters from the start. It replaces pictures in the model, so it has to
    // follow SetSolids.
    ShowStreak(*tree, 0, 0);
    Place(*tree, Thing("Net", std::move(net)), kRim);
    return tree;
}

void ShowStreak(Engine::Object& hoop, int best, int streak)
{
    auto* model = hoop.Get<Engine::Model>();
    // The list ends with casing, screen, casing, screen. Three from the end is therefore the
    // screen at x = -0.31, for the streak, and the last is the one at x = 0.31, for the best.
    model->SetPicture(model->Solids().size() - 3, Digits("SignStreak", streak, 0x8BE063));
    model->SetPicture(model->Solids().size() - 1, Digits("SignBest", best, 0xFFD04A));
}

Engine::Tree BuildBasketball()
{
    // The seams are flat discs through the ball's middle, one for each axis. Being 0.0025 wider
    // than the ball, they show as thin rings that stand out by 0.00125.
    constexpr float kSize = 2 * HoopPlaces::kBallRadius, kSeam = kSize + 0.0025f;
    Solids ball{Ball({}, glm::vec3(kSize), 0xF2843A, 0.25f)};
    for (const glm::vec3& turn : {glm::vec3(0), glm::vec3(90, 0, 0), glm::vec3(0, 0, 90)})
        ball.push_back(Turned(Part(Shape::Cylinder, {}, {kSeam, 0.007f, kSeam}, Palette::kInk), turn));
    return Thing("Basketball", std::move(ball));
}
}
