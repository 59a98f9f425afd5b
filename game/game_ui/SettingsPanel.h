#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// The player's settings. They begin to count 0.2 s after the start.
class SettingsPanel : public Engine::Component
{
public:
    static SettingsPanel* Instance() { return S_Instance.Get(); }

    void TogglePanel(bool enable) { NOT_BUILT("the panel of the settings"); }
    void AutoConnect() { NOT_BUILT("the panel for signing in"); } ///< offers it to who isn't signed in

    bool hapticsEnabled = false;

protected:
    void Awake() override { S_Instance = this; }
    void Start() override;

private:
    void SetSavedValues();

    static inline Engine::Ref<SettingsPanel> S_Instance;
};
}
