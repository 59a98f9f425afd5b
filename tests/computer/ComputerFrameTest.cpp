/*
 * Uses the shop's computer as a player does, by taps and keys, and reads back which texts and tabs
 * are shown. A test builds a Computer, opens a tab, acts in it and lets the world's time pass
 * before it looks, because panels move and effects come later. Much hangs on how a visit ends:
 * purchases are noted in the manager's visit and show in the store on Exit(), so several tests
 * check the state on both sides of that call.
 */
#include "engine/storage/Storage.h"
#include "engine/ui/Panel.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/Places.h"
#include "game/models/street/StoreParts.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/staff/EMS.h"
#include "game/store/ShopLaptop.h"
#include "game/store/ShopManager.h"
#include "tests/computer/Computer.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"
#include <csignal>
#include <sys/wait.h>

namespace Marrowby
{
namespace
{
using Engine::Key;
using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

using ComputerStyleTest = testing::TestWithParam<ShopExperienceType>;

std::vector<std::string> OnTheComputer() { return Engine::ShownTexts(&Computer::Manager()); }

// Tests compare the whole list, so a second tab left open beside the expected one fails them as
// well.
std::vector<ShopPanelType> ShownTabs()
{
    std::vector<ShopPanelType> shown;
    for (const auto* tab : Engine::World::Current().FindAll<ShopSubPanelAnimation>(false)) shown.push_back(tab->shopPanelType);
    return shown;
}

void PressOnComputer(Computer& computer, const char* name)
{
    Engine::Tap(&Computer::Manager(), name);
    computer.world.Advance(0.5);
}

bool IsShopWallStanding(size_t step) { return Engine::World::Current().Find<StoreParts>()->shopBlocks[step].walls[0]->IsActive(); }

// Takes the place of paying on the tab: the purchase goes into the shop's data, and the visit is
// told of it so that leaving has something to show. Steps count from 0.
void BuyShopExpansion(int step)
{
    ShopDataManager::Get().ShopExpansionPurchased(step);
    Computer::Manager().visit.shopExpansionPurchased = true;
}
}

TEST(ComputerFrameTest, LaptopAndTabOpenTheMarketAndTheHudsButtonTopsUp)
{
    Computer computer;
    TestWorld& world = computer.world;
    // The rows share one computer, so each round has to end with it closed again, which Escape
    // does.
    const struct { const char* way; std::function<void()> open; ShopPanelType tab; } rows[] = {
        {"laptop", [&] { world.WalkUpTo<ShopLaptop>(), world.Strike(Key::E); }, ShopPanelType::Market},
        {"button", [] { Engine::Tap("TopUp"); }, ShopPanelType::Shop},
        {"key", [&] { world.Strike(Key::Tab); }, ShopPanelType::Market}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.way);
        row.open();
        world.Advance(0.5);
        EXPECT_EQ(ShownTabs(), std::vector{row.tab});
        EXPECT_FALSE(InteractionSystem::Get().CanInteract());
        world.Strike(Key::Escape, 0.5);
        EXPECT_THAT(ShownTabs(), testing::IsEmpty());
        EXPECT_TRUE(InteractionSystem::Get().CanInteract());
        EXPECT_FALSE(UIManager::Get().FullScreenVisible());
    }
}

