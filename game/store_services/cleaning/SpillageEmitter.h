#pragma once
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
/// Makes and lists the spills.
class SpillageEmitter
{
public:
    void SetSpillageCleanUpSign(bool shown) { NOT_BUILT("the signs on spills"); } ///< of all spills
};
}
