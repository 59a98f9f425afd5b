/*
 * Builds the one set of advertising and analytics settings at the first call of Instance(). Load()
 * takes the platform's record from the content file, then settles the build type, then adds
 * identifiers and keys from the engine's settings. These come last and outside the try block, so
 * they are read even if the file fails. Later callers share the same object and see each other's
 * changes.
 */
#include "game/foundation/types/MonetizationSettings.h"
#include "engine/core/Numbers.h"
#include "engine/services/Settings.h"
#include "engine/storage/Json.h"
#include "game/foundation/Static.h"
#include "game/foundation/types/MonetizationExtensions.h"

namespace Marrowby
{
namespace
{
constexpr const char* kFile = "monetization.json";

Static<std::optional<MonetizationSettings>> s_Instance;

std::vector<std::string> Units(std::string_view name)
{
    std::vector<std::string> units;
    // Kept in a variable because the pieces are views into it. "a, ,b" gives a and b, in that
    // order.
    const std::string all = Engine::Settings::Text(name);
    for (const std::string_view unit : Engine::Split(all, ','))
        if (!Engine::Trimmed(unit).empty()) units.emplace_back(Engine::Trimmed(unit));
    return units;
}

MonetizationSettings Load()
{
    MonetizationSettings settings;
    // Every device that isn't Android reads the "ios" record.
    const char* platform = Monetization::IOSPlatform() ? "ios" : "android";
    try
    {
        const Engine::Json file = Engine::LoadContentJson(kFile);
        Engine::ReadAuthored(file.at(platform), settings, kFile);
    }
    catch (const std::exception& e)
    {
        // Logs directly, since Monetization::Write would call Instance() while it is still loading
        // and start Load() again.
        Engine::Log::Error("Advertising and analytics keep their defaults: {}", e.what());
        settings.buildType = BuildType::Production; // a damaged file must not hand out the cheats
    }
    // Comes after the catch block, so a chosen build type wins even over the fallback.
    settings.buildType = MonetizationSettings::chosenBuildType.value_or(settings.buildType);

    settings.bannerIds = Units("bannerIds");
    settings.mrecIds = Units("mrecIds");
    settings.interstitialIds = Units("interstitialIds");
    settings.rewardedIds = Units("rewardedIds");
    settings.mediationBannerId = Engine::Settings::Text("mediationBannerId");
    settings.mediationMrecId = Engine::Settings::Text("mediationMrecId");
    settings.mediationInterstitialId = Engine::Settings::Text("mediationInterstitialId");
    settings.mediationRewardedId = Engine::Settings::Text("mediationRewardedId");
    settings.attributionGameDataToken = Engine::Settings::Text("attributionGameDataToken");
    settings.appOpenIds = Units("appOpenIds");
    settings.mediationAppOpenId = Engine::Settings::Text("mediationAppOpenId");
    settings.mediationSdkKey = Engine::Settings::Text("mediationSdkKey");
    settings.mediationTestAdvertisingIds = Units("mediationTestAdvertisingIds");
    settings.consentTestDeviceIds = Units("consentTestDeviceIds");
    for (const std::string& entry : Units("attributionLevelTokens")) // "5: token"
    {
        // "5: token" is stored under 5. Entries without exactly one colon or with an unreadable
        // level are skipped, and the first of two entries for a level stays.
        const std::vector<std::string_view> halves = Engine::Split(entry, ':');
        const std::optional<int32_t> level = halves.size() == 2 ? Engine::ParseInt(halves[0]) : std::nullopt;
        if (level) settings.attributionLevelTokenDatas.emplace(*level, Engine::Trimmed(halves[1]));
    }
    return settings;
}
}

MonetizationSettings* MonetizationSettings::Instance()
{
    if (!s_Instance->has_value()) s_Instance = Load();
    return &**s_Instance;
}

void MonetizationSettings::OverrideAllPrioritiesTo(AdSdkType prioritySdk)
{
    // Changes the shared object in memory only; the file keeps its values.
    bannerAdSdkType = mrecAdSdkType = rewardedAdPriority = appOpenSdkType = prioritySdk;
}
}
