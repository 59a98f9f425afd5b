/*
 * Builds a mop from simple solids and poses it in the world. Its parts are nested under names, the
 * foam in the head and the head on the mop, and the posing functions look them up by those names.
 * For the view in the hand, a point on the floor and one for the hand are worked out from the eye,
 * then the pole and head are set, and last the sleeve, which the plain mop isn't given here.
 */
#include "game/models/services/MopModel.h"
#include "game/models/services/GloveModel.h"

namespace Marrowby
{
using Engine::FromEuler;

namespace
{
constexpr float kLength = 1.75f; // metres
constexpr glm::vec3 kHand{0, kLength - 0.2f, 0}, kWrist = kHand + glm::vec3(0.09f, 0, -0.09f); // back and to the right, like the arm

/// Strings, a sponge, a round brush, a scrubber with a lamp.
Solids Head(int level)
{
    Solids head;
    // Levels 1 and 3 return a finished head. Levels 0 and 2 set just the core here and get their
    // strands from the loop below.
    switch (level)
    {
    case 0: head = {Block({0, 0.12f, 0}, {0.15f, 0.09f, 0.1f}, 0.03f, Palette::kTeal, 0.4f)}; break;
    case 1:
        return {Block({0, 0.035f, 0}, {0.4f, 0.07f, 0.13f}, 0.025f, 0xFFD23F),
                Block({0, 0.085f, 0}, {0.36f, 0.04f, 0.1f}, 0.015f, 0x3F8FE0, 0.5f)};
    case 2: head = {Part(Shape::Dome, {0, 0.085f, 0}, {0.3f, 0.09f, 0.3f}, Palette::kOrange, 0.5f)}; break;
    default:
        return {Block({0, 0.1f, -0.02f}, {0.46f, 0.11f, 0.2f}, 0.05f, Palette::kCream, 0.7f),
                Block({0, 0.15f, -0.02f}, {0.2f, 0.05f, 0.12f}, 0.02f, Palette::kOrange, 0.6f),
                Block({0, 0.045f, 0.06f}, {0.48f, 0.09f, 0.09f}, 0.043f, Palette::kTeal),
                Glowing(Block({0, 0.115f, 0.085f}, {0.3f, 0.025f, 0.01f}, 0.004f, 0xEFFFFF), 1.2f)};
    }
    const bool isBrush = level == 2;
    for (int i = 0; i < 22; ++i)
    {
        const glm::vec3 end = Around(kGoldenTurn * float(i), isBrush ? 0.21f : 0.165f + 0.165f * Variation(i), 0.02f, isBrush ? 1 : 0.67f);
        const glm::vec3 knee = end * glm::vec3(0.8f, 2.6f, 0.8f);
        const Colour colour = isBrush ? i % 2 ? 0x7ED957 : 0xC6F2B0 : i % 4 ? Palette::kPaper : 0xBFE6F0;
        head.push_back(Pill({end.x * 0.3f, 0.1f, end.z * 0.3f}, knee, 0.02f, colour));
        head.push_back(Pill(knee, end, 0.022f, colour));
    }
    return head;
}

Solids Foam()
{
    Solids foam;
    for (int i = 0; i < 16; ++i)
    {
        const glm::vec3 at = Around(kGoldenTurn * float(i), 0.21f + 0.17f * Variation(i + 7), 0.02f + 0.03f * Variation(i), 0.8f);
        const Colour colour = i % 3 ? 0xFFFFFF : 0xDDF4FF;
        foam.push_back(Glowing(Ball(at, glm::vec3(0.08f + 0.05f * Variation(i * 3)), colour), 0.99f)); // lit, it is grey below the pole
    }
    return foam;
}
}

Engine::Tree BuildMop(int level)
{
    constexpr Colour kPoles[] = {0xD9A066, 0x3F8FE0, Palette::kOrange, Palette::kCream};
    Engine::Tree mop = Thing("Mop", {Pill({0, 0.1f, 0}, {0, kLength, 0}, 0.019f, kPoles[level]),
                                     Pill({0, kLength - 0.3f, 0}, {0, kLength, 0}, 0.025f, level ? Palette::kDark : Palette::kTeal)});
    // Attach returns the child, so the foam hangs below the head, turns with it, and is what
    // starts hidden.
    mop->Attach(Thing("Head", Head(level)))->Attach(Thing("Foam", Foam()))->SetActive(false);
    return mop;
}

Engine::Tree BuildHeldMop(int level)
{
    Engine::Tree mop = BuildMop(level);
    Place(*mop, BuildGlove(Grip::Aside, 0), kHand)->SetLocalRotation(FromEuler({0, 45, 0}) * FromEuler({-90, 0, 0}));
    mop->Attach(BuildSleeve(0.6f));
    RemoveShadows(*mop); // otherwise it darkens itself whenever the player stands still
    return mop;
}

void LeanMop(Engine::Object& mop, const glm::vec3& head, const glm::vec3& hand, float yaw)
{
    const glm::quat flat = FromEuler({0, yaw, 0});
    // Takes from `right` its part along the pole, which leaves a side axis square to it: with up
    // (0.6, 0.8, 0) and yaw 0, side is (0.8, -0.6, 0). `hand` gives just a direction, since the
    // pole keeps its length. It must differ from `head`, and the pole must not run along `right`.
    const glm::vec3 up = glm::normalize(hand - head), right = flat * glm::vec3(1, 0, 0);
    const glm::vec3 side = glm::normalize(right - up * glm::dot(right, up));
    mop.SetPose(head, glm::quat_cast(glm::mat3(side, up, glm::cross(side, up))));
    // After SetPose, which would otherwise tilt the head along with the pole.
    mop.FindChild("Head")->SetRotation(flat);
}

void AimMop(Engine::Object& mop, const Engine::Object& eye, float scrub, float lift)
{
    constexpr float kBelowReticle = 4;                 // degrees
    constexpr float kNearest = 1.8f, kFarthest = 2.6f; // metres from the eye
    const glm::vec3 ahead = eye.Rotation() * FromEuler({kBelowReticle, 0, 0}) * glm::vec3(0, 0, 1);
    // How far along the view the floor (y = 0) lies: from 1.6 m up with ahead.y at -0.8 it is 2 m,
    // with -0.5 it is 3.2 m and gets clamped to 2.6. A level or rising view never meets the floor,
    // so it takes the farthest distance.
    const float toFloor = ahead.y < -0.05f ? -eye.Position().y / ahead.y : kFarthest, swing = std::sin(scrub);
    glm::vec3 head = eye.Position() + ahead * std::clamp(toFloor, kNearest, kFarthest) + eye.Right() * (0.2f * swing);
    head.y = 0.012f;
    const glm::vec3 hand = eye.Position() + eye.Rotation() * glm::vec3(0.34f + 0.03f * swing, -0.34f + 0.07f * lift, 0.62f);
    LeanMop(mop, head, hand, glm::degrees(std::atan2(ahead.x, ahead.z)) + 8 * swing);

    // Read after LeanMop, as the wrist moves with the mop's new pose.
    const glm::vec3 cuff = mop.ToWorld(kWrist), elbow = eye.Position() + eye.Rotation() * glm::vec3(0.5f, -0.62f, 0.12f);
    const glm::vec3 arm = glm::normalize(elbow - cuff);
    mop.FindChild("Sleeve")->SetPose(cuff, FromEuler({-glm::degrees(std::asin(arm.y)), glm::degrees(std::atan2(arm.x, arm.z)), 0}));
}

void ShowFoam(Engine::Object& mop, bool shown) { mop.FindChild("Head")->FindChild("Foam")->SetActive(shown); }
}
