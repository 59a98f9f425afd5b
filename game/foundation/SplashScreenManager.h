#pragma once
#include "engine/core/Event.h"
#include "engine/objects/Component.h"
#include "game/foundation/Static.h"

namespace Marrowby
{
/// Covers the game while the saved progress loads.
class SplashScreenManager : public Engine::Component
{
public:
    static inline Static<bool> isLoading; ///< nothing sounds meanwhile

    Engine::Event<> onSplashScreenPanelClosed; ///< the store can be seen

protected:
    void Awake() override;
    void Start() override;

private:
    Engine::Routine Load();
};
}
