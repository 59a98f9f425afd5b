/*
 * Fills a new store with signs of what is to come: taped places for racks, a painter's corner and
 * things below sheets. Helpers build each look as a list of solids around its own origin, and
 * BuildOpeningSoon wraps every look in an object with a MakesWay component. That component looks
 * for a fixture at its own object's position and shows or hides the children, so each thing comes
 * and goes by itself.
 */
#include "game/models/street/OpeningSoon.h"
#include "engine/text/Texts.h"
#include "game/models/street/MakesWay.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
namespace
{
constexpr Colour kSheet = 0xFFF8EC, kSheetFold = 0xF0E2CC, kLadder = 0xF7B32B, kFreshPaint = 0x4FB5A3;

/// Tape at the corners of a rack's place, and a sticker that says what it is for.
Solids TapedPlace(const char* emoji, Colour colour)
{
    constexpr glm::vec2 kRack{1.4f, 0.74f};
    constexpr float kTape = 0.05f, kThin = 0.006f, kHigh = 0.004f, kCorner = 0.3f;
    Solids place;
    // The vec2 values are floor measures: their y is the depth along z.
    const auto tape = [&](const glm::vec2& at, const glm::vec2& size) {
        place.push_back(Block({at.x, kHigh, at.y}, {size.x, kThin, size.y}, 0, Palette::kPaper, 0)); };
    for (const float x : {-0.5f, 0.5f})
        for (const float z : {-0.5f, 0.5f})
        {
            // Two strips form an L whose ends meet at the corner. Along x the strip is centred at
            // 0.55 and is 0.3 long, so it runs from 0.4 to 0.7, half of the rack's 1.4 m.
            tape({x * (kRack.x - kCorner), z * kRack.y}, {kCorner, kTape});
            tape({x * kRack.x, z * (kRack.y - kCorner)}, {kTape, kCorner});
        }
    place.push_back(Part(Shape::Cylinder, {0, kHigh, 0}, {0.56f, kThin, 0.56f}, colour, 0));
    place.push_back(Turned(Sticker({}, glm::vec2(0.48f), Engine::Emblem(emoji)), {90, 0, 0}));
    place.back().position.y = kHigh;
    return WithoutShadow(std::move(place));
}

/// Something below a cloth that hangs in folds to the floor, tied like a present.
Solids Sheeted(const glm::vec3& size, int seed, Colour ribbon)
{
    constexpr float kFold = 0.06f, kApart = 0.24f;
    Solids cloth{Block({0, size.y / 2, 0}, size, 0.08f, kSheet, 0)};
    AppendToSides(cloth, size, [&](float wide, bool) {
        Solids folds;
        // A side of 1.1 m gives a count of 4 and, as the loop includes the last one, five folds
        // from edge to edge. Sides must be at least 0.24 m wide, or the count is 0 and the share
        // below becomes 0 / 0.
        const int count = int(wide / kApart);
        for (int i = 0; i <= count; ++i)
        {
            const float x = (float(i) / float(count) - 0.5f) * (wide - kFold), top = size.y * (0.62f + 0.3f * Variation(seed + i));
            // The lower end is 7 % further out than the upper one, so the cloth widens towards the
            // floor.
            folds.push_back(Pill({x, top, -0.03f}, {x * 1.07f, kFold, 0.015f}, kFold, i % 2 ? kSheet : kSheetFold));
        }
        return folds; });
    const float belt = size.y * 0.6f;
    cloth.push_back(Block({0, belt, 0}, {size.x + 0.08f, 0.07f, size.z + 0.08f}, 0.03f, ribbon, 0.4f));
    // The bow marks the front, which is the -z side here.
    const glm::vec3 bow(0, belt, -size.z / 2 - 0.06f);
    for (const float side : {-1.0f, 1.0f})
    {
        // Each loop of the bow is turned while still at the origin and moved afterwards, so the
        // turn can't shift its place.
        cloth.push_back(Turned(Ball({}, {0.2f, 0.11f, 0.07f}, ribbon, 0.4f), {0, 0, side * 24}));
        cloth.back().position = bow + glm::vec3(side * 0.1f, 0.02f, 0);
        cloth.push_back(Pill(bow, bow + glm::vec3(side * 0.08f, -0.2f, 0), 0.02f, ribbon));
    }
    cloth.push_back(Ball(bow, glm::vec3(0.08f), ribbon, 0.4f));
    cloth.push_back(Block(bow + glm::vec3(0, size.y * 0.22f, 0.02f), {0.56f, 0.25f, 0.014f}, 0.006f, Palette::kPaper, 0));
    // The ratio 2.24 is the label's 0.56 by 0.25 m; change them together.
    cloth.back().picture = Picture({.ground = Palette::kPaper, .width = 2.24f, .sharpness = 2, .marks = {
        Picture::Text{.text = Engine::LiveTerm("SignSoon"), .size = {0.84f, 0.5f}, .colour = ribbon}}});
    return cloth;
}

/// A ladder with a paint pot on top, a roller against it, and a cloth for the drips.
Solids Painting()
{
    constexpr float kHigh = 1.5f, kFoot = 0.42f, kSide = 0.27f;
    Solids things{Turned(Block({}, {1.35f, 0.012f, 0.95f}, 0.005f, kSheet, 0), {0, 8, 0})};
    for (const float leg : {-1.0f, 1.0f})
    {
        for (const float side : {-1.0f, 1.0f})
            things.push_back(Pill({side * kSide, 0.03f, leg * kFoot}, {side * kSide * 0.8f, kHigh, leg * 0.05f}, 0.024f, kLadder));
        for (int step = 1; step < 5; ++step)
        {
            const bool isStep = leg < 0; // at the back there are only rungs
            // Follows the slope of the legs, which come in from 0.42 at the floor to 0.05 at the
            // top. The first step, at a share of 0.2, is 0.3 high and 0.346 out. There is no
            // fifth, as the board on top takes its place.
            const float share = float(step) / 5, out = kFoot - (kFoot - 0.05f) * share;
            things.push_back(Block({0, kHigh * share, leg * out}, {kSide * 1.8f, 0.03f, isStep ? 0.1f : 0.03f}, 0.01f,
                                   isStep ? Colour(0xFFE2A0) : kLadder));
        }
    }
    things.push_back(Block({0, kHigh + 0.02f, 0}, {kSide * 1.8f, 0.04f, 0.26f}, 0.015f, Palette::kOrange, 0.3f));
    const auto pot = [&](const glm::vec3& at, Colour paint) {
        things.push_back(Part(Shape::Can, at + glm::vec3(0, 0.1f, 0), {0.2f, 0.2f, 0.2f}, Palette::kSteel, 0.6f));
        // Must come before the next push_back, while the can is still the last solid in the list.
        things.back().second = paint;
        things.push_back(Ball(at + glm::vec3(0.07f, 0.16f, -0.07f), {0.05f, 0.12f, 0.05f}, paint, 0.6f)); }; // paint that ran over
    // The board's top is at kHigh + 0.04, so this pot stands exactly on it.
    pot({0.03f, kHigh + 0.04f, 0}, kFreshPaint);
    pot({0.5f, 0.01f, -0.2f}, Palette::kOrange);
    pot({0.44f, 0.01f, 0.12f}, 0xFFD24D);
    things.push_back(Pill({-0.46f, 0.05f, -0.3f}, {-0.36f, 0.82f, 0.05f}, 0.014f, 0xC98F55));
    things.push_back(Pill({-0.46f, 0.88f, 0.05f}, {-0.24f, 0.86f, 0.05f}, 0.05f, kFreshPaint));
    return things;
}
}

