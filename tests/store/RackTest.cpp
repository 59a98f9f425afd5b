/*
 * Tests racks and what belongs to them: shelves, price tags, refills, films and storage. Rules are
 * checked by calling the shelves directly, mostly through Put, SetData and SellOut, and reading
 * back the answer, the count and the tag. What depends on aim, keys or panels goes through the
 * player: Face places him before the first dry rack, and strikes, touches and taps do the rest.
 * Units fly and grow over several frames, so a test advances the world before it looks at
 * positions, or leaves that out on purpose to catch them in flight.
 */
#include "engine/physics/Physics.h"
#include "engine/visual/Model.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/guide/StoreFacts.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/play/UIManager.h"
#include "game/play/hands/PlayerInteractionController.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/racks/AutoRefillInfo.h"
#include "game/store/racks/AutoRefillPanelHandler.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "tests/rewards/presents/EnergyPrompt.h"
#include "tests/store/Stock.h"
#include "tests/world/OwnTables.h"
#include <gmock/gmock.h>

namespace Marrowby
{
namespace
{
using testing::Contains;
using testing::Not;

// OwnTables comes first among the bases, so the fixed bread prices are in place before the world
// of StockTest is built, and outlast it.
struct RackTest : OwnTables, StockTest
{
    RackTest() : OwnTables{{"economy/products.json", "Bread", {{"cost", 2.5}, {"price", 4.5}}}} {}

    static constexpr ItemType kBread = ItemType::Bread; // 8 on a shelf; costs $2.50, and $4.50 is fair
    static constexpr ItemType kOil = ItemType::Oil, kOrange = ItemType::Orange;
    static constexpr glm::vec3 kOpenFloor{5, 0, 13};

    static ShopDataManager& Economy() { return ShopDataManager::Get(); }
    // Looks the rack up anew on each call. After a film has replaced the rack, the same call
    // therefore gives the shelf of the new one, whereas a kept reference would point to the old.
    static ProductShelf& DryShelf(size_t index = 2) { return *RackOf(RackType::DryRack)->GetShelves()[index]; }
    static StorageShelf& Stored(size_t index) { return *RackOf<StorageRack>(RackType::Storage)->GetShelves()[index]; }
    // Decides among other things what the tag of a sold-out shelf says: "ReFill" if refills are
    // offered, "--" if not.
    static void OfferRefills(bool offer)
    {
        ABTestData::SetVariant(ABTestType::AutoRefill, offer ? "test_auto_refill_true" : "control_auto_refill_false");
    }

    // Offers one new unit of the catalogue's model and returns the shelf's answer. The shelf
    // treats a shelver's unit differently from the player's, hence the last parameter.
    static PlacementResult Put(ProductShelf& shelf, ItemType type, ShelfProdPlacingType by = ShelfProdPlacingType::ByPlayer)
    {
        return shelf.PlaceItem(type, Economy().GetItemTransform(type), by);
    }

    static void SellOut(ProductShelf& shelf)
    {
        // The number is taken once at the start. A loop until the shelf is empty would also sell
        // whatever its refills bring.
        for (int left = shelf.ItemCount(); left > 0; --left) shelf.GetItem()->Destroy();
    }

    // Builds each rack on the same spot, so racks built in a loop stand inside one another unless
    // the test removes them. The result is null if the rack isn't a T.
    template <class T = ProductRack> static T* Build(RackType type, VariationType variation, DesignType design = DesignType::Default)
    {
        Rack* rack = Layout().CreateRack(type, variation, design);
        rack->MainTransform()->SetPosition(kOpenFloor);
        rack->AddData();
        return dynamic_cast<T*>(rack);
    }

