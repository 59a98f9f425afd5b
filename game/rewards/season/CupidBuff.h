#pragma once
#include "engine/time/Time.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/kit/hands/EventTypes.h"

namespace Marrowby
{
/// The season's boost: for a while, customers bring twice the experience. It runs out even while the game is closed.
class CupidBuff : public AbstractSingleton<CupidBuff>
{
public:
    bool BuffActive() const { return _remainingSeconds > 0; }
    void ClaimBuff(std::chrono::seconds time); ///< adds to what is left
    std::string GetFormattedBuffTime() const;  ///< "04 : 09"

    static inline ShowCupidBuff ShowCupidBuffUI;
    static inline CupidBuffTime CupidBuffTimeUI; ///< every second

protected:
    void OnAwake() override {}
    void Start() override;

private:
    void RunUntil(Engine::Time::Moment end);
    Engine::Routine BuffCountdown();
    void ReleaseBuff();

    int64_t _remainingSeconds = 0;
    Engine::RoutineHandle _countdown;
};
}
