#pragma once
#include "game/scene/Solids.h"

namespace Marrowby
{
/// What a surface is made of. The player chooses among several.
struct Finish
{
    Colour colour;
    Colour panel;      ///< of the lower part of a wall
    Picture picture;   ///< none: plain
    float repeat = 2;  ///< metres after which the picture starts anew
};

enum class Surface : uint8_t
{
    ExteriorTop,
    ExteriorWall,
    Floor,          ///< also the strip along the walls
    InteriorWall,
    InteriorPanel   ///< painted with the wall
};

/// Stands beside a model whose solids all have one finish.
class Paintable : public Engine::Component
{
public:
    explicit Paintable(Surface surface) : surface(surface) {}
    const Surface surface;
    void Paint(const Finish& finish);
};

/// Paints every such surface of the tree, hidden ones too.
void PaintAll(Engine::Object& top, Surface surface, const Finish& finish);

// The look of a new store.
Finish DefaultFinish(Surface surface);
/// An object whose solids are of that surface, in the default finish.
Engine::Tree Painted(std::string name, Surface surface, Solids solids);
}