    /// Stands in front of a shelf of the first dry rack and looks at a part of it.
    void Face(const Engine::Object& thing)
    {
        // About 1.25 m before the front of the rack, near enough to use its shelves and tags.
        ASSERT_TRUE(world.WalkTo({-2, 0, 13.25f}));
        world.LookAt(thing.Get<Engine::Collider>()->WorldBounds().Centre());
        // Some frames for the game to notice the new aim before a key is pressed or the verb is
        // read.
        world.Advance(0.3);
    }
};
}

TEST_F(RackTest, GoodsAreShownTheWayToTheirOwnShelfElseToAFreeOneElseToOneThatWaitsForOthers)
{
    // Every shelf is sold out but keeps bread as its product, so at first oil can only go to one
    // that waits for something else. The better choices are then added one by one, and each must
    // win over the one before.
    for (const auto& shelf : RackOf(RackType::DryRack)->GetShelves())
    {
        Put(*shelf, kBread);
        SellOut(*shelf);
    }
    EXPECT_EQ(StoreFacts::BestShelfFor(kOil), &DryShelf(0));
    DryShelf(2).itemType = ItemType::None;
    EXPECT_EQ(StoreFacts::BestShelfFor(kOil), &DryShelf(2));
    // This shelf waited for bread too, but an empty shelf takes another product.
    Put(DryShelf(3), kOil);
    EXPECT_EQ(StoreFacts::BestShelfFor(kOil), &DryShelf(3));
}

TEST_F(RackTest, AShelfSaysWhyItRefusesAUnitAndKeepsWhatItHas)
{
    using enum PlacementResult;
    // The last three rows fix which reason comes first when several apply: a shelver at work, then
    // a rack that can't be reached, then refills. Likewise an orange on a shelf with bread is told
    // that the product differs, not that the rack doesn't suit it.
    const struct { int bread; bool shelver, spill, refills; ItemType offered; PlacementResult answer; } rows[] = {
        {0, false, false, false, kOrange, RackNotSupported}, {1, false, false, false, kOrange, ProductNotSame},
        {1, false, false, false, kOil, ProductNotSame},      {8, false, false, false, kBread, NoSpaceAvailable},
        {1, true, true, true, kBread, ShelverPlacing},       {1, false, true, true, kBread, Inaccessible},
        {1, false, false, true, kBread, ShelfAutoRefill}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(Engine::NameOf(row.answer));
        // A new rack for each row, so that no flag or stock is left over from the one before.
        ProductRack* rack = Build(RackType::DryRack, VariationType::Single);
        ProductShelf& shelf = *rack->GetShelves()[0];
        // Skipped for an empty shelf, which must have no product at all, not just no units.
        if (row.bread > 0) shelf.SetData(row.bread, kBread, 1, row.refills ? 3 : 0);
        shelf.isShelverPlacing = row.shelver;
        rack->isAccessible = !row.spill;
        EXPECT_EQ(Put(shelf, row.offered), row.answer);
        EXPECT_EQ(shelf.ItemCount(), row.bread);
        EXPECT_EQ(shelf.itemType, row.bread > 0 ? kBread : ItemType::None);
    }
}

TEST_F(RackTest, ASoldOutShelfKeepsItsProductUnlessAShelverMadeItASecondOneAndTakesAnother)
{
    OfferRefills(false);
    ProductShelf &mine = DryShelf(0), &second = DryShelf(1), &shelvers = DryShelf(2);
    Put(mine, kBread);
    // The flag is set as while a shelver works there. The same flag turns the player's units away.
    second.isShelverPlacing = shelvers.isShelverPlacing = true;
    ASSERT_EQ(Put(second, kBread, ShelfProdPlacingType::ByShelverAI), PlacementResult::Success);
    ASSERT_EQ(Put(shelvers, kOil, ShelfProdPlacingType::ByShelverAI), PlacementResult::Success);
    EXPECT_THAT(Layout().GetItemTypeStockedOnProductionRacks(), Contains(kBread));
    for (ProductShelf* shelf : {&mine, &second, &shelvers}) SellOut(*shelf);
    world.Advance(0.5); // they were taken in flight
    EXPECT_FALSE(mine.ParentRack()->HasItems());
    EXPECT_EQ(mine.GetItem(), nullptr);
    // Bread has its place on the player's shelf, so the shelver's second one is freed. Oil has no
    // other shelf, so that one keeps its tag although a shelver filled it.
    for (const ProductShelf* kept : {&mine, &shelvers})
    {
        EXPECT_EQ(kept->GetPriceTag()->Text(), "--");
        EXPECT_TRUE(kept->GetPriceTag()->Owner()->IsActive());
    }
    EXPECT_FALSE(second.GetPriceTag()->Owner()->IsActive());
    EXPECT_EQ(second.itemType, ItemType::None);

    // An empty shelf that still waits for bread accepts oil from the player, and its tag changes
    // over.
    EXPECT_EQ(Put(mine, kOil), PlacementResult::Success);
    EXPECT_EQ(mine.GetPriceTag()->itemType, kOil);
    EXPECT_EQ(mine.ParentRack()->ItemsWeHave(), 1);
}

TEST_F(RackTest, UnitsLandOnEachOtherWithoutAGapAlsoWhenOneIsOfferedInFlightAndComesBack)
{
    const ItemType pizza = ItemType::Frozen_Pizza; // 2 by 2 in 6 layers of 5 cm
    ProductShelf& shelf = *Build(RackType::Freezer, VariationType::Single)->GetShelves()[0];
    // Put without any time in between, so that lower units are still in flight when the next ones
    // are stacked on them.
    for (int i = 0; i < 24; ++i) ASSERT_EQ(Put(shelf, pizza), PlacementResult::Success);
    world.Frame();
    // GetNextItem takes the topmost unit off and ReturnObject puts it back. It must end on top
    // again, which is why it has to be the first to come out below.
    const Engine::Object* offered = shelf.GetNextItem();
    shelf.ReturnObject();
    world.Advance(1);
    EXPECT_EQ(shelf.ItemCount(), 24);
    for (int i = 23; i >= 0; --i)
    {
        const Engine::Object* unit = shelf.GetItem();
        EXPECT_EQ(unit == offered, i == 23);
        // Four units make a layer, so i / 4 is the layer: unit 23 lies in layer 5 at 0.25 m, units
        // 0 to 3 at 0.
        EXPECT_NEAR(unit->LocalPosition().y, 0.05f * float(i / 4), 0.001f);
    }
}

TEST_F(RackTest, ATagShowsWhatCustomersPayWhileItsShelfIsStocked)
{
    OfferRefills(true);
    ProductShelf& shelf = DryShelf();
    const PriceTag& tag = *shelf.GetPriceTag();
    Put(shelf, kBread);
    LevelUpPanelHandler::OnLevelUp.Raise(Economy().GetItem(kBread)); // nobody has set a price
    // With no price set, the tag shows the cost of 2.50, not the fair price of 4.50.
    EXPECT_EQ(tag.Text(), "$2.50");
    Economy().OnItemPriceChanged.Raise(kBread, 5);
    // A price for another product must leave this tag alone.
    Economy().OnItemPriceChanged.Raise(kOil, 9);
    EXPECT_EQ(tag.Text(), "$5.00");
    SellOut(shelf);
    // A new price for bread must not replace the offer of refills on a sold-out shelf.
    Economy().OnItemPriceChanged.Raise(kBread, 6);
    EXPECT_EQ(tag.Text(), "ReFill");
}

TEST_F(RackTest, ATagShinesWhereProductsAreUpgradedAndTheStoreHasTheLevel)
{
    const ProductPriceSystemAbTest upgrades{.experienceType = ProductPricingExpType::productUpgrade}, slider{};
    // With the levels 3, 7, 12 and 20 set below, a product at level 3 shines from store level 7 on
    // but not at 6. One at level 5 stays dark even at 50, and without product upgrades no tag
    // shines.
    const struct { const ProductPriceSystemAbTest* test; int product, store; bool shines; } rows[] = {
        {&slider, 1, 50, false}, {&upgrades, 0, 1, true}, {&upgrades, 3, 6, false}, {&upgrades, 3, 7, true}, {&upgrades, 5, 50, false}};
    Put(DryShelf(), kBread);
    // A copy, so that the changed levels reach the tag with the event while the catalogue stays as
    // it is.
    Item item = Economy().GetItem(kBread);
    item.gemSellCriteriaLevels = {3, 7, 12, 20};
    for (const auto& row : rows)
    {
        Economy().productPriceSystemABTestValues = row.test;
        item.productLevel = row.product;
        Prefs::SetUserLevel(row.store);
        LevelUpPanelHandler::OnLevelUp.Raise(item);
        EXPECT_EQ(DryShelf().GetPriceTag()->Shines(), row.shines) << row.product << " at " << row.store;
    }
    // The pointer leads to a local of this test and must be gone before that is.
    Economy().productPriceSystemABTestValues = nullptr;
}

TEST_F(RackTest, WithoutRefillsATouchOnTheTagOfAnEmptyShelfFreesIt)
{
    OfferRefills(false);
    // Empty but still meant for bread, which is what keeps the tag visible.
    DryShelf().SetData(0, kBread, 0, 0);
    const Engine::Object& tag = *DryShelf().GetPriceTag()->Owner();
    Face(tag);
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::Remove);
    world.Touch(tag.Position());
    EXPECT_EQ(DryShelf().itemType, ItemType::None);
    EXPECT_FALSE(tag.IsActive());
}

