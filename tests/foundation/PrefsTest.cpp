/*
 * Checks the typed preferences against the plain key and value store below them. Most tests write
 * through one of the two and read through the other, which pins both the key names and the stored
 * form that existing saves depend on. Others cover defaults, the correction of senseless values,
 * and statistics and tasks whose keys are put together from names.
 */
#include "engine/core/Dates.h"
#include "engine/core/Log.h"
#include "engine/services/Settings.h"
#include "engine/time/Time.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/prefs/TaskPrefs.h"
#include "game/foundation/types/AnalyticsTypes.h"
#include "game/foundation/types/ProductLicenseCategory.h"
#include "game/foundation/types/SettingsTypes.h"
#include "game/foundation/types/TaskTypes.h"

using namespace Marrowby;
using Engine::Preferences::GetFloat;
using Engine::Preferences::GetInt;
using Engine::Preferences::GetText;

TEST(PrefsTest, ANewPlayerHas40CashAnd100EnergyAndKeepsOneIdentifier)
{
    EXPECT_EQ(Prefs::UserCash(), 40);
    EXPECT_EQ(Prefs::UserEnergy(), 100);
    EXPECT_EQ(Prefs::UserLevel(), 1);
    EXPECT_EQ(Prefs::ShopName(), "MARROWBY");
    EXPECT_EQ(Prefs::CourierServiceData(), std::nullopt);
    EXPECT_EQ(Prefs::SeasonData(), "");
    const std::string id = Prefs::UserId();
    // The form of a random UUID: the third group begins with the version 4, the fourth with the
    // variant 8, 9, a or b.
    EXPECT_THAT(id, testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}"));
    // The identifier is made on the first read, so that read must also store it; otherwise a
    // second one would differ.
    EXPECT_EQ(Prefs::UserId(), id);
    EXPECT_EQ(GetText("UserId"), id);
}

TEST(PrefsTest, AValueThatMakesNoSenseIsCorrectedAndReported)
{
    // The corrected value isn't 0 everywhere: an experience of 0 for litter becomes 1, and -3 for
    // a spillage becomes 5.
    const struct { void (*set)(); const char* key; int stored; const char* error; } cases[] = {
        {[] { Prefs::SetUserEnergy(-1); }, "UserEnergy", 0, "UserEnergy unexpectedly negative"},
        {[] { Prefs::SetUserXp(-7); }, "UserXP", 0, "UserXp unexpectedly negative"},
        {[] { Prefs::SetCustomerProcessed(-1); }, "CustomerProcessed", 0, "CustomerProcessed unexpectedly negative"},
        {[] { Prefs::SetSleepingCustomerXp(-1); }, "SleepingCustomerXp", 0, "SleepingCustomerXp unexpectedly negative"},
        {[] { Prefs::SetCleanLitterXp(0); }, "CleanLitterXp", 1, "CleanLitterXp unexpectedly negative"},
        {[] { Prefs::SetCleanSplillageXp(-3); }, "CleanSplillageXp", 5, "CleanSplillageXp unexpectedly negative"},
    };
    for (const auto& c : cases)
    {
        Engine::LogCapture log;
        c.set();
        // The fallback of 99 is none of the expected values, so a setter that stores nothing fails
        // here.
        EXPECT_EQ(GetInt(c.key, 99), c.stored) << c.key;
        EXPECT_TRUE(log.Contains(c.error)) << c.key;
    }
    Prefs::SetUserCash(-5);
    EXPECT_EQ(GetFloat("UserCash", 99), 0);
    // Whole cash is cut off, not rounded: 12.99 gives 12, so the player isn't shown money that
    // isn't there.
    Prefs::SetUserCash(12.99f);
    EXPECT_EQ(Prefs::UserCash_int(), 12);
    // Volumes are held between 0 and 1: 1.4 reads as 1 and -0.2 as 0.
    Prefs::SetSoundVolLevel(1.4f);
    Prefs::SetMusicVolLevel(-0.2f);
    EXPECT_EQ(Prefs::SoundVolLevel(), 1);
    EXPECT_EQ(Prefs::MusicVolLevel(), 0);
}

