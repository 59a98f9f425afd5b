/*
 * Loads a playable advertisement on request, shows it once it has loaded and sees to its reward.
 * ShowRewardedAd starts the load through Play, and Hear receives the service's reports and shows
 * the advertisement or passes on the reward. The queue _rewards links the two ways of paying:
 * while it is empty AdsManager is told at once, otherwise the reward waits for
 * OnUserClaimedRewards.
 */
#include "game/kit/ads/PlayableAdsProvider.h"
#include "engine/services/Services.h"
#include "game/economy/Purse.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/ads/AdsManager.h"

namespace Marrowby
{
namespace
{
constexpr int kOfflineReward = 10; // of cash or energy
}

void PlayableAdsProvider::OnAwake()
{
    _reports = Engine::Services::PlayableAds().onReport.Add([this](const Engine::AdReport& report) { Hear(report); });
}

void PlayableAdsProvider::ShowRewardedAd(AdCallLocation callLocation)
{
    // Remembers the place only while the player is offline, since the claim later brings ids but
    // no places.
    if (!_isUserConnected) _rewards.push_back(callLocation);
    Play(Engine::AdFormat::Rewarded);
}

Engine::Task<> PlayableAdsProvider::Play(Engine::AdFormat format)
{
    Engine::AdService& network = Engine::Services::PlayableAds();
    // The service has to start before it can load. If it fails, nothing is shown and a place
    // queued above stays in the queue.
    if (co_await network.Start({})) network.Load(format, "playable");
    else Engine::Log::Error("The playable advertisements failed to initialize");
}

void PlayableAdsProvider::Hear(const Engine::AdReport& report)
{
    if (report.what == Engine::AdReport::What::Earned) OnUserEarnedReward(report.unit);
    if (report.what != Engine::AdReport::What::Loaded) return;
    // Set before Show, so that the block is in force when the advertisement opens.
    AdsManager::Get().BlockNextAppOpen();
    Engine::Services::PlayableAds().Show(report.format, report.unit);
}

void PlayableAdsProvider::OnUserEarnedReward(const std::string& id)
{
    Engine::Log::Info("A playable advertisement has earned its reward: {}", id);
    // With places waiting, the reward isn't paid here, or it would be paid again when claimed.
    if (_rewards.empty()) AdsManager::Get().RewardedAdDismissed(true);
}

void PlayableAdsProvider::OnUserClaimedRewards(std::span<const std::string> ids)
{
    for (const std::string& id : ids)
    {
        Engine::Log::Info("The reward of a playable advertisement is claimed: {}", id);
        // Ids beyond the number of waiting places are logged but pay nothing.
        if (_rewards.empty()) continue;
        // The oldest place goes with the first id; the ids themselves aren't matched to places.
        const AdCallLocation location = _rewards.front();
        _rewards.pop_front();
        // FreeCash pays cash, and the two places below pay energy. Another place pays nothing but
        // has already left the queue.
        if (location == AdCallLocation::FreeCash) Purse::AddCash(kOfflineReward, CashSourceType::FreeCash);
        if (location == AdCallLocation::InstantDelivery || location == AdCallLocation::FreeEnergy)
            Purse::AddEnergy(kOfflineReward, EnergySourceType::ExtraEnergy);
    }
}
}
