/*
 * Draws icons for three kinds of fruit and vegetables with cairo, on a square whose sides run from
 * 0 to 1 and whose y points down. Later shapes cover earlier ones, so the order of the calls
 * decides what is in front. An icon is registered under its item's name when it is first asked
 * for.
 */
#include "game/models/goods/GoodsDrawings.h"
#include "engine/core/Enum.h"
#include "engine/text/Brush.h"
#include "engine/text/Icons.h"

namespace Marrowby
{
namespace
{
using Engine::Brush, Engine::Colour;

/// With its crown, and open where the seeds show.
void DrawPomegranate(cairo_t* cr)
{
    constexpr Colour kSkin = 0xC42A40, kCrown = 0xA81F34, kPith = 0xFFE3B8, kSeed = 0xE8274B;
    const Brush b(cr);
    // The crown comes first so that the skin covers its foot.
    b.Shape({0.43, 0.24, 0.36, 0.08, 0.46, 0.14, 0.5, 0.06, 0.54, 0.14, 0.64, 0.08, 0.57, 0.24}, 0.05, kSkin, kCrown);
    b.Ball(0.5, 0.56, 0.41, 0.38, kSkin);
    b.Flat(0.57, 0.6, 0.25, 0.235, kPith);
    for (const auto& [x, y] : {std::pair(0.57, 0.6), {0.57, 0.46}, {0.69, 0.53}, {0.69, 0.67}, {0.57, 0.74}, {0.45, 0.67}, {0.45, 0.53}})
        b.Ball(x, y, 0.058, 0.066, kSeed);
}

void DrawRadish(cairo_t* cr)
{
    constexpr Colour kLeaf = 0x5E9E3A, kRoot = 0xD9305B;
    const Brush b(cr);
    // The upright leaf is last and lies over the two tilted ones.
    for (const double turn : {-0.5, 0.5, 0.0}) b.Ball(0.5 + 0.3 * turn, 0.22, 0.085, 0.19, kLeaf, turn);
    b.Curve({0.5, 0.8, 0.5, 0.88, 0.5, 0.92, 0.55, 0.96}, 0.035, 0xF4C9D2);
    b.Ball(0.5, 0.62, 0.29, 0.27, kRoot);
}

void DrawCauliflower(cairo_t* cr)
{
    constexpr Colour kLeaf = 0x7FAF57, kCurd = 0xFBF3DC;
    const Brush b(cr);
    for (const double side : {-1.0, 1.0}) b.Ball(0.5 + 0.29 * side, 0.6, 0.16, 0.32, kLeaf, 0.35 * side);
    for (const auto& [x, y] : {std::pair(0.5, 0.27), {0.33, 0.34}, {0.67, 0.34}, {0.27, 0.5}, {0.73, 0.5}, {0.5, 0.45}, {0.4, 0.57}, {0.61, 0.57}})
        b.Ball(x, y, 0.14, 0.13, kCurd);
    // Drawn after the curd, these leaves wrap around it from the front.
    for (const double side : {-1.0, 1.0}) b.Ball(0.5 + 0.17 * side, 0.76, 0.25, 0.155, kLeaf, -0.45 * side);
}
}

std::string DrawnIcon(ItemType type)
{
    void (*draw)(cairo_t*) = nullptr;
    if (type == ItemType::Pomegranate) draw = DrawPomegranate;
    if (type == ItemType::Radish) draw = DrawRadish;
    if (type == ItemType::Cauliflower) draw = DrawCauliflower;
    if (!draw) return "";
    std::string name(Engine::NameOf(type));
    // Registers the drawing once; later calls find the name and only return it.
    if (!Engine::Icons::Find(name)) Engine::Icons::Add(name, draw);
    return name;
}
}