TEST_F(RackTest, ABadSavedShelfIsPutRight)
{
    // What a damaged save might hold: too many units, a product that doesn't belong on this rack,
    // a negative count, and an empty shelf with refills left.
    DryShelf(0).SetData(1000, kBread, 0, 0);
    DryShelf(1).SetData(3, kOrange, 0, 0);
    DryShelf(2).SetData(-1, kBread, 9, 3);
    DryShelf(3).SetData(0, kBread, 1, 3);
    EXPECT_EQ(DryShelf(0).ItemCount(), 8);
    EXPECT_EQ(DryShelf(1).itemType, ItemType::None);
    EXPECT_EQ(Put(DryShelf(2), kBread), PlacementResult::Success) << "its refills were used up";
    // An empty shelf with refills is filled at once, which uses up one of its three.
    EXPECT_EQ(DryShelf(3).ItemCount(), 8);
    EXPECT_EQ(DryShelf(3).currentAutoRefillAmount, 2);
}

TEST_F(RackTest, CustomersGoToTheFrontOnlyWhileFewerWaitThanPointsAreFree)
{
    ProductRack& rack = *RackOf(RackType::DryRack);
    std::vector<StandPoint> points;
    std::vector<bool> waits;
    // Notes the point and whether it is one to wait at, so both lists follow the order of arrival.
    const auto come = [&] {
        bool wait = false;
        points.push_back(rack.GetStandPoint(wait));
        waits.push_back(wait); };
    for (int i = 0; i < 5; ++i) come();
    // From the fourth customer on, those who wait share one point.
    EXPECT_NE(points[2], points[3]);
    EXPECT_EQ(points[3], points[4]);
    for (const StandPoint& point : points) EXPECT_TRUE(world.CanReach(point.Position()));
    // Two points given back aren't enough for the sixth customer, who still has to wait. After a
    // third the seventh goes to the front, to the point that the first one left.
    rack.ReturnStandPoint(points[0]);
    rack.ReturnStandPoint(points[1]);
    come();
    rack.ReturnStandPoint(points[2]);
    come();
    EXPECT_THAT(waits, testing::ElementsAre(false, false, true, true, true, true, false));
    EXPECT_EQ(points.back(), points[0]);
}

