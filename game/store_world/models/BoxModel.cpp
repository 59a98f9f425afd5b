/*
 * Builds the model of a delivery box from solids, swings its lid and tells where goods stand
 * inside. BuildBox makes floor and walls as one object and hangs the flaps on it as children;
 * OpenFlaps finds them again by name, so a crate, which gets none, stays as it is. BoxPlaces
 * reckons with the same wall thickness as the walls, which keeps goods clear of the cardboard.
 */
#include "game/store_world/models/BoxModel.h"
#include "game/store_world/models/UnitGrid.h"

namespace Marrowby
{
namespace
{
constexpr float kWall = 0.014f, kTape = 0.075f;

/// The product on white, its name on the category's colour below.
Picture LabelPicture(const BoxLook& look)
{
    return Picture({.ground = Palette::kPaper, .marks = {
        Picture::Text{.text = look.emoji, .at = {0.5f, 0.4f}, .size = {0.74f, 0.68f}},
        Picture::Box{.at = {0.5f, 0.88f}, .size = {1, 0.26f}, .colour = look.category.colour},
        Picture::Text{.text = look.name, .at = {0.5f, 0.875f}, .size = {0.88f, 0.19f}}}});
}

/// A half of the lid; its object stands on the hinge and it reaches along its own +z.
void AddFlap(Engine::Object& box, const BoxLook& look, const glm::vec3& hinge, float yaw, float width, float length, bool isOuter)
{
    // The board starts at z = 0 and not around it, so turning the object turns the flap about its
    // edge, as a hinge does.
    Solids flap{{.position = {0, 0, length / 2}, .size = {width, kWall, length}, .rounding = 0.004f,
                 .colour = Mix(look.colour, 0xFFFFFF, 0.12f), .gloss = 0}};
    if (isOuter)
    {
        const float picture = std::min(length * 0.82f, 0.2f);
        // Each outer flap carries half the tape's width, flush with its free edge; shut, the two
        // halves meet as one strip of 0.075.
        flap.push_back({.position = {0, 0.002f, length - kTape / 4}, .size = {width + 0.004f, kWall, kTape / 2}, .rounding = 0,
                        .colour = look.category.colour, .gloss = 0.5f});
        flap.push_back({.position = {0, 0.002f, (length - kTape / 2) / 2}, .size = {picture, picture, kWall},
                        .rotation = Engine::FromEuler({-90, 0, 0}), .rounding = 0, .colour = Mix(look.colour, 0xFFFFFF, 0.12f),
                        .gloss = 0, .picture = Engine::Emblem(look.emoji)});
    }
    Place(box, Thing("Flap", std::move(flap)), hinge, yaw);
}
}

Engine::Tree BuildBox(const BoxLook& look)
{
    const glm::vec3 size = look.size;
    const Colour inside = Mix(look.colour, 0x6B4630, 0.3f);
    Solids solids{{.position = {0, kWall / 2, 0}, .size = {size.x, kWall, size.z}, .rounding = 0, .colour = inside, .gloss = 0}};
    // The smallest side sets the label, so that it fits on each wall: a box of 0.5 x 0.36 x 0.4
    // gets 0.84 * 0.36 = 0.30.
    const float label = 0.84f * std::min({size.x, size.y, size.z});
    const Picture picture = LabelPicture(look);
    AppendToSides(solids, size, [&](float wide, bool isEnd) {
        Solids side{{.position = {0, size.y / 2, -kWall / 2}, .size = {wide, size.y, kWall}, .rounding = 0.005f, .colour = look.colour,
                     .gloss = 0}};
        const auto addLabel = [&](float y, float z) {
            side.push_back({.position = {0, y, z}, .size = {label, label, 0.007f}, .rounding = 0, .colour = 0xFFFFFF, .gloss = 0,
                            .picture = picture}); };
        addLabel(size.y * 0.46f, 0);
        if (!isEnd && !look.crate) addLabel(size.y * 0.52f, -kWall - 0.001f); // who carries an open box sees the far wall from inside
        if (isEnd && !look.crate) // the tape's ends
            side.push_back({.position = {0, size.y * 0.94f, 0}, .size = {kTape, size.y * 0.12f, 0.007f}, .rounding = 0,
                            .colour = look.category.colour, .gloss = 0.5f});
        return side; });
    Engine::Tree box = Thing("Box", std::move(solids));
    MakeSolid(*box, Engine::kLayerPlaced, size);
    if (look.crate) return box;
    for (const float side : {-1.0f, 1.0f})
    {
        // Two outer flaps of nearly half the depth meet with a gap of 2 mm. The inner pair lies
        // 0.014 lower, just one wall's thickness, so the layers touch without cutting into each
        // other.
        AddFlap(*box, look, {0, size.y + 0.004f, side * size.z / 2}, side < 0 ? 0 : 180, size.x, size.z / 2 - 0.001f, true);
        AddFlap(*box, look, {side * size.x / 2, size.y - 0.010f, 0}, side < 0 ? 90 : -90, size.z - 0.03f, size.x * 0.3f, false);
    }
    return box;
}

void OpenFlaps(Engine::Object& box, float share)
{
    constexpr float kOpen = 218; // degrees: they hang outside and hide nothing
    // Only the pitch changes. The yaw is handed back, because it is what points each flap to the
    // middle of the box.
    for (Engine::Object* child : box.Children())
        if (child->name == "Flap") child->SetLocalEuler({-share * kOpen, child->LocalEuler().y, 0});
}

std::vector<glm::vec3> BoxPlaces(const BoxLook& look, StorageType storageType)
{
    std::vector<glm::vec3> places = PlacesIn(look.size - 2 * kWall, BoxGrid(storageType));
    // The grid starts at height 0, but the floor's upper face lies one wall's thickness above the
    // box's origin.
    for (glm::vec3& place : places) place.y += kWall;
    return places;
}
}
