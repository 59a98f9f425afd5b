/*
 * Plays one player's store on several simulated devices that share a cloud, and checks which store
 * wins, what comes along and what a failed transfer leaves behind. A test usually brings a device
 * to a numbered state, signs in through the panel, presses its buttons and compares the numbers
 * found on the device or in the cloud. Since the four files of a store carry the same number, a
 * mixture of two stores shows as unequal numbers. Switching to a device closes the running game
 * first, so Use with the same name is a restart from that device's folder.
 */
#include "engine/storage/Json.h"
#include "engine/storage/SaveFile.h"
#include "game/arcade/yard/Basketball.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/foundation/CalendarDay.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/types/Places.h"
#include "game/foundation/types/SettingsTypes.h"
#include "game/kit/ads/AdsManager.h"
#include "game/play/UIManager.h"
#include "game/rewards/passes/DailyChainRewardsManager.h"
#include "game/rewards/passes/DailyEnergyRewardsManager.h"
#include "game/services/delivery/DeliveryData.h"
#include "tests/foundation/saves/Devices.h"
#include "tests/texts/Words.h"
#include "tests/world/Haste.h"
#include <fstream>

namespace Marrowby
{
namespace
{
using Engine::ShownTexts;
using Engine::Tap;
using testing::Contains;
using testing::HasSubstr;

// Gives each test its own devices and the steps they share. The handler and the cloud are looked
// up at each call and not kept, because Use replaces the running world.
class CloudCopyTest : public testing::Test
{
protected:
    static CloudFileStorageHandler& Handler() { return CloudFileStorageHandler::Get(); }
    static Engine::LocalCloudFiles& Cloud() { return Devices::Cloud(); }

    /// A new device on which the player gets that far and signs in.
    void Join(const std::string& name, int number)
    {
        devices.Use(name);
        devices.PlayUntil(number);
        devices.OpenCloudPanel();
        devices.WaitForCloud();
    }

    // Waits for the answer, so a second Press of the same button comes after the player could read
    // the warning.
    void Press(const char* button)
    {
        Tap(button);
        devices.WaitForCloud();
    }

