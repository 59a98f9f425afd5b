/*
 * Takes one offer through its states. Spawn makes it Active with a newly drawn amount; it then
 * times out, is withdrawn or is claimed. A claim pays cash or energy at once, but moves a booster
 * to InUse until its seconds are gone. End is the one way back to Inactive and hands the offer to
 * the manager's queue for another turn. SpawnSavedRV skips Active and resumes a booster from the
 * preferences.
 */
#include "game/rewards/presents/RVsOfferDatum.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/time/Time.h"
#include "game/economy/Purse.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/Hands.h"
#include "game/rewards/presents/LocationedRewardPropBase.h"
#include "game/rewards/presents/RVHUDIcon.h"
#include "game/rewards/presents/RVManager.h"
#include "game/rewards/presents/RVPanel.h"
#include "game/store/boxes/PlayerBoxHoldingStack.h"

namespace Marrowby
{
namespace
{
void WearSneakers(bool isOn)
{
    auto* controller = Hands::Get().PlayerTransform()->Get<FirstPersonController>();
    if (isOn) controller->ModifyAbilities(PresentRules::Get().speedMultiplier, PresentRules::Get().jumpMultiplier);
    else controller->ResetAbilities();
}

void CarrySeveralBoxes(bool isOn)
{
    Hands::Get().PlayerTransform()->Get<PlayerBoxHoldingStack>()->SetMaxStackSize(isOn ? PresentRules::Get().boxCapacity : 1);
}

// Ties a booster's type to the switch for its effect and to the preferences that keep it across
// sessions. StartBooster and UpdateInUseTimer rely on finding an entry, so a new booster type
// needs its row in kBoosters.
struct Booster
{
    RVsOfferType type;
    void (*setEffect)(bool isOn);
    bool (*isSaved)();
    float (*savedSeconds)();
    void (*save)(float secondsLeft);
};

// Saving zero seconds also clears the in-use flag, so the last save of a run is what keeps
// SpawnSavedRV from reviving it.
constexpr Booster kBoosters[] = {
    {RVsOfferType::Sneakers, WearSneakers, Prefs::SpeedBoosterInUse, Prefs::SpeedBoosterTime,
     [](float left) { Prefs::SetSpeedBoosterInUse(left > 0), Prefs::SetSpeedBoosterTime(left); }},
    {RVsOfferType::MultipleBoxes, CarrySeveralBoxes, Prefs::BoxBoosterInUse, Prefs::BoxBoosterTimer,
     [](float left) { Prefs::SetBoxBoosterInUse(left > 0), Prefs::SetBoxBoosterTimer(left); }}};

/// None for cash and energy.
const Booster* BoosterOf(RVsOfferType type)
{
    const Booster* found = std::ranges::find(kBoosters, type, &Booster::type);
    return found == std::end(kBoosters) ? nullptr : found;
}
}

RVsOfferDatum::RVsOfferDatum(const RVsOffer& offer, LocationedRewardPropBase* prop, RVHUDIcon* icon)
    : _offer(offer), _rvRewardProp(prop), _rvHudIcon(icon)
{
}

void RVsOfferDatum::Spawn(const LocationBasedRVsAbTest& test, const std::optional<glm::vec3>& point, bool showIcon)
{
    _rVsState = RVsState::Active;
    // _secondsShown keeps the full span as the divisor for the bar: 15 of 60 seconds left fill it
    // to 0.25.
    _secondsLeft = _secondsShown = test.visibilityDuration;
    // A negative price counts as 0, which leaves the energy button out of the panel.
    _reqEnergy = Type() == RVsOfferType::Energy ? 0 : std::max(test.gemsRequired, 0);
    _amount = float(_offer.rewards[GetRewardProbabilityIndex(_offer.rewards, Engine::Random::Int(1, 101))].amount);
    if (Type() == RVsOfferType::Cash) _amount = Purse::PresentAtThisLevel(_amount * test.rewardMultiplierCash);
    // Cut to a whole number here, so that the panel and Claim read the same amount: 5 times 1.5 is
    // stored as 7, not 7.5.
    if (Type() == RVsOfferType::Energy) _amount = std::trunc(_amount * test.rewardMultiplierGems);

    if (point) _rvRewardProp->ShowProp(*this, *point);
    if ((_isRvIconActive = showIcon)) _rvHudIcon->ActivateIcon({.hasBar = true});
}

bool RVsOfferDatum::SpawnSavedRV()
{
    const Booster* booster = BoosterOf(Type());
    if (!booster || !booster->isSaved()) return false;
    const auto longest = float(std::ranges::max(_offer.rewards, {}, &RVRewardProbability::amount).amount);
    // The saved time is capped at the longest reward on offer: 900 saved seconds resume as 600 if
    // that is the most it gives. A negative or NaN value fails the comparison and becomes 0, which
    // ends the booster at its next timer update.
    StartBooster(booster->savedSeconds() > 0 ? std::min(booster->savedSeconds(), longest) : 0);
    return true;
}

void RVsOfferDatum::Claim()
{
    if (_rVsState != RVsState::Active) return;
    if (BoosterOf(Type())) return StartBooster(_amount);
    // The state leaves Active before anything is paid, so another Claim during the payout does
    // nothing. End doesn't touch _amount, which is still needed below.
    End();
    if (Type() == RVsOfferType::Cash) Purse::AddCash(_amount, CashSourceType::LocationRV);
    else Purse::AddEnergy(Engine::Truncate(_amount), EnergySourceType::LocationRV);
}

void RVsOfferDatum::Withdraw()
{
    if (_rVsState == RVsState::Active && !RVManager::Get().rvPanel->IsOpenFor(*this)) End();
}

void RVsOfferDatum::StartBooster(float seconds)
{
    _rVsState = RVsState::InUse;
    _secondsLeft = seconds;
    // Saved right away, so a booster also survives if the game is closed within its first second.
    BoosterOf(Type())->save(seconds);
    BoosterOf(Type())->setEffect(true);
    _rvRewardProp->HideProp();
    // Shown even if the offer was spawned without an icon: the prop is hidden now, and the
    // remaining time needs a place.
    _rvHudIcon->ActivateIcon({.hasTimer = true, .takesPresses = false});
    _rvHudIcon->UpdateRvTimer(seconds);
}

void RVsOfferDatum::UpdateTimer()
{
    if (_rVsState == RVsState::Active) UpdateActiveTimer();
    else if (_rVsState == RVsState::InUse) UpdateInUseTimer();
}

void RVsOfferDatum::UpdateActiveTimer()
{
    if (RVManager::Get().rvPanel->IsOpenFor(*this)) return;
    if ((_secondsLeft -= Engine::Time::Delta()) <= 0) End();
    else _rvHudIcon->UpdateRvProgressBar(_secondsLeft / _secondsShown);
}

void RVsOfferDatum::UpdateInUseTimer()
{
    const Booster& booster = *BoosterOf(Type());
    // Keeps both the old and the new time to notice when a whole second is crossed. From 5.01 to
    // 4.99 the rounded-up value drops from 6 to 5 and is saved; from 4.99 to 4.97 it stays 5. The
    // clamp yields exactly 0, which the comparisons below rely on.
    const float before = std::exchange(_secondsLeft, std::max(_secondsLeft - Engine::Time::Delta(), 0.0f));
    _rvHudIcon->UpdateRvTimer(before);
    // Once a second: each change of a preference is a write to the disk.
    if (_secondsLeft == 0 || std::ceil(_secondsLeft) != std::ceil(before)) booster.save(_secondsLeft);
    if (_secondsLeft > 0) return;
    booster.setEffect(false);
    End();
}

void RVsOfferDatum::End()
{
    // Serves a timeout, a withdrawal, a claim and a finished booster alike, so it hides both icon
    // and prop whichever was shown. The state is set before the manager queues the offer, as the
    // queue holds inactive ones.
    _rVsState = RVsState::Inactive;
    _isRvIconActive = false;
    _rvHudIcon->DeactivateIcon();
    _rvRewardProp->HideProp();
    RVManager::Get().ActivateCoolDownTimer(*this);
}
}
