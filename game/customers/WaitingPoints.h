#pragma once
#include "engine/time/Routine.h"
#include <glm/glm.hpp>
#include <optional>

namespace Marrowby
{
class CustomerBase;

/// One attempt to find a spot on the sales floor where this customer can wait: within reach, clear of the door, the counters and
/// the computer's table, and not another customer's `roamingPoint`.
std::optional<glm::vec3> TryRandomPointInShop(const CustomerBase& customer);

/// Tries once a frame, up to 100 times, and moves the customer's `roamingPoint` to the spot. If none is found, that stays as it was.
Engine::Routine GetRandomPointInShop(CustomerBase* customer);
}
