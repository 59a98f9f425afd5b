/*
 * Provides the shared pieces and combinators of the decorations. The helpers return new solids and
 * leave their input alone, so groups can be nested freely through Join, At, Mirrored and Times.
 * Show ends such a chain by giving the list to an object as a model. Moving makes a child object
 * instead and registers it with the one DecorMotion on the topmost object.
 */
#include "game/models/decor/DecorParts.h"

namespace Marrowby::Decors
{
namespace
{
// Sets the picture's proportions and its number of layers, rounded up: lettering 0.81 wide needs
// 3, one of 0.13 needs 1. The height must not be zero.
void FitTo(Picture::Face& face, const glm::vec2& size)
{
    constexpr float kLayerWidth = 0.4f; // metres that one layer of a picture shows sharply from close up
    face.width = size.x / size.y;
    face.sharpness = int(std::ceil(size.x / kLayerWidth));
}
}

Recipe Still(Solids (*solids)())
{
    return [solids](Object& body) { Show(body, solids()); };
}

void Show(Object& body, Solids solids) { body.Add<Engine::Model>(std::move(solids)); }

// Climbs to the topmost parent and shares one DecorMotion there: the first candle flame adds it,
// the next two find it. The part must already be attached, or the climb ends at the part itself;
// that is why Moving places before it animates.
void Animate(Object* part, const Move& move)
{
    Object* top = part;
    while (top->Parent()) top = top->Parent();
    DecorMotion* motion = top->Get<DecorMotion>();
    (motion ? motion : top->Add<DecorMotion>())->Add(part, move);
}

Object* Moving(Object& parent, Solids solids, const glm::vec3& at, const Move& move)
{
    Object* part = Place(parent, Thing("Part", std::move(solids)), at);
    Animate(part, move);
    return part;
}

Solids Join(std::initializer_list<Solids> groups)
{
    Solids all;
    for (const Solids& group : groups) Append(all, group, {});
    return all;
}

// Scales and turns the group about its origin, then shifts it, so the position is not scaled.
// Turned, in contrast, turns a solid about its own middle.
Solids At(const Solids& solids, const glm::vec3& position, const glm::vec3& euler, float size)
{
    Solids placed;
    Append(placed, solids, position, Engine::FromEuler(euler), size);
    return placed;
}

// Reflects across x = 0: turns about y and z change sign, so a leaf at 18 degrees comes back at
// -18, while a turn about x stays. A solid on the middle line would come out twice, so join it
// separately.
Solids Mirrored(const Solids& side)
{
    Solids both = side;
    for (Solid solid : side)
    {
        solid.position.x *= -1;
        solid.rotation.y *= -1;
        solid.rotation.z *= -1;
        both.push_back(std::move(solid));
    }
    return both;
}

Solids Times(int count, const std::function<Solids(int)>& make)
{
    Solids all;
    for (int i = 0; i < count; ++i) Append(all, make(i), {});
    return all;
}

Solids Fanned(int count, const glm::vec3& step, const Solids& first)
{
    return Times(count, [&](int i) { return At(first, {}, step * float(i)); });
}

// Only takes shadows away, never adds any. It compares a solid's centre as it is now, so call it
// after the last At.
Solids ShadowBelow(float height, Solids solids)
{
    for (Solid& solid : solids) solid.shadow &= solid.position.y < height;
    return solids;
}

Solid Orb(const glm::vec3& at, float across, Colour colour, float gloss) { return Ball(at, glm::vec3(across), colour, gloss); }

Solid Drum(const glm::vec3& at, float across, float height, Colour colour, float gloss)
{
    return Part(Shape::Cylinder, at, {across, height, across}, colour, gloss);
}

Solid Disc(const glm::vec3& at, float across, float depth, Colour colour, float gloss)
{
    return Turned(Drum(at, across, depth, colour, gloss), {90, 0, 0});
}

Solid Cone(const glm::vec3& at, float across, float height, Colour colour, float gloss)
{
    return Part(Shape::Cone, at, {across, height, across}, colour, gloss);
}

Solid Bulb(const glm::vec3& at, float across, Colour colour) { return Glowing(Orb(at, across, colour), 1.2f); }

// Neighbouring pills share a point, and their round ends close the bend. Fewer than two points
// give an empty list.
Solids Rope(const std::vector<glm::vec3>& points, float radius, Colour colour)
{
    Solids rope;
    for (size_t i = 1; i < points.size(); ++i) rope.push_back(Pill(points[i - 1], points[i], radius, colour));
    return rope;
}

Solid Printed(const glm::vec3& at, const glm::vec2& size, Picture::Face face)
{
    FitTo(face, size);
    return {.position = at, .size = {size, 0.012f}, .rounding = 0, .colour = face.ground, .picture = Picture(face)};
}

Solid Lettering(const glm::vec3& at, const glm::vec2& size, std::string text, Colour ink)
{
    // The clear ground has the ink's own colour, so a blend at the edge of a letter changes the
    // alpha and not the hue.
    Picture::Face face{.ground = ink.WithAlpha(0), .marks = {Picture::Text{.text = std::move(text), .size = {0.94f, 0.9f}, .colour = ink}}};
    FitTo(face, size);
    Solid lettering = Sticker(at, size, Picture(std::move(face)));
    lettering.size.z = 0.002f; // lies flat on what it is written on
    return lettering;
}

Solids Eyes(const glm::vec3& one, float height)
{
    return Mirrored({Ball(one, glm::vec3(0.8f, 1, 0.55f) * height, kInk, 0.9f),
                     Bulb(one + glm::vec3(-0.1f, 0.2f, 0.2f) * height, 0.28f * height, kSnow)});
}

Solids Bow(Colour colour)
{
    return Join({{Orb({0, 0, 0.04f}, 0.26f, Mix(colour, kInk, 0.1f), 0.4f)},
                 Mirrored({Turned(Ball({0.26f, 0.08f, 0}, {0.52f, 0.34f, 0.22f}, colour, 0.4f), {0, 0, 20}),
                           Turned(Block({0.15f, -0.22f, 0}, {0.16f, 0.46f, 0.07f}, 0.03f, colour, 0.4f), {0, 0, 26})})});
}

// Five cones, 72 degrees apart, reach 0.53 from the centre, so a scale passed to At is nearly the
// star's width.
Solids Star(Colour colour)
{
    return Fanned(5, {0, 0, 72}, {Glowing(Part(Shape::Cone, {0, 0.27f, 0}, {0.42f, 0.52f, 0.22f}, colour, kShiny), 1.05f)});
}

Solids PlumpHeart(Colour colour, float gloss)
{
    return Mirrored({Turned(Block({0.115f, 0, 0}, {0.54f, 0.88f, 0.4f}, 0.2f, colour, gloss), {0, 0, -43})});
}

// Stands on y = 0 with its lid ending at size.y, where another parcel can stand. The ribbon rises
// 6 mm higher and passes the lid by 5 mm at the sides. The lid is 0.07 high whatever the size, so
// the parcel has to be taller than that.
Solids Parcel(const glm::vec3& size, Colour paper, Colour ribbon)
{
    constexpr float kLid = 0.07f;
    const float band = 0.17f * size.x;
    const glm::vec3 middle(0, size.y / 2 + 0.003f, 0);
    return Join({{Block({0, size.y / 2 - 0.01f, 0}, size - 0.02f, 0.015f, paper, 0.3f),
                  Block({0, size.y - kLid / 2, 0}, {size.x + 0.01f, kLid, size.z + 0.01f}, 0.015f, Mix(paper, kSnow, 0.12f), 0.3f),
                  Block(middle, {band, size.y + 0.006f, size.z + 0.02f}, 0.012f, ribbon, 0.5f),
                  Block(middle, {size.x + 0.02f, size.y + 0.006f, band}, 0.012f, ribbon, 0.5f)},
                 Mirrored({Turned(Ball({band, size.y + 0.6f * band, 0}, glm::vec3(2.2f, 1.2f, 1.1f) * band, ribbon, 0.5f), {0, 0, 28})})});
}

Solids Tassel(float length, Colour colour)
{
    return {Pill({}, {0, -0.3f * length, 0}, 0.006f, kGold), Orb({0, -0.32f * length, 0}, 0.05f, kGold, kShiny),
            Block({0, -0.67f * length, 0}, {0.055f, 0.66f * length, 0.045f}, 0.02f, colour)};
}

Solids Rabbit(Colour fur, Colour ears, float gloss)
{
    return Join({{Ball({0, 0.22f, -0.02f}, {0.46f, 0.44f, 0.46f}, fur, gloss), Ball({0, 0.53f, 0.05f}, {0.38f, 0.33f, 0.33f}, fur, gloss),
                  Orb({0, 0.12f, -0.26f}, 0.15f, fur, gloss), Ball({0, 0.515f, 0.215f}, {0.05f, 0.035f, 0.03f}, ears)},
                 Mirrored({Turned(Ball({0.1f, 0.81f, 0.02f}, {0.125f, 0.38f, 0.08f}, fur, gloss), {0, 0, -12}),
                           Turned(Ball({0.1f, 0.81f, 0.048f}, {0.065f, 0.27f, 0.04f}, ears), {0, 0, -12}),
                           Ball({0.13f, 0.045f, 0.17f}, {0.14f, 0.09f, 0.22f}, fur, gloss),
                           Ball({0.08f, 0.28f, 0.19f}, {0.09f, 0.13f, 0.1f}, fur, gloss)}),
                 Eyes({0.08f, 0.56f, 0.19f}, 0.055f)});
}
}
