#pragma once
#include "engine/objects/Component.h"
#include "engine/services/AdService.h"
#include "game/kit/ads/AdRevenueReport.h"
#include <array>

namespace Marrowby
{
/// One of the two networks that serve the game: keeps an advertisement of each format at hand and tells AdsManager what became of it.
/// A unit that has nothing to show hands over to the format's next one.
class AdNetwork : public Engine::Component
{
public:
    AdNetwork();

    bool isInitialized = false; ///< until then, there is nothing to show
    void Initialize();

    // With `doRequest`, one is loaded if there is none.
    bool HasInterstitial(bool doRequest) { return Has(Engine::AdFormat::Interstitial, doRequest); }
    bool HasRewarded(bool doRequest) { return Has(Engine::AdFormat::Rewarded, doRequest); }
    void ShowInterstitial() { Show(Engine::AdFormat::Interstitial); }
    void ShowRewardedAd() { Show(Engine::AdFormat::Rewarded); }
    bool ShowAppOpen(); ///< false if it has none: then one is loaded

    void ShowBanner() { ShowSmall(Engine::AdFormat::Banner); }
    void HideBanner() { HideSmall(Engine::AdFormat::Banner); }
    void DestroyBanner() { DestroySmall(Engine::AdFormat::Banner); }
    void ShowMrec();
    void HideMrec() { HideSmall(Engine::AdFormat::Rectangle); }
    void DestroyMrec() { DestroySmall(Engine::AdFormat::Rectangle); }

protected:
    virtual Engine::AdService& Service() const = 0;
    virtual std::vector<std::string> UnitsOf(Engine::AdFormat format) const = 0;
    virtual Engine::AdService::Setup Setup() const = 0;
    virtual Engine::AdPlace PlaceOf(Engine::AdFormat format) const = 0;
    virtual PaidImpression Describe(const Engine::AdReport& paid) const = 0;
    virtual void OnStarted() {}

private:
    struct Supply
    {
        std::vector<std::string> units;
        size_t index = 0;
        int failures = 0; // in a row
        bool isLoading = false, isLoaded = false, isShown = false;
    };

    static Engine::Task<> Start(Engine::Ref<AdNetwork> self);
    Supply& SupplyOf(Engine::AdFormat format) { return _supplies[size_t(format)]; }
    void Load(Engine::AdFormat format);
    void LoadNext(Engine::AdFormat format);
    bool Has(Engine::AdFormat format, bool doRequest);
    void Show(Engine::AdFormat format);
    void ShowSmall(Engine::AdFormat format);
    void HideSmall(Engine::AdFormat format);
    void DestroySmall(Engine::AdFormat format);
    void Hear(const Engine::AdReport& report);
    void OnLoaded(Engine::AdFormat format);
    static Engine::Task<> ReportRevenue(PaidImpression impression, Engine::Task<> servicesStarted);
    void OnGone(Engine::AdFormat format, bool wasShown);

    std::array<Supply, 5> _supplies; // by format
    Engine::Subscription _reports;
    Engine::Task<> _servicesStarted; // those that revenue is reported to
};
}