TEST(ComputerFrameTest, ALockedSideButtonSaysFromWhichLevelAndThenLeadsToItsService)
{
    // Own levels keep the expected texts independent of the game's tables: 4 gives "Lvl 4", and
    // the lowest of 5, 7 and 9 gives "Lvl 5".
    const OwnTables tables{{"economy/services.json", "Customization/level", 4},
                           {"json_tests/EmployeeManagementNew.json", "employeesUnlockLevels", "[1:5,2:7,3:9]"}};
    Computer computer;
    computer.Open(ShopPanelType::Shop);
    EXPECT_THAT(OnTheComputer(), IsSupersetOf({"Lvl 5", "Lvl 4"}));
    PressOnComputer(computer, "TabLooks");
    EXPECT_THAT(ShownTabs(), testing::IsEmpty());
    EXPECT_THAT(OnTheComputer(), Contains(Engine::Term("OpensWithService", {{"SERVICE", "CustomizationLT"_text}})));
    EXPECT_THAT(OnTheComputer(), Contains("From level 4"));

    // The least xp listed under 3 brings the player to level 4. The lock is gone then, but the
    // service still isn't bought, so the tab offers the way to Services instead.
    UIManager::Get().AddUpdate_UserXp(ShopDataManager::Get().GetShopLevelWiseMinXp(3));
    computer.world.Advance(0.5);
    EXPECT_EQ(Prefs::UserLevel(), 4);
    EXPECT_THAT(OnTheComputer(), Not(Contains("Lvl 4")));
    PressOnComputer(computer, "TabTopUp");
    PressOnComputer(computer, "TabLooks");
    PressOnComputer(computer, "ToServices");
    EXPECT_EQ(ShownTabs(), std::vector{ShopPanelType::Services});

    ShopDataManager::Get().SetServiceLicensePurchased(ServicesType::Customization, true);
    PressOnComputer(computer, "TabLooks");
    EXPECT_EQ(ShownTabs(), std::vector{ShopPanelType::Customize});
}

TEST(ComputerFrameTest, TheTopBarFollowsTheBalancesAndShowsAChangeForAMoment)
{
    Computer computer;
    // Set before opening. A new store has $40, so the bar would say +$1,200 if it showed what came
    // while it was closed.
    Computer::Give(1240, 85);
    computer.Open(ShopPanelType::Shop);
    EXPECT_THAT(OnTheComputer(), IsSupersetOf({"MARROWBY", "$1,240", "85"}));
    EXPECT_THAT(OnTheComputer(), Not(Contains("+$1,200"))); // that came while it was closed
    UIManager::Get().DeductCash(230, CashSinkType::License);
    computer.world.Advance(0.5);
    EXPECT_THAT(OnTheComputer(), IsSupersetOf({"$1,010", "-$230"}));
    computer.world.Advance(2);
    EXPECT_THAT(OnTheComputer(), Not(Contains("-$230")));
}

TEST_P(ComputerStyleTest, OnlyTheExitButtonMakesTheStoreGrowAndThePlayerSeesIt)
{
    Computer computer(GetParam());
    int announced = 0;
    const Engine::Subscription listening = InteractionSystem::Get().onExpansionPurchased.Add([&] { ++announced; });
    computer.world.WalkUpTo<ShopLaptop>();
    computer.Open(ShopPanelType::Shop);
    BuyShopExpansion(0);
    BuyShopExpansion(1);
    // Closes without the exit button, so both purchases stay pending and the wall still stands 5 s
    // later.
    Computer::Frame().CloseShopPanel(false);
    computer.world.Advance(5);
    EXPECT_TRUE(IsShopWallStanding(0));

    // The first round leaves with two purchases pending, the second with none. Both steps together
    // are announced once, and the empty visit must not announce them again.
    for (int visit = 0; visit < 2; ++visit)
    {
        computer.Open(ShopPanelType::Shop);
        computer.Exit();
        computer.world.Advance(5);
    }
    EXPECT_FALSE(IsShopWallStanding(0) || IsShopWallStanding(1));
    EXPECT_TRUE(IsShopWallStanding(2));
    EXPECT_EQ(announced, 1);
    EXPECT_LT(computer.world.Player()->Forward().x, -0.8f); // the second strip lies to the left
}
INSTANTIATE_TEST_SUITE_P(, ComputerStyleTest, testing::Values(ShopExperienceType::SideButton, ShopExperienceType::MainMenu));

TEST(ComputerFrameTest, AGameKilledAtTheComputerStartsWithTheStoreGrown)
{
    const TestFolder folder;
    // The child plays and dies. SIGKILL can't be caught, so no destructor runs and the computer is
    // never left. The folder was made before the fork, so both processes have the same path, and
    // the parent waits for the child's end before it opens it.
    const pid_t game = fork();
    if (game == 0)
    {
        Engine::Storage::Open(folder.path);
        Computer computer;
        computer.Open(ShopPanelType::Shop);
        BuyShopExpansion(0);
        computer.world.Advance(1.5);
        raise(SIGKILL);
    }
    waitpid(game, nullptr, 0);
    Engine::Storage::Open(folder.path);
    Computer computer;
    EXPECT_FALSE(IsShopWallStanding(0));
    EXPECT_TRUE(IsShopWallStanding(1));
}

