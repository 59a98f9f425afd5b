/*
 * Follows the hired staff through wages, strikes, restarts and changes of the hiring scheme. A
 * test builds a Staff for one scheme, hires or writes records straight into the managers, then
 * starts a day or restarts, and reads the outcome from the records, the cash and a summary text.
 * The managers and the storage are global, so loops that need a fresh start open a new storage
 * before they build the next Staff.
 */
#include "engine/storage/Storage.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/kit/ToastPanel.h"
#include "game/services/cleaning/TrashManager.h"
#include "tests/computer/Computer.h"
#include "tests/staff/Staff.h"

namespace Marrowby
{
namespace
{
using enum EMSExperienceType;
using testing::Contains;
using testing::Not;
using testing::StartsWith;
using Kind = EmployeeType;
using Hiring = EmployeeCommonState;

Hiring StateOf(Kind type) { return RecordOf(type)->employeeCommonState; }
void Own(ServicesType service) { ShopDataManager::Get().SetServiceLicensePurchased(service, true); }

// The order matters: wages are taken in ResetNewDayProperties, before StartNewDay opens the
// morning. The short advance lets the first frames of the day run.
void BeginNewDay(Staff& staff)
{
    UIManager::Get().ResetNewDayProperties();
    UIManager::Get().StartNewDay();
    staff.world.Advance(0.2);
}
}

// In the summary text the number after the colon is the level, or -1 for a kind that isn't
// working. 70 dollars pay 18 and 24, the remaining 28 don't cover 36 but do cover 26, so only the
// third strikes and 2 are left. With the slider, 2 energy run out after two wages, and the others
// strike although 61.50 is still there. Street hiring takes no daily wage.
TEST(RosterTest, SalariesArePaidInTheOrderOfNeedAndWhoeverTheRestDoesNotCoverStrikes)
{
    // A day of the cashier, the shelver, the storage shelver and the cleaner: 18, 24, 36 and 26 dollars,
    // or with the slider in the middle 16.50, 22, 33.50 and 24 and one energy each.
    const struct { EMSExperienceType hiring; float cash; int energy; const char* working; float cashLeft; int energyLeft; } rows[] = {
        {CentralWithUpgrades, 104, 0, "[1:0][2:0][3:0][4:0]", 0, 0},    {CentralWithUpgrades, 70, 9, "[1:0][2:0][3:-1][4:0]", 2, 9},
        {CentralWithUpgrades, 17, 9, "[1:-1][2:-1][3:-1][4:-1]", 17, 9}, {CentralWithSlider, 100, 5, "[1:0][2:0][3:0][4:0]", 4, 1},
        {CentralWithSlider, 100, 2, "[1:0][2:0][3:-1][4:-1]", 61.5f, 0}, {StreetHiring, 5, 0, "[1:0][2:0][3:0][4:0]", 5, 0}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("{} with {}", row.hiring, row.cash));
        Engine::Storage::OpenInMemory();
        Staff staff(row.hiring);
        // Hired in the reverse of the order in which they are paid, so that the order of hiring
        // can't produce the expected result by chance.
        for (const Kind type : {Kind::Cleaner, Kind::StorageShelver, Kind::ShopShelver, Kind::Cashier}) Hire(type);
        Computer::Give(row.cash, row.energy);
        BeginNewDay(staff);
        EXPECT_THAT(EMS::Get().GetEmployeesLevelsForAnalytics(), StartsWith(row.working));
        EXPECT_EQ(Prefs::UserCash(), row.cashLeft);
        EXPECT_EQ(Prefs::UserEnergy(), row.energyLeft);
        EXPECT_EQ(Prefs::NonProductPurchased(), row.cash - row.cashLeft); // the day's summary counts it among the expenses
    }
}

