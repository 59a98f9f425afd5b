#pragma once
#include "game/models/goods/RackPlan.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// An empty rack: one model, and the colliders of each side. A single rack is its own side; a compound one has a child for each side, in
/// the order of `SidesOf`.
Engine::Tree BuildRack(RackType type, VariationType variation = VariationType::Single, DesignType design = DesignType::Default);

/// Converts from the space of a plan to that of a side's object.
constexpr glm::vec3 OnSide(const glm::vec3& inPlan) { return {-inPlan.x, inPlan.y, -inPlan.z}; }

struct TagLook
{
    std::string text, emoji;
    bool refills = false; ///< its shelf fills itself
    bool shines = false;  ///< its product can be upgraded
};
constexpr glm::vec3 kTagSize{0.34f, 0.15f, 0.012f}; // still 15 pixels high from 6 m away, on a screen of 720
Solids PriceTagSolids(const TagLook& look);

/// Labels on both edges of a storage shelf, in its own space, for what it holds.
Solids StorageLabelSolids(const ShelfRoom& shelf, const std::string& name, const std::string& emoji);

/// A roll of a season's wrap. It lies on its origin.
Solids FilmSolids(DesignType design);
}
