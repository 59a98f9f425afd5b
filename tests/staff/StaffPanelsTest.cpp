/*
 * Plays through the panels where staff are hired, trained, called back from a strike and fired,
 * tapping controls and then comparing the shown texts, the purse and the employee's record.
 * StaffPage works at the computer, for hiring by card; Interview walks up to a candidate in the
 * street. Both build on Staff, whose world is advanced by hand, so the tests write out their waits
 * for panels, ads and walks. Prices come from StaffTables, which makes the expected sums plain
 * arithmetic on its rows.
 */
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include "engine/visual/Screen.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/types/Places.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/staff/panels/EmployeeFiringPanel.h"
#include "game/staff/panels/EmployeeHiringPanel.h"
#include "game/staff/panels/EmployeeManagementPanel.h"
#include "game/staff/panels/EmployeeUICard.h"
#include "tests/computer/Computer.h"
#include "tests/rewards/presents/EnergyPrompt.h"
#include "tests/staff/Staff.h"
#include "tests/texts/Words.h"
#include "tests/world/RemoteRecord.h"

namespace Marrowby
{
using Engine::ShownTexts;
using Engine::Tap;
using Engine::WhyNotTap;
using testing::Contains;
using testing::IsSupersetOf;

namespace
{
/// With the hiring service, at the staff's page.
struct StaffPage : Staff
{
    explicit StaffPage(EMSExperienceType hiring = EMSExperienceType::CentralWithUpgrades) : Staff(hiring)
    {
        // Runs after the constructor of Staff, which has already waited for the splash.
        ShopDataManager::Get().SetServiceLicensePurchased(ServicesType::HiringEmployeeOrCashier, true);
    }

    // Asks the frame for the page again on each call, so a test may call it after a restart or a
    // change of level. The half second lets the page open before its texts are read.
    EmployeeManagementPanel* Open()
    {
        Computer::Frame().OpenShopPanel(ShopPanelType::Employee);
        world.Advance(0.5);
        return static_cast<EmployeeManagementPanel*>(Computer::Frame().GetShopSubPanel(ShopPanelType::Employee));
    }
    EmployeeUICard* OpenCard(EmployeeType type = EmployeeType::Cashier) { return Open()->GetEmployeeUICard(type, 0); }

    // An ad closed after 1 second is broken off, one closed after 31 has run to its end. The 35
    // seconds outlast both, so the outcome is settled on return.
    void Watch(const EmployeeUICard* card, const char* button, bool toItsEnd)
    {
        Engine::LocalServices::Current().ads.closedAfter = toItsEnd ? 31 : 1;
        Tap(card, button);
        world.Advance(35);
    }
};

/// At a candidate for the till, with the panel open.
struct Interview : Staff
{
    // The licence brings the candidate: EmployeeOf is dereferenced right after it, so he must
    // exist by then, though he still has to walk to the hiring spot. Talking earlier would miss
    // him there.
    Interview() : Staff(EMSExperienceType::StreetHiring)
    {
        EMS::Get().SetEmployeeLicenseStatus(EmployeeType::Cashier, true, true);
        EXPECT_TRUE(Reaches(*EmployeeOf(EmployeeType::Cashier), EmployeeStateType::WaitingAtHiringSpot));
        Talk();
    }

    // Serves for a candidate and for someone already hired: the same key opens the panel for
    // hiring or the one for firing.
    void Talk()
    {
        world.WalkUpTo(*EmployeeOf(EmployeeType::Cashier)->Owner());
        world.Strike(Engine::Key::E);
        world.Advance(0.5);
    }

