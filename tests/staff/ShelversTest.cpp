/*
 * Tests which box a shelver takes next and where it goes, and then the whole way of the boxes from
 * the street to a shelf, the storage room or the bin. The first tests ask FindBoxToStack directly
 * and mark boxes as taken by hand; the later ones employ shelvers and watch them work. The last
 * part is a table of mishaps on the way in, each of which must leave the box usable and the racks
 * unblocked.
 */
#include "engine/time/Time.h"
#include "game/ordering/OrderSystem.h"
#include "game/play/UIManager.h"
#include "game/staff/shelvers/ShopShelverJob.h"
#include "game/store/racks/PriceTag.h"
#include "tests/staff/Shelvers.h"

using namespace Marrowby;
using namespace testing;
using enum ItemType;

namespace
{
constexpr auto kShopShelver = EmployeeType::ShopShelver, kStorageShelver = EmployeeType::StorageShelver;

// Asks as if a shelver stood at the first delivery point. A job without a shelf sends the box to
// the storage room; no job at all means there is nothing to do.
std::optional<ShopShelverJob> NextJob() { return FindBoxToStack(Places::kDeliveryPoints[0]); }
}

TEST_F(ShelversTest, ATagsOwnProductComesBeforeOneThatIsOnNoShelfAndASecondShelfOfAnythingLast)
{
    const ProductShelf *tagged = Pantry().GetShelves()[1].Get(), *untagged = Pantry().GetShelves()[0].Get();
    // Stocking 0 units gives the shelf a tag for sugar but leaves it empty.
    Stock(Pantry(), 1, Sugar, 0);
    const auto stored = [](size_t shelf, ItemType type) {
        Storage().GetShelves()[shelf]->SetData(type, std::vector{4});
        return static_cast<ProductBox*>(Storage().GetShelves()[shelf]->ProdBoxes().back().Get()); };
    ProductBox *milk = Deliver(Milk, 0), *bread = Deliver(Bread, 1), *sugar = Deliver(Sugar, 2);
    ProductBox *storedBread = stored(0, Bread), *storedSugar = stored(1, Sugar);
    BoxAt(Sugar, {3, 0, 14}); // the player has put it there

    // For the same shelf a stored box comes before a delivered one, and sugar, which has its tag,
    // before bread. Milk finds no shelf here and comes last, bound for the storage room.
    const struct { ProductBox* box; const ProductShelf* shelf; } jobs[] = {
        {storedSugar, tagged}, {sugar, tagged}, {storedBread, untagged}, {bread, untagged}, {milk, nullptr}};
    for (const auto& [box, shelf] : jobs)
    {
        EXPECT_THAT(NextJob(), Optional(FieldsAre(box, shelf))) << Engine::NameOf(box->GetItemType());
        // An owned box is passed over, so the next call moves on to the next row.
        box->hasOwner = true;
    }
    // The sugar in the middle of the shop is still free, yet it is no job.
    EXPECT_FALSE(NextJob());

    ProductBox* flour = Deliver(Flour, 3);
    Stock(Pantry(), 2, Flour, 1);
    // Flour already has a shelf with goods, and takes another only because nothing else waits for
    // it.
    EXPECT_THAT(NextJob(), Optional(FieldsAre(flour, untagged)));

    // The last empty shelf gives up its product for one that has no shelf, but not for a second shelf of another.
    for (size_t i = 0; i < Pantry().GetShelves().size(); ++i) if (i != 1) Stock(Pantry(), i, Flour, 1);
    // Without the storage room a box that finds no shelf is no job, so the flour can't hide behind
    // one.
    ShopDataManager::Get().SetServiceLicensePurchased(ServicesType::Storage, false);
    EXPECT_FALSE(NextJob());
    // Bread is on no shelf at all, so it may take over the empty one tagged for sugar.
    bread->hasOwner = false;
    EXPECT_THAT(NextJob(), Optional(FieldsAre(bread, tagged)));
}