TEST_F(RackTest, ALiftedRackHidesItsStockAndTagsOfFreeShelvesStayHiddenAfterwards)
{
    DryShelf().SetData(3, kBread, 0, 0);
    ProductRack& rack = *DryShelf().ParentRack();
    const auto shown = [&] { return rack.Owner()->GetAllInChildren<Engine::Model>().size(); };
    rack.PickAsset();
    // A tag that hears of a price while the rack is carried must not appear because of it.
    Economy().OnItemPriceChanged.Raise(kBread, 5);
    const size_t bare = shown();
    rack.PlaceAsset();
    // Three loaves and the tag of their shelf. The rack's own model cancels out, and a tag of a
    // free shelf would make the number larger.
    EXPECT_EQ(shown() - bare, 4u);
}

TEST_F(RackTest, EveryShelfAndTagOfEveryRackOfTheCatalogueCanBeAimedAtFromWhereThePlayerStops)
{
    for (const Furniture& kind : Economy().mainShopDataSo.shop.furnitures)
    {
        Rack* first = Build<Rack>(kind.rackType, kind.variationType, kind.designType);
        SCOPED_TRACE(first->MainTransform()->name);
        // Looks through all children, which includes the shelves on the other side of a two-sided
        // rack.
        for (Shelf* shelf : first->MainTransform()->GetAllInChildren<Shelf>())
        {
            // The eye is placed relative to the side to which the shelf belongs, so the back of a
            // two-sided rack is looked at from behind.
            const Engine::Object& side = *shelf->GetRack()->Owner();
            const float front = PlanOf(kind.rackType, kind.variationType).size.z / 2;
            // 1.68 m above the floor and 0.9 m before the front, halfway between the middle of the
            // rack and the shelf.
            const glm::vec3 eye = side.ToWorld({shelf->Owner()->LocalPosition().x * 0.5f, 1.68f, -front - 0.9f});
            // Returns the first thing that the ray meets within 3 m, so whatever stands in the way
            // makes the check fail.
            const auto seen = [&](const glm::vec3& point, uint32_t layers) {
                const Engine::Hit hit = Engine::Physics::Raycast(eye, glm::normalize(point - eye), 3, layers);
                return hit ? hit.collider->Owner() : nullptr; };
            const glm::vec3 frontRow = shelf->Owner()->ToWorld({0.25f, 0.08f, shelf->Room().depth * 0.4f});
            EXPECT_EQ(seen(frontRow, PlayerInteractionController::_shelfIntractLayerMask), shelf->Owner());
            auto* products = dynamic_cast<ProductShelf*>(shelf);
            if (!products) continue;
            // A free shelf hides its tag. With a product but no units the tag shows, and no goods
            // stand before it.
            products->SetData(0, Economy().GetRandomItemType(kind.rackType), 0, 0);
            const Engine::Object* tag = products->GetPriceTag()->Owner();
            // Tested against all layers, unlike the shelf, so a board or a neighbouring tag before
            // this one would be noticed.
            EXPECT_EQ(seen(tag->Position(), Engine::kAllLayers), tag) << "shelf " << products->GetIndex();
        }
        // Removed at once, since the next rack is built on the same spot and the rays would
        // otherwise meet this one.
        Layout().DeleteRackData(first->MainTransform());
        first->MainTransform()->DestroyImmediate();
    }
}

