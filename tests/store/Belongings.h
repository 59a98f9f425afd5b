#pragma once
#include "game/foundation/types/ItemType.h"
#include <map>
#include <ostream>

namespace Marrowby
{
struct Furniture;

/// What the player owns in goods and racks, wherever they are: even in baskets that aren't paid for yet.
struct Belongings
{
    std::map<ItemType, int> units;
    int rackCents = 0; ///< what selling all racks would bring

    static Belongings InWorld(); ///< all that exists in the scene, listed or not
    static Belongings InFiles(); ///< what a start would find if the moment were saved now
    static int CentsFor(const Furniture& rack); ///< when it is sold
    int UnitCount() const;
    bool operator==(const Belongings&) const = default;
    friend std::ostream& operator<<(std::ostream& out, const Belongings& belongings);
};
}
