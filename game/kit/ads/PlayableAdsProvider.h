#pragma once
#include "engine/services/AdService.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/types/AdCallLocation.h"
#include <deque>
#include <span>

namespace Marrowby
{
/// The game's side of a network whose advertisements are small games, which also run offline. No placement uses it yet.
class PlayableAdsProvider : public AbstractSingleton<PlayableAdsProvider>
{
public:
    void ShowRewardedAd(AdCallLocation callLocation); ///< offline, its reward waits until the network knows about it
    void ShowInterstitial() { Play(Engine::AdFormat::Interstitial); }
    void ObserveNetwork(bool netAvailable) { _isUserConnected = netAvailable; }

    // From the network
    void OnUserEarnedReward(const std::string& id);
    void OnUserClaimedRewards(std::span<const std::string> ids); ///< that were earned offline

protected:
    void OnAwake() override;

private:
    Engine::Task<> Play(Engine::AdFormat format);
    void Hear(const Engine::AdReport& report);

    bool _isUserConnected = true;
    std::deque<AdCallLocation> _rewards; // the oldest first
    Engine::Subscription _reports;
};
}