TEST_F(RackTest, ThePlayerStopsAMetreBeforeShelvesButPassesCloseAlongThem)
{
    constexpr float kFront = -3.24f; // of the first dry rack
    ASSERT_TRUE(world.WalkTo({-1.8f, 0, 13.25f}));
    world.LookAt({-3.5f, 1, 13.25f});
    // The goal lies 26 cm behind the front, so it's the rack that ends the walk and not the
    // arrival.
    world.WalkStraight({-3.5f, 0, 13.25f});
    EXPECT_NEAR(world.At().x - kFront, 1, 0.03f);
    world.LookAt({-2.5f, 1, 17});
    // 35 cm from the front, much closer than he gets when he walks straight at it.
    ASSERT_TRUE(world.WalkTo({kFront + 0.35f, 0, 11.5f}));
    EXPECT_LT(world.WalkStraight({kFront + 0.35f, 0, 15}), 0.3f);
}

TEST_F(RackTest, TheNextUnitIsShownWhereItWillLandUntilTheBoxIsEmpty)
{
    ProductBox* box = BoxAt(kBread, {0, 0, 12});
    // Two units, one for each round of the loop, so that afterwards the box is empty and there is
    // nothing left to show.
    box->SetBox(kBread, 2, true);
    Take(*box);
    Face(*DryShelf().Owner());
    // Searched for on each call, as it may be gone or replaced after a unit has been placed.
    const auto preview = [] { return DryShelf().Owner()->FindChild("Free places"); };
    for (int i = 0; i < 2; ++i)
    {
        ASSERT_NE(preview(), nullptr);
        // Read before the key is struck, as afterwards it would show the place of the following
        // unit.
        const glm::vec3 promised = preview()->FindChild("Next")->Get<Engine::Model>()->Solids()[0].position;
        world.Strike(Engine::Key::E, 0.05);
        world.Advance(0.6);
        const glm::vec3 landed = DryShelf().GetNextItem()->LocalPosition();
        // The unit was taken off just to read its place. Without putting it back, the next one
        // would land there again.
        DryShelf().ReturnObject();
        EXPECT_NEAR(landed.x, promised.x, 0.01f);
        EXPECT_NEAR(landed.z, promised.z, 0.01f);
    }
    EXPECT_EQ(preview(), nullptr);
}

