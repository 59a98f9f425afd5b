// The courier's bag: filled at the shelves, handed over in the street.
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/services/delivery/DeliveryBag.h"
#include "game/services/delivery/DeliveryTutorial.h"
#include "game/services/delivery/OnlineDeliveryManager.h"
#include "game/services/delivery/courier/DeliveryBoy.h"
#include "game/services/delivery/panels/DeliveryOrderUI.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
// Moves one unit from shelf to bag. The checks run from the shelf to the bag, so the player hears
// of the first obstacle only, and nothing has moved when a press is refused.
void InteractionSystem::FillDeliveryBag(DeliveryBag& bag, ProductShelf& shelf)
{
    using enum LocalizationType;
    if (!shelf.GetRack()->isAccessible) return Refuse(FridgeBlock);
    if (!shelf.HaveItems()) return Refuse(DeliveryBagShelfEmpty);
    if (bag.WantsNothing()) return Refuse(bag.HintAtRack());
    if (!bag.IsOpen()) return AskToOpenBox();
    const ItemType product = shelf.itemType;
    if (!bag.IsValidDeliveryOrder(product))
        return Refuse(bag.IsInValidItemType(product) ? DeliveryBagRightItemFull : DeliveryBagWrongShelf);

    Engine::Object* unit = shelf.GetNextItem();
    if (!unit) return Refuse(ShelfAutoRefill);
    // The unit is only borrowed until the bag accepts it: a failure gives it back with
    // ReturnObject, and RemoveItem follows only on success.
    if (bag.PlaceItem(product, unit) != PlacementResult::Success) return shelf.ReturnObject();
    shelf.RemoveItem();
    ShopAssetManager::Get().SaveRack();
    // Still valid means the bag wants more of this product. If two are ordered, the first unit
    // returns here and a held press may go on; the second ends the repeating.
    if (bag.IsValidDeliveryOrder(product)) return;
    StopRepeating();
    ReportInteraction(); // a full bag has closed
}

void InteractionSystem::HandBagToCourier(DeliveryBag& bag, Interactable& courier)
{
    if (!bag.IsOnlineOrderDemandCompleted())
        return Refuse(bag.ContainAnyItem() ? LocalizationType::InCompleteDeliveryBox : LocalizationType::EmptyDeliveryBag);

    static_cast<DeliveryBoy&>(courier).PlaceItem(bag);
    DeliveryOrderUI::Get().ActivateUI(false);
    OnlineDeliveryManager::Get().CompleteDelivery();
    BoxDataManager::Get().RemoveBox(&bag);
    bag.CloseBox();
    // The hand is emptied before onInteractionPlaced is raised, since the player controller lets
    // go of its box on that event.
    interactionPicked = nullptr;
    TriggerInteractionOutView();
    onInteractionPlaced.Raise();
    DeliveryTutorial::BagHandedOver();
}

void InteractionSystem::DeliveryPersonInteractionClicked(bool checkUI)
{
    // Talking needs empty hands. The reward panel opens only when the tutorial has been played and
    // a reward is waiting.
    if (!MayPress(interactionInView.Get(), checkUI) || interactionPicked) return;
    if (Prefs::HasOnlineDeliveryTutorialPlayed() && Prefs::OnlineDeliveryReward() > 0)
        return OnlineDeliveryManager::Get().OpenDeliveryCompleteUIPanel();
    interactionInView->BaseInteract(true); // he says it again
}
}
