/*
 * Drives the store's list of boxes in a simulated world and checks where deliveries appear, where
 * they come to rest, and what clearing, valuing and counting do to them. A test spawns boxes, lets
 * the world advance where physics or a restart matters, then reads the list back, often through
 * the fixture's helpers. Many checks compare boxesWeHave element by element, so the order of the
 * spawns matters in them.
 */
#include "engine/physics/Physics.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/Places.h"
#include "game/store/ShopManager.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "tests/scene/dev/Developer.h"
#include "tests/store/Stock.h"
#include "tests/world/RemoteRecord.h"

using namespace Marrowby;
using Engine::Object;
using testing::ElementsAre;

namespace
{
struct DeliveriesTest : StockTest
{
    static std::vector<glm::vec3> Positions()
    {
        std::vector<glm::vec3> positions;
        for (const auto& box : Boxes().boxesWeHave()) positions.push_back(box->Owner()->Position());
        return positions;
    }

    static std::vector<OrderType> Kinds()
    {
        std::vector<OrderType> kinds;
        for (const auto& box : Boxes().boxesWeHave()) kinds.push_back(box->BoxType());
        return kinds;
    }

    // The number of boxes already in the list serves as x, so new boxes stand a metre apart at z
    // 3: the first at x 0, the second at x 1. SetBox then sets the contents; 0 units make an empty
    // box.
    static ProductBox* BoxWith(ItemType type, int units)
    {
        ProductBox* box = BoxAt(type, {float(Boxes().boxesWeHave().size()), 0, 3});
        box->SetBox(type, units, false);
        return box;
    }

    // The area spans x from -2 to 10 and z from -3.5 to 5. The height limit rejects a box that is
    // still in the air above the pavement.
    static bool IsOnPavement(const Box& box)
    {
        return Places::Area{-2, 10, -3.5f, 5}.Contains(box.Owner()->Position()) && box.Owner()->Position().y < 1;
    }
};

MATCHER_P2(IsAbovePoint, point, height, "")
{
    return glm::distance(arg, Places::kDeliveryPoints[point] + glm::vec3(0, height, 0)) < 0.001f;
}
}

// No time passes between the spawns, so the boxes still hang where they were made and block their
// column. Flour takes heights 10, 11.2 and 12.4 over point 2. The order of 0 boxes makes none and
// uses up no point, so the poster goes to point 0. The battery comes round to point 1, where the
// rack box hangs at 10, and starts at 11.2. The box with a position of its own keeps to that
// position.
TEST_F(DeliveriesTest, EachDeliveryIsAColumnAboveTheNextPointAndNeverStartsInsideAnother)
{
    Boxes().SpawnRackBox(2, 1, -1); // the first delivery after a start skips the first point
    Boxes().SpawnProductBox(ItemType::Flour, 3, -1);
    Boxes().SpawnProductBox(ItemType::Flour, 0, -1);
    Boxes().SpawnDecorBox(DecorType::Poster1, 1);
    Boxes().SpawnBatteryBox(1, -1);
    Boxes().SpawnProductBoxAtPosition(ItemType::Apple, 1, 2, 12, -1);
    EXPECT_THAT(Positions(), ElementsAre(IsAbovePoint(1u, 10), IsAbovePoint(2u, 10), IsAbovePoint(2u, 11.2f), IsAbovePoint(2u, 12.4f),
                                         IsAbovePoint(0u, 10), IsAbovePoint(1u, 11.2f), glm::vec3(2, 2.5f, 12)));
}

TEST_F(DeliveriesTest, ALargeDeliveryComesToRestAtTheDeliveryPlace)
{
    for (const ItemType type : {ItemType::Apple, ItemType::Salmon, ItemType::Frozen_Pizza}) Boxes().SpawnProductBox(type, 3, -1);
    Boxes().SpawnRackBox(2, 3, -1);
    world.Advance(6);
    for (const auto& box : Boxes().boxesWeHave()) EXPECT_GT(box->Owner()->Up().y, 0.99f) << "a column of three stays upright";

    // Twelve more boxes fall onto the first twelve, so this part asks for less: they may tip over,
    // but must lie within the area and be almost at rest.
    for (const ItemType type : {ItemType::Milk, ItemType::Flour, ItemType::Melon, ItemType::Honey}) Boxes().SpawnProductBox(type, 3, -1);
    world.Advance(8);
    for (const auto& box : Boxes().boxesWeHave())
    {
        const glm::vec3 place = box->Owner()->Position();
        EXPECT_TRUE((Places::Area{2.4f, 9, -3, 0}.Contains(place)) && place.y > -0.02f) << place.x << " " << place.y << " " << place.z;
        EXPECT_LT(glm::length(box->Rigidbody()->Velocity()), 0.05f);
    }
}

