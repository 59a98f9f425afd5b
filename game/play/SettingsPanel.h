#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/SettingsTypes.h"
#include "game/kit/HapticsManager.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
class SignInPanel;

/// The player's settings: shows, applies and keeps them. They take effect 0.2 s after the start. While they are open, the store stands
/// still.
///
/// It is always switched on; only its content comes and goes.
class SettingsPanel : public UIPanelBaseHandler
{
public:
    static SettingsPanel* Instance() { return s_instance.Get(); }

    Engine::Node Layout();
    void OpenPanel(Engine::Action onOpened = {}, UIPanelBaseHandler* queuedUIPanelBaseHandler = nullptr,
                   bool skipAnimations = false) override;
    void ClosePanel(Engine::Action onClosed = {}, bool disablePanel = false, bool skipAnimations = false) override;
    void CloseClicked() { ClosePanel(); }

    // Whatever is set here is stored at once. Values from 0 to 1:
    void SoundSliderChanged(float value);
    void MusicSliderChanged(float value);
    void CamSensitivitySliderChanged(float value);

    // 0 is low, 1 medium, 2 high; a weak device doesn't support all.
    void ResolutionLevelChanged(int level);
    void FPS_LimitLevelChanged(int level);

    void HapticsToggle();
    void ShadowsToggle();
    void FullScreenToggle(bool isOn);

    void SocialMediaButton(SocialMediaType type); ///< the first visit to each page earns its reward
    void SupportButton();

    // To other panels
    void OpenLanguagePanelClicked();
    void ConnectButton(); ///< to signing in, or to the cloud copy
    void SurveyButtonClicked();
    void AutoConnect();   ///< offers signing in to players who haven't

    static inline Static<bool>& hapticsEnabled = HapticsManager::isEnabled;

protected:
    void Awake() override { s_instance = this; }
    void Start() override;
    void Update() override;
    void OnDisable() override;

private:
    using LevelBasedToggle = std::array<Engine::Ref<Engine::Toggle>, 3>; // by level

    Engine::Node Card();
    std::vector<Engine::Node> PlayLines(), PictureLines(), ContactLines();
    void SwitchTab(int index, bool isOn);
    static void Highlight(const LevelBasedToggle& toggle, int level);
    void SetSavedValues();
    void StopStore(bool stops);

    bool _isSet = false; // the stored values are in force
    bool _hasStoppedStore = false;
    Engine::Ref<Engine::Widget> _mainContent;
    Engine::Ref<Engine::ScrollView> _tabs[5];
    Engine::Ref<Engine::Toggle> _fullScreenSwitch;
    LevelBasedToggle _resolutionLevBasedToggle, _fpsLevBasedToggle;
    std::array<Engine::Ref<Engine::Button>, 3> _socialMediaButtons; // by type
    SceneRef<SignInPanel> _signInPanel;

    static inline Engine::Ref<SettingsPanel> s_instance;
};
}
