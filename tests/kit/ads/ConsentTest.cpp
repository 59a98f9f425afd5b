/*
 * Tests the way from the country a lookup returns to the consent question and the start of the
 * direct network. The country and the consent script are set before the world is built, since its
 * start reads them. The last test checks the tiers of countries by themselves.
 */
#include "engine/storage/Storage.h"
#include "engine/ui/Tap.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/kit/ads/Countries.h"
#include "game/kit/ads/DirectAdNetwork.h"
#include "tests/kit/ads/AdsWorld.h"
#include "tests/texts/Words.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
namespace
{
bool HasDirectStarted() { return Engine::World::Current().Find<DirectAdNetwork>()->isInitialized; }
bool AsksNow() { return std::ranges::count(Engine::ShownTexts(), "ConsentQuestion"_text) > 0; }
}

TEST(ConsentTest, APlayerInEuropeIsAskedOnceAndTheNetworkStartsEitherWay)
{
    // The line break at the end must be cut off before the code is understood.
    Engine::LocalServices::Current().place.country = "DE\r\n";
    TestWorld world;
    ASSERT_TRUE(world.AdvanceUntil(AsksNow, 3));
    world.Advance(5);
    // As long as the question is open, the direct network waits.
    EXPECT_FALSE(HasDirectStarted());
    Engine::Tap("ConsentNo");
    world.WaitForSplash();
    EXPECT_TRUE(HasDirectStarted());
    EXPECT_EQ(Engine::LocalAdConsent::Allowed(), false);
    EXPECT_EQ(Prefs::CountyTier(), UserTierType::Tier1);

    // The answer outlives the restart, so the question stays away and the network starts without
    // it.
    world.Restart();
    EXPECT_FALSE(world.AdvanceUntil(AsksNow, 5));
    EXPECT_TRUE(HasDirectStarted());
}

TEST(ConsentTest, OnlyTwoLettersAreACountryAndAFailureLeavesTheOtherNetworkToServe)
{
    // An answer that isn't two letters is not kept. The last row keeps its country, but the
    // consent fails and the direct network stays off.
    const struct { const char* answer; bool consentWorks; std::optional<std::string> kept; bool starts; } rows[] = {
        {"US", true, "US", true}, {"fr\n", true, "fr", true}, {"<html>Log in</html>", true, {}, false}, {"", true, {}, false},
        {"FR", false, "FR", false}};
    for (const auto& row : rows)
    {
        // Each row needs empty storage, or the country kept by the row before would count.
        Engine::Storage::OpenInMemory();
        Engine::LocalServices::Reset();
        ResetStatics();
        Engine::LocalServices::Current().place.country = row.answer;
        Engine::LocalServices::Current().consent.script.works = row.consentWorks;
        AdsWorld world;
        world.Begin();
        EXPECT_EQ(Prefs::UserCountryCode(), row.kept) << row.answer;
        EXPECT_EQ(HasDirectStarted(), row.starts) << row.answer;
        EXPECT_EQ(Engine::Preferences::Has("IsNotEuorup"), row.starts) << row.answer;
        EXPECT_TRUE(world.ads->RewardedAdAvailable()) << row.answer;
    }
}

TEST(ConsentTest, CountriesHaveTheirTiers)
{
    using enum UserTierType;
    // Codes are compared exactly, so "gb" falls to Tier3 although "GB" is Tier1. IQ is the one row
    // where the flag matters: Tier2 with true, Tier3 with false.
    const struct { const char* country; UserTierType fresh, kept; } rows[] = {
        {"US", US, US}, {"GB", Tier1, Tier1}, {"gb", Tier3, Tier3}, {"ZA", Tier2, Tier2}, {"IQ", Tier2, Tier3}, {"T ", Tier3, Tier3}};
    for (const auto& row : rows)
    {
        EXPECT_EQ(TierOf(row.country, true), row.fresh) << row.country;
        EXPECT_EQ(TierOf(row.country, false), row.kept) << row.country;
    }
}
}
