// What the player does with a box in the hands: opening, filling, storing, setting down, throwing away.
#include "engine/core/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/HapticsManager.h"
#include "game/kit/SoundManager.h"
#include "game/kit/Toasts.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/street/Solids.h"
#include "game/ordering/Pricing.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/play/hands/PlayerInteractionController.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/services/delivery/DeliveryBag.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/boxes/FilmBox.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/fixtures/DecorAsset.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/Rack.h"
#include "game/store/racks/StorageShelf.h"
#include "game/store/trolley/BatteryConsumer.h"
#include "game/store/trolley/Trolley.h"
#include "game/store/trolley/TrolleyBatteryTutorial.h"

namespace Marrowby
{
namespace
{
// Picks the message that sends the player to the right kind of rack, from the rack type the
// economy records for the product. A product recorded under Storage leaves the switch and gets the
// general CannotPlace.
LocalizationType WhereItBelongs(ItemType product)
{
    switch (ShopDataManager::Get().GetItemRackType(product))
    {
    case RackType::VegetableRack: return LocalizationType::PlacementErrorFruit;
    case RackType::DryRack: return LocalizationType::PlacementErrorDry;
    case RackType::Fridge: return LocalizationType::PlacementErrorFridge;
    case RackType::Freezer: return LocalizationType::PlacementProductFreezer;
    case RackType::Deli: return LocalizationType::PlacementErrorDeli;
    case RackType::Storage: break;
    }
    return LocalizationType::CannotPlace;
}

// Turns a shelf's refusal into the message for the player. Only RackNotSupported depends on the
// product, because the player has to hear which rack would take it. Refill and shelver share one
// message, and Success comes out as None.
LocalizationType ReasonOf(PlacementResult refusal, ItemType product)
{
    switch (refusal)
    {
    case PlacementResult::Success: break;
    case PlacementResult::RackNotSupported: return WhereItBelongs(product);
    case PlacementResult::NoSpaceAvailable: return LocalizationType::NoSpace;
    case PlacementResult::ProductNotSame: return LocalizationType::SameProductsShelf;
    case PlacementResult::ShelfAutoRefill:
    case PlacementResult::ShelverPlacing: return LocalizationType::ShelfAutoRefill;
    case PlacementResult::Inaccessible: return LocalizationType::FridgeBlock;
    }
    return LocalizationType::None;
}

// Stock calls this after each unit that a shelf has accepted. While PickUpDelivery is the active
// step, only emptying the box completes it. If the step is neither active nor completed but
// BuyProduct is done, a single stocked unit is enough to write the preference, though the step
// itself is not completed here.
void TellTutorialOfStocking(bool isBoxEmpty)
{
    AlertSystem& tutorial = AlertSystem::Get();
    const bool hasStockedDelivery =
        tutorial.IsActiveAndNotCompleted(AlertName::PickUpDelivery)
            ? isBoxEmpty && tutorial.CompleteIfActive(AlertName::PickUpDelivery)
            : tutorial.IsStepCompleted(AlertName::BuyProduct) && !tutorial.IsStepCompleted(AlertName::PickUpDelivery);
    if (hasStockedDelivery) Engine::Preferences::SetInt("PickUpDelivery", 1);
    if (isBoxEmpty) tutorial.CompleteIfActive(AlertName::ProductPlace);
}

// Shared by the hand and the trolley. It takes the box out of the box data and hands its object to
// the bin, but does not touch interactionPicked or the trolley's stack. TrashClicked therefore
// lets go afterwards, while the trolley gives up its box beforehand.
void DumpBox(Box& box, TrashBin& bin)
{
    // This only warns: a box with units left is thrown away all the same. Boxes that are not a
    // UnitBox skip the question.
    if (const auto* units = dynamic_cast<UnitBox*>(&box); units && units->ItemsAvailable())
        Toasts::ShowWarning(LocalizationType::ItemsLeftInBox);
    BoxDataManager::Get().RemoveBox(&box);
    bin.DumpItem(box.Owner());
    AlertSystem::Get().CompleteIfActive(AlertName::DumpEmptyBox);
}

/// No fixture or wall is in the way. Other boxes may be: it will stand on them.
bool HasRoomFor(const Box& box, const glm::vec3& place)
{
    // Taken off each half extent, so that a box merely touching a wall or fixture does not count
    // as blocked. A box 0.60 wide has a half extent of 0.30 and is tested with 0.24.
    constexpr float kMayTouch = 0.06f; // metres
    constexpr uint32_t kInItsWay = Engine::LayerMask(Engine::kLayerPlaced, Engine::kLayerObstacle, Engine::kLayerWall);
    const Engine::BoxCollider& shape = *box.Collider();
    const glm::vec3 half = shape.Size() / 2.0f - kMayTouch;
    // The overlap query below is not rotated, so the longer horizontal half extent serves for both
    // axes. Half extents of 0.24 and 0.14 are tested as 0.24 by 0.24, which covers a box turned by
    // a quarter.
    const float wide = std::max(half.x, half.z); // whichever way it is turned
    // An empty result passes, since all_of is true for nothing. One collider that does not sit
    // under a Box is enough to refuse the place.
    return std::ranges::all_of(Engine::Physics::OverlapBox(place + shape.Centre(), {wide, half.y, wide}, {1, 0, 0, 0}, kInItsWay),
                               [](const Engine::Collider* met) { return met->Owner()->GetInParents<Box>(); });
}
}

// Opening and closing

void InteractionSystem::OpenClicked()
{
    // Also reached from AskToOpenBox on a quick second click. It does nothing with empty hands or
    // while a box is being set down.
    Interactable* held = interactionPicked.Get();
    if (!held || boxInPlacement) return;
    if (auto* box = dynamic_cast<UnitBox*>(held))
    {
        // A box that is already open is not opened twice, yet the player still feels the press.
        if (!box->IsOpen()) box->OpenBox(); // with its sound
        HapticsManager::Get().PlayHaptics(hapticForce::Light);
    }
    else SoundManager::Get().PlaySound(SoundType::BoxOpening, hapticForce::Light);
    if (auto* bag = dynamic_cast<DeliveryBag*>(held)) bag->OpenBox();
    // For a FixtureBox, opening means choosing where its content goes, so the build panel comes up
    // with the panel type and selling option the box gives.
    if (const auto* box = dynamic_cast<FixtureBox*>(held)) UIManager::Get().ShowStoreBuildPanel(box->PanelType(), box->IsSellable());
    ReportInteraction();
    onBoxOpenClose.Raise(true);
}

void InteractionSystem::CloseClicked()
{
    // Only a UnitBox or a DeliveryBag can be closed. With anything else, or with empty hands, the
    // method returns before it reports an interaction or raises the event, so listeners hear false
    // only after a real close.
    Interactable* held = interactionPicked.Get();
    if (auto* box = dynamic_cast<UnitBox*>(held)) box->CloseBox();
    else if (auto* bag = dynamic_cast<DeliveryBag*>(held)) bag->CloseBox();
    else return;
    if (IsProductBoxPicked()) SoundManager::Get().PlaySound(SoundType::BoxPick, hapticForce::Light);
    ReportInteraction();
    onBoxOpenClose.Raise(false);
}

// Makes a double click on a closed box open it, while a single click shows the hint. TakeUnitFrom
// comes here whenever the box in hand is closed.
void InteractionSystem::AskToOpenBox()
{
    const double now = Engine::Time::Now();
    // The exchange stores this click and yields the one before, so each click is measured against
    // its direct predecessor, even if that one only showed the toast. With a delay of 0.3, clicks
    // at 10.0 and 10.2 open the box, but clicks at 10.0 and 10.5 show the hint twice.
    if (now - std::exchange(_lastClickTime, now) < _lastClickDelay) OpenClicked();
    else Toasts::ShowToast(LocalizationType::OpenBoxFirst, true);
}

// Filling

ActionVerb InteractionSystem::PlaceVerb() const
{
    // Works out the word for the place button without changing anything; PlaceClicked does the
    // matching work. None means the held thing has no use at what is aimed at. When a bag is held,
    // something must be in view, because inView is read without a null test.
    const Interactable *held = interactionPicked.Get(), *inView = interactionInView.Get();
    const auto* productShelf = dynamic_cast<const ProductShelf*>(inView);
    if (const auto* bag = dynamic_cast<const DeliveryBag*>(held))
    {
        // A filled bag can only be given away, and an unfilled one is not accepted by the delivery
        // person. The same flag does not stop packing here: at a shelf, IsValidDeliveryOrder
        // decides whether the product is still wanted.
        const bool isFilled = bag->IsOnlineOrderDemandCompleted();
        if (inView->interactionType == InteractionType::DeliveryPerson) return isFilled ? ActionVerb::Give : ActionVerb::None;
        if (!productShelf || !productShelf->GetRack()->isAccessible) return ActionVerb::None;
        if (!productShelf->HaveItems() || !bag->IsValidDeliveryOrder(productShelf->itemType)) return ActionVerb::None;
        return bag->IsOpen() ? ActionVerb::Pack : ActionVerb::Open;
    }
    const auto* box = dynamic_cast<const UnitBox*>(held);
    if (!box) return ActionVerb::None;
    const OrderType kind = box->BoxType();
    const auto* shelf = dynamic_cast<const Shelf*>(inView);
    // The cast to the base Shelf covers product and storage shelves alike. The answer is false
    // when no shelf is aimed at.
    const bool hasPlace = shelf && shelf->NextPlaceFor(*box);
    // Storage comes before the question whether the box is open, because Store puts the whole box
    // away and a closed one will do.
    if (dynamic_cast<const StorageShelf*>(inView)) return hasPlace ? ActionVerb::Store : ActionVerb::None;
    const auto* slot = dynamic_cast<const BatteryConsumer*>(inView);
    // The conditional splits by kind: a battery box needs a BatteryConsumer with no battery in it,
    // and other boxes need a ProductShelf. A battery box aimed at a shelf has no slot and gives
    // None. Past this line, a box that is not a battery box has a shelf, which the film test below
    // relies on.
    if (kind == OrderType::Battery ? !slot || slot->Inserted() : !productShelf) return ActionVerb::None;
    // Asked before the contents are, so a closed box offers Open even if it turns out to be empty.
    if (!box->IsOpen()) return ActionVerb::Open;
    // Only products need a free place on the shelf. Film is applied to the rack, and a battery
    // goes into the slot checked above.
    if (!box->ItemsAvailable() || (kind == OrderType::Product && !hasPlace)) return ActionVerb::None;
    if (const auto* films = dynamic_cast<const FilmBox*>(box);
        films && !films->IsValidRack(shelf->GetRackType(), shelf->GetRackVariationType(), shelf->GetRackDesignTypeType()))
        return ActionVerb::None;
    return kind == OrderType::Product ? ActionVerb::Stock : kind == OrderType::Film ? ActionVerb::Wrap : ActionVerb::Insert;
}

void InteractionSystem::PlaceClicked()
{
    // Branches on what is aimed at first and on what is held second, then hands over to one method
    // per pair. A pair that is not listed does nothing and shows no message. Null pointers need no
    // test of their own, since dynamic_cast passes null through.
    Interactable *held = interactionPicked.Get(), *inView = interactionInView.Get();
    auto* products = dynamic_cast<ProductBox*>(held);
    auto* batteries = dynamic_cast<BatteryBox*>(held);
    auto* bag = dynamic_cast<DeliveryBag*>(held);
    if (auto* shelf = dynamic_cast<ProductShelf*>(inView))
    {
        if (products) Stock(*products, *shelf);
        else if (bag) FillDeliveryBag(*bag, *shelf);
        else if (auto* films = dynamic_cast<FilmBox*>(held)) Wrap(*films, *shelf);
    }
    else if (auto* storage = dynamic_cast<StorageShelf*>(inView))
    {
        // One of the two casts succeeded, so held is not null and is a UnitBox, which makes the
        // static_cast valid.
        if (products || batteries) Store(static_cast<UnitBox&>(*held), *storage);
    }
    else if (auto* slot = dynamic_cast<BatteryConsumer*>(inView))
    {
        if (batteries) Insert(*batteries, *slot);
    }
    else if (bag && inView && inView->interactionType == InteractionType::DeliveryPerson) HandBagToCourier(*bag, *inView);
}

// Common first step of Stock, Wrap and Insert. A null result means the player has already been
// answered, so callers just return. Otherwise the unit is out of the box, and a caller that cannot
// place it must call ReturnObject, or the box stays one short.
Engine::Object* InteractionSystem::TakeUnitFrom(UnitBox& box)
{
    if (!box.IsOpen())
    {
        AskToOpenBox();
        return nullptr;
    }
    Engine::Object* unit = box.GetNextItem();
    if (!unit) Refuse(_isRepeat ? LocalizationType::None : LocalizationType::NoMoreProducts); // emptying the box in one go is no mistake
    return unit;
}

// Moves one unit from the box to the shelf, then updates tutorial, statistics and price. Nothing
// after the refusal branch runs for a unit that was not placed.
void InteractionSystem::Stock(ProductBox& box, ProductShelf& shelf)
{
    Engine::Object* unit = TakeUnitFrom(box);
    if (!unit) return;
    const ItemType product = box.GetItemType();
    // Has to be asked after the unit was taken: a box that held one unit now has none, so this
    // unit is the last.
    const bool isLast = !box.ItemsAvailable();
    if (const PlacementResult result = shelf.PlaceItem(product, unit, ShelfProdPlacingType::ByPlayer); result != PlacementResult::Success)
    {
        // The unit goes back before the refusal is shown, so the box holds as many as before the
        // click.
        box.ReturnObject();
        return Refuse(ReasonOf(result, product));
    }
    unit->SetLayer(Engine::kLayerDefault);
    TellTutorialOfStocking(isLast);
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::ItemsStocked, 1);
    Prefs::AddLevelBaseStatsInt(LevelBasedStatsType::ItemsStocked, 1);
    Toasts::HideHint(); // the player knows what to do

