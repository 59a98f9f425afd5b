#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
enum class TipClaimType : int32_t;

/// What both panels of the tip jar share: the jar with what it holds, and the payout.
class TipJarPanelBase : public UIPanelBaseHandler
{
public:
    TipJarPanelBase() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}

    void OpenPanel(Engine::Action onOpened = {}, UIPanelBaseHandler* queuedUIPanelBaseHandler = nullptr,
                   bool skipAnimations = false) override;
    virtual void Close();              ///< as the player does
    virtual void ShowSkinsPanel() = 0; ///< of an open panel

protected:
    static constexpr float kWidth = 1240, kButtonHeight = 120;

    void Awake() override;
    Engine::Node JarLayout();
    virtual void UpdateVisuals();

    /// False when the jars are empty.
    static bool MayClaim();
    void PlayAd();
    virtual void OnAdWatched() = 0;
    /// Pays that share of the tips, empties the jars and closes. It is all in the preferences, so it is saved as one.
    void ClaimTip(TipClaimType type, float share = 1);

private:
    void OnAdEnded(bool isEarned);

    Engine::Ref<Engine::Image> _activeTipJarImg, _tipJarFillBar, _barCoin;
    Engine::Ref<Engine::Widget> _popUp;
    Engine::Ref<Engine::Text> _tipCollectedTxt, _capTxt;
};
}