    Devices devices;
};
}

TEST_F(CloudCopyTest, AStoreMovesToASecondDeviceAndBack)
{
    devices.Use("phone");
    EXPECT_FALSE(Handler().IsConnected()); // the attempt of the first start
    Prefs::SetShopName("Corner");
    Prefs::SetDefaultCashCounterPosition(Places::kTill + glm::vec3(0, 0, 1));
    Join("phone", 20);
    EXPECT_THAT(ShownTexts(), Contains("CloudSaved"_text));

    devices.Use("tablet");
    // A customer, a reward and a paid service that belong to the tablet's own store; none of them
    // may survive when the phone's store replaces it.
    CustomerAIManager::Get().SpawnSavedCustomer({.purchasedItems = {{ItemType::Milk, 3}}, .itemTypesPurchased = {ItemType::Milk}});
    Engine::Preferences::SetFloat("OnlineDeliveryReward", 50);
    Prefs::SetOnlineDeliveryServicePurchased(true);
    Join("tablet", 5);
    // The tablet's 5 is behind the cloud's 20, so the first sign-in loads the copy without asking.
    EXPECT_EQ(Devices::Store(), Devices::Whole(20));
    EXPECT_EQ(Prefs::ShopName(), "Corner");
    EXPECT_NEAR(Engine::World::Current().Find<PlayerCashCounter>()->Owner()->Position().z, Places::kTill.z + 1, 0.01);
    EXPECT_FALSE(CustomerAIManager::Get().HaveCustomersInShop());
    EXPECT_FALSE(Engine::Preferences::Has("OnlineDeliveryReward"));
    EXPECT_FALSE(Prefs::OnlineDeliveryServicePurchased());
    // The folder a download passes through must be gone once the store has opened.
    EXPECT_FALSE(Engine::SaveFile::Exists("Restore/shop.dat"));
    EXPECT_TRUE(devices->WalkTo(Places::kShopFront));

    devices.PlayUntil(30);
    devices.OpenCloudPanel();
    devices.WaitForCloud();
    Press("CloudSave");

    devices.Use("phone").Advance(10); // what it uploads as it starts would be older
    EXPECT_EQ(Devices::Store(), Devices::Whole(20));
    devices.OpenCloudPanel();
    devices.WaitForCloud();
    EXPECT_THAT(ShownTexts(), Contains("CloudIsAhead"_text));
    Press("CloudLoad");
    EXPECT_EQ(Devices::Store(), Devices::Whole(30));
    // A restart shows that the loaded store is on the disk and not just in memory.
    devices.Use("phone");
    EXPECT_EQ(Devices::Store(), Devices::Whole(30));
}

TEST_F(CloudCopyTest, CustomersAndTheVipComeAlongWithTheGoodsTheyCarry)
{
    devices.Use("phone");
    const PurchasedItem milk{ItemType::Milk, 3}, bread{ItemType::Bread, 2};
    const VipCustomerStateData vip{
        .skinIndex = 0, .itemsToBuy = 8, .purchasedItems = {bread, bread}, .abTestData = VIP{.experienceType = "vipFullDay"}};
    Engine::SaveFile::Write(kCustomersFile, EncodeCustomerData({{{.purchasedItems = {milk}}}, vip}));
    Engine::Storage::Commit();
    // A kill stops saving before the game quits, so the running game can't write its own customers
    // over the file just committed.
    devices.Kill();
    Join("phone", 20);
    Join("tablet", 5);
    // Asserted, not expected, because the next line takes the first customer.
    ASSERT_EQ(CustomerAIManager::Get().CustomersInShop().size(), 1u);
    EXPECT_EQ(CustomerAIManager::Get().CustomersInShop()[0]->ShoppingData().purchasedItems.size(), 1u);
    ASSERT_TRUE(VipCustomerManager::Get().vipCustomer);
    // The same bread twice counts as two entries; they aren't merged.
    EXPECT_EQ(VipCustomerManager::Get().vipCustomer->ShoppingData().purchasedItems.size(), 2u);
}

TEST_F(CloudCopyTest, WhatWouldLoseProgressTakesASecondPress)
{
    Join("phone", 20);
    Press("Close");
    devices.PlayUntil(25);
    devices.OpenCloudPanel();
    devices.WaitForCloud();
    // The cloud has 20 and the device 25, so the first press brings a warning and the second one
    // loads.
    Press("CloudLoad");
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("This store is further along!")));
    EXPECT_EQ(Devices::Store(), Devices::Whole(25));
    Press("CloudLoad");
    EXPECT_EQ(Devices::Store(), Devices::Whole(20));

    // Now the other way round: the device falls back to 10, and saving would lose the cloud's 20.
    devices.PlayUntil(10);
    devices.OpenCloudPanel();
    devices.WaitForCloud();
    Haste{*devices.operator->()}.Tap("CloudSave"); // a double press doesn't confirm what hasn't been read
    EXPECT_EQ(Devices::InCloud(), Devices::Whole(20));
    Press("CloudSave");
    EXPECT_EQ(Devices::InCloud(), Devices::Whole(10));
}

TEST_F(CloudCopyTest, AFirstSignInThatCannotSeeTheCloudDecidesLater)
{
    Join("phone", 20);
    // The tablet signs in but can't learn that a store of 20 exists, so it can't tell yet which
    // one is further along.
    Cloud().script.answers = false;
    Join("tablet", 5);
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("can't be reached")));
    Cloud().script.answers = true;
    // An upload by the game itself must not settle the open question by putting 5 over 20.
    Handler().UploadProgressAsync(); // after a purchase
    devices->Advance(2);
    // Even the button for saving ends with the cloud's 20 on the tablet, because the decision of
    // the first sign-in is still due.
    Press("CloudSave");
    EXPECT_EQ(Devices::Store(), Devices::Whole(20));
}

