/*
 * Builds the objects that presents give, the open box they float above, and their icons. BuildGift
 * chooses one of four builders, each of which names its root "Gift"; BuildPresent hangs that root
 * into the box, and OpenPresent finds it by this name to animate it. The gift's value also serves
 * as an index into the tables of looks and icon angles, so their order is bound to the enum. Icons
 * use the same builders as the presents, so a changed shape shows in both.
 */
#include "game/models/presents/GiftModel.h"
#include "engine/text/Icons.h"
#include "engine/text/Texts.h"
#include "engine/tween/Tween.h"
#include "engine/visual/ModelIcon.h"
#include "game/models/goods/BoxModel.h"
#include "game/models/goods/MoneyModel.h"
#include "game/models/services/GloveModel.h"
#include <numbers>

namespace Marrowby
{
using namespace Engine;

namespace
{
// In the order of Gift, since LookOf takes the value as the index: emoji, colour of the box,
// colour of the ribbon.
constexpr GiftLook kLooks[] = {
    {"💵", 0x4FBB3A, 0xFFF3CC}, {"⚡", 0x2F9BEF, 0xFFE066}, {"👟", 0xE8503F, 0xFFFFFF}, {"📦", 0x8E5BD0, 0xFFD06B}};
constexpr float kFloat = 0.56f; // metres above the ground
// Runs to the target and back without end, so the place or angle at its start is the other end of
// the sway.
constexpr TweenSettings kSway{.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true};

Tree BuildSack()
{
    constexpr Colour kLinen = 0xF0CE93, kFold = 0xD9AE6C;
    Tree sack = Thing("Gift", {Ball({0, -0.07f, 0}, {0.36f, 0.3f, 0.3f}, kLinen), Ball({0, -0.13f, 0}, {0.38f, 0.2f, 0.31f}, kLinen),
                               Ball({0, 0.06f, 0}, {0.2f, 0.16f, 0.17f}, kLinen),
                               Part(Shape::Cylinder, {0, 0.105f, 0}, {0.135f, 0.035f, 0.125f}, Palette::kOrange, 0.4f),
                               Part(Shape::Cylinder, {0, 0.145f, 0}, {0.17f, 0.05f, 0.15f}, kFold),
                               Sticker({0, -0.1f, 0.15f}, glm::vec2(0.15f), Emblem("💵")),
                               Sticker({0, -0.1f, -0.15f}, glm::vec2(0.15f), Emblem("💵"))});
    Place(*sack, BuildNotesInHand(8, 4), {0, 0.12f, 0})->SetLocalScale(1.35f);
    return sack;
}

Tree BuildBolt()
{
    constexpr Colour kYellow = 0xFFD22E, kDeep = 0xF29A1F;
    Solids bolt;
    // Adds both halves of the bolt: two roof shapes, the lower one upside down and shifted a
    // little sideways, which makes the zigzag.
    const auto add = [&](float grow, float deep, Colour colour) {
        bolt.push_back(Glowing(Turned({.shape = Shape::Roof, .position = {-0.015f, 0.1f, 0}, .size = {deep, 0.25f + grow, 0.17f + grow},
                                       .colour = colour, .gloss = 0.6f}, {0, 90, 0}), 0.95f));
        bolt.push_back(Glowing(Turned({.shape = Shape::Roof, .position = {0.015f, -0.1f, 0}, .size = {deep, 0.25f + grow, 0.17f + grow},
                                       .colour = colour, .gloss = 0.6f}, {180, 90, 0}), 0.95f)); };
    // The dark layer is 0.05 larger in outline but thinner, 0.07 against 0.1. The yellow therefore
    // stands out at front and back, and the dark remains as a rim around it.
    add(0.05f, 0.07f, kDeep);
    add(0, 0.1f, kYellow);
    Tree whole = Thing("Gift", {});
    // The tilt belongs to a child because OpenPresent sets the angles of "Gift" itself and would
    // wipe it out there.
    Place(*whole, Thing("Bolt", std::move(bolt)), {})->SetLocalEuler({0, 0, -14});
    return whole;
}

/// The toe towards +z.
Solids Sneaker(float side)
{
    constexpr Colour kRed = 0xE8503F, kWhite = 0xFFFDF8, kYellow = 0xFFD22E, kInside = 0x7A2A22;
    Solids shoe{Block({0, 0.02f, 0}, {0.125f, 0.042f, 0.33f}, 0.02f, kWhite),
                Block({0, 0.044f, 0}, {0.118f, 0.02f, 0.318f}, 0.009f, kYellow),
                Block({0, 0.09f, -0.055f}, {0.11f, 0.12f, 0.2f}, 0.045f, kRed, 0.3f),
                    Ball({0, 0.068f, 0.06f}, {0.115f, 0.1f, 0.2f}, kRed, 0.3f),
                Ball({0, 0.052f, 0.12f}, {0.112f, 0.07f, 0.1f}, kWhite),
                    Part(Shape::Cylinder, {0, 0.15f, -0.075f}, {0.1f, 0.03f, 0.14f}, kWhite),
                Part(Shape::Cylinder, {0, 0.156f, -0.075f}, {0.075f, 0.024f, 0.11f}, kInside, 0)};
    // Laces: each is 0.017 lower and 0.03 further towards the toe than the one before, down the
    // slope of the shoe.
    for (int i = 0; i < 3; ++i)
        shoe.push_back(Pill({-0.032f, 0.135f - 0.017f * float(i), 0.01f + 0.03f * float(i)},
                            {0.032f, 0.135f - 0.017f * float(i), 0.01f + 0.03f * float(i)}, 0.008f, kWhite));
    for (int i = 0; i < 3; ++i) // a wing on the heel
    {
        // The side, 1 or -1, puts the wing on the outside of its shoe. The three feathers start
        // above one another and get longer and steeper: they rise by 0.055, 0.09 and 0.125.
        const glm::vec3 root(side * 0.058f, 0.1f + 0.016f * float(i), -0.06f);
        shoe.push_back(Pill(root, root + glm::vec3(side * 0.04f, 0.055f + 0.035f * float(i), -0.13f - 0.015f * float(i)), 0.017f, kWhite));
    }
    return shoe;
}

Tree BuildSneakers()
{
    Solids pair;
    Append(pair, Sneaker(1), {0.085f, -0.13f, 0.03f}, 10);
    // The second shoe is higher, further back and has its toe up, as in a step.
    Append(pair, Sneaker(-1), {-0.085f, -0.06f, -0.03f}, FromEuler({-16, -10, 0}));
    return Thing("Gift", std::move(pair));
}

Tree BuildPile()
{
    constexpr float kSize = 0.36f; // of a box in a store
    Tree pile = Thing("Gift", {});
    constexpr struct { const char *name, *emoji; RackType rack; float turn; } kBoxes[] = {
        {"Milk", "🥛", RackType::Fridge, 4}, {"Coffee_Medium", "☕", RackType::DryRack, -5}, {"SignIceCream", "🍦", RackType::Freezer, 3},
        {"Apple", "🍎", RackType::VegetableRack, -4}};
    // The lowest box is below the origin so that the pile is roughly centred on it. With steps of
    // 0.37 * 0.36 = 0.133 the boxes are at -0.23, -0.097, 0.036 and 0.17.
    float y = -0.23f;
    for (const auto& box : kBoxes)
    {
        Place(*pile, BuildBox({.name = Engine::LiveTerm(box.name), .emoji = box.emoji, .category = CategoryOf(box.rack)}), {0, y, 0},
              box.turn)
            ->SetLocalScale(kSize);
        y += 0.37f * kSize;
    }
    // A glove at either side of the lowest box, turned by 90 degrees in opposite directions. Place
    // and scale contain kSize, so the hands keep their proportion to the boxes if it changes.
    for (const float side : {-1.0f, 1.0f})
    {
        Object* hand = Place(*pile, BuildGlove(Grip::Open, 0), {side * 0.29f * kSize, -0.25f, 0.02f}, side * -90);
        hand->SetLocalScale(2.1f * kSize);
    }
    return pile;
}
}

const GiftLook& LookOf(Gift gift) { return kLooks[size_t(gift)]; }

Tree BuildGift(Gift gift)
{
    switch (gift)
    {
    case Gift::Cash: return BuildSack();
    case Gift::Energy: return BuildBolt();
    case Gift::Sneakers: return BuildSneakers();
    case Gift::Carry: return BuildPile();
    }
    // Reached just by a value outside the enum. A new gift needs a case here, a row in kLooks, and
    // an entry for its angles in AddGiftIcons.
    return nullptr;
}

Tree BuildPresent(Gift gift)
{
    constexpr float kWide = 0.42f, kHigh = 0.22f, kWall = 0.024f;
    const GiftLook& look = LookOf(gift);
    Solids box{Glowing(Block({0, 0.02f, 0}, {kWide - 0.02f, 0.03f, kWide - 0.02f}, 0.01f, 0xFFF3B8), 1.1f)};
    // Each wall is built with its outer face at z = 0, then turned and moved out by half the
    // width. So the wall and its glowing lining lie inwards, while the ribbon sticks out a little
    // and does not flicker against the wall.
    for (const float yaw : {0.0f, 90.0f, 180.0f, -90.0f})
        Append(box, {Block({0, kHigh / 2, -kWall / 2}, {kWide, kHigh, kWall}, 0.011f, look.colour, 0.35f),
                     Glowing(Block({0, kHigh / 2, -kWall - 0.001f}, {kWide - 0.04f, kHigh - 0.02f, 0.004f}, 0.001f, 0xFFE9A0), 1),
                     Block({0, kHigh / 2, 0.001f}, {0.07f, kHigh + 0.004f, 0.012f}, 0.005f, look.ribbon, 0.5f)},
               FromEuler({0, yaw, 0}) * glm::vec3(0, 0, kWide / 2), yaw);
    // The lid lies beside it, its bow up.
    Solids lid{Block({}, {kWide + 0.03f, 0.07f, kWide + 0.03f}, 0.022f, look.colour, 0.35f),
               Block({}, {0.07f, 0.076f, kWide + 0.036f}, 0.022f, look.ribbon, 0.5f),
                   Block({}, {kWide + 0.036f, 0.076f, 0.07f}, 0.022f, look.ribbon, 0.5f),
               Ball({0, 0.06f, 0}, {0.07f, 0.06f, 0.07f}, look.ribbon, 0.5f)};
    // The loops of the bow, tilted in opposite directions so that their outer ends point up.
    for (const float side : {-1.0f, 1.0f})
        lid.push_back(Turned(Ball({side * 0.08f, 0.075f, 0}, {0.14f, 0.08f, 0.07f}, look.ribbon, 0.5f), {0, 0, side * 24}));
    Append(box, lid, {kWide / 2 + 0.27f, 0.036f, 0.1f}, 16);
    Tree present = Thing("Present", std::move(box));
    present->SetLayer(kLayerInteraction);
    // A trigger, so it can be found without blocking the way. It reaches from the ground to 0.9 m
    // and thus includes the floating object as well as the box.
    present->Add<BoxCollider>(glm::vec3(0.5f, 0.9f, 0.5f), glm::vec3(0, 0.45f, 0))->SetTrigger(true);
    Place(*present, BuildGift(gift), {0, kFloat, 0});
    return present;
}

void OpenPresent(Object& present)
{
    Object* gift = present.FindChild("Gift");
    // Opening may happen again while the endless sway of the last time still runs; both would then
    // move the same object. The pose is set anew below for the same reason.
    Tween::StopAll(gift);
    gift->SetLocalPosition({0, 0.1f, 0});
    gift->SetLocalScale(0.1f);
    gift->SetLocalEuler({0, -24, 0});
    Tween::Scale(gift, 1.12f, 0.45f, {.ease = Ease::OutBack});
    // Up to 0.59 m in 0.45 s, a little beyond and back, and only then the slow bobbing between
    // 0.59 and 0.53. Started at once, the two would fight over the position.
    Tween::LocalPosition(gift, {0, kFloat + 0.03f, 0}, 0.45f, {.ease = Ease::OutBack}).Then([gift] {
        Tween::LocalPosition(gift, {0, kFloat - 0.03f, 0}, 1.1f, kSway); });
    // Starts from the -24 degrees set above, so it swings evenly to both sides.
    Tween::LocalRotation(gift, glm::vec3(0, 24, 0), 1.7f, kSway);
}

// The name under which AddGiftIcons registers the icon, such as "gift 0" for Cash. Both must get
// it from here.
std::string GiftIcon(Gift gift) { return fmt::format("gift {}", int(gift)); }

void AddGiftIcons()
{
    constexpr float kYaw[] = {-16, 0, -58, -28}, kPitch[] = {6, 0, 16, 12};
    // The number is captured by value because the builder can be called after the loop is over.
    for (int i = 0; i < 4; ++i) AddModelIcon(GiftIcon(Gift(i)), {"", [i] { return BuildGift(Gift(i)); }}, kYaw[i], kPitch[i]);
}
}
