#include "game/kit/ads/AdsCaller.h"
#include "engine/time/Time.h"
#include "game/economy/Purse.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/Panels.h"
#include "game/kit/ads/AdBreakPrompt.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/SimpleAdBreak.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
namespace
{
const InterstitialAdsConfig& InterstitialRules() { return AdsManager::Get().InterstitialAdsConfig; }
bool InterstitialsPay() { return InterstitialRules().cashReward != 0 || InterstitialRules().gemsReward != 0; }

std::string InterstitialRewardText()
{
    constexpr int kEnergySprite = 0, kCashSprite = 1;
    const InterstitialAdsConfig& rules = InterstitialRules();
    const bool isCash = rules.cashReward != 0;
    return fmt::format("<sprite index=\"{}\">+ {}", isCash ? kCashSprite : kEnergySprite, isCash ? rules.cashReward : rules.gemsReward);
}

/// No countdown starts, and no scan is refused, for an advertisement that wouldn't come.
bool CanInterstitialCome()
{
    AdsManager& ads = AdsManager::Get();
    return InterstitialRules().enabled && ads.adsGapOver && ads.InterstitialAdAvailableIfNotDoRequest() && ads.CanPlayInterstitial();
}

bool IsTillSpared()
{
    return Hands::anyCounterActivatedByUser && !ABTestData::GetABTestBoolValue(ABTestType::SimplifiedInters);
}

bool IsRackHeld()
{
    const Interactable* held = Hands::Get().interactionPicked.Get();
    return held && held->interactionType == InteractionType::Rack;
}
}

void AdsCaller::Start()
{
    _newDay = StoreDay::onNewDayStart.Add([this] { PlayAutoInterstitial(false); });
    _gap = AdsManager::Get().onGapBegins.Add([this] { // the player has just watched another
        _rackEnds.clear();
        CallOff(); });
}

// After actions

void AdsCaller::ActionFinished()
{
    if (InterstitialRules().triggerLogicPassive == "onAction") PlayAutoInterstitial(false);
}

void AdsCaller::PlayAutoInterstitial(bool fromCashCounter)
{
    if (_autoAdInvoked || (_adBreakPanel && _adBreakPanel->IsActiveAndEnabled())) return;
    if (!_peace && (Panels::IsAnyPanelActive() || !Panels::IsLeftInPeace())) _peace = StartRoutine(LeaveInPeace());
    if (_peace)
    {
        _isPutOff = true;
        return;
    }
    if (IsTillSpared() || Prefs::UserLevel() < InterstitialRules().introLevelPassive || !CanInterstitialCome()) return HidePrompt(false);
    if (!fromCashCounter) BeginCountDown(false);
    else if (IsRackHeld()) AwaitRack();
    else AdsManager::Get().PlayInterstitialAd(AdCallLocation::Auto);
}

void AdsCaller::CancelInvokedAutoAd()
{
    if (_activeAdRoutine && !_isActiveAd && !_peace) _peace = StartRoutine(LeaveInPeace());
    CallOff();
}

void AdsCaller::CallOff()
{
    _autoAdInvoked = false;
    _activeAdRoutine.Stop();
    HidePrompt(true);
}

/// Puts off advertisements for a while: otherwise, closing a panel would bring back at once what opening it had called off. It also keeps
/// them from following right after a panel that opened by itself.
Engine::Routine AdsCaller::LeaveInPeace()
{
    constexpr float kPeace = 10; // seconds without a panel
    _isPutOff = false;
    for (float passed = 0; passed < kPeace || !Panels::IsLeftInPeace();)
    {
        passed = Panels::IsAnyPanelActive() ? 0 : passed + Engine::Time::Delta();
        co_await Engine::NextFrame();
    }
    _peace = {};
    if (_isPutOff) PlayAutoInterstitial(false);
}

// After customers

bool AdsCaller::PlaysAfterCustomers() const { return InterstitialRules().triggerLogicActive == "count"; }

bool AdsCaller::InterruptsCheckout() { return InterstitialRules().triggerLogicActive == "onAction" && CallTheActiveInterstitial(true); }

bool AdsCaller::CustomerProcessed(bool doOthersWait)
{
    ++_customerCountForAds;
    if (doOthersWait && PlaysAfterCustomers()) return false;
    AdsManager& ads = AdsManager::Get();
    return CustomerCountOverForAds() && ads.InterstitialAdAvailableIfNotDoRequest() && ads.adsGapOver;
}

