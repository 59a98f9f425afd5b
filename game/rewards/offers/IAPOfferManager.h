#pragma once
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"
#include <deque>

namespace Marrowby
{
class UIPanelBaseHandler;

enum class OfferMoment : uint8_t { NewSession, NewDay, NewLevel };

/// Tells offers when they may speak up, and opens their panels one after another. While disabled, it opens none.
class IAPOfferManager : public AbstractSingleton<IAPOfferManager>
{
public:
    void EnqueueToOpenPanel(UIPanelBaseHandler* panel); ///< it waits until the player is free
    void Withdraw(UIPanelBaseHandler* panel);           ///< its offer has ended meanwhile

    Engine::Event<OfferMoment> onMoment;

protected:
    void OnAwake() override {}
    void Start() override;
    void Update() override;

private:
    void OnSplashScreenEnded();
    void CheckToOpenNextPanel();

    std::deque<Engine::Ref<UIPanelBaseHandler>> _enqueuedPanels;
    Engine::Subscription _newDay, _newLevel;
    float _oneSecondTimer = 1;
};
}
