/*
 * Supplies what the AdNetwork base needs to know about the mediation service: its setup, its
 * units, their places on the screen and the meaning of a paid impression. Units and places are
 * read from MonetizationSettings at each call, and nothing is stored here. An empty list of units
 * stands for a format that this network doesn't serve. Describe turns the service's report into
 * the game's own PaidImpression, with the table of names to find the type.
 */
#include "game/kit/ads/MediationAdNetwork.h"
#include "engine/services/Services.h"
#include "engine/visual/Screen.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/ads/AdsManager.h"

namespace Marrowby
{
using Engine::AdFormat;

namespace
{
// The names are matched exactly, including case. One that isn't listed becomes AdType::Undefined.
constexpr std::pair<std::string_view, AdType> kTypeOfName[] = {
    {"BANNER", AdType::Banner}, {"MREC", AdType::Mrec}, {"INTER", AdType::Interstitial}, {"REWARDED", AdType::Rewarded},
    {"APPOPEN", AdType::AppOpen}, {"native_ad", AdType::NativeAd}, {"collapsable_banner", AdType::CollapsableBanner},
    {"LEADER", AdType::TabBanner}};

/// In points; the rectangle measures 300 by 250.
glm::vec2 CustomMrecPoint(const glm::vec2& share)
{
    // Pixels become points first, because the offsets below are in points.
    const glm::vec2 screen = glm::vec2(Engine::Screen::Size()) / Engine::AdPlace::PixelsPerPoint();
    // Scales the share over the screen less 150 across and plus 250 down. On a screen of 400 by
    // 800 points, a share of 0.5 each way gives 125 and 525.
    return share * (screen + glm::vec2(-150, 250));
}
}

Engine::AdService::Setup MediationAdNetwork::Setup() const
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    // The test devices are passed only while testAds is on; otherwise the list is empty.
    return {settings.mediationSdkKey, settings.testAds ? settings.mediationTestAdvertisingIds : std::vector<std::string>()};
}

Engine::AdService& MediationAdNetwork::Service() const { return Engine::Services::MediatedAds(); }

std::vector<std::string> MediationAdNetwork::UnitsOf(AdFormat format) const
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    // An unset id gives an empty list, not a list with one empty id that would then be requested.
    const auto unit = [](const std::string& id) { return id.empty() ? std::vector<std::string>() : std::vector{id}; };
    switch (format)
    {
    // While the direct collapsible banner is in use, this network offers no banner unit.
    case AdFormat::Banner: return settings.useDirectCollapsibleBanner ? std::vector<std::string>() : unit(settings.mediationBannerId);
    case AdFormat::Rectangle: return unit(settings.mediationMrecId);
    case AdFormat::Interstitial: return unit(settings.mediationInterstitialId);
    case AdFormat::Rewarded: return unit(settings.mediationRewardedId);
    case AdFormat::AppOpen: return unit(settings.mediationAppOpenId);
    }
    return {};
}

Engine::AdPlace MediationAdNetwork::PlaceOf(AdFormat format) const
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    // Only the rectangle has a place of its own; the other formats get the banner's position.
    if (format != AdFormat::Rectangle) return {.position = settings.mediationBannerPos};
    if (!settings.useCustomMediationMrecPos) return {.position = settings.mediationMrecPos};
    // A custom place is given as a point in place of a named position.
    return {.point = CustomMrecPoint({settings.screenRectPointX, settings.screenRectPointY})};
}

PaidImpression MediationAdNetwork::Describe(const Engine::AdReport& paid) const
{
    const Engine::AdRevenue& revenue = paid.revenue;
    const auto known = std::ranges::find_if(kTypeOfName, [&](const auto& entry) { return entry.first == revenue.format; });
    // An unknown format still passes its raw name along, although its type is Undefined. The
    // format BANNER with the unit "abc" makes the revenue unit "BANNER_abc".
    return {.revenue = revenue.amount, .currency = "USD", .type = known == std::end(kTypeOfName) ? AdType::Undefined : known->second,
            .platform = "mediation", .network = revenue.network, .unit = paid.unit, .format = revenue.format,
            .revenueUnit = revenue.format + "_" + paid.unit};
}
}
