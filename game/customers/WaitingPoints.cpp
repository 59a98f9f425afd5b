/*
 * Finds a free spot on the sales floor by drawing random points and dropping those that fail a
 * test. The routine makes one draw per frame, which spreads the path searches out over time, and
 * ends at the first draw that passes.
 */
#include "game/customers/WaitingPoints.h"
#include "engine/objects/World.h"
#include "engine/walking/WalkingGround.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/foundation/types/Places.h"
#include "game/store/ShopLaptop.h"
#include "game/store/fixtures/FloorPlan.h"

namespace Marrowby
{
namespace
{
constexpr int kPointTries = 100;
constexpr float kNearestGround = 0.5f, kElbowRoom = 0.9f; // metres
constexpr Places::Area kWayInAndOut = Places::kDoorway.Grown(0.5f, 1.5f);

bool IsInTheWay(const glm::vec3& point)
{
    const auto* laptopTable = Engine::World::Current().Find<ShopLaptop>();
    return kWayInAndOut.Contains(point) || CashCounterManager::Get().IsPointWithinAnySafeArea(point) ||
           (laptopTable && laptopTable->IsPointWithinSafeArea(point));
}

bool IsPointSameForAnotherCustomer(const glm::vec3& point, const CustomerBase& customer)
{
    // The customer himself is left out, or his own present spot would rule out the floor around
    // it. Another customer's spot 0.8 m away refuses the point; one at 1 m doesn't.
    return std::ranges::any_of(CustomerAIManager::Get().CustomersInShop(), [&](const Engine::Ref<CustomerBase>& other) {
        return other.Get() != &customer && other->roamingPoint && glm::distance(other->roamingPoint->Position(), point) < kElbowRoom; });
}
}

std::optional<glm::vec3> TryRandomPointInShop(const CustomerBase& customer)
{
    const Engine::WalkingGround& ground = *Engine::WalkingGround::Current();
    const glm::vec3 drawn = FloorPlan::RandomPoint();
    const std::optional<glm::vec3> point = ground.Nearest(drawn, kNearestGround);
    // The tests look at the point on the walking ground, which may lie up to 0.5 m from the drawn
    // one. The path search comes last, so a draw refused here doesn't cost one.
    if (!point || IsInTheWay(*point) || IsPointSameForAnotherCustomer(*point, customer)) return std::nullopt;
    return ground.FindPath(customer.Owner()->Position(), *point).complete ? point : std::nullopt;
}

Engine::Routine GetRandomPointInShop(CustomerBase* customer)
{
    // `customer` is a plain pointer used again after each wait, so he has to outlive the routine.
    for (int tries = 0; tries < kPointTries; ++tries)
    {
        if (const std::optional<glm::vec3> point = TryRandomPointInShop(*customer))
        {
            customer->roamingPoint = Destination{.place = *point};
            co_return;
        }
        co_await Engine::NextFrame();
    }
}
}