    // These members are set once the world of Staff stands and before the constructor's body runs,
    // so both panels are looked up before Talk opens one.
    const EMS::Record cashier = RecordOf(EmployeeType::Cashier);
    EmployeeHiringPanel* const hiringPanel = Engine::World::Current().Find<EmployeeHiringPanel>(true);
    EmployeeFiringPanel* const firingPanel = Engine::World::Current().Find<EmployeeFiringPanel>(true);
};
}

// Expects open places first, then the locked ones, each followed by its lock. Storage counts as a
// condition of its own, beside the level.
TEST(StaffPageTest, OpenPlacesComeFirstAndALockedOneSaysWhatItWaitsFor)
{
    StaffPage staff;
    // Keeps names and locks in the order in which the page shows them and drops all other texts,
    // such as prices. No expectation names Tess, so her turning up would fail the test.
    const auto namesAndLocks = [&](int level) {
        Computer::Give(0, 0, level);
        std::string line;
        for (const std::string& text : ShownTexts(staff.Open()))
            if (text.starts_with("⭐") || text.starts_with("🔒")) line += " " + text;
            else for (const char* name : {"Ruby", "Milo", "Otto", "Nell", "Tess"}) if (text == Engine::Texts::Get(name)) line += fmt::format(" {}", name);
        return line; };
    EXPECT_EQ(namesAndLocks(5), " Ruby Milo ⭐ Level 7 Nell ⭐ Level 9 Otto ⭐ Level 10");
    EXPECT_EQ(namesAndLocks(10), std::string(" Ruby Milo Nell Otto ") + "UnlockStorageFirst"_text);
    // Level 10 is enough for Otto, but without storage he stays locked and stands behind Nell.
    // With the licence he moves in front of her.
    ShopDataManager::Get().SetServiceLicensePurchased(ServicesType::Storage, true);
    EXPECT_EQ(namesAndLocks(10), " Ruby Milo Otto Nell");

    Hire(EmployeeType::ShopShelver); // a place once taken stays open, even if its level is raised later and he has gone
    // Takes Nell off the page, so the lines below end with Otto.
    TrashManager::Get().cleaningGameplayAbTest->experienceType = CleaningGameplayExpType::none;
    // At level 4 even Ruby's place is locked again, as nobody was hired for it. Milo's stays open
    // and therefore moves to the front.
    EXPECT_EQ(namesAndLocks(4), " Milo Ruby ⭐ Level 5 Otto ⭐ Level 10");
    Tap("Fire");
    EXPECT_EQ(namesAndLocks(4), " Milo Ruby ⭐ Level 5 Otto ⭐ Level 10");
}

TEST(StaffPageTest, HiringCostsADayAndEachUpgradeItsPriceUpToTheTopLevel)
{
    StaffPage staff;
    // One dollar short of the cashier's daily salary of 18, so the first tap must hire nobody.
    Computer::Give(17, 39, 5);
    const EmployeeUICard* card = staff.OpenCard();
    Tap(card, "Hire");
    EXPECT_FALSE(EMS::Get().IsAnyEmployeeHired());

    // Pays for the first day (18), the upgrade to level 1 (50) and all but one dollar of the 80
    // for level 2. The 68 counted below are 18 + 50.
    Prefs::SetUserCash(18 + 50 + 79);
    Tap(card, "Hire");
    Tap(card, "UpgradeForCash");
    Tap(card, "UpgradeForCash"); // a dollar short
    EXPECT_EQ(card->data->statsLevel, 1);
    EXPECT_EQ(Prefs::UserCash(), 79);
    EXPECT_EQ(Prefs::NonProductPurchased(), 68);
    // The daily salary at level 1 and the price of level 2.
    EXPECT_THAT(ShownTexts(card), IsSupersetOf({"$21", "$80"}));
    // Costs 10 energy, 39 - 10 = 29, and brings her to level 2. That leaves the loop below eight
    // upgrades to level 10.
    Tap(card, "UpgradeForEnergy");
    EXPECT_EQ(Prefs::UserEnergy(), 29);
    EXPECT_EQ(WhyNotTap(card, "UpgradeForEnergy"), "not shown"); // below 30 it is offered for videos

    Prefs::SetUserCash(1'000'000);
    for (int level = 2; level < 10; ++level) Tap(card, "UpgradeForCash");
    EXPECT_EQ(WhyNotTap(card, "UpgradeForCash"), "not shown");
    EXPECT_THAT(ShownTexts(card), Contains("TopLevel"_text));
    // False although cash is left, since the one person hired is at the top.
    EXPECT_FALSE(EMS::Get().CanUpgradeAnEmployee());

    const float cash = Prefs::UserCash();
    Tap(card, "Fire");
    Tap(card, "Hire");
    // 200 is the daily salary of level 10: her level outlasts the firing, and the firing itself
    // neither costs nor returns cash.
    EXPECT_EQ(Prefs::UserCash(), cash - 200);
    EXPECT_EQ(EMS::Get().GetAllEmployees().size(), 1); // she turns back
    EXPECT_EQ(staff.world.log.Count(Engine::LogLevel::Error), 0);
}

// An ad broken off counts for nothing. One watched to its end stays counted through a restart, and
// the way by video stays open although 80 energy would otherwise be enough to hide it.
TEST(StaffPageTest, VideosForAnUpgradeStayCountedWhenEnergyRisesOrTheGameRestarts)
{
    StaffPage staff;
    Computer::Give(0, 5, 5);
    Hire(EmployeeType::Cashier, 5);
    const int videos = RemoteRecord<EmployeeManagementAbTest>().rewardedCap; // the next level is too dear for fewer
    // With two or fewer the loop below would run once at most and never see a count that is still
    // unfinished.
    ASSERT_GT(videos, 2);
    staff.Watch(staff.OpenCard(), "UpgradeForAds", false);
    EXPECT_THAT(ShownTexts(staff.OpenCard()), Contains(fmt::format("×{}", videos)));
    staff.Watch(staff.OpenCard(), "UpgradeForAds", true);
    Prefs::SetUserEnergy(80);
    staff.Restart();
    const EmployeeUICard* card = staff.OpenCard();
    // Starts at 1 for the video watched before the restart. With a cap of 5, four more follow, and
    // the level has to stay at 5 until the last of them.
    for (int watched = 1; watched < videos; ++watched)
    {
        EXPECT_EQ(card->data->statsLevel, 5);
        staff.Watch(card, "UpgradeForAds", true);
    }
    EXPECT_EQ(card->data->statsLevel, 6);
    // An empty answer means that the button can be tapped: with the videos used up, the 80 energy
    // count again.
    EXPECT_EQ(WhyNotTap(card, "UpgradeForEnergy"), "");
}

// Sets the size before the world is built and puts it back at the end, as it outlives the world.
// Keep to EXPECT here: a failing ASSERT would return early and leave the narrow screen to later
// tests.
TEST(StaffPageTest, OnANarrowScreenThePageOpensAtWhoStrikes)
{
    const glm::ivec2 usual = Engine::Screen::Size();
    Engine::Screen::SetSize({1024, 768});
    StaffPage staff;
    Computer::Give(0, 0, 20);
    for (const EmployeeType type : {EmployeeType::Cashier, EmployeeType::ShopShelver, EmployeeType::Cleaner}) Hire(type);
    // How far the right edge of the cleaner's card sticks out beyond that of the page: above 0 it
    // is cut off, at 0 or below it is in view. The wait lets the page finish scrolling.
    const auto cleanersEdge = [&] {
        const EmployeeManagementPanel* page = staff.Open();
        staff.world.Advance(1.5);
        return WidgetOf(page->GetEmployeeUICard(EmployeeType::Cleaner, 0))->Area().high.x - WidgetOf(page)->Area().high.x; };
    EXPECT_GT(cleanersEdge(), 0);
    EMS::Get().InitiateEmployeeStrike(RecordOf(EmployeeType::Cleaner), true);
    EXPECT_LE(cleanersEdge(), 0);
    Engine::Screen::SetSize(usual);
}

TEST(StaffPageTest, AStrikeEndsForThreeEnergyOrAWholeVideoAndTheComputerCloses)
{
    for (const bool byVideo : {false, true})
    {
        SCOPED_TRACE(byVideo);
        // Each round starts from empty storage, otherwise the second would load what the first had
        // saved.
        Engine::Storage::OpenInMemory();
        StaffPage staff;
        Computer::Give(0, 2, 5);
        EmployeeBase& cashier = Hire(EmployeeType::Cashier);
        // The new day asks for wages, and with no cash the cashier's 18 cannot be paid, so she
        // strikes.
        UIManager::Get().ResetNewDayProperties();
        ASSERT_TRUE(staff.Reaches(cashier, EmployeeStateType::OnStrike));
        staff.world.WalkUpTo(*cashier.Owner());
        staff.world.Strike(Engine::Key::E);
        staff.world.Advance(1.5);
        EXPECT_THAT(ShownTexts(), IsSupersetOf({"1 on strike", "BackToWorkFor"_text}));

        const EmployeeUICard* card = staff.OpenCard();
        // For energy, enough means 3 instead of 2; for the video, an ad watched to its end instead
        // of one broken off. The video leaves the 3 energy alone, which the check after the second
        // payment confirms.
        const auto pay = [&](bool enough) {
            Prefs::SetUserEnergy(enough ? 3 : 2);
            byVideo ? staff.Watch(card, "EndStrikeForAd", enough) : Tap(card, "EndStrikeForEnergy"); };
        pay(false);
        EXPECT_TRUE(EMS::Get().IsAnyEmployeeOnStrike());
        // Being short of energy brings up a prompt, which has to go before the card can be tapped
        // again.
        if (!byVideo) DeclineMissingEnergy(staff.world);
        pay(true);
        EXPECT_EQ(Prefs::UserEnergy(), byVideo ? 3 : 0);
        EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
        EXPECT_TRUE(staff.Reaches(cashier, EmployeeStateType::AtWork, 2));
    }
}

TEST(StaffPageTest, TheSliderSetsThePriceOfHiringAndLaterTheNextDaysWage)
{
    StaffPage staff(EMSExperienceType::CentralWithSlider);
    Computer::Give(100, 1, 5);
    const EmployeeUICard* card = staff.OpenCard();
    const auto press = [&](const char* button, int times) { for (int i = 0; i < times; ++i) Tap(card, button); };
    // Down to the cheap end, where hiring costs 9 in cash but 3 energy. The single energy in hand
    // is too little; with 3 the hire goes through and leaves 100 - 9 = 91.
    press("Minus", 60);
    Tap(card, "Hire");
    EXPECT_FALSE(EMS::Get().IsAnyEmployeeHired());
    DeclineMissingEnergy(staff.world);
    Prefs::SetUserEnergy(3);
    Tap(card, "Hire");
    EXPECT_EQ(Prefs::UserCash(), 91);
    EXPECT_EQ(Prefs::UserEnergy(), 0);
    EXPECT_EQ(WhyNotTap(card, "UpgradeForCash"), "not shown");
    EXPECT_EQ(WhyNotTap(staff.OpenCard(EmployeeType::ShopShelver), "Plus"), "switched off");

    // Once she is hired the same slider sets her wage, here up to the dear end of 24. It has to
    // survive the restart, and the new day then takes it: 91 - 24 = 67.
    press("Plus", 110);
    EXPECT_THAT(ShownTexts(staff.Open()), IsSupersetOf({"$24", "$24.00"})); // tonight's wages follow
    staff.Restart();
    UIManager::Get().ResetNewDayProperties();
    staff.world.Advance(1);
    EXPECT_EQ(Prefs::UserCash(), 67);
}

TEST(StreetPanelsTest, AContractIsPaidOnceCountsOnlyAtWorkAndEndsWithTheNextCandidate)
{
    Interview staff;
    // Short of both: the contract costs 16.50, halfway between 9 and 24, and one energy.
    Computer::Give(16, 0);
    Tap("Hire");
    staff.world.Advance(1);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"NotEnoughEnergy"_text, "$16.50", "12 h"}));
    DeclineMissingEnergy(staff.world);
    Computer::Give(20, 1);
    Tap("Hire");
    // Calls the handler directly, as a second click would. The purse shows that only one contract
    // was paid: 20 - 16.50 = 3.50.
    staff.hiringPanel->HireButtonClicked(); // while it closes
    EXPECT_EQ(Prefs::UserCash(), 3.5f);
    EXPECT_EQ(Prefs::UserEnergy(), 0);

    UIManager::Get().StartDayTimer();
    ASSERT_TRUE(staff.world.AdvanceUntil([&] { return staff.cashier->employeeCommonState == EmployeeCommonState::Working; }, 60));
    // Still the full 12 * 60 minutes: the walk to the till does not use up the contract. After
    // that, five seconds take about nine minutes.
    EXPECT_EQ(staff.cashier->remainingWorkMins, 720);
    staff.world.Advance(5);
    EXPECT_NEAR(staff.cashier->remainingWorkMins, 711, 1);

    staff.cashier->remainingWorkMins = 125;
    EMS::Get().uiManager->OpenStreetFiringPanel(staff.cashier);
    EXPECT_THAT(ShownTexts(staff.firingPanel), IsSupersetOf({"02:05", "$16.50"}));
    // At that pace two minutes are over within the 1.5 seconds, so the contract ends while its
    // panel is open, and the panel has to close by itself.
    staff.cashier->remainingWorkMins = 2;
    staff.world.Advance(1.5);
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
    EXPECT_FALSE(EMS::Get().IsAnyEmployeeHired());
    EXPECT_TRUE(staff.world.AdvanceUntil(
        [] { return EmployeeOf(EmployeeType::Cashier)->State() == EmployeeStateType::WaitingAtHiringSpot; }, 90));
    // Whoever has left is no longer listed beside the new candidate.
    EXPECT_EQ(EMS::Get().GetAllEmployees().size(), 1);
}