TEST(RosterTest, TheMorningTellsOnceWhyStaffWalksOut)
{
    Staff staff;
    for (const Kind type : {Kind::Cashier, Kind::ShopShelver, Kind::Cleaner}) Hire(type);
    const Engine::Text& toast = *Engine::World::Current().Find<ToastPanel>()->ToastText;
    for (const bool isFirstDay : {true, false})
    {
        // The cashier takes 18, and the rest is too little for the shelver's 24 or the cleaner's
        // 26.
        Computer::Give(20, 0); // enough for the cashier
        BeginNewDay(staff);
        staff.world.Advance(1);
        // The toast has no height while it is hidden. On the second day the same two are still on
        // strike, and that isn't told again.
        EXPECT_EQ(toast.Area().Size().y > 0, isFirstDay);
        // Long enough for the first toast to go away, or it would still be up on the second
        // morning.
        staff.world.Advance(4);
    }
    // The text outlives the toast, so it can be read after the loop.
    EXPECT_EQ(toast.Shown(), "Wages not paid: 2 on strike");
}

TEST(RosterTest, SalariesArePaidAsTheDayEndsWhateverPanelIsOpenAndAStrikerCostsNothing)
{
    Staff staff;
    // At level 1 the cashier costs 21 instead of 18, which gives the 79 below.
    Hire(Kind::Cashier, 1);
    Hire(Kind::ShopShelver);
    EMS::Get().InitiateEmployeeStrike(RecordOf(Kind::ShopShelver), true);
    Computer::Give(100, 0);
    Computer::Frame().OpenShopPanel(ShopPanelType::Market);
    // Only the end of the day has run here, with the market panel still open, and the wages are
    // already gone.
    UIManager::Get().ResetNewDayProperties();
    EXPECT_EQ(Prefs::UserCash(), 79); // closing the game now saves no wages
    EXPECT_EQ(StateOf(Kind::ShopShelver), Hiring::OnStrike);

    UIManager::Get().StartNewDay();
    staff.world.Advance(3);
    // The note about the paid wages waits while a panel covers the screen; it must not be used up
    // unseen.
    EXPECT_THAT(Engine::ShownTexts(), Not(Contains("-$21")));
    Computer::Frame().CloseShopPanel(true);
    staff.world.Advance(1);
    EXPECT_THAT(Engine::ShownTexts(), Contains("-$21")); // the player sees the cash go
    // Showing the note takes no money a second time.
    EXPECT_EQ(Prefs::UserCash(), 79);
}

// Each row makes one change, cuts the saving off as a kill would, and reads the record back from
// the same folder in a second Staff.
TEST(RosterTest, EveryChangeOfTheRosterOutlastsAKill)
{
    const struct { const char* name; void (*change)(const EMS::Record&); Hiring state; int level; } rows[] = {
        {"hired", [](const EMS::Record&) {}, Hiring::HiredPrev, 2},
        {"fired", [](const EMS::Record& data) { EMS::Get().FireEmployee(data); }, Hiring::Fired, 2},
        {"on strike", [](const EMS::Record& data) { EMS::Get().InitiateEmployeeStrike(data, true); }, Hiring::OnStrike, 2},
        {"upgraded", [](const EMS::Record& data) { ++data->statsLevel, EMS::Get().StatsUpgraded(data); }, Hiring::HiredPrev, 3}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.name);
        const TestFolder folder;
        Engine::Storage::Open(folder.path);
        {
            Staff staff;
            Hire(Kind::Cashier, 2);
            staff.world.Advance(1);
            row.change(RecordOf(Kind::Cashier));
            staff.world.Frame();
            Engine::Storage::Commit();
            // Whatever the ending Staff still writes must not reach the folder, or the test would
            // pass on a clean shutdown instead of a kill.
            Engine::Storage::StopSaving();
        }
        Engine::Storage::Open(folder.path);
        Staff staff;
        const EMS::Record data = RecordOf(Kind::Cashier);
        // After the restart a hired employee may already be at work, so both states count as
        // hired.
        EXPECT_EQ(data->employeeCommonState == Hiring::Working ? Hiring::HiredPrev : data->employeeCommonState, row.state);
        EXPECT_EQ(data->statsLevel, row.level);
        // A fired employee keeps a record with its state and level, but no longer stands among the
        // employees.
        EXPECT_EQ(EMS::Get().GetAllEmployees().size(), row.state == Hiring::Fired ? 0 : 1);
    }
}