TEST_F(ShelversTest, WhatACustomerWaitsForComesFirstAndWhatIsOnOrderFindsAShelfLeft)
{
    // Shelf 0 has a flour tag and no goods, shelf 1 is left free, and the others hold one flour
    // each.
    for (size_t i = 0; i < Pantry().GetShelves().size(); ++i) if (i != 1) Stock(Pantry(), i, Flour, i > 1);
    ProductBox *flour = Deliver(Flour, 0), *sugar = Deliver(Sugar, 1);
    NormalCustomer& customer = LetOneIn();
    customer.ShoppingData().itemToFound = Sugar;
    customer.ChangeState(State::WaitingForProduct);
    const ProductShelf *own = Pantry().GetShelves()[0].Get(), *free = Pantry().GetShelves()[1].Get();
    // By the rule of tags the flour would go first; the waiting customer puts the sugar before it.
    EXPECT_THAT(NextJob(), Optional(FieldsAre(sugar, free)));
    sugar->hasOwner = true;
    EXPECT_THAT(NextJob(), Optional(FieldsAre(flour, own)));

    Stock(Pantry(), 0, Flour, 1);
    // With its own shelf stocked the flour may spread to the free one, until bread is ordered:
    // then that shelf is kept for the bread and the flour goes to the storage room.
    EXPECT_THAT(NextJob(), Optional(FieldsAre(flour, free)));
    OrderSystem::Get().OrderItems(std::array{OrderItem{int(Bread), 1, OrderType::Product}});
    EXPECT_THAT(NextJob(), Optional(FieldsAre(flour, nullptr)));

    // The customer hasn't seen yet that it is there: that costs no other product its shelf.
    Stock(Pantry(), 0, Flour, 0);
    Stock(Pantry(), 1, Sugar, 1);
    flour->hasOwner = true;
    sugar->hasOwner = false;
    // Sugar is already on shelf 1, so the box may not take the empty shelf of the flour, although
    // the customer still waits.
    EXPECT_THAT(NextJob(), Optional(FieldsAre(sugar, nullptr)));
}

TEST_F(ShelversTest, AShelfThatHasBeenEmptyForLongComesBeforeANearerOne)
{
    // The single unit is placed and destroyed at once, so the shelf counts as empty from this
    // moment.
    const auto sellOut = [](ProductRack& rack, ItemType type) { Stock(rack, 0, type, 1), rack.GetShelves()[0]->GetItem()->Destroy(); };
    const std::pair<ProductRack*, ItemType> racks[] = {{&Pantry(), Sugar}, {&Vegetables(), Apple}};
    for (const auto& [rack, type] : racks) sellOut(*rack, type), Deliver(type);
    // Both shelves went empty at the same moment, so the first answer shows which one is nearer.
    const auto isNear = [near = NextJob()->shelf](const auto& place) { return place.first->GetShelves()[0] == near; };
    const auto& [nearRack, nearType] = *std::ranges::find_if(racks, isNear);
    world.Advance(100);
    // Restocking and emptying the nearer shelf starts its time anew, while the farther one has
    // been empty for 100 seconds.
    sellOut(*nearRack, nearType);
    EXPECT_NE(NextJob()->shelf, nearRack->GetShelves()[0]);
}

TEST_F(ShelversTest, TwoShelversPromiseNoPlaceTwiceAndFetchWhatLiesOnTheStorageRoomsFloor)
{
    // A storage shelf takes two boxes, so only shelf 0 has room.
    for (size_t shelf = 1; shelf < Storage().GetShelves().size(); ++shelf) Storage().GetShelves()[shelf]->SetData(Flour, std::vector{1, 1});
    Layout().FillRackProduction(None, false);
    Employ(kShopShelver, 10);
    Employ(kStorageShelver, 10);
    const ProductBox* onTheFloor = BoxAt(Apple, {6.5f, 0, 20});
    ASSERT_TRUE(WatchUntil([&] { return onTheFloor->IsStoredInStorage(); }, 30));

    // The box from the floor has used one of the two places, so one of these four fits and three
    // stay. Both shelvers look for work at the same time, and a place promised to one must not
    // draw the other.
    for (size_t point = 0; point < 4; ++point) Deliver(Apple, point); // one of them has a place
    Watch(60);
    EXPECT_EQ(Storage().GetShelves()[0]->ItemCount(), 2);
    EXPECT_THAT(Boxes().boxesWeHave(), SizeIs(3));
    // The boxes without a place were never carried in and left behind the doorway.
    for (const auto& box : Boxes().boxesWeHave()) EXPECT_LT(box->Owner()->Position().z, Places::kDoorway.front);
}