    const AlertSystem& tutorial = AlertSystem::Get();
    ShopDataManager& economy = ShopDataManager::Get();
    const std::string unasked = UnaskedPriceKey(product);
    // The preference marks a product that had no sale price when stocked. The test comes before
    // PriceNewProduct, so the mark is made whatever that call does to the price.
    if (economy.GetItemDefaultSalePrice(product) == 0) Engine::Preferences::SetInt(unasked, 1);
    if (tutorial.IsStepCompleted(AlertName::SliderPriceChange)) economy.PriceNewProduct(product); // until then, the lesson asks for a price
    // The price is asked for once the box is empty, not at the first unit. For twelve units of a
    // new product, the first sets the mark, the next ten return here, and the twelfth goes on to
    // the price tag. An active DumpEmptyBox step holds the question back.
    if (!isLast || !Engine::Preferences::Has(unasked) || tutorial.IsActive(AlertName::DumpEmptyBox)) return;
    // The button may still be held down from stocking, and must not go on acting once the price
    // tag is opened.
    StopRepeating();
    PriceTagClicked(shelf.GetPriceTag(), true);
}

void InteractionSystem::Store(UnitBox& box, StorageShelf& shelf)
{
    // The whole box goes in one press, so there is nothing for a held button to repeat.
    StopRepeating();
    if (const PlacementResult result = shelf.PlaceItem(box); result != PlacementResult::Success)
        return Refuse(result == PlacementResult::ProductNotSame ? LocalizationType::SameProductsShelf : LocalizationType::NoSpace);
    // Cleared only after the shelf has accepted the box, so a refused box stays in the hands. It
    // precedes the calls below, so that whoever hears the event finds the hands empty.
    interactionPicked = nullptr;
    TriggerInteractionOutView();
    onInteractionPlaced.Raise();
}

