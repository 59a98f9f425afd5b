#pragma once
#include "game/foundation/types/ItemType.h"
#include <string>

namespace Marrowby
{
/// A drawn icon for fruit or vegetables that have no emoji; otherwise empty.
std::string DrawnIcon(ItemType type);
}
