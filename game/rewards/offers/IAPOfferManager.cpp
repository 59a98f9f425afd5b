/*
 * Passes day starts, level-ups and the end of loading on as offer moments, and keeps a queue of
 * panels that wait to open. Update counts down while the player may be interrupted, and
 * CheckToOpenNextPanel then opens the front one.
 */
#include "game/rewards/offers/IAPOfferManager.h"
#include "engine/time/Time.h"
#include "game/economy/StoreDay.h"
#include "game/economy/StoreLevel.h"
#include "game/kit/Panels.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
void IAPOfferManager::Start()
{
    _newDay = StoreDay::onNewDayStart.Add([this] { onMoment.Raise(OfferMoment::NewDay); });
    _newLevel = StoreLevel::PlayerLevelUp.Add([this] { onMoment.Raise(OfferMoment::NewLevel); });
    if (SplashScreenManager* splash = SplashScreenManager::Instance())
        splash->onSplashScreenLoadingCompleted.Add(this, &IAPOfferManager::OnSplashScreenEnded);
}

void IAPOfferManager::OnSplashScreenEnded()
{
    Delay("NotifyNewSessionStarted", 0.5, [this] { onMoment.Raise(OfferMoment::NewSession); });
}

/// Players who have just closed a panel or left the till get a second to breathe.
void IAPOfferManager::Update()
{
    if (_enqueuedPanels.empty()) return;
    _oneSecondTimer = Panels::MayInterrupt() ? _oneSecondTimer - Engine::Time::Delta() : 1;
    if (_oneSecondTimer <= 0) CheckToOpenNextPanel();
}

void IAPOfferManager::EnqueueToOpenPanel(UIPanelBaseHandler* panel)
{
    if (panel->IsPanelActive() || std::ranges::find(_enqueuedPanels, panel) != _enqueuedPanels.end()) return;
    _enqueuedPanels.emplace_back(panel);
    // A panel that finds the queue empty is tried at once, without the second's wait. If it can't
    // open yet, it stays in front and Update tries again.
    if (_enqueuedPanels.size() == 1) CheckToOpenNextPanel();
}

void IAPOfferManager::Withdraw(UIPanelBaseHandler* panel) { std::erase(_enqueuedPanels, panel); }

void IAPOfferManager::CheckToOpenNextPanel()
{
    _oneSecondTimer = 1;
    // Both callers make sure that the queue isn't empty, since its front is read below.
    if (!IsEnabled() || !Panels::MayInterrupt()) return;
    // Taken out before the pop, which destroys the entry.
    UIPanelBaseHandler* next = _enqueuedPanels.front().Get();
    _enqueuedPanels.pop_front();
    next->Interrupt();
}
}
