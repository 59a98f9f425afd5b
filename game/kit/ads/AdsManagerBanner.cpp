// The banner and the medium rectangle
#include "engine/services/Services.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/DirectAdNetwork.h"

namespace Marrowby
{
// The collapsible banner exists only on the direct network here, so that setting overrules
// bannerAdSdkType.
AdNetwork* AdsManager::BannerNetwork() const
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    return NetworkOf(settings.useDirectCollapsibleBanner ? AdSdkType::Direct : settings.bannerAdSdkType);
}

// Checks run from lasting conditions to passing ones. Tablets, low levels and a disabled
// configuration hide the banner, and so does a visible rectangle, which takes precedence.
void AdsManager::ShowBanner(AdCallLocation callLocation)
{
    const bool isTooEarly = Prefs::UserLevel() < BannerAdsConfig.introLevel;
    if (Engine::Services::ThisDevice().isTablet || isTooEarly || !BannerAdsConfig.enabled) return HideBanner();
    if (MrecIsVisible)
    {
        Monetization::LogDebug("Mrec is visible, hiding the banner");
        return HideBanner();
    }
    _lastBannerCallLocation = callLocation;
    // A block only stops the request and hides nothing itself; the methods that set these flags
    // call HideBanner for that. The location above is recorded even so.
    if (_blockBanners || _chainBlocksBanners) return Monetization::LogDebug("Banner is blocked");
    ReportExpected(AdType::Banner, callLocation);
    if (AdNetwork* network = BannerNetwork()) network->ShowBanner();
}

void AdsManager::HideBanner()
{
    // A collapsible banner can't be hidden.
    if (MonetizationSettings::Instance()->useDirectCollapsibleBanner) DestroyBanner();
    else if (AdNetwork* network = BannerNetwork()) network->HideBanner();
}

void AdsManager::DestroyBanner()
{
    if (AdNetwork* network = BannerNetwork()) network->DestroyBanner();
}

void AdsManager::HideAndBlockBanner()
{
    _blockBanners = true;
    HideBanner();
}

// Clears only its own flag. If the daily chain still blocks banners, ShowBanner stops at
// _chainBlocksBanners, and the reverse holds for BlockBannerForDailyChainRewards.
void AdsManager::ShowAndAllowBanner()
{
    _blockBanners = false;
    ShowBanner(AdCallLocation::Banner);
}

void AdsManager::BlockBannerForDailyChainRewards(bool status)
{
    _chainBlocksBanners = status;
    if (status) HideBanner();
    else ShowBanner(AdCallLocation::Banner);
}

void AdsManager::HideAllBanners(bool applyPreviousStatus, bool callFromAppOpen)
{
    // Copied before anything is hidden, because hiding may change the flags. With
    // applyPreviousStatus they are written back, so AppOpenDismissed can show the same views
    // again.
    const bool bannerWasVisible = BannerIsVisible, mrecWasVisible = MrecIsVisible;
    HideBanner();
    // Goes to the network directly: the HideMrec of this class could call ShowBanner and undo the
    // line above.
    if (AdNetwork* network = NetworkOf(MonetizationSettings::Instance()->mrecAdSdkType)) network->HideMrec();
    if (applyPreviousStatus)
    {
        BannerIsVisible = bannerWasVisible;
        MrecIsVisible = mrecWasVisible;
    }
    if (callFromAppOpen) ShowingAppOpen = true;
}

void AdsManager::CheckShowBannerOnLoad()
{
    if (!MonetizationSettings::Instance()->showBannerOnLoad) return;
    Monetization::LogDebug("AdsManager: Calling ShowBanner() on Load");
    ShowBanner(AdCallLocation::Banner);
}

void AdsManager::BannerLoaded(const AdNetwork& network)
{
    // Both networks may report a loaded banner; only the one that BannerNetwork currently selects
    // may trigger the display.
    if (&network == BannerNetwork()) CheckShowBannerOnLoad();
}

// The medium rectangle

void AdsManager::ShowMrec(AdCallLocation adCallLocation)
{
    if (_blockMrecs) return Monetization::LogDebug("AdsManager: ShowMrecCall: Mrecs are blocked");
    // AppOpenDismissed passes this location on when it shows the rectangle again.
    _lastMrecCallLocation = adCallLocation;
    if (AdNetwork* network = NetworkOf(MonetizationSettings::Instance()->mrecAdSdkType)) network->ShowMrec();
}

void AdsManager::HideMrec()
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    if (AdNetwork* network = NetworkOf(settings.mrecAdSdkType)) network->HideMrec();
    // Must follow the network's HideMrec, since ShowBanner hides the banner for as long as
    // MrecIsVisible is true.
    if (BannerIsVisible || settings.showBannerOnLoad) ShowBanner(AdCallLocation::Banner);
}

void AdsManager::DestroyMrec()
{
    if (AdNetwork* network = NetworkOf(MonetizationSettings::Instance()->mrecAdSdkType)) network->DestroyMrec();
}

void AdsManager::RepositionMrec(Engine::AdPosition newPos)
{
    MonetizationSettings& settings = *MonetizationSettings::Instance();
    if (settings.mrecAdSdkType != AdSdkType::Direct || settings.directMrecPos == newPos) return;
    // Stored before the old rectangle is destroyed, because DirectAdNetwork::PlaceOf reads the
    // position from the settings. Nothing is shown again here.
    settings.directMrecPos = newPos;
    DestroyMrec();
}
}
