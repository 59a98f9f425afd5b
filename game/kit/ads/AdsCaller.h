#pragma once
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"

namespace Marrowby
{
class AdBreakPrompt;
class SimpleAdBreak;

/// Turns moments of the game into interstitials. "Passive" ones follow ordinary actions and are announced by a countdown; "active" ones
/// come after the player has served a number of customers.
class AdsCaller : public AbstractSingleton<AdsCaller>
{
public:
    /// The player has finished something: closed a panel, emptied a box, opened the gate.
    void ActionFinished();
    /// Begins the countdown if an advertisement is due. `fromCashCounter` skips the countdown.
    void PlayAutoInterstitial(bool fromCashCounter);
    /// Call it when a panel opens, even if none is due. One waiting for a held rack still comes; others start again 10 s after the panel.
    void CancelInvokedAutoAd();

    // The player serves at a counter
    bool CustomerProcessed(bool doOthersWait = false); ///< whether one is due; one that comes as customers leave waits for the last of them
    bool PlaysAfterCustomers() const;                  ///< if so, it comes as the customer leaves
    /// Asked before a customer's first scan, and before they leave. True: an advertisement comes instead.
    bool InterruptsCheckout();
    bool CallTheActiveInterstitial(bool playAd); ///< whether one is due

protected:
    void OnAwake() override {}
    void Start() override;

private:
    bool CustomerCountOverForAds() const;
    void BeginCountDown(bool isActiveAd);
    Engine::Routine StartCountDown();
    void CallOff();
    Engine::Routine LeaveInPeace();
    void AwaitRack();
    void TriggerAddCalling();
    void PlayAnnouncedAd();
    void Pay(bool isEarned);
    void HidePrompt(bool forceHide) const;

    SceneRef<AdBreakPrompt> _prompt;
    SceneRef<SimpleAdBreak> _adBreakPanel;
    uint8_t _customerCountForAds = 0;
    bool _autoAdInvoked = false; // counting down, or waiting for panels or for a held rack
    bool _isActiveAd = false;    // the one that was announced last
    bool _isPutOff = false;      // one came due while the player was being left in peace
    Engine::RoutineHandle _activeAdRoutine, _peace;
    Engine::Subscription _newDay, _gap;
    std::vector<Engine::Subscription> _rackEnds;
};
}
