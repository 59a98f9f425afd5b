/*
 * Hides the banner on a tablet; elsewhere asks for one at the banner location, except in the
 * editor, where nothing happens.
 */
#include "engine/services/Services.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/kit/ads/AdsManager.h"
#include "game/play/UIManager.h"

namespace Marrowby
{
void UIManager::CheckAndShowBanner()
{
    AdsManager& ads = AdsManager::Get();
    if (Engine::Services::ThisDevice().isTablet) ads.HideBanner();
    else if (!Monetization::InEditor()) ads.ShowBanner(AdCallLocation::Banner);
}
}
