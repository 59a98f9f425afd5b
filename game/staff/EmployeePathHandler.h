#pragma once
#include "game/customers/Destination.h"
#include "game/foundation/types/EmployeeType.h"
#include <array>
#include <memory>

namespace Marrowby
{
/// Where the staff stand, come from and fetch boxes. The routes in between are found on the walking ground, because the player can
/// build anywhere.
class EmployeePathHandler
{
public:
    /// Taken for as long as somebody holds on to it.
    using Spot = std::shared_ptr<const Destination>;

    static Destination Home(); ///< a random end of the street
    static Destination HiringSpot(EmployeeType type);
    static Destination ShopEntryPoint();
    static Destination CashierShopExitPoint();
    static Destination IdlePoint(EmployeeType type); ///< whoever was at work when the game was closed starts there
    static Destination DumpingPoint();               ///< in front of the bin
    static Destination DeliveryPoint();              ///< in front of the deliveries

    void PutUpHiringBoard(); ///< beside the hiring spots, unless it is already there

    // The first that is free, or none.
    Spot GetStrikePoint();
    Spot GetWaitPoint(); ///< for a cashier whose till the player is using

    /// The index of the first area containing the point from which the staff fetch boxes.
    static std::optional<int> IsBoxInPickupAreaBounds(const glm::vec3& point);

private:
    std::array<std::weak_ptr<const Destination>, Engine::kCountOf<EmployeeType>> _strikePoints;
    std::array<std::weak_ptr<const Destination>, 2> _waitPoints;
    Engine::Ref<Engine::Object> _hiringBoard;
};
}
