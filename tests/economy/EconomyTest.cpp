/*
 * Starts a shop economy and checks its answers about products, licences, expansions, services,
 * looks and levels. Two stages matter: what a test changes in content before Begin() is what the
 * economy starts with, while Shop() reaches the running data afterwards. Player state such as
 * level and experience goes through Prefs, so it has to be set before the call that reads it. The
 * rows of a table share one fixture, and some expectations build on what the row before left
 * behind.
 */
#include "engine/visual/Model.h"
#include "game/economy/Purse.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/rewards/season/SeasonPassManager.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/store/ShopManager.h"
#include "tests/economy/Economy.h"
#include "tests/world/OwnTables.h"
#include "tests/world/RemoteRecord.h"

using namespace Marrowby;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace
{
struct EconomyTest : testing::Test, Economy
{
    // A level's position in the list becomes the licence's index. Several queries answer with that
    // index and others take the level, so the tests keep the two different.
    static std::vector<ProductLicense> Licences(std::vector<uint8_t> levels)
    {
        std::vector<ProductLicense> licences;
        for (const uint8_t level : levels) licences.push_back({.level = level});
        return licences;
    }
};
}

// Products

TEST_F(EconomyTest, AProductTakesOverIdentityAndPricesOfTheNewSeasonAndKeepsItsSales)
{
    Begin();
    economy->ChangeItemPrice(ItemType::Season_Item_1, 9);
    economy->UpdateItemUnitSold(ItemType::Season_Item_1, 3);
    // The copy carries Bread's name and prices under the season item's type, so the update has
    // something to take over for that product. The sale price 9 and the 3 units sold belong to the
    // player and have to survive it.
    Item next = economy->GetItem(ItemType::Bread);
    next.itemType = ItemType::Season_Item_1;
    economy->UpdateItemData(0, next);
    const Item& item = economy->GetItem(ItemType::Season_Item_1);
    EXPECT_EQ(item.name, "Bread");
    EXPECT_EQ(item.oldMarketPrice, next.oldMarketPrice);
    EXPECT_EQ(item.salePrice, 9);
    EXPECT_EQ(item.unitSold, 3);

    // item is a reference into the catalogue, so the cleared price shows through it without
    // another lookup.
    economy->ClearCurrentSeasonItemSalePriceData();
    EXPECT_EQ(item.salePrice, 0);
}

TEST_F(EconomyTest, AUnitOfAProductLooksLikeTheProduct)
{
    Begin();
    Engine::Object* apple = economy->GetItemTransform(ItemType::Apple);
    EXPECT_NE(apple->Get<Engine::Model>(), nullptr);
    // Asking twice gives two different objects, so a caller can move or destroy its unit without
    // touching another one.
    EXPECT_NE(economy->GetItemTransform(ItemType::Apple), apple);
}

TEST_F(EconomyTest, NothingIsDrawnFromAnEmptyCatalogue)
{
    // Deactivating has to come before Begin(), which starts the economy from this content. With
    // nothing left to draw, both queries answer None instead of failing.
    for (Item& item : content.items.items) item.deactivated = true;
    Begin();
    EXPECT_EQ(economy->GetRandomItemFromAllLicenses().itemType, ItemType::None);
    EXPECT_EQ(economy->GetRandomItemType(RackType::Deli), ItemType::None);
}

TEST_F(EconomyTest, ThereIsOneKindOfFreezerWhateverVariationIsAskedFor)
{
    Begin();
    EXPECT_EQ(economy->GetRack(RackType::Freezer, VariationType::Corner, DesignType::Default).rackType, RackType::Freezer);
    EXPECT_EQ(economy->GetItemIndex(RackType::DryRack, VariationType::Single, DesignType::Default), 2);
    // The two lookups treat a round Deli rack differently: with a design asked for there is no
    // match and the answer is -1, while GetRackIndex, which takes no design, still gives 0.
    EXPECT_EQ(economy->GetItemIndex(RackType::Deli, VariationType::Round, DesignType::Default), -1);
    EXPECT_EQ(economy->GetRackIndex(RackType::Deli, VariationType::Round), 0);
}

// Licences

