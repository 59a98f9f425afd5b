#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/Static.h"
#include "game/foundation/types/SoundTypes.h"

namespace Marrowby
{
/// Makes the device buzz, if the player wants it, at most every 0.2 s: anything sooner is dropped.
class HapticsManager : public AbstractSingleton<HapticsManager>
{
public:
    static inline Static<bool> isEnabled; ///< a setting of the player

    void PlayHaptics(hapticForce force);
    void PlayHaptics(int64_t milliseconds);

    float continuesHapticsDelay = 0.2f; ///< seconds between two

protected:
    void OnAwake() override;

private:
    bool _hapticsDelayed = true; // the next may start
};
}
