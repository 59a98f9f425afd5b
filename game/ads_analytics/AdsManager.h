/*
 * Gives the rest of the game one place to ask for banners, rewarded advertisements and
 * interstitials. Callers name the moment with an AdCallLocation, and the two calls that can pay a
 * reward report back through a callback instead of a return value.
 */
#pragma once
#include "engine/core/NotBuilt.h"
#include "game/ads_analytics/AdCallLocation.h"
#include "game/foundation/AbstractSingleton.h"
#include <functional>

namespace Marrowby
{
/// Decides when advertisements are shown.
class AdsManager : public AbstractSingleton<AdsManager>
{
public:
    void HideAndBlockBanner() { NOT_BUILT("the banner"); }
    void ShowAndAllowBanner() { NOT_BUILT("the banner"); }
    void ShowBanner(AdCallLocation location) { NOT_BUILT("the banner"); }
    void HideBanner() { NOT_BUILT("the banner"); }

    /// Answers with whether the reward was earned.
    void PlayRewardedAd(AdCallLocation location, const std::function<void(bool)>& onCompleted)
    {
        NOT_BUILT("rewarded advertisements");
        // The answer comes before this method returns, so the caller's state must be ready by
        // then. The callback must not be empty.
        onCompleted(false);
    }
    bool InterstitialAdAvailable() const { NOT_BUILT("advertisements between moments of play"); return false; }
    void PlayRewardedInterstitialAd(AdCallLocation location, const std::function<void(bool)>& onCompleted)
    {
        NOT_BUILT("advertisements between moments of play");
        onCompleted(false);
    }
    bool isRewardedInterstitial = false; ///< the next one pays

protected:
    void OnAwake() override {}
};
}
