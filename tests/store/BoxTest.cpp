/*
 * Drives the boxes of a running store and checks what goes into them and comes out: units, flaps,
 * sounds, layers, saved records and the fixtures that some of them unpack into. The fixture makes
 * boxes through the box manager, lets simulated time pass with world.Advance and then looks at the
 * result, so a wait has to outlast the movement it is about. A subscription collects the names of
 * played sounds from the start of a test, and Heard counts them. Several loops clear the boxes at
 * the end of a round, so that the next one begins with none left over.
 */
#include "engine/audio/Audio.h"
#include "engine/audio/Sound.h"
#include "engine/storage/Preferences.h"
#include "engine/visual/ModelBounds.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/Places.h"
#include "game/models/goods/RackPlan.h"
#include "game/models/street/Solids.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/boxes/FilmBox.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/fixtures/DecorAsset.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "tests/store/Stock.h"
#include "tests/texts/Words.h"

using namespace Marrowby;
using Engine::Object;
using testing::Contains;
using testing::Not;

namespace
{
struct BoxTest : StockTest
{
    static constexpr glm::vec3 kOnPavement{0, 0, 2.5f};

    /// Of what hasn't been taken yet, in the box's space.
    static std::vector<Engine::Bounds> UnitsOf(UnitBox& box)
    {
        std::vector<Engine::Bounds> units;
        // GetNextItem hands out units until it returns null, so the box is empty afterwards.
        while (Object* unit = box.GetNextItem())
        {
            const Engine::Bounds own = Engine::LocalBoundsOf(*unit);
            // Bounds are in the unit's own space and have to be scaled and moved: a low of -0.1 at
            // scale 0.5 and position 0.3 ends up at 0.25.
            units.push_back({unit->LocalPosition() + own.low * unit->LocalScale(), unit->LocalPosition() + own.high * unit->LocalScale()});
        }
        return units;
    }

    // Opens the box, because a closed one has no units to measure yet, and takes everything out of
    // it. The order in which units come out matters too, so the vector must not be sorted before
    // the checks.
    static void ExpectUnitsFit(UnitBox& box, int count)
    {
        constexpr float kSlack = 0.002f;
        box.OpenBox();
        const glm::vec3 size = box.Collider()->Size();
        // The origin of a box lies in the middle of its floor: x and z reach half the size to both
        // sides, y goes from 0 up to the full height.
        const Engine::Bounds inside{size * glm::vec3(-0.5f, 0, -0.5f), size * glm::vec3(0.5f, 1, 0.5f)};
        const std::vector<Engine::Bounds> units = UnitsOf(box);
        // Stops the helper here when the number is wrong, but not the test that called it.
        ASSERT_EQ(int(units.size()), count);
        for (size_t i = 0; i < units.size(); ++i)
        {
            EXPECT_TRUE(inside.Contains(units[i].low + kSlack) && inside.Contains(units[i].high - kSlack)) << "unit " << i;
            if (i > 0) EXPECT_LE(units[i].low.y, units[i - 1].low.y + kSlack) << "the top layer goes first";
            for (size_t other = 0; other < i; ++other)
            {
                // The overlap along each axis. Two units cut into each other just when all three
                // values are positive, so the smallest decides: 0.1, 0.2 and -0.05 means they are
                // apart. Touching gives 0, and the slack forgives rounding.
                const glm::vec3 shared = glm::min(units[i].high, units[other].high) - glm::max(units[i].low, units[other].low);
                EXPECT_LT(std::min({shared.x, shared.y, shared.z}), kSlack) << "units " << other << " and " << i;
            }
        }
        const ShelfRoom shelf = PlanOf(RackType::Storage).shelves.front();
        // Turning the size can make components negative, for instance a width of 0.4 into a depth
        // of -0.4; abs makes lengths of them again.
        const glm::vec3 stored = glm::abs(StoragePlace(shelf, 0).rotation * size);
        // The boxes of a shelf stand side by side along its width, so just that side is
        // multiplied.
        EXPECT_TRUE(stored.x * kBoxesOnShelf <= shelf.width && stored.y <= shelf.height && stored.z <= shelf.depth) << "on a storage shelf";
    }