TEST_F(EconomyTest, ALicenceListsTheProductsThatStandTogetherAndAreStillSold)
{
    // Butter drops out of the list of products on sale, yet GetItemLicenseItemTypes still counts
    // it, which makes 3 types against 2 products.
    ItemInContent(ItemType::Butter).deactivated = true;
    Begin();
    EXPECT_THAT(economy->GetLicenseItems(4), ElementsAre(ItemType::Eggs_8_Pack, ItemType::Yoghurt_Strawberry));
    EXPECT_EQ(economy->GetItemLicenseItemTypes(4).size(), 3u);
}

TEST_F(EconomyTest, ALicenceIsBoughtUnlockedOrWithinReach)
{
    Begin();
    // The player is at level 4. Indexes 1 and 4 are bought, the latter in spite of its level 9.
    // Indexes 2 and 3, with levels 3 and 4, are unlocked by level, but the price of 1000 keeps
    // index 3 out of the unlockable ones. Index 0, with level 0, appears in none of the lists.
    Shop().oldLicenses = Licences({0, 1, 3, 4, 9});
    Shop().oldLicenses[1].purchased = Shop().oldLicenses[4].purchased = true;
    Shop().oldLicenses[3].price = 1000;
    Prefs::SetUserLevel(4);
    EXPECT_THAT(economy->GetPurchasedLicenses(), ElementsAre(1, 4));
    EXPECT_THAT(economy->GetPurchasedAndUnlockedLicenses(), ElementsAre(1, 2, 3, 4));
    EXPECT_THAT(economy->GetPurchasedAndUnlockableLicenses(), ElementsAre(1, 2, 4));
    EXPECT_TRUE(economy->IsProductLicensePurchased(9)); // by the level
    // The argument is a level, not an index: index 2 exists, but no licence here has level 2.
    EXPECT_FALSE(economy->IsProductLicensePurchased(2));
}

TEST_F(EconomyTest, EachFurtherLicenceLevelMakesEnergyWorthHalfAsMuchAgain)
{
    Begin();
    // The exponent is the number of different licence levels from 1 up to the player's level, less
    // one. In the first row 1 and 3 count, duplicates once and 5 not yet, so the value is 1.5 to
    // the power 1. In the third row 1, 2 and 3 give 1.5 * 1.5 = 2.25. The last row has 9 before 3,
    // so a level that is too high must not end the count.
    const struct { std::vector<uint8_t> levels; int level; float cash; } rows[] = {
        {{0, 1, 1, 3, 3, 5}, 4, 1.5f}, {{0, 1}, 1, 1}, {{0, 1, 2, 3}, 3, 2.25f}, {{0, 2, 9, 3}, 3, 1.5f}};
    Shop().inflationParameter = 1.5f;
    for (const auto& row : rows)
    {
        Shop().oldLicenses = Licences(row.levels);
        Prefs::SetUserLevel(row.level);
        EXPECT_EQ(economy->CalculateEnergyToCashValue(), row.cash);
    }
}

TEST_F(EconomyTest, APresentGrowsWithWhatEnergyBringsAndIsNeverLessThanAtFirst)
{
    Begin();
    const struct { float cashForEnergy, atFirst, present; } rows[] = {{1, 15, 15}, {25.5f, 3, 3}, {25.5f, 60, 80}, {130, 15, 100}};
    for (const auto& row : rows)
    {
        // PresentAtThisLevel gets no energy value as an argument but depends on the one in the
        // running shop, so this has to be set first.
        Shop().energyToCash = row.cashForEnergy;
        EXPECT_EQ(Purse::PresentAtThisLevel(row.atFirst), row.present) << row.atFirst << " at " << row.cashForEnergy;
    }
}

TEST_F(EconomyTest, LicencesOfAnotherListKeepTheirShareOfIt)
{
    Begin();
    // The first three rows fit the saved number plus one, scaled to the new length: (3 + 1) / 10 *
    // 20 = 8, and (2 + 1) / 4 * 10 = 7.5, which becomes 8. With nothing owned, two licences are
    // still granted. A record in which everything is owned, or one without entries, makes the
    // whole new list owned.
    const struct { std::vector<bool> saved; size_t count; int owned; } rows[] = {
        {{true, true, true, false, false, false, false, false, false, false}, 20, 8},
        {{true, true, false, false}, 10, 8},
        {{true, true, false, false, false, false, false, false, false, false}, 15, 4}, // 4.5, rounded to the even number
        {{false, false, false, false, false, false, false, false, false, false}, 10, 2},
        {{true, true}, 5, 5},
        {{}, 5, 5},
    };
    for (const auto& row : rows)
    {
        // The parentheses make row.count levels of zero; braces would mean a list with a single
        // element.
        Shop().oldLicenses = Licences(std::vector<uint8_t>(row.count));
        economy->ProductLicenseDataMigration(row.saved);
        EXPECT_EQ(std::ranges::count(Shop().oldLicenses, true, &ProductLicense::purchased), row.owned);
    }
}

