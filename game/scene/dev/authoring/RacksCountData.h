#pragma once
#include "game/foundation/types/FixtureTypes.h"
#include <vector>

namespace Marrowby
{
/// How many racks of each kind an author has counted, kept in a preference as "type,variation,design,count;...".
class RacksCountData
{
public:
    void LoadFromPrefs();   ///< skips entries that aren't four whole numbers
    void SaveRacks() const; ///< only those with a count above 0

    void AddRack(RackType rackType, VariationType variationType, DesignType designType, int rackCount);
    int GetRackCount(RackType rackType, VariationType variationType, DesignType designType) const;

private:
    using Kind = std::tuple<RackType, VariationType, DesignType>;
    struct RackCountData { Kind kind; int rackCount; };

    std::vector<RackCountData> _racks;
};
}
