/*
 * Checks how tuning from a remote service reaches the features. Launch sets the answer, then
 * starts or restarts the game and lets time pass; Applied lists what SmartConfigService took over.
 * The game begins with the settings of a base, and some seconds later the answer replaces them or
 * leaves them as they were. One world lives through all launches of a test, so saved overrides and
 * timers carry over from one launch to the next.
 */
#include "engine/services/Services.h"
#include "engine/services/Settings.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/SmartConfigService.h"
#include "game/ordering/OrderSystem.h"
#include "tests/world/Managers.h"
#include "tests/world/TestWorld.h"

using namespace Marrowby;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

namespace
{
struct SmartConfigTest : testing::Test
{
    // Settings outlive the test, so a later one would otherwise start with this address and key.
    ~SmartConfigTest() override { for (const char* name : {"ConfigApiUrl", "ApiKey"}) Engine::Settings::Set(name, ""); }

    static SmartConfigService& Service() { return SmartConfigService::Get(); }
    static std::vector<std::string> Applied()
    {
        // Its size is also the next index to ask for; the walk ends at the first null.
        std::vector<std::string> settings;
        while (const SmartConfig* config = Service().GetSmartConfig(int(settings.size()))) settings.push_back(config->LogSettings());
        return settings;
    }
    /// Starts the game, which gets this answer.
    void Launch(std::optional<std::string> answer, double seconds = 11)
    {
        service.configs = std::move(answer);
        if (world) world->Restart();
        else world.emplace(BuildManagers);
        world->Advance(seconds);
    }

    Engine::LocalOffers& service = Engine::LocalServices::Current().tuning;
    std::optional<TestWorld> world;
};
}

TEST_F(SmartConfigTest, WhatTheServicesAnswerDoesntNameStaysAsShipped)
{
    const auto tuning = [](DeliverySystemConfig config) {
        // The labels are blanked on a copy, so only the tuned values are compared.
        config.testName = config.testVariant = "";
        return Engine::ToJsonText(config); };
    constexpr const char* kFile = "smart_configs.json";
    const std::string shipped =
        tuning(Engine::FromJson<DeliverySystemConfig>(Engine::LoadContentJson(kFile)["delivery_system_abtest"], kFile));
    Launch(std::nullopt, 1);
    EXPECT_THAT(Applied(), Contains("key:DeliverySystem"));
    EXPECT_EQ(tuning(OrderSystem::Get().deliverySystemConfig), shipped);
    // After 1 second the base is in force; by 11 the missing answer has emptied the list, yet the
    // delivery values remain those of the file.
    world->Advance(10);
    EXPECT_TRUE(Applied().empty());
    EXPECT_EQ(tuning(OrderSystem::Get().deliverySystemConfig), shipped);
}

TEST_F(SmartConfigTest, OneRequestFollowsTheAttributesAndItsSecretsStayOutOfTheLog)
{
    Engine::Settings::Set("ConfigApiUrl", "https://rules.example/config/v1/apps/7");
    Engine::Settings::Set("ApiKey", "open-sesame");
    Prefs::SetUserId(R"(a"b)");
    Engine::LocalServices::Current().events.attribution = Engine::Attribution{.network = "Posters", .costAmount = 0.25};
    Launch("{}", 9);
    EXPECT_THAT(Engine::LocalServices::Current().events.lines, Contains(testing::ContainsRegex("uaNetwork: Posters.*uaCostAmount: 0.25")));
    // After 9 seconds the attributes are logged but nothing is requested; 30 more bring exactly
    // one request.
    EXPECT_TRUE(service.requests.empty());
    world->Advance(30);
    ASSERT_EQ(service.requests.size(), 1u);
    EXPECT_EQ(service.requests[0].url, "https://rules.example/config/v1/apps/7");
    EXPECT_EQ(service.requests[0].body, R"({"userId": "a\"b"})");
    EXPECT_THAT(service.requests[0].headers, Contains(Pair("x-api-key", "open-sesame")));

    Engine::Settings::Set("ConfigApiUrl", "http://rules.example/"); // refused before anything is sent
    Engine::LocalServices::Current().events.attribution->network = "Radio";
    Launch(std::nullopt);
    EXPECT_TRUE(world->log.Contains("Error: Unsupported protocol"));
    for (const char* secret : {"open-sesame", "rules.example"}) EXPECT_FALSE(world->log.Contains(secret)) << secret;
    // The first known network is kept: the Radio of the second launch doesn't replace it.
    EXPECT_EQ(Prefs::UserUaChannelNetwork(), "Posters");
}

TEST_F(SmartConfigTest, EachRuleReachesItsFeature)
{
    // A number may come as text, as the 9 does. A null or unknown rule doesn't keep the others
    // from being applied, and a field that a named rule lacks takes a default.
    const char* answer = R"({
        "delivery_system_abtest": {"baseTime": 20}, "banner_abtest": {"introLevel": "9"}, "interstitials_abtest": {"customerCount": 8},
        "appopen_abtest": {"introSession": 4}, "rewarded_abtest": {"baseValueMultiplierEnergy": 1.5}, "key_tasks_abtest": null,
        "unknown": 1})";
    Launch(answer);
    const AdsManager& ads = AdsManager::Get();
    EXPECT_EQ(ads.BannerAdsConfig.introLevel, 9);
    EXPECT_EQ(ads.InterstitialAdsConfig.customerCount, 8);
    EXPECT_EQ(ads.AppOpenAdsConfig.introSession, 4);
    EXPECT_EQ(ads.RewardedAdsConfig.baseValueMultiplierEnergy, 1.5f);
    EXPECT_EQ(OrderSystem::Get().deliverySystemConfig.baseTime, 20);
    EXPECT_EQ(OrderSystem::Get().deliverySystemConfig.instantDeliveriesCount, 0); // the service's default
}