Engine::Tree BuildOpeningSoon()
{
    auto all = std::make_unique<Engine::Object>("Opening soon");
    // The look is a child because MakesWay switches off only children. The object itself stays
    // active, so its routine keeps running and can bring the look back once the fixture is gone.
    const auto add = [&](const char* name, Solids thing, const glm::vec3& at, float yaw = 0) {
        auto place = std::make_unique<Engine::Object>(name);
        place->Attach(Thing("Look", std::move(thing)));
        place->Add<MakesWay>();
        Place(*all, std::move(place), at, yaw); };

    // Aisles as wide as customers need them, where a new store has nothing yet.
    constexpr struct { const char* emoji; Colour colour; float x, z; } kPlaces[] = {
        {"🥖", 0xF2A63B, 4.9f, 12.6f}, {"🧀", 0x5AA9E0, 6.6f, 12.6f}, {"🥫", 0xE8564A, 8.3f, 12.6f}, {"🧃", 0x9A6FD0, 4.9f, 14.9f},
        {"🍪", 0xE8668B, 6.6f, 14.9f}, {"🥕", 0x6CB25A, -3.4f, 10.7f}};
    // Places in a row are 1.7 m apart. A rack of 1.4 m on one of them ends 1 m from the next
    // middle, beyond the 0.55 m that MakesWay checks, so it hides only its own place.
    for (const auto& place : kPlaces) add("Place for a rack", TapedPlace(place.emoji, place.colour), {place.x, 0, place.z});

    add("Painting", Painting(), {-2.25f, 0, 17.1f});
    // Turned by 90 degrees, the side with the bow faces along x instead of z.
    add("Under a sheet", Sheeted({1.1f, 0.95f, 0.55f}, 3, Palette::kOrange), {9.72f, 0, 13.1f}, 90);
    add("Under a sheet", Sheeted({0.8f, 0.7f, 0.55f}, 9, Palette::kTeal), {9.72f, 0, 11.7f}, 90);
    add("Under a sheet", Sheeted({0.9f, 0.85f, 0.55f}, 5, Palette::kOrange), {-3.4f, 0, 17.32f});
    return all;
}
}
