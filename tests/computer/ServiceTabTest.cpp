/*
 * Buys upgrades on the services tab of the computer and checks which are offered, what locks them
 * and what they cost in energy or cash. Tests first set the staff, cleaning and till variants, the
 * service levels and the player's means, then open the tab and tap a card named by CardOf.
 * Afterwards they read Prefs and the economy, often a frame later, and ask WhyNotTap for the state
 * of the button. The last two tests follow the trolley's batteries and the hand that points the
 * way to them.
 */
#include "game/computer/ServiceRules.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/staff/EMS.h"
#include "game/store/BoxDataManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/trolley/BatteryHand.h"
#include "tests/computer/Computer.h"
#include "tests/rewards/presents/EnergyPrompt.h"
#include "tests/texts/Words.h"
#include "tests/world/RemoteRecord.h"
#include <gmock/gmock.h>

using namespace Marrowby;
using Engine::ShownTexts;
using Engine::Tap;
using Engine::WhyNotTap;
using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;

namespace
{
struct ServiceTabTest : testing::Test, Computer
{
    static ShopDataManager& Economy() { return ShopDataManager::Get(); }
    static std::string CardOf(ServicesType type) { return fmt::format("Buy {}", Engine::NameOf(type)); }
    const ShopSubPanelAnimation* OpenServices() { return Open(ShopPanelType::Services); }

    static std::vector<ServicesType> Offered()
    {
        std::vector<ServicesType> types;
        // OfferedServices gives indices into the economy's list; their order is kept, because a
        // test compares it.
        for (const int index : OfferedServices()) types.push_back(Economy().GetService(index).service);
        return types;
    }

    static int CountOfBoxes(OrderType type)
    {
        return int(std::ranges::count_if(BoxDataManager::Get().boxesWeHave(), [&](const auto& box) { return box->BoxType() == type; }));
    }

    /// The buttons on which a tapping hand is shown.
    static std::vector<std::string> PointedAt()
    {
        std::vector<std::string> names;
        for (const BatteryHandPlace* place : Engine::World::Current().FindAll<BatteryHandPlace>())
        {
            if (!place->Owner()->Child(0)->IsActive()) continue;
            // The button is found by position: of the shown widgets under the place's grandparent,
            // those are taken that can be pressed and cover the hand's centre. A hand over none
            // adds no name, and one over two adds both.
            Engine::WidgetOf(place)->ParentWidget()->ParentWidget()->VisitShown([&](Engine::Widget& near) {
                const bool isPressable = dynamic_cast<Engine::Button*>(&near) || dynamic_cast<Engine::Toggle*>(&near);
                if (isPressable && near.Contains(Engine::WidgetOf(place)->Centre())) names.push_back(near.name); });
        }
        return names;
    }
};
}

TEST_F(ServiceTabTest, AServiceCostsItsEnergyOnceAndLeavesItsNoteForTheEndOfTheVisit)
{
    using Visit = ShopExperienceManager::Visit;
    // A row without a note has a null member pointer, which is why the checks below test row.note
    // before using it. Storage comes before StorageShelver, which stays locked until storage is
    // owned.
    const struct { ServicesType type; bool Visit::*note = nullptr; } rows[] = {
        {ServicesType::Storage, &Visit::storageServicePurchased},
        {ServicesType::HiringEmployeeOrCashier},
        {ServicesType::Customization, &Visit::customizationServicePurchased},
        {ServicesType::RackVariation, &Visit::newRackServicesPurchased},
        {ServicesType::ShopShelver},
        {ServicesType::StorageShelver},
        {ServicesType::Cleaner},
        {ServicesType::CashCounter, &Visit::cashCounterUpgradeServicePurchased},
    };
    EMS::Get().experienceType = EMSExperienceType::StreetHiring; // there each kind of staff has a service
    AllowSecondTill(false);
    Economy().ShopExpansionPurchased(0);
    Economy().SetServiceLicensePurchased(ServicesType::Customization, false); // a season gives it away
    Give(0, 0, 50);
    const auto* tab = OpenServices();
    for (const auto& row : rows)
    {
        SCOPED_TRACE(CardOf(row.type));
        const int energy = Economy().GetService(row.type).energy;
        // With one energy too few, the tap must buy nothing, leave no note and bring up the
        // prompt, which is declined before the card is tapped again. With three to spare, the 3
        // left show that the price was taken once.
        Prefs::SetUserEnergy(energy - 1);
        Tap(tab, CardOf(row.type));
        EXPECT_FALSE(Economy().SerivcesPurcashed(row.type) || (row.note && Manager().visit.*row.note));
        EXPECT_THAT(ShownTexts(), Contains("NotEnoughEnergy"_text));
        DeclineMissingEnergy(world);

        Prefs::SetUserEnergy(energy + 3);
        Tap(tab, CardOf(row.type));
        world.Frame();
        EXPECT_TRUE(Economy().SerivcesPurcashed(row.type) && (!row.note || Manager().visit.*row.note));
        EXPECT_EQ(Prefs::UserEnergy(), 3);
        EXPECT_EQ(WhyNotTap(tab, CardOf(row.type)), "not shown");
    }
}

