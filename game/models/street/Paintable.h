#pragma once
#include "game/foundation/types/ShopCustomizationSO.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// Parts of the store whose look the player chooses.
enum class StoreSurface : uint8_t
{
    ExteriorTop,
    ExteriorWall,
    Floor,        ///< including the strip along the walls
    InteriorWall,
    InteriorPanel, ///< the lower part of a wall
    InteriorFrieze ///< a paler band below the ceiling; both are painted with the wall
};

/// Stands beside a model whose solids are all covered with one material.
class Paintable : public Engine::Component
{
public:
    explicit Paintable(StoreSurface surface) : surface(surface) {}
    const StoreSurface surface;
    void Paint(const Material& material);
};

/// An object that is painted later.
Engine::Tree Painted(std::string name, StoreSurface surface, Solids solids);

/// Covers every such surface of the tree, including hidden ones.
void PaintAll(Engine::Object& top, StoreSurface surface, const Material& material);
}
