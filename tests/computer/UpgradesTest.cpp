/*
 * Drives the computer's purchase pages as a player would: a test sets experience, cash and level,
 * opens a panel, taps controls by name and then reads the shown texts, the stored values or the
 * ground that can be walked on. The two fixtures differ only in the shop style they hand to
 * Computer, so both menus sell from the same economy data. Paying and building are checked apart,
 * because an expansion is paid for at the computer while the store grows once the player has left
 * it or the game has started again.
 */
#include "engine/storage/Storage.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/Places.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/staff/EMS.h"
#include "tests/computer/Computer.h"
#include "tests/texts/Words.h"
#include "tests/world/RemoteRecord.h"
#include <gmock/gmock.h>

using namespace Marrowby;
using Engine::ShownTexts;
using Engine::Tap;
using Engine::WhyNotTap;
using testing::Contains;
using testing::IsSupersetOf;

namespace
{
glm::vec3 OnShopStrip(size_t step) { return {Places::kShopStrips[step].Middle(), 0, 14}; }
glm::vec3 OnStorageStrip(size_t step) { return {Places::kStorageStrips[step].Middle(), 0, 22}; }

// Searches the shown controls only, so a button that is not on the screen gives false, just like
// one in full colour. A caller that expects false must therefore know from elsewhere that the
// button is there.
bool IsPale(std::string_view button)
{
    const auto controls = Engine::Interface::Current().ShownControls();
    const auto found = std::ranges::find(controls, button, &Engine::Widget::name);
    return found != controls.end() && (*found)->Alpha() < 1;
}

struct Terms
{
    explicit Terms(const auto& step) : price(step.price), xp(step.xp) {}
    float price;
    int xp;
};

struct UpgradesTest : testing::Test, Computer
{
    explicit UpgradesTest(ShopExperienceType style = ShopExperienceType::SideButton) : Computer(style) {}

    static ShopDataManager& Economy() { return ShopDataManager::Get(); }
    // The storage and counter lists appear only once their services are owned; without this their
    // headers cannot be tapped.
    static void OwnLaterLists()
    {
        Economy().SetServiceLicensePurchased(ServicesType::Storage, true);
        Economy().SetServiceLicensePurchased(ServicesType::CashCounter, true);
    }
};

struct UpgradeTilesTest : UpgradesTest
{
    UpgradeTilesTest() : UpgradesTest(ShopExperienceType::MainMenu) {}
};
}

TEST_F(UpgradesTest, EachKindIsPaidOnceGivesItsExperienceAndCountsAsTheDaysExpense)
{
    // A licence card bears the number that its getter takes, 4 for 4, while steps count from 1 on
    // the card and from 0 in the data: StoreStep 1 is expansion 0.
    const struct { const char *header, *card; Terms terms; bool (*isOwned)(); } rows[] = {
        {"UpgradesProducts", "License 4", Terms(Economy().GetProductLicense(4)), [] { return Economy().GetItemLicensePurchased(4); }},
        {"UpgradesStore", "StoreStep 1", Terms(Economy().GetShopExpansion(0)), [] { return Economy().IsShopExpansionPurchased(0); }},
        {"UpgradesStorage", "StorageStep 1", Terms(Economy().GetStorageExpansion(0)),
         [] { return Economy().IsStorageExpansionPurchased(0); }},
        {"StoreCapacity", "CapacityStep 1", Terms(Economy().GetCashCounterUpgrade(0)),
         [] { return Economy().IsCashCounterUpgradePurchased(0); }},
    };
    OwnLaterLists();
    // The index counts from 0, so 19 gives the experience at which level 20 starts, to match the
    // level set next.
    Prefs::SetUserXp(Economy().GetShopLevelWiseMinXp(19));
    Give(0, 0, 20);
    const auto* tab = Open(ShopPanelType::Upgrades);
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.card);
        const int xp = Prefs::UserXp();
        const float spent = Prefs::NonProductPurchased();
        Tap(tab, row.header);
        // One short of the price: after a frame the card is pale but still takes the tap, which
        // must leave ownership and cash alone and say why.
        Prefs::SetUserCash(row.terms.price - 1);
        world.Frame();
        EXPECT_TRUE(IsPale(row.card));
        Tap(tab, row.card);
        EXPECT_FALSE(row.isOwned());
        EXPECT_EQ(Prefs::UserCash(), row.terms.price - 1);
        EXPECT_THAT(ShownTexts(), Contains("NotEnoughCash"_text));

        Prefs::SetUserCash(row.terms.price + 7);
        world.Frame();
        EXPECT_FALSE(IsPale(row.card));
        Tap(tab, row.card);
        EXPECT_TRUE(row.isOwned());
        EXPECT_EQ(Prefs::UserCash(), 7);
        EXPECT_EQ(Prefs::UserXp() - xp, row.terms.xp);
        EXPECT_EQ(Prefs::NonProductPurchased() - spent, row.terms.price);
        EXPECT_EQ(WhyNotTap(tab, row.card), "not shown");
    }
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::ShopExpansionPurchased), 1);
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::StorageExpansionPurchased), 1);
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::StoreCapacityUpgrade), 1);
}