TEST(ComputerFrameTest, TheCardsOfBoughtServicesComeOneAfterTheOtherOnLeaving)
{
    Computer computer;
    computer.Open(ShopPanelType::Shop);
    EMS::Get().experienceType = EMSExperienceType::StreetHiring;
    ShopDataManager::Get().SetServiceLicensePurchased(ServicesType::HiringEmployeeOrCashier, true);
    Computer::Manager().visit.storageServicePurchased = true;
    EXPECT_FALSE(EMS::Get().GetEmployeeLicenseStatus(EmployeeType::Cashier)) << "a candidate comes before the player can see it";
    computer.Exit();
    EXPECT_TRUE(EMS::Get().GetEmployeeLicenseStatus(EmployeeType::Cashier));
    // The titles stand in the order of the cards: the cashier's comes first, and the one for
    // storage follows once GotIt has put it away.
    for (const char* title : {"Tutorial_CashierUnlocked"_text, "Tutorial_StorageUnlocked"_text})
    {
        EXPECT_THAT(Engine::ShownTexts(), Contains(title));
        Engine::Tap("GotIt");
        computer.world.Advance(0.5);
    }
    // A visit without purchases must bring up no card, so the marks of the visit before have to be
    // cleared by now.
    computer.Open(ShopPanelType::Shop);
    computer.Exit();
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
}

TEST(ComputerFrameTest, TheFreeChangeOfNameIsUsedUpWhenItsVisitEnds)
{
    Computer computer;
    // Three visits in turn: without an edit the count stays 0, the first edit makes it 1 and
    // another one leaves it at 1. Exit() also clears the mark, which would otherwise carry over
    // into the next visit.
    for (const auto& [edited, count] : {std::pair{false, 0}, {true, 1}, {true, 1}})
    {
        computer.Open(ShopPanelType::Shop);
        Computer::Manager().SetNameEdited(edited);
        computer.Exit();
        EXPECT_EQ(Prefs::ShopNameEditCount(), count);
        EXPECT_FALSE(Computer::Manager().GetNameEdited());
    }
}

TEST(ComputerFrameTest, TheKeysAloneChangeTheTabAndBuy)
{
    Computer computer;
    // The first Tab opens the computer at the market, the second goes one tab on. With Shift held
    // down, two more go back from Upgrades over the market to Shop.
    for (const Key key : {Key::Tab, Key::Tab}) computer.world.Strike(key, 0.4);
    EXPECT_EQ(ShownTabs(), std::vector{ShopPanelType::Upgrades});
    Engine::Input::Current().Press(Key::Shift);
    for (const Key key : {Key::Tab, Key::Tab}) computer.world.Strike(key, 0.4);
    EXPECT_EQ(ShownTabs(), std::vector{ShopPanelType::Shop});

    const glm::vec3 stood = computer.world.At();
    for (const Key key : {Key::Down, Key::Down, Key::Left, Key::Right, Key::Space}) computer.world.Strike(key);
    // A new player has 100 energy and $40, so less of the one and more of the other shows that
    // energy was sold.
    EXPECT_LT(Prefs::UserEnergy(), 100);
    EXPECT_GT(Prefs::UserCash(), 40);
    EXPECT_LT(glm::distance(computer.world.At(), stood), 0.01f);
}

TEST(ComputerFrameTest, TheKeysAloneOrderApples)
{
    const OwnBoxes boxes;
    const OwnTables tables{{"economy/products.json", "Apple", {{"cost", 1.75}, {"price", 3.5}}}};
    Computer computer;
    for (const Key key : {Key::Tab, Key::Down, Key::Enter}) computer.world.Strike(key, 0.3);
    for (const auto& [key, times] : {std::pair{Key::Right, 12}, {Key::Down, 3}, {Key::Enter, 1}})
        for (int i = 0; i < times; ++i) computer.world.Strike(key);
    // The $40 of a new store less 21, which is 12 units at 1.75.
    EXPECT_EQ(Prefs::UserCash(), 19);
}

// The menu of tiles

