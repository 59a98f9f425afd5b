#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// The clock of an offer that comes round: it waits, stays to be taken, and is in use. No offer runs on it so far.
class DoubleTimedProfitHandler : public Engine::Component
{
public:
    enum class Status : uint8_t { Wait, Stay, InUse };

    void StartOffer(bool start); ///< the first call skips the waiting; later ones begin the present status anew
    void StopEverything() { _isRunning = false; }
    Status CurrentStatus() const { return _status; }

    float waitTimer = 300, stayTimer = 60, useTimer = 120; ///< seconds
    bool isOpen = false;                                   ///< the player looks at the offer: time passes half as fast

protected:
    void Update() override;

private:
    Status _status = Status::Wait;
    float _progress = 0; // 0 to 1
    bool _isRunning = false, _hasStarted = false;
};
}
