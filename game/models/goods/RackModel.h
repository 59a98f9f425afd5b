#pragma once
#include "game/models/goods/RackPlan.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// An empty rack: one model, and the colliders of each side. A single rack is its own side; a compound one has a child for each, in the
/// order of `SidesOf`.
Engine::Tree BuildRack(RackType type, VariationType variation = VariationType::Single, DesignType design = DesignType::Default);

/// From the space of a plan into that of a side's object.
constexpr glm::vec3 OnSide(const glm::vec3& inPlan) { return {-inPlan.x, inPlan.y, -inPlan.z}; }

struct TagLook
{
    std::string text, emoji;
    bool refills = false; ///< its shelf fills itself
    bool shines = false;  ///< its product can be upgraded
};
constexpr glm::vec3 kTagSize{0.34f, 0.15f, 0.012f}; // 6 m away still 15 pixels high on a screen of 720
Solids PriceTagSolids(const TagLook& look);

/// What a storage shelf holds, on both of its edges, in its own space.
Solids StorageLabelSolids(const ShelfRoom& shelf, const std::string& name, const std::string& emoji);

/// A roll of a season's wrap. It lies on its object.
Solids FilmSolids(DesignType design);
}