TEST(ComputerMenuTest, ATileOpensItsTabAndOnlyTheWayBackOrARequestFromOutsideLeavesIt)
{
    Computer computer(ShopExperienceType::MainMenu);
    computer.Open(ShopPanelType::MainMenu);
    EXPECT_THAT(ShownTabs(), testing::IsEmpty());
    PressOnComputer(computer, "TabLicenses");
    // Asked for in this way, a tab is ignored while another one is open. Open() goes through
    // OpenShopPanel instead, and that does change the tab.
    Computer::Frame().OpenShopSubPanel(ShopPanelType::Market);
    EXPECT_EQ(ShownTabs(), std::vector{ShopPanelType::Licenses});
    PressOnComputer(computer, "TabMenu");
    PressOnComputer(computer, "TabMarket");
    EXPECT_EQ(ShownTabs(), std::vector{ShopPanelType::Market});
    computer.Open(ShopPanelType::Shop);
    EXPECT_EQ(ShownTabs(), std::vector{ShopPanelType::Shop});

    computer.Open(ShopPanelType::Upgrades); // this style has none
    EXPECT_THAT(ShownTabs(), testing::IsEmpty());
    // No tab is shown, yet the computer is still open: its tiles work, and the player can't act in
    // the store until Exit().
    EXPECT_FALSE(InteractionSystem::Get().CanInteract());
    PressOnComputer(computer, "TabTopUp");
    computer.Exit();
    EXPECT_TRUE(InteractionSystem::Get().CanInteract());
    EXPECT_FALSE(UIManager::Get().FullScreenVisible());
}

TEST(ComputerMenuTest, ATileSaysWhatItLacks)
{
    const OwnTables tables{{"economy/services.json", "Customization/level", 4},
                           {"json_tests/EmployeeManagementNew.json", "employeesUnlockLevels", "[1:5,2:7,3:9]"}};
    using enum ShopPanelType;
    // An empty opens means that the tile is switched off. Looks need level 4 by the table but 3 in
    // the season. While the service isn't bought, the tile for looks is off, whereas the one for
    // staff leads to Services.
    const struct
    {
        const char* tile;
        int level;
        ServicesType bought;
        const char* says;
        std::optional<ShopPanelType> opens;
        bool season = false;
    } rows[] = {
        {"TabExpansion", 2, ServicesType::None, "Lvl 3", {}},
        {"TabExpansion", 3, ServicesType::None, "TabExpansion"_text, Expansion},
        {"TabLooks", 3, ServicesType::None, "Lvl 4", {}},
        {"TabLooks", 4, ServicesType::None, "BuyInServices"_text, {}},
        {"TabLooks", 2, ServicesType::None, "Lvl 3", {}, true},
        {"TabLooks", 4, ServicesType::Customization, "TabLooks"_text, Customize},
        {"TabStaff", 4, ServicesType::None, "Lvl 5", {}},
        {"TabStaff", 5, ServicesType::None, "BuyInServices"_text, Services},
        {"TabStaff", 5, ServicesType::Cleaner, "TabStaff"_text, Employee},
    };
    // One computer serves all the rows and a bought licence stays, so a row that buys one has to
    // come after the rows of its tile that lack it. Level and season are set afresh in each round.
    Computer computer(ShopExperienceType::MainMenu);
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("{} at level {}", row.tile, row.level));
        Prefs::SetUserLevel(row.level);
        ShopManager::Get().customizationXmasStatus = row.season;
        if (row.bought != ServicesType::None) ShopDataManager::Get().SetServiceLicensePurchased(row.bought, true);
        computer.Open(MainMenu);
        Engine::Widget* tile = nullptr;
        Engine::WidgetOf(&Computer::Manager())->VisitShown([&](Engine::Widget& w) { if (w.name == row.tile) tile = &w; });
        EXPECT_EQ(Engine::ShownTexts(tile).back(), row.says);
        EXPECT_EQ(Engine::WhyNotTap(tile, row.tile), row.opens ? "" : "switched off");
        if (!row.opens) continue;
        PressOnComputer(computer, row.tile);
        EXPECT_EQ(ShownTabs(), std::vector{*row.opens});
    }
}
}
