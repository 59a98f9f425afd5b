// The courier's bag: filled at the shelves, handed over in the street.
#include "game/foundation/Prefs.h"
#include "game/player/InteractionSystem.h"
#include "game/player/ScreenArrowHandler.h"
#include "game/store_services/delivery/DeliveryBag.h"
#include "game/store_services/delivery/DeliveryBoy.h"
#include "game/store_services/delivery/DeliveryData.h"
#include "game/store_services/delivery/DeliveryOrderUI.h"
#include "game/store_services/delivery/OnlineDeliveryManager.h"
#include "game/store_world/BoxDataManager.h"
#include "game/store_world/ShopAssetManager.h"
#include "game/store_world/racks/ProductRack.h"
#include "game/store_world/racks/ProductShelf.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby
{
namespace
{
/// What the list of the order has promised, else what the units bring.
void KeepRewardFor(const DeliveryData& delivery)
{
    // The rules only supply the floor for the computed reward, so missing rules count as a floor
    // of 0.
    const OnlineDeliveryAbTest* rules = OnlineDeliveryManager::Get().onlineDeliveryAbTest;
    float reward = Prefs::CalculatedDeliveryReward();
    // Zero means that no reward was calculated before, and only then is one worked out from the
    // order itself.
    if (reward == 0) reward = DeliveryRewardFor(delivery.deliveryOrder, rules ? float(rules->minRewardValue) : 0);
    // A result of zero isn't written, so a reward stored earlier stays as it is.
    if (reward != 0) Prefs::SetOnlineDeliveryReward(reward);
}

/// Who has handed a bag over needs none of its steps any more. A step about something else goes on.
void EndDeliveryTutorial()
{
    using enum AlertName;
    // The mark of the last step stands for all three: the loop below sets it with the others, so
    // later handovers stop here.
    if (Engine::Preferences::GetInt(Engine::NameOf(OnlineDeliveryHandoverBox)) != 0) return;
    AlertSystem& tutorial = AlertSystem::Get();
    bool wasTeaching = false;
    for (const AlertName step : {OnlineDeliveryPickBox, OnlineDeliveryFillBox, OnlineDeliveryHandoverBox})
    {
        // The `|=` doesn't short-circuit, so the remaining steps are completed even after one has
        // turned out to be active.
        wasTeaching |= tutorial.CompleteIfActive(step);
        Engine::Preferences::SetInt(Engine::NameOf(step), 1);
    }
    // The arrow goes only if one of these steps was active; otherwise it may be pointing at
    // something for another step.
    if (wasTeaching && tutorial.screenArrowHandler) tutorial.screenArrowHandler->PointTowards(nullptr);
}
}

// The checks run from the rack to the shelf to the bag, and the first that fails picks the one
// message the player gets.
void InteractionSystem::FillDeliveryBag(DeliveryBag& bag, ProductShelf& shelf)
{
    using enum LocalizationType;
    if (!shelf.GetRack()->isAccessible) return Refuse(FridgeBlock);
    if (!shelf.HaveItems()) return Refuse(DeliveryBagShelfEmpty);
    if (!bag.isOpen) return AskToOpenBox();
    const ItemType product = shelf.itemType;
    // Both refusals leave shelf and bag as they were; the second question only tells a product of
    // the order that is complete from one that isn't on it.
    if (!bag.IsValidDeliveryOrder(product))
        return Refuse(bag.IsInValidItemType(product) ? DeliveryBagRightItemFull : DeliveryBagWrongShelf);

    Engine::Object* unit = shelf.GetNextItem();
    if (!unit) return;
    // The unit leaves the shelf's records only after the bag has accepted it. A refused one goes
    // back through `ReturnObject`, and nothing is saved.
    if (bag.PlaceItem(product, unit) != PlacementResult::Success) return shelf.ReturnObject();
    shelf.RemoveItem();
    ShopAssetManager::Get().SaveRack();
}

void InteractionSystem::HandBagToCourier(DeliveryBag& bag, Interactable& courier)
{
    // Without an order nothing is missing from the bag, but neither is there anything to pay for.
    const std::optional<DeliveryData> delivery = DeliveryDataManager::DeliveryData();
    if (!bag.isOnlineOrderDemandCompleted || !delivery || delivery->deliveryOrder.empty())
        return Refuse(bag.ContainAnyItem() ? LocalizationType::InCompleteDeliveryBox : LocalizationType::EmptyDeliveryBag);

    // The cast is unchecked, so callers must pass the courier and no other interactable.
    static_cast<DeliveryBoy&>(courier).PlaceItem(&bag);
    if (DeliveryOrderUI* list = DeliveryOrderUI::Instance()) list->ActivateUI(false, true);
    // `ShopOpenCloseClicked` sets this count back to 0 when a finished day is closed.
    Prefs::SetTotalDeliveryBoyInADay(Prefs::TotalDeliveryBoyInADay() + 1);
    KeepRewardFor(*delivery);
    OnlineDeliveryManager::Get().UnSpawnDeliverPerson();

    BoxDataManager::Get().RemoveBox(&bag);
    bag.CloseBox();
    // The hands are emptied before the event is raised, so its listeners no longer find the bag in
    // them.
    interactionPicked = nullptr;
    TriggerInteractionOutView();
    onInteractionPlaced.Raise();
    EndDeliveryTutorial();
}

void InteractionSystem::DeliveryPersonInteractionClicked(bool checkUI)
{
    // The thing in view is compared with itself, so only the general conditions of `MayPress`
    // count here, plus empty hands.
    if (!MayPress(interactionInView.Get(), checkUI) || interactionPicked) return;
    if (Prefs::HasOnlineDeliveryTutorialPlayed() && Prefs::OnlineDeliveryReward() > 0)
        OnlineDeliveryManager::Get().OpenDeliveryCompleteUIPanel();
}
}
