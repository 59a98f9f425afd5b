/*
 * Checks what the economy writes to shop.dat, when it does so and what it makes of the file at the
 * next start. Begin stands for a start of the game, so a second Begin in a test is a restart that
 * knows only what was saved. Keep puts a save in place beforehand and Saved returns the one
 * written. The cases cover purchases and prices, files with other members or list lengths, damaged
 * files, a pause during loading and a write that fails. Lists in the save count from 0, so licence
 * 3 is at index 2.
 */
#include "engine/storage/ObjectGraph.h"
#include "engine/storage/Storage.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/saves/MSPPlayerData.h"
#include "game/foundation/saves/NpsPlayerData.h"
#include "game/foundation/types/ItemType.h"
#include "tests/economy/Economy.h"
#include <fstream>

using namespace Marrowby;
using testing::Each;
using testing::ElementsAre;
using testing::SizeIs;

namespace
{
struct EconomySaveTest : testing::Test, Economy {};

// Stands for a version that knows three of the members. Reading with it shows that the additional
// ones do no harm, and writing with it gives a file in which they are absent.
struct EarlierSave // with fewer members
{
    std::vector<float> salePrices;
    std::vector<bool> licenses;
    std::vector<int32_t> serviceUpgradeLevels;
    ENGINE_FIELDS(salePrices, licenses, serviceUpgradeLevels)
    static constexpr auto kGraph = Engine::ValueRecord("Brisklow.Veltrano.ShopSaveData");
};
}

TEST_F(EconomySaveTest, ANewPlayerKeepsTheTablesAsTheyAreAndGetsABackUpAtOnce)
{
    // Nothing was kept before, so this is a first start: licence 1 and the six customizations
    // belong to the player without a purchase, and the back up is there before anything is
    // changed.
    Begin();
    EXPECT_TRUE(StaticDataManager::shopDatalLoaded);
    EXPECT_THAT(economy->GetPurchasedLicenses(), ElementsAre(1));
    EXPECT_EQ(economy->GetTotalCustomizationPurchased(), 6);
    EXPECT_EQ(economy->GetEnergyToCashMultiplier(), 1);
    EXPECT_TRUE(Engine::SaveFile::Exists("BackUpFiles/shop.dat"));
}

TEST_F(EconomySaveTest, WhatWasBoughtIsThereAfterARestart)
{
    Begin();
    economy->ChangeItemPrice(ItemType::Bread, 4.25f);
    economy->ProductLicensePurchased(3);
    economy->ShopExpansionPurchased(0);
    economy->StorageExpansionPurchased(1);
    economy->ServicesLicensePurchased(9);
    economy->SaveTipJarSkins(4, true);
    economy->SaveTipJarSkins(4, false);
    // Setting the preference doesn't save by itself; the calls below do. The 2 is the chosen
    // banner, which must then count as purchased, and the space before it must not get in the way
    // of reading the list.
    Prefs::SetCustomizationDataSelection("0, 2,0,0,0,0"); // chosen, so it's owned at the next save
    // The letters outside ASCII are there on purpose, to show that names come back unchanged.
    economy->SaveEmployeesData({std::make_shared<EmployeePlayerData>(
        EmployeePlayerData{.name = "Ida Ñuñez", .employeeCommonState = EmployeeCommonState::Working})});
    economy->SaveNpsData(std::make_shared<NpsPlayerData>(
        NpsPlayerData{.version = "1.0", .questionsInfo = {{.questionId = NpsQuestionId::VisualStyle, .answers = {2, 0}}}}));
    economy->SaveMSPData(std::make_shared<MSPPlayerData>(MSPPlayerData{.freeClaimed = {true, false}, .lastObservedLevel = 2}));

    // The restart. Everything below has to come from the file, as the changes above were made
    // before it.
    Begin();
    EXPECT_EQ(economy->GetItemDefaultSalePrice(ItemType::Bread), 4.25f);
    EXPECT_THAT(economy->GetPurchasedLicenses(), ElementsAre(1, 3));
    EXPECT_TRUE(economy->IsShopExpansionPurchased(0));
    // Expansion 1 was bought without expansion 0. Each is stored for itself, so the one before it
    // must not be filled in.
    EXPECT_FALSE(economy->IsStorageExpansionPurchased(0));
    EXPECT_TRUE(economy->IsStorageExpansionPurchased(1));
    EXPECT_EQ(economy->GetServiceUpgradeLevel(ServicesType::LitterUpgrade), 1);
    EXPECT_EQ(economy->GetService(ServicesType::LitterUpgrade).level, 8); // the next tool waits as it did before
    EXPECT_EQ(economy->GetSelectedTipJarSkinIndex(), 4);
    EXPECT_TRUE(economy->GetCustomizationBanner(2).purchased);
    ASSERT_THAT(economy->mainShopDataSo.employeesPlayerData, SizeIs(1));
    EXPECT_EQ(economy->mainShopDataSo.employeesPlayerData[0]->name, "Ida Ñuñez");
    EXPECT_THAT(economy->mainShopDataSo.npsPlayerData->questionsInfo.at(0).answers, ElementsAre(2, 0));
    EXPECT_EQ(economy->mainShopDataSo.mspPlayerData->lastObservedLevel, 2);
}

