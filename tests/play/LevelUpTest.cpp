// What happens when the store reaches a new level, in the whole game.
#include "engine/services/Services.h"
#include "engine/text/Texts.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/kit/TutorialPanelManager.h"
#include "game/play/HUDPanelManager.h"
#include "game/play/LevelUnlocks.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/play/UIManager.h"
#include "game/staff/EMS.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"
#include "tests/world/TestWorld.h"
#include <set>

using namespace Marrowby;
using testing::Contains;
using testing::IsSupersetOf;

namespace
{
// OwnTables is a base and world a member, so the changed tables are in place before the world is
// built. Turning the order round would start the game with the ordinary levels.
struct LevelUpTest : OwnTables, testing::Test
{
    TestWorld world;
    Engine::AdScript& script = Engine::LocalServices::Current().ads;
    UIManager* hub = nullptr;
    LevelUpPanelHandler* panel = nullptr;
    int levelUps = 0;
    // Counts events, not levels: several levels gained at once are expected to raise this by one.
    // It stands after levelUps so that the counter is initialised first.
    Engine::Subscription _levelUps = LevelUpPanelHandler::PlayerLevelUp.Add([this] { ++levelUps; });

    // The expansion comes at level 3 and the two services at level 4, so a single jump to level 4
    // passes all of them.
    LevelUpTest()
        : OwnTables{{"economy/expansions.json", "shop/0/level", 3},
                    {"economy/services.json", "Storage/level", 4},
                    {"economy/services.json", "Customization/level", 4}}
    {
        world.WaitForSplash();
        world.Advance(1);
        // Both pointers belong to the running game and have to be fetched again after a restart.
        hub = &UIManager::Get();
        panel = hub->HUDPanelManager->LevelUpHandler();
    }
    // Experience at which a level begins. The table is asked for the level before, so level 4
    // looks up 3.
    static int XpOf(int level) { return ShopDataManager::Get().GetShopLevelWiseMinXp(level - 1); }
    /// Without flying stars.
    void Reach(int xp) { hub->AddUpdate_UserXp(xp - Prefs::UserXp(), false, false); }
    // Share of the level bar that is filled, from 0 to 1.
    float Bar() const { return hub->HUDPanelManager->GetLevelFill()->Fill(); }
};
}

TEST_F(LevelUpTest, AGainWithinALevelOnlyMovesTheBarWithinASecond)
{
    Reach(XpOf(2) / 2);
    // Taken from the stored experience rather than assumed to be one half, because the integer
    // division above may round down.
    const float share = float(Prefs::UserXp()) / float(XpOf(2));
    world.Advance(0.5);
    // The bar moves evenly: after half of its second it has covered half of the way, about a
    // quarter of the bar for a share of one half.
    EXPECT_NEAR(Bar(), share / 2, 0.03);
    world.Advance(2);
    EXPECT_NEAR(Bar(), share, 0.01);
    EXPECT_FALSE(panel->IsPanelActive());
    EXPECT_EQ(levelUps, 0);
}

TEST_F(LevelUpTest, ANewLevelFillsTheBarAndThenShowsWhatItBrings)
{
    Reach(XpOf(4));
    // The panel has to wait for the bar: nearly full and still closed at 0.9 seconds, open at 1.4.
    world.Advance(0.9);
    EXPECT_GT(Bar(), 0.8);
    EXPECT_FALSE(panel->IsPanelActive());
    world.Advance(0.5);
    EXPECT_TRUE(panel->IsPanelActive());
    EXPECT_EQ(Prefs::UserLevel(), 4);
    world.Advance(3);
    // Levels 2 to 4 came at once.
    EXPECT_THAT(Engine::ShownTexts(panel),
                IsSupersetOf({"Level 4!", "ProductLicense2"_text, "ProductLicense4"_text, "StoreExpansionLevelUp"_text,
                              "StorageLicenseLevelUp"_text, "CustomizationLicenseLevelUp"_text}));
    // The experience is exactly where level 4 begins, so the bar starts over from empty.
    EXPECT_EQ(Bar(), 0);
    EXPECT_TRUE(Prefs::NewLicenseAvailable());
    Engine::Tap(panel, "NoThanks");
    world.Advance(1);
    // Three levels were gained, but the event came once for the whole jump.
    EXPECT_EQ(levelUps, 1);
    EXPECT_FALSE(hub->FullScreenVisible());
}

