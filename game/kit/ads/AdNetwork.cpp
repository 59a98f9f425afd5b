/*
 * Keeps advertisements loaded through an AdService and passes on to AdsManager what happens to
 * them. Initialize subscribes to the service's reports and requests the first loads. From then on
 * Hear sorts the reports: a loaded unit is marked ready, a failed one hands over in LoadNext, and
 * one that is gone is replaced in OnGone. The state lives in one Supply per format, whose `index`
 * names the unit in use. Reports are matched against that unit, so `index` must not move while an
 * advertisement shows.
 */
#include "game/kit/ads/AdNetwork.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/kit/ads/AdsManager.h"

namespace Marrowby
{
using Engine::AdFormat;
using Engine::AdReport;

namespace
{
constexpr AdFormat kFormats[] = {AdFormat::Rewarded, AdFormat::Banner, AdFormat::Rectangle, AdFormat::Interstitial, AdFormat::AppOpen};
constexpr int kMostAppOpenTries = 10;
constexpr int kLongestPause = 60; // seconds between two tries for a collapsible banner

Engine::Task<> LetServicesStart()
{
    co_await Engine::Milliseconds(1500);
}

void SetVisible(AdFormat format, bool visible)
{
    if (format == AdFormat::Banner) AdsManager::BannerIsVisible = visible;
    else AdsManager::MrecIsVisible = visible;
}
}

AdNetwork::AdNetwork() : _servicesStarted(LetServicesStart()) {}

void AdNetwork::Initialize() { Start(this); }

// Static and with a Ref, because the component may be destroyed while the service starts. Two
// calls may both get past the wait; the test of isInitialized then lets only the first one
// subscribe.
Engine::Task<> AdNetwork::Start(Engine::Ref<AdNetwork> self)
{
    const bool works = co_await self->Service().Start(self->Setup());
    if (!works || !self || self->isInitialized) co_return;
    self->isInitialized = true;
    self->_reports = self->Service().onReport.Add([network = self.Get()](const AdReport& report) { network->Hear(report); });
    for (const AdFormat format : kFormats)
    {
        if (format == AdFormat::AppOpen && !AdsManager::UsesAppOpens()) continue;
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
    Service().Load(format, supply.units[supply.index], PlaceOf(format));
}

/// After a failure. Past the last unit, nothing is tried until somebody asks for the format again. Collapsible banners and app-open
/// advertisements are retried, because nobody asks for them again in time.
void AdNetwork::LoadNext(AdFormat format)
{
    Supply& supply = SupplyOf(format);
    ++supply.failures;
    // A collapsible banner keeps its unit and waits 1, 4, 9 seconds and so on: 49 after the
    // seventh failure in a row, 60 from the eighth.
    if (PlaceOf(format).isCollapsible)
        return Delay("LoadBanner", std::min(supply.failures * supply.failures, kLongestPause), [this, format] { Load(format); });

    // Hear has dropped reports for formats without units, so the divisor isn't 0. With three units
    // the index goes 0, 1, 2 and back to 0, where the other formats stop, while app-open goes
    // round until its eleventh failure in a row.
    supply.index = (supply.index + 1) % supply.units.size();
    if (format == AdFormat::AppOpen ? supply.failures <= kMostAppOpenTries : supply.index != 0) Load(format);
    else supply.isShown = false;
    // The service was asked to show the old unit, so the request is repeated for the new one.
    if (supply.isShown) Service().Show(format, supply.units[supply.index]);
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
    Service().Show(format, supply.units[supply.index]);
}

bool AdNetwork::ShowAppOpen()
{
    Supply& supply = SupplyOf(AdFormat::AppOpen);
    if (!supply.isLoading) supply.failures = 0;
    if (!Has(AdFormat::AppOpen, true)) return false;
    AdsManager::Get().HideAllBanners(true, true);
    Show(AdFormat::AppOpen);
    return true;
}

void AdNetwork::ShowSmall(AdFormat format)
{
    Supply& supply = SupplyOf(format);
    if (!isInitialized || supply.isShown || supply.units.empty()) return;
    // Marks the wish to show it, even before it has loaded; LoadNext relies on that.
    supply.isShown = true;
    SetVisible(format, true);
    if (!supply.isLoaded) Load(format);
    Service().Show(format, supply.units[supply.index]); // appears once it is loaded
}

void AdNetwork::HideSmall(AdFormat format)
{
    Supply& supply = SupplyOf(format);
    if (!isInitialized || !supply.isShown) return;
    supply.isShown = false;
    SetVisible(format, false);
    Service().Hide(format, supply.units[supply.index]);
}

void AdNetwork::DestroySmall(AdFormat format)
{
    Supply& supply = SupplyOf(format);
    if (!isInitialized || supply.units.empty()) return;
    Service().Hide(format, supply.units[supply.index]);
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
    // A late report about a unit that is no longer in use must not touch the state of the present
    // one. Revenue counts all the same.
    const bool isGivenUp = supply.units.empty() || supply.units[supply.index] != report.unit;
    if (isGivenUp && report.what != AdReport::What::Paid) return;
    switch (report.what)
    {
    case AdReport::What::Loaded: OnLoaded(report.format); break;
    case AdReport::What::NotLoaded:
        // Cleared first, because Load turns back while it is set.
        supply.isLoading = false;
        LoadNext(report.format);
        break;
    // A rewarded advertisement that is both earned and closed makes two such calls, this one with
    // true and the one in OnGone with false.
    case AdReport::What::Earned: AdsManager::Get().RewardedAdDismissed(true); break;
    case AdReport::What::Paid: ReportRevenue(Describe(report), _servicesStarted); break;
    case AdReport::What::Closed: OnGone(report.format, true); break;
    case AdReport::What::NotShown: OnGone(report.format, false); break;
    }
}

void AdNetwork::OnLoaded(AdFormat format)
{
    Supply& supply = SupplyOf(format);
    supply.isLoading = false;
    supply.isLoaded = true;
    supply.failures = 0;
    if (format == AdFormat::Banner) AdsManager::Get().BannerLoaded(*this);
    if (format == AdFormat::AppOpen) AdsManager::Get().CheckFirstTimeAppOpen();
}

void AdNetwork::OnGone(AdFormat format, bool wasShown)
{
    // An app-open that couldn't be shown counts as a failure and moves on to the next unit; the
    // other cases start again from the first.
    if (format == AdFormat::AppOpen && !wasShown) LoadNext(format);
    else
    {
        SupplyOf(format).index = 0;
        Load(format);
    }
    AdsManager& ads = AdsManager::Get();
    if (format == AdFormat::Rewarded) ads.RewardedAdDismissed(false);
    else if (format == AdFormat::AppOpen) ads.AppOpenDismissed(); // even if it couldn't open: the cloud waits for that
    else if (wasShown) ads.InterstitialDismissed();
}

Engine::Task<> AdNetwork::ReportRevenue(PaidImpression impression, Engine::Task<> servicesStarted)
{
    const bool hasPlacement = impression.type <= AdType::NativeAd;
    // Read before the wait, because another advertisement may have changed it by then. The
    // parameters are copies and the function is static, so it can finish after the component is
    // gone.
    const AdCallLocation location = hasPlacement ? AdsManager::Get().GetLastCallLocation(impression.type) : AdCallLocation::None;
    AdRevenueReport::Count(impression);
    co_await servicesStarted;
    AdRevenueReport::Tell(impression, location);
}
}
