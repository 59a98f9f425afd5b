/*
 * Presses the entries of the developer panel as a person would and checks the game's own figures
 * before and after. Most entries are tried through rows of CheatTrial: Try prepares the game,
 * reads a figure, presses, lets time pass and matches the difference. The rows run in groups
 * against a single world, so a row may build on what an earlier one left, and at the end no entry
 * may be left untried. Separate tests cover typed amounts, the function keys and the builds with
 * and without cheats.
 */
#include "engine/services/Services.h"
#include "engine/services/Settings.h"
#include "engine/storage/Storage.h"
#include "engine/visual/WorldText.h"
#include "game/computer/CustomizationManagement.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/prefs/TaskPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/UIManager.h"
#include "game/rewards/passes/DailyChainRewardsManager.h"
#include "game/rewards/season/SeasonPassManager.h"
#include "game/scene/dev/DevCheatsManager.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "game/store/trolley/BatteryConsumer.h"
#include "game/store/trolley/BatteryHandler.h"
#include "game/store/trolley/Trolley.h"
#include "game/store/trolley/TrolleyStand.h"
#include "tests/scene/dev/Developer.h"
#include "tests/services/cleaning/DirtyStore.h"
#include "tests/texts/Words.h"
#include <set>

namespace Marrowby
{
using Engine::Key;
using testing::Gt;
using testing::Lt;

namespace
{
/// Designers tune the table.
int XpAtLevel(int level) { return ShopDataManager::Get().GetShopLevelWiseXp(level).min; }

/// Pressing the entry, and then perhaps something on what it shows, changes a figure of the game by that much.
struct CheatTrial
{
    std::string entry;
    // Each reading becomes a double before the subtraction, so a bool that turns true counts as 1
    // and a falling size_t gives a negative number instead of wrapping round.
    std::function<double()> figure;
    // Matched against after minus before. A plain number means equality, so -1 on a bool says that
    // it went from true to false.
    testing::Matcher<double> change;
    // Runs before the first reading, so what it changes is not part of the measured difference.
    std::function<void()> prepare = [] {};
    double seconds = 0.05;
    std::string thenTap = {};
};

class DevCheatsTest : Developer::UsesTestBuild, public DirtyStoreTest
{
protected:
    static double Cash() { return Prefs::UserCash(); }
    static double Xp() { return Prefs::UserXp(); }
    static double Minutes() { return UIManager::Get().RemainingDayTime(); }
    static double Units() { return Layout().GetItemCountOnProductionRacks(); }
    static double Dirt() { return Cleaning().GetTotalLitterAndSpill(); }
    static double Tips() { return TipJarManager::Get().Fill(); }
    static double AdsOpened() { return Engine::LocalServices::Current().ads.opened; }
    static double StoredBoxes()
    {
        int boxes = 0;
        for (const auto& shelf : RackOf<StorageRack>(RackType::Storage)->GetShelves()) boxes += shelf->ItemCount();
        return boxes;
    }
    // Dereferences each link from the stand to the battery, so a stand with its trolley must exist
    // first. drainBattery creates it before the figure is read.
    static BatteryHandler& Battery() { return *Engine::World::Current().Find<TrolleyStand>()->GetTrolley()->GetBatteryHandler(); }

    // Makes a row for an entry that delivers boxes. They are cleared before the first reading, so
    // the count starts at 0 and the change is the exact number delivered; boxes of another kind
    // are not counted.
    static CheatTrial Brings(std::string entry, OrderType kind, int boxes, double seconds = 0.2)
    {
        const auto count = [kind] { return double(std::ranges::count(Boxes().boxesWeHave(), kind, &Box::BoxType)); };
        return {std::move(entry), count, boxes, [] { Boxes().ClearBoxes(); }, seconds};
    }
    // Makes a row for an entry that shows a text. The number of matching texts has to grow, so one
    // that was on the screen already is not enough.
    static CheatTrial Shows(std::string entry, std::string text, double seconds = 0.4)
    {
        return {std::move(entry), [text] { return Developer::Reads(text); }, Gt(0), [] {}, seconds};
    }

