/*
 * Supplies AdNetwork with what is particular to the direct service: its units, its positions and
 * the event raised after the start. ShowConsentAndInitialize is the way in, and it reaches
 * Initialize only when the settings ask for no consent message.
 */
#include "game/ads_analytics/DirectAdNetwork.h"
#include "engine/services/Services.h"
#include "game/ads_analytics/AdsManager.h"
#include "game/ads_analytics/MonetizationExtensions.h"
#include "game/ads_analytics/MonetizationSettings.h"

namespace Marrowby
{
using Engine::AdFormat;

void DirectAdNetwork::ShowConsentAndInitialize()
{
    if (MonetizationSettings::Instance()->showConsentMsg)
    {
        NOT_BUILT("asking the player for consent to advertising"); // without it the network may not start
        return;
    }
    Initialize();
}

Engine::AdService& DirectAdNetwork::Service() const { return Engine::Services::DirectAds(); }

std::vector<std::string> DirectAdNetwork::UnitsOf(AdFormat format) const
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    // In test mode a single test unit replaces the whole list, so AdNetwork has no second unit to
    // turn to after a failure.
    const auto units = [&](const std::vector<std::string>& own, AdType type) {
        return settings.testAds ? std::vector{Monetization::GetDirectTestID(type)} : own; };
    switch (format)
    {
    case AdFormat::Banner: return units(settings.bannerIds, AdType::Banner);
    case AdFormat::Rectangle: return units(settings.mrecIds, AdType::Mrec);
    case AdFormat::Interstitial: return units(settings.interstitialIds, AdType::Interstitial);
    case AdFormat::Rewarded: return units(settings.rewardedIds, AdType::Rewarded);
    }
    return {};
}

Engine::AdPosition DirectAdNetwork::PositionOf(AdFormat format) const
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    // AdNetwork asks for a position with each load, so formats other than the rectangle get the
    // banner's.
    return format == AdFormat::Rectangle ? settings.directMrecPos : settings.directBannerPos;
}

void DirectAdNetwork::OnStarted() { AdsManager::OnDirectInitSuccess.Raise(); }
}
