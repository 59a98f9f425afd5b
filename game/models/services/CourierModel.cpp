/*
 * Builds a courier on a scooter and poses both. The wheels, the stand, the place for the bag and
 * the rider hang below "Bike", so whatever tilts the bike takes them along. BuildCourier gives
 * these children the names by which BagPlaceOf and PoseCourier find them again, so both work just
 * on a courier made there. PoseCourier keeps nothing between calls: it sets the joints from the
 * pose and the time, and has to be called again for each step of the movement.
 */
#include "game/models/services/CourierModel.h"
#include "game/models/people/PersonModel.h"

namespace Marrowby
{
namespace
{
constexpr float kSeat = 0.74f, kWheel = 0.44f, kAxle = 0.56f;

// Writing without a ground, for stickers; the width is relative to the height and should match the
// sticker. "YUM 1" has 2 for a plate of 0.22 by 0.11.
Picture Words(std::string text, float width)
{
    return Picture({.ground = Palette::kClear, .width = width, .marks = {
        Picture::Text{.text = std::move(text), .size = {0.9f, 0.9f}, .colour = Palette::kInk}}});
}

Solids Bike()
{
    // Shared by the shield and the cream stripe on it, so that they stay parallel.
    constexpr glm::vec3 kShield{-14, 0, 0};
    Solids bike{
        // From the front shield over the footboard to the tail: one rounded line.
        Turned(Block({0, 0.62f, 0.42f}, {0.42f, 0.66f, 0.1f}, 0.048f, Palette::kOrange, 0.7f), kShield),
        Turned(Block({0, 0.6f, 0.475f}, {0.16f, 0.6f, 0.06f}, 0.028f, Palette::kCream, 0.7f), kShield),
        Block({0, 0.26f, 0.14f}, {0.36f, 0.09f, 0.62f}, 0.04f, Palette::kOrange, 0.7f),
        Block({0, 0.31f, 0.12f}, {0.3f, 0.02f, 0.46f}, 0.008f, Palette::kDark),
        Ball({0, 0.44f, -0.38f}, {0.46f, 0.52f, 0.84f}, Palette::kOrange, 0.7f),
        Block({0, 0.67f, -0.26f}, {0.32f, 0.12f, 0.58f}, 0.055f, 0x7A4A2E, 0.3f),
        // Lamp, handlebar and fork
        Ball({0, 0.97f, 0.37f}, {0.26f, 0.22f, 0.24f}, Palette::kOrange, 0.7f),
        Glowing(Ball({0, 0.97f, 0.46f}, {0.17f, 0.17f, 0.1f}, 0xFFF8DC), 1.1f),
        Pill({-0.3f, 1.03f, 0.27f}, {0.3f, 1.03f, 0.27f}, 0.021f, Palette::kSteel),
        Pill({0, 0.3f, kAxle}, {0, 0.95f, 0.36f}, 0.032f, Palette::kSteel),
        Part(Shape::Dome, {0, 0.42f, kAxle}, {0.2f, 0.16f, 0.52f}, Palette::kOrange, 0.7f),
        // Its back, with the rack for the bag
        Glowing(Ball({0, 0.48f, -0.8f}, {0.13f, 0.08f, 0.06f}, 0xFF4A3A), 0.95f),
        Block({0, 0.33f, -0.79f}, {0.22f, 0.11f, 0.02f}, 0.006f, Palette::kPaper),
        Turned(Sticker({0, 0.33f, -0.796f}, {0.22f, 0.11f}, Words("YUM 1", 2)), {0, 180, 0}),
        Block({0, 0.775f, -0.72f}, {0.46f, 0.035f, 0.42f}, 0.015f, Palette::kDark)};
    // What exists on both sides, mirrored by the sign of x. The sticker is turned by 90 degrees to
    // either side so that it faces outwards.
    for (const float side : {-1.0f, 1.0f})
        Append(bike, {Pill({side * 0.3f, 1.03f, 0.27f}, {side * 0.21f, 1.03f, 0.27f}, 0.03f, Palette::kDark), // grip and mirror
                      Pill({side * 0.17f, 1.05f, 0.3f}, {side * 0.26f, 1.22f, 0.32f}, 0.01f, Palette::kSteel),
                      Ball({side * 0.27f, 1.25f, 0.32f}, {0.13f, 0.1f, 0.04f}, Palette::kCream, 0.8f),
                      Pill({side * 0.18f, 0.55f, -0.6f}, {side * 0.18f, 0.77f, -0.72f}, 0.018f, Palette::kSteel),
                      Turned(Sticker({side * 0.225f, 0.47f, -0.36f}, {0.3f, 0.2f}, Words("🧡", 1.5f)), {0, side * 90, 0})},
               {});
    return bike;
}

Engine::Tree BuildWheel()
{
    constexpr glm::vec3 kUpright{0, 0, 90};
    // A flat cylinder turned to stand on its edge. The smaller discs are wider, 0.13 and 0.15
    // against 0.12, so they stick out of the tyre on both faces.
    const auto disc = [&](float share, float width, Colour colour, float gloss) {
        return Turned(Part(Shape::Cylinder, {}, {kWheel * share, width, kWheel * share}, colour, gloss), kUpright); };
    return Thing("Wheel", {disc(1, 0.12f, Palette::kDark, 0.1f), disc(0.62f, 0.13f, Palette::kCream, 0.5f),
                           disc(0.26f, 0.15f, Palette::kOrange, 0.5f)});
}

Engine::Tree BuildHelmet()
{
    // The two ends of the chin strap: one piece comes down from each side of the helmet, and a
    // third joins them.
    const glm::vec3 left(-0.1f, -0.19f, 0.1f), right(0.1f, -0.19f, 0.1f); // of the chin
    return Thing("Helmet", {Part(Shape::Dome, {0, 0.17f, -0.02f}, {0.52f, 0.27f, 0.52f}, Palette::kOrange, 0.8f),
                            Block({0, 0.075f, -0.02f}, {0.52f, 0.075f, 0.52f}, 0.036f, Palette::kCream, 0.6f),
                            Turned(Block({0, 0.09f, 0.25f}, {0.34f, 0.03f, 0.14f}, 0.013f, Palette::kCream, 0.6f), {12, 0, 0}),
                            Turned(Sticker({0, 0.195f, 0.214f}, glm::vec2(0.13f), Engine::Emblem("🛒")), {-38, 0, 0}),
                            Pill({-0.205f, 0.03f, 0.03f}, left, 0.011f, Palette::kDark),
                            Pill({0.205f, 0.03f, 0.03f}, right, 0.011f, Palette::kDark),
                            Pill(left, right, 0.011f, Palette::kDark)});
}
}

Engine::Tree BuildCourier()
{
    constexpr float kHips = 0.66f; // of a person 1.7 m high
    auto courier = std::make_unique<Engine::Object>("Courier");
    Engine::Object* bike = courier->Attach(Thing("Bike", Bike()));
    // Half the diameter as height, so the wheels stand on the ground. They are separate objects
    // and can be turned by themselves.
    for (const float axle : {kAxle, -0.5f}) Place(*bike, BuildWheel(), {0, kWheel / 2, axle});
    bike->Attach(Thing("Stand", {Pill({-0.12f, 0.26f, 0}, {-0.26f, 0.02f, -0.06f}, 0.016f, Palette::kSteel)}));
    bike->AddChild("Bag place")->SetLocalPosition({0, 0.8f, -0.72f});

    const PersonLook look{.skin = 0x9A613A, .hair = 0x2A1A14, .shirt = Palette::kTeal, .shoes = Palette::kCream,
                          .style = PersonLook::Hair::Flat,
                          .height = 0.9f};
    // A person's origin is at the feet, so the hips have to be brought to the seat: 0.74 + 0.05 -
    // 0.66 * 0.9 = 0.196. As the height of the look is part of the sum, another rider would sit at
    // the same level.
    Engine::Object* rider = Place(*bike, BuildPerson(look), {0, kSeat + 0.05f - kHips * look.height, -0.2f});
    rider->name = "Rider";
    const auto* joints = rider->Get<PersonJoints>();
    // Attached to the joints and not to the rider, so helmet, vest and thumb follow when
    // PoseCourier bends the body.
    joints->head->Attach(BuildHelmet());
    joints->body->Attach(Thing("Vest", {Glowing(Block({0, 0.3f, 0}, {0.425f, 0.06f, 0.3f}, 0.028f, 0xFFE066), 0.98f),
                                        Sticker({0.1f, 0.42f, 0.146f}, glm::vec2(0.1f), Engine::Emblem("🛒"))}));
    joints->hands[PersonJoints::kRight]
        ->Attach(Thing("Thumb", {Pill({0, 0.02f, 0.03f}, {0, 0.05f, 0.1f}, 0.026f, look.skin)}))->SetActive(false);
    return courier;
}

// The object is owned by the courier, so the reference is good for as long as the courier exists.
Engine::Object& BagPlaceOf(const Engine::Object& courier) { return *courier.FindChild("Bike")->FindChild("Bag place"); }

// The lean is in degrees and counts while riding; the time drives the small movements of the other
// poses.
void PoseCourier(Engine::Object& courier, CourierPose pose, float time, float lean)
{
    constexpr float kOnStand = -5; // degrees
    Engine::Object* bike = courier.FindChild("Bike");
    const auto& joints = *bike->FindChild("Rider")->Get<PersonJoints>();
    const auto bend = [&](PersonJoints::Side side, const glm::vec3& shoulder, float elbow) {
        joints.shoulders[side]->SetLocalEuler(shoulder);
        joints.elbows[side]->SetLocalEuler({elbow, 0, 0}); };
    // Every pose begins with this one, both arms included. Standing poses then change just the
    // right arm, so no trace of a wave is left when the courier rides off.
    for (const PersonJoints::Side side : {PersonJoints::kLeft, PersonJoints::kRight}) // astride, hands on the grips
    {
        const float out = side == PersonJoints::kRight ? 1.0f : -1.0f;
        joints.legs[side]->SetLocalEuler({-72, 0, out * 13});
        joints.knees[side]->SetLocalEuler({66, 0, 0});
        bend(side, {-62, 0, out * 14}, -16);
    }
    joints.hands[PersonJoints::kRight]->FindChild("Thumb")->SetActive(pose == CourierPose::ThumbsUp);
    bike->FindChild("Stand")->SetActive(pose != CourierPose::Ride); // folded up, it is out of sight
    if (pose == CourierPose::Ride)
    {
        // The rider leans with the bike as its child. The head is bent back by 6 degrees against
        // the 8 of the body, so the courier looks ahead and not at the road.
        bike->SetLocalEuler({0, 0, -lean});
        joints.body->SetLocalEuler({8, 0, 0});
        joints.head->SetLocalEuler({-6, 0, 0});
        return;
    }
    bike->SetLocalEuler({0, 0, kOnStand});
    // Breathing: one degree to either side, about every 2.9 time units. The turn by 22 degrees and
    // that of the head add up, since the head moves with the body.
    joints.body->SetLocalEuler({-2 + std::sin(time * 2.2f), 22, 0});
    joints.head->SetLocalEuler({2, 48, 5 * std::sin(time * 1.3f)}); // looks at the store
    // A raised arm waves from the elbow, between -34 and 18 degrees. For the thumb the elbow stays
    // bent at about a right angle and trembles by 5 degrees. Both replace the grip that the loop
    // above gave the right arm; the left hand stays on the handlebar.
    if (pose == CourierPose::Wait) bend(PersonJoints::kRight, {-168, 0, 46}, -8 + 26 * std::sin(time * 7));
    else bend(PersonJoints::kRight, {-48, 0, 50}, -88 + 5 * std::sin(time * 8));
}
}