TEST_F(DeliveriesTest, EveryDecorationHasABox)
{
    for (const Decor& decor : ShopDataManager::Get().mainShopDataSo.shop.decors)
    {
        // The new box is at the back of the list. Casting to a reference throws if it is of
        // another class, which fails the test as well.
        Boxes().SpawnDecorBox(decor.decorType, 1);
        EXPECT_EQ(dynamic_cast<DecorBox&>(*Boxes().boxesWeHave().back()).decorType, decor.decorType);
    }
}

TEST_F(DeliveriesTest, ASelfCheckoutArrivesAlsoWhereASecondTillWouldnt)
{
    AllowSecondTill(false);
    Boxes().SpawnCashCounterBox(CashCounterType::Moveable, 1, -1);
    Boxes().SpawnCashCounterBox(CashCounterType::Self, 1, -1);
    // The refused till leaves no box behind. ASSERT ends the test on a wrong count, before front()
    // is called on a list that may be empty.
    ASSERT_EQ(Boxes().boxesWeHave().size(), 1u);
    EXPECT_EQ(dynamic_cast<CashCounterBox&>(*Boxes().boxesWeHave().front()).cashCounterType, CashCounterType::Self);
}

TEST_F(DeliveriesTest, ThereIsOneCouriersBagAtMostAndTheDevelopersClearingLeavesIt)
{
    Boxes().SpawnDeliveryBox();
    Boxes().SpawnDeliveryBox();
    const Engine::Ref<Box> other = BoxWith(ItemType::Flour, 1);
    Boxes().ClearBoxes();
    world.Frame();
    EXPECT_THAT(Kinds(), ElementsAre(OrderType::DeliveryBag));
    EXPECT_FALSE(other);
}

TEST_F(DeliveriesTest, TheServiceOfTheTrolleyBringsOneStandThatIsThereAfterARestart)
{
    ShopDataManager& economy = ShopDataManager::Get();
    // ServicesLicensePurchased takes an index, found here as the distance between two elements.
    // That holds as long as GetService returns references into one contiguous array.
    const int service = int(&economy.GetService(ServicesType::Trolley) - &economy.GetService(0));
    economy.ServicesLicensePurchased(service);
    economy.ServicesLicensePurchased(service);
    EXPECT_THAT(Kinds(), ElementsAre(OrderType::ElectronicEquipments));
    world.Restart();
    world.WaitForSplash();
    EXPECT_THAT(Kinds(), ElementsAre(OrderType::ElectronicEquipments));
}

TEST_F(DeliveriesTest, TheDevelopersKeysBringWhatANewStoreCanUse)
{
    using enum OrderType;
    const Developer::UsesTestBuild tools;
    world.Restart();
    world.WaitForSplash();
    for (int press = 0; press < 4; ++press) world.Strike(Engine::Key::F5);
    EXPECT_EQ(Boxes().boxesWeHave().size(), 16u);
    for (const auto& box : Boxes().boxesWeHave())
        EXPECT_EQ(ShopDataManager::Get().GetProductLicenseIndex(dynamic_cast<ProductBox&>(*box).GetItemType()), 1);
    // Without this the 16 product boxes would stand at the front of the list compared below.
    Boxes().ClearBoxes();
    for (const Engine::Key key : {Engine::Key::F6, Engine::Key::F7, Engine::Key::F7, Engine::Key::F8}) world.Strike(key);
    EXPECT_THAT(Kinds(), ElementsAre(Furniture, Furniture, Furniture, Furniture, ElectronicEquipments, Battery, Battery, Decor, Decor, Film,
                                     CashCounter));
}