TEST_F(ServiceTabTest, ALockedServiceSaysWhatItWaitsFor)
{
    Prefs::Write("SellProducts", 0); // a step of the tutorial is left
    EMS::Get().experienceType = EMSExperienceType::CentralWithUpgrades;
    // The player will be at level 12, so the self checkout is locked by its level of 18, while the
    // others have reached theirs and show different reasons.
    for (Service& service : Economy().mainShopDataSo.shop.services) service.level = service.service == ServicesType::SelfCheckout ? 18 : 12;
    auto& tills = RemoteRecord<SecondCashCounterAbTest>();
    tills.capacityExpansionReq = 3;
    tills.counterExpansionReq = 4;
    AllowSecondTill(true); // on these terms
    Give(0, 100, 12);
    EXPECT_THAT(ShownTexts(OpenServices()),
                IsSupersetOf(std::vector<std::string>{"🔒 Level 18", "🔒 After expansion 3", "🔒 After expansion 4", "CompleteAllTasks"_text,
                                                      Engine::Term("LessonFirst", {{"VALUE", "StepSellProducts"_text}})}));

    EMS::Get().experienceType = EMSExperienceType::StreetHiring;
    const auto* tab = OpenServices();
    EXPECT_THAT(ShownTexts(tab), Contains("UnlockStorageFirst"_text));
    // Steps 0 to 2 are three expansions: enough for the till upgrade, which asks for 3, but not
    // for the second till, which asks for 4 and so has no button to tap.
    for (int step = 0; step < 3; ++step) Economy().ShopExpansionPurchased(step);
    Tap(tab, CardOf(ServicesType::Storage));
    world.Frame();
    EXPECT_EQ(WhyNotTap(tab, CardOf(ServicesType::StorageShelver)), "");
    EXPECT_EQ(WhyNotTap(tab, CardOf(ServicesType::CashCounter)), "");
    EXPECT_EQ(WhyNotTap(tab, CardOf(ServicesType::NewCashCounter)), "not shown");
}

