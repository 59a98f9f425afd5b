#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Shows the medium rectangle over the splash while the scene reloads, if the settings ask for it, and a bar to replace the one that it
/// covers. At the program's start it ends at once.
class MrecLoadingScreen : public Engine::Component
{
public:
    Engine::Node Layout();

    static MrecLoadingScreen* Instance() { return s_instance.Get(); } ///< none after its end
    static bool IsLoading() { return Instance(); }

    void FillAmountAddition(float value);
    void EndTheScreen();

protected:
    void Awake() override;
    void Start() override;
    void Update() override;

private:
    static inline Engine::Ref<MrecLoadingScreen> s_instance;
    Engine::Ref<Engine::Image> _loadingFillRT;
    float _lastFill = 0;
    bool _mrecShown = false;
};
}
