#pragma once
#include "game/customers/Destination.h"
#include "game/foundation/types/EmployeeType.h"
#include <array>
#include <memory>

namespace Marrowby
{
/// Where the staff stand, come from and fetch boxes. The ways between are found on the walking ground, because the player builds
/// everywhere.
class EmployeePathHandler
{
public:
    /// Taken for as long as somebody keeps it.
    using Spot = std::shared_ptr<const Destination>;

    static Destination Home(); ///< one of the street's ends, by chance
    static Destination HiringSpot(EmployeeType type);
    static Destination ShopEntryPoint();
    static Destination CashierShopExitPoint();
    static Destination IdlePoint(EmployeeType type); ///< who was at work when the game was left is found there
    static Destination DumpingPoint();               ///< before the bin
    static Destination DeliveryPoint();              ///< before the place where deliveries lie

    void PutUpHiringBoard(); ///< beside the hiring spots, unless it stands there

    // The first that is free, or none.
    Spot GetStrikePoint();
    Spot GetWaitPoint(); ///< for a cashier whose till the player uses

    /// The index of the first area in which the staff pick up a box that lies there.
    static std::optional<int> IsBoxInPickupAreaBounds(const glm::vec3& point);

private:
    std::array<std::weak_ptr<const Destination>, Engine::kCountOf<EmployeeType>> _strikePoints;
    std::array<std::weak_ptr<const Destination>, 2> _waitPoints;
    Engine::Ref<Engine::Object> _hiringBoard;
};
}
