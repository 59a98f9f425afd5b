#pragma once
#include "engine/time/Task.h"
#include "game/foundation/types/AnalyticsTypes.h"
#include <string>

namespace Marrowby
{
// Countries are two capital letters; any other text is a country that is in no list.

bool AsksConsent(std::string_view country);
UserTierType TierOf(std::string_view country, bool isFresh); ///< `isFresh`: just looked up, not kept from earlier

/// Asks where the player is, and keeps that as `Prefs::UserCountryCode`. A failure, or an answer that isn't two letters (the page of a
/// hotel's network, say), is logged behind `whenFailed` and keeps nothing.
Engine::Task<std::optional<std::string>> LookUpCountry(std::string whenFailed);
}
