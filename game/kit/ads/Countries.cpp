/*
 * Sorts countries by consent duty and by user tier, and looks up the player's own country over the
 * network. The lists are plain text split at spaces, so a new code needs only a space before it.
 */
#include "game/kit/ads/Countries.h"
#include "engine/core/Strings.h"
#include "engine/services/Services.h"
#include "engine/services/Settings.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"

namespace Marrowby
{
namespace
{
constexpr std::string_view kConsentCountries = "AL AD AM AT AZ BY BE BG BA CH CY CZ DE DK EE ES FI FR GB GE GR HU IS IE IT LV LI LT LU MT "
                                               "MD MC ME NL NO PL PT RO RU SM RS SK SI SE UA XK";
constexpr std::string_view kTier1Countries = "AT AU BE CA CH DE DK FI FR GB IE IT JP KR NL NZ SE";
constexpr std::string_view kTier2Countries = "AE BR IR MX MY RO SA TR ZA";

// Compares whole codes, so a single letter or an empty text doesn't match part of an entry.
bool IsAmong(std::string_view countries, std::string_view country) { return std::ranges::count(Engine::Split(countries, ' '), country) > 0; }
bool IsLetter(char c) { return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); }
}

bool AsksConsent(std::string_view country) { return IsAmong(kConsentCountries, country); }

UserTierType TierOf(std::string_view country, bool isFresh)
{
    if (country == "US") return UserTierType::US;
    if (IsAmong(kTier1Countries, country)) return UserTierType::Tier1;
    // The condition as a whole belongs to the ?:, so "IQ" gives Tier2 when just looked up and
    // Tier3 when it was stored earlier.
    return IsAmong(kTier2Countries, country) || (isFresh && country == "IQ") ? UserTierType::Tier2 : UserTierType::Tier3;
}

Engine::Task<std::optional<std::string>> LookUpCountry(std::string whenFailed)
{
    const Engine::HttpReply reply = co_await Engine::Services::Place().Country(Engine::Settings::Text("countryLookupUrl"));
    // Drops line ends: "DE\r\n" becomes "DE". If nothing else is there, npos + 1 wraps to 0 and
    // the empty text fails the size check below.
    const std::string country = reply.text.substr(0, reply.text.find_last_not_of("\r\n") + 1);
    if (!reply.succeeded || country.size() != 2 || !std::ranges::all_of(country, IsLetter))
    {
        Engine::Log::Error("{}{}", whenFailed, reply.succeeded ? "the answer isn't a country" : reply.text);
        co_return std::nullopt;
    }
    Prefs::SetUserCountryCode(country);
    co_return country;
}
}
