/*
 * Runs a clock of phases on frame time: Update fills a share from 0 to 1, then steps to the next
 * phase, in a circle.
 */
#include "game/rewards/presents/DoubleTimedProfitHandler.h"
#include "engine/time/Time.h"

namespace Marrowby
{
void DoubleTimedProfitHandler::StartOffer(bool start)
{
    if (!start) return;
    if (!std::exchange(_hasStarted, true)) _status = Status::Stay;
    _progress = 0;
    _isRunning = true;
}

void DoubleTimedProfitHandler::Update()
{
    if (!_isRunning) return;
    // In the order of Status, whose value is the index.
    const float timers[] = {waitTimer, stayTimer, useTimer};
    // With isOpen set, a phase of 60 seconds takes 120.
    _progress += Engine::Time::Delta() / timers[size_t(_status)] * (isOpen ? 0.5f : 1);
    if (_progress < 1) return;
    _progress = 0;
    _status = Status((size_t(_status) + 1) % std::size(timers));
}
}
