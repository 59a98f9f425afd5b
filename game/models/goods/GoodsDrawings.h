#pragma once
#include "game/foundation/types/ItemType.h"
#include <string>

namespace Marrowby
{
/// An icon of its own for fruit or vegetables that no emoji shows; else empty.
std::string DrawnIcon(ItemType type);
}
