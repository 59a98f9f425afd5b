#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// The hub of the game's state: currencies, experience, clock, toasts.
class UIManager : public AbstractSingleton<UIManager>
{
public:
    float spendTimeOfTheDay = 0; ///< game minutes since midnight

protected:
    void OnAwake() override {}
};
}
