// The courier: his bag, and what he pays for it.
#include "bench/shopkeeper/Chores.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/services/delivery/DeliveryBag.h"
#include "game/services/delivery/OnlineDeliveryManager.h"
#include "game/services/delivery/courier/DeliveryBoy.h"
#include "game/services/delivery/courier/DeliveryBoyHandler.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/Rack.h"
#include "tests/store/Survey.h"

namespace Marrowby::Chores
{
namespace
{
using Engine::Key;

/// None unless he stands at the kerb.
DeliveryBoy* WaitingCourier()
{
    // The courier is looked up only after the service says that he is there. Callers must expect
    // null.
    const OnlineDeliveryManager& service = OnlineDeliveryManager::Get();
    return service.IsPlayerInFrontOfShop() ? service.deliveryBoyHandler->deliveryBoy.Get() : nullptr;
}

/// The first with something that the bag lacks.
ProductShelf* ShelfForBag(const DeliveryBag& bag)
{
    for (ProductShelf* shelf : Survey::Shelves())
    {
        // He takes goods only from shelves that hold some and that he can reach, and leaves those
        // that refill themselves alone.
        const bool givesUnits = shelf->HaveItems() && !shelf->isAutoRefill && shelf->GetRack()->isAccessible;
        if (givesUnits && bag.IsValidDeliveryOrder(shelf->itemType)) return shelf;
    }
    return nullptr;
}

bool CanHandOver(const DeliveryBag& bag) { return WaitingCourier() && bag.IsOnlineOrderDemandCompleted(); }
}

bool FetchBag(Keeper& keeper)
{
    if (!WaitingCourier()) return false;
    for (DeliveryBag* bag : Survey::BoxesLyingAbout<DeliveryBag>())
    {
        // A bag is picked up only if FillBag has a next step for it, either a shelf to take from
        // or a courier to give it to. Otherwise he would stand there with full hands and nothing
        // to do.
        if (!ShelfForBag(*bag) && !CanHandOver(*bag)) continue;
        keeper.Take(*bag);
        return true;
    }
    return false;
}

bool FillBag(Keeper& keeper)
{
    const DeliveryBag* bag = Keeper::Holds<DeliveryBag>();
    if (!bag) return false;
    // One press per call: the next call looks for a shelf again, as the bag's needs have changed.
    // Handing over comes second, when no shelf has anything more for it.
    if (ProductShelf* shelf = ShelfForBag(*bag))
    {
        if (!bag->IsOpen()) keeper.Press(Key::F);
        keeper.Face(*shelf, *shelf);
        keeper.Press(Key::E);
    }
    else if (CanHandOver(*bag))
    {
        // CanHandOver has just found the courier and no time has passed since, so the pointer
        // isn't null.
        keeper.AimAt(*WaitingCourier());
        keeper.Press(Key::E);
        keeper.Await("the courier to take the bag", std::not_fn(Keeper::InHands));
        keeper.world.Advance(1.5); // it flies onto the bike
    }
    else return false;
    return true;
}

bool ClaimFromCourier(Keeper& keeper)
{
    DeliveryBoy* courier = WaitingCourier();
    // He may be waiting for his bag and owe nothing yet; then this chore leaves him to FetchBag
    // and FillBag.
    if (!courier || !courier->OffersReward()) return false;
    keeper.AimAt(*courier);
    keeper.Press(Key::E);
    keeper.world.Advance(1);
    keeper.TryAd("WatchAd");
    // The reward is read only now, after the advertisement, so that Claim is tapped only if
    // something is still to be had.
    if (Prefs::OnlineDeliveryReward() > 0) keeper.Tap("Claim");
    keeper.world.Advance(0.5);
    return true;
}
}