TEST_F(EconomyTest, HourlyWagesGrowWithTheLevel)
{
    // Growth applies once for each level after the first: 4 * 1.08 * 1.08 = 4.6656, rounded to
    // cents 4.67. The content is loaded again after the table is replaced, because Begin() would
    // otherwise start with the rules read earlier.
    const OwnTables tables{{"economy/rules.json", "wages", {{"minPerHour", 4}, {"growth", 1.08}}}};
    content = EconomyContent::Load();
    Begin();
    Prefs::SetUserLevel(3);
    EXPECT_FLOAT_EQ(economy->GetWorkersWageDatum().minPerHourWage, 4.67f);
}

TEST_F(EconomyTest, ExpansionsCountUpToTheFirstGap)
{
    Begin();
    // Index 2 is bought while 1 is not, so the unbroken run from index 0 has length 1.
    economy->StorageExpansionPurchased(0);
    economy->StorageExpansionPurchased(2);
    EXPECT_EQ(economy->GetTotalStorageExpansionPurchased(), 1);
    EXPECT_FALSE(economy->IsShopExpansionPurchased(13)); // asked for, though there are fewer
}

// Services

TEST_F(EconomyTest, ACleaningToolIsBoughtInThreeStagesThatUnlockLaterAndCostMore)
{
    Begin();
    economy->toolsCostEnergy = true;
    int upgrades = 0;
    // The handler writes to upgrades through a reference, so the counter is declared first and
    // outlives the subscription.
    const Engine::Subscription heard = TrashManager::Get().OnSpillLevelUpgrade.Add([&] { ++upgrades; });

    EXPECT_TRUE(economy->UpdateServicesRequiredCurrency(10));
    // Each row describes the mop before the purchase at the end of its pass: stages 0 to 2 are
    // still for sale, and stage 3 is the finished tool, which keeps the last price and level.
    const struct { int price, level, stage; bool purchased; } rows[] = {
        {5, 6, 0, false}, {10, 8, 1, false}, {20, 10, 2, false}, {20, 10, 3, true}};
    for (const auto& row : rows)
    {
        const Service& mop = economy->GetService(10);
        EXPECT_EQ(mop.energy, row.price);
        EXPECT_EQ(mop.level, row.level);
        EXPECT_EQ(mop.upgradeLevel, row.stage);
        EXPECT_EQ(mop.purchased, row.purchased);
        economy->ServicesLicensePurchased(10);
    }
    // The fourth call comes when the mop is already complete and is announced as well, hence 4 and
    // not 3.
    EXPECT_EQ(upgrades, 4);
    // With the switch off the update reports false for the tool 9, whose energy price is then 50.
    economy->toolsCostEnergy = false;
    EXPECT_FALSE(economy->UpdateServicesRequiredCurrency(9));
    EXPECT_EQ(economy->GetService(9).energy, 50);
}

TEST_F(EconomyTest, SomeServicesWaitForOthers)
{
    Begin();
    EXPECT_FALSE(economy->IsServiceAvailableAndNotPurchased(ServicesType::StorageShelver));
    // The storage shelver depends on the storage. Buying the storage opens the one and closes the
    // other, since a purchased service no longer counts as available.
    economy->SetServiceLicensePurchased(ServicesType::Storage, true);
    EXPECT_TRUE(economy->IsServiceAvailableAndNotPurchased(ServicesType::StorageShelver));
    EXPECT_FALSE(economy->IsServiceAvailableAndNotPurchased(ServicesType::Storage));
    EXPECT_FALSE(economy->IsServiceAvailableAndNotPurchased(ServicesType::CashCounter));
    // The cash counter depends on a shop expansion instead, and index 0 is enough.
    economy->ShopExpansionPurchased(0);
    EXPECT_TRUE(economy->IsServiceAvailableAndNotPurchased(ServicesType::CashCounter));
    EXPECT_FALSE(economy->IsServiceAvailableAndNotPurchased(ServicesType::None));
}

