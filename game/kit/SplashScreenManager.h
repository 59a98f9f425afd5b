#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/StaticDataManager.h"

namespace Marrowby
{
/// Covers the game while the saved progress loads. Its end is the moment at which the rest of the game sets itself up.
class SplashScreenManager : public Engine::Component
{
public:
    Engine::Node Layout();

    static SplashScreenManager* Instance() { return s_instance.Get(); } ///< none after its end
    static inline Static<bool>& isLoading = StaticDataManager::isLoading; ///< nothing sounds meanwhile

    // In this order
    Engine::Event<> onSplashScreenLoadingCompleted; ///< the progress is there: listen to it until then
    Engine::Event<> onSplashScreenEnded;
    Engine::Event<> onSplashScreenPanelClosed;      ///< the splash is gone and the store about to be seen

    Engine::Event<> onFirstStart;                   ///< on this device, between the last two

    static void FillImmediately(); ///< an advertisement or a wait in vain has taken the player's time already
    void FillAmountAddition(float value);
    void EndTheSplash(); ///< nothing happens while the progress isn't loaded

    float splashTime = 7;      ///< seconds, roughly, that the bar takes
    float slowDownAtFill = 0.7f;
    bool invokeSplashScreenEndedOnSceneLoad = false; ///< raises the first two events also when the scene was loaded again

protected:
    void Awake() override;
    void Start() override;
    void Update() override;

private:
    bool IsLoadOver(); // also when it was given up
    bool IsStoreBuilt() const;
    void OpenChatServer();

    static inline Engine::Ref<SplashScreenManager> s_instance;
    Engine::Ref<Engine::Widget> _shelf;
    Engine::Ref<Engine::Image> _loadingFillRT;
    std::vector<Engine::Ref<Engine::Image>> _goods; // come onto the shelf as the bar fills
    size_t _stocked = 0;
    float _lastFill = 0;
    double _began = 0;
    bool _fillImmediately = false, _firstTimeLoad = false, _gaveUp = false;
};
}