TEST_F(ShelversTest, ABeginnerEmptiesABoxIn5SecondsTheBestInAThirdOfThatAndTheBoxEndsInTheBin)
{
    EmployeeBase& shelver = Employ(kShopShelver);
    // The beginner fills from a delivered box in 5 seconds, the best from a stored one in 5 / 3 =
    // 1.67.
    const struct { int level; ItemType type; const ProductShelf& shelf; bool isStored; double seconds; } rows[] = {
        {0, Apple, *Vegetables().GetShelves()[0], false, 5}, {10, Bread, *Pantry().GetShelves()[0], true, 1.67}};
    for (const auto& row : rows)
    {
        shelver.Data()->statsLevel = row.level;
        // A level written into the record has to be announced before the shelver works by it.
        EMS::Get().StatsUpgraded(shelver.Data());
        // The reference turns null when the box is destroyed, which is how the end in the bin is
        // noticed below.
        const Engine::Ref<ProductBox> box = Deliver(row.type);
        const int units = box->ItemsCount();
        if (row.isStored) Storage().GetShelves()[0]->PlaceItem(*box);

        ASSERT_TRUE(WatchUntil([&] { return row.shelf.HaveItems(); }, 40));
        // The clock starts with the first unit on the shelf, so the way there doesn't count.
        const double begun = Engine::Time::Now();
        // While the shelver is placing, the player is refused the shelf.
        EXPECT_EQ(row.shelf.CanPlace(row.type, ShelfProdPlacingType::ByPlayer), PlacementResult::ShelverPlacing);
        ASSERT_TRUE(WatchUntil([&] { return !row.shelf.GetRack()->IsShelverPlacing(); }, 15));
        EXPECT_NEAR(Engine::Time::Now() - begun, row.seconds, 0.4);
        EXPECT_EQ(row.shelf.ItemCount(), units);
        EXPECT_THAT(row.shelf.GetPriceTag()->Text(), StartsWith("$"));

        ASSERT_TRUE(WatchUntil([&] { return !box; }, 15));
        EXPECT_THAT(Boxes().boxesWeHave(), IsEmpty());
    }
    EXPECT_TRUE(WatchUntil([&] { return IsIdle(shelver); }, 15));
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}

TEST_F(ShelversTest, WhatTheyStockFirstSellsAtTheMarketPriceUntilThePlayerSetsAnother)
{
    ShopDataManager& economy = ShopDataManager::Get();
    // Bread gets its price from the player before it is on any shelf, apples get none; stocking
    // must fill in only the missing one.
    economy.ChangeItemPrice(Bread, 3);
    Employ(kShopShelver, 10);
    Deliver(Apple, 0);
    Deliver(Bread, 1);
    ASSERT_TRUE(WatchUntil([] { return Vegetables().GetShelves()[0]->HaveItems() && Pantry().GetShelves()[0]->HaveItems(); }, 60));
    EXPECT_EQ(economy.GetCurrentSalePrice(Apple), economy.GetItem(Apple).MarketPrice());
    EXPECT_EQ(economy.GetCurrentSalePrice(Bread), 3);
}

TEST_F(ShelversTest, TheShopShelverKeepsEmptyBoxesInHisArmsWhileThereIsMoreToDo)
{
    const EmployeeBase& shelver = Employ(kShopShelver, 10);
    Deliver(Bread, 0);
    Deliver(Apple, 1);
    // Goods on the rack aren't enough, since they appear while the box is still being emptied.
    const auto isStocked = [](const ProductRack& rack) { return rack.HasItems() && !rack.IsShelverPlacing(); };
    ASSERT_TRUE(WatchUntil([&] { return isStocked(Pantry()) && isStocked(Vegetables()); }, 60));
    // Both boxes are empty by now; one trip to the bin is made for the two.
    EXPECT_THAT(CarriedBy(shelver), SizeIs(2));
    EXPECT_TRUE(WatchUntil([&] { return Boxes().boxesWeHave().empty() && IsIdle(shelver); }, 20));
}