// Takes one film from the box and offers it to the rack through the aimed shelf. On refusal the
// film returns to the box and the message names the rack type that this film supports.
void InteractionSystem::Wrap(FilmBox& box, ProductShelf& shelf)
{
    Engine::Object* film = TakeUnitFrom(box);
    if (!film) return;
    StopRepeating(); // one is enough for a rack
    if (shelf.ApplyFilm(box.GetFilmIndex(), film) == FilmingResult::Success) return film->SetLayer(Engine::kLayerDefault);
    box.ReturnObject();
    // The parameter must be set before Refuse shows the text that uses it.
    Toasts::SetToastParameter("RACK", RackTerm(ShopDataManager::Get().GetRackFilm(box.GetFilmIndex()).supportedRackType));
    Refuse(LocalizationType::FilmRackError);
}

// Takes a battery from the box into the slot. The first call to the slot may refuse, and then the
// battery goes back; AddItem, the tutorial and saving follow only once it is in.
void InteractionSystem::Insert(BatteryBox& box, BatteryConsumer& slot)
{
    Engine::Object* battery = TakeUnitFrom(box);
    if (!battery) return;
    StopRepeating(); // there is one slot
    if (slot.PlaceItem(battery) != PlacementResult::Success)
    {
        box.ReturnObject();
        return Refuse(LocalizationType::NoSpace);
    }
    slot.AddItem(battery);
    SetLayerOfTree(*battery, Engine::kLayerTrolley); // with its lights
    TrolleyBatteryTutorial::Get().BatteryInserted();
    ShopAssetManager::Get().SaveDataToLocal();
}