TEST_F(SmartConfigTest, ALevelProgressionInTheBaseOutlastsTheLoading)
{
    Prefs::SetBaseJson(R"({"levelProgression_abtest": {"levelManagementData": {"levelsData":
        [{"Shop_Level": 1}, {"Shop_Level": 2, "Experience_Cost": 100}]}}})");
    // A slow account draws out the loading that the progression has to survive.
    Engine::LocalServices::Current().account.script.seconds = 3;
    world.emplace();
    world->WaitForSplash();
    world->Advance(2);
    EXPECT_EQ(ShopDataManager::Get().GetShopLevelWiseXp(1).max, 100);
}

TEST_F(SmartConfigTest, WhatMakesNoSenseIsLoggedAndLeftOut)
{
    // An answer that can't be read as rules leaves the four of the base. One that can replaces
    // them, and a bad field costs only itself, so its rule still counts as applied: a level of -1
    // beside an empty rule gives 2. The interval of 0 is the exception: it fails its whole rule
    // and gives 0.
    const struct { const char *answer, *logged; size_t applied; } rows[] = {
        {"<html>", "Smart Config Response! ::", 4}, // the four of the base
        {"[]", "Smart Config Response! ::", 4},
        {R"({"banner_abtest": 5})", "Smart Config Response! ::", 4},
        {R"({"banner_abtest": {"introLevel": "high"}})", "banner_abtest: introLevel is \"high\", not a number: left out", 1},
        {R"({"banner_abtest": {"introLevel": -1}, "appopen_abtest": {}})", "introLevel is -1, not 0 to 1000000: left out", 2},
        {R"({"ad_display_interval": {"adInterval": 0}})", "Config [AdDisplayInterval] failed to set!", 0},
        {R"({"interstitials_abtest": {"cashReward": 2000000000}})", "cashReward is 2000000000, not 0 to 1000000: left out", 1},
        {R"({"rewarded_abtest": {"baseValueMultiplierCash": 101}})", "baseValueMultiplierCash is 101, not 0 to 100: left out", 1},
        {R"({"key_tasks_abtest": {"experienceType": "odd"}})", "Couldn't convert value 'odd' to enum KeyTasksExpType", 1},
        {R"({"daily_tasks_abtest": {"tasksJson": [{"Cash": -1}, {"Cash": []}, {}]}})", "daily_tasks_abtest: [0].Cash is -1, not 0 to 1000000: left out", 1}};
    for (const auto& row : rows)
    {
        Launch(row.answer);
        EXPECT_TRUE(world->log.Contains(row.logged)) << row.answer;
        EXPECT_EQ(Applied().size(), row.applied) << row.answer;
        EXPECT_EQ(AdsManager::Get().BannerAdsConfig.introLevel, 3) << row.answer;
        // Several rows expect the same message, so one left in the log would pass for the next.
        world->log.Clear();
    }
}

TEST_F(SmartConfigTest, ATestersOverrideLiftsTheMaskAndLastsUnlessItCantBeRead)
{
    service.script.works = false;
    Launch("{}");
    EXPECT_TRUE(service.requests.empty());
    // With the mask on VIP the advertisement interval isn't applied. Setting an override lifts the
    // mask, so the same call takes effect further down.
    Service().smartConfigKeys = SmartConfigKeys::VIP;
    Service().TestSmartConfigAdsFrequency();
    EXPECT_TRUE(Applied().empty());

    Service().TestSmartConfigs("banner_abtest", R"({"introLevel": 12})");
    Service().TestSmartConfigs("appopen_abtest", R"({"introSession": "never"})");
    Service().TestSmartConfigAdsFrequency();
    EXPECT_THAT(Applied(), ElementsAre("key:AdDisplayInterval, adInterval:60"));
    // The override of the banner outlives the restart. The one for app-open has a word where a
    // number belongs, so that rule is missing from the list.
    Launch("{}");
    EXPECT_THAT(Applied(), ElementsAre("key:BannerAd, enabled: true, introLevel: 12", HasSubstr("key:InterstitialAd"),
                                       HasSubstr("key:RewardedAd"), HasSubstr("key:VIP"), "key:DeliverySystem"));
}

TEST_F(SmartConfigTest, TheFiveMinutesOfBannerRevenueGoOnAtTheNextLaunch)
{
    Launch("{}", 135);
    // 135 and 165 seconds make the full 300, yet the time isn't up: some seconds of a launch do
    // not count, and 10 more cover them.
    Launch("{}", 165);
    EXPECT_FALSE(Service().canLogBannerRevenueEvent);
    world->Advance(10);
    EXPECT_TRUE(Service().canLogBannerRevenueEvent);
    Service().StartBannerRevenueEventTimer();
    world->Advance(15);
    EXPECT_FALSE(Service().canLogBannerRevenueEvent);
    // After 15 seconds 290 are saved as left, not 285, so saving goes in coarser steps than the
    // clock.
    EXPECT_EQ(Prefs::OffersBannerRevenueEventTimer(), 290);
}
