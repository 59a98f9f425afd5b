#pragma once
#include "engine/time/Task.h"
#include "game/foundation/types/AnalyticsTypes.h"
#include <string>

namespace Marrowby
{
// Countries are two capital letters; any other text is a country that no list contains.

bool AsksConsent(std::string_view country);
UserTierType TierOf(std::string_view country, bool isFresh); ///< `isFresh`: just looked up, not stored earlier

/// Looks up the player's country and stores it as `Prefs::UserCountryCode`. If that fails, or the answer isn't two letters (a hotel's
/// log-in page, say), it is logged after `whenFailed` and nothing is stored.
Engine::Task<std::optional<std::string>> LookUpCountry(std::string whenFailed);
}
