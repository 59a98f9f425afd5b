/*
 * Runs the store's day as a countdown of game minutes in _remainingDayTime. Each frame Update
 * picks one of three states from dayEnded and hasShopOpened: waiting for the opening, counting, or
 * emptying the store. StartDayTimer starts the counting, Tick takes off a minute and calls
 * CloseStore at zero, and OfferDayEnd shows the button once the customers are gone. EndTheDay then
 * hands over to the summary, and StartNewDay returns to waiting; it doesn't refill the minutes
 * itself. Before RestoreDay has run, nothing is counted or saved.
 */
#include "engine/time/Time.h"
#include "engine/visual/Sky.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/economy/DayRules.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/ads/InGameAdPlacements.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/DayClock.h"
#include "game/play/DayEndPanelHandler.h"
#include "game/play/Gate.h"
#include "game/play/HUDPanelManager.h"
#include "game/play/UIManager.h"
#include "game/services/delivery/OnlineDeliveryManager.h"
#include "game/store/ShopManager.h"

namespace Marrowby
{
namespace
{
constexpr float kSkyRotationSpeed = 0.5f; // degrees a second

bool IsAnyoneQueuing() { return CashCounterManager::Get().AnyCustomerInAnyCounterQueue(); }

void Say(LocalizationType message) { AlertSystem::Get().ShowUrgentZadozAlert(message); }

/// The assistant speaks of the last customers only while one of them waits for the player.
void RemindOfCustomers()
{
    using enum LocalizationType;
    // This is asked again each frame, so the message on show is compared first, or the same alert
    // would be raised over and over. Only Onboarding34 is hidden, as any other message belongs to
    // someone else.
    const LocalizationType said = AlertSystem::Get().UrgentMessage();
    const bool isNeeded = CashCounterManager::Get().CounterThatNeedsPlayer() != nullptr;
    if (isNeeded && said != Onboarding34 && said != CustomerInteractionTutorial) Say(Onboarding34);
    if (!isNeeded && said == Onboarding34) AlertSystem::Get().HideZadozAlert();
}
}

void UIManager::Update()
{
    // Wrapped before it becomes a float, so the angle stays small however long the game runs. At
    // 900 s, 450 degrees become 90.
    if (Engine::Sky* sky = Engine::Sky::Live()) sky->rotation = float(std::fmod(Engine::Time::Now() * kSkyRotationSpeed, 360.0));
    if (!_isDayRestored) return;
    // Moves the due time ahead on each loading frame, so no backlog of minutes is waiting at the
    // end.
    if (SplashScreenManager::isLoading) return AwaitNextMinute(); // nobody could serve yet
    if (dayEnded) OfferDayEnd();
    else if (hasShopOpened)
    {
        if (Engine::Time::Now() > _secondCounter) Tick();
        CheckoutTutorial();
        CustomerInteractionTutorial();
    }
    else RemindOfOpening();
}

/// Not while the day is summed up, nor once the next one is set up.
bool UIManager::CanEndTheDay() const
{
    return dayEnded && _remainingDayTime == 0 && !(dayEndPanelHandlerBasic && dayEndPanelHandlerBasic->IsPanelActive());
}

void UIManager::OfferDayEnd()
{
    const bool isEmpty = !CustomerAIManager::Get().HaveCustomersInShop() && !IsAnyoneQueuing();
    if (!isEmpty) RemindOfCustomers();
    const bool isOffered = isEmpty && CanEndTheDay(); // saved customers appear after the first frames
    // Goes on only when the offer changes, so the message is said once and not on each frame. A
    // customer who turns up late withdraws the button.
    if (!_dayClock || _dayClock->IsDayEndButtonShown() == isOffered) return;
    _dayClock->ShowDayEndButton(isOffered);
    if (isOffered) Say(LocalizationType::Onboarding31);
}

void UIManager::RemindOfOpening()
{
    // One reminder for each time the store stands closed; StartDayTimer clears the flag. While
    // alerts aren't allowed the flag stays unset, so the reminder is put off, not lost.
    if (_openShopAlert || !AlertSystem::Get().CanShopOpenAlert()) return;
    _openShopAlert = true;
    Say(Prefs::ShopUnCleanForOpen() == 1 ? LocalizationType::ShopeUncleand2 : LocalizationType::Onboarding30);
}

void UIManager::Tick()
{
    --_remainingDayTime;
    SavePrefs(); // together with the minute's takings; otherwise killing the game would give the time back and keep the money
    UpdateCurrentTimeText();
    if (_remainingDayTime <= 0) CloseStore();
    // Raised after the closing, so in the last minute listeners already find dayEnded true.
    onGameClockOneSecondPassed.Raise();
    _secondCounter += GetGameMinuteDurationInRealTime(); // from the due time on, so that late frames don't stretch the day
    ShowSunset();
}

void UIManager::CloseStore()
{
    hasShopOpened = false;
    dayEnded = true;
    if (const auto& gate = ShopManager::Get().shopGate) gate->ShopOpenClose(false, true);
    OnlineDeliveryManager::Get().SendCourierAway();
}

void UIManager::StartDayTimer()
{
    _openShopAlert = false;
    hasShopOpened = true;
    AlertSystem::Get().HideZadozAlert();
    AwaitNextMinute();
}

// Counts from now and forgets any lateness, unlike Tick. StartDayTimer needs that: after a long
// wait before the opening, the old due time would let minutes rush by, one a frame.
void UIManager::AwaitNextMinute() { _secondCounter = Engine::Time::Now() + GetGameMinuteDurationInRealTime(); }

void UIManager::EndTheDay()
{
    if (!CanEndTheDay()) return;
    AlertSystem::Get().HideZadozAlert();
    Prefs::SetShopDayEnd(true);
    if (_dayClock) _dayClock->ShowDayEndButton(false);
    if (dayEndPanelHandlerBasic) dayEndPanelHandlerBasic->DayCompleted();
}

void UIManager::StartNewDay()
{
    if (!Hands::Get().IsPlayerInShop()) InGameAdPlacements::SetShown(true);
    // Needed for spendTimeOfTheDay; the hour and the time shown are replaced just below, by 9 and
    // 540 minutes.
    UpdateCurrentTimeText();
    clockHours = 9; // until the first minute, whenever the store opens
    AddUpdate_DayCount(0);
    dayEnded = false;
    if (_dayClock)
    {
        _dayClock->ShowTime(clockHours * 60, false);
        _dayClock->ShowDayEndButton(false);
    }
    ShowSunset();
    AwaitNextMinute();
    if (HUDPanelManager) HUDPanelManager->FadePanelOut();
    // Last, so that listeners find the new day fully set up.
    onNewDayStart.Raise();
}

void UIManager::AddUpdate_DayCount(int count)
{
    const int day = Prefs::DayCount() + count;
    Prefs::SetDayCount(day);
    if (_dayClock) _dayClock->ShowDay(day);
}

void UIManager::UpdateCurrentTimeText()
{
    // Opening at 9 with a day of 720 minutes, say, and 450 left gives 540 + 720 - 450 = 810, which
    // is 13:30, so clockHours is 13.
    const int now = openShopAtGameHour * 60 + MinutesOfDay() - _remainingDayTime;
    spendTimeOfTheDay = float(now);
    clockHours = now / 60;
    if (_dayClock) _dayClock->ShowTime(now, _remainingDayTime <= SunsetStart());
}

void UIManager::ShowSunset()
{
    const float share = SunsetShare(_remainingDayTime, SunsetStart());
    if (Engine::Sky* sky = Engine::Sky::Live()) sky->sunsetShare = share;
    if (Engine::Sun* sun = Engine::Sun::Live()) sun->intensity = SunIntensity(share);
}

void UIManager::SkipShopHours(int skipShopHours)
{
    // One minute is kept so that Tick still closes the store: with 45 left, skipping an hour gives
    // 1, not -15. From 0 Tick would go to -1, and CanEndTheDay asks for exactly 0.
    if (_remainingDayTime > 0) _remainingDayTime = std::max(1, _remainingDayTime - skipShopHours * 60);
}

void UIManager::RestoreDay()
{
    const int whole = MinutesOfDay();
    Prefs::SetDefaultRemainingTime(whole);
    _remainingDayTime = std::clamp(Prefs::RemainingDayTime(), 0, whole);
    if (_remainingDayTime != Prefs::RemainingDayTime()) Engine::Log::Warning("RemainingDayTime was {0}", Prefs::RemainingDayTime());
    dayEnded = _remainingDayTime == 0;
    // A day without minutes counts as ended even if the store was stored as open.
    hasShopOpened = !dayEnded && Prefs::ShopIsOpened();
    // Only after the minutes are known, since from here on SavePrefs writes them.
    _isDayRestored = true;
    AwaitNextMinute();
    UpdateCurrentTimeText();
    ShowSunset();
}

void UIManager::SavePrefs()
{
    if (_isDayRestored) Prefs::SetRemainingDayTime(_remainingDayTime); // until then it isn't known
}

void UIManager::OnApplicationPause(bool paused)
{
    // A paused game may be killed without OnDestroy being called, so the minutes are stored here
    // as well.
    if (paused) SavePrefs();
}

void UIManager::OnDestroy() { SavePrefs(); }
}