TEST(PrefsTest, WhatIsStoredWronglyReadsAsTheDefault)
{
    // A switch stored as 2 reads as off, a language number out of range as English, and a text
    // that is no number as 0.
    Engine::Preferences::SetInt("HapticsEnabled", 2);
    Engine::Preferences::SetInt("SelectedLanguage", 99);
    Engine::Preferences::SetText("AnalyticsCustomEventAccumulatedRev", "much");
    EXPECT_FALSE(Prefs::HapticsEnabled());
    EXPECT_EQ(Prefs::SelectedLanguage(), LanguageType::English);
    EXPECT_EQ(Prefs::AnalyticsCustomEventAccumulatedRev(), 0);
    // 0.1 must come back as the same double; narrowed to a float on the way, it would no longer
    // compare equal.
    Prefs::SetAnalyticsCustomEventAccumulatedRev(0.1);
    EXPECT_EQ(Prefs::AnalyticsCustomEventAccumulatedRev(), 0.1);
    Prefs::Write("SHOP_NAME", "Corner"); // a literal is a text, though it would also convert to a switch
    EXPECT_EQ(Prefs::ShopName(), "Corner");
}

TEST(PrefsTest, SomeDefaultsFollowTheMoment)
{
    // Set through local time, so the expected texts hold in whatever time zone the test runs.
    Engine::Time::SetUtc(Engine::Time::FromLocal(*Engine::ParseDate("2026-03-01 07:05:09", "%Y-%m-%d %H:%M:%S")));
    EXPECT_EQ(Prefs::OrderTime(), "2026-03-01 07:05:09");
    EXPECT_EQ(Prefs::LastDateDailyTask(), "26-03-01");
    Prefs::SetUserLevel(2);
    EXPECT_FALSE(Prefs::IntroduceAds());
    // Nothing has been stored for either value, so the same reads give another answer once the
    // level goes from 2 to 3.
    Prefs::SetUserLevel(3);
    EXPECT_TRUE(Prefs::IntroduceAds());
    EXPECT_EQ(Prefs::LastDailyTaskUserLevel(), 3);

    Prefs::SetDefaultRemainingTime(720);
    EXPECT_EQ(Prefs::RemainingDayTime(), 720);
    Prefs::SetRemainingDayTime(37);
    // The default fills in a missing time but doesn't overwrite a running day: 37 stays 37.
    Prefs::SetDefaultRemainingTime(720);
    EXPECT_EQ(Prefs::RemainingDayTime(), 37);
}

TEST(PrefsTest, StatisticsAddUpUnderTheirNamesUntilTheyAreReset)
{
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::CustomersProcessed, 2);
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::CustomersProcessed, 2);
    Prefs::AddDayBaseStatsFloat(DayBasedStatsType::AdRevenue, 0.5f);
    // None is no statistic, and adding to it must not create a key, neither here nor in the reset
    // below.
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::None, 5);
    Prefs::AddLevelBaseStatsInt(LevelBasedStatsType::VipSpawned, 3);
    EXPECT_EQ(GetInt("DayCustomersProcessed"), 4);
    EXPECT_EQ(GetFloat("DayAdRevenue"), 0.5f);
    EXPECT_FALSE(Engine::Preferences::Has("DayNone"));
    Prefs::ResetDayBasePrefs();
    // With 99 as the fallback, a 0 shows that the reset writes zeros instead of removing the keys.
    EXPECT_EQ(GetInt("DayCustomersProcessed", 99), 0);
    EXPECT_EQ(GetFloat("DayAdRevenue", 99), 0);
    EXPECT_FALSE(Engine::Preferences::Has("DayNone"));
    // Statistics of the level outlast the reset of the day.
    EXPECT_EQ(GetInt("LevelVipSpawned"), 3);

    Prefs::AddCumulativeAdRev(AdType::Banner, 1);
    Prefs::AddCumulativeAdRev(AdType::TabBanner, 2);
    // Revenue of an undefined kind is left out of the total, which is 1 + 2 = 3 and not 7.
    Prefs::AddCumulativeAdRev(AdType::Undefined, 4);
    EXPECT_EQ(Prefs::GetCumulativeAdRev(), 3);
    EXPECT_EQ(GetFloat("Banner_cumulativeAdRev"), 1);
}

