// Presses on things that belong to other parts of the game: whether they count, and who handles them.
#include "engine/core/Log.h"
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerOutline.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/customers/till/ServingLesson.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/TipJarPanelBase.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/IShopExperience.h"
#include "game/kit/SoundManager.h"
#include "game/kit/Toasts.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/Gate.h"
#include "game/play/Kitten.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/rewards/presents/FreeGoodsManager.h"
#include "game/rewards/presents/FreeGoodsUiHandler.h"
#include "game/rewards/presents/LocationedRewardPropBase.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/cleaning/tools/CleaningToolManager.h"
#include "game/staff/EMS.h"
#include "game/staff/EmployeeInteraction.h"
#include "game/store/racks/AutoRefillPanelHandler.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/Rack.h"

namespace Marrowby
{
namespace
{
/// A store that was closed because of dirt stays closed until it is clean.
bool IsTooDirtyToOpen()
{
    // The cleanliness is asked for only while the flag is 1. The first check that finds the shop
    // clean clears the flag, so dirt that appears later does not block opening here.
    if (Prefs::ShopUnCleanForOpen() != 1) return false;
    if (!TrashManager::Get().ShopIsCleaned()) return true;
    Prefs::SetShopUnCleanForOpen(0);
    return false;
}

/// The lesson about serving goes on where it was left; it needs a customer.
void ResumeCheckoutTutorial(const CashCounterBase& counter)
{
    constexpr int kItemTapped = 2;
    namespace Preferences = Engine::Preferences;
    // Any state other than the tapped one is set back to 0. The lesson is then shown again only if
    // the move was recorded, goods lie on this counter and no customer has been processed yet.
    if (Preferences::GetInt("SelectItems") != kItemTapped)
    {
        Preferences::SetInt("SelectItems", 0);
        if (Preferences::GetInt("SelectItemsMoved") == 1 && counter.HasItems() && Prefs::CustomerProcessed() == 0)
            ServingLesson::ShowCheckOutTutorial(true);
    }
    // A customer is sent only when the step was reported as completed here and the shop is empty;
    // otherwise the lesson would wait with nobody to serve.
    if (!AlertSystem::Get().CompleteIfActive(AlertName::StartCheckOut)) return;
    if (CustomerAIManager& customers = CustomerAIManager::Get(); !customers.HaveCustomersInShop()) customers.SendCustomerImmediately();
}
}

// The common gate for presses. With checkUI set, a pointer over a button blocks the press; callers
// that act without a pointer pass false.
bool InteractionSystem::TakesPresses(bool checkUI) const
{
    return CanInteract() && !IsAnyExtraGUIPanelOn() && !(checkUI && isMouseOverButton);
}

// The null test matters: without it a null press would equal an empty view and be let through.
bool InteractionSystem::MayPress(const Interactable* pressed, bool checkUI) const
{
    return TakesPresses(checkUI) && pressed && interactionInView == pressed;
}

// A forced opening skips the aim and the panel check, but still needs interaction to be allowed
// and a thing to open.
bool InteractionSystem::MayOpen(const Interactable* pressed, bool forceOpen) const
{
    return forceOpen ? CanInteract() && pressed : MayPress(pressed, false);
}

void InteractionSystem::ShopOpenCloseClicked(Interactable* gate, bool checkUI)
{
    if (!TakesPresses(checkUI)) return;
    // Stands before the aim check, so the player learns of the dirt without looking at the gate.
    // The rest of the method needs the gate in view.
    if (IsTooDirtyToOpen()) return Refuse(LocalizationType::ShopUncleand); // even from afar
    if (interactionInView != gate) return;
    AlertSystem::Get().CompleteIfActive(AlertName::StoreOpen);
    if (Prefs::ShopDayEnd())
    {
        Prefs::SetTotalDeliveryBoyInADay(0); // first; otherwise yesterday's limit would keep the morning's courier away
        // Raised while the day-end flag is still set, so listeners that read the flag see the old
        // day; it is cleared right after.
        shopDayEnd.Raise();
        Prefs::SetShopDayEnd(false);
    }
    static_cast<Gate*>(gate)->ShopOpenCloseClicked();
    HideActionHand();
}

void InteractionSystem::StoreLaptopClicked(Interactable* laptop, bool checkUI)
{
    if (!MayPress(laptop, checkUI)) return;
    // Without a shop instance no panel opens, but the hint still goes away and the tutorial step
    // is still reported.
    if (IShopExperience* computer = IShopExperience::Instance()) computer->OpenShopPanel(ShopPanelType::MainMenu);
    HideActionHand();
    AlertSystem::Get().CompleteIfActive(AlertName::LaptopInteractToOpenShop);
}

void InteractionSystem::KittenClicked(Interactable* kitten, bool checkUI)
{
    // MayPress compares pointers and not types, so the unchecked cast relies on the caller to pass
    // a Kitten. The same holds for the other static casts of pressed things here.
    if (MayPress(kitten, checkUI)) static_cast<Kitten*>(kitten)->Pet(true);
}

// An empty shelf leads to the refill panel, a stocked one to the price panel. A tag without a
// product type opens neither, and a shelf whose rack is not accessible is refused before both.
void InteractionSystem::PriceTagClicked(Interactable* pressed, bool forceOpen)
{
    if (!MayOpen(pressed, forceOpen)) return;
    auto& tag = static_cast<PriceTag&>(*pressed);
    // A tag may have no shelf. It then skips the rack and stock checks and goes by its item type
    // alone.
    const ProductShelf* shelf = tag.productShelf.Get();
    if (shelf && !shelf->GetRack()->isAccessible) return Refuse(LocalizationType::FridgeBlock);

    UIManager& hub = UIManager::Get();
    if (shelf && !shelf->HaveItems())
    {
        tag.ShowEmpty();
        if (tag.itemType != ItemType::None) SceneRef<AutoRefillPanelHandler>()->OpenPanel(&tag);
    }
    else if (tag.itemType != ItemType::None)
    {
        AlertSystem::Get().CompleteIfActive(AlertName::PriceAdjust);
        hub.ShowPriceChangePanelImproved(tag.itemType);
        Toasts::SetToastText(LocalizationType::SetPriceSlider);
    }
    HideActionHand();
}

// Counters and machines

void InteractionSystem::CashCounterClicked(Interactable* pressed, bool checkUI)
{
    if (!MayPress(pressed, checkUI)) return;
    auto& counter = static_cast<CashCounterBase&>(*pressed);
    // The exchange reads and clears the flag in one step: the first press after building is used
    // up here, and the next one activates the counter.
    if (std::exchange(counter.isMachineBuilding, false)) return;
    // A counter that offers no action is refused, except a Self counter, which goes on to
    // Activate.
    if (counter.Verb() == ActionVerb::None && counter.cashCounterType != CashCounterType::Self)
        return Refuse(LocalizationType::CashierServesHere);
    HideActionHand();
    counter.Activate();
    ResumeCheckoutTutorial(counter);
}

void InteractionSystem::ArcadeMachineClicked(Interactable* pressed, bool checkUI)
{
    // With a build asset in hand the press is not for the machine, so it is dropped before the
    // building flag is touched.
    if (!MayPress(pressed, checkUI) || IsBuildAssetInHold()) return;
    auto& machine = static_cast<ArcadeMachineAsset&>(*pressed);
    if (std::exchange(machine.isMachineBuilding, false)) return;
    machine.Activate();
    HideActionHand();
}

void InteractionSystem::TipJarClicked(Interactable* jar, bool forceOpen)
{
    // Goes through MayOpen so the jar can also be opened by force, without being aimed at.
    if (!MayOpen(jar, forceOpen)) return;
    if (TipJarPanelBase* panel = TipJarManager::Get().Panel()) panel->OpenPanel();
}

void InteractionSystem::ShowHandIconAccordingToItem() { ServingLesson::PointAtItem(); }
void InteractionSystem::ShowHandIconAccordingToCash() { ServingLesson::PointAtPayment(); }

// People

void InteractionSystem::EmployeeClicked(Interactable* pressed, bool checkUI)
{
    // Needs empty hands, so a press made while carrying something opens no staff panel.
    if (!MayPress(pressed, checkUI) || interactionPicked) return;
    Engine::Log::Info("Employee Clicked.........");
    const auto& employee = static_cast<EmployeeInteraction&>(*pressed);
    EmployeeUIManager& panels = *EMS::Get().uiManager;
    // With central hiring one panel serves whatever the employee's state. Otherwise a hired or
    // working one gets the firing panel, a fired one the hiring panel, and any other state opens
    // nothing.
    if (EMS::Get().HiresCentrally()) panels.ShowEmployeePanel(employee.data);
    else if (employee.data->IsHiredOrWorking()) panels.OpenStreetFiringPanel(employee.data);
    else if (employee.data->employeeCommonState == EmployeeCommonState::Fired) panels.OpenStreetHiringPanel(employee.data);
}

void InteractionSystem::CashierClicked(Interactable* cashier, bool checkUI)
{
    // The press has no effect of its own beyond taking away the hand hint.
    if (MayPress(cashier, checkUI)) HideActionHand();
}

void InteractionSystem::ShelverClicked(Interactable* shelver, bool checkUI) { CashierClicked(shelver, checkUI); }

void InteractionSystem::CustomerClicked(Interactable* customer, bool checkUI)
{
    if (!MayPress(customer, checkUI)) return;
    // The customer handles the press itself; the hint is hidden afterwards, whatever came of it.
    static_cast<CustomerOutline*>(customer)->CustomerClicked();
    HideActionHand();
}

void InteractionSystem::VipCustomerClicked(Interactable* customer, bool checkUI)
{
    // Like the staff panels, this asks for empty hands, while ordinary customers can be pressed
    // with something held.
    if (!MayPress(customer, checkUI) || interactionPicked) return;
    VipCustomerManager::Get().OnInteract();
    Engine::Log::Info("Vip Customer Clicked.........");
}

// Rewards

void InteractionSystem::LocationedRewardClicked(Interactable* pressed, bool forceOpen)
{
    // Anything that is not a reward prop casts to null, which MayOpen rejects with or without
    // forceOpen.
    if (auto* prop = dynamic_cast<LocationedRewardPropBase*>(pressed); MayOpen(prop, forceOpen)) prop->RVClick();
}

void InteractionSystem::FreeGoodsInteractionClicked(bool checkUI)
{
    // Works on whatever is in view, so an empty view fails in MayPress before the panel is looked
    // up.
    if (!MayPress(interactionInView.Get(), checkUI) || interactionPicked) return;
    if (const auto& panel = FreeGoodsManager::Get().freeGoodsUiHandler) panel->CallOpenPanel();
}

void InteractionSystem::RewardGiftClicked(Interactable*, bool) {} // it is only there to be looked at

/// The shelf is for show: tools are picked up where the dirt is.
void InteractionSystem::CleaningToolDisplayShelfClicked(Interactable* shelf, bool checkUI)
{
    if (!MayPress(shelf, checkUI)) return;
    SoundManager::Get().PlayTapSound();
    Toasts::ShowToast(AboutTools(), true);
}
}
