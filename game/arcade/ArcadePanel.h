#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
class ArcadeMachineAsset;
class Confetti;
class PanelManger;

/// The words and buttons of whichever machine is being played, pinned to its screen; beside them the cash and the way out.
class ArcadePanel : public Engine::Component
{
public:
    static void AddTo(Engine::Canvas& hud);
    Engine::Node Layout();

    void Show(ArcadeMachineAsset& machine); ///< the page for its state
    void ShowScore();
    void ClosePause(std::function<void()> onClosed);

protected:
    void Update() override;

private:
    Engine::Node ScreenLayout();
    Engine::Node PayButton(const char* term);
    static void ShowPage(PanelManger& page, bool isShown);
    void ShowHowToPlay();
    void ShowResult();

    Engine::Ref<ArcadeMachineAsset> _machine;

    Engine::Ref<Engine::WorldPin> _pin;
    Engine::Ref<PanelManger> _startPanel, _tapToStartPanel, _pausePanel, _gameoverPanel;
    Engine::Ref<Engine::Widget> _shade, _newBest;
    Engine::Ref<Engine::Button> _pauseBtn, _homeBtn;
    Engine::Ref<Engine::Text> _cashTxt, _titleTxt, _howToPlayTxt;
    Engine::Ref<Engine::Text> _skyScoreTxt, _frameScoreTxt, _scoreTxt; // the last is the one of these that this game shows
    Engine::Ref<Engine::Text> _startHighestScoreTxt, _gameoverYourScoreTxt, _gameoverHighestScoreTxt;
    Engine::Ref<Confetti> _confetti;
};
}