TEST_F(ShelversTest, TheStorageShelverPilesUpTheNewestThreeAndLeavesWhatHasNoRoomInTheStreet)
{
    for (const size_t shelf : {0, 1, 2}) Storage().GetShelves()[shelf]->SetData(Flour, std::vector{1, 1});
    const EmployeeBase& shelver = Employ(kStorageShelver, 4);
    const ProductBox* sugar = Deliver(Sugar, 3); // the three shelves that are left hold two boxes of one product each
    // Three bread need two shelves and two milk the third, so no place is left for the sugar.
    Boxes().SpawnProductBox(Bread, 3, -1);       // a column
    const ProductBox *milk = Deliver(Milk, 1), *newest = Deliver(Milk, 2);
    world.Advance(1);

    // Only when he is on his way in is the pile complete.
    ASSERT_TRUE(WatchUntil([&] { return !CarriedBy(shelver).empty() && shelver.Owner()->Position().z > 8; }, 60));
    const std::vector<ProductBox*> pile = CarriedBy(shelver);
    // He starts with the newest box at the bottom. At this level he carries three, so the other
    // bread needs a second trip.
    ASSERT_THAT(pile, ElementsAre(newest, milk, Property(&ProductBox::GetItemType, Bread)));
    // The second box rests on the top of the first, as high as the first one's collider.
    EXPECT_NEAR(pile[1]->Owner()->Position().y, pile[0]->Owner()->ToWorld({0, pile[0]->Collider()->Size().y, 0}).y, 0.02f);

    ASSERT_TRUE(WatchUntil([&] { return Boxes().boxesWeHave().size() == 1 && IsIdle(shelver); }, 120));
    Watch(5);
    // The sugar must not tempt him to set out again and again for a place that doesn't exist.
    EXPECT_TRUE(IsIdle(shelver));
    EXPECT_LT(glm::distance(sugar->Owner()->Position(), Places::kDeliveryPoints[3]), 0.3f);
    EXPECT_FALSE(Storage().IsShelverPlacing());

    // What a shelver has stored must be within the player's reach like any other box. The height
    // is taken out of the position, so that the player stands on the floor.
    Box& stored = *Storage().GetShelves()[3]->ProdBoxes().back();
    world.Player()->SetPosition(stored.Owner()->Position() * glm::vec3(1, 0, 1) + glm::vec3(0, 0, -1.5f));
    world.LookAt(stored.Collider()->WorldBounds().Centre());
    world.Advance(0.3);
    world.Strike(Engine::Key::E);
    EXPECT_EQ(Hub().interactionPicked, &stored);
}

TEST_F(ShelversTest, ABoxUnderThePlayersHandAndAShelfThatHeIsAboutToFillStayHis)
{
    const EmployeeBase& shelver = Employ(kShopShelver, 10);
    ProductBox *his = Deliver(Bread, 0), *other = Deliver(Bread, 3);
    ASSERT_TRUE(WatchUntil([&] { return !IsIdle(shelver); }, 3)); // on the way to the first
    // The player steps up and looks at the box that the shelver is walking to; the shelver has to
    // change over to the other one.
    world.Player()->SetPosition(Places::kDeliveryPoints[0] + glm::vec3(-1.2f, 0, 0));
    world.LookAt(his->Collider()->WorldBounds().Centre());
    ASSERT_TRUE(WatchUntil([&] { return !CarriedBy(shelver).empty(); }, 20));
    EXPECT_THAT(CarriedBy(shelver), ElementsAre(other));

    // With the bread in hand, looking at a shelf claims it, and the shelver must turn to the next.
    world.Strike(Engine::Key::E);
    const ProductShelf &aimedAt = *Pantry().GetShelves()[0], &next = *Pantry().GetShelves()[1];
    world.Player()->SetPosition(Pantry().Owner()->Position() - 1.7f * Pantry().Owner()->Forward());
    world.LookAt(aimedAt.Get<Engine::Collider>()->WorldBounds().Centre());
    ASSERT_TRUE(WatchUntil([&] { return next.HaveItems(); }, 20));
    EXPECT_FALSE(aimedAt.HaveItems());
    // The claim was worth something: the player can still fill the shelf.
    world.Strike(Engine::Key::E, 0.6);
    EXPECT_TRUE(aimedAt.HaveItems());
}

