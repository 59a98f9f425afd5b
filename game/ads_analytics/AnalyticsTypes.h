#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// Formats of advertisements. The names are part of preference keys.
ENGINE_ENUM(AdType, Banner, Mrec, Interstitial, Rewarded, AppOpen, NativeAd, CollapsableBanner, TabBanner, Undefined);

/// Groups of countries.
ENGINE_ENUM(UserTierType, US, Tier1, Tier2, Tier3);

/// Where the game was installed from.
ENGINE_ENUM(UserInstallSourceType, unknown, suspicious, mainStore, apple, amazon, legit);
}