TEST_F(EconomySaveTest, WhatMoneyChangesHandsForIsSavedWithoutAnybodyAskingForIt)
{
    Begin(ProductPricingExpType::productUpgrade);
    economy->UpgradeItemLevel(ItemType::Apple);
    // ItemType counts the apple as 1, while the lists in the save begin at 0.
    const size_t apple = size_t(ItemType::Apple) - 1;
    EXPECT_EQ(Saved().productLevels.at(apple), 2);
    // Lets the save of the first change pass, so that the next change has to ask for one of its
    // own and can't be carried along by it.
    app.Advance(1);
    economy->UpdateItemUnitSold(ItemType::Apple, 3);
    EXPECT_EQ(Saved().productSoldCounts.at(apple), 3);
    app.Advance(1);
    economy->ChangeItemPrice(ItemType::Apple, 5);
    EXPECT_EQ(Saved().salePrices.at(apple), 5);
    app.Advance(1);

    economy->BannerPurchased(1);
    // The selection is made after the purchase that asks for the save, yet it must be in the file.
    // The data is therefore gathered when the save is written and not when it is asked for.
    Prefs::SetCustomizationDataSelection("0,2,0,0,0,0"); // later in the frame that saves
    EXPECT_TRUE(Saved().bannerSC.at(2));
}

TEST_F(EconomySaveTest, TheSeasonsLicenceIsNotSavedAndTheOthersMoveUp)
{
    Begin();
    Shop().oldLicenses.resize(5);
    economy->ProductLicensePurchased(3);
    // Licence 1 is owned from the start and licence 3 was bought, which gives true at places 0 and
    // 2.
    EXPECT_THAT(Saved().licenses, ElementsAre(true, false, true, false, false));
}

TEST_F(EconomySaveTest, EarlierVersionsReadTheFileAndTheirsIsRead)
{
    Begin();
    economy->ChangeItemPrice(ItemType::Apple, 5);
    economy->ProductLicensePurchased(3);
    // The save must have been written before the file is read directly below.
    app.Advance(1);
    const auto read = Engine::ReadObjectGraph<EarlierSave>(Engine::SaveFile::Read("shop.dat").value());
    EXPECT_EQ(read.salePrices.at(0), 5);
    EXPECT_TRUE(read.licenses.at(2));

    // Replaces the save by one without the members that the earlier version doesn't know. The next
    // Begin has to manage without them and still find the price and the licences.
    Engine::SaveFile::Write("shop.dat", Engine::WriteObjectGraph(read));
    Begin();
    EXPECT_EQ(economy->GetItemDefaultSalePrice(ItemType::Apple), 5);
    EXPECT_THAT(economy->GetPurchasedLicenses(), ElementsAre(1, 3));
}

