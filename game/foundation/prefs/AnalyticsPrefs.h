/*
 * Declares the stored values for advertising, revenue, sessions and the source of the install.
 * Single values mostly get a getter and setter from the macros; those kept per ad type take the
 * type as an argument.
 */
#pragma once
#include "game/foundation/Prefs.h"

namespace Marrowby
{
// The fixed underlying type lets these enums be passed by value without their headers; it must
// match the one in each definition.
enum class AdType : int32_t;
enum class UserInstallSourceType : int32_t;
enum class UserTierType : int32_t;
}

/// Advertising and analytics.
namespace Marrowby::Prefs
{
bool IntroduceAds(); ///< if never set, true from level 3 on
void SetIntroduceAds(bool value);
// The name doubles as the key, so renaming this pair abandons the value already stored.
PREF(bool, InterstitialIntroductionPlayed, false)
int GetAdImpressionsCount(AdType adType);
void Add_AdImpressionsCount(AdType adType, int count);
float GetCumulativeAdRev(AdType adType);
float GetCumulativeAdRev(); ///< of all formats
void AddCumulativeAdRev(AdType adType, float rev);
PREF(int, Every10InterRewImpressionsCount, 0)
PREF(float, OffersIntervalBannerRevenue, 0)
PREF(float, OffersBannerRevenueEventTimer, 0) ///< seconds
double AnalyticsCustomEventAccumulatedRev();
// Read would treat a double as an enum and cut it to an int, so PREF doesn't fit this pair.
void SetAnalyticsCustomEventAccumulatedRev(double value);
UserTierType CountyTier();
void SetCountyTier(UserTierType value);
OPTIONAL_PREF(UserCountryCode)
std::string UserId(); ///< made up at the first read, then always the same
void SetUserId(const std::string& value);
PREF_AS("SessionCount", int, SessionCountPrefs, 0)
PREF(int, TotalPlayTime, 0) ///< seconds
UserInstallSourceType UserInstallSource();
void SetUserInstallSource(UserInstallSourceType value);
PREF(bool, UserUaChannel, false) ///< the texts below were stored
OPTIONAL_PREF(UserUaChannelTrackerToken)
OPTIONAL_PREF(UserUaChannelTrackerName)
OPTIONAL_PREF(UserUaChannelNetwork)
OPTIONAL_PREF(UserUaChannelCampaign)
OPTIONAL_PREF(UserUaChannelAdgroup)
OPTIONAL_PREF(UserUaChannelCreative)
OPTIONAL_PREF(UserUaChannelClickLabel)
OPTIONAL_PREF(UserUaChannelCostType)
OPTIONAL_PREF(UserUaChannelCostAmount)
OPTIONAL_PREF(UserUaChannelCostCurrency)
}