TEST(PrefsTest, TasksAreKeptUnderTheirNames)
{
    // The key is the prefix, the type and the task's own name; progress goes under the same key
    // with an underscore at the end, so the two don't overwrite each other.
    Prefs::SetKeyTaskEnum(KeyTaskType::SubMechanic, "Tip", KeyTaskStatus::Completed);
    Prefs::SetKeyTaskProgressInt(KeyTaskType::SubMechanic, 7, "Tip");
    Prefs::SetDailyTaskEnum(DailyTaskId::DailyEarn, DailyTaskStatus::Claimed);
    Prefs::SetDailTaskProgressFloat(DailyTaskId::DailyEarn, 2.5f);
    // The statuses are stored as numbers, Completed as 2 and Claimed as 3, so their order can't
    // change without misreading existing saves.
    EXPECT_EQ(GetInt("KeyTaskSubMechanicTip"), 2);
    EXPECT_EQ(GetInt("KeyTaskSubMechanicTip_"), 7);
    EXPECT_EQ(GetInt("DailyTaskDailyEarn"), 3);
    EXPECT_EQ(GetFloat("DailyTaskDailyEarn_"), 2.5f);
    // This task was not written, though another type has one of the same name, so the given
    // fallback comes back.
    EXPECT_EQ(Prefs::GetKeyTaskEnum(KeyTaskType::Mechanic, "Tip", KeyTaskStatus::Unlocked), KeyTaskStatus::Unlocked);
}

TEST(PrefsTest, SeenLicencesAreCountedForEachCategory)
{
    EXPECT_EQ(Prefs::GetObservedSubLicenses(ProductLicenseCategory::Deli_License), 0);
    Prefs::SetObservedSubLicenses(ProductLicenseCategory::Dairy_License, 3);
    // One text holds the counts of all eleven categories, by position; Dairy_License is the third.
    EXPECT_EQ(GetText("ObservedSubLicensesInCategory"), "0_0_3_0_0_0_0_0_0_0_0");
    Engine::Preferences::SetText("ObservedSubLicensesInCategory", "1_x_2");
    // Setting one count also repairs the text: the unreadable x becomes 0, the 2 stays in third
    // place, and the missing places are filled with zeros.
    Prefs::SetObservedSubLicenses(ProductLicenseCategory::Fruits_License, 5);
    EXPECT_EQ(GetText("ObservedSubLicensesInCategory"), "5_0_2_0_0_0_0_0_0_0_0");
}

TEST(PrefsTest, TheFirstCounterStandsWhereItWasPutUnlessThatCantBe)
{
    // Positions that can't be give the same place as no entry at all, while a text that doesn't
    // hold three numbers between commas gives the origin. Spaces and exponents are accepted.
    const struct { const char* stored; glm::vec3 read; } cases[] = {
        {nullptr, {1.5f, 0, 11.5f}}, {"4,0,9", {4, 0, 9}},     {"15,0,115", {1.5f, 0, 11.5f}}, {"0.2,0,0.3", {1.5f, 0, 11.5f}},
        {"4;0;9", {0, 0, 0}},        {"4,0", {0, 0, 0}},       {" 4, 0 ,9e0", {4, 0, 9}},
    };
    for (const auto& c : cases)
    {
        // The row without a text has to come first, because later rows leave the key set.
        if (c.stored) Engine::Preferences::SetText("DefaultCashCounterPosition", c.stored);
        EXPECT_EQ(Prefs::DefaultCashCounterPosition(), c.read) << (c.stored ? c.stored : "nothing");
    }
    Prefs::SetDefaultCashCounterRotation({0, 90.5f, 0});
    EXPECT_EQ(GetText("DefaultCashCounterRotation"), "0,90.5,0");
    EXPECT_EQ(Prefs::DefaultCashCounterRotation(), glm::vec3(0, 90.5f, 0));
}

TEST(PrefsTest, SocialLinksAreSettings)
{
    Engine::Settings::Set("linkPhotoNetwork", "https://photos.example/x");
    EXPECT_EQ(Prefs::SocialMediaLink(SocialMediaType::PhotoNetwork), "https://photos.example/x");
    // A kind without a link throws instead of yielding an empty address.
    EXPECT_THROW(Prefs::SocialMediaLink(SocialMediaType(3)), std::out_of_range);
}