    // Makes a box from a record, as loading does, and registers it with the manager before it is
    // moved out. The short wait lets it settle on the ground.
    Box* Lay(const BoxData& contents)
    {
        Box* box = Boxes().CreateBox(contents);
        Boxes().AddProductionBox(box);
        box->Owner()->SetPosition(kOnPavement);
        world.Advance(0.2);
        return box;
    }

    long Heard(std::string_view name) const { return std::ranges::count(_heard, name); }

private:
    std::vector<std::string> _heard;
    // Declared after _heard on purpose: members are destroyed in reverse order, so the
    // subscription goes before the vector that its callback writes to.
    Engine::Subscription _listening =
        Engine::Audio::Current().onPlayed.Add([this](const Engine::Sound& sound, float) { _heard.push_back(sound.name); });
};
}

TEST_F(BoxTest, EachBoxHoldsTheUnitsThatArePaidForAndTheyFitIntoIt)
{
    for (const ItemType type : Engine::ValuesOf<ItemType>())
    {
        // None is a value of the enum but no product, so there is no box for it.
        if (type == ItemType::None) continue;
        SCOPED_TRACE(Engine::NameOf(type));
        const Item& item = ShopDataManager::Get().GetItem(type);
        ProductBox* box = Boxes().SpawnProductBox(type);
        EXPECT_EQ(box->IsOpen(), item.rackType == RackType::VegetableRack);
        // Produce comes in boxes without a lid, which are open from the start and can't be closed.
        // Any other new box is shut and can be, so the two answers must differ.
        EXPECT_NE(box->IsClosable(), box->IsOpen());
        ExpectUnitsFit(*box, item.unitCount);
    }
    ExpectUnitsFit(*Boxes().CreateImmediateBox(kFullBox, false), 4);
    Boxes().SpawnRackFilmBox(FilmType::RackFilm_CNY, 1, 1, -1);
    // The newest box is the last in the list. The cast to a reference throws if that isn't a film
    // box, which fails the test.
    ExpectUnitsFit(dynamic_cast<FilmBox&>(*Boxes().boxesWeHave().back()), 2);
}

TEST_F(BoxTest, UnitsComeBackToThePlacesThatWereEmptiedLastAndOnlyOfTheSameProduct)
{
    ProductBox* box = BoxAt(ItemType::Flour, kOnPavement);
    EXPECT_EQ(box->Owner()->ChildCount(), 1u) << "a closed box has no units yet";
    box->OpenBox();
    // Elements in braces are evaluated from left to right, so units[0] is surely the one taken
    // first.
    Object* const units[] = {box->GetNextItem(), box->GetNextItem()};
    const glm::vec3 places[] = {units[0]->LocalPosition(), units[1]->LocalPosition()}, scale = units[0]->LocalScale();
    for (Object* unit : units)
    {
        // Moved far away and resized, so that place and scale can be right later only if the box
        // sets them.
        unit->SetParent(nullptr);
        unit->SetPosition({1, 1, 1});
        unit->SetLocalScale(1);
    }

    EXPECT_EQ(box->PlaceItem(ItemType::Sugar, units[0]), PlacementResult::ProductNotSame);
    // A flour box holds 8; two are out and the refused one wasn't counted.
    EXPECT_EQ(box->ItemsCount(), 6);
    for (Object* unit : units) EXPECT_EQ(box->PlaceItem(ItemType::Flour, unit), PlacementResult::Success);
    // With both units back the box is full, so even the right product is turned away.
    EXPECT_EQ(box->PlaceItem(ItemType::Flour, ShopDataManager::Get().GetItemTransform(ItemType::Flour)), PlacementResult::NoSpaceAvailable);
    world.Advance(0.3);
    // The places work as a stack. places[1] was emptied last and is filled first, by units[0];
    // units[1] then gets places[0]. Had they been filled in the order of emptying, both units
    // would be back where they came from.
    EXPECT_EQ(units[0]->LocalPosition(), places[1]);
    EXPECT_EQ(units[1]->LocalPosition(), places[0]);
    EXPECT_EQ(units[1]->LocalScale(), scale);
    // The two refused attempts make no sound.
    EXPECT_EQ(Heard("ItemPlacement"), 2);

    EXPECT_EQ(box->GetNextItem(), units[1]);
    // Undoes the last GetNextItem: the count is 8 again, and the same unit is the next to come
    // out.
    box->ReturnObject();
    EXPECT_EQ(box->ItemsCount(), 8);
    EXPECT_EQ(box->GetNextItem(), units[1]);
}

