/*
 * Runs the game in a simulated world, changes its save files or its store, starts it again and
 * compares what comes back. Most tests go through RestartAfter, which leaves the toasts of the new
 * start in notices; those that must look into the middle of a load call Restart themselves. The
 * layout is kept in rack.json and the boxes in box.dat, with second copies under BackUpFiles. A
 * bad record should cost no more than itself, and a record with an id the game doesn't know must
 * outlive a load and a save.
 */
#include "engine/core/Content.h"
#include "engine/services/Services.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Storage.h"
#include "engine/text/Texts.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/saves/BoxFile.h"
#include "game/foundation/saves/RackFile.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/Places.h"
#include "game/kit/SplashScreenManager.h"
#include "game/store/fixtures/DecorAsset.h"
#include "tests/store/IsTheLayout.h"
#include "tests/store/Stock.h"
#include "tests/world/OwnTables.h"

using namespace Marrowby;
using testing::_, testing::ElementsAre, testing::Field, testing::FieldsAre, testing::IsEmpty, testing::SizeIs;
using Engine::Json;
namespace SaveFile = Engine::SaveFile;

namespace
{
constexpr int kBread = 11, kSugar = 5; // as they are saved
// The tests need ids that the game's own tables lack. Raise them should the catalogue ever reach
// product 500 or decor 700.
constexpr int kLaterProduct = 500, kLaterDecor = 700;

// OwnTables is the first base, so the changed table is in place before StockTest is constructed
// and is destroyed after it.
class SavedStoreTest : OwnTables, public StockTest
{
protected:
    SavedStoreTest() : OwnTables{{"json_tests/TipJar.json", "unlockLevel", 2}} {} // no jar stands in the way of the hand

    /// Closes the game, lets something happen to its files and starts it again.
    void RestartAfter(const std::function<void()>& happen)
    {
        // Quitting comes first, so that a last save of the closing game can't overwrite what
        // happen does to the files. The subscription is made after Restart but before the wait for
        // the splash, to catch what the player is told during the load. Emptying notices and the
        // log here makes them speak of this start alone.
        world.App().Quit();
        happen();
        world.Restart();
        _toasts = Engine::Services::ThisDevice().onToast.Add([this](const std::string& text) { notices.push_back(text); });
        notices.clear();
        world.log.Clear();
        world.WaitForSplash();
    }
    void RestartWith(const std::string& name, const std::string& content) { RestartAfter([&] { SaveFile::Write(name, content); }); }

    // The layout is a seed of the fuzz tests, so a change to that seed changes what is tested here
    // too.
    static std::string OneOfEach() { return Engine::ReadFile(Engine::ContentPath("../tests/fuzz/seeds/rack.json")).value(); }

    std::vector<std::string> notices;

private:
    Engine::Subscription _toasts;
};

// Matches exactly one notice, so a second toast fails the test as well. The text is looked up by
// its term and may be reworded freely.
auto Told(const char* term) { return ElementsAre(Engine::Texts::Get(term)); }
}

// The first pass looks at the new store, the second at the same store after a restart. Equal
// counts in both show that the starting racks, posters and till aren't added again to a layout
// that was saved.
TEST_F(SavedStoreTest, ANewStoreHasThreeRacksPostersAndATillAndGetsNoMoreOfThemLater)
{
    for (int start = 0; start < 2; ++start)
    {
        ASSERT_EQ(Layout().GetRackCount(), 3);
        EXPECT_EQ(RackOf(RackType::VegetableRack)->Owner()->Position(), glm::vec3(-0.75f, 0, 14.5f));
        EXPECT_NEAR(RackOf(RackType::DryRack)->Owner()->Euler().y, 270, 0.01);
        EXPECT_EQ(RackOf<Rack>(RackType::Storage)->GetVariationType(), VariationType::Double);
        EXPECT_THAT(Engine::World::Current().FindAll<DecorAsset>(), SizeIs(9));
        const auto tills = Engine::World::Current().FindAll<CashCounterBase>();
        ASSERT_THAT(tills, ElementsAre(Field(&CashCounterBase::cashCounterType, CashCounterType::Fixed)));
        EXPECT_EQ(tills[0]->Owner()->Position(), Places::kTill);
        RestartAfter([] {});
        EXPECT_THAT(notices, IsEmpty());
    }
}

