// Presents in the store and the goods of the stand.
#include "bench/shopkeeper/Chores.h"
#include "game/rewards/presents/FreeGoodsManager.h"
#include "game/rewards/presents/FreeGoodsRewardHandler.h"
#include "game/rewards/presents/LocationedRewardPropBase.h"
#include "game/rewards/presents/RVManager.h"
#include "game/store/ShopAssetManager.h"

namespace Marrowby::Chores
{
namespace
{
bool WouldTake(const Keeper& keeper, int energy)
{
    // If he asks for advertisements, the price doesn't matter. Otherwise the offer must have a
    // price in energy, and IdleEnergy must cover it; a price of zero means that it can't be had
    // this way.
    return keeper.takesOffers && (keeper.AsksForAds() || (energy > 0 && IdleEnergy(keeper) >= energy));
}

/// For an advertisement if he watches any, otherwise for energy.
void WalkUpAndTake(Keeper& keeper, Interactable& offer)
{
    keeper.AimAt(offer);
    keeper.Press(Engine::Key::E);
    // The advertisement's button also serves as the sign that the offer is open, even for someone
    // who will pay with energy.
    keeper.Await("the offer", [] { return Keeper::CanTap("WatchAd"); });
    if (!keeper.TryAd("WatchAd")) keeper.Tap("SpendEnergy");
    keeper.world.Advance(0.5);
}
}

bool TakePresent(Keeper& keeper)
{
    for (const RVsOfferDatum* offer : RVManager::Get().GetActiveOffers())
    {
        // An offer that is too dear is passed over and the next one tried. He takes one per call.
        if (!WouldTake(keeper, offer->EnergyPrice())) continue;
        WalkUpAndTake(keeper, offer->Prop());
        return true;
    }
    return false;
}

bool TakeStandGoods(Keeper& keeper)
{
    FreeGoodsRewardHandler& stand = *FreeGoodsManager::Get().freeGoodsRewardHandler;
    const int energy = FreeGoodsManager::Test().claimEnergy;
    // Goods without a shelf would have nowhere to go, so he leaves the stand alone until there is
    // one.
    const auto hasShelf = [&] { return ShopAssetManager::Get().GetProductRackAndShelf(stand.Product()).second; };
    if (!stand.IsActiveAndEnabled() || !WouldTake(keeper, energy) || !hasShelf()) return false;
    WalkUpAndTake(keeper, stand);
    return true;
}
}