TEST_F(ShelversTest, NobodySetsOutForARackThatIsWalledInAndAfterClosingTimeTheWorkGoesOn)
{
    const EmployeeBase &shop = Employ(kShopShelver), &storage = Employ(kStorageShelver);
    // Watches for 5 seconds and holds only if neither of them leaves the idle spot.
    const auto staysIdle = [&] { return !WatchUntil([&] { return !IsIdle(shop) || !IsIdle(storage); }, 5); };
    SetDown(Pantry(), {0, 0, 17.6f}, 180); // its face to the wall
    SetDown(Storage(), {-4, 0, 22}, 0);    // in a part that isn't bought
    Deliver(Bread);
    EXPECT_TRUE(staysIdle());

    SetDown(Storage(), {5, 0, 25.6f}, 180); // open at its back
    UIManager::Get().dayEnded = true;
    // The storage rack can be reached again while the shelves can't, so the bread must end there,
    // even though the day is over.
    EXPECT_TRUE(WatchUntil([] { return Storage().GetShelves()[0]->HaveItems(); }, 60));
}

TEST_F(ShelversTest, AfterARestartWithFullArmsTheBoxesLieAtTheDeliveryPlaceAndTheWorkIsFinished)
{
    Employ(kShopShelver);
    Employ(kStorageShelver, 10);
    Deliver(Apple, 3);
    Boxes().SpawnProductBox(Milk, 6, -1);
    // Taken before the work begins; carrying, shelving and restarting may move the goods but
    // neither lose nor double any.
    const Belongings belongings = Belongings::InWorld();
    // Waits for a moment when one is in the middle of the work and the other has his arms full.
    ASSERT_TRUE(WatchUntil([&] { return Vegetables().GetShelves()[0]->ItemCount() == 5; }, 60));
    ASSERT_THAT(CarriedBy(*EmployeeOf(kStorageShelver)), SizeIs(Gt(3)));
    // One more frame lets the last change reach the files.
    world.Frame();
    EXPECT_EQ(Belongings::InFiles(), belongings); // what a kill would leave

    world.Restart();
    world.WaitForSplash();
    EmptyTheStreet();
    EXPECT_EQ(Belongings::InWorld(), belongings);
    // Beyond being there, the boxes must be usable: the newly started shelvers clear all of them
    // away.
    EXPECT_TRUE(WatchUntil([] { return Boxes().boxesWeHave().empty(); }, 120));
    EXPECT_EQ(Belongings::InWorld(), belongings);
}

namespace
{
enum class BoxEnds { OnAShelf, InStorage, AtTheDeliveries, OnTheFloor, Nowhere };

struct Mishap
{
    const char* name;
    EmployeeType type;
    // Gets the rack that the shelver is heading for, and the shelver.
    void (*happen)(Rack& target, EmployeeBase& shelver);
    BoxEnds end;
};

/// Something happens while a shelver comes in with a box of bread.
struct ShelverMishapTest : ShelversTest, WithParamInterface<Mishap>
{
    static void Move(Rack& rack, EmployeeBase&) { SetDown(rack, {6, 0, 12}, 90); }
    static void Lift(Rack& rack, EmployeeBase&) { rack.PickAsset(); }
    static void SellIt(Rack& rack, EmployeeBase&) { Sell(rack); }
    static void Wrap(Rack& rack, EmployeeBase&)
    {
        EXPECT_TRUE(Layout().ReplaceRack(rack, rack.GetRackType(), rack.GetVariationType(), DesignType::Xmas));
    }
    static void Spill(Rack& rack, EmployeeBase&) { rack.isAccessible = false; }
    static void FillIt(Rack&, EmployeeBase&) { Layout().FillRackStorage(Flour); }
    // With the shelves cut off and the storage full, the box can only go back to the street.
    static void LeaveNoRoom(Rack& rack, EmployeeBase& shelver) { Spill(rack, shelver), FillIt(rack, shelver); }
    static void ClearBoxes(Rack&, EmployeeBase&) { Boxes().ClearBoxes(); }
    static void Strike(Rack&, EmployeeBase& shelver) { EMS::Get().InitiateEmployeeStrike(shelver.Data(), true); }
    static void Fire(Rack&, EmployeeBase& shelver) { EMS::Get().FireEmployee(shelver.Data()); }
    static void Dismiss(Rack&, EmployeeBase& shelver) { EMS::Get().DismissAtOnce(shelver.Data()); }

