/*
 * Opens and closes the courier's panels and handles their two ways of paying, energy and
 * advertisements. The HUD's buttons move out when a panel opens and back when it closes. An
 * advertisement ends later, so the action that it earns is kept in the panel until then.
 */
#include "game/services/delivery/panels/CourierPanel.h"
#include "engine/text/Icons.h"
#include "engine/visual/ModelIcon.h"
#include "game/economy/Purse.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/ads/AdsManager.h"
#include "game/models/services/CourierModel.h"
#include "game/models/services/DeliveryBagModel.h"

namespace Marrowby
{
void CourierPanel::CallOpenPanel()
{
    if (IsPanelActive()) return;
    Prepare();
    HUDButtonHolder::Instance()->MoveHoldersInsideCanvas(false);
    OpenPanel();
}

void CourierPanel::CallClosePanel()
{
    if (!IsPanelActive()) return;
    // An advertisement that ends after this finds no action and gives nothing.
    _onWatched.reset();
    ClosePanel();
    HUDButtonHolder::Instance()->MoveHoldersInsideCanvas(true);
}

std::string CourierPanel::PictureOf(CourierPose pose)
{
    const std::string name = fmt::format("courier {}", int(pose));
    const auto build = [pose] {
        Engine::Tree courier = BuildCourier();
        PoseCourier(*courier, pose, 0.2f);
        BagPlaceOf(*courier).Attach(BuildDeliveryBag());
        return courier; };
    // The icon is made at the first request for a pose and found by its name from then on.
    if (!Engine::Icons::Find(name)) Engine::AddModelIcon(name, {"", build}, pose == CourierPose::Ride ? -90 : -48, 7);
    return name;
}

bool CourierPanel::PayEnergy(int cost)
{
    if (!Purse::HasEnoughEnergy(cost, true)) return false;
    Purse::DeductEnergy(cost, EnergySinkType::OnlineDelivery);
    return true;
}

void CourierPanel::PlayAd(Engine::Action onWatched)
{
    _onWatched = std::move(onWatched);
    AdsManager::Get().PlayRewardedAd(AdCallLocation::OnlineDelivery, {this, &CourierPanel::OnAdEnded});
}

void CourierPanel::OnAdEnded(bool watched)
{
    // The action is moved out before it runs: it may close the panel, which resets the member, and
    // the function would be destroyed while running. This also keeps it from running twice.
    if (const std::optional<Engine::Action> onWatched = std::exchange(_onWatched, std::nullopt); onWatched && watched) (*onWatched)();
}
}