/// A player's very first one doesn't wait for a gap.
bool AdsCaller::CustomerCountOverForAds() const
{
    if (Prefs::InterstitialIntroductionPlayed()) return _customerCountForAds >= InterstitialRules().customerCount;
    if (_customerCountForAds < InterstitialRules().introCustomersActive) return false;
    AdsManager::Get().BypassAdsGapTimer();
    return true;
}

bool AdsCaller::CallTheActiveInterstitial(bool playAd)
{
    const bool isDue = CustomerCountOverForAds() && CanInterstitialCome();
    if (!playAd || !isDue) return isDue;
    Prefs::SetInterstitialIntroductionPlayed(true); // otherwise the gap would never count, and they would follow one another
    if (!_isActiveAd) CallOff();                    // it takes the place of a passive one
    if (InterstitialRules().countdownTimerActive != 0) BeginCountDown(true);
    else
    {
        _customerCountForAds = 0;
        AdsManager::Get().PlayInterstitialAd(AdCallLocation::CustomerProcessed);
    }
    return true;
}

// The countdown

void AdsCaller::BeginCountDown(bool isActiveAd)
{
    _autoAdInvoked = true;
    _isActiveAd = isActiveAd;
    if (!_activeAdRoutine) _activeAdRoutine = StartRoutine(StartCountDown());
}

Engine::Routine AdsCaller::StartCountDown()
{
    const int seconds = _isActiveAd ? InterstitialRules().countdownTimerActive : InterstitialRules().countdownTimerPassive;
    for (int left = seconds; left >= 0; --left)
    {
        if (Panels::IsAnyPanelActive()) HidePrompt(true); // it would lie across the buttons
        else if (_prompt) _prompt->Show(left, seconds, seconds != 0 && InterstitialsPay() ? InterstitialRewardText() : "");
        if (left > 0) co_await Engine::Seconds(1);
        if (_isActiveAd || !IsTillSpared()) continue;
        CallOff(); // the player has begun to serve
        co_return;
    }
    HidePrompt(false);
    if (IsRackHeld())
    {
        AwaitRack();
        co_return;
    }
    co_await Engine::Until([] { return !Panels::IsAnyPanelActive(); });
    _autoAdInvoked = false;
    if (_isActiveAd || !IsTillSpared()) PlayAnnouncedAd(); // the player may have begun to serve meanwhile
}

void AdsCaller::AwaitRack()
{
    _autoAdInvoked = true;
    _isActiveAd = false; // nobody holds a rack at the till
    _rackEnds.clear();
    Hands& hands = Hands::Get();
    for (Engine::Event<>* end :
         {&hands.onAssetPlaceCancel, &hands.onAssetPlaceClick, &hands.onInteractionPlaced, &hands.onAssetSellClick, &hands.onRePackClick})
        _rackEnds.push_back(end->Add([this] { TriggerAddCalling(); }));
}

void AdsCaller::TriggerAddCalling()
{
    CallOff();
    PlayAnnouncedAd();
    _rackEnds.clear();
}

void AdsCaller::PlayAnnouncedAd()
{
    AdsManager& ads = AdsManager::Get();
    const int cashOfTest = ABTestData::GetABTestIntValue(ABTestType::RewardsForInterstitials);
    if (InterstitialsPay())
    {
        if (_isActiveAd) _customerCountForAds = 0;
        ads.PlayRewardedInterstitialAd(AdCallLocation::Auto, {this, &AdsCaller::Pay});
    }
    else if (cashOfTest != 0 && !_isActiveAd && _adBreakPanel) _adBreakPanel->Show(AdCallLocation::Auto, cashOfTest);
    else ads.PlayInterstitialAd(AdCallLocation::Auto);
    // The gap begins now, rather than when the advertisement closes: if it fails to open, the player is free to act.
    if (ads.IsAdOpening()) ads.ResetAdTimer();
}

void AdsCaller::Pay(bool isEarned)
{
    if (!isEarned) return;
    const InterstitialAdsConfig& rules = InterstitialRules();
    if (rules.cashReward != 0) Purse::AddCash(float(rules.cashReward), CashSourceType::None);
    else Purse::AddEnergy(rules.gemsReward, EnergySourceType::None);
}

void AdsCaller::HidePrompt(bool forceHide) const
{
    if (_prompt) _prompt->Hide(forceHide);
}
}
