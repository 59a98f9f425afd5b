#pragma once
#include "engine/core/Event.h"
#include "engine/objects/Component.h"
#include "game/foundation/SceneRef.h"

namespace Marrowby
{
class OnlineDeliveryButtonHandler;
class SpeedUpDeliveryUIPanel;

/// Counts down to the next courier, on a HUD icon and in the panel that the icon opens.
class OnlineDeliveryTimerHandler : public Engine::Component
{
public:
    void StartTimer(int seconds);
    void StopTimer(); ///< removes the icon and the panel, without the event
    bool IsRunning() const { return _isRunning; }

    Engine::Event<> OnTimerFinished;

protected:
    void Update() override;

private:
    void UpdateTimerUI() const;

    SceneRef<OnlineDeliveryButtonHandler> _onlineDeliveryButtonHandler;
    SceneRef<SpeedUpDeliveryUIPanel> _speedUpDeliveryUI;
    float _remainingTime = 0; // seconds
    bool _isRunning = false;
};
}
