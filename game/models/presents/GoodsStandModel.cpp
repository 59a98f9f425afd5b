/*
 * Builds a stall on wheels with a striped roof, and lays goods on its counter. The two functions
 * meet in the child "Goods", an empty object at the height of the counter: BuildGoodsStand adds
 * it, and ShowGoods empties and fills it. Places of goods are therefore measured from the counter,
 * not from the ground.
 */
#include "game/models/presents/GoodsStandModel.h"
#include "engine/text/Texts.h"

namespace Marrowby
{
namespace
{
constexpr float kWide = 1.5f, kDeep = 0.72f, kTop = 0.78f;
}

Engine::Tree BuildGoodsStand()
{
    constexpr Colour kWood = 0xD7A36B, kDark = 0x9C6536;
    Solids stand{Block({0, 0.46f, 0}, {kWide, 0.5f, kDeep}, 0.03f, Palette::kTeal, 0.2f),
                 Block({0, kTop - 0.03f, 0}, {kWide + 0.12f, 0.06f, kDeep + 0.12f}, 0.025f, kWood),
                 Block({0, 0.22f, 0}, {kWide + 0.04f, 0.06f, kDeep + 0.04f}, 0.02f, kDark)};
    for (const float side : {-1.0f, 1.0f})
    {
        const float x = side * (kWide / 2 - 0.02f);
        stand.push_back(Block({x, 1.4f, -kDeep / 2 + 0.06f}, {0.06f, 1.3f, 0.06f}, 0.02f, kWood));
        stand.push_back(Block({x, 1.33f, kDeep / 2 - 0.04f}, {0.05f, 1.16f, 0.05f}, 0.02f, kWood));
        for (const float end : {-1.0f, 1.0f})
        {
            const glm::vec3 hub(side * (kWide / 2 + 0.05f), 0.17f, end * 0.2f);
            // A cylinder stands on its end, so it is turned to make its axle run along x. The hub
            // is at 0.17, the radius of the wheel, which lets it touch the ground. The cream disc
            // is smaller but 0.01 wider, so it shows on both faces.
            stand.push_back(Turned(Part(Shape::Cylinder, hub, {0.34f, 0.06f, 0.34f}, Palette::kOrange, 0.3f), {0, 0, 90}));
            stand.push_back(Turned(Part(Shape::Cylinder, hub, {0.2f, 0.07f, 0.2f}, Palette::kCream, 0.3f), {0, 0, 90}));
        }
    }
    for (int i = 0; i < 8; ++i) // a striped roof with a scalloped edge
    {
        // Eight stripes share 1.8 m, 0.225 each, with their middles from -0.7875 to 0.7875. The
        // extra millimetre in the width below closes the gaps between them.
        const float step = (kWide + 0.3f) / 8, x = (float(i) - 3.5f) * step;
        const Colour colour = i % 2 ? Palette::kCream : Palette::kOrange;
        stand.push_back(Turned(Block({x, 1.99f, 0.04f}, {step + 0.001f, 0.04f, kDeep + 0.42f}, 0.01f, colour), {14, 0, 0}));
        stand.push_back(Ball({x, 1.83f, kDeep / 2 + 0.245f}, {step, 0.2f, 0.035f}, colour));
    }
    const Picture word({.ground = Palette::kCream, .width = 4.2f, .sharpness = 4, .marks = {
        Picture::Text{.text = "🎁 " + Engine::LiveTerm("FreeGoodsTitle"), .size = {0.84f, 0.72f}, .colour = 0xE8562A}}});
    stand.push_back({.position = {0, 0.49f, kDeep / 2 + 0.008f}, .size = {1.22f, 0.29f, 0.03f}, .rounding = 0.014f,
                     .colour = Palette::kCream,
                     .glow = 1,
                     .picture = word});
    Engine::Tree tree = Thing("Goods stand", WithoutShadow(std::move(stand)));
    // One plain box up to 2 m stands for the whole stall, roof and posts included.
    MakeSolid(*tree, Engine::kLayerPlaced, {kWide, 2, kDeep});
    tree->AddChild("Goods")->SetLocalPosition({0, kTop, 0});
    return tree;
}

void ShowGoods(Engine::Object& stand, Engine::Object& box, const Engine::Template& unit)
{
    Engine::Object* goods = stand.FindChild("Goods");
    // Goes through a copy of the list, since destroying a child can change the original. Whatever
    // lies there goes, the old units too, so the box handed in must not be the one already shown.
    for (Engine::Object* old : std::vector(goods->Children())) old->Destroy();
    box.SetParent(goods);
    box.SetLocalPosition({-0.3f, 0, -0.04f});
    box.SetLocalEuler({0, 8, 0});
    // The box may have been kept switched off until now.
    box.SetActive(true);
    constexpr struct { float x, z, yaw; } kPlaces[] = {{0.2f, 0.16f, -12}, {0.54f, 0.14f, -24}, {0.38f, -0.14f, -18}};
    // The units stand to the right of the box and are turned differently, so they look put down by
    // hand. They are 2 mm above the counter so that their undersides do not flicker with it.
    for (const auto& place : kPlaces) Place(*goods, unit.Build(), {place.x, 0.002f, place.z}, place.yaw);
}
}