    static BoxEnds WhereIs(const ProductBox* box)
    {
        // An emptied box and one that was cleared away are both gone; bread in the rack tells them
        // apart.
        if (!box) return Layout().ItemAvailableInShop(RackType::DryRack, Bread) ? BoxEnds::OnAShelf : BoxEnds::Nowhere;
        // A box that is left over must be free to be taken and to be picked, whoever had it
        // before.
        EXPECT_TRUE(box->IsFreeForStaff() && box->Collider()->IsEnabled());
        if (box->IsStoredInStorage()) return BoxEnds::InStorage;
        EXPECT_LT(box->Owner()->Position().y, 0.5f);
        return EmployeePathHandler::IsBoxInPickupAreaBounds(box->Owner()->Position()) == 0 ? BoxEnds::AtTheDeliveries : BoxEnds::OnTheFloor;
    }
};

using M = ShelverMishapTest;
// Someone on strike or fired still finishes the delivery, so the box arrives; someone dismissed at
// once drops it where he stands. When the shelves fail, the storage room is the next choice, and
// after that the delivery place.
constexpr Mishap kMishaps[] = {
    {"ShelvesMoved", kShopShelver, M::Move, BoxEnds::OnAShelf},
    {"StorageMoved", kStorageShelver, M::Move, BoxEnds::InStorage},
    {"ShelvesLifted", kShopShelver, M::Lift, BoxEnds::InStorage},
    {"StorageLifted", kStorageShelver, M::Lift, BoxEnds::AtTheDeliveries},
    {"ShelvesSold", kShopShelver, M::SellIt, BoxEnds::InStorage},
    {"StorageSold", kStorageShelver, M::SellIt, BoxEnds::AtTheDeliveries},
    {"SpillBeforeShelves", kShopShelver, M::Spill, BoxEnds::InStorage},
    {"NoRoomAnywhere", kShopShelver, M::LeaveNoRoom, BoxEnds::AtTheDeliveries},
    {"StorageFilled", kStorageShelver, M::FillIt, BoxEnds::AtTheDeliveries},
    {"BoxClearedAway", kShopShelver, M::ClearBoxes, BoxEnds::Nowhere},
    {"PileClearedAway", kStorageShelver, M::ClearBoxes, BoxEnds::Nowhere},
    {"Strike", kShopShelver, M::Strike, BoxEnds::OnAShelf},
    {"Fired", kStorageShelver, M::Fire, BoxEnds::InStorage},
    {"ShelvesWrapped", kShopShelver, M::Wrap, BoxEnds::OnAShelf},
    {"Dismissed", kStorageShelver, M::Dismiss, BoxEnds::OnTheFloor},
};

TEST_P(ShelverMishapTest, LeavesTheBoxWhereItCanBeUsedAndNoRackBlocked)
{
    const Mishap& mishap = GetParam();
    // Held as references, since a mishap may remove the shelver or the box while the test goes on.
    const Engine::Ref<EmployeeBase> shelver = &Employ(mishap.type, 10);
    const Engine::Ref<ProductBox> box = Deliver(Bread);
    // The box is taken and the shelver is well on his way in, so the mishap strikes between the
    // pickup and the rack.
    ASSERT_TRUE(WatchUntil([&] { return box->hasOwner && shelver->Owner()->Position().z > 9; }, 30));

    mishap.happen(mishap.type == kShopShelver ? static_cast<Rack&>(Pantry()) : Storage(), *shelver);
    Watch(25);
    EXPECT_EQ(WhereIs(box.Get()), mishap.end);
    EXPECT_TRUE(!shelver || IsIdle(*shelver) || shelver->State() != EmployeeStateType::AtWork);
    // A rack still marked as being filled would stay closed to the player and to other staff.
    for (const auto& rack : Layout().AllRacks()) EXPECT_FALSE(rack->IsShelverPlacing());
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}

INSTANTIATE_TEST_SUITE_P(OnTheWay, ShelverMishapTest, ValuesIn(kMishaps), [](const auto& row) { return row.param.name; });
}