// Looks

TEST_F(EconomyTest, ABoughtTipJarIsOwnedButNotYetSelected)
{
    Begin();
    // The flag selects what is saved: true records the purchase, false the selection. Buying jar 3
    // while jar 1 is selected puts the selection back to 0 until jar 3 is selected by its own
    // call.
    economy->SaveTipJarSkins(1, true);
    economy->SaveTipJarSkins(1, false);
    EXPECT_EQ(economy->GetSelectedTipJarSkinIndex(), 1);
    economy->SaveTipJarSkins(3, true);
    EXPECT_TRUE(economy->GetTipJar(3).purchased);
    EXPECT_EQ(economy->GetSelectedTipJarSkinIndex(), 0);
    economy->SaveTipJarSkins(3, false);
    EXPECT_EQ(economy->GetSelectedTipJarSkinIndex(), 3);
}

TEST_F(EconomyTest, TheStoreHearsOfTheSeasonOnceTheEconomyIsLoadedToo)
{
    // With 0 as the second argument the start is still unfinished when the event is raised. The
    // store takes the status over only after time has passed; from then on a change arrives at
    // once.
    Begin(ProductPricingExpType::slider, 0);
    ShopManager* shop = &ShopManager::Get();
    SeasonPassManager::onSeasonStatusChanged.Raise(true);
    EXPECT_FALSE(shop->customizationXmasStatus);
    app.Advance(1);
    EXPECT_TRUE(shop->customizationXmasStatus);
    EXPECT_TRUE(economy->GetCustomizationPurchased()); // the season gives it
    SeasonPassManager::onSeasonStatusChanged.Raise(false);
    EXPECT_FALSE(shop->customizationXmasStatus);
}

// Levels

TEST_F(EconomyTest, ExperienceAtABoundBelongsToTheHigherLevel)
{
    Begin();
    Shop().levels = {{.xps = {0, 100}}, {.xps = {100, 250}}, {.xps = {250, 500}}};
    // A level's lower bound is part of it and its upper bound is not, so 100 is level 2. At 500
    // the three levels are used up: the answer is level 4 with an empty range. A level far past
    // the list, such as 70, gets the minimum of the last one, 250.
    const struct { int xp, level, min, max; } rows[] = {
        {0, 1, 0, 100}, {99, 1, 0, 100}, {100, 2, 100, 250}, {300, 3, 250, 500}, {500, 4, 0, 0}};
    for (const auto& row : rows)
    {
        Prefs::SetUserXp(row.xp);
        const LevelReached reached = economy->UpdateShopLevelAndXp();
        EXPECT_THAT(std::vector({reached.level, reached.xp.min, reached.xp.max}), ElementsAre(row.level, row.min, row.max));
    }
    EXPECT_EQ(economy->GetShopLevelWiseMinXp(70), 250);
}

TEST_F(EconomyTest, NoExperienceIsLostAtTheStart)
{
    // The experience is stored before Begin(), which must hand it back unchanged. The two largest
    // values stay below 16,777,216, up to which a float holds each whole number exactly.
    for (const int xp : {0, 53, 69, 70, 941, 116150, 116151, 15'999'999, 16'500'000})
    {
        Prefs::SetUserXp(xp);
        Begin();
        EXPECT_EQ(Prefs::UserXp(), xp);
    }
}