TEST_F(DeliveriesTest, TheSamplesAreOneBoxOfEachKindThatIsSold)
{
    Boxes().SpawnEachProductBox();
    Boxes().SpawnEachRackBox();
    Boxes().SpawnEachRackFilmBox();
    world.Advance(6);
    const std::vector<OrderType> kinds = Kinds();
    for (const OrderType kind : {OrderType::Product, OrderType::Furniture, OrderType::Film})
        EXPECT_EQ(std::ranges::count(kinds, kind), KindsSold(kind)) << Engine::NameOf(kind);
}

TEST_F(DeliveriesTest, ClearingTakesTheEmptyBoxesThatLieAboutAndNoOthers)
{
    // Six boxes, of which two must go: the empty apple box and the one from CreateImmediateBox.
    // The others show what spares a box: being held, having a parent object, containing one unit,
    // or being a poster's.
    ProductBox* held = BoxWith(ItemType::Flour, 0);
    Take(*held);
    ProductBox *withAShelver = BoxWith(ItemType::Flour, 0), *nearlyEmpty = BoxWith(ItemType::Flour, 1);
    withAShelver->Owner()->SetParent(Engine::World::Current().Attach(std::make_unique<Object>("Arms")));
    const Engine::Ref<Box> empty = BoxWith(ItemType::Apple, 0);
    Boxes().AddProductionBox(Boxes().CreateImmediateBox(0, true));
    Box* poster = Boxes().CreateAndReturnImmediateBox(DecorType::Poster1, {-3, 0, 3}, {0, 90, 0});

    EXPECT_EQ(Boxes().GetEmptyBoxesCount(), 2);
    Boxes().ClearEmptyBoxes();
    EXPECT_THAT(Boxes().boxesWeHave(), ElementsAre(held, withAShelver, nearlyEmpty, poster));
    world.Frame();
    EXPECT_FALSE(empty);
}

TEST_F(DeliveriesTest, GoodsThatLeaveTheCatalogueAreValuedAtTheirPriceAndClearedOnRequest)
{
    ShopDataManager& economy = ShopDataManager::Get();
    Item orange = economy.GetItem(ItemType::Orange);
    orange.deactivated = true;
    economy.UpdateItem(ItemType::Orange, orange);
    economy.ChangeItemPrice(ItemType::Orange, 4);
    economy.ChangeItemPrice(ItemType::Season_Item_1, 10);
    BoxWith(ItemType::Season_Item_1, 3);
    BoxWith(ItemType::Season_Item_1, 2);
    BoxWith(ItemType::Orange, 7);
    ProductBox* apples = BoxWith(ItemType::Apple, 7);

    // The first pass asks, the second also clears; equal sums in both prove that asking removes
    // nothing. Season items give (3 + 2) * 10 = 50 and oranges 7 * 4 = 28, so neither sum includes
    // the other's goods or the apples.
    for (const bool clear : {false, true})
    {
        EXPECT_EQ(Boxes().GetAndClearSeasonPassItemsAmount(clear), 50);
        EXPECT_EQ(Boxes().GetAndClearDeprecatedItemsAmount(clear), 28);
    }
    EXPECT_THAT(Boxes().boxesWeHave(), ElementsAre(apples));
}

TEST_F(DeliveriesTest, RacksInBoxesAreCountedOnceForEachKind)
{
    // Racks 2 and 25 differ in design alone. The two orders of rack 2 must add up to 2 + 1 = 3 in
    // a single line.
    Boxes().SpawnRackBox(2, 2, -1);
    Boxes().SpawnRackBox(25, 1, -1);
    Boxes().SpawnRackBox(2, 1, -1);
    // The counts are read from the log, so what the spawns wrote is dropped first.
    world.log.Clear();
    Boxes().GetAllFurnitureBoxesCount();
    const auto saying = [](const char* end) { return testing::Field(&Engine::LogCapture::Line::text, testing::EndsWith(end)); };
    std::vector<Engine::LogCapture::Line> lines = world.log.Lines();
    std::erase_if(lines, [](const auto& line) { return !line.text.starts_with("FPS BoxDataManager"); });
    EXPECT_THAT(lines, ElementsAre(saying("DryRack, VariationType: Single, DesignType Default Count: 3"),
                                   saying("DryRack, VariationType: Single, DesignType Plastic Count: 1")));
}