TEST_F(CloudCopyTest, ATransferThatIsCutChangesNeitherSide)
{
    Join("phone", 20);
    const auto copy = Cloud().files;
    devices.PlayUntil(25);
    // A store has four files, so cuts after 0 to 3 of them cover the ways in which a transfer can
    // stay incomplete.
    for (int files = 0; files < 4; ++files)
    {
        Cloud().filesUntilCut = files;
        Press("CloudSave");
        EXPECT_THAT(ShownTexts(), Contains(HasSubstr("can't be reached")));
        EXPECT_TRUE(Cloud().files == copy) << files;

        Cloud().filesUntilCut = files;
        // The device is ahead with 25, so the first press only brings the warning and the second
        // starts the download that is cut.
        Press("CloudLoad");
        Press("CloudLoad");
        EXPECT_THAT(ShownTexts(), Contains(HasSubstr("can't be reached")));
        EXPECT_EQ(Devices::Store(), Devices::Whole(25)) << files;
    }
}

TEST_F(CloudCopyTest, ACopyWithADamagedOrMissingFileIsNotLoaded)
{
    Join("phone", 20);
    const auto copy = Cloud().files;
    // Loops over the saved copy, since the body changes and erases entries of the cloud's own
    // files.
    for (const auto& [path, content] : copy)
    {
        // Half a file counts as damaged and an absent one as an incomplete copy; the player is
        // told which of the two it is.
        Cloud().files[path] = content.substr(0, content.size() / 2);
        Press("CloudLoad");
        EXPECT_THAT(ShownTexts(), Contains(HasSubstr("is damaged"))) << path;
        Cloud().files.erase(path);
        Press("CloudLoad");
        EXPECT_THAT(ShownTexts(), Contains(HasSubstr("no complete copy"))) << path;
        Cloud().files = copy;
    }
    // The restart shows that nothing of the refused copies has reached the disk.
    devices.Use("phone");
    EXPECT_EQ(Devices::Store(), Devices::Whole(20));
}

TEST_F(CloudCopyTest, ACopyOfANewerGameWaitsForTheUpdateAndChangesNothing)
{
    Join("phone", 20);
    // A reference, so that assigning to it changes the cloud's file and reading it later shows
    // what is there by then. The shop below is a value, needed to put the file back after a row
    // has spoilt it.
    std::string& prefs = Cloud().files.at("users/player/prefs.json");
    const std::string shop = Cloud().files.at("users/player/shop.dat");
    // A null version stands for a copy without that member, which is loaded like one of an older
    // game.
    const struct { Engine::Json version; bool isLoaded; } rows[] = {{"1.0.1", false}, {"1.10", false}, {"0.9.9", true}, {nullptr, true}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.version);
        Engine::Json copy = Engine::ParseJson(prefs, "prefs.json");
        copy.erase("GameVersion");
        if (!row.version.is_null()) copy["GameVersion"] = row.version;
        prefs = copy.dump();
        // A newer game may write files this one can't read, so the version has to be judged first;
        // otherwise the copy would be called damaged instead of asking for the update.
        Cloud().files.at("users/player/shop.dat") = row.isLoaded ? shop : "a format of its own";

        // A fresh device for each row, so no earlier sign-in or store influences the decision.
        const std::string name = fmt::format("tablet {}", row.version.dump());
        Join(name, 5); // it would load the copy, which is further along
        EXPECT_EQ(testing::Value(ShownTexts(), Contains("CloudUpdateFirst"_text)), !row.isLoaded);
        if (!row.isLoaded) Press("CloudLoad");
        EXPECT_EQ(Devices::Store(), Devices::Whole(row.isLoaded ? 20 : 5));
        if (row.isLoaded) continue;

        // With 40 the device is ahead of the copy, which would normally be uploaded at the next
        // start.
        devices.PlayUntil(40);
        devices.Use(name).Advance(20); // nor is it replaced unasked
        EXPECT_EQ(prefs, copy.dump());
    }
}