TEST_F(ServiceTabTest, OnlyTheServicesOfThisPlayersVariantsAreOfferedInTheOrderOfTheirLevels)
{
    using enum ServicesType;
    const std::pair<ServicesType, int> levels[] = {
        {Storage, 4},     {Customization, 4}, {HiringEmployeeOrCashier, 5}, {Trolley, 5},         {RackVariation, 6}, {LitterUpgrade, 6},
        {CashCounter, 7}, {ShopShelver, 7},   {StorageShelver, 10},         {NewCashCounter, 12}, {SelfCheckout, 18}};
    // Changes the economy's own list in place. Each type has to be in it, as the result of find is
    // dereferenced unchecked.
    for (const auto& [type, level] : levels)
        std::ranges::find(Economy().mainShopDataSo.shop.services, type, &Service::service)->level = level;
    EMS::Get().experienceType = EMSExperienceType::CentralWithSlider;
    TrashManager::Get().cleaningGameplayAbTest->spillGameplayEnabled = false;
    RemoteRecord<OnlineDeliveryAbTest>().experienceType = OnlineDeliveryExpType::progression;
    // Central hiring offers neither of the shelvers, and LitterUpgrade is still there with spills
    // switched off.
    EXPECT_THAT(Offered(), ElementsAre(Storage, Customization, HiringEmployeeOrCashier, Trolley, RackVariation, LitterUpgrade, CashCounter,
                                       NewCashCounter, SelfCheckout));

    EMS::Get().experienceType = EMSExperienceType::StreetHiring;
    RemoteRecord<CleaningGameplayAbTest>().experienceType = CleaningGameplayExpType::none;
    AllowSecondTill(false);
    // Street hiring brings in both shelvers at their levels of 7 and 10, cleaning of type none
    // takes LitterUpgrade away, and without a second till NewCashCounter goes too.
    EXPECT_THAT(Offered(), ElementsAre(Storage, Customization, HiringEmployeeOrCashier, Trolley, RackVariation, CashCounter, ShopShelver,
                                       StorageShelver, SelfCheckout));
}

TEST_F(ServiceTabTest, TheTillsServicesCostWhatTheirTestSaysAndNeverLessThanNothing)
{
    auto& tills = RemoteRecord<SecondCashCounterAbTest>();
    // 7 × 1.5 is 10.5, charged as 11; the licence at -30 is charged as 0 and pays nothing out.
    // That leaves 89 of the 100 energy and puts 11 into the day's statistics.
    tills.upgradeLicenseCost = 7;
    tills.upgradeCostMultiplier = 1.5f;
    tills.counterLicenseCost = -30;
    tills.capacityExpansionReq = tills.counterExpansionReq = 0;
    AllowSecondTill(true); // on these terms
    Give(0, 100, 50);
    const auto* tab = OpenServices();
    Tap(tab, CardOf(ServicesType::CashCounter));
    Tap(tab, CardOf(ServicesType::NewCashCounter));
    EXPECT_EQ(Prefs::UserEnergy(), 89);
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::StoreCapacityLicenseEnergy), 11);
}

TEST_F(ServiceTabTest, AToolIsBoughtThreeTimesAtLevels6And8And10ForEnergyOrCash)
{
    auto& cleaning = *TrashManager::Get().cleaningGameplayAbTest;
    cleaning.toolEnergyMultiplier = cleaning.toolCashMultiplier = 1.5f;
    const std::string card = CardOf(ServicesType::LitterUpgrade);
    Give(1000, 100, 6);
    const auto* tab = OpenServices();
    EXPECT_THAT(ShownTexts(tab), IsSupersetOf({"Lvl 2", "7"}));
    Tap(tab, card);
    EXPECT_EQ(Prefs::UserEnergy(), 92);
    EXPECT_THAT(ShownTexts(tab), Contains("Lvl 3"));
    EXPECT_EQ(WhyNotTap(tab, card), "not shown");

    // From here on tools are paid in cash, so the energy left by the first purchase must be the
    // same at the end.
    ShopDataManager::Get().toolsCostEnergy = false;
    // Of the $1000 the second purchase takes $150 and the third $225, together the 375 counted as
    // spent on other things than products. After each purchase the card has no button until the
    // next level is reached, hence the new level and the frame before each tap.
    for (const auto& [level, cashLeft] : {std::pair(8, 850), std::pair(10, 625)})
    {
        Prefs::SetUserLevel(level);
        world.Frame();
        Tap(tab, card);
        EXPECT_EQ(Prefs::UserCash(), cashLeft);
        EXPECT_EQ(WhyNotTap(tab, card), "not shown");
    }
    EXPECT_EQ(Prefs::NonProductPurchased(), 375);
    EXPECT_EQ(Prefs::UserEnergy(), 92);
    EXPECT_EQ(Economy().GetServiceUpgradeLevel(ServicesType::LitterUpgrade), 3);
    EXPECT_TRUE(Economy().SerivcesPurcashed(ServicesType::LitterUpgrade));
}

