// Coverings for the roof, the walls and the floor.
#include "bench/shopkeeper/Auditor.h"
#include "bench/shopkeeper/Chores.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLooks.h"
#include "game/guide/StoreFacts.h"

namespace Marrowby::Chores
{
namespace
{
// Gives back a copy, whose `purchased` stays as it was before the sale. Empty if nothing is left
// to buy for cash.
std::optional<LookOption> CheapestCovering()
{
    std::optional<LookOption> cheapest;
    for (int kind = 0; kind < Engine::kCountOf<CustomizationType>; ++kind)
        for (const LookOption& option : LookOptions(CustomizationType(kind)))
        {
            const bool isForSale = option.IsCovering() && option.purchaseType == PurchaseType::Cash && !option.purchased;
            // Among equal prices the first one found stays, so the choice doesn't waver between
            // visits.
            if (isForSale && (!cheapest || option.cost < cheapest->cost)) cheapest = option;
        }
    return cheapest;
}
}

// All conditions are checked before the computer is opened, so a false return has cost no time and
// touched nothing.
bool BuyCovering(Keeper& keeper)
{
    if (!ShopDataManager::Get().SerivcesPurcashed(ServicesType::Customization)) return false;
    const std::optional<LookOption> covering = CheapestCovering();
    if (!covering || !CanTreatHimself(keeper, covering->cost)) return false;

    using enum CustomizationType;
    keeper.OpenComputer(ShopPanelType::Customize);
    // Roof and outer walls are in one section, every other covering in the other. The option can
    // be tapped only once its section is shown.
    keeper.Tap(covering->type == ExteriorTop || covering->type == ExteriorWall ? "LooksOutside" : "LooksInside");
    keeper.Tap(covering->NameTerm());
    keeper.Pay("LookBuy", covering->cost);
    // The list is read afresh, since the copy in `covering` can't show whether the purchase went
    // through.
    if (!LookOptions(covering->type)[size_t(covering->index)].purchased) keeper.auditor.ReportMissing(covering->NameTerm());
    keeper.auditor.NotePurchase(covering->NameTerm());
    // The computer is away for a while after the purchase, and CloseComputer needs it back on the
    // screen.
    keeper.Await("the computer to come back", StoreFacts::IsComputerOpen, 5);
    keeper.world.Advance(1);
    keeper.CloseComputer();
    return true;
}
}
