/*
 * Keeps a Supply for each advertisement format: its units, the one in use and the state of that
 * one. Start fills the supplies and begins loading once the service has started. From then on the
 * service's reports arrive in Hear, which marks units as loaded, moves on after failures and
 * passes results to AdsManager. Rewarded and interstitial advertisements go through Has and Show,
 * banners and rectangles through ShowSmall, HideSmall and DestroySmall.
 */
#include "game/ads_analytics/AdNetwork.h"
#include "game/ads_analytics/AdsManager.h"
#include "game/ads_analytics/MonetizationExtensions.h"

namespace Marrowby
{
using Engine::AdFormat;
using Engine::AdReport;

namespace
{
constexpr AdFormat kFormats[] = {AdFormat::Rewarded, AdFormat::Banner, AdFormat::Rectangle, AdFormat::Interstitial};

void SetVisible(AdFormat format, bool visible)
{
    if (format == AdFormat::Banner) AdsManager::BannerIsVisible = visible;
    else AdsManager::MrecIsVisible = visible;
}
}

void AdNetwork::Initialize() { Start(this); }

Engine::Task<> AdNetwork::Start(Engine::Ref<AdNetwork> self)
{
    // While this waits, the object may be destroyed or a second call may finish first, so both are
    // checked afterwards.
    const bool works = co_await self->Service().Start();
    if (!works || !self || self->isInitialized) co_return;
    self->isInitialized = true;
    // Listening begins before the first Load, so that no report of it is missed.
    self->_reports = self->Service().onReport.Add([network = self.Get()](const AdReport& report) { network->Hear(report); });
    for (const AdFormat format : kFormats)
    {
        self->SupplyOf(format).units = self->UnitsOf(format);
        self->Load(format);
    }
    self->OnStarted();
}

void AdNetwork::Load(AdFormat format)
{
    Supply& supply = SupplyOf(format);
    if (supply.isLoading || supply.units.empty()) return;
    supply.isLoading = true;
    supply.isLoaded = false;
    Service().Load(format, supply.units[supply.index], PositionOf(format));
}

/// After a failure. Behind the last unit there is no further try until somebody asks for the format again.
void AdNetwork::LoadNext(AdFormat format)
{
    Supply& supply = SupplyOf(format);
    // With three units a failure leads from 0 to 1 and from 1 to 2, but from 2 back to 0, which
    // ends the tries. A single unit gives 0 at once.
    supply.index = (supply.index + 1) % supply.units.size();
    if (supply.index != 0) Load(format);
    else supply.isShown = false;
}

bool AdNetwork::Has(AdFormat format, bool doRequest)
{
    if (!isInitialized) return false;
    if (SupplyOf(format).isLoaded) return true;
    if (doRequest) Load(format);
    return false;
}

void AdNetwork::Show(AdFormat format)
{
    Supply& supply = SupplyOf(format);
    if (!supply.isLoaded) return Monetization::LogDebug("There is no advertisement to show");
    supply.isLoaded = false;
    Service().Show(supply.units[supply.index]);
}

void AdNetwork::ShowSmall(AdFormat format)
{
    Supply& supply = SupplyOf(format);
    if (!isInitialized || supply.isShown || supply.units.empty()) return;
    supply.isShown = true;
    SetVisible(format, true);
    if (!supply.isLoaded) Load(format);
    Service().Show(supply.units[supply.index]); // appears once it is loaded
}

void AdNetwork::HideSmall(AdFormat format)
{
    Supply& supply = SupplyOf(format);
    if (!isInitialized || !supply.isShown) return;
    supply.isShown = false;
    SetVisible(format, false);
    Service().Hide(supply.units[supply.index]);
}

void AdNetwork::DestroySmall(AdFormat format)
{
    Supply& supply = SupplyOf(format);
    if (!isInitialized || supply.units.empty()) return;
    // Hide needs the old index, so the reset comes after it. A late report for unit 1 then no
    // longer matches index 0, and Hear drops it.
    Service().Hide(supply.units[supply.index]);
    supply.isShown = supply.isLoaded = supply.isLoading = false;
    supply.index = 0;
}

void AdNetwork::ShowMrec()
{
    if (!isInitialized || SupplyOf(AdFormat::Rectangle).isShown) return;
    AdsManager::Get().HideAllBanners(true, false);
    ShowSmall(AdFormat::Rectangle);
}

void AdNetwork::Hear(const AdReport& report)
{
    Supply& supply = SupplyOf(report.format);
    if (supply.units[supply.index] != report.unit) return; // of a unit that was given up meanwhile
    AdsManager& ads = AdsManager::Get();
    switch (report.what)
    {
    case AdReport::What::Loaded:
        supply.isLoading = false;
        supply.isLoaded = true;
        if (report.format == AdFormat::Banner) ads.BannerLoaded(*this);
        break;
    case AdReport::What::NotLoaded:
        // Load returns early while isLoading is set, so the flag is cleared before LoadNext.
        supply.isLoading = false;
        LoadNext(report.format);
        // The index already names the next unit. After the last one LoadNext has cleared isShown,
        // and nothing is shown.
        if (supply.isShown) Service().Show(supply.units[supply.index]);
        break;
    case AdReport::What::Earned:
        ads.RewardedAdDismissed(true);
        break;
    case AdReport::What::Closed: OnGone(report.format, true); break;
    case AdReport::What::NotShown: OnGone(report.format, false); break;
    }
}

void AdNetwork::OnGone(AdFormat format, bool wasShown)
{
    SupplyOf(format).index = 0;
    Load(format);
    AdsManager& ads = AdsManager::Get();
    // Hear has already sent true if the reward was earned; the false sent on Closed is a separate
    // call.
    if (format == AdFormat::Rewarded) ads.RewardedAdDismissed(false);
    else if (wasShown) ads.InterstitialDismissed();
}
}