void InteractionSystem::PlaceBackClicked()
{
    // Decor has no box to go back into here, so the request is passed on as an event.
    if (dynamic_cast<DecorAsset*>(interactionPicked.Get())) return onRePackClick.Raise();
    auto* box = dynamic_cast<ProductBox*>(interactionPicked.Get());
    if (!box) return;
    auto* shelf = dynamic_cast<ProductShelf*>(interactionInView.Get());
    // The hint to open the box appears only with a shelf in view. Elsewhere even a closed box goes
    // on to Repack, whose answer tells the player to take from a shelf.
    if (shelf && !box->IsOpen()) return Toasts::ShowToast(LocalizationType::OpenBoxFirst, true);
    const LocalizationType refusal = Repack(*box, shelf);
    constexpr double kBetweenRepeats = 0.45; // seconds at most, while the button is held
    const double now = Engine::Time::Now();
    // A refusal soon after a success or another silent refusal is swallowed and also moves the
    // time on, so silence lasts as long as the button repeats. After a success at 10.0, refusals
    // at 10.3 and 10.6 stay silent, while a new press at 11.2 is answered.
    if (refusal == LocalizationType::None || now < _repackedAt + kBetweenRepeats) _repackedAt = now;
    else Refuse(refusal); // filling the box in one go is no mistake
}