TEST(StreetPanelsTest, FiringAsksOnceMoreAndPaysNothingBack)
{
    Interview staff;
    Computer::Give(20, 1);
    Tap("Hire");
    staff.world.Advance(30);
    staff.Talk();
    // The first tap only brings up the question. Keeping him leads back, and even after the second
    // tap he is still hired until ReallyFire.
    Tap("Fire");
    Tap("KeepEmployee");
    Tap("Fire");
    EXPECT_TRUE(EMS::Get().IsAnyEmployeeHired());
    Tap("ReallyFire");
    EXPECT_FALSE(EMS::Get().IsAnyEmployeeHired());
    EXPECT_EQ(Prefs::UserCash(), 3.5f);
    staff.world.Advance(1);
    // The player has to be free to walk again once the panel is gone.
    EXPECT_TRUE(staff.world.WalkTo(Places::kShopFront));
}

TEST(StreetPanelsTest, ACandidateWhoGoesHomeAtTheDaysEndCanNoLongerBeHired)
{
    Interview staff;
    // Without this the last check would also pass if the panel had never opened.
    ASSERT_TRUE(staff.hiringPanel->IsPanelActive());
    UIManager::Get().StartDayTimer();
    UIManager::Get().SkipShopHours(20);
    staff.world.Advance(3);
    EXPECT_FALSE(staff.hiringPanel->IsPanelActive());
}
}