TEST_F(BoxTest, TheFlapsEndOutsideWhenItIsOpenedAndOnTopWhenItIsClosedHoweverOftenThatIsCutShort)
{
    ProductBox* box = BoxAt(ItemType::Milk, kOnPavement);
    const glm::vec3 size = box->Collider()->Size();
    // Closing starts after 10, 11, 12 and 13 frames, so the flaps are caught at different angles.
    // An error that is left over from one round would add up in the next, as it is the same box
    // throughout.
    for (int frames = 10; frames < 14; ++frames)
    {
        box->OpenBox();
        world.Advance(frames * TestWorld::kFrame);
        box->CloseBox();
        world.Advance(0.3);
        // With the flaps shut the visible box is about as large as its collider.
        EXPECT_LT(glm::distance(Engine::LocalBoundsOf(*box->Owner()).Size(), size), 0.03f);
    }
    box->OpenBox();
    world.Advance(0.5);
    const glm::vec3 open = Engine::LocalBoundsOf(*box->Owner()).Size();
    // Open flaps hang outside: they add to width and depth but hardly to the height.
    EXPECT_TRUE(open.x > size.x + 0.2f && open.z > size.z + 0.2f && open.y < size.y + 0.03f);
}

TEST_F(BoxTest, AUnitOnItsWayBackDoesntHangInTheAirWhenItsBoxIsHidden)
{
    ProductBox* box = BoxAt(ItemType::Flour, kOnPavement);
    box->OpenBox();
    Object* unit = box->GetNextItem();
    const glm::vec3 place = unit->LocalPosition();
    unit->SetPosition({1, 1, 1});
    box->PlaceItem(ItemType::Flour, unit);
    // One frame is enough to start the flight and far too short to end it.
    world.Frame();
    // Hiding a box cuts off the movement of what is inside, so the unit must have been put in its
    // place by the time the box is shown again.
    box->Owner()->SetActive(false);
    box->Owner()->SetActive(true);
    world.Advance(0.3);
    EXPECT_EQ(unit->LocalPosition(), place);
}

