#pragma once
#include "engine/core/NotBuilt.h"
#include <glm/vec3.hpp>
#include <optional>

namespace Marrowby
{
/// Where the staff walk and fetch boxes.
class EmployeePathHandler
{
public:
    /// The index of the first area in which the staff pick up a box that lies there.
    std::optional<int> IsBoxInPickupAreaBounds(const glm::vec3& point) const { NOT_BUILT("where the staff fetch boxes"); return {}; }
};
}
