#pragma once
#include "engine/core/Fields.h"
#include "engine/services/AdService.h"
#include "game/ads_analytics/AnalyticsTypes.h"
#include <vector>

namespace Marrowby
{
/// Test builds have the developers' tools.
ENGINE_ENUM(BuildType, Test, Production);

/// How advertising and analytics are set up: `monetization.json` in the folder `content`, with a record for each platform. Identifiers
/// and keys come from the settings (engine/services/Settings.h).
struct MonetizationSettings
{
    static MonetizationSettings* Instance();

    BuildType buildType = BuildType::Test;

    // Which network serves what
    AdSdkType bannerAdSdkType{}, mrecAdSdkType{}, appOpenSdkType{};
    AdSdkType rewardedAdPriority{}; ///< asked first for all that cover the game
    bool useDirectCollapsibleBanner = false;
    float minimumRamRequiredForMediation = 0; ///< GB
    void OverrideAllPrioritiesTo(AdSdkType prioritySdk);

    bool showBannerOnLoad = false;
    Engine::AdPosition directBannerPos = Engine::AdPosition::Bottom, directMrecPos = Engine::AdPosition::BottomLeft;
    Engine::AdPosition mediationBannerPos = Engine::AdPosition::Bottom, mediationMrecPos = Engine::AdPosition::Bottom;
    bool testAds = false;
    bool showConsentMsg = false; ///< players in some countries are asked before the direct network starts

    SDKType eventsSdkType = SDKType::None;
    bool showMonetizationLogs = false, showLogsOnToast = false;                             ///< of advertising
    bool showLogsOnEditor = false, showLogsOnDevice = false, showLogsOnAndroidToast = false; ///< of analytics

    ENGINE_FIELDS(buildType, bannerAdSdkType, mrecAdSdkType, appOpenSdkType, rewardedAdPriority, useDirectCollapsibleBanner,
                  minimumRamRequiredForMediation, showBannerOnLoad, directBannerPos, directMrecPos, mediationBannerPos,
                  mediationMrecPos, testAds, showConsentMsg, eventsSdkType, showMonetizationLogs, showLogsOnToast, showLogsOnEditor,
                  showLogsOnDevice, showLogsOnAndroidToast)

    // From the settings. The direct network has several units a format, the preferred one first.
    std::vector<std::string> bannerIds, mrecIds, interstitialIds, rewardedIds;
    std::string mediationBannerId, mediationMrecId, mediationInterstitialId, mediationRewardedId;
    std::string attributionGameDataToken;
};
}
