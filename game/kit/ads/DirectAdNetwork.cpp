/*
 * Decides whether the direct network may start, and supplies the units, places and revenue details
 * that its base class asks for. ShowConsentAndInitialize either starts at once or first runs a
 * coroutine that finds the country and, where needed, shows the consent form. Two stored
 * preferences let later launches skip that path. Units and places are read from the settings at
 * each request, so a changed setting counts from the next one.
 */
#include "game/kit/ads/DirectAdNetwork.h"
#include "engine/services/Services.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/Countries.h"

namespace Marrowby
{
using Engine::AdFormat;

namespace
{
// Both names are keys in the stored preferences; with a changed spelling, existing players would
// go through the consent check again.
constexpr const char *kHasStartedKey = "AlwaysInitializeDirectAds", *kNeedsNoConsentKey = "IsNotEuorup";
// Indexed by the number of an AdFormat in Describe, so the order must follow that enumeration.
constexpr AdType kTypeOfFormat[] = {AdType::Banner, AdType::Mrec, AdType::Interstitial, AdType::Rewarded, AdType::AppOpen};

/// True if the network may start, whatever the player has answered.
Engine::Task<bool> CheckConsent()
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    Engine::AdConsent& consent = Engine::Services::Consent();
    Engine::AdConsent::Reply reply = co_await consent.Update(
        {.isUnderAge = settings.tagForUnderAgeOfConsent, .geography = settings.debugGeography,
         .testDevices = settings.testAds ? settings.consentTestDeviceIds : std::vector<std::string>()});
    if (!reply.error.empty()) Engine::Log::Error("consentError=>{}", reply.error);
    // If no form is required, the result depends only on whether the update succeeded. A required
    // form is shown even after an update error.
    if (reply.status != Engine::ConsentStatus::Required) co_return reply.error.empty();

    AdsManager::Get().BlockNextAppOpen(); // closing it doesn't count as coming back
    reply = co_await consent.ShowForm();
    if (reply.error.empty()) Engine::Log::Info("Debug Consent=>{}", reply.status);
    else Engine::Log::Error("formError=>{}", reply.error);
    // Any answer lets the network start; only a form that failed prevents it.
    co_return reply.error.empty();
}
}

void DirectAdNetwork::ShowConsentAndInitialize()
{
    // One flag is enough: OnStarted sets the first after a start, InitializeWithConsent the second
    // for a country outside the consent list.
    const bool isSettled = Engine::Preferences::GetInt(kHasStartedKey) == 1 || Engine::Preferences::GetInt(kNeedsNoConsentKey) == 1;
    if (MonetizationSettings::Instance()->showConsentMsg && !isSettled) InitializeWithConsent(this);
    else Initialize();
}

// Static, with a reference of its own, because the object may be gone by the time the lookup or
// the form has finished; self is therefore tested after the last wait.
Engine::Task<> DirectAdNetwork::InitializeWithConsent(Engine::Ref<DirectAdNetwork> self)
{
    std::optional<std::string> country = Prefs::UserCountryCode();
    if (!country) country = co_await LookUpCountry("Error getting player IP: ");
    // Neither flag has been set at this point, so the next launch takes this path again.
    if (!country) co_return;

    const bool asksConsent = AsksConsent(*country);
    Engine::Log::Info("Player is {}in EEU region.", asksConsent ? "" : "not ");
    if (!asksConsent) Engine::Preferences::SetInt(kNeedsNoConsentKey, 1);
    if ((!asksConsent || co_await CheckConsent()) && self) self->Initialize();
}

Engine::AdService& DirectAdNetwork::Service() const { return Engine::Services::DirectAds(); }

std::vector<std::string> DirectAdNetwork::UnitsOf(AdFormat format) const
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    const auto units = [&](const std::vector<std::string>& own, AdType type) {
        // Test mode replaces the whole list with one test unit, so the game's own units aren't
        // requested.
        return settings.testAds ? std::vector{Monetization::GetDirectTestID(type)} : own; };
    switch (format)
    {
    case AdFormat::Banner: return units(settings.bannerIds, AdType::Banner);
    case AdFormat::Rectangle: return units(settings.mrecIds, AdType::Mrec);
    case AdFormat::Interstitial: return units(settings.interstitialIds, AdType::Interstitial);
    case AdFormat::Rewarded: return units(settings.rewardedIds, AdType::Rewarded);
    case AdFormat::AppOpen: return units(settings.appOpenIds, AdType::AppOpen);
    }
    return {};
}

Engine::AdPlace DirectAdNetwork::PlaceOf(AdFormat format) const
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    // All other formats get the rectangle's position.
    if (format != AdFormat::Banner) return {.position = settings.directMrecPos};
    // A collapsible banner is placed at the bottom, whatever directBannerPos says.
    return {.position = settings.useDirectCollapsibleBanner ? Engine::AdPosition::Bottom : settings.directBannerPos,
            .isFullWidth = settings.directBannerSize == BannerWidth::Full, .isCollapsible = settings.useDirectCollapsibleBanner};
}

PaidImpression DirectAdNetwork::Describe(const Engine::AdReport& paid) const
{
    const AdType type = kTypeOfFormat[size_t(paid.format)];
    return {.revenue = paid.revenue.amount, .currency = paid.revenue.currency, .type = type, .platform = "direct", .network = "direct",
            .unit = paid.unit, .format = std::string(Engine::NameOf(type))};
}

void DirectAdNetwork::OnStarted() { Engine::Preferences::SetInt(kHasStartedKey, 1); }
}