TEST_F(LevelUpTest, ALevelComesInTheFrameOfItsExperienceWithAllThatItBrings)
{
    // Cleared first, since a flag left over from the start would make the check below pass without
    // a new level.
    Prefs::SetNewLicenseAvailable(false);
    const float energyToCash = hub->EnergyToCashFactor();
    // No time is advanced between this gain and the checks, so anything that waited for the bar or
    // the panel would come too late.
    Reach(XpOf(14));
    EXPECT_EQ(Prefs::UserLevel(), 14);
    EXPECT_TRUE(TipJarManager::Get().IsUnlocked());
    EXPECT_TRUE(Prefs::NewLicenseAvailable());
    EXPECT_TRUE(Prefs::NewExpansionAvailable());
    EXPECT_GT(hub->EnergyToCashFactor(), energyToCash);
}

TEST_F(LevelUpTest, TheHighestLevelSaysSoAndItsBarStaysFull)
{
    Reach(XpOf(50));
    world.Advance(6);
    EXPECT_THAT(Engine::ShownTexts(panel), IsSupersetOf({"Level 50!", "HighestLevel"_text}));
    Engine::Tap(panel, "NoThanks");
    world.Advance(3);
    // Above the last level there is nothing left to fill, so 500 more points must neither empty
    // the bar nor start it again.
    Reach(XpOf(50) + 500);
    world.Advance(3);
    EXPECT_EQ(Bar(), 1);
}

TEST_F(LevelUpTest, AStoredStoreKeepsALateLevelThatNeedsMoreByNow)
{
    Prefs::SetUserLevel(40);
    Prefs::SetUserXp(35930); // where level 40 once began
    // The 10 points give 35940, which is less than level 40 needs now. The level is kept and the
    // experience is raised to the beginning of that level instead.
    hub->AddUpdate_UserXp(10, false, false);
    EXPECT_EQ(Prefs::UserLevel(), 40);
    EXPECT_EQ(Prefs::UserXp(), XpOf(40));
}

TEST_F(LevelUpTest, ThePanelComesAtTheNextStartUntilItsOfferWasAnswered)
{
    // A restart replaces the whole game, hence the fresh hub and panel; the old pointers must not
    // be used after it.
    const auto restart = [this] {
        world.Restart();
        world.WaitForSplash();
        hub = &UIManager::Get();
        panel = hub->HUDPanelManager->LevelUpHandler();
        world.Advance(3); };
    Reach(XpOf(4));
    world.Advance(1.1); // the bar is full
    ASSERT_FALSE(panel->IsPanelActive());
    // The first round restarts before the panel has opened. That restart opens it, so the second
    // round closes the game with the panel in view, and it must return both times.
    for (const char* closed : {"before it opened", "while it was open"})
    {
        SCOPED_TRACE(closed);
        restart();
        ASSERT_TRUE(panel->IsPanelActive());
        EXPECT_THAT(Engine::ShownTexts(panel), IsSupersetOf({"Level 4!", "ProductLicense2"_text, "StorageLicenseLevelUp"_text}));
    }
    // Offer and cash are read before the tap. The sum after the restart then shows that the
    // payment was stored at the tap, not when the panel closed, and was made only once.
    const float offer = 2 * float(hub->ConvertCashFromEnergy(10, 10, false)), cash = Prefs::UserCash();
    Engine::Tap(panel, "SpendEnergy"); // and the game is closed before the panel is
    restart();
    EXPECT_FALSE(panel->IsPanelActive());
    EXPECT_EQ(Prefs::UserCash(), cash + offer);
}

TEST_F(LevelUpTest, EachLicenceIsAnnouncedByANameOfItsOwn)
{
    std::set<std::string> names;
    for (int level = 1; level <= 50; ++level)
    {
        for (const LevelUnlock& unlock : UnlocksOf(level))
        {
            if (!unlock.isProduct) continue;
            const std::string name(Engine::Texts::Get(unlock.term));
            // A name equal to its term would mean that the text is not translated into words.
            EXPECT_NE(name, unlock.term);
            // The insertion reports false for a name already in the set, which catches two
            // licences announced alike, even at different levels.
            EXPECT_TRUE(names.insert(name).second) << name;
        }
    }
    EXPECT_THAT(names, Contains("ProductLicense23"_text));
}

TEST_F(LevelUpTest, ShelversAreOnlyAnnouncedWhereTheyAreHiredInTheStreet)
{
    const auto isAnnounced = [] {
        // The level comes from the shelver's own service entry and is the same in both checks, so
        // only the kind of hiring decides. Exactly one matching entry is expected, not just some.
        const int level = ShopDataManager::Get().GetService(ServicesType::ShopShelver).level;
        return std::ranges::count(UnlocksOf(level), "ShelverLicenseLevelUp", &LevelUnlock::term) == 1; };
    EMS::Get().experienceType = EMSExperienceType::StreetHiring;
    EXPECT_TRUE(isAnnounced());
    EMS::Get().experienceType = EMSExperienceType::CentralWithUpgrades;
    EXPECT_FALSE(isAnnounced());
}

