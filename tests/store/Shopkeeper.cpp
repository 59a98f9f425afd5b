/*
 * Plays the store at random, one deed per Step, as a player would with the buttons of
 * InteractionSystem. What he holds decides what he can do next: goods go to shelves, storage or
 * the trolley, fixtures are placed, cancelled or sold, and with empty hands he picks something up.
 * Successful deeds are counted in done. Goods and racks are traded at the value Worth gives them,
 * so his trades shift wealth between cash and belongings without changing the sum. OpenUp has to
 * set prices and cash before that sum means anything.
 */
#include "tests/store/Shopkeeper.h"
#include "engine/physics/Collider.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerBase.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/Places.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/fixtures/ElectronicStand.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/StorageShelf.h"
#include "game/store/trolley/Trolley.h"
#include "tests/customers/Cashiers.h"

namespace Marrowby
{
namespace
{
constexpr ItemType kGoodsOnOffer[] = {ItemType::Apple, ItemType::Orange, ItemType::Bread, ItemType::Sugar};

// True in about the given share of calls. In a chain of else-ifs a share applies to what the
// earlier branches left over.
bool ByChance(float share) { return Engine::Random::Float(0, 1) < share; }
// Callers have to reckon with null, for a store that has no T at the moment.
template <class T> T* AnyOne() { return GetRandomElement(Engine::World::Current().FindAll<T>()); }

// Counts loose units on the shelves as well as those in boxes stored on the fixture.
int UnitsOn(const ShopAsset& fixture)
{
    int units = 0;
    for (const ProductShelf* shelf : fixture.MainTransform()->GetAllInChildren<ProductShelf>(true)) units += shelf->ItemCount();
    for (const ProductBox* box : fixture.MainTransform()->GetAllInChildren<ProductBox>(true)) units += box->ItemsCount();
    return units;
}
}

void Shopkeeper::OpenUp()
{
    ShopAssetManager& layout = ShopAssetManager::Get();
    ElectronicStand* stand = layout.CreateElectronicStand(ElectronicEquipmentType::Trolley);
    stand->MainTransform()->SetPosition({7, 0, 10});
    layout.AddElectronicStand(stand);
    layout.SaveDataToLocal();
    SellEachUnitForOne();
    Prefs::SetCustomerProcessXp(0); // a new level would bring money of its own
    layout.FillRackProduction(ItemType::Apple, true); // for the first customers
    // Comes last, as everything set up before changes Worth. Adding the difference makes Worth
    // equal kFortune: with 50 in cash and goods and racks worth 70, Worth is 120 and cash becomes
    // kFortune - 70.
    Prefs::SetUserCash(Prefs::UserCash() + kFortune - Worth());
}

// Worth counts a unit as 1, so a sale at this price swaps a unit for the same amount of cash.
void Shopkeeper::SellEachUnitForOne()
{
    ShopDataManager& economy = ShopDataManager::Get();
    for (const Item& item : economy.Items()) // presents bring others than he orders
        if (item.salePrice != 1) economy.ChangeItemPrice(item.itemType, 1);
}

// Racks are kept in whole cents and turned into money here, just as Buy pays for them.
float Shopkeeper::Worth()
{
    const Belongings belongings = Belongings::InWorld();
    return Prefs::UserCash() + float(belongings.UnitCount()) + float(belongings.rackCents) / 100;
}

Shopkeeper::Shopkeeper(TestWorld& world) : _world(world) { LetCashiersServe(); }

// Buys in 10% of the steps and lets a customer in for 15% of the rest, 13.5% in all; the remaining
// 76.5% depend on what he holds. The branch for any other held thing must follow the special ones,
// since interactionPicked is set for those too.
void Shopkeeper::Step()
{
    InteractionSystem& hub = InteractionSystem::Get();
    if (ByChance(0.1f)) Buy();
    else if (ByChance(0.15f)) LetACustomerIn();
    else if (hub.IsBuildAssetInHold()) WithFixture();
    else if (hub.IsTrolleyInHold()) WithTrolley();
    else if (dynamic_cast<ProductBox*>(hub.interactionPicked.Get())) WithGoods();
    else if (hub.interactionPicked)
    {
        StandInTheStore();
        hub.OpenClicked();
        done["unpack"] += hub.IsBuildAssetInHold();
    }
    else WithEmptyHands();
    Wait(0.6f);
}

void Shopkeeper::Buy()
{
    constexpr size_t kMostBoxes = 5;
    constexpr int kMostRacks = 8;
    constexpr int kRacksOnOffer[] = {0, 2, 3, 7}; // in the catalogue: a crate, a shelf, a double one, a storage rack
    BoxDataManager& boxes = BoxDataManager::Get();
    boxes.ClearEmptyBoxes();
    // With 5 boxes about he sells one instead of buying. The cast gives null for a box without
    // products, which SellOff ignores.
    if (boxes.boxesWeHave().size() >= kMostBoxes) return SellOff(dynamic_cast<ProductBox*>(GetRandomElement(boxes.boxesWeHave()).Get()));
    if (ShopAssetManager::Get().GetRackCount() < kMostRacks && ByChance(0.4f))
    {
        const int index = GetRandomElement(kRacksOnOffer);
        UIManager::Get().DeductCash(float(Belongings::CentsFor(ShopDataManager::Get().GetRack(index))) / 100, CashSinkType::Stock);
        boxes.SpawnRackBox(index, 1, -1);
    }
    else
    {
        const ItemType type = GetRandomElement(kGoodsOnOffer);
        // A box costs as much as it has units, 1 each, which keeps Worth level.
        UIManager::Get().DeductCash(ShopDataManager::Get().GetItem(type).unitCount, CashSinkType::Stock);
        boxes.SpawnProductBox(type, 1, -1);
    }
    ++done["buy"];
}

/// Otherwise the floor would fill with leftovers, and he would never buy again.
void Shopkeeper::SellOff(ProductBox* box)
{
    // Leaves alone a box that hangs on a parent or lies on the trolley, so just loose ones are
    // sold.
    if (!box || box->Owner()->Parent() || box->trolley) return;
    UIManager::Get().AddCash(float(box->ItemsCount()), CashSourceType::Customers);
    // Taken off the list before it is destroyed, or the manager would keep an entry for a dead
    // box.
    BoxDataManager::Get().RemoveBox(box);
    box->Owner()->DestroyImmediate();
}

void Shopkeeper::LetACustomerIn()
{
    constexpr size_t kMostCustomers = 3;
    CustomerAIManager& customers = CustomerAIManager::Get();
    if (customers.CustomersInShop().size() < kMostCustomers && !ShopAssetManager::Get().IsShopEmpty())
        customers.SpawnCustomer(CustomerStateType::EnteringShop, {}, Places::kShopEntryPoint);
    // Assigned, not added: the preference already holds the running total.
    done["serve"] = Prefs::CustomerProcessed();
}

void Shopkeeper::WithEmptyHands()
{
    if (ByChance(0.2f)) Take(AnyOne<Rack>(), "lift a rack");
    else if (ByChance(0.15f)) Take(AnyOne<Trolley>(), "take the trolley");
    else Take(AnyOne<Box>(), "take a box");
}

void Shopkeeper::Take(Interactable* thing, const char* deed)
{
    if (!AimAt(thing)) return;
    InteractionSystem::Get().PickUpClicked();
    // Counts only if something is in the hand afterwards, since the click may be refused.
    done[deed] += bool(InteractionSystem::Get().interactionPicked);
}

void Shopkeeper::WithGoods()
{
    InteractionSystem& hub = InteractionSystem::Get();
    const Engine::Ref box(static_cast<ProductBox*>(hub.interactionPicked.Get()));
    if (ByChance(0.15f) || !box->ItemsAvailable()) return Throw();
    if (ByChance(0.3f))
    {
        if (AimAt(ByChance(0.6f) ? static_cast<Interactable*>(AnyOne<StorageShelf>()) : AnyOne<Trolley>())) hub.ActionClicked();
        done["store"] += box->IsStoredInStorage();
        done["load"] += bool(box->trolley);
        return;
    }
    std::vector<ProductShelf*> shelves = Engine::World::Current().FindAll<ProductShelf>(true);
    std::erase_if(shelves, [&](const ProductShelf* shelf) { return shelf->itemType != box->GetItemType(); });
    // In 30% of the cases any shelf will do, even one for another product, so refusals are tried
    // as well.
    ProductShelf* shelf = shelves.empty() || ByChance(0.3f) ? AnyOne<ProductShelf>() : GetRandomElement(shelves);
    const bool takesBack = shelf && shelf->HaveItems() && ByChance(0.4f);
    if (!AimAt(shelf)) return;
    if (!box->IsOpen()) hub.OpenClicked();
    // The last unit stays: it would open the panel that asks for a price.
    for (int tries = Engine::Random::Int(1, 6); tries > 0 && (takesBack || box->ItemsCount() > 1); --tries)
    {
        const int before = box->ItemsCount();
        if (takesBack) hub.PlaceBackClicked();
        else hub.ActionClicked();
        // A click that moved no unit isn't counted, which is why the box is compared before and
        // after.
        done[takesBack ? "take back" : "stock"] += box->ItemsCount() != before;
        Wait(0.2f);
    }
}

void Shopkeeper::WithFixture()
{
    InteractionSystem& hub = InteractionSystem::Get();
    const auto* fixture = static_cast<ShopAsset*>(hub.interactionPicked.Get());
    const char* deed = "build";
    // Cancels in 20% of the cases and tries to sell in 16%. If the fixture still holds goods, or
    // no more than 3 racks are left, the sale becomes an attempt to build.
    if (ByChance(0.2f)) deed = "cancel", hub.RackCancelPlaceClicked();
    else if (ByChance(0.2f) && UnitsOn(*fixture) == 0 && ShopAssetManager::Get().GetRackCount() > 3) // what is on a rack goes with it
        deed = "sell", hub.OnRackInteractionDeleteClicked();
    else
    {
        StandInTheStore();
        Wait(0.6f);
        hub.RackPlaceClicked();
    }
    // If the place was refused the fixture is still in his hands; nothing is counted and a later
    // step tries again.
    done[deed] += !hub.IsBuildAssetInHold();
}

void Shopkeeper::WithTrolley()
{
    if (ByChance(0.4f)) return Throw();
    StandInTheStore();
    InteractionSystem::Get().ExitTrolley();
}

/// Towards the back wall: the bins are by the door.
void Shopkeeper::Throw()
{
    StandInTheStore();
    _world.LookAt(_world.At() + glm::vec3(0, 0, 3));
    InteractionSystem::Get().DropClicked();
}

// Puts the player 1.6 from the middle of the thing, on up to four sides in steps of 90 degrees,
// until the game reports it in view. For a thing turned by 0 the first place is at z - 1.6. False
// for null, for a thing without a collider and when no side works.
bool Shopkeeper::AimAt(Interactable* thing)
{
    const Engine::Ref target(thing);
    const Engine::Collider* body = thing ? thing->Owner()->GetInChildren<Engine::Collider>() : nullptr;
    if (!body) return false;
    const glm::vec3 aim = body->WorldBounds().Centre();
    for (int turn = 180; turn < 540 && target; turn += 90) // from the front first
    {
        const glm::vec3 side = Engine::FromEuler({0, thing->Owner()->Euler().y + float(turn), 0}) * glm::vec3(0, 0, 1.6f);
        _world.Player()->SetPosition({aim.x + side.x, 0, aim.z + side.z});
        _world.LookAt(aim);
        afterEachFrame();
        // The Ref is asked before the raw pointer is used, as the thing may be destroyed while he
        // walks around it.
        if (target && InteractionSystem::Get().interactionInView == thing) return true;
    }
    return false;
}

void Shopkeeper::StandInTheStore()
{
    using Engine::Random::Float;
    constexpr Places::Area kFloor = Places::kFirstSalesFloor;
    // Keeps 2 away from each edge of the floor, so he doesn't end up inside a wall.
    const glm::vec3 place(Float(kFloor.left + 2, kFloor.right - 2), 0, Float(kFloor.front + 2, kFloor.back - 2));
    _world.Player()->SetPosition(place);
    _world.LookAt(place + Engine::FromEuler({0, Float(0, 360), 0}) * glm::vec3(0, 0, 3));
}

void Shopkeeper::Wait(float longest)
{
    // Runs at least one frame, even if the draw is 0, because the loop includes left == 0.
    for (double left = Engine::Random::Float(0, longest); left >= 0; left -= TestWorld::kFrame)
    {
        _world.Frame();
        afterEachFrame();
    }
}
}
