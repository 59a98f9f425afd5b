/*
 * Counts down the wait for the next courier and shows it on the button and in the panel. When the
 * time runs out, Update stops the timer and raises OnTimerFinished; a call of StopTimer from
 * elsewhere ends the wait without the event.
 */
#include "game/services/delivery/OnlineDeliveryTimerHandler.h"
#include "engine/time/Time.h"
#include "game/ordering/DeliveryRules.h"
#include "game/services/delivery/panels/OnlineDeliveryButtonHandler.h"
#include "game/services/delivery/panels/SpeedUpDeliveryUIPanel.h"

namespace Marrowby
{
namespace
{
constexpr float kWholeRecall = 180; // seconds for the whole bar; a shorter wait starts further along
}

void OnlineDeliveryTimerHandler::StartTimer(int seconds)
{
    // A wait of 0 or less finishes at the next Update, not within this call.
    _remainingTime = float(std::max(seconds, 0));
    _isRunning = true;
    _onlineDeliveryButtonHandler->SetShown(true);
    UpdateTimerUI();
}

void OnlineDeliveryTimerHandler::StopTimer()
{
    if (!std::exchange(_isRunning, false)) return;
    _onlineDeliveryButtonHandler->SetShown(false);
    _speedUpDeliveryUI->CallClosePanel();
}

void OnlineDeliveryTimerHandler::Update()
{
    if (!_isRunning) return;
    _remainingTime = std::max(_remainingTime - Engine::Time::Delta(), 0.0f);
    UpdateTimerUI();
    if (_remainingTime > 0) return;
    // Stopped before the event, because a listener may start the timer anew and that one has to
    // keep running.
    StopTimer();
    OnTimerFinished.Raise();
}

void OnlineDeliveryTimerHandler::UpdateTimerUI() const
{
    const std::string time = MinutesAndSeconds(int(_remainingTime));
    // With 120 seconds left the bar is at 1 - 120 / 180, a third. Waits above 180 seconds would be
    // negative and show as 0.
    const float progress = std::max(1 - _remainingTime / kWholeRecall, 0.0f);
    _onlineDeliveryButtonHandler->ShowTime(time, progress);
    _speedUpDeliveryUI->ShowTime(time, progress);
}
}