// The records are spoilt in memory, and the restart has to sort them out without logging an error.
TEST(RosterTest, OfADamagedRosterWhatMakesSenseIsKept)
{
    Staff staff(CentralWithSlider);
    std::vector<EMS::Record>& roster = EMSDataManager::Get().employeesPlayerData;
    const auto add = [&](Kind type, int index, int level, float slider) {
        roster.push_back(std::make_shared<EmployeePlayerData>(
            EmployeePlayerData{.indexId = index, .statsLevel = level, .currentSliderExpSliderValue = slider,
                               .employeeCommonState = Hiring::Working, .gender = GenderType::Male, .employeeType = type})); };
    roster.clear();
    // The level -4 becomes 0, and the slider, which is no number, goes to the middle.
    add(Kind::Cashier, 0, -4, NAN);
    // A second record of the same kind is dropped although it looks sound: the first one wins, so
    // the cashier ends at level 0 and not 7.
    add(Kind::Cashier, 0, 7, 1);
    // An index of 3, like the -1 below, leaves the kind not employed.
    add(Kind::ShopShelver, 3, 1, 1);
    add(Kind::StorageShelver, -1, 1, 1);
    // A level as high as 40 is kept as it is.
    add(Kind::Cleaner, 0, 40, 0);
    staff.Restart();
    // There is one record for each kind afterwards, also for those that aren't employed.
    EXPECT_EQ(EMSDataManager::Get().employeesPlayerData.size(), Engine::kCountOf<Kind>);
    EXPECT_THAT(EMS::Get().GetEmployeesLevelsForAnalytics(), StartsWith("[1:0][2:-1][3:-1][4:40]"));
    EXPECT_EQ(RecordOf(Kind::Cashier)->currentSliderExpSliderValue, 0.5f);
    EXPECT_EQ(staff.world.log.Count(Engine::LogLevel::Error), 0);
}

TEST(RosterTest, StaffOfAnOlderVersionIsTakenOverOnceWithAFreeDay)
{
    for (const bool ownsHiring : {true, false})
    {
        SCOPED_TRACE(ownsHiring);
        Engine::Storage::OpenInMemory();
        Staff staff;
        if (ownsHiring) Own(ServicesType::HiringEmployeeOrCashier);
        // One entry in each of the old lists is enough to count as hired. The cashier is taken
        // over in both rounds, the shelver only with the hiring service.
        ShopDataManager::Get().mainShopDataSo.hiredCashiers.emplace_back();
        ShopDataManager::Get().mainShopDataSo.hiredShelvers.emplace_back();
        staff.Restart();
        EXPECT_EQ(EMS::Get().IsEmployeeHired(Kind::ShopShelver), ownsHiring);
        EXPECT_EQ(RecordOf(Kind::Cashier)->remainingWorkMins, 720);
        EXPECT_EQ(RecordOf(Kind::Cashier)->currentStreetExpSalary, 16.5f);

        Computer::Give(100, 0);
        BeginNewDay(staff);
        // The first day after the takeover is free.
        EXPECT_EQ(Prefs::UserCash(), 100);
        BeginNewDay(staff);
        // The second day costs 18 + 24 = 42 with the shelver and 18 without.
        EXPECT_EQ(Prefs::UserCash(), ownsHiring ? 58 : 82);

        // A takeover repeated at the next start would bring the fired cashier back.
        EMS::Get().FireEmployee(RecordOf(Kind::Cashier));
        staff.Restart();
        EXPECT_EQ(StateOf(Kind::Cashier), Hiring::Fired);
    }
}