TEST_F(BoxTest, ARecordGivesTheSameBoxAgainAndWhatIsOutOfRangeIsPutRightOrRefused)
{
    using enum OrderType;
    struct Contents
    {
        OrderType kind;
        int item = 0, sub = 0, quantity = 0;
        bool isOpen = false;
        bool operator==(const Contents&) const = default;
    };
    constexpr int kFlour = int(ItemType::Flour), kApple = int(ItemType::Apple);
    // The second member defaults to the first, so a row with one entry must come back unchanged. A
    // second entry gives the corrected contents, and {} stands for a record that is refused. Flour
    // with 20 units becomes 8 and with -3 becomes 0, while apples saved as closed come back open,
    // since their box has no lid.
    const struct { Contents saved; std::optional<Contents> restored = saved; } rows[] = {
        {{Product, kFlour, 0, 4, true}},
        {{Product, kFlour, 0, 20}, Contents{Product, kFlour, 0, 8}},
        {{Product, kFlour, 0, -3}, Contents{Product, kFlour, 0, 0}},
        {{Product, kApple, 0, 5}, Contents{Product, kApple, 0, 5, true}},
        {{Product, 0, 0, 5}, {}},
        {{Product, 999, 0, 5}, {}},
        {{Battery, 0, 0, 3, true}},
        {{Battery, 0, 0, 9}, Contents{Battery, 0, 0, 4}},
        {{Film, 2, 3, 1, true}},
        {{Film, 3, 3, 1}, {}},
        {{Film, 0, 0, 1}, {}},
        {{Furniture, 8}},
        {{Furniture, 42}},
        {{Furniture, -1}, {}},
        {{Furniture, 999}, {}},
        {{Furniture, 1, 1}, Contents{CashCounter, 1, 1}},
        {{CashCounter, 0, 1}},
        {{CashCounter, 2, 2}},
        {{CashCounter, 3, 1}, {}},
        {{CashCounter, 1, 3}, {}},
        {{ElectronicEquipments, 0, 1}},
        {{ElectronicEquipments, 0, 2}, {}},
        {{Decor, 0, int(DecorType::Lantern_CNY)}},
        {{Decor, 0, int(DecorType::None)}, {}},
        {{Decor, 0, 999}, {}},
        {{ArcadeMachine, 0, 3}},
        {{ArcadeMachine, 0, 4}, {}},
        {{Supplies}, {}},
    };
    for (const auto& [saved, restored] : rows)
    {
        SCOPED_TRACE(fmt::format("{} {} {} {}", saved.kind, saved.item, saved.sub, saved.quantity));
        const Box* box = Boxes().CreateBox({.itemIndex = saved.item, .orderType = saved.kind, .quantity = saved.quantity,
                                            .isOpen = saved.isOpen, .subCategoryIndex = saved.sub});
        // Has to be an ASSERT: once both sides agree, a box that exists also has an expected
        // value, and *restored below may be read.
        ASSERT_EQ(bool(box), restored.has_value());
        if (!box) continue;
        BoxData record;
        box->Describe(record);
        // Describe is the way back from box to record, so this checks loading and saving in one
        // go.
        EXPECT_EQ((Contents{record.orderType, record.itemIndex, record.subCategoryIndex, record.quantity, record.isOpen}), *restored);
    }
}

TEST_F(BoxTest, TheSeasonsGoodsComeInItsPaperAndInCardboardWithoutASeason)
{
    const auto paperOf = [](ItemType type) {
        return Boxes().SpawnProductBox(type)->Owner()->GetInChildren<Engine::Model>()->Solids().front().colour; };
    std::vector<Colour> papers;
    for (const SeasonNameType season : Engine::ValuesOf<SeasonNameType>())
    {
        Prefs::SetCurrentSeasonNameType(season);
        const Colour paper = paperOf(ItemType::Season_Item_2);
        // Flour stays in cardboard in any season, which makes it the measure: seasonal goods match
        // it without a season and differ from it otherwise.
        EXPECT_EQ(paper == paperOf(ItemType::Flour), season == SeasonNameType::None);
        // Looked up before the colour is added, or it would find itself. No two seasons may share
        // a paper.
        EXPECT_THAT(papers, Not(Contains(paper)));
        papers.push_back(paper);
    }
}

TEST_F(BoxTest, ABoxInViewSaysWhatIsInsideUntilItIsGone)
{
    const struct { BoxData contents; const char *name, *count; } rows[] = {
        {{.itemIndex = int(ItemType::Flour), .quantity = 5}, "Flour"_text, "5"},
        {{.orderType = OrderType::Battery, .quantity = 3}, "Battery"_text, "3"},
        {{.itemIndex = 2, .orderType = OrderType::Film, .quantity = 2, .subCategoryIndex = 3}, "HeartsWrap"_text, "2"},
        {{.orderType = OrderType::Decor, .subCategoryIndex = int(DecorType::Snowman_Xmas)}, "Snowman_Xmas"_text, "1"},
    };
    for (const auto& row : rows)
    {
        world.WalkUpTo(*Lay(row.contents)->Owner());
        world.Advance(0.6);
        EXPECT_THAT(Engine::ShownTexts(), Contains(row.name));
        // The space before the number matters: without it a text that ends in 15 would pass for a
        // count of 5.
        EXPECT_THAT(Engine::ShownTexts(), Contains(testing::EndsWith(std::string(" ") + row.count)));
        Boxes().ClearBoxes();
        world.Advance(0.6);
        EXPECT_THAT(Engine::ShownTexts(), Not(Contains(row.name)));
    }
}