// Moves one unit from shelf to box and returns None on success, otherwise the reason. No shelf, an
// empty shelf and another product all get the same answer.
LocalizationType InteractionSystem::Repack(ProductBox& box, ProductShelf* shelf)
{
    if (!shelf || !shelf->HaveItems() || shelf->itemType != box.GetItemType()) return LocalizationType::RepackFromShelf;
    // Taking is provisional: ReturnObject undoes it if the box refuses, and RemoveItem settles it
    // once the box has accepted. Each successful take needs exactly one of the two.
    Engine::Object* unit = shelf->GetNextItem();
    if (!unit) return LocalizationType::ShelfAutoRefill;
    if (box.PlaceItem(shelf->itemType, unit) != PlacementResult::Success)
    {
        shelf->ReturnObject();
        return LocalizationType::NoSpace;
    }
    shelf->RemoveItem();
    return LocalizationType::None;
}

// Setting down

void InteractionSystem::ServeWithFreeHands(CashCounterBase& till)
{
    // Offsets from the cashier's place in the till's own space, tried in this order. ToWorld turns
    // them with the till.
    constexpr glm::vec3 kAroundCashier[] = {{0.1f, 0, 0.85f}, {0.1f, 0, -0.85f}, {0.85f, 0, 0}};
    const auto placeOf = [&](const glm::vec3& around) { return till.Owner()->ToWorld(TillPlaces::kCashier + around); };
    // The cast is unchecked, so this may only be called with a Box in the hands.
    const auto& held = static_cast<const Box&>(*interactionPicked);
    const auto* free = std::ranges::find_if(kAroundCashier, [&](const glm::vec3& around) { return HasRoomFor(held, placeOf(around)); });
    // If all three places are blocked, the first is used anyway, so the till can still be served.
    player->Get<PlayerInteractionController>()->SetBoxesDown(placeOf(free == std::end(kAroundCashier) ? *kAroundCashier : *free));
    interactionInView = &till; // setting down has cleared the aim
    CashCounterClicked(&till, false);
}