TEST(RosterTest, AChangeToStreetHiringEndsStrikesAndGivesContractsAndTheirServices)
{
    Staff staff;
    Own(ServicesType::HiringEmployeeOrCashier);
    // No work time is left, so the 720 minutes found later must come from the change of scheme.
    for (const Kind type : {Kind::Cashier, Kind::ShopShelver}) Hire(type).Data()->remainingWorkMins = 0;
    EMS::Get().InitiateEmployeeStrike(RecordOf(Kind::Cashier), true);
    staff.hiring = StreetHiring;
    staff.Restart();
    EXPECT_THAT(EMS::Get().GetEmployeesLevelsForAnalytics(), StartsWith("[1:0][2:0][3:-1][4:-1]"));
    EXPECT_EQ(RecordOf(Kind::Cashier)->remainingWorkMins, 720);
    // The service comes with the shelver who was already employed; nobody was cleaning, so the
    // cleaner's service stays unbought.
    EXPECT_TRUE(ShopDataManager::Get().SerivcesPurcashed(ServicesType::ShopShelver));
    EXPECT_FALSE(ShopDataManager::Get().SerivcesPurcashed(ServicesType::Cleaner));

    // A restart without a change of scheme must not renew a contract that is running out.
    RecordOf(Kind::Cashier)->remainingWorkMins = 90;
    staff.Restart();
    EXPECT_EQ(RecordOf(Kind::Cashier)->remainingWorkMins, 90);
}

// The counterpart of the change above: the cashier stays in both rounds, while the shelver and the
// cleaner are let go if the hiring service isn't owned.
TEST(RosterTest, AChangeFromStreetHiringKeepsShelversAndCleanersOnlyWithTheHiringService)
{
    for (const bool ownsHiring : {true, false})
    {
        Engine::Storage::OpenInMemory();
        Staff staff(StreetHiring);
        if (ownsHiring) Own(ServicesType::HiringEmployeeOrCashier);
        for (const Kind type : {Kind::Cashier, Kind::ShopShelver, Kind::Cleaner}) Hire(type);
        staff.hiring = CentralWithSlider;
        staff.Restart();
        EXPECT_THAT(EMS::Get().GetEmployeesLevelsForAnalytics(), StartsWith(ownsHiring ? "[1:0][2:0][3:-1][4:0]" : "[1:0][2:-1][3:-1][4:-1]"));
        EXPECT_EQ(EMS::Get().GetAllEmployees().size(), ownsHiring ? 3 : 1);
    }
}

TEST(RosterTest, EachBoughtKindHasOneCandidateByDayAndNoneAtNight)
{
    Staff staff(StreetHiring);
    EXPECT_THAT(EMS::Get().GetAllEmployees(), testing::IsEmpty());
    Own(ServicesType::StorageShelver);
    Own(ServicesType::Cleaner);
    staff.Restart();
    // Asking again right after the restart must not bring a second candidate for a kind that has
    // one.
    EMS::Get().CheckStreetHiringEmployeeSpawning();
    EXPECT_EQ(EMS::Get().GetAllEmployees().size(), 2);
    ASSERT_TRUE(staff.Reaches(*EmployeeOf(Kind::StorageShelver), EmployeeStateType::WaitingAtHiringSpot));

    UIManager::Get().StartDayTimer();
    // Skipping the hours brings the night, when the candidates walk off.
    UIManager::Get().SkipShopHours(20);
    ASSERT_TRUE(staff.world.AdvanceUntil([] { return EMS::Get().GetAllEmployees().empty(); }, 60));
    // Time for new candidates to turn up, which must not happen before morning.
    staff.world.Advance(12);
    EXPECT_THAT(EMS::Get().GetAllEmployees(), testing::IsEmpty());

    // Without the cleaning experience a cleaner has nothing to do, so the next morning brings only
    // the storage shelver, and the log tells why.
    TrashManager::Get().cleaningGameplayAbTest->experienceType = CleaningGameplayExpType::none;
    BeginNewDay(staff);
    staff.world.Advance(6);
    EXPECT_EQ(EMS::Get().GetAllEmployees().size(), 1);
    EXPECT_TRUE(staff.world.log.Contains("Not spawning Cleaner willingly."));
}
}