TEST_F(BoxTest, AThrownBoxTumblesThudsOnceAndCanBeTakenAgain)
{
    const struct { BoxData contents; int layer; } rows[] = {
        {{.itemIndex = int(ItemType::Flour), .quantity = 5}, Engine::kLayerProductBox},
        {{.orderType = OrderType::Battery, .quantity = 3}, Engine::kLayerPlaced},
        {{.itemIndex = 2, .orderType = OrderType::Furniture}, Engine::kLayerPlaced},
    };
    for (const auto& row : rows)
    {
        Box* box = Lay(row.contents);
        // Counted before the throw, since laying the box down or an earlier row may have made the
        // same sound.
        const long thuds = Heard("Box_Drop");
        Take(*box);
        EXPECT_EQ(box->Owner()->Layer(), Engine::kLayerHeld);
        EXPECT_FALSE(box->inMovingState);
        world.LookAt(world.At() + glm::vec3(-10, 1.6f, 0));
        Hub().DropClicked();
        // The box's own up axis has to drop below 0.3, which is a tilt of more than 72 degrees. A
        // box that merely slides wouldn't get there.
        EXPECT_TRUE(world.AdvanceUntil([&] { return box->Owner()->Up().y < 0.3f; }, 1));
        world.Advance(4);
        // At rest it must be back on the layer of its kind, or it couldn't be picked up again
        // below.
        EXPECT_EQ(box->Owner()->Layer(), row.layer);
        EXPECT_EQ(Heard("Box_Drop"), thuds + 1);
        Take(*box);
        EXPECT_EQ(Hub().interactionPicked, box);
        // The hands are emptied before the boxes are cleared, so the next row can take its own.
        Hub().DropClicked();
        Boxes().ClearBoxes();
    }
}

TEST_F(BoxTest, ABoxThatFallsOffThePavementComesToLieBesideTheKerbstones)
{
    constexpr float kKerbstones = Places::kKerb - 0.2f, kSlack = 0.02f;
    // Starts at road height with its middle 0.1 from the stones, so a box wider than 0.2 begins
    // inside them and has to be pushed out.
    const Box& box = *BoxAt(ItemType::Apple, {0, Places::kRoadHeight, kKerbstones - 0.1f});
    world.Advance(3);
    const Engine::BoxCollider& shape = *box.Collider();
    for (const float x : {-0.5f, 0.5f})
        for (const float z : {-0.5f, 0.5f})
        {
            const glm::vec3 foot = box.Owner()->ToWorld(shape.Centre() + shape.Size() * glm::vec3(x, -0.5f, z));
            // Each lower corner must be on the road side of the stones or no lower than the
            // pavement, whose height is 0. A corner past the edge and below 0 would be stuck in
            // the stone.
            EXPECT_TRUE(foot.z < kKerbstones + kSlack || foot.y > -kSlack) << foot.y << " at " << foot.z;
        }
}

