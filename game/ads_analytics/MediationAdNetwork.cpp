/*
 * Supplies AdNetwork with what is particular to the mediated service: at most one unit a format,
 * the positions and the event raised after the start. With a single unit a failed load isn't
 * followed by another until the format is asked for again.
 */
#include "game/ads_analytics/MediationAdNetwork.h"
#include "engine/services/Services.h"
#include "game/ads_analytics/AdsManager.h"
#include "game/ads_analytics/MonetizationSettings.h"

namespace Marrowby
{
using Engine::AdFormat;

Engine::AdService& MediationAdNetwork::Service() const { return Engine::Services::MediatedAds(); }

std::vector<std::string> MediationAdNetwork::UnitsOf(AdFormat format) const
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    // An empty identifier becomes an empty list, not a list with one empty name: Load and
    // ShowSmall do nothing for a format without units.
    const auto unit = [](const std::string& id) { return id.empty() ? std::vector<std::string>() : std::vector{id}; };
    switch (format)
    {
    case AdFormat::Banner: return settings.useDirectCollapsibleBanner ? std::vector<std::string>() : unit(settings.mediationBannerId);
    case AdFormat::Rectangle: return unit(settings.mediationMrecId);
    case AdFormat::Interstitial: return unit(settings.mediationInterstitialId);
    case AdFormat::Rewarded: return unit(settings.mediationRewardedId);
    }
    return {};
}

Engine::AdPosition MediationAdNetwork::PositionOf(AdFormat format) const
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    return format == AdFormat::Rectangle ? settings.mediationMrecPos : settings.mediationBannerPos;
}

void MediationAdNetwork::OnStarted() { AdsManager::OnMediationInitSuccess.Raise(); }
}
