#include "engine/visual/Picture.h"

namespace Engine
{
Picture PackageFront(std::string name, std::string emoji, Colour colour, Colour second, float nameWidth)
{
    const bool pale = colour.r + colour.g + colour.b > 2.5f;
    return Picture({.ground = colour, .marks = {
        Picture::Wave{.y = 0.68f, .colour = second},
        Picture::Disc{.at = {0.5f, 0.54f}, .radius = 0.29f, .colour = {0xFFFFFF, 0.94f}},
        Picture::Text{.text = std::move(name), .at = {0.5f, 0.135f}, .size = {nameWidth, 0.17f}, .colour = pale ? 0x2B6CB5 : 0xFFFFFF},
        Picture::Text{.text = std::move(emoji), .at = {0.5f, 0.54f}, .size = {0.41f, 0.41f}}}});
}

Picture PriceTag(std::string price, Colour ink)
{
    return Picture(
        {.ground = 0xFFFFFF, .width = 1.7f, .marks = {Picture::Text{.text = std::move(price), .size = {0.88f, 0.76f}, .colour = ink}}});
}

Picture Sign(std::string text, std::string emoji, Colour colour, float width)
{
    return Picture({.ground = colour, .width = width, .sharpness = 2, .marks = {
        Picture::Text{.text = std::move(emoji) + " " + std::move(text), .size = {0.9f, 0.66f}}}});
}

Picture FloorTiles(Colour colour, Colour joint, int perSide)
{
    return Picture({.ground = colour, .marks = {Picture::Tiles{.columns = perSide, .rows = perSide, .joint = joint}}});
}

Picture WindowView()
{
    Picture::Face face{.ground = 0x73BDF2, .below = 0xF6F0DC};
    constexpr glm::vec3 kClouds[] = {
        {0.23f, 0.35f, 0.086f}, {0.34f, 0.32f, 0.11f}, {0.44f, 0.36f, 0.078f}, {0.70f, 0.23f, 0.063f}, {0.78f, 0.22f, 0.078f}};
    for (const glm::vec3& cloud : kClouds)
        face.marks.push_back(Picture::Disc{.at = glm::vec2(cloud), .radius = cloud.z, .colour = {0xFFFFFF, 0.85f}});
    for (int i = 0; i < 6; ++i)
        face.marks.push_back(
            Picture::Disc{.at = {0.04f + 0.195f * float(i), 1.02f}, .radius = 0.14f + 0.03f * float(i % 3), .colour = 0x7FBF6A});
    return Picture(std::move(face));
}
}