TEST_F(SavedStoreTest, TheFirstTillStaysWhereThePlayerMovedIt)
{
    Prefs::SetSecondCashCounterTestRun(true); // he may move it
    RestartAfter([] {});
    const auto* till = world.WalkUpTo<CashCounterBase>();
    Hub().PickUpClicked();
    ASSERT_TRUE(world.WalkTo({6, 0, 10}));
    world.LookAt({6, 1, 14});
    world.Advance(1);
    Hub().RackPlaceClicked();
    world.Advance(1);
    const glm::vec3 place = till->Owner()->Position();
    // Without this the test could pass for a till that never left its first place, since the last
    // check only compares with wherever it stood.
    ASSERT_GT(glm::distance(place, Places::kTill), 3);

    RestartAfter([] {});
    const auto tills = Engine::World::Current().FindAll<CashCounterBase>();
    // Exactly one till: a new one at the usual place beside the moved one would be wrong too.
    ASSERT_THAT(tills, SizeIs(1));
    EXPECT_LT(glm::distance(tills[0]->Owner()->Position(), place), 0.01f);
}

TEST_F(SavedStoreTest, EveryKindOfFixtureIsSavedAgainAsItWasLoadedWithRefillsChargeAndWhoStockedIt)
{
    RestartWith("rack.json", OneOfEach());
    EXPECT_THAT(SaveFile::Read("rack.json").value(), IsTheLayout(OneOfEach()));
    EXPECT_THAT(notices, IsEmpty());
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}

// Every row loads one doubtful rack followed by a sound one with 2 breads, so racks and units show
// what was left of the doubtful one. For the unknown product its rack stays and the sugar beside
// it too: 2 racks and 1 + 2 = 3 units. For the unknown type just the sound rack is left, with 1
// rack and 2 units. The player is told in the rows where isTold is set; a kind from a later
// version and goods moved to a box count as no loss.
TEST_F(SavedStoreTest, ABadRecordOfTheLayoutCostsOnlyItselfAndThePlayerIsToldWhenSomethingIsMissing)
{
    const Json shelf = {{"itemType", kSugar}, {"quantity", 1}};
    const struct { const char* what; Json rack; int racks, units; bool isTold; } rows[] = {
        {"no record", 7, 1, 2, true},
        {"an unknown type", {{"rackType", -2}}, 1, 2, true},
        {"a kind that only a later version may make", {{"rackType", 3}, {"variationType", 3}, {"designType", 5}}, 1, 2, false},
        {"an unknown product", {{"rackType", 1}, {"leftShelves", {{{"itemType", -4}, {"quantity", 1}}, shelf}}}, 2, 3, true},
        {"a product of another rack", {{"rackType", 0}, {"leftShelves", {shelf}}}, 2, 2, false}, // it comes in a box
        {"fewer boxes than it says",
         {{"rackType", 4}, {"leftShelves", {{{"itemType", kSugar}, {"quantity", 9}, {"boxesQuantities", {-1}}}}}}, 2, 2, false},
        {"far away, turned by nothing", {{"rackType", 1}, {"position", {{"x", 1e30}}}, {"leftShelves", {shelf}}}, 2, 3, false}};
    const Json sound = {{"rackType", 1}, {"position", {{"x", 5}, {"z", 14}}}, {"leftShelves", {{{"itemType", kBread}, {"quantity", 2}}}}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        // The text starts with a UTF-8 byte order mark and ends with a key nobody reads, so each
        // row also shows that neither stops the load.
        RestartWith("rack.json", "\xEF\xBB\xBF" + Json{{"objectDatas", {row.rack, sound}}, {"unknown", 1}}.dump());
        EXPECT_EQ(Layout().GetRackCount(), row.racks);
        EXPECT_EQ(Layout().GetItemCountOnProductionRacks(), row.units);
        EXPECT_EQ(!notices.empty(), row.isTold);
        // The first rack is the doubtful one wherever that was kept, so an x of 1e30 must have
        // been brought back near the store. The sound rack, about 15 from the origin, passes in
        // the other rows.
        EXPECT_LT(glm::length(Layout().AllRacks()[0]->Owner()->Position()), 50);
    }
}