TEST_F(CloudCopyTest, AKillDuringARestoreLeavesOneStoreOrTheOtherWithoutTheCloud)
{
    Join("phone", 20);
    // Killed after 0.3 seconds the device still has its own 5; from 0.6 seconds on the restart
    // must end with the cloud's 20.
    const struct { double after; int store; } rows[] = {{0.3, 5}, {0.6, 20}, {1.7, 20}, {4, 20}};
    for (const auto& [after, store] : rows)
    {
        const std::string name = fmt::format("killed {}", after);
        devices.Use(name);
        devices.PlayUntil(5);
        devices.OpenCloudPanel();
        devices->Advance(after);
        devices.Kill();
        // With the cloud out of order, the restart has to finish from what is already on the disk.
        Cloud().script.works = false;
        devices.Use(name);
        EXPECT_EQ(Devices::Store(), Devices::Whole(store)) << name;
        Cloud().script.works = true;
    }
}

TEST_F(CloudCopyTest, ALostFileComesBackFromTheCloudAndAStartUploadsWhatIsNewer)
{
    Join("phone", 20);
    devices.PlayUntil(25);
    devices.Use("phone").Advance(3);
    EXPECT_EQ(Devices::InCloud(), Devices::Whole(25));
    // Once the upload has arrived, no cash counts as unsaved any more.
    EXPECT_EQ(Prefs::UserUnSavedCash(), 0);

    // Asked for while the game runs, because turning a device off switches the storage to memory.
    const std::filesystem::path folder = Engine::Storage::Folder();
    devices.Kill();
    // The backup goes too, which leaves the cloud as the one source for the lost files.
    for (const char* name : {"shop.dat", "rack.json", "box.dat", "BackUpFiles"}) std::filesystem::remove_all(folder / name);
    devices.Use("phone");
    EXPECT_EQ(Devices::Store(), Devices::Whole(25));
}

TEST_F(CloudCopyTest, ADamagedFileComesBackFromTheBackUpAndNotFromTheStoreOfAnotherDevice)
{
    Join("phone", 20);
    devices->Advance(31); // the backup is written again
    devices.Use("tablet");
    devices.PlayUntil(40);
    devices.OpenCloudPanel();
    devices.WaitForCloud(); // it is further along, and so the cloud's from now on
    // One damaged file at a time; were it fetched from the cloud, its number would be 40 beside
    // the 20 of the others.
    for (const char* name : {"shop.dat", "rack.json", "box.dat"})
    {
        devices.Use("phone");
        const std::filesystem::path folder = Engine::Storage::Folder();
        devices.Kill();
        // The temporary stream closes at the end of the statement, so the damage is on the disk
        // before the game starts.
        std::ofstream(folder / name) << "damaged";
        devices.Use("phone");
        EXPECT_EQ(Devices::Store(), Devices::Whole(20)) << name;
    }
}

TEST_F(CloudCopyTest, WhatTheGameUploadsByItselfIsOfOnePiece)
{
    Join("phone", 20);
    Press("Close");
    devices.PlayUntil(25);
    // Buying a logo sets off an upload without a press, and it must take all four files at 25, not
    // just the economy.
    ShopDataManager::Get().LogoPurchased(1);
    devices->Advance(3);
    EXPECT_EQ(Devices::InCloud(), Devices::Whole(25));

    devices.PlayUntil(30);
    devices.Use("phone").Advance(3);
    devices.PlayUntil(35);
    AdsManager::ShowingAppOpen = true; // as at most starts
    // While the opening ad shows, the upload is held back and the cloud stays at 30; it is made up
    // for afterwards without another purchase.
    ShopDataManager::Get().LogoPurchased(2);
    devices->Advance(3);
    EXPECT_EQ(Devices::InCloud(), Devices::Whole(30));
    AdsManager::ShowingAppOpen = false;
    devices->Advance(3);
    EXPECT_EQ(Devices::InCloud(), Devices::Whole(35));
}

