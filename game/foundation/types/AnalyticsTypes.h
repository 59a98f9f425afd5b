#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// Formats of advertisements. The names are part of preference keys.
ENGINE_ENUM(AdType, Banner, Mrec, Interstitial, Rewarded, AppOpen, NativeAd, CollapsableBanner, TabBanner, Undefined);

/// The two networks that serve them.
ENGINE_ENUM(AdSdkType, Mediation, Direct);
constexpr AdSdkType OtherThan(AdSdkType type) { return type == AdSdkType::Direct ? AdSdkType::Mediation : AdSdkType::Direct; }

/// Who receives the game's events: a set of bits.
ENGINE_ENUM(SDKType, None, GameAnalytics = 1, CloudAnalytics = 2, Attribution = 4, All = 7);
constexpr SDKType operator&(SDKType a, SDKType b) { return SDKType(int32_t(a) & int32_t(b)); }

/// Groups of countries.
ENGINE_ENUM(UserTierType, US, Tier1, Tier2, Tier3);

/// Where the game was installed from.
ENGINE_ENUM(UserInstallSourceType, unknown, suspicious, mainStore, apple, amazon, legit);
}
