#pragma once
#include "engine/visual/Solid.h"
#include <vector>

namespace Engine
{
/// The triangles of a shape of size 1, shared by all solids of that shape.
///
/// Boxes are balls whose eight parts are pulled apart: a corner lies at core * (size - 2 * rounding) + normal * rounding. Of other
/// shapes it lies at core * size.
struct UnitSolid
{
    struct Corner { glm::vec3 core, normal; glm::vec2 uv; bool second; }; ///< second: has the solid's second colour
    std::vector<Corner> corners;
    std::vector<uint32_t> plain, painted; ///< painted: where a picture goes

    /// Fineness is the number of segments around a bent edge of a box, or all around another shape. Roofs have none of this.
    static const UnitSolid& Of(Shape shape, int fineness);

    static constexpr float kRim = 1.0f / 256; ///< share of a picture that is left out: keeps its opposite edge from shining through
};
}