TEST_F(CloudCopyTest, TheGameUploadsAWholeCopyByItselfEvery15SecondsAtMost)
{
    Join("phone", 20);
    devices.Use("phone");
    // Starts an upload and takes its result two seconds later; the task is not awaited, so it has
    // to be finished by then.
    const auto arrives = [this] {
        const Engine::Task<bool> upload = Handler().UploadDataClicked(false);
        devices->Advance(2);
        return upload.await_resume(); };
    EXPECT_FALSE(arrives());
    devices->Advance(15);
    EXPECT_TRUE(arrives());
    // Counted from the start of the upload that arrived, the next attempts come after 12, 19, 21
    // and 23 seconds. The first is too early, the next two are barred by the flags, and the last
    // arrives, so a refused attempt doesn't begin the wait anew.
    devices->Advance(10);
    EXPECT_FALSE(arrives());
    devices->Advance(5);
    AdsManager::ShowingAppOpen = true;
    EXPECT_FALSE(arrives());
    AdsManager::ShowingAppOpen = false;
    CloudFileStorageHandler::IsConnectThisSession = true;
    EXPECT_FALSE(arrives());
    CloudFileStorageHandler::IsConnectThisSession = false;
    EXPECT_TRUE(arrives());
}

TEST_F(CloudCopyTest, ASignInThatNeverAnswersIsGivenUpAfter17Seconds)
{
    devices.Use("phone");
    Engine::LocalServices::Current().account.script.answers = false;
    devices.OpenCloudPanel();
    // The panel taps the sign-in last, so the time runs from there: 16.5 seconds are within the
    // limit, 17.5 beyond it.
    devices->Advance(16.5);
    EXPECT_THAT(ShownTexts(), Contains("SigningIn"_text));
    devices->Advance(1);
    EXPECT_TRUE(devices->log.Contains("ManuallyAuthenticate timed out after 17000ms"));
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("That didn't work")));
    Press("Later");
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
}

TEST_F(CloudCopyTest, ASecondProviderIsLinkedOnceAndLeavingForgetsTheUser)
{
    Join("phone", 20);
    for (int i = 0; i < 2; ++i)
    {
        Handler().AuthenticateWithSocial();
        devices->Advance(0.1);
    }
    Handler().AuthenticateWithOAuth();
    devices->Advance(0.1);
    // The provider of the sign-in and the two linked here; the repeated link is reported in the
    // log and adds nothing.
    EXPECT_EQ(Engine::Services::Account().CurrentUser()->providers.size(), 3u);
    EXPECT_TRUE(devices->log.Contains("The account is already linked with this provider."));

    Engine::Services::Account().Leave();
    EXPECT_EQ(Handler().UserId(), "xxxxxxxxxxxxxxxxxxxx");
    // Leaving has to outlast a restart: the game must not sign the player in again by itself.
    devices.Use("phone");
    EXPECT_FALSE(Handler().IsConnected());
}

