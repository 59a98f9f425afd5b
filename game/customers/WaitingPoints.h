#pragma once
#include "engine/time/Routine.h"
#include <glm/glm.hpp>
#include <optional>

namespace Marrowby
{
class CustomerBase;

/// One try for a spot of the sales floor on which this customer can stand about: one that it can walk to, out of the way of the
/// door, the counters and the computer's table, and not another customer's `roamingPoint`.
std::optional<glm::vec3> TryRandomPointInShop(const CustomerBase& customer);

/// Tries once a frame, up to 100 times, and moves the customer's `roamingPoint` to the spot. Without one, that stays as it was.
Engine::Routine GetRandomPointInShop(CustomerBase* customer);
}