TEST_F(UpgradesTest, AStepSaysWhatItWaitsForAndOpensWhileThePlayerLooksAtIt)
{
    std::vector<License>& steps = Economy().mainShopDataSo.shop.expansions;
    // Written into the live economy data before the panel opens. At level 5 the player meets the
    // demand of step 2 but not that of step 3.
    steps[0].level = 3, steps[1].level = 5, steps[2].level = 7;
    Prefs::SetUserXp(Economy().GetShopLevelWiseMinXp(4));
    Give(steps[0].price + steps[1].price, 0, 5);
    const auto* tab = Open(ShopPanelType::Upgrades);
    EXPECT_EQ(WhyNotTap(tab, "UpgradesStorage"), "not shown");
    EXPECT_EQ(WhyNotTap(tab, "StoreCapacity"), "not shown");
    Tap(tab, "UpgradesStore");
    // Step 2 has its level already and waits only for step 1, while step 3 names the level it
    // lacks.
    EXPECT_THAT(ShownTexts(tab), IsSupersetOf({"🔒 Buy no. 1 first", "🔒 Level 7"}));
    EXPECT_EQ(WhyNotTap(tab, "StoreStep 2"), "not shown");

    Tap(tab, "StoreStep 1");
    world.Frame();
    Tap(tab, "StoreStep 2");
    world.Frame();
    EXPECT_EQ(WhyNotTap(tab, "StoreStep 3"), "not shown");
    // Only the level changes and the panel is not reopened, so the open list has to follow by
    // itself. The cash is used up by now, yet the step can be tapped, since a lack of cash is
    // answered after the tap.
    Prefs::SetUserLevel(7);
    world.Frame();
    EXPECT_EQ(WhyNotTap(tab, "StoreStep 3"), "");
}

TEST_F(UpgradesTest, TheLevelThatAPurchaseBringsIsCelebratedOnceThePlayerHasLeft)
{
    Prefs::SetUserXp(Economy().GetShopLevelWiseMaxXp(2) - 1);
    Give(500, 0, 3);
    const auto* tab = Open(ShopPanelType::Upgrades);
    Tap(tab, "License 3");
    world.Advance(5);
    Exit();
    EXPECT_TRUE(world.AdvanceUntil([] { return std::ranges::count(ShownTexts(), "Level 4!") > 0; }, 10));
}

TEST_F(UpgradesTest, WhatCanBeBoughtStandsFirstAndWhatIsOwnedLast)
{
    Economy().ProductLicensePurchased(2);
    Give(0, 0, 3);
    std::vector<std::string> numbers = ShownTexts(Open(ShopPanelType::Upgrades));
    std::erase_if(numbers, [](const std::string& text) { return !text.starts_with("Licence "); });
    ASSERT_EQ(numbers.size(), Economy().mainShopDataSo.shop.Licenses().size() - 1); // not the season's
    // Licence 1 is owned from the start and 2 was bought above, so both go to the end and 3 moves
    // up to the front.
    EXPECT_THAT((std::vector{numbers[0], numbers[1], numbers.end()[-2], numbers.end()[-1]}),
                testing::ElementsAre("Licence 3", "Licence 4", "Licence 1", "Licence 2"));
}

