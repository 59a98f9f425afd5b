#pragma once
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"

namespace Marrowby
{
class AdBreakPrompt;
class SimpleAdBreak;

/// Turns moments of the game into interstitials. "Passive" ones follow ordinary actions and are announced by a countdown; "active" ones
/// come after a number of customers whom the player served.
class AdsCaller : public AbstractSingleton<AdsCaller>
{
public:
    /// The player has finished something: closed a panel, emptied a box, opened the gate.
    void ActionFinished();
    /// Begins the countdown if an advertisement is due. `fromCashCounter` leaves the countdown out.
    void PlayAutoInterstitial(bool fromCashCounter);
    /// A panel opens; also when none is due. One that waits for a held rack still comes, another begins anew ten seconds after the panel.
    void CancelInvokedAutoAd();

    // The player serves at a counter
    bool CustomerProcessed(bool doOthersWait = false); ///< one is due; one that comes as the customer leaves waits for the last of them
    bool PlaysAfterCustomers() const;                  ///< then it comes as the customer leaves
    /// Before a customer's first scan, and before leaving. True: an advertisement comes in place of that.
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
    bool _isPutOff = false;      // one would have come while the player is left in peace
    Engine::RoutineHandle _activeAdRoutine, _peace;
    Engine::Subscription _newDay, _gap;
    std::vector<Engine::Subscription> _rackEnds;
};
}