TEST_F(CloudCopyTest, AStoreBringsItsDayAlongAndNothingOfTheOldStoresDayStays)
{
    // The figures are fixed fractions of the amount, so they show whose day it is: 16 gives 16, 8,
    // 16, 4 and 2, while 800 gives 800, 400, 800, 200 and 100.
    const auto playDay = [this](const char* device, int hours, float amount) {
        devices.Use(device);
        UIManager::Get().StartDayTimer();
        UIManager::Get().SkipShopHours(hours);
        devices->Advance(1);
        Prefs::SetInDayCustomerIncome(amount);
        Prefs::SetProductPurchased(amount / 2);
        Prefs::AddDayBaseStatsInt(DayBasedStatsType::CustomersSatisfied, int(amount));
        Prefs::SetTipJarCollectedAmount(amount / 4);
        Prefs::SetOnlineDeliveryReward(amount / 8); };
    const auto figures = [] {
        return std::vector{Prefs::InDayCustomerIncome(), Prefs::ProductPurchased(),
                           float(Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersSatisfied)), Prefs::TipJarCollectedAmount(),
                           Prefs::OnlineDeliveryReward()}; };
    const auto packed = [] {
        const std::vector<DeliveryOrder> order = DeliveryDataManager::Order();
        return order.empty() ? 0 : order[0].purchased; };
    playDay("phone", 5, 16);
    DeliveryDataManager::SetDeliveryData(DeliveryData{.hasCourier = true, .deliveryOrder = {{ItemType::Milk, 5, 3, {2, 2, 2}}}});
    Join("phone", 20);
    const int left = Prefs::RemainingDayTime();
    // A day has 720 minutes; five skipped hours leave 420, less the little that passes while the
    // phone joins.
    ASSERT_NEAR(left, 415, 5);

    // Twelve hours are the whole day, so the tablet's day is over and the phone's running one must
    // replace that as well.
    playDay("tablet", 12, 800);
    ASSERT_TRUE(UIManager::Get().dayEnded);
    Join("tablet", 5);
    EXPECT_FALSE(UIManager::Get().dayEnded);
    EXPECT_NEAR(UIManager::Get().RemainingDayTime(), left, 5);
    EXPECT_THAT(figures(), testing::ElementsAre(16, 8, 16, 4, 2));
    EXPECT_EQ(packed(), 3);

    // From a version that didn't send them
    std::string& file = Cloud().files.at("users/player/prefs.json");
    // Cuts the snapshot to its first 67 members, the fixed ones; this works because the object
    // keeps the order in which they were written.
    Engine::Json snapshot = Engine::ParseJson(file, "snapshot");
    while (snapshot.size() > 67) snapshot.erase(std::prev(snapshot.end()));
    file = snapshot.dump();
    playDay("third", 12, 800);
    Join("third", 5);
    // Without a day in the copy the store begins a new one, instead of keeping the 800 of the old
    // store.
    EXPECT_EQ(UIManager::Get().RemainingDayTime(), 720);
    EXPECT_THAT(figures(), testing::Each(0));
    EXPECT_EQ(packed(), 0);
}

TEST_F(CloudCopyTest, WhatThePlayerHasLearntWonAndTakenTodayComesAlong)
{
    const auto play = [this](const char* device, int steps, int score) {
        devices.Use(device);
        Engine::Preferences::SetInt("ERT_RewardCount", steps);
        Engine::Preferences::SetText("ERT_LastRewardDate", CalendarDay::Today());
        Engine::Preferences::SetInt("BasketBallHighScore", score); };
    const auto found = [] { return std::pair(DailyEnergyRewardsManager::RewardCount(), Basketball::HighScore()); };
    play("phone", 2, 30);
    Prefs::SetHasOnlineDeliveryTutorialPlayed(true); // without it nobody could claim the reward that comes along
    Prefs::FollowOnSocialMedia(SocialMediaType::PhotoNetwork, true);
    Join("phone", 20);
    play("tablet", 1, 40);
    Prefs::SetCustomerCallingInteractionTutorial(true);
    Join("tablet", 5);
    // The copy replaces, it doesn't merge: the score of 30 stands though the tablet had 40.
    EXPECT_EQ(found(), std::pair(2, 30));
    EXPECT_TRUE(Prefs::HasOnlineDeliveryTutorialPlayed());
    EXPECT_TRUE(Prefs::IsFollowingOnSocialMedia(SocialMediaType::PhotoNetwork)); // its reward was paid
    // What was learnt in the tablet's replaced store goes with it.
    EXPECT_FALSE(Prefs::CustomerCallingInteractionTutorial());

    std::string& file = Cloud().files.at("users/player/prefs.json");
    Engine::Json snapshot = Engine::ParseJson(file, "snapshot");
    for (const char* member : {"Numbers", "Texts"}) snapshot.erase(member);
    file = snapshot.dump();
    play("third", 1, 40);
    Join("third", 5);
    EXPECT_EQ(found(), std::pair(1, 40)); // an earlier version doesn't send them
}