    std::vector<CheatTrial> OfTheTutorial();
    std::vector<CheatTrial> OfProgress();
    std::vector<CheatTrial> OfTheStore();
    std::vector<CheatTrial> OfPanels();
    std::vector<CheatTrial> OfPassesAndAds();

    void Try(const CheatTrial& trial)
    {
        SCOPED_TRACE(trial.entry);
        trial.prepare();
        const double before = trial.figure();
        EXPECT_NO_THROW(Developer::Press(world, trial.entry));
        world.Advance(trial.seconds);
        if (!trial.thenTap.empty()) EXPECT_NO_THROW(Engine::Tap(trial.thenTap));
        EXPECT_THAT(trial.figure() - before, trial.change);
        // An entry may leave panels above the developer panel. They are left one by one until it
        // is active again or no panel is open, and the limit of six keeps a panel that will not go
        // from hanging the test.
        for (int i = 0; i < 6 && !SceneRef<DevPanel>()->IsPanelActive() && Engine::Interface::Current().HasPanel(); ++i)
            world.LeavePanel();
    }
};

/// The reloaded scene has a tutorial again.
std::vector<CheatTrial> DevCheatsTest::OfTheTutorial()
{
    const auto stepsDone = [] {
        const auto isDone = [](AlertName step) { return AlertSystem::Get().IsStepCompleted(step); };
        return std::ranges::count_if(Engine::ValuesOf<AlertName>(), isDone); };
    const auto forgetSteps = [] {
        for (const char* step : {"Earn200", "SellProducts", "TasksTut"}) Engine::Preferences::Delete(step); };
    const auto settle = [this] {
        world.WaitForSplash();
        TestWorld::LetOffersSpeakUp(false);
        EmptyTheStreet();
        world.Advance(1); };
    // The hub refers to the UIManager that exists while this list is built. The reload destroys it
    // and empties the reference, so the figure goes from 1 to 0. This row comes first because the
    // two skips need the tutorial that it brings back.
    return {{"Reload Scene", [hub = Engine::Ref(&UIManager::Get())] { return bool(hub); }, -1, forgetSteps},
            {"SKIP SINGLE TUTORIAL STEP", stepsDone, 1, settle},
            {"SKIP ALL TUTORIAL STEPS", stepsDone, Gt(1)}};
}

std::vector<CheatTrial> DevCheatsTest::OfProgress()
{
    const auto energy = [] { return Prefs::UserEnergy(); };
    // Level Up starts at the first XP of level 2 and must land on the first XP of level 3.
    // Complete Level starts one XP into level 5 and must reach level 6. The second 2X Game Speed
    // row undoes the first, and the daily bonus is marked as claimed so that the refresh has
    // something to take back.
    return {{"Add Cash", Cash, 10000},
            {"Remove Cash", Cash, -500},
            {"Add Energy", energy, 10000},
            {"Remove Energy", energy, -500},
            {"Cheat Menu", [] { return Prefs::GetDayBaseStatsInt(DayBasedStatsType::CashEarned); }, 1000, [] {}, 0.9, "+$1,000"},
            {"Cheat Menu", [] { return Boxes().boxesWeHave().size(); }, 1, [] {}, 0.9,
             ShopDataManager::Get().mainShopDataSo.shop.decors[3].name},
            {"Add Xp", Xp, 100},
            {"Level Up", Xp, XpAtLevel(3) - XpAtLevel(2), [] { Prefs::SetUserXp(XpAtLevel(2)); }},
            {"Xp +100", Xp, 100},
            {"Xp +500", Xp, 500},
            {"Complete Level", Prefs::UserLevel, 1, [] { Prefs::SetUserLevel(5), Prefs::SetUserXp(XpAtLevel(5) + 1); }, 3},
            {"Skip Shop Hours", Minutes, -60},
            {"Add Hour", Minutes, -60},
            {"2X Game Speed", Engine::Time::Scale, 2},
            {"2X Game Speed", Engine::Time::Scale, -2},
            {"Refresh Daily Tasks", [] { return Prefs::DailyTaskBonusClaimed(); }, -1, [] { Prefs::SetDailyTaskBonusClaimed(true); }}};
}

std::vector<CheatTrial> DevCheatsTest::OfTheStore()
{
    const auto& flour = ShopDataManager::Get().GetItemName(ItemType::Flour);
    const auto openStorage = [this] {
        ShopDataManager::Get().SetServiceLicensePurchased(ServicesType::Storage, true);
        ShopManager::Get().ShopStorageRoomAreaUnlock();
        world.Advance(4); };
    // Restore(1) sets the timer to its spent end. The figure of Refill Trolley is 1 minus that
    // timer, so it starts at 0 and reaches 1 when a full battery is in the slot.
    const auto drainBattery = [] {
        Layout().CreateElectronicStand(ElectronicEquipmentType::Trolley)->Owner()->SetPosition(kOpenFloor + glm::vec3(0, 0, 3));
        Battery().Restore(1); };
    const auto textsOnCustomers = [] {
        size_t texts = 0;
        for (const auto& customer : Customers().Customers()) texts += customer->Owner()->GetAllInChildren<Engine::WorldText>(true).size();
        return texts; };
    // Keep the order, as some rows live off earlier ones: the flour gives Clear Racks something to
    // remove, and Spawn Bulk Boxes leaves the 100 boxes that Clear Boxes takes away. Where
    // leftovers would hide an effect they are removed first: Spawn Litter And Spills has a figure
    // of 1 when both kinds of dirt exist, so it must start without them.
    return {{"Fill A Shelf With…", [] { return Layout().FindRackContainingItem(ItemType::Flour) != nullptr; }, 1, [] {}, 0.3, flour},
            {"Clear Racks", Units, Lt(0)},
            {"Fill Racks", Units, Gt(20), [] { Build(RackType::Fridge, VariationType::Single, -2); }},
            {"Spawn Litter", Dirt, Gt(0)},
            {"Spawn Spills", [] { return Spills().spillCount(); }, Gt(0)},
            {"Spawn Litter And Spills", [] { return Litters().litterCount() > 0 && Spills().spillCount() > 0; }, 1,
             [this] { Cleaning().DiscardAllLitterAndSpill(); world.Advance(2); }},
            {"Level Up Products", [] { return ShopDataManager::Get().GetItemLevel(ItemType::Flour); }, 1,
             [] { ShopDataManager::Get().ChangeItemPrice(ItemType::Flour, 3); }},
            {"Sell Enough For Product Level", [] { return ShopDataManager::Get().GetItemUnitSold(ItemType::Flour); }, Gt(0)},
            {"Fill Tip Jar", Tips, 1},
            {"Reset Tip Jar", Tips, -1},
            {"AI States Showing over their heads", textsOnCustomers, Gt(0), [] { FillTheStreet(2); }},
            Brings("Deliver Trolley", OrderType::ElectronicEquipments, 1),
            {"Refill Trolley", [] { return Battery().slot->Inserted() ? 1 - Battery().GetAvailableTimer() : 0; }, 1, drainBattery},
            Brings("Deliver Products", OrderType::Product, 4),
            Brings("Deliver Racks", OrderType::Furniture, 4),
            Brings("Deliver Extras", OrderType::Decor, 2),
            Brings("Spawn Battery Box", OrderType::Battery, 1),
            Brings("Spawn Every Product Items", OrderType::Product, KindsSold(OrderType::Product), 3),
            Brings("Spawn Every Rack", OrderType::Furniture, KindsSold(OrderType::Furniture), 5),
            Brings("Spawn Bulk Boxes", OrderType::Product, 100),
            {"Clear Boxes", [] { return Boxes().boxesWeHave().size(); }, -100},
            {"Fill Storage With…", StoredBoxes, Gt(0), openStorage, 0.3, flour},
            {"Fill Storage Rack", [] { return Engine::World::Current().FindAll<ProductBox>(true).size(); }, Gt(0),
             [] { Layout().CreateRack(RackType::Storage, VariationType::Single, DesignType::Default)->AddData(); }}};
}

std::vector<CheatTrial> DevCheatsTest::OfPanels()
{
    // The _text literals are evaluated while the list is built, before the last row goes through
    // the languages. That row expects 15 changes of the texts in 4.5 seconds, one every 0.3
    // seconds on average.
    return {Shows("Toggle Fps", "Max FPS: ", 0.6),
            Shows("Languages Panel", "English"),
            Shows("Chat Server Panel", "ChatPromptTitle"_text),
            Shows("Rate Us Panel", "RatePromptTitle"_text),
            Shows("ChangeLog Panel", "WhatIsNew"_text),
            Shows("Cash Counter Tutorial", "Tutorial_CheckoutCounterUpgrades"_text),
            Shows("Cashier Tutorial", "Tutorial_CashierUnlocked"_text),
            Shows("Storage Tutorial", "Tutorial_StorageUnlocked"_text),
            Shows("Racks Color Tutorial", "Tutorial_RackCustomization"_text),
            Shows("Shelver Tutorial", "Tutorial_ShelverUnlocked"_text),
            Shows("Cleaner Tutorial", "Tutorial_CleanerUnlocked"_text),
            Shows("Customization Tutorial", "Tutorial_StoreCustomizationUnlocked"_text),
            Shows("A/B Tester", "scaledCashReward"),
            Shows("Json Tester", "json_EmployeeManagementNew"),
            Shows("Smart Config Tester", "ad_display_interval"),
            Shows("Check Smart Config", "The last answer had none"),
            {"Store Looks", [] { return SceneRef<CustomizationManagement>()->Owner()->IsActive(); }, 1, [] {}, 0.5},
            // To French and back.
            {"Change All Languages", Engine::Texts::Version, 15, [] {}, 4.5}};
}

std::vector<CheatTrial> DevCheatsTest::OfPassesAndAds()
{
    auto& chain = DailyChainRewardsManager::Get();
    const auto arcade = [](std::string entry) { return Brings(std::move(entry), OrderType::ArcadeMachine, 1); };
    const auto banner = [] { return bool(AdsManager::BannerIsVisible); };
    const auto rectangle = [] { return bool(AdsManager::MrecIsVisible); };
    // The Destroy rows expect fewer texts on the screen, so the ad needs time to load and show its
    // own before the first reading.
    const auto load = [this] { world.Advance(5); };
    const auto texts = [] { return Engine::ShownTexts().size(); };
    const auto asksMediation = [] { return MonetizationSettings::Instance()->rewardedAdPriority == AdSdkType::Mediation; };
    const auto stockAds = [this] {
        Engine::LocalServices::Current().ads = {.closedAfter = 1};
        AdsManager::Get().InterstitialAdAvailableIfNotDoRequest();
        world.AdvanceUntil([] { return AdsManager::Get().InterstitialAdAvailable(); }, 70); };
    // Tries for up to 30 seconds until one app open ad has been shown, then gives its successor
    // ten seconds to load. The trial takes its first reading after this, so the ad shown here is
    // not counted and the expected change is 1.
    const auto stockAppOpens = [this] { // the next one loads while one is shown
        Engine::LocalServices::Current().ads.hasAppOpens = true;
        AdsManager::Get().AppOpenAdsConfig.introSession = 0;
        const double before = AdsOpened();
        const auto opensOne = [before] { AdsManager::Get().ShowAppOpen(AdCallLocation::None); return AdsOpened() > before; };
        ASSERT_TRUE(world.AdvanceUntil(opensOne, 30));
        world.Advance(10); };
    auto& season = SeasonPassManager::Get();
    // The extra twelve hours keep the remaining time away from the edge of a day. The seconds that
    // the rows in between use up then cannot lower the day count, and Remove Season Day must lower
    // it by exactly 1.
    const auto beginSeason = [this, &season] {
        season.FetchRemoteConfig(Engine::Time::Utc() + std::chrono::hours(9 * 24 + 12), SeasonNameType::Love2025);
        world.Advance(2); };
    // The season rows share the season begun for the first of them. The first Toggle Ads hides the
    // banner and the second brings it back. Hide Banner and Hide Rectangle show their ad again
    // beforehand, because the row above has destroyed it. Ask Mediation First starts from the
    // direct network, and the next row returns to it.
    return {{"Season XP +10", [&season] { return std::stoi(season.GetSeasonPassXp()); }, 10, beginSeason},
            {"Increase Season Pass Level", [&season] { return season.Level(); }, 1},
            {"Complete Season Pass", [&season] { return season.IsComplete(); }, 1},
            {"Remove Season Day", [&season] { return std::stoi(Engine::Worded(season.RemainingTimeText())); }, -1},
            {"Skip Daily Chain Day", [&chain] { return chain.Day(); }, 1},
            {"Toggle Daily Chain Ads", [&chain] { return chain.ShowRewardedAd() ? chain.UnlockedCount() : 0; }, 1},
            Brings("Order All Decor", OrderType::Decor, KindsSold(OrderType::Decor)),
            Brings("Order Rack Film", OrderType::Film, KindsSold(OrderType::Film)),
            arcade("Order Xmas Arcade"),
            arcade("Order New Year Arcade"),
            arcade("Order Love Arcade"),
            arcade("Order Manager Pass Arcade"),
            {"Toggle Ads", banner, -1, [] { AdsManager::Get().BlockBannerForDailyChainRewards(false); }},
            {"Toggle Ads", banner, 1},
            {"Unblock All Ads", [] { return AdsManager::Get().CanPlayInterstitial(); }, 1,
             [] { AdsManager::Get().SetBlockAllNonOptionalAds(true); }},
            {"Trigger Interstitial", AdsOpened, 1, stockAds, 2},
            {"Show Banner", banner, 1},
            {"Destroy Banner", texts, Lt(0), load, 0.5},
            {"Hide Banner", banner, -1, [] { AdsManager::Get().ShowBanner(AdCallLocation::Banner); }},
            {"Show Rectangle", rectangle, 1},
            {"Destroy Rectangle", texts, Lt(0), load, 0.5},
            {"Hide Rectangle", rectangle, -1, [] { AdsManager::Get().ShowMrec(AdCallLocation::None); }},
            {"Show App Open", AdsOpened, 1, stockAppOpens, 2},
            {"Ask Mediation First", asksMediation, 1, [] { MonetizationSettings::Instance()->OverrideAllPrioritiesTo(AdSdkType::Direct); }},
            {"Ask Direct Network First", asksMediation, -1},
            Shows("Trigger Rewarded Ad", "RewardedCompleted: False", 2)};
}
}

TEST_F(DevCheatsTest, EveryEntryDoesWhatItSays)
{
    std::set<std::string> untried;
    // The names are copied, so they outlive the panel that the reload replaces. A name found twice
    // fails, because Press and the trials know an entry by its name alone.
    for (const TabType tab : Engine::ValuesOf<TabType>())
        for (const DevEntry& entry : SceneRef<DevPanel>()->EntriesOf(tab)) EXPECT_TRUE(untried.insert(entry.name).second) << entry.name;
    const auto tryAll = [&](const std::vector<CheatTrial>& trials) {
        for (const CheatTrial& trial : trials)
        {
            Try(trial);
            untried.erase(trial.entry);
        } };
    // Each list is built just before it runs, when the groups above it have finished. The tutorial
    // comes first because its reload replaces the scene from which the later lists take their
    // managers.
    tryAll(OfTheTutorial());
    tryAll(OfProgress());
    tryAll(OfTheStore());
    tryAll(OfPanels());
    tryAll(OfPassesAndAds());
    const auto mayHire = [] { return ShopDataManager::Get().SerivcesPurcashed(ServicesType::HiringEmployeeOrCashier); };
    // The second row starts where the first ends: skipping to the staff tutorial has to leave the
    // XP at the start of level 10, or the difference to level 50 would not match.
    tryAll({{"Skip To Staff Tutorial", mayHire, 1}, {"Xp Of Level 50", Xp, XpAtLevel(50) - XpAtLevel(10)}});
    EXPECT_THAT(untried, testing::IsEmpty());
}

TEST_F(DevCheatsTest, LevelUpCompletesAsManyLevelsAsWereTyped)
{
    // The last column is the level whose first XP must result. The typed number is added to the
    // level, so 3 at level 3 gives 6, and 0 at level 5 goes back to the start of 5. From 49 the
    // climb ends at 50 instead of 52.
    const struct { int level; const char* typed; std::optional<int> begun; } rows[] = { // none: nothing changes
        {3, "1", 4}, {3, "3", 6}, {5, "0", 5}, {1, "0", {}}, {1, "-5", {}}, {3, "x", {}}, {49, "3", 50}};
    for (int i = 0; i < 2; ++i) world.Strike(Key::F12, 0.3); // leaves its button behind
    Engine::Tap("Developers");
    world.Advance(0.3);
    for (const auto& row : rows)
    {
        // Five past the start, so that falling back to the first XP of the level can be told from
        // no change, as when 0 is typed at level 5.
        const int xp = XpAtLevel(row.level) + 5;
        Prefs::SetUserLevel(row.level); // it would never fall by itself
        Prefs::SetUserXp(xp);
        Developer::Type(world, "Level Up value", row.typed);
        Engine::Tap("Level Up");
        EXPECT_EQ(Prefs::UserXp(), row.begun ? XpAtLevel(*row.begun) : xp) << row.typed;
    }
    EXPECT_TRUE(world.log.Contains("Dev Panel: Invalid Input Parse!"));
}

// The game starts with 40 in cash. Enter adds the typed 5000 once, and closing the panel must not
// submit it again. F1 then adds the same 5000 instead of its usual 10000, which makes 10040.
TEST_F(DevCheatsTest, TheEnterKeySubmitsOnceAndTheEntrysKeyUsesThatAmount)
{
    world.Strike(Key::F12, 0.3);
    Developer::Type(world, "Add Cash value", "5000");
    world.Strike(Key::Enter);
    EXPECT_EQ(Cash(), 5040);
    world.Strike(Key::F12, 0.3);
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
    world.Strike(Key::F1);
    EXPECT_EQ(Cash(), 10040);
}

TEST(DevBuildTest, UnlessAnotherIsChosenItIsTheBuildForPlayersWithNoCheatThatCanBeReached)
{
    Engine::Settings::Set("developerPassword", "sesame");
    const struct { std::optional<BuildType> chosen; bool hasCheats; } rows[] = {{std::nullopt, false}, {BuildType::Test, true}};
    for (const auto& row : rows)
    {
        const bool hasCheats = row.hasCheats;
        // Each row gets empty storage, so the second world starts with 40 in cash again. This and
        // the build type must be set before the world is constructed.
        Engine::Storage::OpenInMemory();
        MonetizationSettings::chosenBuildType = row.chosen;
        TestWorld world;
        world.WaitForSplash();
        world.Advance(1);
        const Engine::Widget* screen = nullptr;
        EXPECT_EQ(Engine::WhyNotTap(screen, "Clock") != "not shown", hasCheats);
        EXPECT_EQ(bool(SceneRef<DevCheatsManager>()), hasCheats);
        EXPECT_EQ(bool(SceneRef<DevPanel>()), hasCheats);

        const size_t boxes = BoxDataManager::Get().boxesWeHave().size();
        // Counts on F1 to F12 having consecutive values. Each key is struck once: cash rises from
        // 40 and energy from 100 by 10000 each, and 60 of the 720 minutes go. F12 comes last, so
        // its panel is still open for the final check.
        for (int key = int(Key::F1); key <= int(Key::F12); ++key) world.Strike(Key(key));
        EXPECT_EQ(Prefs::UserCash(), hasCheats ? 10040 : 40);
        EXPECT_EQ(Prefs::UserEnergy(), hasCheats ? 10100 : 100);
        EXPECT_EQ(Prefs::UserXp() > 0, hasCheats);
        EXPECT_EQ(UIManager::Get().RemainingDayTime(), hasCheats ? 660 : 720);
        EXPECT_EQ(BoxDataManager::Get().boxesWeHave().size() > boxes, hasCheats);
        EXPECT_EQ(UIManager::Get().IsAnyPanelActive(), hasCheats);
    }
    Engine::Settings::Set("developerPassword", "");
}
}
