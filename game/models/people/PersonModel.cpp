/*
 * Builds a jointed person, a bust and a basket out of simple solids. HeadOf and BodyOf gather
 * skin, hair, hat, face and clothes into one list each, in the space of their own joint, with the
 * face towards +z. BuildPerson hangs these and the limbs on a tree of joints, notes the joints in
 * PersonJoints and lets Stand set the pose at rest. Where one solid lies on another, small
 * differences in size or depth decide which of them shows.
 */
#include "game/models/people/PersonModel.h"

namespace Marrowby
{
namespace
{
// These lengths put the soles on the floor: 0.66 - 0.28 - 0.29 leaves the ankle at 0.09, the
// shoe's middle lies 0.035 lower at 0.055, and that is half the shoe's height. Change one and the
// others have to make up for it.
constexpr float kHips = 0.66f, kThigh = 0.28f, kShin = 0.29f, kUpperArm = 0.24f, kForearm = 0.22f;

void AddHair(Solids& head, const PersonLook& look)
{
    const Colour hair = look.hair;
    // The base of several styles. The two balls of the fringe differ in size and place, so the
    // hair isn't the same on both sides.
    const auto cap = [&] {
        if (look.hat == PersonLook::Hat::Beanie || look.hat == PersonLook::Hat::SunHat) // fuller hair and a fringe would poke through
            return head.push_back(Ball({0, 0.066f, -0.04f}, {0.44f, 0.40f, 0.40f}, hair, 0.25f));
        head.push_back(Ball({0, 0.066f, -0.05f}, {0.455f, 0.40f, 0.42f}, hair, 0.25f));
        head.push_back(Ball({0.08f, 0.165f, 0.10f}, {0.26f, 0.13f, 0.20f}, hair, 0.25f));
        head.push_back(Ball({-0.09f, 0.17f, 0.09f}, {0.22f, 0.12f, 0.20f}, hair, 0.25f)); };
    switch (look.style)
    {
    case PersonLook::Hair::Short: cap(); break;
    case PersonLook::Hair::Long:
        cap();
        // Falls behind the head from y 0.11 to -0.35, past the lower end of the neck at -0.3.
        head.push_back({.position = {0, -0.12f, -0.12f}, .size = {0.42f, 0.46f, 0.2f}, .rounding = 0.095f, .colour = hair, .gloss = 0.25f});
        for (const float side : {-1.0f, 1.0f})
            head.push_back(Pill({side * 0.2f, 0.02f, 0.02f}, {side * 0.19f, -0.24f, 0.03f}, 0.05f, hair));
        break;
    case PersonLook::Hair::Bob:
        cap();
        // Wider than the head, 0.5 against 0.42, but it ends at z 0.11, so the face, which reaches
        // z 0.2, stays free.
        head.push_back(Block({0, -0.03f, -0.07f}, {0.5f, 0.32f, 0.36f}, 0.13f, hair, 0.25f));
        break;
    case PersonLook::Hair::Pigtails:
        cap();
        for (const float side : {-1.0f, 1.0f})
        {
            head.push_back(Pill({side * 0.25f, 0.03f, -0.07f}, {side * 0.29f, -0.16f, -0.07f}, 0.058f, hair));
            head.push_back(Ball({side * 0.225f, 0.08f, -0.06f}, glm::vec3(0.085f), look.accent));
        }
        break;
    case PersonLook::Hair::Quiff:
        // Does without the cap and its fringe; the tilted ball rises over the forehead instead.
        head.push_back(Ball({0, 0.06f, -0.05f}, {0.44f, 0.38f, 0.41f}, hair, 0.35f));
        head.push_back(Turned(Ball({0.02f, 0.21f, 0.08f}, {0.29f, 0.17f, 0.32f}, hair, 0.35f), {-22, 14, 0}));
        break;
    case PersonLook::Hair::Bun:
        cap();
        head.push_back(Ball({0, 0.28f, -0.1f}, glm::vec3(0.18f), hair, 0.25f));
        break;
    case PersonLook::Hair::Curly:
        // Each curl sits a golden turn further round and 0.02 higher than the last, from y 0.05 up
        // to 0.25, so they spread out without forming rows. The large ball after the loop fills
        // the gaps between them.
        for (int i = 0; i < 11; ++i)
        {
            const float angle = float(i) * kGoldenTurn, up = 0.02f + 0.02f * float(i);
            head.push_back(Ball({std::cos(angle) * 0.17f, up + 0.03f, std::sin(angle) * 0.15f - 0.05f}, glm::vec3(0.2f), hair, 0.15f));
        }
        head.push_back(Ball({0, 0.1f, -0.06f}, {0.42f, 0.36f, 0.38f}, hair, 0.15f));
        break;
    case PersonLook::Hair::Tail:
        cap();
        head.push_back(Pill({0, 0.1f, -0.24f}, {0, -0.16f, -0.3f}, 0.06f, hair));
        head.push_back(Ball({0, 0.12f, -0.23f}, glm::vec3(0.09f), look.shirt));
        for (const float side : {-1.0f, 1.0f})
            head.push_back(Pill({side * 0.19f, 0.08f, 0.07f}, {side * 0.195f, -0.13f, 0.07f}, 0.03f, hair));
        break;
    case PersonLook::Hair::Cap:
        // The dome reaches y 0.265, and the flat hair added by the next case ends at 0.2, so it
        // doesn't come through the crown.
        head.push_back({.shape = Shape::Dome, .position = {0, 0.165f, -0.01f}, .size = {0.46f, 0.2f, 0.45f}, .colour = look.shirt});
        head.push_back({.position = {0, 0.085f, 0.24f}, .size = {0.3f, 0.025f, 0.2f}, .rotation = Engine::FromEuler({8, 0, 0}),
                        .rounding = 0.011f, .colour = look.shirt});
        [[fallthrough]];
    case PersonLook::Hair::Flat: head.push_back(Ball({0, 0.02f, -0.04f}, {0.44f, 0.36f, 0.4f}, hair, 0.25f)); break;
    case PersonLook::Hair::Bald:
        // Ends at y 0.12 while the head goes up to 0.21, which leaves the crown bare.
        head.push_back(Ball({0, -0.03f, -0.075f}, {0.435f, 0.30f, 0.35f}, hair, 0.15f)); // a wreath
        break;
    }
}

void AddHat(Solids& head, const PersonLook& look)
{
    constexpr Colour kSilk = 0x2E2A3C;
    const auto band = [&](float y, float width, float height, Colour colour) {
        head.push_back(Part(Shape::Cylinder, {0, y, -0.02f}, {width, height, width}, colour)); };
    switch (look.hat)
    {
    case PersonLook::Hat::None: break;
    case PersonLook::Hat::Beanie:
        head.push_back(Part(Shape::Dome, {0, 0.215f, -0.02f}, {0.45f, 0.2f, 0.45f}, look.accent));
        band(0.12f, 0.47f, 0.07f, Mix(look.accent, Palette::kWhite, 0.3f));
        head.push_back(Ball({0, 0.33f, -0.02f}, glm::vec3(0.09f), Palette::kCream));
        break;
    case PersonLook::Hat::SunHat:
        head.push_back(Part(Shape::Dome, {0, 0.23f, -0.02f}, {0.46f, 0.17f, 0.46f}, 0xF2D59A));
        band(0.14f, 0.66f, 0.018f, 0xF2D59A);
        band(0.168f, 0.47f, 0.04f, look.accent);
        break;
    case PersonLook::Hat::TopHat:
        band(0.15f, 0.54f, 0.022f, kSilk);
        // Stands on the brim and ends at y 0.37. The ribbon around it is 0.01 wider, or it would
        // vanish inside.
        band(0.26f, 0.35f, 0.22f, kSilk);
        band(0.19f, 0.36f, 0.055f, look.accent);
        break;
    case PersonLook::Hat::Bow:
        // Both halves sit on the same side of the head, at x 0.095 and 0.185. The outer one is
        // 0.06 lower, as the head curves down there.
        for (const float side : {-1.0f, 1.0f})
            head.push_back(Ball({0.14f + side * 0.045f, 0.215f - side * 0.03f, 0.12f}, {0.1f, 0.1f, 0.06f}, look.accent));
        break;
    case PersonLook::Hat::Headphones:
        for (const float side : {-1.0f, 1.0f})
        {
            head.push_back(Ball({side * 0.235f, 0, 0}, {0.1f, 0.17f, 0.15f}, look.accent, 0.5f));
            // The headband is made of four straight pieces, two on each side, that meet above the
            // middle of the head.
            head.push_back(Pill({side * 0.24f, 0.05f, 0}, {side * 0.16f, 0.245f, 0}, 0.02f, Palette::kDark));
            head.push_back(Pill({side * 0.16f, 0.245f, 0}, {0, 0.285f, 0}, 0.02f, Palette::kDark));
        }
        break;
    case PersonLook::Hat::Tiara:
        // The outer cones stand 0.09 * 0.35, or about 0.03, lower than the middle one and so
        // follow the round head.
        for (const float x : {-0.09f, 0.0f, 0.09f})
            head.push_back(Part(Shape::Cone, {x, 0.29f - std::abs(x) * 0.35f, 0.1f}, {0.11f, 0.14f, 0.05f}, look.accent, 0.9f));
        break;
    }
}

/// A point of the face, as it is seen from the front.
glm::vec3 OnFace(float x, float y, float out = 0.002f) { return {x, y, 0.2f * std::sqrt(1 - (x * x + y * y) / (0.21f * 0.21f)) + out}; }

void AddEye(Solids& head, const PersonLook& look, float side)
{
    using Mood = PersonLook::Mood;
    constexpr Colour kPupil = 0x2B1A14, kBrow = 0x3B2018;
    const float x = side * 0.075f;
    if (look.mood == Mood::Happy || look.mood == Mood::Asleep) // shut: an arch up or down
    {
        // The two strokes meet at this height and end at its negative. Happy eyes go from 0.014 in
        // the middle down to -0.014; sleeping ones from -0.009 up to 0.009.
        const float arch = look.mood == Mood::Happy ? 0.014f : -0.009f;
        for (const float end : {-0.028f, 0.028f}) head.push_back(Pill(OnFace(x, arch), OnFace(x + end, -arch), 0.009f, kPupil));
        return;
    }
    head.push_back(Ball({x, 0, 0.188f}, {0.042f, 0.062f, 0.028f}, kPupil, 0.8f));
    // The glint lies towards +x in both eyes and isn't mirrored, as if from one light.
    head.push_back(Ball({x + 0.008f, 0.014f, 0.202f}, {0.014f, 0.016f, 0.010f}, 0xFFFFFF));
    if (look.mood == Mood::Content) return;
    // Half the difference between the brow's ends. Angry brows go from 0.042 at the nose to 0.072
    // outside, sad ones from 0.07 down to 0.044.
    const float rise = look.mood == Mood::Angry ? 0.015f : look.mood == Mood::Sad ? -0.013f : -0.004f; // of the brow, outwards
    // A puzzled face lifts one brow only, the one at +x.
    const float y = look.mood == Mood::Puzzled && side > 0 ? 0.08f : 0.057f;
    head.push_back(Pill({side * 0.045f, y - rise, 0.204f}, {side * 0.115f, y + rise, 0.186f}, 0.0115f, kBrow));
}

void AddMouth(Solids& head, const PersonLook& look)
{
    using Mood = PersonLook::Mood;
    constexpr Colour kLips = 0xA83A2E, kOpen = 0x7A231E;
    // Brings the mouth out in front of the beard. At y -0.1 the face with 0.002 is at about z
    // 0.178 and the beard at 0.196, so the mouth needs 0.028 to reach 0.204.
    const float out = look.beard ? 0.028f : 0.002f;
    if (look.mood == Mood::Happy)
    {
        // Upside down, so the flat side is the upper lip; the ball on it is the tongue, a little
        // further out.
        head.push_back(Turned(Part(Shape::Dome, OnFace(0, -0.1f, out), {0.125f, 0.062f, 0.04f}, kOpen), {24, 0, 180}));
        head.push_back(Ball(OnFace(0, -0.114f, out + 0.008f), {0.06f, 0.028f, 0.022f}, 0xF0857A));
    }
    else if (look.mood == Mood::Puzzled || look.mood == Mood::Asleep)
        head.push_back(Ball(OnFace(0.012f, -0.098f, out), {0.042f, 0.046f, 0.024f}, kOpen));
    else
    {
        // A parabola: a smile has its middle at -0.098 and its corners, 0.051 to each side, at
        // about -0.075; for the other moods it bends down from -0.081. OnFace takes a root, so
        // points have to stay within 0.21 of the face's middle.
        const auto at = [&](float x) { return OnFace(x, look.mood == Mood::Content ? x * x * 9 - 0.098f : -0.081f - x * x * 9, out); };
        // Four short strokes between five points stand for the curve.
        for (int i = -2; i < 2; ++i) head.push_back(Pill(at(float(i) * 0.0255f), at(float(i + 1) * 0.0255f), 0.0085f, kLips));
    }
}

void AddTop(Solids& body, const PersonLook& look)
{
    // The shirt's front is at z 0.145, so what is centred here is half sunk into it and needs
    // enough thickness to show.
    constexpr float kChest = 0.14f;
    const auto shirtFront = [&](Colour colour) { // bends with the chest: the point lies flat on it, the rest leans back to the neck
        // The cone's tip points down after the half turn and makes the lower end of the V.
        body.push_back(Turned(Part(Shape::Cone, {0, 0.345f, kChest}, {0.165f, 0.165f, 0.036f}, colour), {0, 0, 180}));
        body.push_back(Turned(Block({0, 0.475f, 0.112f}, {0.155f, 0.12f, 0.035f}, 0.01f, colour), {-24, 0, 0})); };
    switch (look.top)
    {
    case PersonLook::Top::Plain: break;
    case PersonLook::Top::Striped:
        // Two cylinders side by side copy the body's flat oval. They reach 0.217 to the side and
        // 0.16 to the front, just beyond the shirt's 0.21 and 0.145.
        for (const float y : {0.19f, 0.29f, 0.39f})
            for (const float side : {-1.0f, 1.0f})
                body.push_back(Part(Shape::Cylinder, {side * 0.045f, y, 0}, {0.344f, 0.045f, 0.32f}, look.accent));
        break;
    case PersonLook::Top::Jacket:
        shirtFront(look.accent);
        for (const float y : {0.14f, 0.21f}) body.push_back(Disc({0, y, kChest + 0.005f}, 0.036f, 0.02f, look.accent, 0.6f));
        break;
    case PersonLook::Top::Dungarees:
        // Bib and straps are deeper than the body, so they show in front and on the back.
        body.push_back(Block({0, 0.2f, 0}, {0.25f, 0.3f, 0.31f}, 0.04f, look.trousers));
        for (const float side : {-1.0f, 1.0f})
        {
            body.push_back(Block({side * 0.095f, 0.42f, 0}, {0.045f, 0.27f, 0.3f}, 0.022f, look.trousers));
            body.push_back(Ball({side * 0.095f, 0.32f, 0.155f}, {0.04f, 0.04f, 0.02f}, look.accent, 0.6f));
        }
        break;
    case PersonLook::Top::Scarf:
        body.push_back(Ball({0, 0.55f, 0}, {0.3f, 0.12f, 0.29f}, look.accent));
        body.push_back(Turned(Block({0.06f, 0.41f, kChest}, {0.085f, 0.25f, 0.035f}, 0.016f, look.accent), {-8, 0, 6}));
        break;
    case PersonLook::Top::Tie:
        shirtFront(Palette::kPaper);
        // Lies further out than the shirt front added before, which would otherwise cover it.
        body.push_back(Ball({0, 0.33f, kChest + 0.018f}, {0.06f, 0.21f, 0.025f}, look.accent, 0.4f));
        body.push_back(Ball({0, 0.445f, kChest + 0.01f}, glm::vec3(0.05f), look.accent, 0.4f));
        break;
    case PersonLook::Top::Pearls:
        // The square of i lifts the outer pearls and moves them back around the neck: the middle
        // one is at y 0.44, z 0.143, the last at y 0.496, z 0.115.
        for (int i = -2; i <= 2; ++i)
            body.push_back(Ball({0.043f * float(i), 0.44f + 0.014f * float(i * i), kChest + 0.003f - 0.007f * float(i * i)},
                                glm::vec3(0.046f), look.accent, 0.9f));
        break;
    }
}
}

Solids HeadOf(const PersonLook& look)
{
    // The origin is the middle of the skull. The neck goes down to -0.3, which is 0.5 in the
    // body's space and so inside the shirt, whose top is at 0.55.
    Solids head{Ball({0, 0, 0}, {0.42f, 0.42f, 0.40f}, look.skin), Pill({0, -0.3f, -0.01f}, {0, -0.18f, -0.01f}, 0.065f, look.skin),
                Ball({0, -0.035f, 0.205f}, {0.04f, 0.034f, 0.04f}, look.skin)};
    AddHair(head, look);
    AddHat(head, look);
    constexpr Colour kFrame = 0x3B2A22;
    const bool hasGlasses = look.glasses || look.sunglasses;
    const float blush = look.mood == PersonLook::Mood::Angry ? 0.95f : 0.55f;
    for (const float side : {-1.0f, 1.0f})
    {
        AddEye(head, look, side);
        head.push_back(Ball({side * 0.118f, -0.052f, 0.158f}, {0.07f, 0.042f, 0.03f}, Mix(look.skin, 0xF0705A, blush)));
        head.push_back(Ball({side * 0.215f, -0.01f, 0}, {0.06f, 0.09f, 0.07f}, look.skin));
        const auto disc = [&](float z, float across, Colour colour) {
            return Disc({side * 0.078f, 0, z}, across, 0.012f, colour, 1); };
        // Sunglasses win if both kinds are set.
        if (look.sunglasses) head.push_back(disc(0.205f, 0.13f, 0x2A2438));
        else if (look.glasses) // the lenses lie behind the eyes: in front of them, even clear ones would make them look milky
        {
            const glm::vec3 alongFace{0, side * 20, 0};
            // The frame is a full disc. The lens is 0.004 in front of it and 0.024 smaller across,
            // which leaves a rim of 0.012 all round.
            head.push_back(Turned(disc(0.18f, 0.144f, kFrame), alongFace));
            head.push_back(Turned(disc(0.184f, 0.12f, Mix(look.skin, Palette::kWhite, 0.25f)), alongFace));
        }
        if (look.moustache)
            head.push_back(Turned(Ball(OnFace(side * 0.04f, -0.06f), {0.09f, 0.036f, 0.04f}, look.hair), {0, 0, side * -12}));
    }
    // The bridge over the nose, needed once for both kinds, hence after the loop.
    if (hasGlasses) head.push_back(Pill({-0.02f, 0.015f, 0.208f}, {0.02f, 0.015f, 0.208f}, 0.008f, kFrame));
    if (look.beard) head.push_back(Ball({0, -0.125f, 0.075f}, {0.3f, 0.2f, 0.25f}, look.hair, 0.15f));
    AddMouth(head, look);
    return head;
}

Solids BodyOf(const PersonLook& look)
{
    // The origin is at the hips, and the shirt goes from y -0.01 to 0.55. Clothes laid over it,
    // here and in the uniforms, are measured against this size.
    Solids body{{.position = {0, 0.27f, 0}, .size = {0.42f, 0.56f, 0.29f}, .rounding = 0.14f, .colour = look.shirt, .gloss = 0.08f}};
    // The skirt takes the colour of the trousers and reaches down to y -0.25; BuildPerson then
    // leaves the legs bare.
    if (look.skirt) body.push_back({.shape = Shape::Dome, .position = {0, -0.03f, 0}, .size = {0.54f, 0.44f, 0.46f},
                                    .colour = look.trousers});
    else body.push_back({.position = {0, 0.03f, 0}, .size = {0.37f, 0.18f, 0.27f}, .rounding = 0.09f, .colour = look.trousers});
    AddTop(body, look);
    return body;
}

namespace
{
// Joints that only move others, such as hips and hands, have no solids. The pointer that comes
// back doesn't own the joint.
Engine::Object* AddJoint(Engine::Object& parent, const std::string& name, const glm::vec3& position, Solids solids = {})
{
    return Place(parent, Thing(name, std::move(solids)), position);
}
}

// Sets legs, arms and the height of the hips outright, whatever they were before, and leaves body
// and head as they are. All joints used here must have been set.
void PersonJoints::Stand()
{
    for (const Side side : {kLeft, kRight})
    {
        const float out = side == kLeft ? -1.0f : 1.0f;
        legs[side]->SetLocalEuler({});
        knees[side]->SetLocalEuler({});
        // The sign of the last angle mirrors the arms, so both stand 10 degrees away from the
        // body.
        shoulders[side]->SetLocalEuler({-4, 0, out * 10});
        elbows[side]->SetLocalEuler({-12, 0, 0});
    }
    hips->SetLocalPosition({0, kHips, 0});
}

Engine::Tree BuildPerson(const PersonLook& look)
{
    auto person = std::make_unique<Engine::Object>("Person");
    auto* joints = person->Add<PersonJoints>();
    // Scales the whole tree from the floor up, so the measures below hold for a height of 1 and
    // the soles stay at 0.
    person->SetLocalScale(look.height);

    Engine::Object* hips = AddJoint(*person, "Hips", {0, kHips, 0});
    Engine::Object* body = AddJoint(*hips, "Body", {}, BodyOf(look));
    joints->hips = hips;
    joints->body = body;
    // The head hangs on the body, as the arms do, so all of them follow when it leans; the legs
    // hang on the hips and don't.
    joints->head = AddJoint(*body, "Head", {0, 0.8f, 0.01f}, HeadOf(look));
    const Colour leg = look.skirt ? look.skin : look.trousers;
    for (const PersonJoints::Side side : {PersonJoints::kLeft, PersonJoints::kRight})
    {
        const std::string name = side == PersonJoints::kLeft ? "Left" : "Right"; // animations know the joints by name
        const float out = side == PersonJoints::kLeft ? -1.0f : 1.0f;
        // Each is the far end of its limb in the space of the joint above, and also the place of
        // the next joint, so the pieces meet when they bend.
        const glm::vec3 knee(0, -kThigh, 0), foot(0, -kShin, 0), elbow(0, -kUpperArm, 0), hand(0, -kForearm, 0);
        joints->legs[side] = AddJoint(*hips, name + "Leg", {out * 0.1f, 0, 0}, {Pill({}, knee, 0.088f, leg)});
        // Keep the shin before the shoe, and below the forearm before the hand: employees are
        // recoloured by the place in these lists.
        joints->knees[side] = AddJoint(*joints->legs[side], name + "Knee", knee, {Pill({}, foot, 0.078f, leg),
            {.position = foot + glm::vec3(0, -0.035f, 0.045f), .size = {0.14f, 0.11f, 0.25f}, .rounding = 0.05f, .colour = look.shoes}});
        joints->shoulders[side] = AddJoint(*body, name + "Arm", {out * 0.225f, 0.46f, 0}, {Pill({}, elbow, 0.067f, look.shirt)});
        joints->elbows[side] = AddJoint(*joints->shoulders[side], name + "Elbow", elbow,
                                        {Pill({}, hand, 0.05f, look.skin), Ball(hand, glm::vec3(0.125f), look.skin)});
        // An empty joint in the middle of the hand's ball, for what is carried.
        joints->hands[side] = AddJoint(*joints->elbows[side], name + "Hand", hand);
    }
    // Has to come last, since it uses the joints that the loop fills in.
    joints->Stand();
    return person;
}

Engine::Tree BuildBust(const PersonLook& look)
{
    Solids bust = HeadOf(look);
    // Shoulders from y -0.375 to -0.205 take in the end of the neck, so that the bust needs no
    // body.
    bust.push_back({.position = {0, -0.29f, 0}, .size = {0.42f, 0.17f, 0.2f}, .rounding = 0.07f, .colour = look.shirt});
    return Thing("Bust", std::move(bust));
}

Engine::Tree BuildBasket()
{
    constexpr Colour kRed = 0xE8443A, kRim = 0xFF6B5E;
    const glm::vec3 below(0, -0.3f, 0); // the hand holds the handle
    // The floor lies inside the foot of the walls, which go from y -0.4 to -0.2.
    Solids basket{{.position = below + glm::vec3(0, -0.09f, 0), .size = {0.30f, 0.03f, 0.40f}, .rounding = 0.014f, .colour = 0xC4352C}};
    for (const float side : {-1.0f, 1.0f})
    {
        // Each round adds a wall across x and one across z, each with its rim, and one bar of the
        // handle.
        basket.push_back({.position = below + glm::vec3(side * 0.15f, 0, 0), .size = {0.025f, 0.20f, 0.42f}, .rounding = 0.012f,
                          .colour = kRed});
        basket.push_back({.position = below + glm::vec3(0, 0, side * 0.20f), .size = {0.30f, 0.20f, 0.025f}, .rounding = 0.012f,
                          .colour = kRed});
        basket.push_back({.position = below + glm::vec3(side * 0.155f, 0.1f, 0), .size = {0.035f, 0.035f, 0.44f}, .rounding = 0.016f,
                          .colour = kRim});
        basket.push_back({.position = below + glm::vec3(0, 0.1f, side * 0.205f), .size = {0.34f, 0.035f, 0.035f}, .rounding = 0.016f,
                          .colour = kRim});
        // Leans from the rim at one end of the basket to the end of the grip, which lies along z
        // through the origin.
        basket.push_back(Pill(below + glm::vec3(0, 0.09f, side * 0.19f), {0, 0, side * 0.05f}, 0.012f, 0x4A4A50));
    }
    basket.push_back(Pill({0, 0, -0.05f}, {0, 0, 0.05f}, 0.016f, 0x4A4A50));
    return Thing("Basket", std::move(basket));
}
}