TEST_F(UpgradesTest, TheLastTwoExpansionsNeedASecondTillUnlessTheFirstOfThemIsOwned)
{
    const auto showsLast = [this]
    {
        const auto* tab = Open<ShopSubHeaderSelection>(ShopPanelType::Upgrades);
        Tap(tab, "UpgradesStore");
        return std::ranges::count(ShownTexts(tab), "Expansion 11") + std::ranges::count(ShownTexts(tab), "Expansion 12");
    };
    EXPECT_EQ(showsLast(), 2);
    AllowSecondTill(false);
    EXPECT_EQ(showsLast(), 0);
    // Index 10 is Expansion 11. Owning it brings back Expansion 12 as well, although there is
    // still no second till.
    Economy().ShopExpansionPurchased(10);
    EXPECT_EQ(showsLast(), 2);
}

TEST_F(UpgradesTest, TheGuidedFirstLicenceLeadsToTheMarket)
{
    Give(Economy().GetProductLicense(2).price, 0, 2);
    const auto* tab = Open(ShopPanelType::Upgrades);
    // This alert decides where the purchase leads: while it is active, buying closes the panel and
    // opens the market without another tap.
    AlertSystem::Get().activeAlert = AlertName::NewLicencePurchase;
    int announced = 0;
    const auto listening = UIManager::Get().OnLicensePurchased.Add([&] { ++announced; });
    Tap(tab, "License 2");
    EXPECT_EQ(announced, 1);
    EXPECT_FALSE(tab->IsActiveAndEnabled());
    EXPECT_TRUE(Frame().GetShopSubPanel(ShopPanelType::Market)->IsActiveAndEnabled());
}

TEST_F(UpgradesTest, EverythingCanBeBoughtAndTheStoreGrowsAsThePlayerLeaves)
{
    Prefs::SetUserXp(Economy().GetShopLevelWiseMinXp(49));
    Give(10'000'000, 10'000, 50);
    EMS::Get().experienceType = EMSExperienceType::StreetHiring; // there each kind of staff has a service
    const ShopData& shop = Economy().mainShopDataSo.shop;
    // Buys the cards from first to last, both included. The frame after each tap lets the list
    // take in the purchase, because a step opens only when the one before it is owned.
    const auto buy = [this](ShopPanelType type, const char* header, const char* card, size_t first, size_t last)
    {
        const auto* tab = Open(type);
        Tap(tab, header);
        for (size_t number = first; number <= last; ++number, world.Frame()) Tap(tab, fmt::format("{} {}", card, number));
    };
    // Licence 1 is owned already and the season's licence has no card here, so the numbers run
    // from 2 to the size minus 1.
    buy(ShopPanelType::Upgrades, "UpgradesProducts", "License", 2, shop.Licenses().size() - 1);
    buy(ShopPanelType::Upgrades, "UpgradesStore", "StoreStep", 1, shop.expansions.size());
    const auto* services = Open(ShopPanelType::Services);
    for (const Service& service : shop.services)
    {
        const std::string card = fmt::format("Buy {}", Engine::NameOf(service.service));
        for (int stage = 0; stage < 3 && !service.purchased; ++stage, world.Frame()) Tap(services, card);
        EXPECT_TRUE(service.purchased) << card;
    }
    // These two lists appear only after their services have been bought, so they have to come
    // after the loop above.
    buy(ShopPanelType::Upgrades, "UpgradesStorage", "StorageStep", 1, shop.storage.size());
    buy(ShopPanelType::Upgrades, "StoreCapacity", "CapacityStep", 1, shop.cashCounter.size());
    EXPECT_FALSE(world.CanReach(OnShopStrip(0)));

    Exit();
    world.Advance(5);
    EXPECT_TRUE(world.CanReach(OnShopStrip(11)));
    EXPECT_TRUE(world.CanReach(OnStorageStrip(5)));
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}

// Uses no fixture, because the first world has to end before the second one starts from the same
// folder.
TEST(UpgradesKillTest, AnExpansionThatWasPaidForIsBuiltThoughThePlayerNeverLeftTheComputer)
{
    const TestFolder folder;
    Engine::Storage::Open(folder.path);
    {
        Computer computer;
        Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseMinXp(4));
        computer.Give(ShopDataManager::Get().GetShopExpansion(0).price + 30, 0, 5);
        const auto* tab = computer.Open(ShopPanelType::Upgrades);
        Tap(tab, "UpgradesStore");
        Tap(tab, "StoreStep 1");
        computer.world.Frame();
        // Has to come before saving stops, otherwise the folder would hold nothing of the
        // purchase.
        Engine::Storage::Commit();
        Engine::Storage::StopSaving(); // like a kill: nothing that closing the program saves reaches the folder
    }
    Engine::Storage::Open(folder.path);
    TestWorld world;
    world.WaitForSplash();
    EXPECT_EQ(Prefs::UserCash(), 30);
    EXPECT_TRUE(world.CanReach(OnShopStrip(0)));
    EXPECT_FALSE(world.CanReach(OnShopStrip(1)));
}

