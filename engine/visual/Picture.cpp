/*
 * Composes ready-made pictures from a ground and a list of marks. Places and sizes are shares of
 * the face, so whatever should look round or square on a wide face has its width divided by the
 * face's.
 */
#include "engine/visual/Picture.h"
#include <cmath>

namespace Engine
{
Picture PackageFront(std::string name, std::string emoji, Colour colour, Colour second, float nameWidth, float width)
{
    // The disc shrinks with a narrow name or face: 0.46 * 0.5 * 1 gives 0.23 instead of 0.29.
    const float radius = std::min(0.29f, 0.46f * nameWidth * width);
    const bool pale = colour.r + colour.g + colour.b > 2.5f;
    return Picture({.ground = colour, .width = width, .marks = {
        Picture::Wave{.y = 0.68f, .colour = second},
        Picture::Disc{.at = {0.5f, 0.54f}, .radius = radius, .colour = {0xFFFFFF, 0.94f}},
        Picture::Text{.text = std::move(name), .at = {0.5f, 0.135f}, .size = {nameWidth, 0.17f}, .colour = pale ? 0x2B6CB5 : 0xFFFFFF},
        Picture::Text{.text = std::move(emoji), .at = {0.5f, 0.54f}, .size = radius * glm::vec2(1.42f / width, 1.42f)}}});
}

Picture PriceTag(std::string price, Colour ink, std::string emoji)
{
    // Asked before the emoji is moved away.
    const bool isAlone = emoji.empty();
    Picture::Face face{.ground = 0xFFFDF2, .width = 2.25f, .marks = {
        Picture::Box{.at = {0.5f, 0.96f}, .size = {1, 0.08f}, .colour = ink},
        Picture::Text{.text = std::move(price), .at = {isAlone ? 0.5f : 0.64f, 0.47f}, .size = {isAlone ? 0.9f : 0.66f, 0.86f},
                      .colour = ink}}};
    // The emoji spans 0.02 to 0.26 and the price, moved aside, 0.31 to 0.97, so they don't touch.
    if (!isAlone) face.marks.push_back(Picture::Text{.text = std::move(emoji), .at = {0.14f, 0.47f}, .size = {0.24f, 0.62f}});
    return Picture(std::move(face));
}

Picture Sign(std::string text, std::string emoji, Colour colour, float width, SeenFrom from)
{
    if (!emoji.empty()) text = emoji + " " + text;
    const float widestPart = from == SeenFrom::Near ? 1.1f : 1.8f; // in heights
    // A sign of width 3 gets 3 when seen from near and 2 otherwise.
    return Picture({.ground = colour, .width = width, .sharpness = int(std::ceil(width / widestPart)),
                    .marks = {Picture::Text{.text = std::move(text), .size = {0.92f, 0.72f}}}});
}

Picture Emblem(std::string emoji)
{
    // The ground is fully transparent, so only the disc and its emoji show.
    return Picture({.ground = {0xFFFFFF, 0.0f}, .marks = {
        Picture::Disc{.radius = 0.49f, .colour = 0xFFFDF6}, Picture::Text{.text = std::move(emoji), .size = {0.66f, 0.66f}}}});
}

Picture FloorTiles(Colour colour, Colour joint, int perSide)
{
    return Picture({.ground = colour, .marks = {Picture::Tiles{.columns = perSide, .rows = perSide, .joint = joint}}});
}
}