TEST_F(BoxTest, ABoxCaughtJustOffTheTrolleyStaysOnTheLayerOfHeldThings)
{
    // Both get the same delayed change of layer. The one left alone shows when the delay of about
    // a second runs out, which proves that the caught one was really spared by being picked up.
    Box *caught = BoxAt(ItemType::Flour, kOnPavement), *left = BoxAt(ItemType::Flour, {3, 0, 3});
    for (Box* box : {caught, left})
    {
        box->ApplyHoldingLayer(Engine::kLayerOffTrolley);
        box->ApplyLayerWithDelay(Engine::kLayerPlaced);
    }
    caught->OnBoxPicked(false);
    world.Advance(0.9);
    EXPECT_EQ(left->Owner()->Layer(), Engine::kLayerOffTrolley);
    world.Advance(0.2);
    EXPECT_EQ(left->Owner()->Layer(), Engine::kLayerPlaced);
    EXPECT_EQ(caught->Owner()->Layer(), Engine::kLayerHeld);
}

TEST_F(BoxTest, AShelverTakesAStoredBoxOffItsShelfAndCarriesItSmallerAndSilently)
{
    ProductBox* box = BoxAt(ItemType::Flour, kOnPavement);
    StorageShelf& shelf = *RackOf<StorageRack>(RackType::Storage)->GetShelves().front();
    ASSERT_EQ(shelf.PlaceItem(*box), PlacementResult::Success);
    world.Advance(1);
    // A stored box belongs to its shelf and isn't in the list of loose ones; taking it off puts it
    // back there.
    EXPECT_TRUE(Boxes().boxesWeHave().empty());

    box->Owner()->SetParent(Engine::World::Current().Attach(std::make_unique<Object>("Arms")));
    // True is the pick by a shelver, where the tests for the player pass false. The box keeps off
    // the layer of held things and shrinks to 0.876.
    box->OnBoxPicked(true);
    box->OpenBox(true);
    world.Advance(0.5);
    EXPECT_FALSE(shelf.HaveItems() || box->IsStoredInStorage() || box->inMovingState);
    EXPECT_THAT(Boxes().boxesWeHave(), testing::ElementsAre(box));
    EXPECT_NE(box->Owner()->Layer(), Engine::kLayerHeld);
    EXPECT_FLOAT_EQ(box->Owner()->LocalScale().x, 0.876f);
    EXPECT_EQ(Heard("BoxOpening"), 0);
}

TEST_F(BoxTest, TheFirstBoxWithALidBringsTheButtonsForBoxes)
{
    // A box of apples has no lid to open, so it must not use up the first time.
    BoxAt(ItemType::Apple, kOnPavement)->OnBoxPicked(false);
    EXPECT_FALSE(Engine::Preferences::Has("FirstTimeBoxOpen"));
    BoxAt(ItemType::Flour, kOnPavement)->OnBoxPicked(false);
    EXPECT_TRUE(Engine::Preferences::Has("FirstTimeBoxOpen"));
}

TEST_F(BoxTest, OpeningABoxBeforeAShelfShowsWhetherItsContentsGoThere)
{
    const BoxData flour{.itemIndex = int(ItemType::Flour), .quantity = 5};
    const BoxData film{.orderType = OrderType::Film, .quantity = 2, .subCategoryIndex = 1};
    const struct { BoxData contents; RackType rack; bool fits; } rows[] = {
        {flour, RackType::DryRack, true}, {flour, RackType::VegetableRack, false},
        {film, RackType::DryRack, true}, {film, RackType::VegetableRack, false}};
    for (const auto& row : rows)
    {
        auto* box = static_cast<UnitBox*>(Boxes().CreateBox(row.contents));
        ProductShelf* shelf = RackOf(row.rack)->GetShelves().front().Get();
        // While the box is closed the shelf isn't highlighted; the same call is repeated once it
        // is open.
        box->OnBoxOpenClose(shelf);
        EXPECT_FALSE(shelf->canHighlight);
        box->OpenBox();
        // Set to the wrong answer first, so that a call which leaves the value alone fails in both
        // kinds of rows.
        Hub().isPositiveInteraction = !row.fits;
        box->OnBoxOpenClose(shelf);
        EXPECT_EQ(Hub().isPositiveInteraction, row.fits);
    }
    const auto* wraps = static_cast<FilmBox*>(Boxes().CreateBox(film));
    // A dry rack isn't enough for this film: another design or a corner rack is refused.
    EXPECT_FALSE(wraps->IsValidRack(RackType::DryRack, VariationType::Double, DesignType::Xmas));
    EXPECT_FALSE(wraps->IsValidRack(RackType::DryRack, VariationType::Corner, DesignType::Default));
}

