#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"
#include "engine/services/AdService.h"
#include <array>

namespace Marrowby
{
/// One of the two networks that serve the game: keeps an advertisement of each format at hand and tells AdsManager what became of it.
/// A unit that has nothing to show hands over to the format's next one.
class AdNetwork : public Engine::Component
{
public:
    bool isInitialized = false; ///< before, there is nothing to show
    virtual void Initialize();

    // With `doRequest` one is loaded when there is none.
    bool HasInterstitial(bool doRequest) { return Has(Engine::AdFormat::Interstitial, doRequest); }
    bool HasRewarded(bool doRequest) { return Has(Engine::AdFormat::Rewarded, doRequest); }
    void ShowInterstitial() { Show(Engine::AdFormat::Interstitial); }
    void ShowRewardedAd() { Show(Engine::AdFormat::Rewarded); }

    void ShowBanner() { ShowSmall(Engine::AdFormat::Banner); }
    void HideBanner() { HideSmall(Engine::AdFormat::Banner); }
    void DestroyBanner() { DestroySmall(Engine::AdFormat::Banner); }
    void ShowMrec();
    void HideMrec() { HideSmall(Engine::AdFormat::Rectangle); }
    void DestroyMrec() { DestroySmall(Engine::AdFormat::Rectangle); }

protected:
    virtual Engine::AdService& Service() const = 0;
    virtual std::vector<std::string> UnitsOf(Engine::AdFormat format) const = 0;
    virtual Engine::AdPosition PositionOf(Engine::AdFormat format) const = 0;
    virtual void OnStarted() = 0;

private:
    struct Supply
    {
        std::vector<std::string> units;
        size_t index = 0;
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
    void OnGone(Engine::AdFormat format, bool wasShown);

    std::array<Supply, 4> _supplies; // by format
    Engine::Subscription _reports;
};
}