// Refills

TEST_F(RackTest, ThreeRefillsAreBoughtAtTheTagAndFillTheShelfThreeTimes)
{
    OfferRefills(true);
    ProductShelf& shelf = DryShelf();
    shelf.SetData(0, kBread, 0, 0);
    // Enough cash for the three refills but too little energy, so the first tap must change
    // neither the cash nor the shelf.
    Prefs::SetUserCash(20);
    Prefs::SetUserEnergy(2);
    Face(*shelf.GetPriceTag()->Owner());
    world.Strike(Engine::Key::E);
    AutoRefillPanelHandler* panel = UIManager::Get().autoRefillPanelHandler.Get();
    ASSERT_TRUE(panel->IsPanelActive());
    // A purchase while the panel is still moving must do nothing. The unchanged cash below covers
    // this one as well.
    panel->PurchaseRefill(0); // it still slides in
    world.Advance(1);
    Engine::Tap(panel, "BuyRefill", 1); // too little energy
    EXPECT_FALSE(shelf.HaveItems());
    EXPECT_EQ(Prefs::UserCash(), 20);
    DeclineMissingEnergy(world);

    // The purchase takes 24 energy and 13.50 in cash, which leaves 28 - 24 = 4 and 20 - 13.5 =
    // 6.5.
    Prefs::SetUserEnergy(28);
    Engine::Tap(panel, "BuyRefill", 1);
    world.Advance(2);
    EXPECT_EQ(Prefs::UserCash(), 6.5f);
    EXPECT_EQ(Prefs::ProductPurchased(), 13.5f);
    EXPECT_EQ(Prefs::UserEnergy(), 4);
    EXPECT_TRUE(Hub().CanInteract());
    EXPECT_FALSE(UIManager::Get().FullScreenVisible());
    // The shelf is full, yet while refills are running it gives no unit back this way.
    EXPECT_EQ(shelf.GetNextItem(), nullptr);
    // The first refill is used at the purchase, so two are left at once. Each time the 8 units are
    // sold the next one fills the shelf, until 24 are gone and it stays empty.
    for (const char* left : {"2/3", "1/3", "0/3"}) // the later ones are sold out while they still grow
    {
        EXPECT_EQ(shelf.ItemCount(), 8);
        EXPECT_THAT(Engine::ShownTexts(), Contains(left));
        SellOut(shelf);
        // Shorter than the units take to grow, so the next round sells them half grown.
        world.Advance(0.3);
    }
    EXPECT_FALSE(shelf.isAutoRefill);
    EXPECT_FALSE(shelf.ParentRack()->HasItems());
    EXPECT_EQ(shelf.GetPriceTag()->Text(), "ReFill");
    EXPECT_THAT(Engine::ShownTexts(), Not(Contains("0/3")));
}

TEST_F(RackTest, ARefillTopsUpWhatIsThereAndAUnitThatIsTakenEarlyHasItsFullSize)
{
    ProductShelf& shelf = DryShelf();
    shelf.SetData(3, kBread, 0, 0);
    shelf.SetAutoFill(true, 1);
    // The refill adds the 5 units that are missing, not a full load of 8.
    EXPECT_EQ(shelf.ItemCount(), 8);
    // Counts stocked shelves and not units: 8 loaves on one shelf are 1.
    EXPECT_EQ(shelf.ParentRack()->ItemsWeHave(), 1);
    // Read right after the refill, when the units have only begun to grow. One that is taken out
    // must not stay small.
    EXPECT_EQ(shelf.GetItem()->LocalScale().x, 1);
    world.Advance(1.1);
    EXPECT_FALSE(shelf.IsRefilling());
    for (const Engine::Object* child : shelf.Owner()->Children()) EXPECT_NEAR(child->LocalScale().x, 1, 0.001f);
}

// Films

