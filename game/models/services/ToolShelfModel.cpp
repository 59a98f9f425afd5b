/*
 * Builds the shelf where cleaning tools are sold, and the separate pieces that go with it. The
 * shelf itself is one set of solids with three named children: two empty places for the goods, and
 * a panel for the hints that are supplied as pictures. The roll of bags and the stock card are
 * trees of their own, which a caller has to place. Heights in the shelf build on each other, so
 * moving a board means moving what stands on it.
 */
#include "game/models/services/ToolShelfModel.h"
#include "engine/text/Texts.h"

namespace Marrowby
{
namespace
{
constexpr Colour kDeep = 0x1F7F78, kWood = 0xD7A36B;

/// Full of foam, on two wheels.
Solids Bucket()
{
    constexpr Colour kYellow = 0xFFD23F, kRim = 0xFFE27A;
    const auto ring = [](float y, float width, float height, Colour colour, float gloss) {
        return Part(Shape::Cylinder, {0, y, 0}, {width, height, width}, colour, gloss); };
    // The water's surface ends at 0.328, 3 mm above the rim, and is narrower, so that the rim
    // shows as a ring around it.
    Solids bucket{ring(0.18f, 0.34f, 0.26f, kYellow, 0.4f), ring(0.31f, 0.37f, 0.03f, kRim, 0.4f),
                  ring(0.318f, 0.31f, 0.02f, 0x9BD8F5, 0.9f)};
    for (const float side : {-1.0f, 1.0f}) bucket.push_back(Ball({side * 0.13f, 0.035f, 0}, {0.05f, 0.07f, 0.07f}, 0x3B3E50));
    for (int i = 0; i < 6; ++i)
        bucket.push_back(Ball(Around(kGoldenTurn * float(i), 0.09f, 0.335f), glm::vec3(0.08f + 0.03f * Variation(i)), 0xFFFFFF, 0.6f));
    return bucket;
}
}

Engine::Tree BuildToolShelf()
{
    // 5.6 is about the sticker's width over its height, 1.3 / 0.23, which keeps the sign from
    // being stretched.
    Solid sign = Glowing(Sticker({0, 1.86f, 0.033f}, {1.3f, 0.23f},
                                 Engine::Sign(Engine::LiveTerm("SignCleaning"), "🧽", Palette::kClear, 5.6f)), 1.02f);
    Solids shelf{Block({0, 0.98f, -0.02f}, {1.5f, 1.5f, 0.05f}, 0.02f, Palette::kTeal),
                 Block({0, 1.86f, 0}, {1.54f, 0.28f, 0.07f}, 0.025f, kDeep),
                 Block({0, 0.14f, 0.1f}, {1.5f, 0.24f, 0.34f}, 0.03f, kWood), std::move(sign),
                 Block({-0.37f, 0.78f, 0.14f}, {0.64f, 0.04f, 0.3f}, 0.014f, 0xEBC592),
                 Pill({0.37f, 1.56f, 0}, {0.37f, 1.56f, 0.13f}, 0.016f, Palette::kOrange)};
    for (const float side : {-1.0f, 1.0f}) shelf.push_back(Block({side * 0.76f, 1, 0}, {0.06f, 2, 0.12f}, 0.02f, kWood));
    for (int i = 0; i < 40; ++i) // holes for hooks
    {
        // Ten columns in four rows: i = 27 is column 7 of row 2, at x 0.35 and y 1.35. The board's
        // front is at z 0.005, so the holes stand out a little and aren't hidden in it.
        const glm::vec3 at(-0.63f + 0.14f * float(i % 10), 0.95f + 0.2f * float(i / 10), 0.006f);
        shelf.push_back(Block(at, {0.022f, 0.022f, 0.006f}, 0.002f, kDeep));
    }
    // 0.26 is the top of the wooden base, 0.14 + 0.24 / 2, and the wheels touch the bucket's y =
    // 0.
    Append(shelf, Bucket(), {-0.5f, 0.26f, 0.12f});
    Engine::Tree tree = Thing("Tool shelf", std::move(shelf));
    tree->AddChild("Bags")->SetLocalPosition({-0.37f, 0.8f, 0.15f});
    // At a scale of 0.82 a mop of 1.75 m ends at about 1.705 from here, just under the sign's
    // lower edge at 1.72.
    tree->AddChild("Mop")->SetLocalPosition({0.37f, 0.27f, 0.16f});
    Place(*tree, Thing("Ticker", {Glowing(Block({}, {0.5f, 0.17f, 0.02f}, 0.009f, kDeep), 1.02f)}), {-0.37f, 1.58f, 0.02f});
    return tree;
}

std::vector<Picture> ToolShelfTicker()
{
    std::vector<Picture> frames;
    // The ground has the colour of the "Ticker" block, so the picture and the block's edges look
    // like one piece.
    for (const char* hint : {"🥤 → 🗑️", "💧 → 🧽", "♻️ → 💵", "✨ → 😊"})
        frames.emplace_back(Picture::Face{.ground = kDeep, .width = 3, .marks = {Picture::Text{.text = hint, .size = {0.9f, 0.7f}}}});
    return frames;
}

Engine::Tree BuildBagRoll()
{
    constexpr Colour kFoil = 0x35B3A6;
    // The middle is at half the height, so the roll's origin is at its bottom and it can be set
    // straight onto a board.
    return Thing("Roll", {{.shape = Shape::Can, .position = {0, 0.14f, 0}, .size = {0.16f, 0.28f, 0.16f}, .colour = kFoil, .second = kDeep,
                           .gloss = 0.5f,
                           .picture = Engine::PackageFront(Engine::LiveTerm("ToolTrashBag"), "🗑️", kFoil, Palette::kOrange, 0.5f,
                                                           0.9f)}});
}

Engine::Tree BuildStockCard(const std::string& icon, const std::string& name, const std::string& count)
{
    Solid card = Glowing(Block({}, {0.46f, 0.23f, 0.02f}, 0.009f, 0xFFFBF3), 0.98f);
    card.picture = Picture({.ground = 0xFFFBF3, .width = 2, .sharpness = 2, .marks = {
        Picture::Text{.text = icon, .at = {0.17f, 0.5f}, .size = {0.26f, 0.6f}},
        Picture::Text{.text = name, .at = {0.63f, 0.33f}, .size = {0.62f, 0.3f}, .colour = Palette::kInk},
        Picture::Text{.text = count, .at = {0.63f, 0.69f}, .size = {0.6f, 0.27f}, .colour = 0x3E9E2B}}});
    return Thing("Stock", {std::move(card)});
}
}