TEST_F(EconomyTest, AMovedLevelIsKeptAndTheExperienceStaysAsFarIntoIt)
{
    // Each number but the last begins a level and also ends the one before it, so four numbers set
    // three levels without a gap. The change reaches the economy at the next Begin().
    const auto move = [this](std::vector<float> begins) {
        for (size_t i = 1; i < begins.size(); ++i) content.shop.levels[i - 1].xps = {begins[i - 1], begins[i]}; };
    // The share of the level is carried over: 155 is halfway from 100 to 210, and halfway from 100
    // to 300 is 200. For 399 the share is 189 / 190, and 300 + 20 * 189 / 190 = 319.89 is cut to
    // 319, so the player doesn't slip into the next level.
    const struct { const char* what; int level, xp, kept; } rows[] = {
        {"the same bounds", 1, 53, 53},        {"its beginning", 2, 100, 100}, {"half of it", 2, 155, 200},
        {"its last point", 3, 399, 319},       {"not of this level: the next is due", 2, 9000, 9000}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        move({0, 100, 210, 400});
        Prefs::SetUserLevel(row.level);
        Prefs::SetUserXp(row.xp);
        Prefs::SetLevelBarNormalizeValue(1);
        // The first start stores the bounds that the second compares with the moved ones. The
        // third restores the old bounds, which are also those the next row begins with.
        Begin();
        move({0, 100, 300, 320});
        Begin();
        EXPECT_EQ(Prefs::UserXp(), row.kept);
        EXPECT_EQ(Prefs::UserLevel(), row.level);
        move({0, 100, 210, 400});
        // On the way back 319 is 19 / 20 of its level, and 210 + 190 * 19 / 20 = 390.5, within 10
        // of 399.
        Begin();
        EXPECT_NEAR(Prefs::UserXp(), row.xp, 10); // the narrow level had only 20 points
    }

    Engine::Preferences::Delete("LevelBounds"); // earlier versions stored only the share
    Prefs::SetUserLevel(2);
    Prefs::SetUserXp(155);
    // Without stored bounds the bar's share decides: level 2 now runs from 200 to 300, and half of
    // it is 250, whatever the saved 155 says.
    Prefs::SetLevelBarNormalizeValue(0.5f);
    move({0, 200, 300, 400});
    Begin();
    EXPECT_EQ(Prefs::UserXp(), 250);
}

TEST_F(EconomyTest, AReachedLevelIsKeptWhenItsExperienceIsNot)
{
    Begin();
    Prefs::SetUserLevel(7);
    Prefs::SetUserXp(3);
    // Experience 3 doesn't fit level 7. Adding to it keeps the level and lifts the experience to
    // that level's minimum instead of ending at 4.
    Purse::AddUpdate_UserXp(1, false, false);
    EXPECT_EQ(Prefs::UserLevel(), 7);
    EXPECT_EQ(Prefs::UserXp(), economy->GetShopLevelWiseXp(7).min);
}

TEST_F(EconomyTest, ALevelTellsWhatItUnlocks)
{
    Begin();
    Shop().oldLicenses = Licences({0, 1, 7, 7});
    Shop().oldLicenses[2].icon = "a";
    Shop().oldLicenses[3].icon = "b";
    // The steps are first moved to level 1, so that a hit at level 7 can come only from index 1.
    for (License& step : Shop().cashCounter) step.level = 1;
    Shop().cashCounter[1].level = 7;
    EXPECT_THAT(economy->GetLicensePurchased(7),
                ElementsAre(testing::Field(&ProductLicense::icon, "a"), testing::Field(&ProductLicense::icon, "b")));
    EXPECT_THAT(economy->GetLicensePurchased(8), IsEmpty());
    EXPECT_EQ(economy->GetCashCounterUpgradePurchased(7)->index, 1);
    EXPECT_FALSE(economy->GetCashCounterUpgradePurchased(50).has_value());

    for (Service& service : Shop().services)
        service.level = service.service == ServicesType::Trolley || service.service == ServicesType::ShopShelver ? 50 : 1;
    EXPECT_EQ(economy->GetServicesPurchased(50).size(), 1u); // the trolley is never shown
}

TEST_F(EconomyTest, TheEleventhExpansionIsForStoresWithASecondTill)
{
    Begin();
    for (License& step : Shop().expansions) step.level = 1;
    Shop().expansions[10].level = 8;
    Shop().expansions[11].level = 9;
    EXPECT_TRUE(economy->GetShopExpansionPurchased(8).has_value());
    // Index 10 is the eleventh expansion. Without permission for a second till it is withheld at
    // level 8, and so is index 11 behind it at level 9. Once index 10 is bought, index 11 is
    // offered again, although the permission is still missing.
    AllowSecondTill(false);
    EXPECT_TRUE(economy->GetShopExpansionPurchased(1).has_value());
    EXPECT_FALSE(economy->GetShopExpansionPurchased(8).has_value());
    EXPECT_FALSE(economy->GetShopExpansionPurchased(9).has_value());
    economy->ShopExpansionPurchased(10);
    EXPECT_TRUE(economy->GetShopExpansionPurchased(9).has_value());
}