TEST_F(RackTest, AFilmIsRefusedByARackThatIsInUseOrOfAnotherKind)
{
    using enum FilmingResult;
    using Spoil = void (*)(ProductRack& otherSide);
    // Each row spoils one thing. CustomersOnRack stands for more than customers: a side that can't
    // be reached or has refills left gives the same answer. A side that is already being filmed
    // counts as not supported.
    const struct { VariationType variation; DesignType design; Spoil spoil; FilmingResult answer; } rows[] = {
        {VariationType::Double, DesignType::Default, [](ProductRack& side) { side.customersOnRack = 1; }, CustomersOnRack},
        {VariationType::Single, DesignType::Default, [](ProductRack& side) { side.isAccessible = false; }, CustomersOnRack},
        {VariationType::Double, DesignType::Default,
         [](ProductRack& side) { side.GetShelves()[1]->SetData(0, kBread, 0, 2); }, CustomersOnRack},
        {VariationType::Double, DesignType::Default,
         [](ProductRack& side) { side.GetShelves()[1]->ApplyFilm(0, Economy().GetRackFilm(0).model.Copy()); }, RackNotSupported},
        {VariationType::Single, DesignType::Plastic, [](ProductRack&) {}, RackNotSupported},
        {VariationType::Corner, DesignType::Default, [](ProductRack&) {}, RackNotSupported}};
    for (const auto& row : rows)
    {
        ProductRack* rack = Build(RackType::DryRack, row.variation, row.design);
        // The last rack among the children is the other side of a two-sided rack and the rack
        // itself if it has one side. The film is offered to the first side, which must therefore
        // ask both.
        row.spoil(*rack->MainTransform()->GetAllInChildren<ProductRack>().back());
        Engine::Object* film = Economy().GetRackFilm(0).model.Copy();
        // The difference of the pointers is the index of the row, to find it in a failure message.
        EXPECT_EQ(rack->GetShelves()[0]->ApplyFilm(0, film), row.answer) << &row - rows;
        // A refused film must not stay attached to the rack, as it still belongs to whoever
        // offered it.
        EXPECT_EQ(film->Parent(), nullptr);
    }
}

TEST_F(RackTest, AWrappedRackKeepsItsStockTagsAndRefills)
{
    OfferRefills(false);
    // Becomes empty when the rack is destroyed, which shows that the wrapped one is a new object
    // and not the old one repainted.
    const Engine::Ref<ProductRack> plain = RackOf(RackType::DryRack);
    DryShelf(0).SetData(5, kBread, 1, 3);
    // A sold-out shelf that waits for oil, to see that a tag without units is carried over too.
    DryShelf(1).SetData(0, kOil, 0, 0);
    ASSERT_EQ(DryShelf().ApplyFilm(2, Economy().GetRackFilm(2).model.Copy()), FilmingResult::Success);
    world.Advance(1);
    EXPECT_FALSE(plain);
    ASSERT_EQ(RackOf(RackType::DryRack)->GetDesignType(), DesignType::Love25);
    EXPECT_EQ(RackOf(RackType::DryRack)->ItemsWeHave(), 1);
    EXPECT_EQ(DryShelf(1).GetPriceTag()->itemType, kOil);
    EXPECT_EQ(DryShelf(1).GetPriceTag()->Text(), "--");
    // The tags of the new rack must hear of prices themselves, as those of the old one are gone.
    Economy().OnItemPriceChanged.Raise(kBread, 5);
    EXPECT_EQ(DryShelf(0).GetPriceTag()->Text(), "$5.00");
    EXPECT_EQ(DryShelf(0).ItemCount(), 5);
    // Selling the 5 units calls for the next refill, which works only if the three came along: one
    // used, two left.
    SellOut(DryShelf(0));
    EXPECT_EQ(DryShelf(0).currentAutoRefillAmount, 2);
}

TEST_F(RackTest, AFilmInFlightIsSavedAsTheWrappedRack)
{
    DryShelf().ApplyFilm(0, Economy().GetRackFilm(0).model.Copy());
    // Restarted without a single frame after the film was applied, so the new design has to be
    // saved at once and not when the film arrives.
    world.Restart();
    world.WaitForSplash();
    EXPECT_EQ(RackOf(RackType::DryRack)->GetDesignType(), DesignType::Xmas);
}