TEST_F(LevelUpTest, ThePanelWaitsUntilOthersHaveClosed)
{
    TutorialPanelManager& cards = TutorialPanelManager::Get();
    cards.EnqueueToOpenTutorialPanel(TutorialPanelType::Cleaning);
    cards.InitiateEnqueuedPanelsOpening();
    world.Advance(0.5);
    Reach(XpOf(2));
    // Five seconds are far more than the panel needs when nothing is in its way, so it is the open
    // card that holds it back.
    world.Advance(5);
    EXPECT_FALSE(panel->IsPanelActive());
    Engine::Tap("GotIt");
    world.Advance(1.5);
    EXPECT_TRUE(panel->IsPanelActive());
}

TEST_F(LevelUpTest, MoreExperienceMeanwhileTakesNothingAway)
{
    Reach(XpOf(2));
    // Three steps of 0.6 seconds run past the one second that the bar normally takes, so the small
    // gains arrive during the filling and around its end.
    for (int i = 0; i < 3; ++i) // while the bar fills
    {
        world.Advance(0.6);
        hub->AddUpdate_UserXp(1, false, false);
    }
    world.Advance(1.5);
    ASSERT_TRUE(panel->IsPanelActive());
    hub->AddUpdate_UserXp(1, false, false); // while the news pop in
    world.Advance(3);
    EXPECT_THAT(Engine::ShownTexts(panel), Contains("ProductLicense2"_text));
    Engine::Tap(panel, "NoThanks");
    world.Advance(3);
    EXPECT_FALSE(panel->IsPanelActive());
    // The small gains neither repeat the level's event nor open the panel a second time.
    EXPECT_EQ(levelUps, 1);
}

TEST_F(LevelUpTest, TheRewardIsPaidTwofoldAndOnceForAnAdvertisementOrForEnergy)
{
    // The column watched is the time after which the advertisement is closed, and cash is how many
    // times the reward is paid. Spending costs 10 energy, so 10 is just enough and leaves 0, while
    // 9 pays nothing and stays 9.
    const struct { const char* name; const char* button; double watched; int energy; bool closes; int cash; int energyLeft; } rows[] = {
        {"declined", "NoThanks", 0, 100, true, 0, 100},
        {"watched", "WatchAd", 6, 100, true, 2, 100},
        {"closed early", "WatchAd", 2, 100, false, 0, 100},
        {"just enough energy", "SpendEnergy", 0, 10, true, 2, 0},
        {"too little energy", "SpendEnergy", 0, 9, false, 0, 9},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.name);
        script.closedAfter = row.watched;
        Prefs::SetUserEnergy(row.energy);
        Prefs::SetUserCash(100);
        // Opens the panel without any gain of experience, so every row starts at the same level.
        panel->StartLevelFilling(true);
        world.Advance(2);
        ASSERT_TRUE(panel->IsPanelActive());
        const int reward = hub->ConvertCashFromEnergy(10, 10, false);
        EXPECT_THAT(Engine::ShownTexts(panel), Contains(fmt::format("+${}", 2 * reward)));
        Engine::Tap(panel, row.button);
        // A second way of being paid must be out of reach as soon as the first was chosen, though
        // the panel is still closing. After an advertisement this does not apply yet, as the panel
        // waits for its end.
        if (row.closes && row.watched == 0) EXPECT_NE(Engine::WhyNotTap(panel, "SpendEnergy"), ""); // not while it closes
        world.Advance(10);
        EXPECT_EQ(panel->IsPanelActive(), !row.closes);
        EXPECT_EQ(Prefs::UserCash(), 100 + float(row.cash * reward));
        EXPECT_EQ(Prefs::UserEnergy(), row.energyLeft);
        // Rows that leave the panel open have to close it by hand, so that the next row starts
        // without it.
        if (!row.closes) Engine::Tap(panel, "NoThanks");
        world.Advance(1);
    }
}

TEST_F(LevelUpTest, WhoHadTheLastLevelKeepsItWhenItNeedsMoreThanBefore)
{
    Prefs::SetUserLevel(50);
    Reach(XpOf(50) - 10);
    world.Advance(2);
    EXPECT_EQ(Prefs::UserLevel(), 50);
    // Ten points short of the last level, the experience is raised to its beginning and not the
    // level lowered. Nothing was gained, so no panel may open.
    EXPECT_EQ(Prefs::UserXp(), XpOf(50));
    EXPECT_FALSE(panel->IsPanelActive());
}
