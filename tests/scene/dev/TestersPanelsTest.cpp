/*
 * Works the A/B, json and smart config testers through their buttons and text fields, then checks
 * the values that the game itself reads. The panels differ in when a choice counts: A/B variants
 * and smart configs act at once, whereas a testing json waits for a restart. RestartByTheButton
 * therefore takes the world through a real quit and relaunch, and what still holds afterwards must
 * have been saved.
 */
#include "engine/Relaunch.h"
#include "engine/storage/Json.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/economy/remote/RemoteServicesManager.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/SmartConfigService.h"
#include "game/scene/SmartConfigs.h"
#include "tests/scene/dev/Developer.h"
#include "tests/world/OwnTables.h"

namespace Marrowby
{
using Developer::Reads;
using Engine::Tap;

namespace
{
struct TestersPanelsTest : Developer::UsesTestBuild, testing::Test
{
    TestersPanelsTest() { world.WaitForSplash(); }
    void Open(const char* tester)
    {
        Developer::Press(world, tester);
        world.Advance(0.3);
    }
    void RestartByTheButton()
    {
        // The button only quits and leaves a request to be launched again. The test takes that
        // request and restarts the world itself.
        Tap("Restart Game");
        EXPECT_TRUE(world.App().HasQuit());
        EXPECT_TRUE(Engine::Relaunch::TakeRequest());
        world.Restart();
        world.WaitForSplash();
    }
    static TipJarExpType TipJar() { return JsonABTestManager::Get().GetFetchedTest<TipJarAbTest>()->experienceType; }

    TestWorld world;
};
}

TEST_F(TestersPanelsTest, AChosenOrTypedVariantActsAtOnceAndTheOtherTestsStay)
{
    int told = 0;
    Open("A/B Tester");
    const Engine::Subscription listening = RemoteServicesManager::Get().onAbTestFetched.Add([&] { ++told; });
    // Choosing a variant changes nothing yet, so the value is still 0. The first Apply makes it 10
    // and tells the listener; the second finds no selection, so the count of calls stays at 1.
    Tap("Variant", 2);
    EXPECT_EQ(ABTestData::GetABTestIntValue(ABTestType::CashRewardScaled), 0);
    Tap("Apply");
    Tap("Apply"); // nothing is selected any more
    EXPECT_EQ(ABTestData::GetABTestIntValue(ABTestType::CashRewardScaled), 10);
    EXPECT_EQ(Reads("Applied Value: <color=#5F07D7>test_cash_reward_10<"), 1);
    EXPECT_EQ(told, 1);

    constexpr int kEconomyCard = 25;
    // The spaces around the name are there to be trimmed: the variant is expected without them.
    Developer::Type(world, "Selected", " new_progression_data ", kEconomyCard);
    Tap("Apply All");
    EXPECT_EQ(ABTestData::GetVariant(ABTestType::EconomyDataSet), "new_progression_data");
    EXPECT_EQ(Prefs::PreviousEconomyDataSetValue(), 6);
    EXPECT_TRUE(Prefs::EconomyDataSetPreviouslyChanged());
    EXPECT_EQ(told, 2);
}

TEST_F(TestersPanelsTest, ATestingJsonHoldsFromTheRestartUntilItIsReset)
{
    Open("Json Tester");
    Tap("TipJar");
    Developer::Type(world, "Json", "{broken");
    Tap("Apply");
    EXPECT_EQ(Reads("Invalid JSON for TipJar"), 1);
    EXPECT_FALSE(Prefs::ApplyABTestTestingJsons());

    Tap("Previous Variant"); // from the first to the last
    Tap("Apply");
    EXPECT_EQ(Reads("Restart Game To Apply Changes"), 1);
    EXPECT_EQ(TipJar(), TipJarExpType::improved);
    RestartByTheButton();
    EXPECT_EQ(TipJar(), TipJarExpType::current);

    Open("Json Tester");
    Tap("TipJar");
    EXPECT_EQ(Reads("Testing Json Applied"), 1);
    EXPECT_EQ(Reads("{\n  \"testName\": \"tipJar\",\n  \"testVariant\": \"classic\","), 1);
    Tap("Reset Testing Json");
    // Plants a server json that says current. If Reset Server Json left it in place, the tip jar
    // would not be back at improved after the restart.
    Prefs::SetABTestServerSavedJson(JsonABTestType::TipJar, R"({"experienceType": "current"})");
    Tap("Reset Server Json");
    Tap("Testing");
    EXPECT_FALSE(Prefs::ApplyABTestTestingJsons());
    EXPECT_EQ(Prefs::GetABTestTestingJson(JsonABTestType::TipJar), "");
    RestartByTheButton();
    EXPECT_EQ(TipJar(), TipJarExpType::improved);
}

TEST_F(TestersPanelsTest, ASmartConfigActsAtOnceAndLastsUntilItIsResetUnlessItMakesNoSense)
{
    // Gives the second variant of BannerAd an introLevel of 1, which differs from the usual 3, so
    // that applying it can be seen. Next Variant moves from index 0 to this one.
    const OwnTables tables{{"smart_config_variants.json", "BannerAd/1/introLevel", 1}};
    const auto bannersFrom = [] { return AdsManager::Get().BannerAdsConfig.introLevel; };
    Open("Smart Config Tester");
    Tap("BannerAd");
    Tap("Next Variant");
    Tap("Apply");
    EXPECT_EQ(bannersFrom(), 1);
    // Well formed json, but a negative level is refused. The variant applied before stays in force
    // and is the one that survives the restart.
    Developer::Type(world, "Json", R"({"introLevel": -4})");
    Tap("Apply");
    EXPECT_EQ(Reads("Invalid JSON for BannerAd"), 1);
    RestartByTheButton();
    EXPECT_EQ(bannersFrom(), 1);

    Open("Smart Config Tester");
    Tap("BannerAd");
    EXPECT_EQ(Reads("\"introLevel\": 1"), 1);
    Tap("Reset Testing Json");
    RestartByTheButton();
    EXPECT_EQ(bannersFrom(), 3);
}

TEST_F(TestersPanelsTest, EveryVariantThatIsOfferedForASmartConfigCanBeApplied)
{
    const Engine::Json offered = Engine::LoadContentJson("smart_config_variants.json");
    for (const auto& [name, variants] : offered.items())
    {
        // A name in the table that is no SmartConfigKeys value makes value() throw, which fails
        // the test as well.
        const std::string member(JsonMemberOf(Engine::ParseEnum<SmartConfigKeys>(name).value()));
        // An empty optional means that the variant was accepted.
        for (const Engine::Json& variant : variants)
            EXPECT_EQ(SmartConfigService::Get().TestSmartConfigs(member, variant.dump()), std::nullopt);
    }
}
}
