#pragma once
#include "engine/core/Colour.h"
#include "engine/visual/Picture.h"
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

namespace Engine
{
/// Each fills the box of its size; round ones stand upright.
enum class Shape : uint8_t
{
    Box,      ///< rounded edges; a rounding of half its smallest side makes a pill. Soft shadows fall on boxes that are large
    Ball,
    Cylinder,
    Cone,     ///< with a blunt tip
    Dome,     ///< the upper half of a ball
    Roof,     ///< a ridge along x
    Can,      ///< the second colour is that of the rims and the lid
    Bottle,   ///< the second colour is that of the cap
    Fruit     ///< the second colour is that of the stem
};

constexpr Colour kNoTint{0x000000, 0.0f};

/// One solid of a model, in the object's own space: x right, y up, the front towards +z, in metres.
struct Solid
{
    Shape shape = Shape::Box;
    glm::vec3 position{0}; ///< of its centre
    glm::vec3 size{1};
    glm::quat rotation{1, 0, 0, 0};
    float rounding = 0.012f; ///< of a box
    Colour colour;           ///< see-through below an opacity of 1
    Colour second;           ///< of a glowing box, ball, cylinder, cone or dome: what it fades to at its underside, unless it is white
    float gloss = 0.1f;      ///< 0 is chalk, 1 is wet
    float glow = 0;          ///< above 0 it isn't lit but shines by itself; 1 shows the colour as it is
    Picture picture;         ///< on the front and the back; around round things
    float repeat = 0;        ///< metres after which the picture, a square one, repeats; if set, it covers all sides
    bool shadow = true;      ///< off for roofs and outer walls: a store is bright inside
};
}
