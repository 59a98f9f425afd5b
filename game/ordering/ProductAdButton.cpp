/*
 * Offers a reward for an advertisement a limited number of times, then counts down until it is
 * available again. The number of uses and the end of the cooldown are stored in preferences, so
 * they outlast the button and are shared by all buttons of this type. Show first brings that
 * stored state up to date through CheckAdCooldown and then draws it; Update calls it again as the
 * countdown moves.
 */
#include "game/ordering/ProductAdButton.h"
#include "engine/core/Dates.h"
#include "engine/time/Time.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/kit/ads/RewardedAdButton.h"
#include "game/ordering/Pricing.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr int kLongestAdCooldown = 24 * 365; // hours

int AdUsesPerWindow() { return std::max(PricingTest().rewardedLimitSession, 0); } // 0: any number
// A negative setting becomes no cooldown, and a huge one is cut to a year.
std::chrono::hours AdCooldown() { return std::chrono::hours(std::clamp(PricingTest().rewardedCooldown, 0, kLongestAdCooldown)); }
}

Node ProductAdButton::Layout()
{
    return Column{.width = _width, .gap = 2}(
        RewardedAdButton{.term = "Free", .press = _press, .width = _width, .height = Theme::kTouch, .as = &_rewardedAdButton},
        Label{.term = "", .role = TextRole::Small, .as = &_usesRemainingText});
}

void ProductAdButton::UpdateRewardedAdButton(Offer offer)
{
    _offer = offer;
    Owner()->SetActive(PricingTest().rewardedEnabled);
    Show();
}

void ProductAdButton::CountUse()
{
    if (AdUsesPerWindow() > 0) Prefs::SetProductUpgradeADCount(Prefs::ProductUpgradeADCount() + 1);
    // Also starts the cooldown if this was the last use.
    Show();
}

void ProductAdButton::Update()
{
    // Redraws once per shown second. The change from 1 to 0 still gets through, and that last call
    // ends the cooldown and frees the button.
    if (_shownTime.count() > 0 && TimeRemaining() != _shownTime) Show();
}

std::chrono::seconds ProductAdButton::TimeRemaining()
{
    const std::optional<Time::Moment> end = ParseUtc(Prefs::ProductADResetTime());
    if (!end || *end <= Time::Utc()) return {};
    // Rounded up, so the last fraction of a second still counts as 1 and not as finished.
    const auto left = std::chrono::ceil<std::chrono::seconds>(*end - Time::Utc());
    // With a cooldown of 4 hours, a clock set back by a day would leave up to 28 hours; that is
    // more than a cooldown can last, so it counts as over.
    return left <= AdCooldown() ? left : std::chrono::seconds(0); // otherwise it was started by a wrong clock
}

/// Starts the cooldown with the last use, and ends it. One whose end can't be read is over.
void ProductAdButton::CheckAdCooldown()
{
    if (Prefs::ProductADResetTime().empty())
    {
        if (AdUsesPerWindow() == 0 || Prefs::ProductUpgradeADCount() < AdUsesPerWindow()) return;
        // With a cooldown of 0 hours this end has already come, so the uses are given back right
        // below.
        Prefs::SetProductADResetTime(UtcText(Time::Utc() + AdCooldown()));
    }
    if (TimeRemaining().count() > 0) return;
    Prefs::SetProductUpgradeADCount(0);
    Prefs::SetProductADResetTime("");
}

void ProductAdButton::Show()
{
    CheckAdCooldown();
    const int limit = AdUsesPerWindow();
    _shownTime = limit > 0 ? TimeRemaining() : std::chrono::seconds(0);
    const auto seconds = _shownTime.count();

    _rewardedAdButton->SetInteractable(_offer == Offer::Open && seconds == 0);
    _rewardedAdButton->Caption()->SetTerm(_offer == Offer::Maxed ? "Maxed" : "Free");
    _rewardedAdButton->Icon()->SetActive(_offer != Offer::Maxed);
    _usesRemainingText->SetActive(limit > 0);
    _usesRemainingText->SetTerm(seconds > 0 ? "AdRefreshesIn" : _usesTerm);
    // 3725 seconds become 01:02:05. Hours aren't wrapped into days, so they can have more than two
    // digits.
    const std::string countdown = fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
    _usesRemainingText->SetParameter("VALUE", seconds > 0 ? countdown : std::to_string(limit - Prefs::ProductUpgradeADCount()));
}
}