TEST_F(CloudCopyTest, AStoreWithoutGiftsOfTheDayGetsThemAtOnceOnADeviceThatHadSome)
{
    devices.Use("phone");
    devices.PlayUntil(20);
    Join("phone", 20);
    std::string& file = Cloud().files.at("users/player/prefs.json");
    Engine::Json snapshot = Engine::ParseJson(file, "snapshot");
    // Makes the copy look like a store in which the daily chain has not begun, with neither its
    // mark nor its dates.
    snapshot["Numbers"].erase("DailyRewardChainActive");
    for (const char* date : {"ChainStartDate", "LastRewardClaimedDate"}) snapshot["Texts"].erase(date);
    file = snapshot.dump();
    Join("tablet", 5);
    EXPECT_EQ(Devices::Store(), Devices::Whole(20));
    EXPECT_TRUE(DailyChainRewardsManager::Get().IsRunning());
    // The chain has to start today by itself; an absent date must not be parsed as if it were one.
    EXPECT_EQ(Engine::Preferences::GetText("ChainStartDate"), CalendarDay::Today());
    EXPECT_FALSE(devices->log.Contains("Time not parsing correctly"));
}

TEST_F(CloudCopyTest, AnEveningWithoutExperienceIsReplacedByNoOlderStoreAndByNoNewerOneUnasked)
{
    // Puts the experience back to 20 after the store has changed, so it can't tell the versions
    // apart. The wait brings the change to the disk.
    const auto arrange = [this](int number) { // orders, prices and racks
        devices.PlayUntil(number);
        Prefs::SetUserXp(20);
        devices->Advance(1.1); };
    const auto open = [this] {
        devices.OpenCloudPanel();
        devices.WaitForCloud(); };
    Join("phone", 20);
    Join("tablet", 5);
    arrange(21);
    open();
    Press("CloudSave");
    // The phone still has 20 and starts with the same experience; its own upload must not put that
    // over the newer 21.
    devices.Use("phone").Advance(10);
    EXPECT_EQ(Devices::InCloud(), Devices::Whole(21));
    open();
    Press("CloudLoad"); // it has changed nothing since
    EXPECT_EQ(Devices::Store(), Devices::Whole(21));

    arrange(22);
    open();
    // This time the device has changed since the last save, so the equal experience doesn't spare
    // the player the warning.
    Press("CloudLoad");
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("has changed since the last save!")));
    EXPECT_EQ(Devices::Store(), Devices::Whole(22));
    Press("CloudLoad");
    EXPECT_EQ(Devices::Store(), Devices::Whole(21));
}

TEST_F(CloudCopyTest, TheSnapshotBeginsWithItsSixtySevenFixedMembersAndOnlyAOneIsAMark)
{
    devices.Use("phone");
    Engine::Preferences::SetInt("FirstOrangeBox", 2);
    Engine::Preferences::SetInt("KeyTaskTut", 1);
    const Engine::Json file = Engine::ParseJson(CloudFileStorageHandler::GeneratePrefsJsonString(), "snapshot");
    EXPECT_EQ(file.begin().key(), "Welcome3");
    // Index 66 is the 67th member, the last one an earlier version also sends.
    EXPECT_EQ(std::next(file.begin(), 66).key(), "SecondCashCounterTestRun");
    // A mark is true for a stored 1 alone; a 2 is written as false.
    EXPECT_EQ(file["FirstOrangeBox"], false);
    EXPECT_EQ(file["KeyTaskTut"], true);
    EXPECT_EQ(file["UserEnergy"], 100);
    EXPECT_TRUE(file["DefaultCashCounterPos"].contains("z"));
}
}
