#pragma once
#include "game/foundation/types/AdCallLocation.h"
#include "game/foundation/types/AnalyticsTypes.h"
#include <string>

namespace Marrowby
{
/// An advertisement that has earned something.
struct PaidImpression
{
    double revenue = 0;
    std::string currency;
    AdType type = AdType::Undefined;
    std::string platform, network; ///< through which it came, and who served it
    std::string unit, format;      ///< as the platform calls them
    std::string revenueUnit = {};  ///< for the attribution service
};

/// Reports what advertisements earn.
namespace AdRevenueReport
{
void Count(const PaidImpression& impression); ///< the game's own sums and milestones, and the cloud
void Tell(const PaidImpression& impression, AdCallLocation location); ///< all other services
void TellOfBoard(const std::string& placement, double revenue, const std::string& currency); ///< not part of the game's own sums
}
}