TEST_F(EconomySaveTest, ALongerListOfLicencesCostsNoneAndOnlyThatOfTheOtherEconomyIsConverted)
{
    // A copy, because the lists it comes from are resized below, and further entries are filled
    // with it.
    const ProductLicense one = content.shop.oldLicenses.back();
    const size_t count = content.shop.oldLicenses.size();
    // The length of the saved list tells which economy it came from. Only in the last row does it
    // fit the other list, 10, and not the active one, 20, so it is converted and 1, 2 and 5 become
    // 1 to 5. A length that fits the active list or neither of them is taken as it is, and the
    // player keeps exactly 1, 2 and 5.
    const struct { size_t active, other, saved; std::vector<int> owned; } rows[] = {
        {count, count, count, {1, 2, 5}}, {count + 1, count, count + 2, {1, 2, 5}}, {count + 1, count + 1, count, {1, 2, 5}},
        {count, count, count + 3, {1, 2, 5}}, {20, 10, 10, {1, 2, 3, 4, 5}}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("{} of {}", row.saved, row.active));
        content.shop.oldLicenses.resize(row.active, one);
        content.shop.licenses.resize(row.other, one);
        std::vector<bool> saved(row.saved);
        saved[0] = saved[1] = saved[4] = true;
        Keep({.salePrices = {5}, .licenses = saved});
        Begin();
        EXPECT_EQ(economy->GetPurchasedLicenses(), row.owned);
    }
}

TEST_F(EconomySaveTest, APriceFollowsTheMarketUnlessItIsBelowItAndFindsItsWayBack)
{
    // 4.55 is 1.3 times the market price of 3.5, so at 7 it becomes 9.1, and at 1.75 it becomes
    // 2.275, rounded to 2.28. A price below the market stays as it is until the market falls below
    // it: 3 remains 3 at 7 but becomes 1.75 at 1.75.
    const struct { const char* what; float set, whenDoubled, whenHalved; } rows[] = {
        {"at the market's", 3.5f, 7, 1.75f}, {"the highest", 4.55f, 9.1f, 2.28f}, {"10 % above", 3.85f, 7.7f, 1.92f},
        {"a little below", 3, 3, 1.75f}, {"far below", 1, 1, 1}};
    const auto market = [this](float price) { ItemInContent(ItemType::Apple).oldMarketPrice = price; };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        market(3.5f);
        Begin();
        economy->ChangeItemPrice(ItemType::Apple, row.set);
        // The steps build on one another, and the last goes back to the first market price. The
        // set price must return exactly, which can't be worked out from the rounded one: 2.28 /
        // 1.75 x 3.5 is 4.56 and not 4.55.
        for (const auto& [price, expected] : {std::pair(7.0f, row.whenDoubled), {1.75f, row.whenHalved}, {3.5f, row.set}})
        {
            market(price);
            Begin();
            EXPECT_FLOAT_EQ(economy->GetItemDefaultSalePrice(ItemType::Apple), expected) << "at " << price;
        }
    }
}

TEST_F(EconomySaveTest, NothingIsSavedBeforeEverythingIsLoaded)
{
    Begin();
    // One table that isn't loaded is enough to hold back the save. The purchase then exists only
    // in memory and is gone after the next Begin.
    StaticDataManager::boxDataLoaded = false;
    economy->ProductLicensePurchased(3);
    Begin();
    EXPECT_FALSE(economy->GetItemLicensePurchased(3));
}

TEST_F(EconomySaveTest, AMissingOrDamagedFileIsReplacedByTheBackUp)
{
    const ShopSaveData backUp{.salePrices = {5}};
    for (const char* content : {"", "damaged"})
    {
        Engine::LogCapture log;
        Keep(backUp, "BackUpFiles/shop.dat");
        // The first character decides whether shop.dat is written here and, below, whether an
        // error has to be logged: a missing file is replaced quietly, a damaged one isn't. The
        // loop's variable hides the fixture's content.
        if (*content) Engine::SaveFile::Write("shop.dat", content);
        Begin();
        EXPECT_EQ(economy->GetItemDefaultSalePrice(ItemType::Apple), 5);
        EXPECT_EQ(log.Contains("Error loading data: "), *content != 0);
    }
}