TEST_F(UpgradeTilesTest, TheTileMenusTabsSellTheSameLicencesAndSteps)
{
    Prefs::SetUserXp(Economy().GetShopLevelWiseMinXp(14));
    Give(Economy().GetProductLicense(2).price + Economy().GetShopExpansion(0).price + Economy().GetStorageExpansion(0).price, 0, 15);
    Economy().SetServiceLicensePurchased(ServicesType::Storage, true);
    Tap(Open(ShopPanelType::Licenses), "License 2");
    const auto* tab = Open(ShopPanelType::Expansion);
    EXPECT_EQ(WhyNotTap(tab, "StoreCapacity"), "not shown");
    // This page starts with the store's steps, so only the storage needs its header tapped first.
    // The counter service is not owned, which is why its header is absent.
    Tap(tab, "StoreStep 1");
    Tap(tab, "UpgradesStorage");
    Tap(tab, "StorageStep 1");
    EXPECT_EQ(Prefs::UserCash(), 0);
    EXPECT_TRUE(Economy().GetItemLicensePurchased(2));
    Exit();
    world.Advance(5);
    EXPECT_TRUE(world.CanReach(OnShopStrip(0)));
    EXPECT_TRUE(world.CanReach(OnStorageStrip(0)));
}

TEST_F(UpgradeTilesTest, InTheNewEconomyACategorysLicencesAreBoughtTierByTier)
{
    Economy().economyExperience = EconomyExperience::Experience_v1130;
    std::vector<ProductLicense>& licences = Economy().mainShopDataSo.shop.licenses;
    // Here a licence's index is also the number on its card. The prices add up to the 1260 given
    // below, 60 for licence 3 and 1200 for licence 10, and level 11 is one above the player's.
    licences[3].price = 60, licences[10].price = 1200, licences[11].level = 11;
    Prefs::SetUserXp(Economy().GetShopLevelWiseMinXp(9));
    Give(1260, 0, 10);
    const auto* tab = Open(ShopPanelType::Licenses);
    const auto marked = [&] { return std::ranges::count(ShownTexts(tab), "!"); };
    EXPECT_EQ(WhyNotTap(tab, "Frozen_License"), "switched off");
    EXPECT_THAT(ShownTexts(tab), Contains("🔒 Level 11"));
    // Kept as a baseline instead of a fixed number. There must be more than one, so that marks
    // remain after a category was seen.
    const auto newOnes = marked();
    EXPECT_GT(newOnes, 1);

    Tap(tab, "Drinks_License");
    EXPECT_THAT(ShownTexts(tab), IsSupersetOf({"Drinks_License"_text, "$60", "🔒 Buy licence 1 first"}));
    Tap(tab, "AllLicenses");
    EXPECT_EQ(marked(), newOnes - 1); // the drinks were seen

    Tap(tab, "Drinks_License");
    Tap(tab, "License 3");
    world.Frame();
    Tap(tab, "License 10");
    EXPECT_EQ(Prefs::UserCash(), 0);
    EXPECT_TRUE(Economy().GetItemLicensePurchased(10));
}
