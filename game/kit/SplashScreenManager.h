#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/StaticDataManager.h"

namespace Marrowby
{
/// Covers the game while the saved progress loads. When it ends, the rest of the game sets itself up.
class SplashScreenManager : public Engine::Component
{
public:
    Engine::Node Layout();

    static SplashScreenManager* Instance() { return s_instance.Get(); } ///< none after its end
    static inline Static<bool>& isLoading = StaticDataManager::isLoading; ///< no sounds in the meantime

    // In this order
    Engine::Event<> onSplashScreenLoadingCompleted; ///< the progress is loaded: add listeners before that
    Engine::Event<> onSplashScreenEnded;
    Engine::Event<> onSplashScreenPanelClosed;      ///< the splash is gone and the store about to be seen

    Engine::Event<> onFirstStart;                   ///< the first on this device, between the last two

    static void FillImmediately(); ///< when an advertisement or a futile wait has already taken the player's time
    void FillAmountAddition(float value);
    void EndTheSplash(); ///< does nothing until the progress is loaded

    float splashTime = 7;      ///< seconds, roughly, that the bar takes
    float slowDownAtFill = 0.7f;
    bool invokeSplashScreenEndedOnSceneLoad = false; ///< raises the first two events even if the scene was only reloaded

protected:
    void Awake() override;
    void Start() override;
    void Update() override;

private:
    bool IsLoadOver(); // also true if it gave up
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