TEST_F(ServiceTabTest, TheCleanUpTakesTheEmptyBoxesForHalfAnEnergyEachRoundedUp)
{
    // Three boxes at a half are 1.5, rounded up to 2, and four pieces of trash add 4.
    EXPECT_EQ((CleanUp{.emptyBoxes = 3, .trash = 4}.Energy()), 6);
    Give(0, 1);
    const auto* tab = OpenServices();
    EXPECT_EQ(WhyNotTap(tab, "CleanUp"), "switched off");

    const int before = CountOfBoxes(OrderType::Product);
    // Three empty boxes and one with 2 units, which the clean-up must leave, so the count ends one
    // above before. Each box is placed at an x taken from the number of boxes, which keeps them
    // apart.
    for (const int units : {0, 0, 0, 2})
    {
        ProductBox* box = BoxDataManager::Get().SpawnProductBox(ItemType::Bread);
        box->Owner()->SetPosition({float(CountOfBoxes(OrderType::Product)), 0, 3});
        box->SetBox(ItemType::Bread, units, false);
    }
    world.Frame();
    EXPECT_THAT(ShownTexts(tab), Contains("Empty boxes and dirt: 3"));
    Tap(tab, "CleanUp");
    // One energy doesn't cover the 2 that three empty boxes cost, so all four are still there.
    // With 5 the clean-up goes through and leaves 3.
    EXPECT_EQ(CountOfBoxes(OrderType::Product), before + 4);
    DeclineMissingEnergy(world);

    Prefs::SetUserEnergy(5);
    Tap(tab, "CleanUp");
    world.Frame();
    EXPECT_EQ(Prefs::UserEnergy(), 3);
    EXPECT_EQ(CountOfBoxes(OrderType::Product), before + 1);
    EXPECT_EQ(WhyNotTap(tab, "CleanUp"), "switched off");
}

TEST_F(ServiceTabTest, WhoOwnsTheTrolleyOrdersBatteriesFor10Energy)
{
    // Buying the trolley leaves 19; one order of batteries brings that to 9, and a second is
    // refused.
    Give(0, Economy().GetService(ServicesType::Trolley).energy + 19, 50);
    const auto* tab = OpenServices();
    EXPECT_EQ(WhyNotTap(tab, "OrderBatteries"), "not shown");
    Tap(tab, CardOf(ServicesType::Trolley));
    world.Frame();
    Tap(tab, "OrderBatteries");
    Tap(tab, "OrderBatteries"); // one energy short
    // The checks come after a restart, so the energy spent and both boxes have to be saved, and
    // the refused order must not turn up as a second box of batteries.
    world.Restart();
    world.WaitForSplash();
    EXPECT_EQ(Prefs::UserEnergy(), 9);
    EXPECT_EQ(CountOfBoxes(OrderType::Battery), 1);
    EXPECT_EQ(CountOfBoxes(OrderType::ElectronicEquipments), 1);
}

TEST_F(ServiceTabTest, AHandLeadsFromTheEmptyBatteryToTheOrderOfNewOnes)
{
    Economy().SetServiceLicensePurchased(ServicesType::Trolley, true);
    Give(0, 50, 5);
    EXPECT_THAT(PointedAt(), ElementsAre());
    TrolleyBatteryTutorial::Get().InitiateTutorial();
    EXPECT_THAT(PointedAt(), ElementsAre("Computer"));
    // With another tab open, the hand has to lead to the services tab first.
    Open(ShopPanelType::Market);
    EXPECT_THAT(PointedAt(), ElementsAre("TabServices"));
    Tap("TabServices");
    world.Advance(0.5);
    EXPECT_THAT(PointedAt(), ElementsAre("OrderBatteries"));
    Tap("OrderBatteries");
    EXPECT_THAT(PointedAt(), ElementsAre());
    EXPECT_EQ(TrolleyBatteryTutorial::Get().GetStepType(), TrolleyBatteryTutStep::PickBattery);
}
