/*
 * Picks the morning's prompt when a game day starts, and after the splash screen if so configured.
 * While the player can't be interrupted, OnNewDayStarted looks again every half second, until the
 * way is free or the morning is over.
 */
#include "game/rewards/offers/OffersManager.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/Panels.h"
#include "game/kit/SplashScreenManager.h"
#include "game/rewards/offers/OfferPanel.h"

namespace Marrowby
{
void OffersManager::Start()
{
    StoreDay::onNewDayStart.Add(this, &OffersManager::OnNewDayStarted);
    if (SplashScreenManager* splash = SplashScreenManager::Instance())
        splash->onSplashScreenEnded.Add(this, &OffersManager::SplashScreenEnded);
}

void OffersManager::SplashScreenEnded()
{
    if (showOffersAtStart) Delay("OnNewDayStarted", 1, [this] { OnNewDayStarted(); });
}

void OffersManager::OnNewDayStarted()
{
    constexpr int kFirstLevel = 3;
    constexpr double kLookAgain = 0.5; // seconds
    // Drops a look that is still pending, so that two triggers don't leave two chains of retries
    // running.
    CancelDelayed("OnNewDayStarted");
    if (!IsEnabled() || Prefs::UserLevel() < kFirstLevel || !Panels::IsMorning()) return;
    if (!Panels::MayInterrupt()) return Delay("OnNewDayStarted", kLookAgain, [this] { OnNewDayStarted(); });
    // The first prompt that is due and unanswered wins, and the return ends the search.
    for (const Engine::Ref<OfferPanel>& prompt : priorityViseOffers)
        if (prompt->schedule.VisibilityEligibilityOnDay(Prefs::DayCount()) && !prompt->IsOfferBlocked()) return prompt->Show();
}
}