TEST_F(BoxTest, EachKindOfFixtureBoxUnpacksIntoBuildModeAndIsPackedAgainWhenThatIsGivenUp)
{
    const struct { BoxData contents; InteractionType fixture; } rows[] = {
        {{.itemIndex = 22, .orderType = OrderType::Furniture}, InteractionType::Rack},
        {{.itemIndex = 8, .orderType = OrderType::Furniture}, InteractionType::Rack},
        {{.itemIndex = 42, .orderType = OrderType::Furniture}, InteractionType::Rack},
        {{.itemIndex = 1, .orderType = OrderType::CashCounter, .subCategoryIndex = 1}, InteractionType::CashCounter},
        {{.itemIndex = 2, .orderType = OrderType::CashCounter, .subCategoryIndex = 2}, InteractionType::CashCounter},
        {{.orderType = OrderType::Decor, .subCategoryIndex = int(DecorType::Snowman_Xmas)}, InteractionType::GroundDecor},
        {{.orderType = OrderType::Decor, .subCategoryIndex = int(DecorType::Poster3)}, InteractionType::WallDecor},
        {{.orderType = OrderType::ArcadeMachine, .subCategoryIndex = 2}, InteractionType::ArcadeMachine},
        {{.orderType = OrderType::ElectronicEquipments}, InteractionType::SpecialFurniture},
    };
    for (const auto& [contents, fixture] : rows)
    {
        SCOPED_TRACE(fmt::format("{} {} {}", contents.orderType, contents.itemIndex, contents.subCategoryIndex));
        // A Ref turns null when its box is destroyed, which is what the checks below ask for. A
        // plain pointer would dangle.
        const Engine::Ref<Box> box = Lay(contents);
        Take(*box);
        EXPECT_EQ(!box, contents.orderType == OrderType::ElectronicEquipments) << "only a stand unpacks by itself";
        if (box) Hub().OpenClicked();
        world.Advance(1);
        EXPECT_FALSE(box);
        EXPECT_TRUE(Boxes().boxesWeHave().empty());
        // The fixture has to be in the hands, or the next line would read through null.
        ASSERT_TRUE(Hub().IsBuildAssetInHold() && Hub().interactionPicked);
        EXPECT_EQ(Hub().interactionPicked->interactionType, fixture);

        Hub().RackCancelPlaceClicked();
        world.Advance(1.5);
        // Giving up a fixture that was never set down makes a new box, which must describe the
        // same contents as the first.
        ASSERT_EQ(Boxes().boxesWeHave().size(), 1u);
        BoxData packed;
        Boxes().boxesWeHave().front()->Describe(packed);
        EXPECT_EQ(std::tie(packed.orderType, packed.itemIndex, packed.subCategoryIndex),
                  std::tie(contents.orderType, contents.itemIndex, contents.subCategoryIndex));
        Hub().DropClicked();
        Boxes().ClearBoxes();
    }
}

TEST_F(BoxTest, ThePlayerKeepsABoxWhoseFixtureCantBeMade)
{
    auto* box = static_cast<RackBox*>(Lay({.orderType = OrderType::Furniture}));
    // Overwritten after loading, because this pairing of type and design is one for which no rack
    // can be made. Opening must then leave the box, still visible, in the hands.
    box->rackType = RackType::Deli;
    box->designType = DesignType::Xmas;
    Take(*box);
    Hub().OpenClicked();
    world.Advance(1);
    EXPECT_THAT(Boxes().boxesWeHave(), testing::ElementsAre(box));
    EXPECT_TRUE(Hub().IsBoxInHold() && !Hub().IsBuildAssetInHold() && box->Owner()->IsActiveInHierarchy());
}