void InteractionSystem::BoxPlaceClicked()
{
    if (!IsBoxInHold() || boxInPlacement) return;
    // Set before the event so that listeners already see the placement under way. It stays set
    // until PlaceBoxClicked or BoxCancelPlaceClicked clears it, and OpenClicked is ignored
    // meanwhile.
    boxInPlacement = true;
    onBoxPlace.Raise();
}

void InteractionSystem::RackPlaceClicked()
{
    // One button confirms both fixtures and boxes, and a fixture in the hands goes first. For a
    // box, a wall in the way is answered with a message, while a press during movement is dropped
    // silently.
    if (IsBuildAssetInHold()) return PlaceRackClicked();
    if (!boxInPlacement) return;
    if (isBoxCollidingWall) Refuse(LocalizationType::CannotPlace);
    else if (!IsHeldMoving()) PlaceBoxClicked();
}

void InteractionSystem::PlaceBoxClicked()
{
    boxInPlacement = false;
    UIManager::Get().CloseStoreBuildPanel(false);
    onBoxPlaced.Raise();
    TriggerInteractionOutView();
}

void InteractionSystem::BoxCancelPlaceClicked()
{
    // Clears the flag and tests its old value in one step, so a second cancel finds false and
    // raises nothing.
    if (!std::exchange(boxInPlacement, false)) return;
    UIManager::Get().CloseStoreBuildPanel(true);
    onBoxCancel.Raise();
    ReportInteraction();
}

// Throwing away

void InteractionSystem::TrashClicked()
{
    auto* bin = dynamic_cast<TrashBin*>(interactionInView.Get());
    if (!bin || !CanInteract() || !interactionPicked) return;
    auto* box = dynamic_cast<Box*>(interactionPicked.Get());
    // Something held that is not a Box is treated as litter and takes its own path.
    if (!box) return DumpLitter(*bin);
    DumpBox(*box, *bin);
    LetGo();
}

void InteractionSystem::TrashClickedFromTrolley()
{
    auto* bin = dynamic_cast<TrashBin*>(interactionInView.Get());
    auto* trolley = dynamic_cast<Trolley*>(interactionPicked.Get());
    // HasBoxes is tested before TopBox is used below. A bin in transition takes nothing until it
    // has finished.
    if (!bin || bin->isInTransition || !trolley || !trolley->HasBoxes()) return;
    // The box is asked while it is still on the stack, so one that must be kept never leaves the
    // trolley.
    if (const LocalizationType reason = trolley->TopBox()->ReasonToKeep(); reason != LocalizationType::None) return Refuse(reason);
    Box* box = trolley->GetBoxFromStack();
    box->ApplyHoldingLayer(Engine::kLayerOffTrolley);
    DumpBox(*box, *bin);
    ReportInteraction();
}
}
