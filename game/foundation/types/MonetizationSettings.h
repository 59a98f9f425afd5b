#pragma once
#include "engine/core/Fields.h"
#include "engine/services/AdConsent.h"
#include "engine/services/AdService.h"
#include "game/foundation/types/AnalyticsTypes.h"
#include <map>
#include <optional>
#include <vector>

namespace Marrowby
{
/// Test builds have the developers' tools.
ENGINE_ENUM(BuildType, Test, Production);
ENGINE_ENUM(BannerWidth, Full, Half);

/// How advertising and analytics are set up: `monetization.json` in the folder `content`, with a record for each platform. Identifiers
/// and keys come from the settings (engine/services/Settings.h).
struct MonetizationSettings
{
    static MonetizationSettings* Instance();

    static inline std::optional<BuildType> chosenBuildType; ///< overrides the file's; set it before the game starts
    BuildType buildType = BuildType::Production;

    // Which network serves what
    AdSdkType bannerAdSdkType{}, mrecAdSdkType{}, appOpenSdkType{};
    AdSdkType rewardedAdPriority{}; ///< asked first for every format that covers the game
    bool useDirectCollapsibleBanner = false;
    float minimumRamRequiredForMediation = 0; ///< GB
    void OverrideAllPrioritiesTo(AdSdkType prioritySdk);

    bool showBannerOnLoad = false, showAppOpenOnLoad = false, showAppOpenOnEditor = false;
    BannerWidth directBannerSize = BannerWidth::Full;
    Engine::AdPosition directBannerPos = Engine::AdPosition::Bottom, directMrecPos = Engine::AdPosition::BottomLeft;
    Engine::AdPosition mediationBannerPos = Engine::AdPosition::Bottom, mediationMrecPos = Engine::AdPosition::Bottom;
    bool useCustomMediationMrecPos = false;
    float screenRectPointX = 0.5f, screenRectPointY = 1; ///< shares of the screen
    bool showMrecOnLoadingScreen = false; ///< while the scene reloads
    bool testAds = false;

    bool showConsentMsg = false; ///< players in some countries are asked before the direct network starts
    bool tagForUnderAgeOfConsent = false;
    Engine::DebugGeography debugGeography = Engine::DebugGeography::Disabled;

    SDKType eventsSdkType = SDKType::None;
    float cloudAccumulatedMaxAdRev = 0.1f; ///< dollars that are reported to the cloud in one event
    bool showMonetizationLogs = false, showLogsOnToast = false;                             ///< of advertising
    bool showLogsOnEditor = false, showLogsOnDevice = false, showLogsOnAndroidToast = false; ///< of analytics

    ENGINE_FIELDS(buildType, bannerAdSdkType, mrecAdSdkType, appOpenSdkType, rewardedAdPriority, useDirectCollapsibleBanner,
                  minimumRamRequiredForMediation, showBannerOnLoad, directBannerPos, directMrecPos, mediationBannerPos,
                  mediationMrecPos, testAds, showConsentMsg, eventsSdkType, showMonetizationLogs, showLogsOnToast, showLogsOnEditor,
                  showLogsOnDevice, showLogsOnAndroidToast, showAppOpenOnLoad, showAppOpenOnEditor, directBannerSize,
                  useCustomMediationMrecPos, screenRectPointX, screenRectPointY, tagForUnderAgeOfConsent, debugGeography,
                  cloudAccumulatedMaxAdRev, showMrecOnLoadingScreen)

    // From the settings. The direct network has several units per format, the preferred one first.
    std::vector<std::string> bannerIds, mrecIds, interstitialIds, rewardedIds, appOpenIds;
    std::string mediationBannerId, mediationMrecId, mediationInterstitialId, mediationRewardedId, mediationAppOpenId, mediationSdkKey;
    std::vector<std::string> mediationTestAdvertisingIds, consentTestDeviceIds;
    std::string attributionGameDataToken;
    std::map<int, std::string> attributionLevelTokenDatas; ///< by the level that was completed
};
}