TEST_F(DeliveriesTest, ABoxThatNobodyCanReachFallsOntoThePavementAndOthersStay)
{
    // Obstacles for two of the rows below: a round rack with a box in its middle, and four racks
    // 1.7 m apart with a box behind them.
    Layout().CreateRack(RackType::DryRack, VariationType::Round, DesignType::Default)->MainTransform()->SetPosition({7, 0, 10.5f});
    for (const float x : {4.5f, 6.2f, 7.9f, 9.6f})
        Layout().CreateRack(RackType::DryRack, VariationType::Single, DesignType::Default)->MainTransform()->SetPosition({x, 0, 17});
    // Some rows fix a border between them: on the stage, x -4.95 is lost and x -4 is not.
    const struct { const char* where; glm::vec3 place; bool isLost; } rows[] = {
        {"beside the world", {100, 2, 0}, true},
        {"far beside it", {400, 2, 0}, true},
        {"on the roof", {0, 6, 12}, true},
        {"on a house", {0, 20, -16}, true},
        {"beyond the street's end", {32, 1, 0}, true},
        {"in an expansion to come", {-9, 1, 12}, true},
        {"on the stage before it", {-9, 1, 7}, true},
        {"in the locked storage room", {5, 1, 21}, true},
        {"behind the store", {-10, 1, 22}, true},
        {"amid a round rack", {7, 0.2f, 10.5f}, true},
        {"on the stage behind the tools", {-4.95f, 1, 7}, true},
        {"behind a row of racks", {9.9f, 0.2f, 17.7f}, true},
        {"in a corner of the store", {-4.8f, 0.2f, 17.6f}, false},
        {"on the stage", {-4, 1, 7}, false},
        {"at the street's end", {-26.5f, 1, -8}, false},
    };
    for (const auto& row : rows)
    {
        const Box* box = BoxAt(ItemType::Flour, row.place);
        // A lost box gets longer, since it has to reach the pavement and come down there. One that
        // stays is compared in x alone, because it may drop from its starting height.
        world.Advance(row.isLost ? 8 : 3);
        EXPECT_EQ(IsOnPavement(*box), row.isLost) << row.where;
        if (!row.isLost) EXPECT_NEAR(box->Owner()->Position().x, row.place.x, 0.3f) << row.where;
        Boxes().ClearBoxes();
    }
}

TEST_F(DeliveriesTest, NoBoxStaysInsideAFixtureOrATrap)
{
    Object* trap = Engine::World::Current().Create("Trap");
    trap->tag = "Respawn";
    trap->Add<Engine::BoxCollider>(glm::vec3(1), glm::vec3(-8, 0.5f, 2))->SetTrigger(true);
    const Box* trapped = BoxAt(ItemType::Flour, {-8, 0, 2});
    EXPECT_TRUE(world.AdvanceUntil([&] { return trapped->Owner()->Position().y > 2.9f; }, 0.2));

    const Engine::Bounds rack = RackOf(RackType::DryRack)->Owner()->GetInChildren<Engine::Collider>()->WorldBounds();
    // Starts at the centre of the rack's bounds, which were taken beforehand, and must end with
    // its own centre outside them.
    const Box* walledIn = BoxAt(ItemType::Flour, rack.Centre());
    world.Advance(8);
    EXPECT_FALSE(rack.Contains(walledIn->Collider()->WorldBounds().Centre()));
}

TEST_F(DeliveriesTest, BoxesStayInThePartsOfTheStoreThatWereBought)
{
    ShopDataManager::Get().ShopExpansionPurchased(0);
    ShopManager::Get().ExpandShopArea();
    ShopDataManager::Get().SetServiceLicensePurchased(ServicesType::Storage, true);
    ShopManager::Get().ShopStorageRoomAreaUnlock();
    world.Advance(3);
    // Pairs on both sides of a border: x 11.3 lies in the strip just bought and 13 beyond it; in
    // the storage room 5 is inside and 9 beside it.
    const Box *inStrip = BoxAt(ItemType::Flour, {11.3f, 0, 12}), *inStorage = BoxAt(ItemType::Flour, {5, 0, 21});
    const Box *beyondStrip = BoxAt(ItemType::Flour, {13, 0, 12}), *besideStorage = BoxAt(ItemType::Flour, {9, 0, 21});
    world.Advance(8);
    EXPECT_FALSE(IsOnPavement(*inStrip) || IsOnPavement(*inStorage));
    EXPECT_TRUE(IsOnPavement(*beyondStrip) && IsOnPavement(*besideStorage));
}