TEST_F(RackTest, AnOpenBoxOfFilmsShowsTheWrapUntilTheAimLeaves)
{
    // The preview changes this model in place, so the reference stays valid and the number of
    // solids tells whether the wrap is shown.
    const Engine::Model& model = *RackOf(RackType::DryRack)->Get<Engine::Model>();
    const size_t plain = model.Solids().size();
    Boxes().SpawnRackFilmBox(FilmType::RackFilm_Xmas, 0, 1, -1);
    Box& films = *Boxes().boxesWeHave().back();
    films.Owner()->SetPosition({0, 0, 12});
    Take(films);
    Face(*DryShelf().Owner());
    // The first F leaves the rack plain and the second brings the wrap, so the box in the hands
    // isn't enough, it has to be open.
    for (const bool isOpen : {false, true})
    {
        world.Strike(Engine::Key::F);
        world.Advance(0.5);
        EXPECT_EQ(model.Solids().size() != plain, isOpen);
    }
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::Wrap);
    // Looks up and away from the rack, which must undo both the added solids and the tint.
    world.LookAt({0, 3, 13});
    EXPECT_EQ(model.Solids().size(), plain);
    EXPECT_EQ(model.Tint(), Engine::kNoTint);
}

// Storage

TEST_F(RackTest, AStorageShelfHoldsTwoBoxesOfOneKindAndRefillsThePlaceThatWasFreed)
{
    StorageShelf& shelf = Stored(1);
    ProductBox *first = BoxAt(kBread, kOpenFloor), *second = BoxAt(kBread, kOpenFloor), *third = BoxAt(kBread, kOpenFloor);
    BatteryBox* batteries = Boxes().CreateImmediateBox(2, false);
    EXPECT_EQ(shelf.PlaceItem(*first), PlacementResult::Success);
    EXPECT_EQ(shelf.PlaceItem(*BoxAt(kOil, kOpenFloor)), PlacementResult::ProductNotSame);
    EXPECT_EQ(shelf.PlaceItem(*batteries), PlacementResult::ProductNotSame);
    EXPECT_EQ(shelf.PlaceItem(*second), PlacementResult::Success);
    EXPECT_EQ(shelf.PlaceItem(*third), PlacementResult::NoSpaceAvailable);
    world.Advance(1);
    // Read after the flight, so that it is the final place of the box and not a point on its way.
    const glm::vec3 freed = first->Owner()->Position();
    // Clearing the reference is what frees the place on the shelf, so it comes before the box is
    // destroyed.
    first->ClearRackRef();
    first->Owner()->DestroyImmediate();
    EXPECT_EQ(shelf.PlaceItem(*third), PlacementResult::Success);
    world.Advance(2);
    // The third box goes to the gap that the first one left, not to a place counted from the
    // number of boxes, where the second already stands.
    EXPECT_LT(glm::distance(third->Owner()->Position(), freed), 0.01f);
    EXPECT_NEAR(freed.y, 0.82f, 0.01f);

    // With the last box gone the shelf forgets its kind, and only then does it accept batteries.
    second->ClearRackRef();
    third->ClearRackRef();
    EXPECT_EQ(shelf.boxType, StorageShelf::Content::Nothing);
    EXPECT_EQ(shelf.PlaceItem(*batteries), PlacementResult::Success);
    EXPECT_EQ(shelf.boxType, StorageShelf::Content::Batteries);
}

TEST_F(RackTest, StaffFindTheShelfThatHasBegunWithTheirProductElseAnEmptyOne)
{
    Stored(0).SetData(std::array{4});
    // Three boxes are given but a shelf has places for two, so one of them is dropped.
    Stored(1).SetData(kBread, std::array{8, 5, 3});
    Stored(3).SetData(kBread, std::array{2});
    world.Advance(1);
    EXPECT_EQ(Stored(1).ItemCount(), 2);
    // The same height as the first place in the test above: the boxes stand side by side, not on
    // each other.
    EXPECT_NEAR(Stored(1).ProdBoxes()[1]->Owner()->Position().y, 0.82f, 0.01f);
    const auto* rack = RackOf<StorageRack>(RackType::Storage);
    // Shelf 1 has bread too but is full, and the empty shelf 2 comes earlier, yet the one begun
    // with bread wins. Oil takes shelf 2, as batteries and bread hold the ones before it.
    EXPECT_EQ(rack->GetAvailableShelfForBox(kBread), &Stored(3));
    EXPECT_EQ(rack->GetAvailableShelfForBox(kOil), &Stored(2));
}
}
