#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// The clock of a recurring offer: it waits, can be taken for a while, and is then in use. No offer uses it so far.
class DoubleTimedProfitHandler : public Engine::Component
{
public:
    enum class Status : uint8_t { Wait, Stay, InUse };

    void StartOffer(bool start); ///< the first call skips the waiting; later ones restart the current phase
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
