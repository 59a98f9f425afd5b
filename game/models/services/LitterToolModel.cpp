/*
 * Builds the four tools for picking up litter, as seen by the player who holds them, and shows
 * what they contain. BuildLitterTool gives each tool a pose and an empty "Load"; FillLitterTool
 * then rebuilds that load and the count on the "Tag" whenever the contents change. Parts are found
 * by the names "Load", "Tag", "Jaw", "Air" and "Hand", the last of which comes from BuildGlove.
 * MouthOf tells where litter enters, in the tool's own space.
 */
#include "game/models/services/LitterToolModel.h"
#include "engine/text/Texts.h"
#include "engine/tween/Tween.h"
#include "game/models/services/DirtModel.h"
#include "game/models/services/GloveModel.h"
#include <numbers>

namespace Marrowby
{
using Engine::FromEuler;

namespace
{
constexpr Colour kFoil = 0x3DBBAE;

/// For the count; it faces whoever holds the tool.
void AddTag(Engine::Object& tool, const glm::vec3& at, float pitch, float height, Colour ground)
{
    // The sticker must stay the second solid, because FillLitterTool paints the count on number 1.
    // It is blank until then.
    Engine::Tree tag = Thing("Tag", {Block({}, {height * 1.5f, height, 0.012f}, 0.005f, ground, 0.2f),
                                     Sticker({0, 0, 0.003f}, {height * 1.4f, height * 0.9f}, {})});
    Place(tool, std::move(tag), at)->SetLocalEuler({pitch, 180, 0});
}

/// Past the known kinds, all five come in turn.
Solids Heap(std::span<const LitterType> kinds, int count, float width, float size)
{
    constexpr LitterType kOrder[] = {LitterType::SevenUpBottleLitter, LitterType::CanLitter, LitterType::WhippedCreamLitter,
                                     LitterType::SunFlowerBottleLitter, LitterType::ChipsLitter};
    constexpr int kLayer = 6;
    Solids heap;
    for (int i = 0; i < count; ++i)
    {
        // The root spreads the pieces evenly over the area instead of crowding the middle. For a
        // width of 0.3 the distance goes from 0.034 to 0.141 and starts again after six pieces,
        // while the golden turn keeps them from lining up.
        const float out = width * 0.5f * std::sqrt((float(i % kLayer) + 0.3f) / kLayer);
        const glm::quat turn = FromEuler({-50 + 40 * Variation(i), 70.0f * float(i), 30 * Variation(i + 4)});
        // With two known kinds and a count of five, pieces 2, 3 and 4 come from kOrder. The litter
        // is built just for its solids and discarded after each round.
        const Engine::Tree litter = BuildLitter(size_t(i) < kinds.size() ? kinds[size_t(i)] : kOrder[i % 5]);
        Append(heap, litter->Get<Engine::Model>()->Solids(), Around(kGoldenTurn * float(i), out, 0.055f * float(i / 4), 0.7f), turn, size);
    }
    return heap;
}

Engine::Tree BuildBag()
{
    // It has no foil yet: FillLitterTool supplies that, so call it before the bag is shown.
    Engine::Tree bag = Thing("Bag", {});
    for (const float side : {-1.0f, 1.0f})
        Place(*bag, BuildGlove(Grip::Ahead), {side * 0.235f, 0.2f, -0.03f})->SetLocalEuler({-34, side * -26, side * 6});
    AddTag(*bag, {0, 0.13f, -0.255f}, -34, 0.075f, Palette::kCream); // at the rim: any lower, it is off the screen
    return bag;
}

Engine::Tree BuildClaw()
{
    Engine::Tree claw = Thing("Claw", {Pill({0, 0, -0.1f}, {0, 0, 0.86f}, 0.017f, Palette::kSteel),
                                       Pill({0, 0, 0.08f}, {0, 0, 0.2f}, 0.023f, Palette::kTeal),
                                       Block({0, 0, -0.06f}, {0.05f, 0.07f, 0.2f}, 0.022f, Palette::kOrange, 0.4f),
                                       Block({0, 0, 0.87f}, {0.075f, 0.055f, 0.07f}, 0.02f, Palette::kOrange, 0.4f)});
    Place(*claw, BuildGlove(Grip::Ahead), {0.01f, -0.02f, -0.05f})->SetLocalEuler({0, 0, -10});
    // The left jaw has to be attached first, because OpenClaw tells the two apart by their order.
    for (const float side : {-1.0f, 1.0f})
        Place(*claw, Thing("Jaw", {Pill({}, {side * 0.07f, 0, 0.09f}, 0.017f, Palette::kDark),
                                   Pill({side * 0.07f, 0, 0.09f}, {side * 0.02f, 0, 0.2f}, 0.017f, Palette::kDark),
                                   Ball({side * 0.022f, 0, 0.2f}, {0.045f, 0.1f, 0.08f}, Palette::kTeal, 0.5f)}),
              {side * 0.02f, 0, 0.9f});
    AddTag(*claw, {0, 0.062f, 0.16f}, -38, 0.07f, Palette::kCream);
    return claw;
}

/// A funnel of streaks.
Solids Air()
{
    Solids air;
    for (int i = 0; i < 9; ++i)
    {
        const float angle = kGoldenTurn * float(i), near = 0.05f + 0.25f * Variation(i);
        // A point on the funnel, which widens with `z`. Each streak is 0.16 long and turns by 0.35
        // radians, about 20 degrees, on its way, so the whole looks like a whirl.
        const auto at = [&](float z, float turn) {
            return glm::vec3(std::cos(angle + turn) * (0.07f + z * 0.3f), std::sin(angle + turn) * (0.03f + z * 0.26f), z); };
        air.push_back(Glowing(Pill(at(near, 0), at(near + 0.16f, 0.35f), 0.006f, {0xFFFFFF, 0.75f}), 1.1f));
    }
    return air;
}

/// A glass dome on its back shows what it has swallowed.
Engine::Tree BuildVacuum()
{
    Engine::Tree vacuum = Thing("Vacuum", {Block({}, {0.25f, 0.15f, 0.42f}, 0.07f, Palette::kOrange, 0.7f),
                                           Part(Shape::Cylinder, {0, 0.075f, 0.05f}, {0.23f, 0.035f, 0.23f}, Palette::kCream, 0.5f),
                                           Pill({0, 0, 0.2f}, {0, -0.03f, 0.62f}, 0.045f, Palette::kDark),
                                           Pill({0, -0.004f, 0.24f}, {0, -0.007f, 0.28f}, 0.055f, Palette::kTeal),
                                           Block({0, -0.035f, 0.7f}, {0.3f, 0.085f, 0.12f}, 0.036f, Palette::kOrange, 0.7f)});
    vacuum->Attach(Thing("Glass", {Part(Shape::Dome, {0, 0.18f, 0.05f}, {0.21f, 0.18f, 0.21f}, {0xDDF6FF, 0.25f}, 1)}));
    Place(*vacuum, BuildGlove(Grip::Ahead), {0.13f, 0.01f, -0.1f})->SetLocalEuler({0, 0, -40});
    AddTag(*vacuum, {-0.02f, 0.065f, -0.175f}, -44, 0.085f, 0x24313A);
    Place(*vacuum, Thing("Air", Air()), {0, -0.035f, 0.78f})->SetActive(false);
    return vacuum;
}

Engine::Tree Posed(Engine::Tree tool, const glm::vec3& position, const glm::vec3& euler = {})
{
    tool->SetLocalPosition(position);
    tool->SetLocalEuler(euler);
    // Every tool gets one, even the claw, which doesn't fill it.
    tool->Attach(Thing("Load", {}));
    return tool;
}
}

Solids BagFoil(float full, bool isTied)
{
    constexpr int kFolds = 18;
    constexpr float kStep = 2 * std::numbers::pi_v<float> / kFolds, kMouth = 0.215f;
    // The belly grows from 0.2 when empty to 0.27 when full, and the ball and the folds both
    // follow it.
    const float belly = 0.2f + 0.07f * full;
    Solids foil{Ball({0, -0.14f, 0}, {belly * 2.3f, 0.5f, belly * 1.9f}, kFoil, 0.8f)};
    const auto fold = [&](const glm::vec3& from, const glm::vec3& to, float radius, Colour colour) {
        foil.push_back(Pill(from, to, radius, colour));
        foil.back().gloss = 0.8f; };
    for (int i = 0; i < kFolds; ++i)
    {
        const float angle = kStep * float(i);
        // A tied bag gathers the upper ends at 0.03 from the axis instead of 0.19, which makes the
        // neck.
        fold(Around(angle, isTied ? 0.03f : 0.19f, 0.15f, 0.8f), Around(angle, belly - 0.03f, -0.1f, 0.8f), 0.056f,
             Mix(kFoil, 0xFFFFFF, i % 2 ? 0.1f : 0.0f));
        if (isTied) continue;
        // The rim is a ring of short pieces from one fold to the next; the last one ends at 360
        // degrees and closes it. Pieces 4 and 13 are orange and lie opposite each other.
        fold(Around(angle, kMouth, 0.2f, 0.8f), Around(angle + kStep, kMouth, 0.2f, 0.8f), 0.024f,
             i % 9 == 4 ? Palette::kOrange : Mix(kFoil, 0xFFFFFF, 0.25f));
    }
    if (!isTied)
    {
        // A dark disc 15 mm below the rim looks like the inside and hides the ball beneath it.
        foil.push_back(Part(Shape::Cylinder, {0, 0.185f, 0}, {0.42f, 0.01f, 0.32f}, 0x17625E, 0));
        return foil;
    }
    for (const float side : {-1.0f, 1.0f})
        foil.push_back(Turned(Ball({side * 0.09f, 0.25f, 0}, {0.2f, 0.12f, 0.06f}, kFoil, 0.8f), {0, 0, side * 32}));
    foil.push_back(Ball({0, 0.19f, 0}, {0.12f, 0.07f, 0.12f}, Palette::kOrange, 0.4f));
    return foil;
}

Engine::Tree BuildLitterTool(LitterTool type)
{
    switch (type) // the long ones end near the middle of the screen, not below its buttons
    {
    case LitterTool::Glove: return Posed(BuildGlove(Grip::Open), {0.22f, -0.25f, 0.6f}, {-22, -24, 0});
    case LitterTool::Bag: return Posed(BuildBag(), {0, -0.45f, 0.92f});
    case LitterTool::Claw: return Posed(BuildClaw(), {0.3f, -0.26f, 0.56f}, {3, -14, 0});
    case LitterTool::Vacuum: return Posed(BuildVacuum(), {0.17f, -0.27f, 0.7f}, {6, -15, 0});
    }
    return nullptr;
}

Engine::Pose MouthOf(LitterTool type)
{
    // For the glove and the bag, the scale equals the size that FillLitterTool gives to Heap.
    // Change them together, or a piece that arrives here won't match the ones in the heap.
    switch (type)
    {
    case LitterTool::Glove: return {{0, 0.06f, 0.03f}, FromEuler({-40, 70, 0}), glm::vec3(0.42f)};
    case LitterTool::Bag: return {{0, 0.2f, 0}, FromEuler({-60, 70, 0}), glm::vec3(0.62f)};
    case LitterTool::Claw: return {{0, -0.06f, 1.1f}, FromEuler({0, 70, 0}), glm::vec3(0.85f)};
    case LitterTool::Vacuum: return {{0, -0.05f, 0.74f}, FromEuler({0, 0, 0}), glm::vec3(0.35f)};
    }
    return {};
}

void FillLitterTool(Engine::Object& tool, LitterTool type, std::span<const LitterType> kinds, int count, int capacity, bool isTied)
{
    constexpr int kMostInGlass = 8;
    const bool isFull = count >= capacity;
    // The glove has no tag. The capacity must be above zero, as the share further down is divided
    // by it.
    if (Engine::Object* tag = tool.FindChild("Tag"))
    {
        const Colour ink = isFull ? 0xE8443A : type == LitterTool::Vacuum ? 0x9BF08A : Palette::kInk;
        // The width of 1.55 matches the sticker's sides, 1.4 to 0.9, so the digits aren't
        // stretched. A count of 7 reads "07".
        tag->Get<Engine::Model>()->SetPicture(1, Picture({.ground = Palette::kClear, .width = 1.55f, .sharpness = 2, .marks = {
            Picture::Text{.text = isFull ? Engine::LiveTerm("TipJarFull") : fmt::format("{:02}", count), .size = {0.9f, 0.86f},
                          .colour = ink}}}));
    }
    const auto show = [&tool](Solids load, const glm::vec3& at) {
        Engine::Object* inside = tool.FindChild("Load");
        inside->Get<Engine::Model>()->SetSolids(std::move(load));
        inside->SetLocalPosition(at); };
    const float share = float(count) / float(capacity);
    switch (type)
    {
    case LitterTool::Glove: show(Heap(kinds, count, 0.07f, 0.42f), {0, 0.05f, 0.03f}); break;
    case LitterTool::Bag:
        // A full bag is tied even if the caller doesn't ask for it, and a tied one gets an empty
        // load, or the heap would stick out through the neck. At half full the belly is 0.235 and
        // the heap lies at 0.165.
        tool.Get<Engine::Model>()->SetSolids(BagFoil(share, isFull || isTied));
        show(isFull || isTied ? Solids() : Heap(kinds, count, 0.3f, 0.62f), {0, 0.13f + 0.07f * share, 0});
        break;
    case LitterTool::Claw: break; // it drops what it has gripped into an unseen bag
    // The glass stops at eight pieces, while the tag goes on counting.
    case LitterTool::Vacuum: show(Heap(kinds, std::min(count, kMostInGlass), 0.11f, 0.3f), {0, 0.11f, 0.05f}); break;
    }
}

void OpenClaw(Engine::Object& claw, float share)
{
    float side = -1;
    // The exchange yields -1 for the first jaw and 1 after that, so they turn apart: 4 degrees
    // each when shut and 30 when open.
    for (Engine::Object* child : claw.Children())
        if (child->name == "Jaw") child->SetLocalEuler({0, std::exchange(side, 1.0f) * (4 + 26 * share), 0});
}

void ShowDraught(Engine::Object& vacuum, bool shown)
{
    constexpr float kSecondsOfTurn = 0.72f;
    Engine::Object* air = vacuum.FindChild("Air");
    air->SetActive(shown);
    // Stopped before each start, so that repeated calls don't pile up endless turns. The linear
    // ease keeps the speed even where one turn runs into the next.
    Engine::Tween::StopAll(air);
    if (!shown) return;
    Engine::Tween::Turn(air, {0, 0, 360}, kSecondsOfTurn, {.ease = Engine::Ease::Linear, .repeat = Engine::TweenSettings::kForever});
}

void HideHands(Engine::Object& tool, LitterTool type)
{
    // Here the tool itself is the hand. Disabling just its model keeps the "Load" child in sight,
    // which switching off the object would hide as well.
    if (type == LitterTool::Glove) tool.Get<Engine::Model>()->SetEnabled(false);
    for (Engine::Object* child : tool.Children())
        if (child->name == "Hand") child->SetActive(false);
}
}
