/*
 * Builds what the player cleans up, litter and puddles, and changes a puddle while it is wiped.
 * BuildSpill makes a "Stain" and a hidden "Shine" for each zone; WipeZone fades the first and
 * uncovers the second, and LeaveShine finally takes the shine out of the zone. These functions
 * find the parts by name. Shapes vary through Variation of fixed seeds, so the same type is built
 * from the same numbers each time.
 */
#include "game/models/services/DirtModel.h"
#include "engine/text/Texts.h"
#include "engine/tween/Tween.h"

namespace Marrowby
{
using Engine::FromEuler;
using Engine::PackageFront;

namespace
{
constexpr float kWet = 1; // gloss

// Without a shadow, because it lies flat on the floor or sinks into it.
Solid Drop(const glm::vec3& at, const glm::vec3& size, Colour colour, float gloss = kWet, float glow = 0)
{
    Solid drop = Glowing(Ball(at, size, colour, gloss), glow);
    drop.shadow = false;
    return drop;
}

/// Wet and clean, brightest in the middle.
Picture Shine()
{
    constexpr int kDiscs = 24;
    Picture::Face face{.ground = Palette::kClear, .marks = {}};
    for (int i = 0; i < kDiscs; ++i)
        face.marks.push_back(Picture::Disc{.radius = 0.5f - 0.017f * float(i), .colour = {0xFFFFFF, 0.036f}});
    return Picture(std::move(face));
}

/// A bottle or tin that was trodden on: its halves are out of line. Otherwise it would look like goods that fell down.
Solids Trodden(Solid upper, Solid lower, float bend)
{
    // Callers give no position or rotation, as both are overwritten here. Pitching by 90 degrees
    // lays the upright shapes along z, and a height of one radius rests them on the floor.
    const float radius = upper.size.x / 2;
    upper.rotation = FromEuler({90, 0, 0}) * FromEuler({0, 0, bend});
    // Turning the position by the same angle as the shape slides each half along its own axis, so
    // they meet near the origin. With `bend` 11 the kink is 22 degrees. The shares 0.42 and 0.38
    // are below a half, so the halves overlap and leave no gap: for the first bottle, the upper
    // one starts at -0.02 and the lower one ends at +0.02.
    upper.position = FromEuler({0, -bend, 0}) * glm::vec3(0, radius, upper.size.y * 0.42f);
    lower.rotation = FromEuler({90, 0, 0}) * FromEuler({0, 0, -bend});
    lower.position = FromEuler({0, bend, 0}) * glm::vec3(0, radius * 0.96f, -lower.size.y * 0.38f);
    return {std::move(upper), std::move(lower)};
}

/// A pillow: thick in the middle, flat at both seams; the front one is torn open.
Solids ChipsBag()
{
    constexpr Colour kYellow = 0xFFB52E, kRed = 0xE8562A;
    constexpr float kFoil = 0.7f;
    Solid pillow = Turned(Block({0, 0.06f, 0}, {0.25f, 0.23f, 0.11f}, 0.05f, kYellow, kFoil), {-87, 0, 5});
    pillow.picture = PackageFront(Engine::LiveTerm("Salted_Chips"), "🥔", kYellow, kRed);
    Solids bag{std::move(pillow), Turned(Part(Shape::Roof, {0.01f, 0.045f, -0.135f}, {0.26f, 0.09f, 0.085f}, kYellow, kFoil), {-90, 0, 5}),
               Turned(Block({0.014f, 0.042f, -0.185f}, {0.27f, 0.016f, 0.035f}, 0.006f, kRed, kFoil), {8, -5, 0}),
               Ball({0, 0.045f, 0.105f}, {0.2f, 0.07f, 0.09f}, 0xC4601A)};
    // The first six strips are the upper lip, bent up by 24 or 38 degrees, and the rest are the
    // lower lip, nearly flat. Odd ones reach 12 mm further out and change colour, which makes the
    // edge jagged.
    for (int i = 0; i < 12; ++i) // the torn edges
    {
        const bool isUpper = i < 6;
        const glm::vec3 at(-0.1f + 0.04f * float(i % 6), isUpper ? 0.088f : 0.014f, 0.125f + 0.012f * float(i % 2));
        bag.push_back(Turned(Block(at, {0.045f, 0.01f, 0.06f}, 0.004f, i % 2 ? kYellow : kRed, kFoil),
                             {isUpper ? -24.0f - 14 * float(i % 2) : 4, 0, 0}));
    }
    return bag;
}

/// Four that overlap; each has flat balls that sink halfway into the floor and so run into one another like water.
struct Zone { glm::vec2 at, size; float yaw; };
constexpr Zone kZones[] = {{{-0.4f, 0.06f}, {0.8f, 0.62f}, 12}, {{0.12f, -0.14f}, {0.86f, 0.62f}, -14},
                           {{0.16f, 0.3f}, {0.72f, 0.48f}, 24}, {{0.62f, 0.08f}, {0.56f, 0.46f}, 0}};

Solids Stain(SpillageType type, const Zone& zone, int seed, float lift)
{
    constexpr Colour kBerries = 0xE23B6E, kMeltedIce = 0x2FB4D6; // bright, because white can't be seen on this floor
    const bool isBerries = type == SpillageType::Spillage01;
    // The light tone is for the glints, which lie on top of the wet surface.
    const Colour colour = isBerries ? kBerries : kMeltedIce, light = Mix(colour, 0xFFFFFF, 0.75f);
    Solids stain;
    // Below each ball lies a darker, wider one, which shows only at the outer edge, as the rim of the whole puddle. They glow because each
    // solid is lit separately, and single ones would come out darker.
    const auto lobe = [&](const glm::vec2& at, const glm::vec2& size, float height) {
        // Centred on the floor and lower than the coloured ball, so a neighbouring lobe covers
        // this rim where they overlap.
        stain.push_back(Drop({at.x, 0, at.y}, {size.x + 0.035f, height * 0.6f, size.y + 0.035f}, Mix(colour, 0x401030, 0.3f), 0, 0.95f));
        stain.push_back(Drop({at.x, lift, at.y}, {size.x, height, size.y}, colour, kWet, 0.98f)); };
    lobe({}, zone.size, 0.05f);
    for (int i = 0; i < 4; ++i)
    {
        // The lobes start a quarter turn apart and are then shifted by the seed. At 0.46 of the
        // zone's size their centres lie just inside its edge at 0.5, so they bulge out beyond it.
        const float angle = kFullTurn * (float(i) / 4 + 0.2f * Variation(++seed)), size = 0.17f + 0.14f * Variation(seed + 3);
        lobe(glm::vec2(std::cos(angle), std::sin(angle)) * zone.size * 0.46f, {size * 1.2f, size}, 0.036f);
    }
    // `at` is a share of the zone's size, but `y` is in metres and must fit the curve of the main
    // ball. At the first glint that surface is about 0.0226 high; the glint's centre is at 0.021
    // and its top at 0.027, so it just breaks through.
    const auto glint = [&](const glm::vec2& at, float y, const glm::vec3& size) {
        stain.push_back(Drop({at.x * zone.size.x, y + lift, at.y * zone.size.y}, size, light, kWet, 1)); };
    glint({-0.16f, 0.14f}, 0.021f, {zone.size.x * 0.26f, 0.012f, 0.035f});
    glint({-0.32f, 0.08f}, 0.018f, {0.045f, 0.012f, 0.03f});
    for (int i = 0; i < 2; ++i) // what floats in it
    {
        constexpr glm::vec3 kSize(0.085f);
        ++seed;
        const glm::vec3 at((Variation(seed) - 0.4f) * zone.size.x * 0.6f, 0.04f, (Variation(seed + 9) - 0.6f) * zone.size.y * 0.5f);
        if (isBerries)
            stain.push_back({.shape = Shape::Fruit, .position = at, .size = kSize, .colour = 0xC21F4A, .second = 0x4FA35C, .gloss = 0.8f});
        else stain.push_back(Glowing(Turned(Block(at, kSize, 0.02f, 0xDDF6FF, kWet), {20, 50.0f * float(seed), 14}), 0.95f));
    }
    return stain;
}

Engine::Tree BuildSign()
{
    constexpr Colour kYellow = 0xFFD23F;
    constexpr glm::vec3 kLean{-13, 0, 0};
    const Picture word({.ground = Palette::kClear, .width = 3, .marks = {
        Picture::Text{.text = Engine::LiveTerm("SignOops"), .size = {1, 1}, .colour = Palette::kInk}}});
    Solids sign;
    // Each board leans about its own centre, so the tops come within 4 cm of each other and the
    // feet stand about 32 cm apart. The stickers must follow the slope: at y = 0.13 the board's
    // face is at about z = 0.145, so the word is at 0.147. Whoever moves a sticker down must also
    // bring it forward.
    for (const float yaw : {0.0f, 180.0f})
        Append(sign, {Turned(Block({0, 0.31f, 0.09f}, {0.36f, 0.62f, 0.026f}, 0.012f, kYellow, 0.4f), kLean),
                      Turned(Sticker({0, 0.36f, 0.095f}, glm::vec2(0.27f), Engine::Emblem("🧽")), kLean),
                      Turned(Sticker({0, 0.13f, 0.147f}, {0.3f, 0.1f}, word), kLean)},
               {}, yaw);
    return Thing("Sign", std::move(sign));
}
}

Engine::Tree BuildLitter(LitterType type)
{
    // `art` becomes the model of the returned object itself and `crumbs` that of its child. The
    // litter tools copy just the former, so crumbs don't end up in the bag.
    Solids art, crumbs;
    switch (type)
    {
    case LitterType::SevenUpBottleLitter:
        art = Trodden({.shape = Shape::Bottle, .size = {0.13f, 0.27f, 0.13f}, .colour = 0x3FB554, .second = 0xFFE14A, .gloss = 0.9f},
                      {.size = {0.14f, 0.2f, 0.125f}, .rounding = 0.05f, .colour = 0x57C968, .gloss = 0.9f,
                       .picture = PackageFront(Engine::LiveTerm("Sprite_Bottle"), "🍋", 0xFFF3B0, 0x2F9A45, 0.86f, 0.7f)}, 11);
        crumbs = {Drop({0.02f, 0, 0.27f}, {0.17f, 0.016f, 0.14f}, 0xBDF08A), Drop({0.1f, 0, 0.35f}, {0.06f, 0.012f, 0.06f}, 0xBDF08A)};
        break;
    case LitterType::CanLitter:
        art = Trodden({.shape = Shape::Can, .size = {0.14f, 0.13f, 0.14f}, .colour = 0xE8443A, .second = 0xE2E4E8, .gloss = 0.9f},
                      {.shape = Shape::Can, .size = {0.13f, 0.13f, 0.15f}, .colour = 0xE8443A, .second = 0xE2E4E8, .gloss = 0.9f,
                       .picture = PackageFront(Engine::LiveTerm("Coke_Bottle"), "🍒", 0xE8443A, 0xB52A22, 0.5f, 1.5f)}, 17);
        crumbs = {Drop({0.02f, 0, 0.15f}, {0.16f, 0.014f, 0.14f}, 0x9A4A2A), Drop({-0.08f, 0, 0.22f}, {0.05f, 0.012f, 0.05f}, 0x9A4A2A)};
        break;
    case LitterType::ChipsLitter:
        art = ChipsBag();
        for (int i = 0; i < 6; ++i)
            crumbs.push_back(Turned(Ball({0.22f * (Variation(i * 3) - 0.5f), 0.012f, 0.16f + 0.15f * Variation(i * 5 + 1)},
                                         {0.08f, 0.022f, 0.06f}, 0xF7C948), {14, 60.0f * float(i), 0}));
        break;
    case LitterType::SunFlowerBottleLitter:
        art = Trodden({.shape = Shape::Bottle, .size = {0.13f, 0.3f, 0.13f}, .colour = 0xFFD23F, .second = 0xF0662E, .gloss = 0.9f},
                      {.size = {0.15f, 0.2f, 0.13f}, .rounding = 0.04f, .colour = 0xFFD95C, .gloss = 0.9f,
                       .picture = PackageFront(Engine::LiveTerm("Oil"), "🌻", 0xFFF6DA, 0x3F8FE0, 0.86f, 0.75f)}, -8);
        crumbs = {Drop({0, 0, 0.29f}, {0.2f, 0.016f, 0.15f}, 0xFFC21F), Drop({-0.11f, 0, 0.36f}, {0.07f, 0.012f, 0.06f}, 0xFFC21F)};
        break;
    case LitterType::WhippedCreamLitter:
        art = {{.shape = Shape::Can, .position = {0, 0.07f, -0.04f}, .size = {0.14f, 0.26f, 0.14f}, .rotation = FromEuler({90, 0, 0}),
                .colour = 0x4C9FE8, .second = 0xFFFFFF, .gloss = 0.8f,
                .picture = PackageFront(Engine::LiveTerm("Yoghurt_Strawberry"), "🍓", 0x4C9FE8, 0x2B6CB5, 0.5f, 0.85f)},
               Turned(Part(Shape::Cone, {0, 0.07f, 0.125f}, {0.06f, 0.08f, 0.06f}, 0xF06A8A), {90, 0, 0})};
        // Each ball is 0.026 higher and a fifth of the first one's width smaller. The fourth
        // barely touches the third; a fifth one would float.
        for (int i = 0; i < 4; ++i) // a swirl of cream
            crumbs.push_back(Ball({0.015f * float(i % 2), 0.018f + 0.026f * float(i), 0.25f},
                                  glm::vec3(0.16f, 0.055f, 0.16f) * (1 - 0.2f * float(i)), 0xFFFFFF, 0.5f));
        break;
    }
    Engine::Tree litter = Thing("Litter", std::move(art));
    litter->Attach(Thing("Crumbs", std::move(crumbs)));
    return litter;
}

Engine::Tree BuildSpill(SpillageType type)
{
    // Stain steps its seed six times, for four lobes and two floating things. If it takes more
    // steps, raise this too, or neighbouring zones will repeat each other's numbers.
    constexpr int kSeedsOfZone = 6;
    auto spill = std::make_unique<Engine::Object>("Spill");
    Engine::Object* zones = spill->AddChild("Zones");
    for (int i = 0; i < int(std::size(kZones)); ++i)
    {
        const Zone& zone = kZones[i];
        const int seed = int(type) * 40 + i * kSeedsOfZone;
        // Seeds six apart have remainders that go down by one, so the four zones differ: 0, 6, 12
        // and 18 give 0, 6, 5 and 4. The highest lift is 7 mm.
        const float lift = 0.0012f * float(seed % 7); // what lies at the same height flickers
        Engine::Object* place = zones->AddChild("Zone");
        place->SetLocalPosition({zone.at.x, 0, zone.at.y});
        place->SetLocalEuler({0, zone.yaw, 0});
        const Solid shine = Turned(Sticker({0, 0.004f + lift, 0}, zone.size * 1.3f, Shine()), {-90, 0, 0});
        Engine::Object* wetFloor = place->Attach(Thing("Shine", {Glowing(shine, 1.1f)}));
        wetFloor->Get<Engine::Model>()->SetOpacity(0.99f); // an outline would follow the square that it is painted on
        wetFloor->SetActive(false);
        place->Attach(Thing("Stain", Stain(type, zone, seed, lift)));
    }
    Place(*spill, BuildSign(), {0.1f, 0, 0}, -14);
    return spill;
}

// In the order of the children of "Zones". The index isn't checked and must be below the number of
// zones; the lobes reach a little past this size.
glm::vec2 SizeOfZone(size_t index) { return kZones[index].size; }

void WipeZone(Engine::Object& zone, float share)
{
    Engine::Object* stain = zone.FindChild("Stain");
    // Set from `share` alone, so calls don't add up. Half wiped gives a scale of 0.64 and an
    // opacity of 0.6. At 1 it would still show at 0.28 and 0.2, which is why it is then switched
    // off.
    stain->SetLocalScale(1 - 0.72f * share);
    stain->Get<Engine::Model>()->SetOpacity(1 - 0.8f * share);
    stain->SetActive(share < 1);
    zone.FindChild("Shine")->SetActive(share > 0); // comes out from below the stain
}

void LeaveShine(Engine::Object& zone, Engine::Object& top)
{
    constexpr float kSeconds = 1.2f;
    // WipeZone looks for this child too, so don't wipe the zone again after this. It must also
    // have shown the shine before, as nothing here switches it on. The shine waits 1.2 s, shrinks
    // for 1.2 s and then destroys itself.
    Engine::Object* shine = zone.FindChild("Shine");
    shine->SetParent(&top);
    Engine::Tween::Scale(shine, 0, kSeconds, {.delay = kSeconds}).Then([shine] { shine->Destroy(); }); // it dries from the edge inwards
}
}