TEST_F(SavedStoreTest, WhatALaterVersionSoldWaitsForItInTheFiles)
{
    // Reads the files themselves, since the running game doesn't show what it can't use. Units of
    // the later product are added up over all product boxes, however they are split.
    const auto filesHold = [](int racks, int decors, int units) {
        const Json layout = Engine::ParseJson(SaveFile::Read("rack.json").value(), "rack.json");
        EXPECT_EQ(std::ranges::count(layout["objectDatas"], 99, [](const Json& rack) { return rack["rackType"].get<int>(); }), racks);
        EXPECT_EQ(std::ranges::count(layout["decorDatas"], kLaterDecor, [](const Json& d) { return d["itemIndex"].get<int>(); }), decors);
        int found = 0;
        const std::vector<BoxData> boxes = ReadBoxFile(SaveFile::Read("box.dat").value()).value();
        for (const BoxData& box : boxes)
            if (box.orderType == OrderType::Product && box.itemIndex == kLaterProduct) found += box.quantity;
        EXPECT_EQ(found, units);
        // The comma after the 2 belongs to the pattern: without it a quantity of 20 would match
        // too.
        EXPECT_THAT(Prefs::OrderData(), testing::HasSubstr(fmt::format(R"("index":{},"quantity":2,)", kLaterProduct)));
    };
    RestartAfter([] {
        const Json shelf = {{"itemType", kLaterProduct}, {"quantity", 7}};
        // Json::array says outright that these are arrays; with bare braces the library infers it
        // from the elements.
        const Json later = {{"rackType", 99}, {"mirrors", true}}, known = {{"rackType", 1}, {"leftShelves", Json::array({shelf})}};
        const Json decor = {{"itemIndex", kLaterDecor}};
        SaveFile::Write("rack.json",
                        Json{{"objectDatas", Json::array({later, known})}, {"decorDatas", Json::array({decor})}}.dump());
        SaveFile::Write("box.dat", WriteBoxFile({{.itemIndex = kLaterProduct, .orderType = OrderType::Product, .quantity = 4}}));
        Prefs::SetOrderData(fmt::format(R"({{"orderedItems":[{{"index":{},"quantity":2,"timer":30}}]}})", kLaterProduct));
    });
    for (int start = 0; start < 2; ++start)
    {
        EXPECT_THAT(notices, IsEmpty());
        EXPECT_EQ(Layout().GetRackCount(), 1);
        world.Advance(2);
        // The 7 units from the shelf must have moved into a box, next to the 4 that were in one: 7
        // + 4 = 11. The second pass finds the same numbers, so a further load and save neither
        // loses nor doubles anything.
        filesHold(1, 1, 11);
        RestartAfter([] {});
    }
}