TEST_F(EconomySaveTest, OneBadPartIsLeftOutTheRestIsKeptAndTheGameBegins)
{
    const size_t services = content.shop.services.size();
    // Each row spoils one part of the save. The checks below are the same for all of them: prices,
    // expansions and licence 1 must survive, upgrade levels such as 99 must end at 3 or less, and
    // an employee without data must be dropped.
    const struct { const char* what; ShopSaveData saved; } rows[] = {
        {"fewer upgrade levels than services", {.services = std::vector<bool>(services, true), .serviceUpgradeLevels = {0, 0}}},
        {"upgrade levels that no tool has",
         {.services = std::vector<bool>(services, true), .serviceUpgradeLevels = std::vector<int32_t>(services, 99)}},
        {"more services than there are", {.services = std::vector<bool>(services + 40, true)}},
        {"levels that no product has", {.productLevels = std::vector<int32_t>(82, -7)}},
        {"an employee that couldn't be read", {.employeesPlayerData = {nullptr, std::make_shared<EmployeePlayerData>()}}},
        {"a lone licence", {.licenses = {false}}},
    };
    for (const auto& row : rows)
    {
        for (const auto experience : {ProductPricingExpType::slider, ProductPricingExpType::productUpgrade})
        {
            SCOPED_TRACE(row.what);
            // A copy, since the row is used again for the second way of pricing. The prices and
            // the expansion added to it are the good parts that have to be kept.
            ShopSaveData saved = row.saved;
            saved.salePrices.assign(100, 9); // also for products that were given up
            saved.expends = {true};
            Keep(saved);
            Begin(experience);
            EXPECT_TRUE(StaticDataManager::AllDataLoaded());
            EXPECT_GT(economy->GetCurrentSalePrice(ItemType::Meatloaf), 0);
            EXPECT_TRUE(economy->IsShopExpansionPurchased(0));
            EXPECT_TRUE(economy->GetItemLicensePurchased(1));
            EXPECT_LE(economy->GetServiceUpgradeLevel(ServicesType::LitterUpgrade), 3);
            EXPECT_THAT(economy->mainShopDataSo.employeesPlayerData, Each(testing::Ne(nullptr)));
        }
    }
}

TEST_F(EconomySaveTest, APauseWhileLoadingWaitsWithTheProgressForTheEndOfThePause)
{
    Keep({.salePrices = {5}});
    // Stops in the middle of loading, so that the flag and the subscription below are in place
    // before the shop's file is read.
    Begin(ProductPricingExpType::slider, 0.4);
    StaticDataManager::rackDataLoaded = false; // isn't waited for after a pause
    // The pause begins inside the loading itself, at the moment when the state of the cloud is
    // announced. Even a whole second of Advance must not finish the loading after that.
    const Engine::Subscription pause = CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Add([this] {
        app.SetPaused(Engine::Application::kHidden, true); }); // the file is being read
    app.Advance(1);
    EXPECT_FALSE(StaticDataManager::shopDatalLoaded);
    // Ending the pause has to complete the loading at once, as no Advance follows. If the racks
    // were still waited for, the check below would fail.
    app.SetPaused(Engine::Application::kHidden, false);
    EXPECT_TRUE(StaticDataManager::shopDatalLoaded);
    EXPECT_EQ(economy->GetItemDefaultSalePrice(ItemType::Apple), 5);
}

TEST_F(EconomySaveTest, ASaveThatFailsHalfwayLeavesTheOldFile)
{
    // The process number keeps test runs that go on at the same time out of each other's folder.
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / fmt::format("economy-{}", getpid());
    Engine::Storage::Open(folder);
    Begin();
    economy->ChangeItemPrice(ItemType::Apple, 5);
    economy->SaveData();
    Engine::Storage::Commit();

    // A folder now has the name under which the next save is first written, so no file can be
    // opened there. It has something in it, so that simply removing it fails as well.
    std::filesystem::create_directories(folder / "shop.dat.9.put" / "x"); // the next save can't be written
    economy->ChangeItemPrice(ItemType::Apple, 7);
    economy->SaveData();
    Engine::LogCapture log;
    Engine::Storage::Commit();
    EXPECT_TRUE(log.Contains("can't be saved"));
    // Reads the file from the disk and not through SaveFile, which might answer with the 7 that it
    // was given last. The disk must still hold the 5 of the first Commit.
    std::ifstream file(folder / "shop.dat", std::ios::binary);
    const std::string content(std::istreambuf_iterator<char>(file), {});
    EXPECT_EQ(Engine::ReadObjectGraph<ShopSaveData>(content).salePrices.at(0), 5);
    // Moves the storage off the folder before the folder is deleted, so that nothing is written
    // there afterwards.
    Engine::Storage::OpenInMemory();
    std::filesystem::remove_all(folder);
}
