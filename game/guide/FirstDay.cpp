/*
 * Judges from the state of the store whether a tutorial step still needs doing, and whether a new
 * player has run out of things to sell. IsWorkDone answers for one step at a time.
 * NeedsAnotherCrate only decides and GiveCrate only delivers, without asking whether a crate is
 * due; they share a stored count of crates. MarkAsDone writes the marks that a finished tutorial
 * would have left.
 */
#include "game/guide/FirstDay.h"
#include "engine/storage/Preferences.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreDay.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/Version.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/types/Places.h"
#include "game/guide/StoreFacts.h"
#include "game/kit/PrivacyPanelHandler.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertStep.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/MarketTutorial.h"
#include "game/ordering/OrderSystem.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/staff/EMS.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby::FirstDay
{
using namespace StoreFacts;

namespace
{
constexpr const char* FirstBoxPref = "FirstOrangeBox";

bool IsPriceSet()
{
    const ProductShelf* shelf = StockedShelf();
    const ShopDataManager& economy = ShopDataManager::Get();
    // Only the slider experience counts here; with any other, the step is never reported as done.
    return shelf && economy.PricingExperience() == ProductPricingExpType::slider && economy.GetItemDefaultSalePrice(shelf->itemType) > 0;
}

/// A player who has already bought what the money is for needn't earn it.
bool HasSecondLicence()
{
    const std::vector<AlertStep>& steps = TutorialContent::OfGame().shopAlerts;
    const auto step = std::ranges::find(steps, AlertName::NewLicence2Purchase, &AlertStep::name);
    // The step's index is the number of its licence. If the list has no such step, nothing is
    // skipped.
    return step != steps.end() && ShopDataManager::Get().GetProductLicense(step->index).purchased;
}

bool IsNothingLeftToBuild()
{
    // One rack standing is enough, even if another is still in its box.
    if (ShopAssetManager::Get().GetFurnitureCountFromAllRacks(RackType::DryRack, VariationType::Single, DesignType::Default) > 0)
        return true;
    // Without a standing rack, the step is over only when none can come any more: not from a box,
    // the player's hands or an order. Otherwise the player would be asked to build something that
    // isn't there.
    return !BoxWithRack(RackType::DryRack) && !Hands::Get().IsBuildAssetInHold() && !IsAnythingOnOrder();
}

/// The lesson about training would wait for the first customer of a cashier who has left, and all later lessons would wait behind it.
bool IsCashierGone() { return !EMS::Get().IsEmployeeHired(EmployeeType::Cashier) && !EMS::Get().IsAnyEmployeeOnStrike(); }
}

// Each answer relies on the earlier steps being done: before any crate has come, for instance,
// DumpEmptyBox would count as done, as there is no empty box. Steps without a line here return
// false and are left to the player.
bool IsWorkDone(AlertName name)
{
    using enum AlertName;
    const ShopDataManager& economy = ShopDataManager::Get();
    // Goods on a shelf count too, since their box must have been picked up before.
    if (name == BoxPick) return HeldProductBox() || StockedShelf();
    // Stocking a part isn't enough: the step lasts until no box with goods is left.
    if (name == ProductPlace) return StockedShelf() && !BoxWithGoods();
    if (name == DumpEmptyBox) return !EmptyBox();
    if (name == PriceAdjust || name == SliderPriceChange) return IsPriceSet();
    if (name == StoreOpen) return StoreDay::shopOpen;
    if (name == StartCheckOut) return Hands::anyCounterActivatedByUser;
    // Without firstLoaded, orders that haven't been loaded yet would look like a delivery that has
    // arrived.
    if (name == DeliveryWaiting) return OrderSystem::Get().firstLoaded && !IsAnythingOnOrder();
    if (name == PickUpDelivery) return !BoxWithGoods() && !IsAnythingOnOrder();
    if (name == NewLicencePurchase) return economy.GetProductLicensePurchased();
    // Looks only at orders for the gift, so other purchases on their way don't hold up the step.
    if (name == DeliveryWaiting2) return OrderSystem::Get().GetOrderCountOfType(MarketTutorial::kGift.index, OrderType::Furniture) == 0;
    if (name == NewFurniturePlace) return IsNothingLeftToBuild();
    if (name == Earn200) return HasSecondLicence();
    if (name == EmsTutorialUpgrade) return IsCashierGone();
    if (name == LitterPick) return TrashManager::Get().litterEmitter.NoLitters(); // it was picked up before its turn
    if (name == LitterDump) return !Hands::Get().IsLitterInHold(); // it was dropped on the way
    if (name == PlaceFridge) return ShopAssetManager::Get().GetRack(RackType::Fridge);
    return false;
}

int CratesGiven() { return Engine::Preferences::GetInt(FirstBoxPref); }

void GiveCrate()
{
    constexpr float kFallsFrom = 1.2f; // metres
    // The count is stored, so it outlasts a restart, and NeedsAnotherCrate can tell the first
    // crate from later ones.
    Engine::Preferences::SetInt(FirstBoxPref, CratesGiven() + 1);
    BoxDataManager::Get().SpawnProductBox(ItemType::Apple)->DropFrom(Places::kFirstCrate + glm::vec3(0, kFallsFrom, 0));
}

// The tests run from general to particular. First the tutorial must be running and a rack have
// room, then there must be no goods in a box, on a shelf or on order. During the laptop step a
// second crate comes even with customers queuing, but only while the count is 1; from 2 on, the
// ordinary tests below decide.
bool NeedsAnotherCrate()
{
    const AlertSystem& tutorial = AlertSystem::Get();
    if (!tutorial.CanStartInteractions() || tutorial.IsAllStepCompleted_FTUE() || !RackWithRoomFor(ItemType::Apple)) return false;
    if (BoxForShelf() || StockedShelf() || AreGoodsOnOrder()) return false;
    // It sells while the player learns to order: the clock doesn't wait for slow readers.
    if (tutorial.IsActive(AlertName::LaptopInteractToOpenShop) && CratesGiven() == 1) return true;
    if (CashCounterManager::Get().AnyCustomerInAnyCounterQueue()) return false; // they pay for the next box
    // Once the laptop can be used, a player with money can order, so only a broke one gets a
    // crate. Before that, it waits until the shop is empty.
    return tutorial.CanUseLaptop() ? IsBroke() : !CustomerAIManager::Get().HaveCustomersInShop();
}

void MarkAsDone()
{
    const auto mark = [](std::string_view key) { Engine::Preferences::SetInt(key, 1); };
    mark(PrivacyPanelHandler::PrivacyPolicyAcceptedKey);
    // Only "0" is replaced; a version noted earlier stays.
    if (Prefs::ChangeLogVersion() == "0") Prefs::SetChangeLogVersion(std::string(kVersion)); // they began with this version
    Prefs::SetSelectedLanguage(Prefs::SelectedLanguage()); // once it is stored, the player isn't asked
    // The name of each step is also the key of its mark, so renaming a step would orphan the marks
    // already stored.
    for (const AlertStep& step : TutorialContent::OfGame().shopAlerts) mark(Engine::NameOf(step.name));
    mark(Engine::NameOf(AlertName::TasksTut));
}
}