// The 2 breads have 31 seconds to reach the back-up. Each row then spoils rack.json in another
// way, and the count of 2 shows that the layout came from the back-up.
TEST_F(SavedStoreTest, TheBackUpIsAtMost30SecondsOldAndThePlayerIsToldWhenItIsNeeded)
{
    const struct { const char* what; std::function<void()> happen; } rows[] = {
        {"cut off", [] { SaveFile::Write("rack.json", R"({"objectDatas": [{"posi)"); }},
        {"without racks", [] { SaveFile::Write("rack.json", "{}"); }},
        {"gone", [] { SaveFile::Delete("rack.json"); }}};
    RackOf(RackType::DryRack)->GetShelves()[0]->SetData(2, ItemType::Bread, 0, 0);
    world.Advance(31);
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        // Filled right before the restart, too late for the back-up. Had the load used the newest
        // state, the count would differ from 2.
        Layout().FillRackProduction(ItemType::Apple, true);
        RestartAfter(row.happen);
        EXPECT_EQ(Layout().GetItemCountOnProductionRacks(), 2);
        EXPECT_THAT(notices, Told("ProgressRestored"));
    }
    RestartAfter([] {});
    EXPECT_THAT(notices, IsEmpty());

    // With the back-up damaged as well there is nothing to restore from, so the player gets the
    // other message.
    RestartAfter([] { for (const char* name : {"box.dat", "BackUpFiles/box.dat"}) SaveFile::Write(name, "damaged"); });
    EXPECT_THAT(notices, Told("ProgressDamaged"));
}

// An empty list is a valid layout and is kept. A file without the list, as in the row "without
// racks" above, counts as damaged instead.
TEST_F(SavedStoreTest, AStoreWhoseRacksWereAllSoldStaysEmpty)
{
    RestartWith("rack.json", R"({"objectDatas": []})");
    EXPECT_EQ(Layout().GetRackCount(), 0);
}

TEST_F(SavedStoreTest, NothingIsRebuiltOrOverwrittenWhileTheLoadIsPaused)
{
    Layout().FillRackProduction(ItemType::Apple, true);
    BoxAt(ItemType::Bread, {0, 0, 3});
    const int units = Layout().GetItemCountOnProductionRacks();
    world.Restart();
    // Stops at the moment the racks are about to be loaded. The predicate sees the last log line
    // only, so a message logged right after this one would hide it and the test would end here.
    ASSERT_TRUE(world.AdvanceUntil([&] { return world.log.Lines().back().text == "Rack Manager :: LoadShopAssetAsync"; }, 10));
    world.App().SetPaused(Engine::Application::kHidden, true);
    // No rack has been built yet, so a save that went through would write an empty layout over the
    // 3 racks in the file.
    Layout().SaveRack();
    world.Advance(20);
    EXPECT_EQ(Layout().GetRackCount(), 0);
    EXPECT_THAT(ReadRackFile(SaveFile::Read("rack.json").value())->objectDatas, SizeIs(3));

    world.App().SetPaused(Engine::Application::kHidden, false);
    world.WaitForSplash();
    EXPECT_EQ(Layout().GetItemCountOnProductionRacks(), units);
    EXPECT_THAT(Boxes().boxesWeHave(), SizeIs(1));
}

// Of three racks and two boxes, one each is destroyed behind the back of the lists. The save has
// to skip the dead entries and still write the other 2 racks and the box of sugar.
TEST_F(SavedStoreTest, ARackOrBoxThatWasDestroyedWhileListedIsReportedAndTheRestGoesOnBeingSaved)
{
    RackOf(RackType::DryRack)->Owner()->DestroyImmediate();
    BoxAt(ItemType::Bread, {0, 0, 3})->Owner()->DestroyImmediate();
    BoxAt(ItemType::Sugar, {1, 0, 3});
    Layout().SaveRack();
    world.Advance(2);
    EXPECT_TRUE(world.log.Contains("1 racks were destroyed"));
    EXPECT_TRUE(world.log.Contains("1 boxes were destroyed"));
    // The log is checked before this call because RestartAfter clears it.
    RestartAfter([] {});
    EXPECT_EQ(Layout().GetRackCount(), 2);
    EXPECT_THAT(Boxes().boxesWeHave(), SizeIs(1));
}

TEST_F(SavedStoreTest, BoxesOfEveryKindComeBackAndHangStillUntilASecondAfterTheSplashWhileBadOnesAreLeftOut)
{
    using enum OrderType;
    std::vector<BoxData> sound = {
        {.itemIndex = kBread, .orderType = Product, .quantity = 4, .isOpen = true},
        {.itemIndex = 3, .orderType = Furniture},
        {.orderType = ElectronicEquipments},
        {.orderType = Battery, .quantity = 2},
        {.orderType = Decor, .subCategoryIndex = int(DecorType::Poster2)},
        {.orderType = ArcadeMachine, .subCategoryIndex = 2},
        {.itemIndex = 1, .orderType = Film, .quantity = 1, .subCategoryIndex = 2},
        {.itemIndex = 2, .orderType = CashCounter, .subCategoryIndex = 2}};
    std::vector<BoxData> file = {
        {.itemIndex = kBread, .orderType = OrderType(77)}, {.itemIndex = 999, .orderType = Product},
        {.itemIndex = -1, .orderType = Furniture},         {.orderType = Supplies},
        {.orderType = CashCounter, .subCategoryIndex = 9}, {.orderType = Decor, .subCategoryIndex = -3},
        {.orderType = DeliveryBag}};
    for (size_t i = 0; i < sound.size(); ++i)
    {
        sound[i].position = {2 * float(i), 2, 2};
        sound[i].rotation = Engine::FromEuler({0, 10 * float(i), 0});
        // Puts the sound boxes at the even places, so the file alternates between sound and bad
        // and ends with the eighth sound one. A reader that stopped or lost its place at a bad
        // record would miss those behind it.
        file.insert(file.begin() + long(2 * i), sound[i]);
    }
    Prefs::SetTotalDeliveryBoyInADay(2);
    // RestartAfter would wait for the splash in its own way; here the clock has to stop at the
    // very moment loading ends.
    world.App().Quit();
    SaveFile::Write("box.dat", WriteBoxFile(file));
    world.Restart();
    ASSERT_TRUE(world.AdvanceUntil([] { return !SplashScreenManager::isLoading; }, 60));
    world.Advance(0.9);

    const std::vector<BoxData> restored = Boxes().GetBoxDataArrayToSave(false);
    ASSERT_EQ(restored.size(), sound.size());
    for (size_t i = 0; i < sound.size(); ++i)
    {
        const BoxData& box = sound[i];
        // FieldsAre goes by the order and number of the fields, so a new field in BoxData needs a
        // place here. The position is compared exactly: a box that had begun to fall from its
        // height of 2 would fail.
        EXPECT_THAT(restored[i],
                    FieldsAre(box.position, _, box.itemIndex, box.orderType, box.quantity, box.isOpen, false, 0, box.subCategoryIndex));
        // Rotations are compared with some slack. A dot product of 0.9999 allows about 1.6
        // degrees, while neighbouring boxes differ by 10.
        EXPECT_GT(glm::dot(restored[i].rotation, box.rotation), 0.9999f);
    }
    EXPECT_FALSE(Engine::Preferences::Has("TotalDeliveryBoyInADay")); // no courier is there for the bag
    world.Advance(2);
    for (const auto& box : Boxes().boxesWeHave()) EXPECT_LT(box->Owner()->Position().y, 0.5f);
}

TEST_F(SavedStoreTest, TheBoxInTheHandsFallsToWhereThePlayerStoodAlsoBelowTheRoof)
{
    Take(*BoxAt(ItemType::Bread, {0, 0, 3}));
    ASSERT_TRUE(world.WalkTo({5, 0, 13}));
    RestartAfter([] {});
    world.Advance(4);
    ASSERT_THAT(Boxes().boxesWeHave(), SizeIs(1));
    // The distance includes the height, so the box must have reached the floor and not merely hang
    // above the right spot.
    EXPECT_LT(glm::distance(Boxes().boxesWeHave()[0]->Owner()->Position(), {5, 0, 13}), 0.6f);
}
